#pragma once

#include "engine/scene/component.h"

class Graphic;
class Text;

namespace PiggyBank {

// Tells how the piggy bank works; its pictures pop in one after the other.
class PiggyBankPanelInfo : public Component {
  COMPONENT(PiggyBankPanelInfo, Component)

 public:
  void OnEnter();
  void OnExit();

 private:
  Ref<Graphic> imageOverlay;
  std::vector<Ref<Node>> images;
  Ref<Text> textDescription;
};

}   // namespace PiggyBank
