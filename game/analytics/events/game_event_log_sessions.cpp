#include "engine/device/store.h"
#include "game/analytics/events/event_routes.h"
#include "game/analytics/events/game_event_log.h"
#include "game/core/main_thread_dispatcher.h"
#include "game/core/time_from_event_helper.h"
#include "game/player/player_data_manager.h"
#include "services/level_play/level_play_sdk.h"
#include "services/permissions/permissions.h"

namespace {

constexpr const char *kSessionDuration = "SessionDuration", *kSessionDurationFlag = "SessionDurationFlag";
const std::vector<int> _sessionDurationCheckPoints = {25, 30, 35, 40, 45, 50, 55, 60, 65, 70};   // minutes
constexpr int kAsked = 1, kAccepted = 2;                                                         // what is reported of the notification permission

Static<double> _sessionStartTime{0.0};   // real seconds since the app started
Static<bool> _isFirstTimeStartSession{true};

int NearestCheckPoint(float seconds) {
  int nearest = 0;
  for (size_t i = 0; i + 1 < _sessionDurationCheckPoints.size(); i++) {
    const int lower = _sessionDurationCheckPoints[i], upper = _sessionDurationCheckPoints[i + 1];
    if (seconds > static_cast<float>(lower * 60)) nearest = seconds <= static_cast<float>(lower + upper) / 2 * 60 ? lower : upper;
  }
  return nearest;
}

}   // namespace

// ---------------------------------------------------------------- notifications: asked and accepted are reported once each

bool GameEventLog::AbleToTrackNotification() {
  const auto first = Version::Parse(PlayerDataManager::GetValue<std::string>(PlayerDataEnum::NewUserByVersion));
  return first && *first >= *Version::Parse("4.1.3");
}

int GameEventLog::GetNotificationTrackDataValue() { return PlayerDataManager::GetValue<int>(PlayerDataEnum::NotificationTrackData); }
void GameEventLog::SetNotificationTrackDataValue(int value) { PlayerDataManager::SetValue<int>(PlayerDataEnum::NotificationTrackData, value); }

void GameEventLog::CheckNotificationTrackData(int trackData) {
  const int value = GetNotificationTrackDataValue();
  if (value == 0)
    SetNotificationTrackDataValue(trackData == kAsked ? 1 : trackData == kAccepted ? 3 : 0);
  else if ((value == 1 && trackData == kAccepted) || (value == 2 && trackData == kAsked))
    SetNotificationTrackDataValue(3);
}

void GameEventLog::TrackAskNotification() {
  const int value = GetNotificationTrackDataValue();
  if (!AbleToTrackNotification() || (value != 0 && value != 2)) return;
  CheckNotificationTrackData(kAsked);
  EventRoutes::Firebase("notification_popup_ask");
  Log("Track event notification_popup_ask");
}

void GameEventLog::TrackAcceptNotification() {
  const int value = GetNotificationTrackDataValue();
  if (!AbleToTrackNotification() || !IsGrantedPermissionAndroid() || (value != 0 && value != 1)) return;
  CheckNotificationTrackData(kAccepted);
  EventRoutes::Firebase("notification_accept");
  Log("Track event notification_accept");
}

bool GameEventLog::IsGrantedPermissionAndroid() {
  bool granted = false;
  Guard(nullptr, "the check of a permission", [&] { granted = Service<Permissions>().IsGranted(Permissions::kNotifications); });
  return granted;
}
bool GameEventLog::IsGrantedPermissionIOS() { return false; }
int GameEventLog::CheckNotificationStatus() {
  ::Log::Warning("Notification status check is only available on iOS.");
  return -2;
}

void GameEventLog::TrackAllowATTSetting() {
  const auto entry = PlayerDataEnum::IsAllowAppTrackingTransparency;
  if (Service<Permissions>().TrackingStatus() != TrackingAuthorization::AUTHORIZED || !PlayerDataManager::IsValue(entry, 1)) return;
  EventRoutes::Firebase("AllowATTSetting");
  PlayerDataManager::IncreaseValue(entry);
}

// ---------------------------------------------------------------- sessions

void GameEventLog::LogSession(int) {}

void GameEventLog::TrackSessionDuration(bool pause) {
  float duration = Store::GetFloat(kSessionDuration);
  if (TimeFromEventHelper::MeetConditionToExecuteNextEvent(kSessionDurationFlag, nullptr)) {
    const int checkPoint = NearestCheckPoint(duration);
    ::Log::Info("Check Point: " + ToText(checkPoint));
    if (checkPoint > 0) EventRoutes::Hub("DUR_" + ToText(checkPoint));
    duration = 0;
    Store::SetFloat(kSessionDuration, 0);
    TimeFromEventHelper::OnEventExecute(kSessionDurationFlag);
  }
  if (!pause)
    _sessionStartTime = Time::Real();
  else if (!std::exchange(_isFirstTimeStartSession.Get(), false))
    Store::SetFloat(kSessionDuration, duration + static_cast<float>(Time::Real() - _sessionStartTime));
}

// ---------------------------------------------------------------- advertisements that failed

void GameEventLog::InitTrackAdsFail() {
  auto& mediation = Service<LevelPlaySdk>();
  const auto report = [](const std::string& adUnit) { return [adUnit] { MainThreadDispatcher::Enqueue([adUnit] { TrackAdsFail(adUnit); }); }; };
  mediation.BannerLoadFailed.Add(report("banner"));
  mediation.InterstitialShowFailed.Add(report("interstitial"));
  mediation.RewardedVideoShowFailed.Add(report("rewarded_video"));
}
void GameEventLog::TrackAdsFail(const std::string& adUnit) { EventRoutes::Firebase("ad_show_fail", {{"ad_unit", adUnit}}); }
void GameEventLog::TrackAdNoResponse() { EventRoutes::Firebase("AD_NO_RESPONSE"); }
