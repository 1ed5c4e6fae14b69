#pragma once

#include "game/events/magic_cauldron/popups/cauldron_popup.h"

class Particles;
class Text;

namespace KVTGameEvent::MagicCauldron {

// The grand reward is won and elixirs are left: the cauldron drinks them and gives coins. These were paid already.
class PopupMagicCauldronConvert : public CauldronPopup {
  COMPONENT(PopupMagicCauldronConvert, CauldronPopup)

 public:
  void InitWithGameEvent(Ref<GameEvent> event) override;
  void OnShow() override;
  void OnClickToExit();

 private:
  Routine Convert();

  std::vector<Ref<Node>> _listShow;         // they pop up one after the other
  Ref<Node> ObjectIcon, CovertObjectIcon;   // the elixir, and the coins that take its place
  Ref<Text> txtAmount, txtTapToClaim;
  Ref<Particles> SplashCoin, BackLight;
  Ref<Node> mouth;
  int _remainingCurrency = 0;
  bool _canClickToExit = false;
};

}   // namespace KVTGameEvent::MagicCauldron
