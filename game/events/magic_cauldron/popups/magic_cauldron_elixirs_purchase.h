#pragma once

#include "game/events/magic_cauldron/popups/cauldron_popup.h"

namespace KVTGameEvent::MagicCauldron {

// More elixirs: one for a film, ten or fifty for money. What was bought comes by the shop's grant (ElixirSale), however late.
class MagicCauldronElixirsPurchase : public CauldronPopup {
  COMPONENT(MagicCauldronElixirsPurchase, CauldronPopup)

 public:
  void OnShow() override;
  void OnClickCloseButton();
  void OnClickFreeReward();
  void OnBought10Elixirs() { OnBought(10); }
  void OnBought50Elixirs() { OnBought(50); }
  void OnBought(int elixirs);

 private:
  void IncreaseElixirs(int elixirs);
  int cachedElixirs = 0;
};

// Grants the packs, also when nobody looks at the cauldron.
class ElixirSale : public Component {
  COMPONENT(ElixirSale, Component)

 public:
  void OnBought(int elixirs);
};

}   // namespace KVTGameEvent::MagicCauldron
