#pragma once

#include "game/player/booster_type.h"
#include "game/store/base_item.h"

class LayoutGroup;

// The lines of a package, by what they give.
namespace Quinberry::Screen::Shop {

class CoinItem : public BaseItem {
  COMPONENT(CoinItem, BaseItem)

 public:
  void SetQuantity(int quantity, bool isTime) override;
};

class DoubleCollectItem : public BaseItem {
  COMPONENT(DoubleCollectItem, BaseItem)

 public:
  void SetQuantity(int quantity, bool isTime) override;
  InAppPurchaseConfig::RewardType GetRewardType() override { return InAppPurchaseConfig::RewardType::DoubleCollect; }
};

// Shows the booster that it is about.
class BaseBoosterItem : public BaseItem {
  COMPONENT(BaseBoosterItem, BaseItem)

 protected:
  void OnCreate() override;

 private:
  BoosterType boosterType = BoosterType::Freeze;
};

class BoosterItem : public BaseBoosterItem {
  COMPONENT(BoosterItem, BaseBoosterItem)

 public:
  InAppPurchaseConfig::RewardType GetRewardType() override { return InAppPurchaseConfig::RewardType::Booster; }
};

// By count, or endless for a time, which the panel around it tells.
class PreBoosterItem : public BaseBoosterItem {
  COMPONENT(PreBoosterItem, BaseBoosterItem)

 public:
  void UpdateUI(const InAppPurchaseConfig::RewardData& line) override;
  void SetQuantity(int quantity, bool isTime) override;
  InAppPurchaseConfig::RewardType GetRewardType() override { return InAppPurchaseConfig::RewardType::PreBooster; }

 private:
  Ref<Node> imageInfinityIcon;
};

// The three boosters that are chosen before a level, close together, with one amount for all.
class PanelPreBoosterItem : public BaseItem {
  COMPONENT(PanelPreBoosterItem, BaseItem)

 public:
  void UpdateUI(const InAppPurchaseConfig::RewardData& line) override;
  void SetQuantity(int quantity, bool isTime) override;
  InAppPurchaseConfig::RewardType GetRewardType() override { return InAppPurchaseConfig::RewardType::PreBooster; }

 private:
  Ref<LayoutGroup> verticalLayoutGroup;
  Ref<Node> panel, panelTimeReward;
  std::vector<Ref<Node>> rewardTransforms;
};

struct ItemList {
  std::vector<Ref<BaseItem>> BaseItems;
  RECORD(ItemList)
};

// ---------------------------------------------------------------- sections

class ShopItem : public Component {
  COMPONENT(ShopItem, Component)

 public:
  virtual void UpdateUI(const std::string& /*purchaseId*/) {}
  virtual void OnPurchaseFail();
  virtual void OnUpdate_() {}   // twice a second while the shop is open

  Quinberry::Screen::Shop::ItemList ItemList;
};

class ShopBundle : public ShopItem {
  COMPONENT(ShopBundle, ShopItem)

 public:
  void UpdateUI(const std::string& purchaseId) override;
  virtual void SetAction(Action<> /*action*/) {}   // of its click
  virtual bool IsAvailable() { return true; }

  Ref<Node> Transform;   // where its rewards fly from
  Event<> onUpdateUI;
};

class ShopPack : public ShopItem {
  COMPONENT(ShopPack, ShopItem)

 public:
  void UpdateUI(const std::string& purchaseId) override;
  void LieDown(bool isRow);   // with the line for itself, a card becomes a row: its node "AsRow" has the places of the parts

  Ref<Node> Transform;

 private:
  bool isRow = false;
};

}   // namespace Quinberry::Screen::Shop
