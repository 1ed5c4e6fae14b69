#pragma once

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/flow/lose_items/base_lose_item.h"

namespace VormelLibs::UFO {

// Small parts of other screens that follow the streak whenever they are shown.
template <class T>
using UFOComponent = BaseLoseItem<T>;

class UFOImage : public UFOComponent<Image> {
  COMPONENT(UFOImage, Component)

 public:
  void UpdateUI() override;

 private:
  std::vector<Shared<Sprite>> ufoSprites;   // one for each streak from 1
};

class UFOTextLevel : public UFOComponent<Text> {
  COMPONENT(UFOTextLevel, Component)

 public:
  void UpdateUI() override;
};

class UFOLayoutElement : public UFOComponent<LayoutElement> {
  COMPONENT(UFOLayoutElement, Component)

 public:
  void UpdateUI() override;
};

// The streak among what the player would lose.
class UFOLosePanel : public UFOComponent<Node> {
  COMPONENT(UFOLosePanel, Component)

 public:
  void UpdateUI() override;

 protected:
  void Reset() override;

 private:
  Ref<LayoutElement> layoutElement;
  bool preventDisableChildren = false;
};

// Where testers hang what they try out.
class TestUFO : public Component {
  COMPONENT(TestUFO, Component)

 public:
  void TestAnimIncrease() {}
  void TestAnimDecrease() {}
};

}   // namespace VormelLibs::UFO
