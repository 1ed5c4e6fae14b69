#pragma once

#include "game/app/home_buttons/i_button.h"

// Home is refreshed often. This keeps each button's two costly checks to three calls at first, and then one for each visit:
//
//   if (!HomeButtonExtensions::CanCheckAvailable(this)) return;
//   HomeButtonExtensions::UpdateCheckAvailableCount(this);
class HomeButtonExtensions {
 public:
  static bool CanCheckAvailable(Ref<CoreLogic::IButton> button);
  static void UpdateCheckAvailableCount(Ref<CoreLogic::IButton> button);
  static bool CanCheckAutoShow(Ref<CoreLogic::IButton> button);
  static void UpdateCheckAutoShowCount(Ref<CoreLogic::IButton> button);
  static void ForgetChecks();   // the next calls check again: another game has taken the place of the player's
  static int GetShowHomeCount();
};
