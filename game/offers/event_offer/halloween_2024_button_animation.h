#pragma once

#include "engine/time/tween.h"

class Graphic;

namespace EventOffer {

// The pumpkin on its home button trembles, and the light in it flickers.
class Halloween2024ButtonAnimation : public Component {
  COMPONENT(Halloween2024ButtonAnimation, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<Node> transformPumpkin;
  Ref<Graphic> imageFace;
  Tween _sequence;
};

}   // namespace EventOffer
