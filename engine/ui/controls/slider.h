#pragma once

#include "engine/ui/controls/control.h"
#include "engine/ui/graphics/image.h"

// A value that the player draws along its width. Not interactable it is a progress bar.
class Slider : public Control, public DragHandler {
  COMPONENT(Slider, Control)

 public:
  Event<float> onValueChanged;

  float Value() const { return value; }
  void SetValue(float next);
  void SetValueQuietly(float next);
  float MinValue() const { return minValue; }
  float MaxValue() const { return maxValue; }
  void SetRange(float min, float max);
  const Ref<Node>& Handle() const { return handle; }   // where it stands is where the value is

  void OnPointerDown(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;

 protected:
  void OnEnable() override;

 private:
  void Follow(const PointerEvent& event);

  float value = 0, minValue = 0, maxValue = 1;
  bool wholeNumbers = false;
  Ref<Image> fill;
  Ref<Node> handle;
};
