#pragma once

#include "game/levels/objects/special_object_type.h"

// When the seasonal sets take part in levels: every year on the same days, by the device's clock.
class SpecialObjectTypeExtensions {
 public:
  using Type = ObjectManagement::Object::SpecialObjectType;

  static bool IsAttendingEvent(Type type);
  static bool MeetRequiredLevel(Type type, int levelNumber);
  static bool IsDateWithinRange(DateTime now, DateTime start, DateTime end);   // only month and day of start and end count
  static bool CanSpawnEventObject(Type type) { return IsSpecialObjectUnlocked(type) && IsAttendingEvent(type); }
  static bool IsSpecialObjectUnlocked(Type type);
};
