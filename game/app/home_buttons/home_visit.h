#pragma once

#include "engine/base/static.h"
#include "engine/time/routine.h"

// What home and all others tell each other about the player's visits there.
struct HomeVisit {
  inline static Static<int> Count{0};                                      // finished ones of this run
  inline static Static<int> LastCount{-1};                                 // what it was when the last one ended
  inline static Static<bool> ShouldPlayAnimationIncreaseProgress{false};   // he comes from a won level; home waits for what flies, and clears it

  // Whether a feature's popup may open by itself on this visit. Every tap on a button of home ends that.
  inline static Static<bool> ShouldCheckAutoShow{false};
  inline static Static<RoutineHandle> HidesBanner;   // while it runs: what closes above home shows none

  // Of links that came too early: a feature whose button wasn't there yet, and the pass before its season was known.
  inline static Static<std::string> FeatureIdToOpen;
  inline static Static<bool> WillOpenMissionPass{false};
};
