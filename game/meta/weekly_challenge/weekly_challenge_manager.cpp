/*
 * Decides which configured challenge runs, keeps its progress, and replaces it when its season or
 * the pause after it ends. Updates go through ForceUpdate, which sets up the data once, builds the
 * checkpoint ladder when needed, saves, and then refreshes home. An end is first only marked as
 * pending; once home is free of animations, CheckAndHandleEndEvent resets the state, waits for a
 * fetch and has ForceUpdate run again. The processors are rebuilt from the configurations at each
 * setup, and saved progress points to one of them by its place in that list.
 */
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "game/core/time_server/real_time_manager.h"
#include "game/events/schedule/event_season.h"
#include "game/meta/owed_rewards.h"
#include "game/meta/weekly_challenge/config/weekly_constants.h"
#include "game/meta/weekly_challenge/home/home_reward_animator.h"
#include "game/meta/weekly_challenge/home/weekly_button.h"
#include "game/meta/weekly_challenge/home/weekly_offer_button.h"
#include "game/meta/weekly_challenge/home/weekly_play_button.h"
#include "game/meta/weekly_challenge/home/weekly_progress.h"
#include "game/meta/weekly_challenge/popups/state_open_weekly_offer.h"
#include "game/meta/weekly_challenge/popups/state_weekly_challenge.h"
#include "game/meta/weekly_challenge/popups/state_weekly_notification.h"
#include "game/meta/weekly_challenge/popups/state_weekly_offer.h"
#include "game/meta/weekly_challenge/progress/weekly_challenge_player_prefs.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_date_time_event_manager.h"

DESCRIBE(WeeklyChallengeManager,
         FIELDS(startLevel, startOfferLevel, onHomeRewardAnimatorClaimReward, onHomeRewardAnimatorDoneAnim, onWeeklyProgressDoneAnim, onEndChallenge,
                onEndInterval, congratulate, checkPointManager, weeklyProgresses, homeRewardAnimator, imageProgressbarHolder,
                imageProgressbarHolderAdditive, imageTimerBox, playButton, offerButton, weeklyButton, popupWeeklyNotification, popupWeeklyOffer,
                popupOpenWeeklyOffer, popupWeeklyChallenge))

using Configs = WeeklyChallengeConfigDataHandler::ConfigList;

static const KVTGameEvent::LeftSeasons kLeft("weekly_challenge_left");

static Configs FetchedConfigs() {
  const auto handler = WeeklyChallengeConfigDataHandler::I();
  return handler ? handler->Configs() : Configs(nullptr);
}
static std::string TextOf(const Configs& configs) {
  if (!configs) return "";
  ValueList list;
  for (const auto& config : configs) list.Add(config->ToValue());
  return Json::Write(list);
}

void WeeklyChallengeManager::Listen(bool on) {
  const auto to = [&](const auto& event, auto method) {
    if (event) on ? event->AddListener(this, method) : event->RemoveListener(this, method);
  };
  to(onEndInterval, &WeeklyChallengeManager::OnEndInterval);
  to(onEndChallenge, &WeeklyChallengeManager::OnEndChallenge);
  to(onWeeklyProgressDoneAnim, &WeeklyChallengeManager::RoutingWeeklyProgressAnim);
  to(onHomeRewardAnimatorDoneAnim, &WeeklyChallengeManager::RoutingHomeRewardAnimatorAnim);
  to(onHomeRewardAnimatorClaimReward, &WeeklyChallengeManager::OnClaimReward);
}

// ---------------------------------------------------------------- which challenge runs

bool WeeklyChallengeManager::BuildProcessors(const Configs& configs) {
  _weeklyDataProcessors.clear();
  // The second argument is the place in the list, the same number that is saved as the challenge's
  // index.
  if (configs)
    for (const auto& config : configs)
      _weeklyDataProcessors.push_back(New<WeeklyDataProcessor>(config, static_cast<int>(_weeklyDataProcessors.size())));
  return std::any_of(_weeklyDataProcessors.begin(), _weeklyDataProcessors.end(), [](const auto& processor) { return processor->IsValid; });
}
void WeeklyChallengeManager::BuildProcessorsFromCache() {
  const Value stored = Json::Parse(Store::GetText(WeeklyChallengePlayerPrefs::I()->GetCacheConfigPref()));
  Configs configs;
  for (const Value& config : stored.Get<ValueList>()) configs.Add(WeeklyChallengeEventConfig::FromStored(config));
  BuildProcessors(configs);
}

