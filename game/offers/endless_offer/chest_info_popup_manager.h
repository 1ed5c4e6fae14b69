#pragma once

#include "engine/ui/sprite.h"
#include "game/core/singletons.h"
#include "game/offers/endless_offer/endless_pack_slot.h"

class GridLayout;
class ItemInChest;

// The bubble that tells what is in a chest. The same sign closes it again, and so does a touch beside it.
class ChestInfoPopupManager : public SceneSingleton<ChestInfoPopupManager> {
  COMPONENT(ChestInfoPopupManager, Component)

 public:
  void OnShowInfoPanel(const List<RewardItemInSlot>& rewards, const Ref<Node>& slot);
  void OnCloseInfoPanel() { ResetPopup(); }
  void ResetPopup();
  void SetSpriteForInfoPnl(const Shared<Sprite>& sprite);
  bool IsOpen() const { return static_cast<bool>(shownFor); }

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
