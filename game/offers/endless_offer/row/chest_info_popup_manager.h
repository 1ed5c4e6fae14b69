#pragma once

#include "engine/ui/graphics/sprite.h"
#include "engine/ui/pointer_events.h"
#include "game/core/singletons.h"
#include "game/offers/endless_offer/row/endless_pack_slot.h"

class GridLayout;
class ItemInChest;

// Lies behind the bubble. A touch beside it closes it, and one at another chest's sign opens that one's at once.
class ChestInfoOutClickDetect : public Component, public PointerClickHandler {
  COMPONENT(ChestInfoOutClickDetect, Component)

 public:
  void OnPointerClick(const PointerEvent& event) override;
};

// The bubble that tells what is in a chest. The same sign closes it again.
class ChestInfoPopupManager : public SceneSingleton<ChestInfoPopupManager> {
  COMPONENT(ChestInfoPopupManager, Component)

 public:
  void OnShowInfoPanel(const List<RewardItemInSlot>& rewards, const Ref<Node>& slot);
  void OnCloseInfoPanel() { ResetPopup(); }
  void ResetPopup();
  void SetSpriteForInfoPnl(const Shared<Sprite>& sprite);
  const Ref<Node>& ShownFor() const { return shownFor; }   // the slot, or none

 protected:
  void OnCreate() override;
  void OnDisable() override { ResetPopup(); }

 private:
  void Arrange(int count);
  void Place(const Ref<Node>& slot);

  Ref<Image> ownImg;
  Ref<Node> checkOutSideClickPnl, popupInfoPnl, tail;
  Ref<GridLayout> gridLayoutGroup;
  std::vector<Ref<ItemInChest>> chestInfoItemList;
  Ref<Node> shownFor;
};