// Searches from the end, so of several running challenges the last configured wins: with 0 and 2
// running it returns 2. Disabled or invalid ones are passed over.
int WeeklyChallengeManager::BestProcessor() const {
  for (int i = static_cast<int>(_weeklyDataProcessors.size()) - 1; i >= 0; i--) {
    const WeeklyDataProcessor& processor = *_weeklyDataProcessors[static_cast<size_t>(i)];
    if (processor.IsValid && processor.Config->enable && processor.DuringChallenge()) return i;
  }
  return -1;
}
// Progress kept for the same key and season comes back, with its claimed marks, unless the
// configuration has changed since. The progress instance must exist by now, as the kept text is
// read into it; BeginAnew has just reset it.
bool WeeklyChallengeManager::TakeBestProcessor() {
  const int best = BestProcessor();
  if (best < 0) return false;
  _currentDataProcessor = _weeklyDataProcessors[static_cast<size_t>(best)];
  const std::string left = kLeft.Get(_currentDataProcessor->Config->Key(), _currentDataProcessor->GetCurrentSeason());
  if (!_currentDataProcessor->DataConfigChanged && FromJson(left, **WeeklyProgressManager::Instance)) Log::Info("Back in a week that was left");
  // Set after the kept progress is read, so today's place in the list holds whatever that text
  // brought.
  WeeklyProgressManager::SetChallengeConfigIndex(best);
  _currentDataProcessor->SetEvents();
  return true;
}

// Marks itself as done even if it finds no challenge, so TryToUpdate does not search again on each
// call; ResetState or ClearAll opens the way for another search.
void WeeklyChallengeManager::SetupChallengeData() {
  _isInitialized = true;
  _currentDataProcessor = nullptr;
  const Configs fetched = FetchedConfigs();
  // Only a fetched list with a valid entry replaces the cache; otherwise the stored list is used
  // again.
  if (fetched && BuildProcessors(fetched))
    Store::SetText(WeeklyChallengePlayerPrefs::I()->GetCacheConfigPref(), TextOf(fetched));
  else
    BuildProcessorsFromCache();

  WeeklyProgressManager::LoadData();
  const bool isFirst = !*WeeklyProgressManager::Instance;
  // Without progress there is nothing to restore. Only this first start reports checkpoint 1; a
  // later change of challenge starts over without that report.
  if (isFirst || !RestoreChallenge()) {
    BeginAnew();
    if (!TakeBestProcessor()) return void(_isValid = false);
    const Action<int>& report = *WeeklyChallengeActionImplement::OnTrackEventNewCheckpointProgress;
    if (isFirst && report) report(1);
  }
  ChooseTheme();
  WeeklyDateTimeEventManager::I()->IsStarted = true;
  _isValid = true;
}

// Progress counts on while its configuration is the same in all that matters, and its season still the one it was made in. In a pause
// without any other challenge nothing takes its place.
bool WeeklyChallengeManager::RestoreChallenge() {
  const WeeklyProgressManager& progress = **WeeklyProgressManager::Instance;
  const int index = progress.ChallengeConfigIndex(), best = BestProcessor();
  if (index < 0 || index >= static_cast<int>(_weeklyDataProcessors.size())) return false;
  const auto& processor = _weeklyDataProcessors[static_cast<size_t>(index)];
  if (!processor->IsValid || processor->DataConfigChanged || progress.CurrentSeason() != processor->GetCurrentSeason()) return false;
  if (processor->DuringDelay() && best >= 0 && best != index) return false;
  _currentDataProcessor = processor;
  WeeklyDateTimeEventManager::I()->LoadEvent();
  return true;
}

// Steps that were reached but not claimed when their week ended are owed: home pays only those of the running week.
void WeeklyChallengeManager::LeaveChallenge() {
  const auto& progress = *WeeklyProgressManager::Instance;
  // A negative index turns into a huge size_t here, so the single bound check below rejects it
  // too; no progress gives the list's size, which is rejected as well.
  const size_t index = progress ? static_cast<size_t>(progress->ChallengeConfigIndex()) : _weeklyDataProcessors.size();
  const auto config = index < _weeklyDataProcessors.size() ? _weeklyDataProcessors[index]->Saved : nullptr;
  const List<CheckPointData> steps = config ? config->Checkpoints : nullptr;
  if (!steps) return;
  // This overwrites the ladder in memory, which is why BeginAnew asks for a new one.
  checkPointManager->InitData(steps);
  checkPointManager->LoadData(progress);
  for (int i = 0; i < checkPointManager->GetTotalCheckPointCount(); i++)
    if (const auto step = checkPointManager->GetCheckPointByIndex(i); step->ReadyToBeClaimed && !step->RewardClaimed) {
      OwedRewards::Add(steps[i].type, steps[i].reward);
      // Marked as claimed before the progress is kept, so a return to this week does not pay the
      // same step twice.
      step->OnClaimedReward();
    }
  WeeklyProgressManager::UpdateData(checkPointManager, progress->CurrentSeason());
  kLeft.Keep(config->Key(), progress->CurrentSeason(), ToJson(*progress));
}

