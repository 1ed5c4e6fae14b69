#pragma once

#include "engine/ui/controls/button.h"

// A panel to try the older sign-in with: `./drive --open DemoLogin`.
class DemoLogin : public Component {
  COMPONENT(DemoLogin, Component)

 public:
  void OnFacebookLoginClicked();
  void OnGameCenterLoginClicked();
  void OnLogoutClicked();

 protected:
  void OnStart() override;

 private:
  void Refresh();
  void OnFacebookSignedIn(bool success);
  Ref<Button> facebookLogin, facebookLogout, gameCenterLogin, gameCenterLogout;
};
