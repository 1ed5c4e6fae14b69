#pragma once

#include "engine/base/data/value.h"

// Another remote value than the one shipped, from the game's next fetch on.
void SetRemoteValue(const std::string& key, const Value& value);
