#pragma once

#include "game/core/singletons.h"
#include "game/player/sign_in_type.h"

class SocialBasicLoginButton;
class SSLoginButton;
enum class SocialPopUpType : int;

// Who plays: signs in silently when the game starts and whenever the network is back, and leads the player through signing in with
// a provider, changing the account and deleting it.
class SocialLoginButtonManager : public Component {
  COMPONENT(SocialLoginButtonManager, Component)

 public:
  inline static Static<Ref<SocialLoginButtonManager>> Instance;   // none outside of the main scene

  // Whether the player logged out of a provider in the game. The account stays linked to it.
  static bool GetDidLogoutProvider(SignInType type);
  static void SetDidLogoutProvider(SignInType type, bool didLogout);
  static void ResetAllLogoutProviderStatus();
  static bool HasInternet();
  static std::string GetCountryByPlugin();                                          // the device's region
  static void UpdatePlayerNameFromProviderToken(const std::string& providerName);   // for accounts without a name
  // From the yes to another account until its progress has come, even if the game ends in between: until then nothing of the old
  // one may reach the cloud.
  static bool IsSwitchingAccount();

  void OnSignInClicked(Ref<SocialBasicLoginButton> loginButton);
  void UpdateAccountStatus();
  void RefreshLoginButtons();   // after buttons came or went
  void AutoLogin();
  void LoginWithGuest();
  void AutoLoginResetStepCount() { AutoLoginStep = 0; }
  void OnSetUpProfileClicked();
  void OnAccountClicked();   // the popup with all providers
  void DetectCountry();

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnStart() override;
  void OnFixedUpdate() override;
  void OnPause(bool isPaused) override;

 private:
  void OnLoggedIn(bool success);
  void OnLoginSuccess();
  void SyncProgress();
  void OnLinked(bool success, SignInType type);
  void OnLogout() { UpdateAccountStatus(); }
  void OnDeleteAccount(bool success);
  void OnUpdateProfile(bool success);
  void TrackLogin() const;
  void CheckProvider(SignInType type, const ValueMap& login);
  void Decide(SignInType type, const ValueMap& login, bool exists, const ValueMap& owner);
  void ChangeAccount(SignInType type, const ValueMap& login);
  void OfferNewAccount(SignInType type, const ValueMap& login);
  void OfferSwitch(SignInType type, const ValueMap& login, const ValueMap& owner);
  void ShowFailure(SignInType type);
  template <class T, class F>
  Action<T> IfStillAsked(F call);
  void GiveUp();
  void StopAsking();
  void Interrupt();
  static bool NeedsCountry();
  void OnDetectedCountry(const std::string& code);

  std::vector<Ref<SSLoginButton>> LoginButtons;
  Ref<SocialBasicLoginButton> RecentLoginButton;   // whose player is signing in
  bool _needToCheckInternetConnection = false, _hasFailed = false;
  std::optional<SignInType> _waitedFor;   // another account is signing in with it, under the waiting sign
  int signInNumber = 0;
  int AutoLoginStep = 0;   // 1: the last provider was tried, 2: a guest, too
  float currentTime = 0;
};
