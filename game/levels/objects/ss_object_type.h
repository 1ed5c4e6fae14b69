#pragma once

#include "engine/base/base.h"

// The boosters that lie on the board among the other objects.
ENUM(SSObjectType, None, Shuffle = 1001, Freeze, Hint, Undo, Magnet1, Magnet2, Magnet3, ExtraTime1, ExtraTime2, ExtraTime3, Lightning)

struct SpecialObjectData {
  SSObjectType ObjectType = SSObjectType::None;
  int Quantity = 0;
};

class SSObjectTypeExtension {
 public:
  static SSObjectType GetObjectTypeKey(const std::string& code);   // "M2" is Magnet2; None for anything unknown
};
