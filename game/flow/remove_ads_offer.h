#pragma once

#include "engine/scene/component.h"

class CoinPart;

// The offer to remove ads that some screens make below their own panel, with the coin counter that goes with it.
class RemoveAdsOffer : public Component {
  COMPONENT(RemoveAdsOffer, Component)

 public:
  void UpdateUI();                              // shows both, or hides them
  void OnBought(const std::string& location);   // gives what the package holds, and reports it

 private:
  Ref<::CoinPart> CoinPart;
  Ref<Node> transformNoAd;   // where the goods fly from
};
