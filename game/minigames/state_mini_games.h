#pragma once

#include <array>

// The list of mini games.
class StateMiniGames {
 public:
  static constexpr std::array MiniGameTrackingIds = {"matching_race", "goods_sort"};
};
