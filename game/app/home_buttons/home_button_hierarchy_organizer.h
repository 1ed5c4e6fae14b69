#pragma once

#include "game/app/home_buttons/i_button.h"

// Keeps the two columns of home buttons in order: locked features come last, and only the two that unlock next are seen.
class HomeButtonHierarchyOrganizer {
 public:
  static HomeButtonHierarchyOrganizer& Instance();

  void RegisterLeftSideButton(const std::string& id, Ref<CoreLogic::IButton> button) { RegisterButton(id, std::move(button), false); }
  void RegisterRightSideButton(const std::string& id, Ref<CoreLogic::IButton> button) { RegisterButton(id, std::move(button), true); }
  void RegisterButton(const std::string& id, Ref<CoreLogic::IButton> button, bool isRightSide);   // only the one that DelegateButtonManager has
  void HideHighLevelButton();
  static void Log(const std::string& message);

 private:
  using Buttons = std::vector<Ref<CoreLogic::IButton>>;
  static Buttons ByLevel(Buttons buttons);
  void ReorganizeButtons(bool isRightSide);

  static constexpr int MaxLockButtonCanShow = 2;
  Buttons leftSideButtons, rightSideButtons;   // as they came
};
