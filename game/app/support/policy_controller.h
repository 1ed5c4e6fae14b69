#pragma once

#include "game/core/singletons.h"

class Canvas;

// Opens the makers' privacy policy.
class PolicyController : public SceneSingleton<PolicyController> {
  COMPONENT(PolicyController, Component)

 public:
  static void OpenPage();   // the player comes back from it without an interstitial
  void ShowPolicy();
  void HidePolicy();

 protected:
  void OnCreate() override;

 private:
  Ref<Canvas> canvas;
  Ref<Node> panelClosePolicy, webViewObject;   // the last one: a page that the game shows itself, if there is one
  int topMargin = 120;
};
