#pragma once

#include "game/app/home_buttons/item_animation.h"
#include "game/events/magic_cauldron/magic_cauldron_currency_param.h"

namespace KVTGameEvent::MagicCauldron {

class MagicCauldronBtnSyncToGame;

// The elixirs of a won level fly into the cauldron's button. After a hard level its tag comes along and multiplies them on the way.
class ElixirItemAnimation : public CoreLogic::ItemAnimation {
  COMPONENT(ElixirItemAnimation, CoreLogic::ItemAnimation)

 public:
  void PlayItemAnimation() override;
  void SpawnItems() override;
  void SpawnItem(Ref<Node> target, int index) override;
  int GetValue() override;
  void PlayTestFunction() override;
  void PlaySoundAppear() override {}
  void PlaySoundHit() override;
  bool WillPlayAnimationIncreaseValue() override { return GetMultiplyValue() > 1; }
  int GetMultiplyValue() override;
  Routine RoutineItemAnimation(Ref<Node> item, Ref<Node> target, int index) override;

 private:
  void ShowQuantity();
  void ShowTag(const Action<>& arrived);
  void Multiply(const Ref<Text>& label);

  Ref<MagicCauldronBtnSyncToGame> _GEMagicCauldronButton;
  Shared<MagicCauldronCurrencyParam> _param;
};

}   // namespace KVTGameEvent::MagicCauldron
