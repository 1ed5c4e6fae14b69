/*
 * Shows one paid or free slot of a pack and passes a tap on it to the offer's manager. SetData
 * puts everything back to locked, picks the slot's data, then sets the price and one of three
 * reward panels; SetUnlockForFirstSlot afterwards makes it the slot that can be taken. A slot is
 * reused for other packs, so what an earlier filling left behind has to be undone by one of these
 * two. The scaling of the slot itself serves its coming and going, and that of its inner world
 * node its place behind or in front.
 */
#include "game/offers/endless_offer/row/endless_pack_slot.h"

#include "engine/device/device.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/offers/endless_offer/endless_offer_manager.h"
#include "game/offers/endless_offer/hooks/endless_offer_sound.h"
#include "game/offers/endless_offer/row/chest_info_popup_manager.h"
#include "game/offers/endless_offer/row/slot_reward_panels.h"

DESCRIBE(EndlessPackSlot, FIELDS(ownImage, ownCanvasGroup, world, light, lockImg, ctaBtn, singleItemPnl, multiItemPnl, chestItemPnl, slotPriceTMP,
                                 slotPriceText, infoTestTMP, sizeBehind, sizeInFront, OnBeginSetSlotAnim, OnResetSlotAnim, OnStartBoughtSuccessAnim)
                              OPERATIONS(OnClaimedSlot, OnShowChestInfo))

using EndlessOfferPlugin::SoundManager;

// Every started slot listens to the same static signal; the handler sorts out which of them was
// bought.
void EndlessPackSlot::OnStart() { EndlessOfferManager::OnPurchaseSuccessful->Add(this, &EndlessPackSlot::OnPurchaseSuccessful); }

// ---------------------------------------------------------------- what it holds

void EndlessPackSlot::SetData(const List<EndlessPackDto>& packs, int packId, int slotId, int background, bool isInPlace) {
  Reset();
  if (!isInPlace) {
    OnResetSlotAnim.Raise();
    OnBeginSetSlotAnim.Raise();
  }
  // The exchange stands first so that the new number is stored in every case. The signal is raised
  // for a changed background or a slot that begins anew, and for a first filling too, as the old
  // number is then -1.
  if (std::exchange(_background, background) != background || !isInPlace) OnTriggerCustomSlotUI.Raise(background);
  const EndlessPackDto& pack = packs[packId];
  _purchasedPackId = packId;
  _isBuySlot = slotId == 0;
  // Slot 0 is the paid one and the free ones follow: slotId 3 reads freeSlotList at index 2, and
  // the test text then shows S:2. A slotId beyond the list makes at() throw.
  _dataInSlot = _isBuySlot ? pack.buySlot : pack.freeSlotList.at(static_cast<size_t>(slotId - 1));
  if (infoTestTMP) infoTestTMP->SetText(_isBuySlot ? Format("P:{0}\nS:B", packId) : Format("P:{0}\nS:{1}", packId, slotId - 1));
  SetPriceToSlot();
  HandleShowUI();
}

// Leaves _background as it is, because SetData compares it with the new one. The running scale of
// world is stopped first, or it would go on changing the size set here.
void EndlessPackSlot::Reset() {
  _isUnlocked = _isPending = false;
  lockImg->SetActive(true);
  ctaBtn->SetActive(false);
  light->SetActive(false);
  tween::Of(world).Kill();
  world->SetLocalScale(Vec3::All(sizeBehind));
  singleItemPnl->SetActivePnl(false);
  multiItemPnl->SetActivePnl(false);
  chestItemPnl->SetActivePnl(false);
  // The bubble may be telling of the contents that are about to be replaced.
  if (const auto info = ChestInfoPopupManager::I()) info->ResetPopup();
}

bool EndlessPackSlot::CheckRewardIsInEvent(const std::string& eventName) {
  const EventValidation* event = eventName.empty() ? nullptr : EndlessOfferManager::I()->FindEvent(eventName);
  // A reward tied to no event, or to one the manager does not know, counts as valid.
  return !event || event->isValid;
}

// Turns the configured rewards into what is shown: a reward whose event is not valid gives way to
// its replacement's code and amount. It is static and needs no slot, only the manager for rewards
// that name an event.
List<RewardItemInSlot> EndlessPackSlot::CountRewardInSlot(const EndlessSlotDto& slot) {
  List<RewardItemInSlot> shown;
  for (const EndlessReward& reward : slot.rewardList) {
    // It is the configured amount that decides, even where the replacement would be shown.
    if (reward.amount <= 0) continue;
    const bool isKept = CheckRewardIsInEvent(reward.eventName);
    const std::string& code = isKept ? reward.name : reward.replaceReward;
    const bool isTime = Contains(code, "Time");
    // A code with "Time" in it is counted in minutes. It shows as infinite unless the original
    // reward is kept and says notInfinite, so a replacement with "Time" is always infinite.
    shown.Add({.isSpecialObj = reward.isSpecialObject,
               .rewardName = code,
               .amount = isKept ? reward.amount : reward.replaceAmount,
               .isMinuteComponent = isTime,
               .isShowInfinite = isTime && !(isKept && reward.notInfinite)});
  }
  return shown;
}

