#pragma once

// What most files need of engine/base; precompiled, together with the standard library.

#include <algorithm>
#include <any>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <deque>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/data/describe.h"
#include "engine/base/data/enum.h"
#include "engine/base/data/json.h"
#include "engine/base/data/value.h"
#include "engine/base/date_time.h"
#include "engine/base/geometry.h"
#include "engine/base/guard.h"
#include "engine/base/list.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/ref.h"
#include "engine/base/signal.h"
#include "engine/base/static.h"
#include "engine/base/text.h"
