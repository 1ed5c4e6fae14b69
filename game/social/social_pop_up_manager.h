#pragma once

#include "engine/base/enum.h"

ENUM(SocialPopUpType, SetUpProfile = 2)

// The popups of accounts, profiles and teams.
class SocialPopUpManager {
 public:
  static bool IsPopUpShowing(SocialPopUpType) { return false; }
};
