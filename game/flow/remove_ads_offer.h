#pragma once

#include "engine/scene/component.h"

class CoinPart;
namespace Quinberry::Screen::Shop {
class BaseItem;
}

// The offer to remove ads that some screens make below their own panel, with the coin counter that goes with it.
class RemoveAdsOffer : public Component {
  COMPONENT(RemoveAdsOffer, Component)

 public:
  void UpdateUI();                                     // shows both, or hides them
  void OnClicked();                                    // the store is asked next
  static void OnBought(const std::string& location);   // gives what the package holds, also when the offer is gone by now

 private:
  Ref<::CoinPart> CoinPart;
  Ref<Node> transformNoAd;   // where the goods fly from
  std::vector<Ref<Quinberry::Screen::Shop::BaseItem>> itemList;
};

// Always in the scene: the store calls it, whatever screen shows when a purchase is through.
class RemoveAdsSale : public Component {
  COMPONENT(RemoveAdsSale, Component)

 public:
  void OnBought(std::string location) { RemoveAdsOffer::OnBought(location); }
};
