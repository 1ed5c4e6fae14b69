/*
 * Lays out a row of slots from the saved position and moves it on by one after a slot is taken,
 * using the same slot objects again and again. Init builds the walk through the packs and fills
 * the row; OnMoveUISlotAfterOpenItem saves the next position and starts the Slide routine, which
 * sends the front slot away, refills it and brings it in at the end. _firstPackStatusInfo is what
 * the front shows and _nextPackStatusInfo what the next refill will show. _isChangingUI keeps Init
 * and a second slide out while one runs.
 */
#include "game/offers/endless_offer/row/pack_slider.h"

#include "engine/ui/tweens.h"
#include "game/app/state_manager.h"
#include "game/offers/endless_offer/endless_offer_data.h"
#include "game/offers/endless_offer/endless_offer_manager.h"
#include "game/offers/endless_offer/endless_resource_manager.h"
#include "game/offers/endless_offer/hooks/endless_offer_sound.h"
#include "game/offers/endless_offer/row/endless_pack_slot.h"

DESCRIBE(PackSlider, FIELDS(packFormat, slotTemplate, positionList, movingContainerRect, lockerDrop, unlockUpPos, unlockDownPos, totalBgImageAmount,
                            timeChangeUi, lockerScaleRatio, timeOfSuccess))

using EndlessOfferPlugin::DataManager;
using EndlessOfferPlugin::SoundManager;

// The positions are listed from the end of the row: with six of them, slot 0 stands at index 5 and
// slot 5 at index 0.
Vec3 PackSlider::PlaceOf(size_t slot) const { return positionList.at(positionList.size() - 1 - slot)->Position(); }

void PackSlider::SetLockerSize(float seconds) { tween::Scale(lockerDrop, lockerScaleRatio, seconds); }

// ---------------------------------------------------------------- the row as it stands

void PackSlider::Init(Shared<EndlessOfferEventConfig> config, int backgrounds) {
  if (_isChangingUI) return;
  _endlessOfferEventConfig = config;
  walk.emplace(config, backgrounds);
  SetLockerSize(0);
  lockerDrop->SetActive(false);
  // The slots are made once; later calls only fill them again.
  if (slotList.empty()) SpawnSlotUI();
  SetDataToUI();
}

void PackSlider::SpawnSlotUI() {
  for (size_t i = 0; i < positionList.size(); i++) {
    const auto slot = Clone(slotTemplate, movingContainerRect);
    slot->SetActive(true);
    slotList.push_back(slot);
  }
  // New slots start shrunk and faded out, until FxOpenSlider brings them in.
  FxCloseSlider();
}

void PackSlider::SetDataToUI() {
  _firstPackStatusInfo = DataManager::LoadPackStatusInfo();
  // A saved position that does not fit the present config is replaced by the first one.
  if (!walk->Fits(_firstPackStatusInfo)) _firstPackStatusInfo = walk->First();
  PackStatusInfoDto at = _firstPackStatusInfo;
  for (size_t i = 0; i < slotList.size(); i++, at = walk->Next(at)) {
    // The first layout fills the slots as new, later ones as already in place, so their effects do
    // not start again at each visit.
    Fill(slotList[i], at, _isDoneFirstStart);
    slotList[i]->GetNode()->SetPosition(PlaceOf(i));
    slotList[i]->GetNode()->SetAsFirst();   // the light of the front one lies over the others
  }
  slotList.front()->SetUnlockForFirstSlot(false);
  // After the loop this is one step past the last visible slot: with six slots, the seventh from
  // the front.
  _nextPackStatusInfo = at;
  _isDoneFirstStart = true;
}

void PackSlider::Fill(const Ref<EndlessPackSlot>& slot, const PackStatusInfoDto& at, bool isInPlace) {
  // The number wraps around: with 5 pictures, bgId 7 gives background 2.
  const int background = at.bgId % totalBgImageAmount;
  slot->SetData(_endlessOfferEventConfig->endlessList, at.packId, at.slotId, background, isInPlace);
  slot->SetBgSprite(EndlessResourceManager::I()->GetBackground(packFormat, background));
}

void PackSlider::FxOpenSlider() {
  for (size_t i = 0; i < slotList.size(); i++) {
    tween::Of(slotList[i]->GetNode()).Kill();
    // The slots follow one another by 0.1 s, so the fourth starts after 0.3 s. The check is made
    // when the delay ends, as the slot may be gone or hidden by then.
    tween::Call(0.1f * static_cast<float>(i), [slot = slotList[i]] {
      if (slot && slot->IsActive()) slot->ScaleIn(0.2f);
    });
  }
}
void PackSlider::FxCloseSlider() {
  for (const auto& slot : slotList) {
    tween::Of(slot->GetNode()).Kill();
    slot->ScaleOut(0, nullptr, false);
  }
}

// ---------------------------------------------------------------- a slide

