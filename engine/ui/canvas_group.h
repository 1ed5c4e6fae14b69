#pragma once

#include "engine/scene/component.h"

// Fades, locks or unblocks a whole branch of the interface. The groups above count too.
class CanvasGroup : public Component {
  COMPONENT(CanvasGroup, Component)

 public:
  float Alpha() const { return alpha; }
  void SetAlpha(float next) { alpha = next; }   // at 0 it still takes touches
  bool Interactable() const { return interactable; }
  void SetInteractable(bool on) { interactable = on; }   // its buttons hear presses, but are not clicked
  bool BlocksTouches() const { return blocksTouches; }
  void SetBlocksTouches(bool on) { blocksTouches = on; }   // off: touches fall through to what lies behind
  bool IgnoresParentGroups() const { return ignoreParentGroups; }
  void SetIgnoreParentGroups(bool on) { ignoreParentGroups = on; }

 private:
  float alpha = 1;
  bool interactable = true, blocksTouches = true, ignoreParentGroups = false;
};