// LeaveChallenge comes first, because it reads the progress that the calls below clear.
void WeeklyChallengeManager::BeginAnew() {
  LeaveChallenge();
  _currentDataProcessor = nullptr;
  _firstInit = true;   // the ladder in memory belongs to the old challenge
  SetAnnounced(false);
  WeeklyProgressManager::ClearSavedData();
  WeeklyProgressManager::ResetData();
  WeeklyDateTimeEventManager::I()->ClearSavedEvent();
  WeeklyDateTimeEventManager::I()->ClearEvent();
}

// A loop picks the theme by season and starts over at the end of Objects, which must not be empty.
// Objects count from 1: with {5, 8, 12}, season 5 takes entry 4 % 3 = 1, so 8 becomes theme 7.
// Without a loop the first entry holds.
void WeeklyChallengeManager::ChooseTheme() {
  const WeeklyChallengeEventConfig& config = *_currentDataProcessor->Config;
  const int season = config.IsLoop() ? config.GetSeason(RealTimeManager::GetRealCurrentTime()) : 1;
  _objectIndex = std::max(0, config.Objects[std::max(0, season - 1) % config.Objects.Count()] - 1);
}

// ---------------------------------------------------------------- updates

bool WeeklyChallengeManager::NeedUpdate() const {
  return Store::GetText(WeeklyChallengePlayerPrefs::I()->GetCacheConfigPref()) != TextOf(FetchedConfigs());
}

void WeeklyChallengeManager::ForceUpdate() {
  if (!_isInitialized) SetupChallengeData();
  if (_isValid) {
    // Read after the setup, since BeginAnew raises the flag there. The ladder is then built once
    // and loaded with the stored progress before UpdateData copies it back.
    if (std::exchange(_firstInit, false)) {
      checkPointManager->InitData(_currentDataProcessor->Config->Checkpoints);
      checkPointManager->LoadData(*WeeklyProgressManager::Instance);
      InitWeeklyProgress();
    }
    WeeklyProgressManager::UpdateData(checkPointManager, _currentDataProcessor->GetCurrentSeason());
    WeeklyProgressManager::SaveData();
  }
  GenerateCheckPointUI();
  UpdateHomeUI();
}

// A pending end blocks this, because C_OnEndEvent resets and updates by itself. Levels are stored
// from 0 and startLevel counts from 1: with 11, stored level 10 is the first one.
void WeeklyChallengeManager::TryToUpdate() {
  if (_endChallengeEventPending || _endIntervalPending) return;
  const bool isFirstLevel = _enterHomeCount == 0 && (*WeeklyChallengeActionImplement::GetCurrentLevel)() + 1 == startLevel;
  if (!_isInitialized || isFirstLevel) ForceUpdate();
}

// Clears only what is in memory. Saved progress stays, so the next setup can restore the challenge
// or settle its rewards.
void WeeklyChallengeManager::ResetState() {
  _currentDataProcessor = nullptr;
  _isInitialized = _isValid = _animating = _endChallengeEventPending = _endIntervalPending = false;
  _firstInit = true;
  _objectIndex = 0;
  WeeklyDateTimeEventManager::I()->IsStarted = false;
}
void WeeklyChallengeManager::ClearAll() {
  WeeklyProgressManager::ClearSavedData();
  _isInitialized = false;
}

WeeklyReward WeeklyChallengeManager::GetLastReward() const {
  const auto last = checkPointManager ? checkPointManager->GetLastCheckPoint() : nullptr;
  return last ? last->Reward : WeeklyReward();
}

// Keeps the season the progress was made in, not the running one: RestoreChallenge needs the
// difference to notice that a season has passed.
void WeeklyChallengeManager::SaveProgress() {
  if (!*WeeklyProgressManager::Instance) return;
  WeeklyProgressManager::UpdateData(checkPointManager, (*WeeklyProgressManager::Instance)->CurrentSeason());
  WeeklyProgressManager::SaveData();
}

