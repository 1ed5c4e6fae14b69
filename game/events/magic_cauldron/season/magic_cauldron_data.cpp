/*
 * Turns the player's cauldron progress into stored text and back, takes over the values of a
 * season and tests whether a loaded board can be played on. InitSeasonalData copies from the
 * remote config and from the asset, whose rewards rest on the same config, so the asset must have
 * been given it first.
 */
#include "game/events/magic_cauldron/season/magic_cauldron_data.h"

#include "engine/time/time.h"
#include "game/events/magic_cauldron/season/magic_cauldron_config_asset.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(MagicCauldronSeasonData,
         FIELDS(LevelRequired, SeasonStartDate, SeasonEndDate, Key, CurrentSeason, IsEnable, GrandReward, RewardDict, StageDict))
DESCRIBE(MagicCauldronData, FIELDS(CountCurrency, CurrentLevel, ListItemResult, ListOldOrder, ListOnLand, ListOnTray, ListFixed, IsInitialized,
                                   SeasonData, OpenLastChance, ClaimGrandReward) FIELDS_ONLY_WRITTEN(IsCompleteEvent, IsEventAvailable))

std::optional<MagicCauldronData> MagicCauldronData::FromText(const std::string& text) {
  // Read into a local value, so text that fails halfway never reaches the caller.
  MagicCauldronData data;
  if (!FromJson(text, data)) return {};
  return data;
}

std::string MagicCauldronData::ToText() {
  // Both flags are derived again at each writing; reading skips them, so changing them elsewhere
  // has no effect.
  IsCompleteEvent = HasAllStages();
  IsEventAvailable = SeasonData.IsEnable;
  return ToJson(*this);
}

void MagicCauldronData::InitSeasonalData(const Shared<MagicCauldronRemoteConfig>& config, MagicCauldronConfigAsset& asset) {
  // Without a config the season data stays as it was.
  if (!config) return void(OpenLastChance = true);
  SeasonData.Key = config->Key();
  SeasonData.IsEnable = config->enable;
  SeasonData.LevelRequired = config->levelRequired;
  // The season comes first because both dates are looked up by it.
  SeasonData.CurrentSeason = config->GetSeason(Time::Now());
  // If the dates are missing, both become kMin, and IsInSeasonTime is then false for every time.
  SeasonData.SeasonStartDate = config->GetSeasonStartDate(SeasonData.CurrentSeason).value_or(DateTime::kMin);
  SeasonData.SeasonEndDate = config->GetSeasonEndDate(SeasonData.CurrentSeason).value_or(DateTime::kMin);
  SeasonData.RewardDict = {};
  for (int stage = 0; stage < asset.Stages(); stage++) SeasonData.RewardDict.Set(stage, asset.GetRewardData(stage));
  // Only stages without an entry are filled in, so a changed config can't resize a board that is
  // already in play. The rewards above are replaced each time.
  for (int stage = 0; stage < static_cast<int>(config->stages.size()); stage++)
    if (!SeasonData.StageDict.Has(stage)) SeasonData.StageDict.Set(stage, config->stages[static_cast<size_t>(stage)].totalType);
  SeasonData.GrandReward = asset.GetBigReward();
}

bool MagicCauldronData::IsBoardSound() const {
  const size_t places = ListItemResult.size();
  // The lists are read by the same index below, so their lengths must agree first.
  if (ListOnLand.size() != places || ListOnTray.size() != places || ListFixed.size() != places) return false;
  if (ListOldOrder)
    for (const Elixirs& row : ListOldOrder)
      if (row.size() != places) return false;
  // Land and tray together must hold exactly the elixirs of the hidden order. With the order A, B,
  // C, land A, EMPTY, C and tray EMPTY, B, EMPTY, the board passes; a second B on land would fail
  // it.
  Elixirs wanted = ListItemResult, there;
  for (size_t i = 0; i < places; i++) {
    // What was judged right must still stand on the tray at its place.
    if (ListFixed[i] != EItemType::EMPTY && ListFixed[i] != ListOnTray[i]) return false;
    for (const EItemType kind : {ListOnLand[i], ListOnTray[i]})
      if (kind != EItemType::EMPTY) there.push_back(kind);
  }
  std::sort(wanted.begin(), wanted.end());
  std::sort(there.begin(), there.end());
  // Equal kinds are neighbours only because the list was sorted above.
  const bool isTwice = std::adjacent_find(wanted.begin(), wanted.end()) != wanted.end();
  const bool areKnown = std::all_of(wanted.begin(), wanted.end(), [](EItemType kind) { return kind != EItemType::EMPTY && IsNamed(kind); });
  return wanted == there && !isTwice && areKnown;
}

}   // namespace KVTGameEvent::MagicCauldron
