/*
 * Collects the images and texts below its node once, hidden ones included, and switches them all
 * between normal and grey. Texts are recoloured from two noted lists, while images take a grey
 * strength. Init has to come first, as the lists are empty until then.
 */
#include "game/app/buttons/gray_scale_panel.h"

#include "game/core/helpers/utilities.h"

namespace Module::UIHelpers {

DESCRIBE(GrayScalePanel, OPERATIONS(Init, SetGrayScaleColor, SetNormalColor))

void GrayScalePanel::Init() {
  // A second call must not note again: the texts may be grey by then, and the colours would be
  // appended twice.
  if (std::exchange(isInitialized, true)) return;
  images = GetNode()->AllBelow<Image>(Node::Hidden::Included);
  texts = GetNode()->AllBelow<Text>(Node::Hidden::Included);
  for (const Ref<Text>& text : texts) {
    originColor.push_back(text->Colour());
    grayScaleColor.push_back(VormelLibs::Utilities::ConvertToGrayScale(text->Colour()));
  }
}

void GrayScalePanel::SetGrayScaleColor() { Show(grayScaleColor, 1); }
void GrayScalePanel::SetNormalColor() { Show(originColor, 0); }

void GrayScalePanel::Show(const std::vector<Colour>& colours, float grey) {
  for (size_t i = 0; i < texts.size(); i++)
    if (texts[i]) texts[i]->SetColour(colours[i]);
  for (const Ref<Image>& image : images)
    if (image) image->SetGrey(grey);
}

}   // namespace Module::UIHelpers
