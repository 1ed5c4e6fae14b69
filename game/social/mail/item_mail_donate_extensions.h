#pragma once

#include <string>

class ItemMailDonateExtensions {
 public:
  static std::string ConvertToSocialServiceGiftName(const std::string& rewardString);   // of a reward code, "" for an unknown one
};
