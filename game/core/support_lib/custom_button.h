#pragma once

#include "engine/ui/pointer_events.h"

class Button;
class Graphic;

namespace MetaLayer::SupportLib {

// What a press on a module's button looks, sounds and feels like. The Button on the same object does the work.
class CustomButton : public Component, public PointerDownHandler, public PointerUpHandler {
  COMPONENT(CustomButton, Component)

 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

 protected:
  void OnStart() override;

 private:
  static constexpr float ANIMATION_DURATION = 0.1f;

  void PrepareTint();
  void Tint(const List<Colour>& colours);

  Ref<Node> graphic;   // what moves
  bool canVibrate = true, canPlaySoundActive = true, canPlaySoundInActive = true;
  bool isShadowLike = true;   // it sinks
  bool isColorTint = true, isScale = false;
  float yOffset = 22;
  List<Ref<Graphic>> maskableGraphics;   // what darkens; empty: all there is below

  List<Colour> maskableGraphicsOriginColor, maskableGraphicsHoverColor;
  Ref<Button> _button;
  Vec2 originPos;
};

}   // namespace MetaLayer::SupportLib
