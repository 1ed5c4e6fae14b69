/*
 * Hands the grey conversion on to the shared utilities and keeps the latest result in tempColor.
 */
#include "game/app/support_lib/gray_scale_button.h"

#include "game/core/helpers/utilities.h"

namespace MetaLayer::SupportLib {

DESCRIBE(GrayScaleButton)

Colour GrayScaleButton::ConvertToGrayScale(Colour color) { return tempColor = VormelLibs::Utilities::ConvertToGrayScale(color); }

}   // namespace MetaLayer::SupportLib
