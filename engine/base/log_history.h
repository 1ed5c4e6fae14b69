#pragma once

#include "engine/base/log.h"

namespace Log {

std::vector<LogEntry> Latest(size_t count);   // of those that nobody took

}   // namespace Log
