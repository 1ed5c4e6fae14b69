#pragma once

#include "game/app/game_state.h"
#include "game/store/package_values.h"

class Button;
class FreeCoinPack;
class FreeCoinVideoPack;
class ScrollRect;
class TeamOfferBundleManager;
class Text;
namespace Quinberry::Screen::Shop {
class ShopBundle;
class ShopItem;
class ShopPack;
}   // namespace Quinberry::Screen::Shop

// The shop. What stands in it, and in which order, is a list of packages for players like this one; the whole list opens with a button.
// Buying goes through IAPManager, which calls the operations named OnBought... for what was paid.
class StateShop : public GameState {
  COMPONENT(StateShop, GameState)

 public:
  static constexpr const char* BEGINNER_KEY = "Special";   // 1 once the starter pack was bought
  inline static Static<Signal<>> OnUpdateCoin;             // the player has more coins, or fewer

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

  void FetchAndUpdateQuantityText(bool fetchConfigOnly);
  void UpdateAllPackages();   // lays out anew what shows
  void RefreshFreePacks();    // after a claim
  static void UpdateCoinText() { OnUpdateCoin->Raise(); }
  static void PlayAnimationBuy(const std::string& purchaseId, Vec3 position);   // gives a package's goods, and reports and shows them
  static void AfterBoughSpecialPack();                                          // what is offered has changed
  void CheckPacks();

  // ---------------------------------------------------------------- buttons
  void OnCloseClicked();
  void OnMoreClicked();
  void OnClicked();   // any that buys, before the store is asked
  void OnWeeklyOfferClicked();
  void OnEndlessOfferClicked();
  void OnClickRemoveAdShop() {}
  void OnClickRemoveAdSpecialShop() {}

  // ---------------------------------------------------------------- what was bought
  void OnBoughtMics();
  void OnBoughtSpecialNoAds();
  void OnBoughtSpecialNoAds_2();
  void OnBoughtNoAds();
  void OnBoughtNoAds_2();
  void OnBought(std::string package);   // any other

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  using Item = Quinberry::Screen::Shop::ShopItem;
  using Bundle = Quinberry::Screen::Shop::ShopBundle;
  using Pack = Quinberry::Screen::Shop::ShopPack;

  std::map<std::string, Ref<Item>> Sections() const;   // by the packages they sell
  Ref<Item> SectionOf(const std::string& package) const;
  void HideAll();
  void InitUI(const std::vector<std::string>& packages);
  void Show(const std::string& package);
  void ShowEndlessOffer();
  void ShowTeamOffer();
  void HideTeamOffer();
  void UpdateQuantityText();
  void OnInterval();
  void BuyRemoveAds(const std::string& location);
  void AfterRemoveAds();
  static void CheckHomeButtons();

  Shared<InAppPurchaseConfig::Audience> CurrentAudience;
  bool IsMoreOfferNew = true;

  Ref<Bundle> SpecialBeginner, SpecialNoAds, SpecialNoAds2, WeeklyOffer, EventOffer, Master, Super, Mega, Giant, Legend, Happy, NoAd;
  Ref<Pack> Pack1, Pack2, Pack3, Pack4, Pack5, Pack6;
  Ref<FreeCoinPack> PackFree;
  Ref<FreeCoinVideoPack> PackVideo;
  Ref<Node> DuosNoAds, SpecialNoAdsDuosCoin, EndlessOffer;
  Ref<TeamOfferBundleManager> TeamOfferBundle;
  bool _showsMore = false;   // what "More offers" adds
  Ref<ScrollRect> Scroll;
  Ref<Button> ButtonMoreOffers;
  Ref<Text> CoinValue;
};
