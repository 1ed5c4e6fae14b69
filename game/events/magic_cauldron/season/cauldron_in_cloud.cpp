/*
 * Registers the cauldron's progress with the cloud save as a part made of five functions. Push and
 * Pull carry the whole state as text, Season names the season it belongs to, and Elixirs and
 * AddElixirs read and raise the amount to spend.
 */
#include "game/events/game_event_manager.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/online/cloud_save/cloud_part.h"
#include "game/player/game_data.h"

using KVTGameEvent::GameEventConstant;
using KVTGameEvent::GameEventManager;
using KVTGameEvent::MagicCauldron::MagicCauldronGameEvent;

static std::string Push() {
  const auto cauldron = GameEventManager::GetGameEvent(GameEventConstant::MAGIC_CAULDRON);
  return cauldron ? cauldron->GetData() : "";
}
static void Pull(const std::string& state) {
  if (const auto cauldron = GameEventManager::GetGameEvent(GameEventConstant::MAGIC_CAULDRON)) cauldron->SetData(state);
}
static std::string Season() {
  // Without a running event the season is an empty text.
  if (!MagicCauldronGameEvent::IsInstanceValid() || !MagicCauldronGameEvent::Instance()->HasEvent()) return "";
  const auto& season = MagicCauldronGameEvent::Instance()->Data()->SeasonData;
  // The key is part of it, so equal season numbers under different keys stay apart.
  return season.Key + "/" + ToText(season.CurrentSeason);
}
static int Elixirs() { return MagicCauldronGameEvent::Instance()->Data()->CountCurrency; }
static void AddElixirs(int count) {
  const auto cauldron = MagicCauldronGameEvent::Instance();
  // With 50 coins for an elixir, 3 left over become 150 coins, and the cauldron's own data stays
  // as it is.
  if (cauldron->Data()->ClaimGrandReward)   // it is solved: they are left over
    return GameData::IncreaseCoin(MultiplySaturated(count, cauldron->ConfigAsset()->coinLeftOverConvert), "Unknown");
  cauldron->AddCurrencyData(count);
  cauldron->SaveNow();
}
static const Registry<CloudPart>::Entry kCloud(
    "magicCauldronData", {.Push = &Push, .Pull = &Pull, .Season = &Season, .Count = &Elixirs, .Add = &AddElixirs});   // deleted with all events
