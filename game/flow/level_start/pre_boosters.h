#pragma once

#include <array>
#include <span>

#include "engine/scene/component.h"
#include "engine/time/routine.h"
#include "game/player/booster_type.h"

// Magnet, ExtraTime and ExtraBox, as the screens before a level offer them.
class PreBoosters {
 public:
  static constexpr std::array All = {BoosterType::Magnet, BoosterType::ExtraTime, BoosterType::ExtraBox};
  static constexpr std::array AllButBox = {BoosterType::Magnet, BoosterType::ExtraTime};

  static void UpdateUI();
  static Routine KeepUpToDate();                          // some are free for a time
  static void TakeAlong();                                // the level starts: spends the chosen ones and gives them to the board
  static void Arrive();                                   // the level is filled, and kept with what was taken along
  static void GiveBack();                                 // the app starts: it ended before they arrived
  static void Drop(std::span<const BoosterType> kinds);   // no longer chosen, if remote settings want that
};

// Invites to take one along; who has none of them yet reads how to get there.
class PreBoosterTitle : public Component {
  COMPONENT(PreBoosterTitle, Component)
  void OnEnable() override;
  std::string tooEarly;
};
