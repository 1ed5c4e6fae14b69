#pragma once

#include "game/app/game_state.h"
#include "game/offers/shop/shop_items.h"

class Button;
class Image;
class Text;

namespace NewFeature::DailyOffer {

// One package, sold once and only while the day's window is open.
class StateDailyOffer : public GameState {
  COMPONENT(StateDailyOffer, GameState)

 public:
  inline static Static<bool> ShouldShowWithoutAnim{false};

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnCloseClick();
  void OnBoughtMics();

 private:
  Routine CountDown();

  Ref<Text> TimeLeft;
  Ref<Button> buttonClose, button;
  Ref<Node> _animationSale, rewardTransform;
  Quinberry::Screen::Shop::ItemList ItemList;
  RoutineHandle _routineUpdate;
};

}   // namespace NewFeature::DailyOffer
