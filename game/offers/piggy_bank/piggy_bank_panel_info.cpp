#include "game/offers/piggy_bank/piggy_bank_panel_info.h"

#include "engine/ui/text.h"
#include "engine/ui/tweens.h"
#include "game/offers/piggy_bank/piggy_bank_controller.h"

namespace PiggyBank {

DESCRIBE(PiggyBankPanelInfo, FIELDS(imageOverlay, images, textDescription) OPERATIONS(OnEnter, OnExit))

namespace {
constexpr float AnimationDuration = 0.2f;
}

void PiggyBankPanelInfo::OnEnter() {
  SetActive(true);
  textDescription->SetText(Format("Collect at least {0} golds to the\nPiggy Bank to buy it at a great deal!", PiggyBankController::CAN_BUY));
  imageOverlay->SetAlpha(0);
  tween::Fade(imageOverlay, 0.98f, AnimationDuration);
  for (size_t i = 0; i < images.size(); i++) {
    tween::Of(images[i]).Kill();
    images[i]->SetLocalScale({});
    tween::Scale(images[i], 1, 0.4f).Ease(Ease::OutBack).Delay(static_cast<float>(i + 1) * AnimationDuration * 1.5f);
  }
}

void PiggyBankPanelInfo::OnExit() {
  for (const auto& image : images) {
    tween::Of(image).Kill();
    tween::Scale(image, 0, AnimationDuration);
  }
  tween::Fade(imageOverlay, 0, AnimationDuration).OnComplete([self = Ref<PiggyBankPanelInfo>(this)] { self->SetActive(false); });
}

}   // namespace PiggyBank
