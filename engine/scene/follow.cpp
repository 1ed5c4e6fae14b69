/*
 * Keeps calls for each component until it goes off, then makes them in the order they were added.
 */
#include "engine/scene/follow.h"

#include <unordered_map>

namespace {
Static<std::unordered_map<const Component*, std::vector<std::function<void()>>>> following;
}

void detail::WhenOff(const Component* component, std::function<void()> call) { following[component].push_back(std::move(call)); }
void detail::TellOff(const Component* component) {
  // Taken out before they run, so each runs once.
  if (const auto calls = following->extract(component))
    for (const auto& call : calls.mapped()) call();
}
