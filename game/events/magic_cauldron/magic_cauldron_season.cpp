#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/app/state_manager.h"
#include "game/events/game_event_extensions.h"
#include "game/events/magic_cauldron/home/ge_button_magic_cauldron.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/puzzle/magic_cauldron_logic.h"
#include "game/events/magic_cauldron/puzzle/popup_event_magic_cauldron.h"
#include "game/events/rewards/game_event_claim_all_reward.h"
#include "game/events/schedule/event_season.h"

// How the player's record follows the seasons.

namespace KVTGameEvent::MagicCauldron {

static const std::string& kKey = GameEventConstant::MAGIC_CAULDRON.Id;
static constexpr const char* kOwed = "MagicCauldronOwedSeason";
static const LeftSeasons kLeft("MagicCauldronLeft");

void MagicCauldronGameEvent::StashRemoteConfig(Shared<MagicCauldronRemoteConfig> config) {
  _remoteConfig = config;
  _config->SetRemoteConfig(std::move(config));
}

const Shared<GameEventPlayerPrefs>& MagicCauldronGameEvent::GESaveSystem() const { return _btnInHome->PlayerPrefs(); }
void MagicCauldronGameEvent::Save() { GESaveSystem()->SetString(kKey, _data->ToText()); }
void MagicCauldronGameEvent::SaveNow() {
  Save();
  GESaveSystem()->ForceSaveToFileNow();
}
std::string MagicCauldronGameEvent::GetMCauldronLocalData() const { return GESaveSystem()->GetString(kKey); }

void MagicCauldronGameEvent::InitMagicCauldronLocalData() {
  if (_mainLogic->IsBound()) {   // then the record in memory is newer than the stored one
    Save();
    CheckingSeasonData();
  } else if (const auto stored = MagicCauldronData::FromText(GetMCauldronLocalData())) {
    *_data = *stored;
    CheckingSeasonData();
  } else {
    _data->InitSeasonalData(_remoteConfig, *_config);
  }
  if (HasEvent()) _data->OpenLastChance = false;   // set while the clock was wrong, or before the first season
  StartRoutine(ShowOwedReward());
  NotificationShow |= _data->IsInitialized;
  RefreshInHomeBtn();
}

void MagicCauldronGameEvent::CheckingSeasonData() {
  if (!_remoteConfig) return;
  if (HasEvent()) return void(_data->SeasonData.IsEnable = _remoteConfig->enable);
  if (!_remoteConfig->IsInSeason()) return;

  const MagicCauldronSeasonData& season = _data->SeasonData;
  const int current = _remoteConfig->GetSeason();
  if (season.CurrentSeason != current || season.Key != _remoteConfig->Key()) {
    if (!_data->ClaimGrandReward && !season.GrandReward.Empty() && _data->HasAllStages()) {
      Store::SetText(kOwed, ToJson(season));
      _data->ClaimGrandReward = true;
      Save();
    }
    kLeft.Keep(season.Key, season.CurrentSeason, _data->ToText());
    InitDefaultCauldronData();
    if (const auto left = MagicCauldronData::FromText(kLeft.Get(_remoteConfig->Key(), current))) *_data = *left;
  }
  _data->InitSeasonalData(_remoteConfig, *_config);
}

// The grand reward of an ended season is owed until the tap: when the game ends before, it shows again.
Routine MagicCauldronGameEvent::ShowOwedReward() {
  co_await Until([] { return StateManager::I()->CurrentStateName() == "Home"; });   // on a slow start a level may be in play by now
  MagicCauldronSeasonData season;
  if (!FromJson(Store::GetText(kOwed), season) || std::exchange(_showsOwedReward, true)) co_return;
  const auto given = [this] {
    _showsOwedReward = false;
    Store::Delete(kOwed);
  };
  GameEventClaimAllReward::Instance()->Show(MagicCauldronGE(), season.GrandReward, "Your mystic cauldron rewards", nullptr,
                                            Action<>(given).With(this));
}

// The rules and an open board hold the same record: they start again from its new content.
void MagicCauldronGameEvent::ForceReloadMCGameEvent() {
  _mainLogic->CleanCachedData();
  if (_popupMain) _popupMain->ForceReloadUIData();
}

void MagicCauldronGameEvent::InitDefaultCauldronData() {
  ForceReloadMCGameEvent();
  *_data = MagicCauldronData::DefaultValue();
}

void MagicCauldronGameEvent::OnSetData(MagicCauldronData data) {
  ForceReloadMCGameEvent();
  *_data = std::move(data);
  Save();
  InitMagicCauldronLocalData();
}

void MagicCauldronGameEvent::SetLastChanceUsingResources() {
  _data->OpenLastChance = true;
  Save();
}

bool MagicCauldronGameEvent::HasEvent() const { return _data->SeasonData.IsInSeasonTime(Time::Now()); }
bool MagicCauldronGameEvent::MeetRequiredLevel() const { return GameEventExtensions::GetCurrentLevel(MagicCauldronGE()) >= GetLevelRequired(); }

}   // namespace KVTGameEvent::MagicCauldron
