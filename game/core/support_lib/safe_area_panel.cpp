/*
 * Describes the SafeAreaPanel component, with no fields or operations listed.
 */
#include "game/core/support_lib/safe_area_panel.h"

namespace MetaLayer::SupportLib {
DESCRIBE(SafeAreaPanel)
}
