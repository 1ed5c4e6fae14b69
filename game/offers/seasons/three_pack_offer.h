/*
 * Declares the three-pack offer: its amounts, its stored count and the hooks through which the
 * base class runs it.
 */
#pragma once

#include "game/offers/seasons/offer_packs.h"
#include "game/offers/seasons/seasonal_offer.h"

// Three packs in a row: each one can be bought after the one before it.
namespace OldFeature::EventOffer {

class StateEventOffer : public SeasonalOffer {
  COMPONENT(StateEventOffer, SeasonalOffer)

 public:
  static constexpr int TotalPack = 3;
  static constexpr int CoinPack01 = 500, HintPack01 = 20, FreezePack01 = 20;
  static constexpr int CoinPack02 = 1100, HintPack02 = 45, FreezePack02 = 45;
  static constexpr int CoinPack03 = 1600, HintPack03 = 65, FreezePack03 = 65;
  // Gives -1 without a season, which is below TotalPack; HasSomeThingToBuy therefore needs
  // IsRunning as well.
  static int EventOfferIndex() { return Progress(0); }   // how many were bought
  static bool HasSomeThingToBuy() { return EventOfferIndex() < TotalPack && IsRunning(); }

  void OnBoughtPack01() { OnBought(0); }
  void OnBoughtPack02() { OnBought(1); }
  void OnBoughtPack03() { OnBought(2); }
  // Takes the number of packs bought, not a pack's index: OnBought(0) passes 1.
  void OnBoughtPack(int index) { StoreProgress(index); }

 protected:
  void OnOpening(bool isAnim) override;
  void OnBought(int pack) override;
  SeasonalGoods GoodsOf(int pack) const override;
  int PackCount() const override { return TotalPack; }
  // Makes the base class read the stored number as a count and add 1 to the pack's index when it
  // stores a late purchase.
  bool StoresCount() const override { return true; }

 private:
  Ref<NewFeature::EventOffer::EventOfferPack> Pack1, Pack2, Pack3;
};

}   // namespace OldFeature::EventOffer
