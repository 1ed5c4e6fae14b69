#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"
#include "game/store/package_values.h"

class Image;
class Text;

namespace Quinberry::Screen::Shop {

// One line of a package in the shop: what it is, and how much of it.
class BaseItem : public Component {
  COMPONENT(BaseItem, Component)

 public:
  virtual void UpdateUI(const InAppPurchaseConfig::RewardData& line) { SetQuantity(line.Quantity, line.TimeConfig); }
  virtual void SetIcon(Shared<Sprite> sprite);
  virtual void SetQuantity(int quantity, bool isTime);
  virtual Ref<Text> GetText() { return textQuantity; }
  virtual InAppPurchaseConfig::RewardType GetRewardType() { return InAppPurchaseConfig::RewardType::Coin; }
  static std::string GetFormatTime(int minutes);             // whole days in hours: "24h", "1d1h", "45m"
  static std::string GetAmount(int quantity, bool isTime);   // "x3", "+1h"

 protected:
  Ref<Image> imageIcon;
  Ref<Text> textQuantity;
};

}   // namespace Quinberry::Screen::Shop
