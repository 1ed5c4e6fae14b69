#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"
#include "game/offers/endless_offer/endless_offer_config.h"

class CanvasGroup;

ENUM(PackFormat, ThreeSlot, SixSlot)

// How the offer is shown at home, and how its slots ask for what they sell.
class EndlessOfferSyncIO : public Component {
  COMPONENT(EndlessOfferSyncIO, Component)

 public:
  inline static Static<Signal<EndlessSlotDto, int, bool>> UserBuyAction;   // what, of which pack, and whether it is the paid slot
  static void InvokeUserStartBuyAction(const EndlessSlotDto& slot, int packId, bool isBuySlot) { UserBuyAction->Raise(slot, packId, isBuySlot); }

  Ref<Node> SpawnEndlessOfferBtn(PackFormat format) const;   // hidden
  void SetActiveEventBtnRect(bool on) const;

  const std::string& EventType() const { return eventType; }
  const Ref<Node>& EndlessOfferButtonPositionRect() const { return endlessOfferButtonPositionRect; }
  const Ref<CanvasGroup>& NotiWhenClickLockedBtn() const { return notiWhenClickLockedBtn; }
  Shared<Sprite> GetInfoPnlSprite(PackFormat format) const { return infoPnlUISpriteList.at(format == PackFormat::SixSlot ? 0 : 1); }

 protected:
  void OnStart() override;

 private:
  std::string eventType;
  Ref<Node> endlessOfferButtonPositionRect;   // has the button that home knows
  std::string homeButtonSixTemplate, homeButtonThreeTemplate;
  Ref<CanvasGroup> notiWhenClickLockedBtn;
  std::vector<Shared<Sprite>> infoPnlUISpriteList;   // behind a chest's contents: for six slots, for three
};

struct IButtonEndlessOffer {
  virtual ~IButtonEndlessOffer() = default;
  // "activeButton": the button of the current format, a Ref<Node>; "levelToShow": an int.
  virtual void OnLock(const ValueMap& data) = 0;
  virtual void OnUnlock(const ValueMap& data) = 0;
};
