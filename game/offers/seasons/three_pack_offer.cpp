/*
 * Runs a season of three packs that are bought in order. The stored count decides on opening which
 * packs are taken, purchasable or locked, and OnBought moves it on, gives the goods and animates
 * the change.
 */
#include "game/offers/seasons/three_pack_offer.h"

#include "game/app/state_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/store/restore_panel.h"

namespace OldFeature::EventOffer {

DESCRIBE(StateEventOffer, FIELDS(Pack1, Pack2, Pack3) OPERATIONS(OnBoughtPack01, OnBoughtPack02, OnBoughtPack03))

void StateEventOffer::OnOpening(bool isAnim) {
  if (isAnim) AudioSystem::playEffect("Sound -004");
  const int bought = EventOfferIndex();
  int at = 0;
  for (const auto& pack : {Pack1, Pack2, Pack3}) {
    // The counter is raised before the second test, hence the + 1 there. With 1 bought, the packs
    // show as done, active and locked. A negative count, without a season, shows all as done.
    at++ < bought || bought < 0 ? pack->ShowDonePart() : at == bought + 1 ? pack->ShowActivePart() : pack->ShowLockPart();
  }
}

SeasonalGoods StateEventOffer::GoodsOf(int pack) const {
  return pack == 0   ? SeasonalGoods::Of(CoinPack01, HintPack01)
         : pack == 1 ? SeasonalGoods::Of(CoinPack02, HintPack02)
                     : SeasonalGoods::Of(CoinPack03, HintPack03);
}

void StateEventOffer::OnBought(int pack) {
  // Stored as a count, so pack 0 is written as 1.
  OnBoughtPack(pack + 1);
  VormelLibs::RestorePanel::InstantHide();
  IncreaseUserItem(GoodsOf(pack));
  const std::array packs = {Pack1, Pack2, Pack3};
  packs.at(static_cast<size_t>(pack))->DoAnimDone();
  if (pack + 1 < TotalPack) return packs.at(static_cast<size_t>(pack) + 1)->DoAnimActive();
  // Blocks input until CloseAfter takes the shield down and closes the popup.
  StateManager::I()->EnableShield();
  CloseAfter(1);
}

}   // namespace OldFeature::EventOffer
