#pragma once

#include "game/events/magic_cauldron/season/magic_cauldron_currency_param.h"
#include "game/levels/difficulty/won_item_animation.h"

namespace KVTGameEvent::MagicCauldron {

class MagicCauldronBtnSyncToGame;

// The elixirs of a won level fly into the cauldron's button.
class ElixirItemAnimation : public WonItemAnimation {
  COMPONENT(ElixirItemAnimation, WonItemAnimation)

 public:
  ElixirItemAnimation() { startDelay = 0.5f; }
  int GetValue() override;   // of the level that was won last
  void PlayTestFunction() override;
  void PlaySoundAppear() override {}
  bool WillPlayAnimationIncreaseValue() override { return GetMultiplyValue() > 1; }
  int GetMultiplyValue() override { return _param ? _param->MultiplyCount : 1; }

 protected:
  Ref<Node> Target() const override { return GetNode(); }
  void Landed(int index) override;

 private:
  Ref<MagicCauldronBtnSyncToGame> _GEMagicCauldronButton;
  Shared<MagicCauldronCurrencyParam> _param;
};

}   // namespace KVTGameEvent::MagicCauldron
