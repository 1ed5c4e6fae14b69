#pragma once

#include "game/app/game_state.h"
#include "game/offers/shop/shop_booster_data.h"
#include "game/player/booster_type.h"

class CoinPart;
class Image;
class PanelBuyBooster;
class Sprite;
class Text;

// The popup "ShopBooster", which sells the booster that ran out for coins.
class StateShopBooster : public GameState {
  COMPONENT(StateShopBooster, GameState)

 public:
  inline static Static<::BoosterType>& BoosterType = BoosterTypeExtensions::InShop;   // the one on offer; set before it opens
  inline static Static<std::string> LastScreenType;                                   // the popup to go back to, if any
  static const std::map<::BoosterType, ShopBoosterData>& ShopBoosterList();

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnBuyClicked(int index);
  void OnCloseClicked();

 private:
  Ref<::CoinPart> CoinPart;
  Ref<Text> TextTitle, TextDescription;
  Ref<Image> ImageIconBooster;
  std::vector<Shared<Sprite>> Sprites;   // hint, freeze, magnet, extra time, undo, shuffle, extra box
  std::vector<Ref<PanelBuyBooster>> panelBuyBoosters;
  bool isBought = false, isClosed = false;
};
