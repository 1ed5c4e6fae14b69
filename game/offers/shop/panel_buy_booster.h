#pragma once

#include "engine/scene/component.h"
#include "game/player/booster_type.h"

class Button;
class Image;
class Sprite;
class Text;
struct ShopBoosterData;

// One row of the booster shop.
class PanelBuyBooster : public Component {
  COMPONENT(PanelBuyBooster, Component)

 public:
  void Init(const Shared<Sprite>& spriteIcon, BoosterType boosterType, const ShopBoosterData& shopBoosterData, int index, Action<> action);

 private:
  Ref<Image> imageBoosterIcon;
  std::vector<Ref<Image>> heap;   // the more there is, the more pictures
  Ref<Text> textQuantity, textPrice, textLabelSale;
  Ref<Button> buttonBuyBooster;
  Ref<Node> labelSale;
};
