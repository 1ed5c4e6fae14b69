#pragma once

#include "game/offers/offer_banners/base_offer_banner.h"
#include "game/offers/shop/shop_items.h"

class GButton;
class Slider;
class Text;
namespace EffectButton {
class GrayScaleButton;
}   // namespace EffectButton

namespace OfferBanner {

// Breaks the piggy bank in the middle of a level.
class PiggyBankOffer : public BaseOfferBanner {
  COMPONENT(PiggyBankOffer, BaseOfferBanner)

 public:
  void FetchConfig() override;
  void UpdateUI() override;
  void Exit() override { TurnLight(rectLight, false); }
  void PlayAnimationIncreaseReward();   // it was bought: gives the coins

 private:
  void ShowReward(const List<DailyReward::RewardData>& rewards);

  Ref<Slider> progressBar;
  Ref<Node> rectLight;
  Ref<EffectButton::GrayScaleButton> buttonActive;
  Ref<Text> textCheckPoint1, textCheckPoint2;
  int coinGetFromPiggyBank = 0;
  Ref<Node> rectTransformReward;
};

// Coins for a film. It shares its films of the day with the shop.
class FreeCoinOffer : public BaseOfferBanner {
  COMPONENT(FreeCoinOffer, BaseOfferBanner)

 public:
  void FetchConfig() override;
  void UpdateUI() override;
  void Exit() override;
  void OnVideoClicked();
  void UpdateVideoCoinCount();
  void UpdateButtonFreeCoin();

 private:
  void OnVideo();
  Routine Refresh();

  Ref<GButton> VideoReward;
  Ref<Text> VideoTimeText;
  Ref<Node> ActivePart, InactivePart, transformVideoCoin;
  Ref<Text> VideoCoinCount;
  Ref<Node> rectLight;
  Quinberry::Screen::Shop::ItemList itemList;
  RoutineHandle _routineUpdateTimer;
};

// Asked once more whether the app may track. It is not among the offers at present.
class ATTOffer : public BaseOfferBanner {
  COMPONENT(ATTOffer, BaseOfferBanner)

 public:
  void FetchConfig() override;
  void UpdateUI() override { SetActive(false); }
  void OnButtonClicked() override;
};

}   // namespace OfferBanner
