#pragma once

#include "engine/base/base.h"

ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InQuint,
     OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic, InBounce,
     OutBounce)

inline constexpr float kOvershoot = 1.70158f;   // of the back eases

float ApplyEase(Ease ease, float t, float overshoot = kOvershoot);

// An authored curve through points. In data: "0 0; 0.3 1.2; 1 1". It is smooth, and flat before its first and after its last key.
class Curve {
 public:
  Curve() = default;
  explicit Curve(std::vector<Vec2> keys) : keys(std::move(keys)) {}
  float At(float x) const;
  bool Empty() const { return keys.empty(); }
  float Length() const { return keys.empty() ? 0 : keys.back().x; }
  const std::vector<Vec2>& Keys() const { return keys; }

 private:
  std::vector<Vec2> keys;
};

template <>
struct DataFor<Curve> {
  static void Read(Curve& to, const std::string& text, ReadContext* context) {
    std::vector<Vec2> keys;
    DataFor<std::vector<Vec2>>::Read(keys, text, context);
    to = Curve(std::move(keys));
  }
};
