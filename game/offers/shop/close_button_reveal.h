#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"

// An offer that opens by itself shows its close button a second later: a tap meant for the screen below must not close it unseen.
inline void RevealCloseButton(const Ref<Button>& button) {
  const Ref<Image> image = button->Get<Image>();
  tween::Of(image).Kill();
  image->SetAlpha(0);
  button->SetInteractable(false);
  button->SetActive(false);
  tween::Fade(image, 1, 0.2f).Delay(1).OnStart([button] {
    button->SetActive(true);
    button->SetInteractable(true);
  });
}
