#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"

class CanvasGroup;
class Image;
class Slider;

namespace VormelLibs::UFO {

// A step of the streak: what flies there.
class UFOInfoCheckPointUI : public Component {
  COMPONENT(UFOInfoCheckPointUI, Component)

 public:
  void SetCheckPointStatus(int level);

 private:
  int pointNum = 0;
  Shared<Sprite> UFOIconNormal, UFOIconHighlight;
  Ref<Image> UFOIconIMG;
  std::vector<Ref<Node>> UFOActiveState;
  Ref<Node> ShinyEffect;
};

// Tells what the streak is good for. It is made when it opens, and destroyed when it closes.
class PanelUFOInfo : public Component {
  COMPONENT(PanelUFOInfo, Component)

 public:
  void ShowPanel(const ValueMap& message = {});
  void OnCloseClicked();
  void OnPlayClicked();
  void SetAction(Action<> action) { _action = std::move(action); }

 protected:
  void OnCreate() override;
  void OnDestroy() override { _action = nullptr; }

 private:
  Ref<Node> _rtMain, currentProgressZone, ProgressPointer;
  Ref<CanvasGroup> _canvasGroup;
  Ref<Slider> UFOProgress;
  std::vector<Ref<UFOInfoCheckPointUI>> checkPoints;
  Action<> _action;
};

}   // namespace VormelLibs::UFO
