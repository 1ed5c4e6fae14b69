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
    at++ < bought || bought < 0 ? pack->ShowDonePart() : at == bought + 1 ? pack->ShowActivePart() : pack->ShowLockPart();
  }
}

void StateEventOffer::Give(int pack, int coins, int boosters) {
  OnBoughtPack(pack);
  VormelLibs::RestorePanel::InstantHide();
  IncreaseUserItem(coins, boosters);
  (pack == 1 ? Pack1 : pack == 2 ? Pack2 : Pack3)->DoAnimDone();
  if (pack < TotalPack) return (pack == 1 ? Pack2 : Pack3)->DoAnimActive();
  StateManager::I()->EnableShield();
  CloseAfter(1);
}

}   // namespace OldFeature::EventOffer
