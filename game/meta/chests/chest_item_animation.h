#pragma once

#include "game/levels/difficulty/won_item_animation.h"

namespace Chest {

class ButtonChest;

// Keys and stars fly into their chests when the player comes home from a won level.
class ChestItemAnimation : public WonItemAnimation {
  COMPONENT(ChestItemAnimation, WonItemAnimation)

 public:
  void SetButtonChest(Ref<ButtonChest> button) { _buttonChest = button; }
  void PlayTestFunction() override;
  void PlaySoundAppear() override;
  bool WillPlayAnimationIncreaseValue() override;
  int GetMultiplyValue() override;
  void UpdateText();

 protected:
  Ref<Node> Target() const override;
  void Landed(int index) override;
  void NothingToFly() override { UpdateText(); }

 private:
  Ref<ButtonChest> _buttonChest;
};

}   // namespace Chest
