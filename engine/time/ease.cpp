/*
 * Maps progress from 0 to 1 onto eased progress, and reads smooth values off authored curves. Most
 * eases come from a set of accelerating curves that ApplyEase uses as they are, mirrors, or joins
 * in two halves. Elastic and bounce are written as decelerating curves and turned round for the
 * other direction.
 */
#include "engine/time/ease.h"

namespace {

float In(int family, float t, float overshoot) {   // in the order of the enum, three eases each
  switch (family) {
    case 0: return 1 - std::cos(t * kPi / 2);
    case 1: return t * t;
    case 2: return t * t * t;
    case 3: return t * t * t * t;
    case 4: return t * t * t * t * t;
    // The formula alone gives about 0.001 at 0, and the start must be exact.
    case 5: return t <= 0 ? 0 : std::exp2(10 * (t - 1));
    case 6: return 1 - std::sqrt(std::max(0.0f, 1 - t * t));
    default: return t * t * ((overshoot + 1) * t - overshoot);
  }
}

float OutBounce(float t) {
  constexpr float n = 7.5625f, d = 2.75f;
  if (t < 1 / d) return n * t * t;
  if (t < 2 / d) return n * (t - 1.5f / d) * (t - 1.5f / d) + 0.75f;
  if (t < 2.5f / d) return n * (t - 2.25f / d) * (t - 2.25f / d) + 0.9375f;
  return n * (t - 2.625f / d) * (t - 2.625f / d) + 0.984375f;
}

float OutElastic(float t) {
  // The formula alone gives about 1.0005 at 1.
  if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
  return std::exp2(-10 * t) * std::sin((t - 0.075f) * 2 * kPi / 0.3f) + 1;
}

}   // namespace

float ApplyEase(Ease ease, float t, float overshoot) {
  if (ease == Ease::OutQuad) return t * (2 - t);   // nearly all tweens
  if (ease == Ease::Linear) return t;
  if (ease == Ease::InElastic) return 1 - OutElastic(1 - t);
  if (ease == Ease::OutElastic) return OutElastic(t);
  if (ease == Ease::InBounce) return 1 - OutBounce(1 - t);
  if (ease == Ease::OutBounce) return OutBounce(t);
  // Relies on the enum listing In, Out and InOut of each family in a row after Linear. InOutCubic
  // is 9, so index 8: family 2, remainder 2. At 0.25 it gives 0.5 cubed and halved, 0.0625.
  const int index = static_cast<int>(ease) - 1, family = index / 3;
  switch (index % 3) {
    case 0: return In(family, t, overshoot);
    case 1: return 1 - In(family, 1 - t, overshoot);
    default: {
      const float more = overshoot * 1.525f;
      return t < 0.5f ? In(family, t * 2, more) / 2 : 1 - In(family, 2 - t * 2, more) / 2;
    }
  }
}

float Curve::At(float x) const {
  if (keys.empty()) return 0;
  if (x <= keys.front().x) return keys.front().y;
  if (x >= keys.back().x) return keys.back().y;
  // Needs keys in rising x. It finds the first key beyond x, so the width below is above 0 even
  // when keys share an x. With "0 0; 0.3 1.2; 1 1" the slope at 0.3 is 0, and x = 0.15 gives 0.6.
  const auto next = std::upper_bound(keys.begin(), keys.end(), x, [](float at, const Vec2& key) { return at < key.x; });
  const size_t b = static_cast<size_t>(next - keys.begin()), a = b - 1;
  const auto slope = [&](size_t i) {   // through its neighbours; flat at the ends and where the curve turns back
    if (i == 0 || i + 1 == keys.size()) return 0.0f;
    const float before = keys[i].y - keys[i - 1].y, after = keys[i + 1].y - keys[i].y;
    return before * after <= 0 ? 0.0f : (before + after) / (keys[i + 1].x - keys[i - 1].x);
  };
  const float width = keys[b].x - keys[a].x, t = (x - keys[a].x) / width, t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * keys[a].y + (t3 - 2 * t2 + t) * width * slope(a) + (3 * t2 - 2 * t3) * keys[b].y + (t3 - t2) * width * slope(b);
}
