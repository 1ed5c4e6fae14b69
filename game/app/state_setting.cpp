/*
 * Runs the settings screen: its login, support and feedback buttons, the player's id with tap to
 * copy, and what follows a login. FetchAnalyticsInstanceId fills PseudoId when the analytics
 * service answers, and UpdateUIButtonSignIn stores the login's id in _authId and shows PseudoId.
 * Copying and the support pages combine the two ids. Logouts and successful logins lead back to
 * UpdateUIButtonSignIn.
 */
#include "game/app/state_setting.h"

#include "engine/device/system.h"
#include "engine/scene/follow.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/support/help_shift_manager.h"
#include "game/core/constant.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/online/backend/firebase_manager.h"
#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_listener.h"
#include "game/online/user_manager.h"
#include "services/firebase_analytics/firebase_analytics_sdk.h"
#include "services/level_play/level_play_sdk.h"

DESCRIBE(StateSetting, FIELDS(buttonLoginManager, buttonSupportManager, buttonFeedbackManager, _textPlayerID, _textTapToCopy, buttonDelAcc)
                           OPERATIONS(OnCloseClicked, OnCopyClicked, OnHelpShiftClicked))

static const std::string PLAYER_ID_TEMPLATE_STRING = "User ID: [PLAYER_ID]";

// ---------------------------------------------------------------- the screen

void StateSetting::OnCreate() {
  SetupSocialServicesConstant();
  FirebaseService::FirebaseManager::CheckAndTryInit(&StateSetting::FetchAnalyticsInstanceId);
}

void StateSetting::OnStart() {
  // Hidden until OnEnter shows them.
  buttonLoginManager.SetActivePanelLogin(false);
  buttonFeedbackManager.SetActiveButton(false);
  buttonLoginManager.UpdateUI();
  buttonSupportManager.UpdateUI();
}

void StateSetting::OnEnable() {
  Follow(SocialListener::OnLoggedIn, this, &StateSetting::OnLoggedIn);
  Follow(SocialListener::OnLoggedOut, this, &StateSetting::OnLoggedOut);
}

void StateSetting::OnEnter(bool isAnim) {
  buttonFeedbackManager.SetActiveButton(true);
  buttonLoginManager.SetActivePanelLogin(true);
  UpdateUIButtonDeleteAccount();
  UpdateUIButtonSignIn();
  if (_canvasGroup) _canvasGroup->SetAlpha(1);
  AdsManager::I()->HideBanner();
  GameState::OnEnter(isAnim);
}

void StateSetting::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  // The login panel and the feedback button go when the fade is complete, so they don't vanish in
  // the middle of it.
  if (_canvasGroup)
    tween::Fade(_canvasGroup, 0, durationOut).OnComplete([this] {
      buttonLoginManager.SetActivePanelLogin(false);
      buttonFeedbackManager.SetActiveButton(false);
    });
  // OnEnter hid the banner; it returns unless HomeVisit::HidesBanner is running.
  if (!HomeVisit::HidesBanner->Running()) AdsManager::I()->ShowBanner();
}

void StateSetting::OnCloseClicked() { Close(); }

// With PseudoId "abc" and _authId "42" support gets "abc|42", and without a login just "abc". Name
// and e-mail are passed empty, which leaves them out.
void StateSetting::OnHelpShiftClicked() { HelpShiftManager::I()->ShowFAQs(*PseudoId + (_authId->empty() ? "" : "|" + *_authId), "", ""); }

void StateSetting::UpdateUIButtonDeleteAccount() {
  if (buttonDelAcc) buttonDelAcc->SetActive(FirebaseRemoteConfigMgr::EnableDelAcc);
}

// ---------------------------------------------------------------- the player's ids

void StateSetting::FetchAnalyticsInstanceId() {
  // The answer comes later and doesn't touch the label, which shows the id at the next
  // UpdateUIButtonSignIn. After a failure PseudoId stays as it was.
  Service<FirebaseAnalyticsSdk>().GetAnalyticsInstanceId().Then([](const Task<std::string>& answer) {
    if (!answer.Succeeded()) return Log::Warning("GetAnalyticsInstanceIdAsync failed");
    Log::Warning("GetAnalyticsInstanceIdAsync Success");
    Log::Info("GetAnalyticsInstanceIdAsync Result: " + answer.Result());
    PseudoId = answer.Result();
    Service<LevelPlaySdk>().SetUserId(PseudoId);
  });
}

// "abc" gives "User ID: abc"; an empty id gives "User ID: Not Set!" and no hint to tap.
// OnCopyClicked searches for that "Not Set!", so the wording must change in both places.
void StateSetting::SetId(const std::string& id) {
  Log::Info("Set UID: " + id);
  _textTapToCopy->SetText(id.empty() ? "" : "TAP TO COPY");
  _textPlayerID->SetText(ReplaceAll(PLAYER_ID_TEMPLATE_STRING, "[PLAYER_ID]", id.empty() ? "Not Set!" : id));
}

void StateSetting::OnCopyClicked() {
  const std::string shown = _textPlayerID->GetText();
  if (Contains(shown, "Not Set!")) return;
  // Copies the label as shown, prefix included, with the account's id on a second line if there is
  // one.
  CopyToClipboard(shown + (_authId->empty() ? "" : "\nAuth ID: " + *_authId));
  _textTapToCopy->SetText("COPIED!");
  // Tied to this screen, since the callback writes to its label.
  tween::Call(1.5f, [this] { _textTapToCopy->SetText("TAP TO COPY"); }).Target(this);
}
void StateSetting::CopyToClipboard(const std::string& text) { System::CopyToClipboard(text); }

// ---------------------------------------------------------------- accounts

void StateSetting::UpdateUIButtonSignIn() {
  buttonLoginManager.UpdateUI();
  UpdateUIButtonDeleteAccount();
  // Read afresh here, because copying and the support pages use the stored value.
  _authId = LoginManager::UserId();
  SetId(PseudoId);
}

void StateSetting::OnUpdateUISetting(bool force) {
  UpdateUIButtonSignIn();
  QBX_SocialAccountData::CheckSyncDataFromFirestore(force);
}

void StateSetting::OnLoggedIn(bool success) {
  if (!success) return;
  Log::Info("OnLoginSuccess");
  const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass);
  const auto remote = FirebaseRemoteConfigMgr::I();
  // A mission pass that is already initialised makes the fetch unnecessary; a missing one or one
  // not yet initialised asks for it.
  if (remote && !(pass && pass->initialized())) remote->CheckToFetchData();
  UpdateUIButtonSignIn();
  QBX_SocialAccountData::CheckSyncDataFromFirestore(false);
  TrackLoginSuccess();
}

void StateSetting::TrackLoginSuccess() {
  // A login is reported when there is a current user, a login, a linked provider and an id that
  // isn't empty. Providers other than the three below go unreported.
  const bool isLinked = *UserManager::CurrentUser && LoginManager::IsLoggedIn() && QBX_SocialAccountData::HaveAnyProvider();
  if (!isLinked || LoginManager::UserId().empty()) return;
  switch (QBX_SocialAccountData::GetProvider()) {
    case SignInType::Facebook: return GameEventLog::TrackLoginFacebookSuccessful();
    case SignInType::GameCenter: return GameEventLog::TrackLoginGameCenterSuccessful();
    case SignInType::Apple: return GameEventLog::TrackLoginAppleIdSuccessful();
    default: return;
  }
}
