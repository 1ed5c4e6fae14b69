/*
 * Fades the help panel in and out and writes the buying threshold into its text. OnEnter activates
 * the panel and starts the tweens, while OnExit fades it away and switches it off at the end. Init
 * has to run before either, since it gathers the graphics that both fades work on.
 */
#include "game/offers/piggy_bank/piggy_bank_panel_info.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/offers/piggy_bank/piggy_bank_controller.h"

namespace PiggyBank {

DESCRIBE(PiggyBankPanelInfo, FIELDS(imageOverlay, images, textDescription) OPERATIONS(OnEnter, OnExit))

namespace {
constexpr float AnimationDuration = 0.2f;
}

void PiggyBankPanelInfo::Init() {
  textDescription->SetText(Format("Collect at least {0} golds to the\nPiggy Bank to buy it at a great deal!", PiggyBankController::CAN_BUY));
  maskableGraphics = GetNode()->AllBelow<Graphic>(Node::Hidden::Included);
  // The overlay has its own tween, which stops at an alpha of 0.98, so it must stay out of the
  // loop that fades to 1.
  std::erase(maskableGraphics, imageOverlay);
}

void PiggyBankPanelInfo::OnEnter() {
  SetActive(true);
  PlayAnimation();
}

void PiggyBankPanelInfo::PlayAnimation() {
  tween::Of(imageOverlay).Kill();
  imageOverlay->SetAlpha(0);
  tween::Fade(imageOverlay, 0.98f, AnimationDuration);
  for (const auto& graphic : maskableGraphics) {
    tween::Of(graphic).Kill();
    graphic->SetAlpha(0);
    tween::Fade(graphic, 1, AnimationDuration);
  }
  for (size_t i = 0; i < images.size(); i++) {
    tween::Of(images[i]).Kill();
    images[i]->SetLocalScale({});
    // The delays grow by 0.3 s: picture 0 waits 0.3 s, picture 1 waits 0.6 s.
    tween::Scale(images[i], 1, 0.4f).Ease(Ease::OutBack).Delay(static_cast<float>(i + 1) * AnimationDuration * 1.5f);
  }
}

void PiggyBankPanelInfo::StopAnimation() {
  for (const auto& image : images) tween::Of(image).Kill();
  for (const auto& graphic : maskableGraphics) tween::Fade(graphic, 0, AnimationDuration);
}

void PiggyBankPanelInfo::OnExit() {
  StopAnimation();
  // The panel goes inactive when the fade ends; doing it at once would cut the fade off.
  tween::Fade(imageOverlay, 0, AnimationDuration).OnComplete([self = Ref<PiggyBankPanelInfo>(this)] { self->SetActive(false); });
}

}   // namespace PiggyBank
