/*
 * Decides when a popup that reminds the player to sign in may appear, and runs that popup. The
 * start level and the coin mark live in Store behind static methods, so CanShowRemind can be asked
 * before there is a popup. An enabled popup puts its own methods into the static OnLoggedIn and
 * OnLogInFail: success pays the coins, closes and goes home, failure just takes the shield away.
 */
#include "game/online/screens/state_facebook_login.h"

#include "engine/device/store.h"
#include "engine/time/tween.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/home_open_location.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_from_event_helper.h"
#include "game/flow/go_home.h"
#include "game/offers/shop/state_shop.h"
#include "game/online/screens/login_buttons.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_data.h"
#include "game/player/rewards/reward_type_manager.h"

DESCRIBE(StateFacebookLogin, FIELDS(benefitDescriptions, panelShield) OPERATIONS(OnCloseClicked, SetActiveShield))

namespace {
constexpr int kCoins = 1500;
// A restart stores the current level plus 1, which makes this 0. At level 10 the start becomes 11,
// and 10 - 11 + 1 = 0; at level 15 the same start gives 5.
int LevelsSinceStart() { return GameData::GetCurrentLevel() - StateFacebookLogin::GetStartLevel() + 1; }
}   // namespace

// ---------------------------------------------------------------- when it may show

int StateFacebookLogin::GetStartLevel() { return Store::GetInt(KEY_START_LEVEL_REMIND_LOGIN_FACEBOOK, 1); }
void StateFacebookLogin::SetStartLevel(int level) { Store::SetInt(KEY_START_LEVEL_REMIND_LOGIN_FACEBOOK, level); }
bool StateFacebookLogin::HasKeyStartLevel() { return Store::Has(KEY_START_LEVEL_REMIND_LOGIN_FACEBOOK); }
bool StateFacebookLogin::DidClaimCoin() { return Store::GetInt(KEY_CLAIM_COIN) == 1; }
void StateFacebookLogin::SetDidClaimCoin() { Store::SetInt(KEY_CLAIM_COIN, 1); }

void StateFacebookLogin::FetchConfig() {
  const std::string text = FirebaseRemoteConfigMgr::GetStringValue("ShowRemindFacebook");
  Log::Info("parse : " + text);
  // Text that is no number counts as 0, which turns the reminders off.
  ShowRemindFacebook = ParseLong(text).value_or(0);
}

void StateFacebookLogin::CheckLevelStartFacebookReminder() {
  const int levels = LevelsSinceStart();
  Log::Info("CheckLevelStartFacebookReminder: " + ToText(levels));
  // Without a stored start GetStartLevel answers 1, so the first check writes a real one and the
  // count begins at 0 from here.
  if (levels >= 0 && !HasKeyStartLevel()) SetStartLevel(GameData::GetCurrentLevel() + 1);
}

bool StateFacebookLogin::CanShowRemind() {
  FetchConfig();
  CheckLevelStartFacebookReminder();
  // The config and the start level must be up to date before this test. With ShowRemindFacebook at
  // 5 and a start of 11, level 14 gives 4 and is refused; level 15 gives 5 and passes if the other
  // conditions hold.
  if (LevelsSinceStart() < ShowRemindFacebook || !TimeFromEventHelper::MeetConditionToExecuteNextEvent(KEY_REMIND_LOGIN_FACEBOOK) ||
      ShowRemindFacebook < 1 || RemindFacebookLoginButton::IsLoggedIn())
    return false;
  SetStartLevel(GameData::GetCurrentLevel() + 1);
  TimeFromEventHelper::OnEventExecute(KEY_REMIND_LOGIN_FACEBOOK);
  return true;
}

void StateFacebookLogin::ResetStartLevel() {
  // The count restarts only when this key's own timing allows it; otherwise the old start stays.
  if (!TimeFromEventHelper::MeetConditionToExecuteNextEvent(KEY_RESET_START_LEVEL_REMIND_LOGIN_FACEBOOK)) return;
  SetStartLevel(GameData::GetCurrentLevel() + 1);
  TimeFromEventHelper::OnEventExecute(KEY_RESET_START_LEVEL_REMIND_LOGIN_FACEBOOK);
}

// ---------------------------------------------------------------- the popup

void StateFacebookLogin::OnEnable() {
  // Both are static, so the popup enabled last replaces the earlier receiver.
  OnLoggedIn = Action<>(this, &StateFacebookLogin::OnLogInSucceeded);
  OnLogInFail = Action<>(this, &StateFacebookLogin::HideShield);
}

void StateFacebookLogin::OnEnter(bool isAnim) {
  // Entry 0 shows once the coins were claimed, the later entries show before that. After a claim
  // entry 0 compares true with true and is on, while entry 1 compares false with true and is off.
  for (size_t i = 0; i < benefitDescriptions.size(); i++) benefitDescriptions[i]->SetActive((i == 0) == DidClaimCoin());
  SetActiveShield(false);
  GameState::OnEnter(isAnim);
}

void StateFacebookLogin::SetActiveShield(bool active) { panelShield->SetActive(active); }

void StateFacebookLogin::OnLogInSucceeded() {
  AddCoin();
  OnCloseClicked();
  SetActiveShield(false);
}

void StateFacebookLogin::AddCoin() {
  if (DidClaimCoin()) return;
  const List<DailyReward::RewardData> rewards = {{DailyReward::RewardTypeManager::OfGame()->GetRewardType("C"), kCoins}};
  SetDidClaimCoin();
  GameData::IncreaseRewards(rewards, 1);   // with the mark: nobody loses them by closing the game now
  GameEventLog::TrackResourceEarn("reward", "remind_login_facebook", kCoins, "C", GameData::GetCurrentLevel() + 1);
  // Only the show is delayed, the coins are already booked. The lambda holds a copy of the rewards
  // and not the popup, because OnLogInSucceeded closes it right after this method.
  tween::Call(1, [rewards] {
    GameData::PlayAnimationIncreaseReward(rewards, {}, {}, false, 1, true, false, FloatingRewardLayout::Circle);
    StateShop::OnUpdateCoin->Raise();
  });
}

void StateFacebookLogin::OnCloseClicked() {
  // Both values are set before GoHome, so they are in place when home opens.
  HomeOpenLocationHelper::HomeOpenLocation = HomeOpenLocation::LevelComplete;
  HomeVisit::ShouldPlayAnimationIncreaseProgress = true;
  Close();
  GoHome();
}
