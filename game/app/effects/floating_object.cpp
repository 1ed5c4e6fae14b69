/*
 * Moves a node back and forth between its resting position and a point above or below it, turning
 * at both ends.
 */
#include "game/app/effects/floating_object.h"

DESCRIBE(FloatingObject, FIELDS(_randomDirection, _distanceA, _distanceB, _speedA, _speedB) OPERATIONS(StartFloat))

Routine FloatingObject::Float() {
  const float step = LooksRandom().Range(_speedA, _speedB);
  const float ward = _randomDirection && LooksRandom().Range(0, 2) ? -1.0f : 1.0f;
  // A node 200 high with a drawn distance of 0.1 moves 20 units.
  _realDistanceMove = LooksRandom().Range(_distanceA, _distanceB) * GetNode()->Size().y;
  float part = 0, direction = 1;
  while (true) {
    part = Clamp01(part + step * direction);
    GetNode()->SetAnchoredPosition(_orgPos + Vec2{0, ward * _realDistanceMove * part});
    co_await NextFrame();
    // Clamping gives exactly 0 or 1 at the ends, so the plain comparison holds.
    if (part == 0 || part == 1) direction = -direction;
  }
}
