#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/online/sign_in/apple_manager.h"
#include "game/online/sign_in/google_manager.h"
#include "game/player/sign_in_type.h"

// Shows something of the account, and is told whenever that changes.
class SSLoginButton : public Component {
  COMPONENT(SSLoginButton, Component)

 public:
  virtual void UpdateUI() {}

 protected:
  void OnStart() override;
};

// Signs in with a provider, or logs out of it in the game.
class SocialBasicLoginButton : public SSLoginButton {
  COMPONENT(SocialBasicLoginButton, SSLoginButton)

 public:
  void UpdateUI() override;
  virtual SignInType MySignInType() const { return SignInType::Anonymous; }
  virtual std::string GetProviderId(const ValueMap& /*login*/) { return ""; }   // of the account that was chosen there
  virtual void OnLoginSuccess() { Succeed("OnLoginSuccess"); }
  virtual void OnLinkSuccess() { Succeed("OnLinkSuccess"); }
  virtual void OnInterrupted() {}   // it failed, or something is asked first
  virtual void OnSignInButtonClicked();
  virtual void LogoutProvider() {}
  virtual void UpdateLoginButtonText(const std::string& text);
  virtual void EnableButton(bool enable);

 protected:
  bool DidLogoutProvider() const;
  void DidLogoutProvider(bool didLogout);
  bool IsLinked() const;   // and not logged out
  void Succeed(const char* how);
  virtual void TakeName() {}          // of the player there, for an account without one
  void EnableFeedback(bool enable);   // of the game's standard button

 private:
  Ref<Button> LoginButton;
  Ref<Text> LoginButton_Text;
  Ref<Node> linkedSign;
  std::string LoginButton_SignInString = "Sign in", LoginButton_SignOutString = "Log out";
};

class SocialFacebookLoginButton : public SocialBasicLoginButton {
  COMPONENT(SocialFacebookLoginButton, SocialBasicLoginButton)

 public:
  SignInType MySignInType() const override { return SignInType::Facebook; }
  std::string GetProviderId(const ValueMap& login) override;
  void OnLoginSuccess() override;
  void OnLinkSuccess() override;
  void OnSignInButtonClicked() override;
  void LogoutProvider() override;

 protected:
  void OnEnable() override;
  void TakeName() override;

 private:
  void OnFetchUserProfile(bool success, ValueMap profile);
};
class MySocialFacebookLoginButton : public SocialFacebookLoginButton {
  COMPONENT(MySocialFacebookLoginButton, SocialFacebookLoginButton)

 public:
  void EnableButton(bool enable) override;
};
// Of the profile editor, for who wants the picture there as an avatar.
class AvatarFacebookLogin : public SocialFacebookLoginButton {
  COMPONENT(AvatarFacebookLogin, SocialFacebookLoginButton)
};

class SocialAppleLoginButton : public SocialBasicLoginButton {
  COMPONENT(SocialAppleLoginButton, SocialBasicLoginButton)

 public:
  SignInType MySignInType() const override { return SignInType::Apple; }
  std::string GetProviderId(const ValueMap& login) override;

 protected:
  void TakeName() override;

 private:
  std::optional<AppleCredential> _lastAppleSigninCredential;
};
class MySocialAppleLoginButton : public SocialAppleLoginButton {
  COMPONENT(MySocialAppleLoginButton, SocialAppleLoginButton)

 public:
  void EnableButton(bool enable) override;
};

class SocialGameCenterLoginButton : public SocialBasicLoginButton {
  COMPONENT(SocialGameCenterLoginButton, SocialBasicLoginButton)

 public:
  SignInType MySignInType() const override { return SignInType::GameCenter; }
  virtual std::string GetLegacyGameCenterId(const ValueMap& /*login*/) { return ""; }   // nobody can sign in there on this platform
};

class SocialGoogleLoginButton : public SocialBasicLoginButton {
  COMPONENT(SocialGoogleLoginButton, SocialBasicLoginButton)

 public:
  SignInType MySignInType() const override { return SignInType::Google; }
  std::string GetProviderId(const ValueMap& login) override;
  void OnSignInButtonClicked() override;
  void LogoutProvider() override;

 protected:
  void TakeName() override;

 private:
  std::optional<GoogleCredential> _lastGoogleSigninCredential;
};
class MySocialGoogleLoginButton : public SocialGoogleLoginButton {
  COMPONENT(MySocialGoogleLoginButton, SocialGoogleLoginButton)

 public:
  void EnableButton(bool enable) override;
};

// In the popup that reminds players to sign in.
class RemindFacebookLoginButton : public MySocialFacebookLoginButton {
  COMPONENT(RemindFacebookLoginButton, MySocialFacebookLoginButton)

 public:
  static bool IsLoggedIn();   // with a provider
  void OnInterrupted() override { OnLogInFail(); }
  void OnLoginSuccess() override;
  void OnSignInButtonClicked() override;

 protected:
  void OnEnable() override;

 private:
  void OnLogInFail();
};

class SocialDeleteButton : public SSLoginButton {
  COMPONENT(SocialDeleteButton, SSLoginButton)

 public:
  void UpdateUI() override;
  void OnClickDelete();

 private:
  Ref<Button> button;
};

class SocialProfileButton : public SSLoginButton {
  COMPONENT(SocialProfileButton, SSLoginButton)

 public:
  void UpdateUI() override;
  void OnClickSetUpProfile();
  void OnClickShowProfile();   // the player's card

 private:
  Ref<Button> button;
  Ref<Text> txtInfor;
  std::string disableText, linkedText;   // without a name; the second with a provider, when there is one
};
