#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/core/singletons.h"

class Image;

namespace VormelLibs::UFO {

class UFOLightUIAnimCtrl;
class UFOProgress;

// On the clear screen: the saucer moves up the step that the win brought. UFOData has counted it already.
class PanelIncreaseUFORush : public SceneSingleton<PanelIncreaseUFORush> {
  COMPONENT(PanelIncreaseUFORush, Component)

 public:
  void InitUI(const ValueMap& message = {});
  void ShowPanel(const ValueMap& message = {});
  void HidePanel(const ValueMap& message = {});

 private:
  void PlayAnimationIncrease(int streak);

  Ref<Node> _rtMain, _particle;
  Ref<Image> _imageUFO, _imageLight;
  Ref<UFOProgress> _ufoProgress;
  Ref<UFOLightUIAnimCtrl> animCtrl;
  std::vector<Shared<Sprite>> _spritesUFO;   // one for each streak from 0
  std::vector<Vec2> anchoredYPositions;      // the saucer's, the same
  float panelMainHeight = 0;
  bool willPlayAnimation = true;
};

}   // namespace VormelLibs::UFO