void PackSlider::OnMoveUISlotAfterOpenItem() {
  if (_isChangingUI) return;
  const auto offer = EndlessOfferManager::I();
  if (!IsActive()) {
    offer->SetBlockTouch(false);
    return offer->ReInitAfterEndTime();
  }
  _isChangingUI = true;
  offer->SetBlockTouch(true);
  _firstPackStatusInfo = walk->Next(_firstPackStatusInfo);
  // Saved before anything moves, so a slide that is cut short is laid out at its goal the next
  // time.
  DataManager::SavePackStatusInfo(_firstPackStatusInfo);
  StartRoutine(Slide());
}

Routine PackSlider::Slide() {
  // A B C becomes B C A: the list already has the new order while the slots still stand in their
  // old places, and the taken one is last.
  std::rotate(slotList.begin(), slotList.begin() + 1, slotList.end());
  const Ref<EndlessPackSlot> departed = slotList.back();
  co_await While([] { return static_cast<bool>(StateManager::I()->TopPopup()); });   // the thanks for a purchase lie over the row
  // The taken slot is still the unlocked one here, so it alone answers; it must not be refilled
  // before this.
  EndlessOfferManager::OnPurchaseSuccessful->Raise();
  co_await Seconds(timeOfSuccess);
  // The refill waits until the slot has shrunk to nothing. With six slots it is brought back 0.5 +
  // 5 x 0.1 = 1 s after this call, so timeChangeUi has to be shorter than that.
  departed->ScaleOut(
      timeChangeUi,
      [this, departed] {
        Fill(departed, _nextPackStatusInfo, false);
        _nextPackStatusInfo = walk->Next(_nextPackStatusInfo);
      },
      true);

  co_await Seconds(0.5);
  SoundManager::Play(&SoundManager::slideSound);
  for (size_t i = 0; i + 1 < slotList.size(); i++) {
    // Only the arrival of the new front slot starts the key; the others just move up.
    slotList[i]->MoveToNextPosition(PlaceOf(i), timeChangeUi, i ? Action<>() : Action<>([this] { Unlock(slotList.front()); }));
    co_await Seconds(0.1);
  }

  const Vec3 place = PlaceOf(slotList.size() - 1);
  // The refilled slot enters from the right in the format of six and from below in that of three,
  // beginning beside its place.
  const Vec3 aside = packFormat == ::PackFormat::SixSlot ? Vec3(650, 0, 0) : Vec3(0, -350, 0);
  departed->GetNode()->SetAsFirst();
  departed->GetNode()->SetPosition(place);
  departed->GetNode()->SetLocalPosition(departed->GetNode()->LocalPosition() + aside);
  departed->ScaleIn(timeChangeUi);
  departed->MoveToNextPosition(place, timeChangeUi);
  co_await Seconds(timeChangeUi);
  // The front slot set off before the last one, so it has arrived by now and Unlock has switched
  // the locker on. Without the wait above, this test could find it still off.
  co_await While([this] { return lockerDrop->IsActive(); });   // until the key has turned
  // Must come before the new init, because Init returns at once while a slide is marked as
  // running.
  Finish();
  EndlessOfferManager::I()->ReInitAfterEndTime();
}

void PackSlider::Unlock(const Ref<EndlessPackSlot>& slot) {
  slot->GetNode()->SetAsLast();
  lockerDrop->SetActive(true);
  lockerDrop->SetPosition(slot->LockPlace()->Position());
  // Read after the locker was put on the lock, since both moves are offsets from there: from (100,
  // 40) with an up of (0, 30) it first rises to (100, 70), then drops to the lock plus down.
  const Vec3 lock = lockerDrop->LocalPosition();
  const Vec3 up = unlockUpPos->LocalPosition(), down = unlockDownPos->LocalPosition();   // as seen from a lock
  SoundManager::Play(&SoundManager::unlockKey);
  // Hiding the locker at the end is also what lets Slide go on. The sequence has the locker as its
  // target, so that OnDisable can stop it through the locker.
  Sequence()
      .Append(tween::MoveLocal(lockerDrop, lock + up, 0.1f).Ease(Ease::OutQuad))
      .Append(tween::MoveLocal(lockerDrop, lock + down, 0.8f).Ease(Ease::InCubic))
      .Call([this, slot] {
        lockerDrop->SetActive(false);
        slot->SetUnlockForFirstSlot(true);
      })
      .Play()
      .Target(lockerDrop.TryGet());
}

void PackSlider::Finish() {
  _isChangingUI = false;
  EndlessOfferManager::I()->SetBlockTouch(false);
}

// Hidden in the middle of a slide: the next opening lays the row out where it was going.
void PackSlider::OnDisable() {
  if (!_isChangingUI) return;
  for (const auto& slot : slotList) tween::OfAll(slot->GetNode()).Kill();
  tween::Of(lockerDrop).Kill();
  // Clearing the first flag lets the next Init through; clearing the second makes it fill the
  // slots as new, which raises their reset effects.
  _isChangingUI = _isDoneFirstStart = false;   // the slot that was leaving wears its check still
}
