/*
 * Links the item flight of WonItemAnimation to one ButtonChest, which supplies the target, the
 * multiplier and the cheat value. Each landing bounces the bar, if there is one, and checks the
 * lock again. Text and bar are redrawn through UpdateText after the last item, or directly when
 * nothing flies.
 */
#include "game/meta/chests/chest_item_animation.h"

#include "engine/ui/tweens.h"
#include "game/core/sound/audio_system.h"
#include "game/meta/chests/button_chest.h"

namespace Chest {

DESCRIBE(ChestItemAnimation)

Ref<Node> ChestItemAnimation::Target() const { return _buttonChest ? _buttonChest->GetTargetTransform() : nullptr; }
bool ChestItemAnimation::WillPlayAnimationIncreaseValue() { return _buttonChest && _buttonChest->WillPlayAnimationIncreaseValue(); }
int ChestItemAnimation::GetMultiplyValue() { return _buttonChest ? _buttonChest->GetMultiplyValue() : 1; }

void ChestItemAnimation::PlayTestFunction() {
  itemToAdd = _buttonChest->GetCheatValue();
  PlayItemAnimation();
}

void ChestItemAnimation::PlaySoundAppear() {
  tween::Call(0.3f, [] { AudioSystem::playEffect("QBX_BoosterAppear_1", 0.5f); });
}

void ChestItemAnimation::Landed(int index) {
  // Indexes count from zero, so of 5 items the one with index 4 brings the new numbers.
  if (index + 1 == itemCount) UpdateText();
  if (const Ref<Image>& bar = _buttonChest->ProgressBar()) {
    tween::Of(bar->GetNode()).Kill();
    bar->GetNode()->SetLocalScale({1, 1, 1});
    SpawnParticle(bar->GetNode()->Position());
    tween::Scale(bar->GetNode()->Parent(), 1.1f, 0.05f).Ease(Ease::InOutQuad).Loops(2, LoopKind::Yoyo);
  }
  _buttonChest->CheckToUnlock();
}

void ChestItemAnimation::UpdateText() {
  if (!_buttonChest) return;
  tween::Call(0.1f, [button = _buttonChest] {
    // The button can be gone after the delay, so it is tested a second time.
    if (!button) return;
    button->UpdateProgress();
    if (button->IsUnlocked()) tween::PunchScale(button, {0.3f, 0.3f, 1}, 0.5f, 9, 0.1f);
  });
}

}   // namespace Chest
