/*
 * Shuffles a list by moving elements picked at random into a new one until the old is empty, so
 * callers must keep what is returned.
 */
#pragma once

#include "engine/base/random.h"

namespace KVTGameEvent::MagicCauldron {

struct ListExtension {
  template <class T>
  static std::vector<T> Shuffle(std::vector<T>& list) {   // empties the given one
    std::vector<T> shuffled;
    while (!list.empty()) {
      const auto at = list.begin() + GameRandom().Range(0, static_cast<int>(list.size()));
      shuffled.push_back(std::move(*at));
      list.erase(at);
    }
    return shuffled;
  }
};

}   // namespace KVTGameEvent::MagicCauldron
