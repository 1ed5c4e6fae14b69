#pragma once

#include "engine/scene/component.h"

class Button;
class Image;
class LayoutElement;
class Text;
namespace EffectButton {
class GrayScaleButton;
}   // namespace EffectButton

// What a pack gives.
struct SeasonalGoods {
  int coin = 0, hint = 0, freeze = 0, magnet = 0, extraTime = 0;
  static SeasonalGoods Of(int coin, int booster) { return {coin, booster, booster, booster, booster}; }   // so many of each
};

// Shows it: a thing with its amount for each kind, as the members above have them. What there is none of takes no room.
class SeasonalGoodsRow : public Component {
  COMPONENT(SeasonalGoodsRow, Component)

 public:
  void Show(const SeasonalGoods& goods);

 private:
  std::vector<Ref<Text>> amounts;
};

// How the packs of seasonal offers look.
namespace NewFeature::EventOffer {

ENUM(RewardType, None, Coin, Hint, Freeze, ExtraTime, Magnet, Life, Object)

struct Reward {
  NewFeature::EventOffer::RewardType RewardType = NewFeature::EventOffer::RewardType::None;
  int Quantity = 0;
  RECORD(Reward)
};
struct PackData {
  std::string PackName;
  List<Reward> Rewards;
  bool isFree = false;
  RECORD(PackData)
};
struct EventOfferPackData {
  List<PackData> PackDatas;   // in the ladder's order
  RECORD(EventOfferPackData)
};

// A card of a ladder. It takes its room only while it is among the next ones.
class EventOfferPack2 : public Component {
  COMPONENT(EventOfferPack2, Component)

 public:
  void UpdateUI(bool isUnlocked);
  void DoAnimDone(float delay);
  void DoAnimShow(float delay);
  void DoAnimUnlock(float delay);
  void SetFullSize();
  void SetHideSize();

  PackData packData;

 protected:
  void OnCreate() override;

 private:
  Ref<Node> _rectTransformPanel, _rectTransformButton;
  Ref<Image> _rectTransformTick;
  Ref<Node> _gameObjectLock, _gameObjectTextPrice, gameObjectTextFree, season;   // the last: the colours of the one to be had
  Vec2 _defaultPanelSizeDelta;
  Ref<LayoutElement> _layoutElement;
  Ref<Button> _button;
};

// A pack that stays where it is: locked, to be had, or taken.
class EventOfferPack : public Component {
  COMPONENT(EventOfferPack, Component)

 public:
  virtual void ShowLockPart();
  virtual void ShowActivePart();
  virtual void ShowDonePart();
  void DoAnimActive();
  void DoAnimDone();
  void OnClickOnDisablePart();
  void ResetUI();

 protected:
  void Show(bool lock, bool done);

  Ref<Node> LockPart, ActivePart, DonePart, season;   // the last: the colours of a pack that can be had
  Ref<Button> PurchaseButton;
  Ref<Image> ImageLock, ImageDone1, ImageCheck;
  Ref<EffectButton::GrayScaleButton> GrayScaleButton;
  bool fades = true, switchesButton = false;   // the veil over a taken one; whether the button takes touches
};

}   // namespace NewFeature::EventOffer

namespace Features::EventOffer {

// Keeps its contents in view behind the lock.
class EventOfferPack : public NewFeature::EventOffer::EventOfferPack {
  COMPONENT(EventOfferPack, NewFeature::EventOffer::EventOfferPack)

 public:
  void ShowLockPart() override;
};

}   // namespace Features::EventOffer
