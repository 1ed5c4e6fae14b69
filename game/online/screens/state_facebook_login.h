#pragma once

#include "game/app/game_state.h"

// Reminds players to sign in, and pays for the first time.
class StateFacebookLogin : public GameState {
  COMPONENT(StateFacebookLogin, GameState)

 public:
  static constexpr const char *KEY_START_LEVEL_REMIND_LOGIN_FACEBOOK = "StartLevelRemindLoginFacebook",
                              *KEY_CLAIM_COIN = "RemindLoginFacebookClaimCoin", *KEY_REMIND_LOGIN_FACEBOOK = "RemindLoginFacebook",
                              *KEY_RESET_START_LEVEL_REMIND_LOGIN_FACEBOOK = "ResetLevelRemindLoginFacebook";

  inline static Static<int64_t> ShowRemindFacebook{int64_t(0)};   // levels between two reminders; below 1 there are none
  inline static Static<Action<>> OnLoggedIn, OnLogInFail;         // may be empty

  static bool CanShowRemind();                     // asks once: on true the next reminder is far away
  static void CheckLevelStartFacebookReminder();   // from which level on it counts
  static void ResetStartLevel();                   // after a won level
  static void FetchConfig();
  static int GetStartLevel();
  static void SetStartLevel(int level);
  static bool HasKeyStartLevel();
  static bool DidClaimCoin();
  static void SetDidClaimCoin();

  void OnEnter(bool isAnim) override;
  void AddCoin();   // once per install
  void SetActiveShield(bool active);
  void OnCloseClicked();

 protected:
  void OnEnable() override;

 private:
  void OnLogInSucceeded();
  void HideShield() { SetActiveShield(false); }

  std::vector<Ref<Node>> benefitDescriptions;   // after the coins were claimed, and before
  Ref<Node> panelShield;
};
