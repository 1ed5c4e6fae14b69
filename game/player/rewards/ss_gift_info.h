#pragma once

#include <string>

// A gift as the documents of the backend hold it.
struct SSGiftInfo {
  std::string nameGift;
  int countGift = 0;
};
