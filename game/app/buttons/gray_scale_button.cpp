/*
 * Notes the colours of the listed graphics and their grey versions at creation, then paints one
 * set or the other on request. The image of the button turns grey by its own setting, 1 for grey
 * and 0 for normal.
 */
#include "game/app/buttons/gray_scale_button.h"

#include "game/core/helpers/utilities.h"

namespace EffectButton {

DESCRIBE(GrayScaleButton, FIELDS(_imageButton, _maskableGraphics) OPERATIONS(SetGrayScale, SetNormal))

void GrayScaleButton::OnCreate() {
  for (const Ref<Graphic>& each : _maskableGraphics) {
    originColor.push_back(each->Colour());
    grayScaleColor.push_back(VormelLibs::Utilities::ConvertToGrayScale(each->Colour()));
  }
}

void GrayScaleButton::SetGrayScale() { Show(grayScaleColor, 1); }
void GrayScaleButton::SetNormal() { Show(originColor, 0); }

void GrayScaleButton::Show(const std::vector<Colour>& colours, float grey) {
  for (size_t i = 0; i < colours.size(); i++) _maskableGraphics[i]->SetColour(colours[i]);
  _imageButton->SetGrey(grey);
}

}   // namespace EffectButton
