/*
 * Describes the module's safe area panel, which adds nothing to its base.
 */
#include "game/app/support_lib/safe_area_panel.h"

namespace MetaLayer::SupportLib {
DESCRIBE(SafeAreaPanel)
}
