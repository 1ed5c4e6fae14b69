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
  void PlayAnimation();
  void StopAnimation();

 protected:
  void OnCreate() override { Init(); }

 private:
  void Init();

  Ref<Graphic> imageOverlay;
  std::vector<Ref<Node>> images;
  std::vector<Ref<Graphic>> maskableGraphics;   // all that lies on the overlay
  Ref<Text> textDescription;
};

}   // namespace PiggyBank
