#pragma once

#include "game/app/game_state.h"
#include "game/offers/shop/shop_items.h"

class Button;

// One offer on the whole screen: the starter pack, or no ads with gifts.
class StateSpecialOffer : public GameState {
  COMPONENT(StateSpecialOffer, GameState)

 public:
  static constexpr const char* AutoShowSpecialOffer = "AutoShowSpecialOffer";   // when it last opened
  inline static Static<bool> ShouldShowWithoutAnim{false}, IsFullScreen{true};

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

  void OnCloseClick();
  void OnClicked();
  void OnClickRemove() {}
  void OnPurchaseFail();
  void OnBoughtMics();
  void OnBoughtRemoveAdSpecial();

 private:
  void UpdateUI(bool isAnim);
  static void StopSelling(const std::vector<Ref<Node>>& parts);

  Ref<Node> PanelFullScreen;
  std::vector<Ref<Node>> RemoveAdparts, MicsParts;   // of each offer; the second one is where its rewards fly from
  Ref<Button> buttonClose;
  Quinberry::Screen::Shop::ItemList ItemListStarterPack, ItemListSpecialOffer;
};
