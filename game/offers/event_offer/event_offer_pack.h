#pragma once

#include "game/app/buttons/gray_scale_button.h"
#include "game/offers/event_offer/event_offer_config.h"

class Button;
class Image;
class Text;

namespace EventOffer {

// A line of a card: an icon with its count or time.
class EventOfferRewardItem : public Component {
  COMPONENT(EventOfferRewardItem, Component)

 public:
  void InitUI(const EventOfferValue& value);
  static std::string GetFormatTime(int minutes);

  // For a card that lays its lines out one after the other.
  void InitAnimation(Vec3 startPosition, float delay);
  void PlayAnimation();

 private:
  Ref<Graphic> imageIcon;
  Ref<Text> textQuantity;
  Ref<Node> loopIcon;
  Vec3 _startPosition, _endPosition;
  float _delay = 0;
};

// A pack of the row: to be had now, still locked, or taken.
class EventOfferPack : public Component {
  COMPONENT(EventOfferPack, Component)

 public:
  void ShowActivePart();   // waits until the player has seen what the pack before it held
  void ShowDonePart();
  void ShowLockPart();
  void PlayUnlockAnimation();
  void DoAnimActive();
  void DoAnimDone();
  void OnClickOnDisablePart();

  void SetContents(const EventOfferValueList& contents) { _contents = contents; }
  const Ref<Button>& Purchase() const { return PurchaseButton; }

 protected:
  void OnDisable() override;

 private:
  void Reset();
  void Show(bool isLocked, bool isDone, bool canBuy);
  void FillRewards();
  void OnContinue();

  Ref<Node> LockPart, ActivePart, DonePart, season;
  Ref<Button> PurchaseButton;
  Ref<Image> ImageLock, ImageDone1, ImageCheck;
  Ref<EffectButton::GrayScaleButton> GrayScaleButton;
  float lockerScaleRatio = 1;
  Ref<Node> lockerDrop, unlockUpPos, unlockDownPos;
  std::vector<Ref<EventOfferRewardItem>> rewardItems;
  EventOfferValueList _contents;
  bool isWaiting = false;
};

// "2/3 Available", where an event sells a pack several times.
class EventOfferAvailableCountDisplay : public Component {
  COMPONENT(EventOfferAvailableCountDisplay, Component)

 public:
  void UpdateUI(const std::string& entry);
  static bool IsAvailable(const std::string& entry);

 private:
  Ref<Text> textAvailableCount;
};

}   // namespace EventOffer
