/*
 * Draws one pack of the event as a card, with its reward lines and the display of how many
 * purchases are left. The three Show methods lead to Show, which first resets what an animation
 * may have left behind and then switches the parts. The active state is special: while the reward
 * popup is open the card subscribes to its continue signal and changes only after that, with the
 * padlock flying off if the card was locked. OnDisable drops a subscription that still waits.
 */
#include "game/offers/event_offer/event_offer_pack.h"

#include "engine/time/path.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/core/sound/audio_system.h"
#include "game/offers/event_offer/event_offer_utilities.h"
#include "game/offers/shop/state_shop_notify_purchase_with_icon.h"
#include "game/store/base_item.h"

namespace EventOffer {

DESCRIBE(EventOfferRewardItem, FIELDS(imageIcon, textQuantity, loopIcon))
DESCRIBE(EventOfferPack,
         FIELDS(LockPart, ActivePart, DonePart, season, PurchaseButton, ImageLock, ImageDone1, ImageCheck, GrayScaleButton, lockerScaleRatio,
                lockerDrop, unlockUpPos, unlockDownPos, rewardItems) OPERATIONS(DoAnimActive, DoAnimDone, OnClickOnDisablePart))
DESCRIBE(EventOfferAvailableCountDisplay, FIELDS(textAvailableCount))

// ---------------------------------------------------------------- a line

std::string EventOfferRewardItem::GetFormatTime(int minutes) { return Quinberry::Screen::Shop::BaseItem::GetFormatTime(minutes); }

void EventOfferRewardItem::InitUI(const EventOfferValue& value) {
  const bool isCoin = value.Key.find("coin") != std::string::npos;
  // A coin line of 500 reads "500" and a hint line of 3 reads "x3". A timed line gets a plus sign
  // and the value formatted as minutes, whatever its key.
  textQuantity->SetText(value.IsRewardTime ? "+" + GetFormatTime(value.Value) : Format("{0}{1}", isCoin ? "" : "x", value.Value));
  if (loopIcon) loopIcon->SetActive(value.IsRewardTime);
}

// Call it while the line stands at its final place, since the current position is read as the end
// of the move. It then jumps to the start and turns invisible until PlayAnimation.
void EventOfferRewardItem::InitAnimation(Vec3 startPosition, float delay) {
  const Vec2 end = GetNode()->AnchoredPosition();
  _startPosition = startPosition;
  _endPosition = {end.x, end.y, 0};
  _delay = delay;
  GetNode()->SetAnchoredPosition({startPosition.x, startPosition.y});
  if (imageIcon) imageIcon->SetAlpha(0);
  textQuantity->SetAlpha(0);
}

void EventOfferRewardItem::PlayAnimation() {
  tween::MoveAnchored(this, {_endPosition.x, _endPosition.y}, 0.5f)
      .Delay(_delay)
      .Ease(Ease::OutBack)
      .OnStart([self = Ref<EventOfferRewardItem>(this)] {
        // The line stays hidden through its delay, so lines that wait for their turn don't show at
        // the start position.
        if (self->imageIcon) self->imageIcon->SetAlpha(1);
        self->textQuantity->SetAlpha(1);
      });
  tween::Scale(this, 1, 0.5f).Delay(_delay).Ease(Ease::OutBack);
}

// ---------------------------------------------------------------- a card

void EventOfferPack::Reset() {
  for (const auto& image : {ImageLock, ImageCheck}) {
    if (!image) continue;
    tween::OfAll(image->GetNode()).Kill();
    image->SetAlpha(1);
    image->GetNode()->SetLocalScale({1, 1, 1});
  }
  if (!lockerDrop) return;
  tween::OfAll(lockerDrop).Kill();
  // The flying padlock rests at its own scale, not at 1 like the images.
  lockerDrop->SetLocalScale(Vec3{1, 1, 1} * lockerScaleRatio);
}

// A locked card keeps its purchase button in view, gray and not clickable; a done card hides it.
// ActivePart stays on in all three states, with the lock or done part shown along with it.
void EventOfferPack::Show(bool isLocked, bool isDone, bool canBuy) {
  Reset();
  LockPart->SetActive(isLocked);
  if (GrayScaleButton) isLocked ? GrayScaleButton->SetGrayScale() : GrayScaleButton->SetNormal();
  ActivePart->SetActive(true);
  DonePart->SetActive(isDone);
  PurchaseButton->SetActive(!isDone);
  PurchaseButton->SetInteractable(canBuy);
  if (season) season->SetActive(canBuy);
  if (lockerDrop) lockerDrop->SetActive(false);
  FillRewards();
}

void EventOfferPack::FillRewards() {
  // Stops at the shorter of the two lists. Lines beyond the contents keep what they showed before.
  for (size_t i = 0; i < rewardItems.size() && static_cast<int>(i) < _contents.EventOfferValues.Count(); i++)
    rewardItems[i]->InitUI(_contents.EventOfferValues[static_cast<int>(i)]);
}

void EventOfferPack::ShowDonePart() { Show(false, true, false); }
void EventOfferPack::ShowLockPart() { Show(true, false, false); }

void EventOfferPack::ShowActivePart() {
  if (!StateShopNotifyPurchaseWithIcon::IsOpen) return Show(false, false, true);
  // UpdateUIPacks may call this again while the card waits; the flag keeps it from subscribing
  // twice.
  if (std::exchange(isWaiting, true)) return;
  StateShopNotifyPurchaseWithIcon::OnContinueClicked->Add(this, &EventOfferPack::OnContinue);
}

void EventOfferPack::OnContinue() {
  StateShopNotifyPurchaseWithIcon::OnContinueClicked->Remove(this, &EventOfferPack::OnContinue);
  isWaiting = false;
  if (StateShopNotifyPurchaseWithIcon::IsOpen) return;
  // Has to be read before Show, which turns the lock part off.
  const bool wasLocked = LockPart->ActiveSelf();   // the first pack may just be for sale once more
  Show(false, false, true);
  if (!wasLocked) return;
  LockPart->SetActive(true);   // until its padlock flies
  Later(2, [this] { PlayUnlockAnimation(); });
}

void EventOfferPack::OnDisable() {
  // Without this, a card that was switched off would still answer the continue signal. The wait is
  // dropped, and the next ShowActivePart decides anew.
  if (std::exchange(isWaiting, false)) StateShopNotifyPurchaseWithIcon::OnContinueClicked->Remove(this, &EventOfferPack::OnContinue);
}

void EventOfferPack::PlayUnlockAnimation() {
  // A card without the padlock or its two marks just loses its lock.
  if (!lockerDrop || !unlockUpPos || !unlockDownPos) return LockPart->SetActive(false);
  LockPart->SetActive(false);
  lockerDrop->SetActive(true);
  tween::OfAll(lockerDrop).Kill();
  AudioSystem::playEffect("Knuckle_Crack_Unlock", 1);
  const Vec3 start = lockerDrop->Position(), up = unlockUpPos->Position();
  // The middle point lifts the path into an arc by 40% of the distance, but by at least 60. From y
  // 0 to y 100 straight up, the lift is max(40, 60) = 60 and the middle lies at 50 + 60 = 110.
  const Vec3 middle = (start + up) * 0.5f + Vec3{0, std::max((up - start).Length() * 0.4f, 60.0f), 0};
  // Turns without end, so it has to be killed when the padlock has faded.
  tween::TurnBy(lockerDrop, {0, 0, -360}, 0.8f).Ease(Ease::Linear).Loops(-1);
  tween::Along(lockerDrop, Path::Through({start, middle, up}), 0.4f).Ease(Ease::Linear).OnComplete([self = Ref<EventOfferPack>(this)] {
    const Ref<Node> lock = self->lockerDrop;
    tween::Move(lock, self->unlockDownPos->Position(), 0.4f).Ease(Ease::Linear);
    const Ref<Image> image = lock->TryGetBelow<Image>();
    if (!image) return lock->SetActive(false);
    // A delay of 0.1 and a fade of 0.3 end together with the fall of 0.4.
    tween::Fade(image, 0, 0.3f).Delay(0.1f).OnComplete([lock, image] {
      tween::OfAll(lock).Kill();
      lock->SetActive(false);
      // Made opaque again while hidden, so that the padlock is visible on its next flight.
      image->SetAlpha(1);
    });
  });
}

void EventOfferPack::DoAnimDone() {
  PurchaseButton->SetActive(false);
  DonePart->SetActive(true);
  // The check mark starts invisible at double size, then fades in while it shrinks to normal size.
  ImageCheck->SetAlpha(0);
  ImageCheck->GetNode()->SetLocalScale({2, 2, 2});
  tween::Fade(ImageCheck, 1, 0.3f).Delay(0.3f);
  tween::Scale(ImageCheck, 1, 0.3f).Delay(0.3f).Ease(Ease::OutBack);
}

void EventOfferPack::DoAnimActive() {
  PurchaseButton->SetActive(true);
  ActivePart->SetActive(true);
  LockPart->SetActive(false);
  if (GrayScaleButton) GrayScaleButton->SetNormal();
}

void EventOfferPack::OnClickOnDisablePart() { AudioSystem::playEffect("ui_decline"); }

// ---------------------------------------------------------------- how many are left

void EventOfferAvailableCountDisplay::UpdateUI(const std::string& entry) {
  const auto config = EventOfferConfig::GetConfig(entry);
  // With 3 allowed and 1 bought it reads "2/3 Available". Without a config the text stays as it
  // was, and the display is hidden below.
  if (textAvailableCount && config)
    textAvailableCount->SetText(Format("{0}/{1} Available", EventOfferUtilities::PurchasesLeft(*config, entry), config->AvailableCount));
  SetActive(IsAvailable(entry));
}

bool EventOfferAvailableCountDisplay::IsAvailable(const std::string& entry) {
  const auto config = EventOfferConfig::GetConfig(entry);
  // An event that doesn't count purchases has AvailableCount -1, so what is left is below zero and
  // the display stays hidden.
  return config && EventOfferUtilities::PurchasesLeft(*config, entry) > 0;
}

}   // namespace EventOffer
