#pragma once

#include "game/app/home_buttons/item_animation.h"

namespace Chest {

class ButtonChest;

// Keys and stars fly into their chests when the player comes home from a won level.
class ChestItemAnimation : public CoreLogic::ItemAnimation {
  COMPONENT(ChestItemAnimation, CoreLogic::ItemAnimation)

 public:
  void SetButtonChest(Ref<ButtonChest> button);
  void PlayItemAnimation() override;
  void SpawnItems() override;
  void SpawnItem(Ref<Node> target, int index) override;
  int GetValue() override { return itemToAdd; }
  void PlayTestFunction() override;
  void PlaySoundAppear() override;
  void PlaySoundHit() override;
  bool WillPlayAnimationIncreaseValue() override;
  int GetMultiplyValue() override;
  Routine RoutineItemAnimation(Ref<Node> item, Ref<Node> target, int index) override;

  void PlayAnimationText();
  void UpdateText();
  void SpawnTagMiniUI(Vec3 position, Action<> callback);

 private:
  void Land(const Ref<Node>& item, int index);

  Ref<ButtonChest> _buttonChest;
};

}   // namespace Chest
