/*
 * Carries out two kinds of offer in which packs are taken one after the other. Both keep the index
 * of the last pack taken as their progress and derive from it which card is open, done or locked.
 * Taking a pack stores the index, gives the goods and then animates the cards, with free and paid
 * packs differing in shield, loading panel and closing. LadderOffer reads its goods from PackData,
 * while SlotOffer has them in code, where a season may override them.
 */
#include "game/offers/seasons/ladder_offers.h"

#include "engine/audio/audio_source.h"
#include "engine/time/tween.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/core/sound/sound_settings.h"
#include "game/store/restore_panel.h"

DESCRIBE(LadderOffer, FIELDS(PackData, ListEventOfferPack2) OPERATIONS(OnGetFreePack, OnBoughtPack01, OnBoughtPack02))
DESCRIBE(SlotOffer, FIELDS(ListEventOfferPack) OPERATIONS(OnGetFreePack, OnBoughtPack01, OnBoughtPack02))
DESCRIBE(PairOffer, INTERFACE)

using NewFeature::EventOffer::EventOfferPack;
using NewFeature::EventOffer::EventOfferPack2;
using NewFeature::EventOffer::RewardType;
using VormelLibs::RestorePanel;

// ---------------------------------------------------------------- ladders

void LadderOffer::OnOpening(bool) {
  DelayCloseButton();
  UpdatePacks();
}

void LadderOffer::UpdatePacks() {
  // The cards need their data before they are drawn from it.
  UpdateDataPacks();
  UpdateUIPacks();
}

Ref<EventOfferPack2> LadderOffer::Card(int index) const {
  // Gives null outside the list, so that OnBoughtPack can ask for cards beyond the last one.
  return index >= 0 && index < static_cast<int>(ListEventOfferPack2.size()) ? ListEventOfferPack2[static_cast<size_t>(index)] : nullptr;
}

void LadderOffer::UpdateDataPacks() {
  // Stops at the shorter of the two lists; cards without an entry keep the data they have.
  for (size_t i = 0; i < std::min(ListEventOfferPack2.size(), static_cast<size_t>(PackData->PackDatas.Count())); i++)
    ListEventOfferPack2[i]->packData = PackData->PackDatas[i];
}

void LadderOffer::UpdateUIPacks() {
  const int taken = EventOfferIndex();
  for (int i = 0; i < static_cast<int>(ListEventOfferPack2.size()); i++) {
    // Just the card after the last one taken is open.
    Card(i)->UpdateUI(i == taken + 1);
    // A window of three cards is full size. With taken at -1 these are cards 0 to 2, with taken at
    // 2 they are cards 3 to 5.
    i > taken&& i <= taken + 3 ? Card(i)->SetFullSize() : Card(i)->SetHideSize();
  }
}

void LadderOffer::OnBoughtPack(int packIndex, bool freePack) {
  // Stored before goods and animations, so that whatever asks for the index from here on, such as
  // the button check at the end, finds the new one.
  StoreProgress(packIndex);
  if (freePack)
    StateManager::I()->EnableShield();
  else
    RestorePanel::InstantHide();
  IncreaseUserItem(GoodsOf(packIndex));
  if (const auto card = Card(packIndex)) card->DoAnimDone(0);
  if (const auto card = Card(packIndex + 1)) card->DoAnimUnlock(0);
  // This card now enters the window of three: after pack 2 it is card 5. Near the end there is
  // none, as after pack 4, where it would be card 7.
  if (const auto card = Card(packIndex + 3)) card->DoAnimShow(0);
  // The last free pack closes the offer and leaves the shield up during the wait. The other free
  // packs lower it after 1.3 s, when their animations have had time to play.
  if (freePack && packIndex == TotalPack - 1)
    CloseAfter(1.3f);
  else if (freePack)
    tween::Call(1.3f, [] { StateManager::I()->DisableShield(); });
  DelegateButtonManager::CheckAvailable("special_offer");
}

