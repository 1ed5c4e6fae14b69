#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/offers/endless_offer/row/endless_pack_slot.h"

class Image;
class Text;

// One reward: its picture and how much of it.
class ItemInChest : public Component {
  COMPONENT(ItemInChest, Component)

 public:
  void SetData(const RewardItemInSlot& reward);

 private:
  Ref<Node> infiniteIcon;
  Ref<Image> image;
  Ref<Text> itemAmountTMP;
};

// What a slot shows of its rewards: one,
class SingleItemPnl : public Component {
  COMPONENT(SingleItemPnl, Component)

 public:
  void SetActivePnl(bool on) { SetActive(on); }
  void SetData(const List<RewardItemInSlot>& rewards);

 private:
  Ref<ItemInChest> item;
};

// two or three,
class MultiItemPnl : public Component {
  COMPONENT(MultiItemPnl, Component)

 public:
  void SetActivePnl(bool on) { SetActive(on); }
  void SetData(const List<RewardItemInSlot>& rewards);

 private:
  void ResetUI();
  std::vector<Ref<ItemInChest>> item;
};

// or a chest, which tells more when it is asked.
class ChestItemPnl : public Component {
  COMPONENT(ChestItemPnl, Component)

 public:
  void SetActivePnl(bool on) { SetActive(on); }
  void SetData(int rewards);

 private:
  Ref<Image> chestImage;
};
