#pragma once

namespace MetaLayer::MissionPass {

// A view of the mission pass, inside a screen that the navigator opens.
struct IPopup {
  virtual ~IPopup() = default;
  virtual void Init() = 0;
  virtual void OnEnter() = 0;
  virtual void OnExit() = 0;
};

}   // namespace MetaLayer::MissionPass