// Of two rewards of one kind the later counts.
SeasonalGoods LadderOffer::GoodsOf(int pack) const {
  SeasonalGoods goods;
  // The pack must be an index that PackData holds, as it is not checked here. Kinds of reward not
  // named in the switch are left out of the goods.
  for (const auto& reward : PackData->PackDatas[pack].Rewards) {
    switch (reward.RewardType) {
      case RewardType::Coin: goods.coin = reward.Quantity; break;
      case RewardType::Hint: goods.hint = reward.Quantity; break;
      case RewardType::Freeze: goods.freeze = reward.Quantity; break;
      case RewardType::Magnet: goods.magnet = reward.Quantity; break;
      case RewardType::ExtraTime: goods.extraTime = reward.Quantity; break;
      default: break;
    }
  }
  return goods;
}

// ---------------------------------------------------------------- a few packs

void SlotOffer::OnOpening(bool) {
  DelayCloseButton();
  UpdatePacks();
}

void SlotOffer::UpdateUIPacks() {
  const int taken = EventOfferIndex();
  for (int i = 0; i < static_cast<int>(ListEventOfferPack.size()); i++) {
    EventOfferPack& pack = *ListEventOfferPack[static_cast<size_t>(i)];
    // With nothing taken, at -1, pack 0 is active and the rest are locked. With taken at 0, pack 0
    // is done and pack 1 is active.
    i <= taken ? pack.ShowDonePart() : i == taken + 1 ? pack.ShowActivePart() : pack.ShowLockPart();
  }
}

void SlotOffer::OnBoughtPack(int packIndex, bool freePack) {
  StoreProgress(packIndex);
  if (!freePack) RestorePanel::InstantHide();
  StateManager::I()->EnableShield();
  IncreaseUserItem(GoodsOf(packIndex));
  const size_t next = static_cast<size_t>(packIndex) + 1;
  // Here next - 1 is packIndex again; at() throws if the scene has no such pack.
  ListEventOfferPack.at(next - 1)->DoAnimDone();
  // After the last gift nothing is left to open, so the window closes with the shield still up.
  if (freePack && next >= ListEventOfferPack.size()) {
    CloseAfter(1.5f);
  } else {
    tween::Call(freePack ? 1.3f : 0.5f, [self = Ref<SlotOffer>(this), freePack, next] {
      // The shield belongs to the state manager, not to this offer, so it is lowered before the
      // test for self. The other way round it would stay up if the offer had gone during the wait.
      StateManager::I()->DisableShield();
      if (!self) return;
      // After a gift all packs are redrawn from the stored index. After a purchase just the next
      // one is opened, if there is a next one.
      if (freePack)
        self->UpdateUIPacks();
      else if (next < self->ListEventOfferPack.size())
        self->ListEventOfferPack[next]->ShowActivePart();
    });
  }
  DelegateButtonManager::CheckAvailable("special_offer");
}

// The same goods for whichever pack is asked for; a season with different packs overrides this.
SeasonalGoods SlotOffer::GoodsOf(int) const { return SeasonalGoods::Of(1000, 10); }

// ---------------------------------------------------------------- the seasons

namespace NewFeature::EventOfferHalloween2022 {
DESCRIBE(StateEventOffer)
}   // namespace NewFeature::EventOfferHalloween2022

namespace NewFeature::EventOfferMountainDay {
DESCRIBE(StateEventOffer)
}   // namespace NewFeature::EventOfferMountainDay

namespace NewFeature::EventOfferXmas2022 {
DESCRIBE(StateEventOffer)
}   // namespace NewFeature::EventOfferXmas2022

namespace NewFeature::EventOfferLunarNewYear2023 {
DESCRIBE(StateEventOffer)
}   // namespace NewFeature::EventOfferLunarNewYear2023

namespace NewFeature::EventOfferValentine2023 {
DESCRIBE(StateEventOffer, FIELDS(soundOffer))
SeasonalGoods StateEventOffer::GoodsOf(int pack) const {
  // Pack 0 holds 1000 coins and 10 of each booster, pack 1 brings 500 and 5, later ones 700 and 5.
  // The braces fill the goods by position, so the order has to match the fields.
  return pack == 0 ? SeasonalGoods{coin, hint, freeze, magnet, extraTime} : SeasonalGoods::Of(pack == 1 ? 500 : 700, 5);
}
void StateEventOffer::OnOpening(bool isAnim) {
  // The sound is optional in the scene and respects the player's sound setting.
  if (soundOffer && SoundSettings::GetIsSound()) soundOffer->Play();
  SlotOffer::OnOpening(isAnim);
}
}   // namespace NewFeature::EventOfferValentine2023
