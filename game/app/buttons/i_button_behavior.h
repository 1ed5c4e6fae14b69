#pragma once

// Something beside a button that follows it.
struct IButtonBehavior {
  virtual ~IButtonBehavior() = default;
  virtual void OnPointerDown() = 0;
  virtual void OnPointerUp() = 0;
  virtual void OnInteractableChanged(bool interactable) = 0;
};
