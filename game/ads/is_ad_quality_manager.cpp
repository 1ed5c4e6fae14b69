/*
 * Holds just the DESCRIBE entry that belongs to the header's COMPONENT.
 */
#include "game/ads/is_ad_quality_manager.h"

namespace AFramework::ISAdQuality {
DESCRIBE(ISAdQualityManager)
}   // namespace AFramework::ISAdQuality
