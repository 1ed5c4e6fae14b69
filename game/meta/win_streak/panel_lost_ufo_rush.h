#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/core/singletons.h"

class Image;
class Text;

namespace VormelLibs::UFO {

class UFOProgress;

// On the fail screen: showing it ends the streak, and the saucer falls asleep.
class PanelLostUFORush : public SceneSingleton<PanelLostUFORush> {
  COMPONENT(PanelLostUFORush, Component)

 public:
  void InitUI(const ValueMap& message = {});
  void ShowPanel(const ValueMap& message = {});

 private:
  void PlayAnimationDecrease();

  Ref<Node> _rtMain, _particle;
  Ref<Image> _imageUFO;
  Ref<UFOProgress> _ufoProgress;
  std::vector<Shared<Sprite>> _spritesUFO;   // one for each streak from 0
  std::vector<Vec2> anchoredYPositions;      // the saucer's, the same
  float _panelMainHeight = 280;
  bool _willPlayAnimDecreaseUfo = false;
};

// Warns that giving up ends the streak.
class PanelLoseUFORush : public SceneSingleton<PanelLoseUFORush> {
  COMPONENT(PanelLoseUFORush, Component)

 public:
  void InitUI(const ValueMap& message = {});
  void ShowPanel(const ValueMap& message = {});

 protected:
  void OnStart() override;

 private:
  Ref<Node> _rtMain;
  Ref<Image> _imageUFO;
  Ref<Text> _textDescription;
  std::vector<Shared<Sprite>> _spritesUFO;   // one for each streak from 1
  float panelMainHeight = 0;
};

}   // namespace VormelLibs::UFO
