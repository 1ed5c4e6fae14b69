/*
 * Fits a one-pack offer into SeasonalOffer by overriding its hooks for goods, pack count, opening
 * and purchase. Progress here is a count of purchases, not the index of a pack, and
 * HasSomeThingToBuy compares it with TotalPack directly.
 */
#pragma once

#include "engine/time/tween.h"
#include "game/offers/seasons/seasonal_offer.h"

namespace Features::EventOfferBlackFriday2022 {

// One pack, beside the price it usually has.
class StateEventOffer : public SeasonalOffer {
  COMPONENT(StateEventOffer, SeasonalOffer)

 public:
  static constexpr int TotalPack = 1, CoinPack = 2500, BoosterPack = 20;
  static int EventOfferIndex();   // how many were bought
  // Buying the pack stores 1, and 1 < 1 fails, so the offer is over even while its season still
  // runs.
  static bool HasSomeThingToBuy() { return EventOfferIndex() < TotalPack && IsRunning(); }

  void OnBoughtPack01();
  void OnBoughtPack02() { CloseWith(2); }
  void OnBoughtPack03() { CloseWith(3); }
  void OnBoughtPack(int index);
  static void OnBoughtPack(const std::string& eventData);
  void ExitPopUp() { CloseAfter(1.25f); }
  void SetActiveDecors(bool on);
  void PlayAnimationLabelSale();
  void StopAnimationLabelSale() { _sequenceLabelSale.Kill(); }
  void UpdateDiscountText() { ShowReferencePrice("Event Offer 02", "$24.99"); }

 protected:
  void OnCreate() override;
  // The index is ignored, as there is just one pack to buy.
  void OnBought(int) override { OnBoughtPack01(); }
  SeasonalGoods GoodsOf(int) const override { return SeasonalGoods::Of(CoinPack, BoosterPack); }
  int PackCount() const override { return TotalPack; }
  // Has to agree with OnBoughtPack01, which stores 1 for the first pack where an index would be 0.
  bool StoresCount() const override { return true; }
  void OnOpening(bool isAnim) override;
  void OnFadedIn() override { PlayAnimationLabelSale(); }

 private:
  void CloseWith(int bought);

  Ref<Node> _TransformLabelSale, _soundObject;
  std::vector<Ref<Node>> decors;
  Tween _sequenceLabelSale;
};

}   // namespace Features::EventOfferBlackFriday2022
