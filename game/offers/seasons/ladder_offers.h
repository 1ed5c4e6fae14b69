/*
 * Declares two ways of handing out packs in sequence and the seasonal offers built on them.
 * LadderOffer is a fixed row of seven, and SlotOffer leaves the number of packs to its subclasses.
 * Progress is the index of the last pack taken, so the next one is always that index plus one. A
 * season picks its base class and, where it differs, overrides goods, count or opening.
 */
#pragma once

#include "game/offers/seasons/offer_packs.h"
#include "game/offers/seasons/seasonal_offer.h"

class AudioSource;

// Seven packs, of which the next three show. Some are free.
class LadderOffer : public SeasonalOffer {
  COMPONENT(LadderOffer, SeasonalOffer)

 public:
  static constexpr int TotalPack = 7;
  static int EventOfferIndex() { return Progress(-1); }   // the pack taken last, from 0
  // After pack 5 the test is 6 < 7 and one pack is left; after pack 6 it is 7 < 7 and the offer is
  // over.
  static bool HasSomeThingToBuy() { return EventOfferIndex() + 1 < TotalPack && IsRunning(); }

  void OnGetFreePack(int packIndex) { OnBoughtPack(packIndex, true); }
  // The two paid packs with handlers of their own sit at indices 1 and 4 of the ladder, so these
  // numbers have to follow the order in PackData.
  void OnBoughtPack01() { OnBoughtPack(1, false); }
  void OnBoughtPack02() { OnBoughtPack(4, false); }
  void UpdatePacks();

 protected:
  void OnOpening(bool isAnim) override;
  // Purchases reported by the base class are paid ones; gifts come in through OnGetFreePack.
  void OnBought(int pack) override { OnBoughtPack(pack, false); }
  SeasonalGoods GoodsOf(int pack) const override;
  int PackCount() const override { return TotalPack; }

 private:
  void UpdateDataPacks();
  void UpdateUIPacks();
  void OnBoughtPack(int packIndex, bool freePack);
  // Callers that go past the ends must test the result.
  Ref<NewFeature::EventOffer::EventOfferPack2> Card(int index) const;   // or none

  Shared<NewFeature::EventOffer::EventOfferPackData> PackData;
  std::vector<Ref<NewFeature::EventOffer::EventOfferPack2>> ListEventOfferPack2;
};

// A few packs side by side: the first one is sold, the others are gifts to who bought it.
class SlotOffer : public SeasonalOffer {
  COMPONENT(SlotOffer, SeasonalOffer)

 public:
  static int EventOfferIndex() { return Progress(-1); }

  void OnGetFreePack(int packIndex) { OnBoughtPack(packIndex, true); }
  // Names count from 01, indices from 0: pack 01 is index 0 here, whereas in LadderOffer it is
  // index 1.
  void OnBoughtPack01() { OnBoughtPack(0, false); }
  void OnBoughtPack02() { OnBoughtPack(1, false); }
  void UpdatePacks() { UpdateUIPacks(); }

 protected:
  void OnOpening(bool isAnim) override;
  void OnBought(int pack) override { OnBoughtPack(pack, false); }
  SeasonalGoods GoodsOf(int pack) const override;

 private:
  void UpdateUIPacks();
  void OnBoughtPack(int packIndex, bool freePack);

  // The order is the order in which packs open, and its length decides which gift is the last and
  // closes the window.
  std::vector<Ref<NewFeature::EventOffer::EventOfferPack>> ListEventOfferPack;
};

// One is sold, the other comes with it.
class PairOffer : public SlotOffer {
  COMPONENT(PairOffer, SlotOffer)

 public:
  static constexpr int TotalPack = 2;
  // Static, so it is not overridden but bound to the class it is called on. It sees this class's
  // TotalPack; a subclass with another number needs its own version.
  static bool HasSomeThingToBuy() { return EventOfferIndex() + 1 < TotalPack && IsRunning(); }

 protected:
  int PackCount() const override { return TotalPack; }
};

// ---------------------------------------------------------------- the seasons

namespace NewFeature::EventOfferHalloween2022 {
// Adds nothing but a type of its own; the namespace tells the seasons apart, as their classes
// share one name.
class StateEventOffer : public LadderOffer {
  COMPONENT(StateEventOffer, LadderOffer)
};
}   // namespace NewFeature::EventOfferHalloween2022

namespace NewFeature::EventOfferMountainDay {
class StateEventOffer : public LadderOffer {
  COMPONENT(StateEventOffer, LadderOffer)
};
}   // namespace NewFeature::EventOfferMountainDay

namespace NewFeature::EventOfferXmas2022 {
// Two packs with the goods of SlotOffer, 1000 and 10 for either.
class StateEventOffer : public PairOffer {
  COMPONENT(StateEventOffer, PairOffer)
};
}   // namespace NewFeature::EventOfferXmas2022

namespace NewFeature::EventOfferLunarNewYear2023 {
class StateEventOffer : public PairOffer {
  COMPONENT(StateEventOffer, PairOffer)
};
}   // namespace NewFeature::EventOfferLunarNewYear2023

namespace NewFeature::EventOfferValentine2023 {
class StateEventOffer : public SlotOffer {
  COMPONENT(StateEventOffer, SlotOffer)

 public:
  // Three packs instead of two, so it builds on SlotOffer directly. The amounts are those of pack
  // 0; GoodsOf has the smaller ones for the others.
  static constexpr int TotalPack = 3, coin = 1000, hint = 10, freeze = 10, magnet = 10, extraTime = 10;
  // With three packs the offer ends once index 2 is taken, as 3 < 3 fails.
  static bool HasSomeThingToBuy() { return EventOfferIndex() + 1 < TotalPack && IsRunning(); }

 protected:
  // Has to give the same number as HasSomeThingToBuy uses, hence the shared constant.
  int PackCount() const override { return TotalPack; }
  SeasonalGoods GoodsOf(int pack) const override;
  void OnOpening(bool isAnim) override;

 private:
  Ref<AudioSource> soundOffer;
};
}   // namespace NewFeature::EventOfferValentine2023
