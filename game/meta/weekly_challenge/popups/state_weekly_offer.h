#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/meta/weekly_challenge/booster_data.h"
#include "game/meta/weekly_challenge/event_assets.h"
#include "game/meta/weekly_challenge/popups/game_popup.h"

class Button;
class Text;

// Lies in the theme's artwork and knows its countdown.
class WeeklyOfferComponentLinkup : public Component {
  COMPONENT(WeeklyOfferComponentLinkup, Component)

 public:
  Ref<Text> TextTimeLeft;
};

// The week's offer. What it looks like is the theme's.
class StateWeeklyOffer : public GamePopup {
  COMPONENT(StateWeeklyOffer, GamePopup)

 public:
  void InitUI(std::optional<Colour> buttonCloseColor, const Ref<Node>& offerUI, const Ref<Node>& offerBackground, const Shared<Sprite>& chestSprite,
              const Ref<Node>& decor);
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnCloseClicked();
  void OnWeeklyBoughtWeeklyOffer();   // the store has sold it
  void OnBoughtWeeklyOffer();         // grants it
  void UpdateTimeLeft();
  const List<ActionAmountBoosterData>& RewardData() const { return rewardData; }
  Ref<Node> OfferUI() const { return _offerUI; }

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Undress();

  List<ActionAmountBoosterData> rewardData;
  Shared<PlainGameEvent> onEndChallenge;
  Ref<Node> offerButton;
  Ref<Button> buttonClose;
  Ref<Image> closeButton, imageChest;
  Ref<Node> decorParent, decorUI, _offerBackground, _offerUI;   // the last three are the theme's
  Ref<Text> _textTimeLeft;
};
