/*
 * Switches a button between its own colours and grey. OnCreate takes both sets of colours once, so
 * a colour that a graphic gets later is replaced at the next switch.
 */
#include "game/core/support_lib/gray_scale_button.h"

#include "engine/ui/image.h"
#include "game/core/helpers/utilities.h"

namespace MetaLayer::SupportLib {

DESCRIBE(GrayScaleButton, FIELDS(_imageButton, _maskableGraphics) OPERATIONS(SetGrayScale, SetNormal) INTERFACE)

void GrayScaleButton::OnCreate() {
  for (const Ref<Graphic>& graphic : _maskableGraphics) {
    originColor.Add(graphic->Colour());
    grayScaleColor.Add(ConvertToGrayScale(graphic->Colour()));
  }
}

void GrayScaleButton::SetGrayScale() { Show(grayScaleColor, 1); }
void GrayScaleButton::SetNormal() { Show(originColor, 0); }

// The colour lists match the graphics by index. The image is greyed by an effect amount instead, 1
// for full and 0 for none.
void GrayScaleButton::Show(const List<Colour>& colours, float effectAmount) {
  for (int i = 0; i < colours.Count(); i++) _maskableGraphics[i]->SetColour(colours[i]);
  _imageButton->SetGrey(effectAmount);
}

Colour GrayScaleButton::ConvertToGrayScale(Colour color) { return tempColor = VormelLibs::Utilities::ConvertToGrayScale(color); }

}   // namespace MetaLayer::SupportLib
