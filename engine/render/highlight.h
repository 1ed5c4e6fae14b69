#pragma once

#include "engine/time/tween.h"

// A kind of light around models: assets/settings/highlight-hint.xml. Widths are interface units.
struct HighlightProfile {
  Colour colour;
  float outline = 4;   // solid
  float glow = 0;      // fades out beyond it
  RECORD(HighlightProfile)
};

// Light around the model of its node: what a finger touches, what a hint shows.
class Highlight : public Component {
  COMPONENT(Highlight, Component)

 public:
  const Shared<HighlightProfile>& Profile() const { return profile; }
  void SetProfile(Shared<HighlightProfile> next) { profile = std::move(next); }
  bool Highlighted() const { return highlighted; }
  void SetHighlighted(bool on) { highlighted = on; }
  float OutlineWidth() const { return outlineWidth; }
  void SetOutlineWidth(float width) { outlineWidth = width; }   // times that of the profile
  float Glow() const { return glow; }
  void SetGlow(float amount) { glow = amount; }   // 0 to 1: how far the profile's glow has come out

 private:
  Shared<HighlightProfile> profile;
  bool highlighted = false;
  float outlineWidth = 1, glow = 1;
};

namespace tween {
TweenMaker Outline(Ref<Highlight> light, float width, float seconds);
TweenMaker Glow(Ref<Highlight> light, float amount, float seconds);
}   // namespace tween
