#pragma once

#include "engine/base/base.h"

// The seasonal sets. Each name is also that of the set's pack and of its event.
namespace ObjectManagement::Object {
ENUM(SpecialObjectType, None, Halloween_2021, Christmas_2021, DinosaurPack, Birthday, Halloween_2023, Christmas_2023)
}