void EndlessPackSlot::HandleShowUI() {
  _slotRewardList = CountRewardInSlot(_dataInSlot);
  const int count = _slotRewardList.Count();
  if (count == 1) {
    singleItemPnl->SetActivePnl(true);
    singleItemPnl->SetData(_slotRewardList);
  } else if (count == 2 || count == 3) {
    multiItemPnl->SetActivePnl(true);
    multiItemPnl->SetData(_slotRewardList);
  } else if (count >= 4 && count <= EndlessConfigCheck::kMostRewards) {
    chestItemPnl->SetActivePnl(true);
    // The chest panel gets only the count; the rewards themselves stay in _slotRewardList for the
    // bubble.
    chestItemPnl->SetData(count);
  } else {
    // No rewards, or more than kMostRewards, leaves the three panels hidden, as Reset has put them
    // away.
    Log::Error("Cannot choose UI Type to show due to invalid amount: " + ToText(count));
  }
}

void EndlessPackSlot::SetBgSprite(const Shared<Sprite>& sprite) { ownImage->SetOverrideSprite(sprite); }

// ---------------------------------------------------------------- its price

void EndlessPackSlot::SetPriceToSlot() {
  std::string price = "FREE";
  if (_isBuySlot) {
    price.clear();
    // A pack without a label leaves the price blank; it does not fall back to FREE.
    for (const auto& label : EndlessOfferManager::I()->PackPriceDisplay())
      if (label.packId == _purchasedPackId) price = label.price;
  }
  const char* colour = _isBuySlot ? "yellow" : "green";
  if (const auto face = BuyButton()->TryGet<Image>()) face->SetSprite(std::string("button-") + colour);
  if (slotPriceText) slotPriceText->SetStyle(colour);
  ShowPrice(price);
}

void EndlessPackSlot::ShowPrice(const std::string& price) {
  for (const auto& text : {slotPriceTMP, slotPriceText})
    if (text) text->SetText(price);
}

// Only the paid slot of this pack reacts, and only on Android. The flag outlives the call, so that
// a later unlock keeps the button disabled.
void EndlessPackSlot::ApplyPendingIfMatches(int packId) {
  if (!_isBuySlot || packId != _purchasedPackId || Device::Facts().platform != Platform::Android) return;
  ShowPrice("Pending...");
  BuyButton()->SetInteractable(false);
  _isPending = true;
}

void EndlessPackSlot::ClearPendingIfMatches(int packId) {
  // The exchange comes last and is reached only for the matching slot. A slot that was not pending
  // is left untouched, so its button is not enabled by mistake.
  if (!_isBuySlot || packId != _purchasedPackId || !std::exchange(_isPending, false)) return;
  SetPriceToSlot();
  BuyButton()->SetInteractable(true);
}

// The search includes hidden nodes because ctaBtn is switched off while the slot is locked, and
// the price is set in that state.
Ref<Button> EndlessPackSlot::BuyButton() const { return ctaBtn->TryGetBelow<Button>(Node::Hidden::Included); }

// ---------------------------------------------------------------- taking it

void EndlessPackSlot::SetUnlockForFirstSlot(bool withAnim) {
  _isUnlocked = true;
  lockImg->SetActive(false);
  ctaBtn->SetActive(true);
  // Set both ways: a reused slot's button may still be disabled from an earlier pending purchase,
  // which Reset does not undo.
  BuyButton()->SetInteractable(!_isPending);
  light->SetActive(true);
  tween::Scale(world, sizeInFront, withAnim ? 0.3f : 0).Ease(Ease::OutBack);
}
Ref<Node> EndlessPackSlot::LockPlace() const { return lockImg; }

void EndlessPackSlot::OnClaimedSlot() {
  const auto offer = EndlessOfferManager::I();
  // What goes to the purchase is the slot's data as configured, not the list of rewards prepared
  // for showing.
  _isUnlocked ? offer->InvokeUserStartBuyAction(_dataInSlot, _purchasedPackId, _isBuySlot) : offer->ShowNotiWhenClickOnLockedBtn();
}

void EndlessPackSlot::OnShowChestInfo() { ChestInfoPopupManager::I()->OnShowInfoPanel(_slotRewardList, GetNode()); }

void EndlessPackSlot::OnPurchaseSuccessful() {
  // Only the front slot is unlocked, so of all the listeners just the one that was taken plays its
  // effect.
  if (!_isUnlocked || !IsActive()) return;
  SoundManager::Play(&SoundManager::claimedBtnSound);
  if (const auto info = ChestInfoPopupManager::I()) info->ResetPopup();
  OnStartBoughtSuccessAnim.Raise();
}

// ---------------------------------------------------------------- its moves

void EndlessPackSlot::ScaleOut(float seconds, const Action<>& done, bool withSound) {
  if (withSound) SoundManager::Play(&SoundManager::comeOutSound);
  tween::Fade(ownCanvasGroup, 0, seconds);
  tween::Scale(this, 0.0f, seconds).OnComplete([done] {
    if (done) done();
  });
}
// The fade of ScaleOut is stopped first, or it could pull the alpha down again after it is set to
// 1.
void EndlessPackSlot::ScaleIn(float seconds, const Action<>& done) {
  tween::Of(ownCanvasGroup).Kill();
  ownCanvasGroup->SetAlpha(1);
  tween::Scale(this, 1.0f, seconds).OnComplete([done] {
    if (done) done();
  });
}
void EndlessPackSlot::MoveToNextPosition(Vec3 position, float seconds, const Action<>& done) {
  tween::Move(this, position, seconds).Ease(Ease::InOutQuad).OnComplete([done] {
    if (done) done();
  });
}