// ---------------------------------------------------------------- the end of a season, or of the pause after it

void WeeklyChallengeManager::OnEndChallenge() {
  // The flag stays up when home is busy or left; the end of an animation calls
  // CheckAndHandleEndEvent again.
  _endChallengeEventPending = true;
  if (!_animating && _inHomeScreen && !CheckIfAnimationPending()) CheckAndHandleEndEvent();   // what was earned in time comes first
}
void WeeklyChallengeManager::OnEndInterval() {
  _endIntervalPending = true;
  if (!_animating && _inHomeScreen && !CheckIfAnimationPending()) CheckAndHandleEndEvent();
}

// True means that an end was handled, and callers then skip their own refresh. Otherwise only the
// connectivity check is started afresh, and just at home.
bool WeeklyChallengeManager::CheckAndHandleEndEvent() {
  StopUpdateConnectivity();
  if (!_endChallengeEventPending && !_endIntervalPending) {
    if (_inHomeScreen) UpdateConnectivityStatus();
    return false;
  }
  const Action<bool>& preventTouch = *WeeklyChallengeActionImplement::OnTogglePreventTouch;
  // Touches are blocked only during these calls; C_OnEndEvent waits on after the block is lifted.
  preventTouch(true);
  UpdateHomeUI();
  OnEndEvent();
  preventTouch(false);
  return true;
}
void WeeklyChallengeManager::OnEndEvent() { StartRoutine(C_OnEndEvent()); }

Routine WeeklyChallengeManager::C_OnEndEvent() {
  // Clears _isInitialized as well; with it still set, ForceUpdate below would not choose a
  // challenge again.
  ResetState();
  try {
    (*WeeklyChallengeActionImplement::FetchRemoteConfig)();
  } catch (const std::exception&) {
    Log::Error("Weekly Challenge fetch remote config not implemented");
    co_return;
  }
  const auto handler = WeeklyChallengeConfigDataHandler::I();
  handler->WaitToFetch();
  // Looks every two seconds, up to ten seconds for each try in MaxReFetchTry. Without success the
  // challenge stays reset, and a later TryToUpdate sets it up.
  for (int wait = 0; wait < WeeklyConstants::MaxReFetchTry * 5 && handler->Result() != FetchConfigResult::success; wait++) co_await Seconds(2);
  if (handler->Result() != FetchConfigResult::success) co_return;
  ForceUpdate();
  if (_isInitialized && _isValid) UpdateConnectivityStatus();
}

// ---------------------------------------------------------------- themes

static constexpr int kThemes = 33;

// Index 3 gives ThemeButterfly, 7 the common ThemeIcecream, and 33 or -1 an empty name, for which
// GetTheme returns null.
std::string WeeklyChallengeManager::GetThemeName(int index) const {
  static const std::map<int, std::string> names = {{0, "ThemeLeaf"},       {1, "ThemeCastle"},
                                                   {2, "ThemeFlipFlop"},   {3, "ThemeButterfly"},
                                                   {4, "ThemeTulip"},      {18, "ThemeEasterEggBunny"},
                                                   {19, "ThemeEasterEgg"}, {30, "ThemeReindeer"},
                                                   {31, "ThemeXmassock"},  {32, "ThemeValentineBoutique"}};
  if (index < 0 || index >= kThemes) return "";
  const auto found = names.find(index);
  return found == names.end() ? "ThemeIcecream" : found->second;   // for all that have none of their own yet
}
int WeeklyChallengeManager::GetCurrentIndexPopupWeeklyChallenge() const {
  return _isValid && _objectIndex >= 0 && _objectIndex < kThemes ? _objectIndex : -1;
}
const ThemeData* WeeklyChallengeManager::GetTheme(int index) const {   // the assets keep it
  const std::string name = GetThemeName(index);
  const Ref<Node> asset = name.empty() ? nullptr : Assets::Load<Node>("DataAssets/" + name);
  return asset ? asset->TryGet<ThemeData>().TryGet() : nullptr;
}
const ThemeData* WeeklyChallengeManager::GetCurrentTheme() const { return GetTheme(GetCurrentIndexPopupWeeklyChallenge()); }

std::optional<bool> WeeklyChallengeManager::GetPopupWeeklyNotificationPopupFrameBehidePopup() const {
  return _isValid ? WeeklyThemeGetters::GetPopupWeeklyNotificationPopupFrameBehidePopup() : std::optional(false);
}
