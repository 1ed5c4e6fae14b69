#pragma once

#include "engine/ui/graphics/image.h"

// The room behind the splash is that of the player's theme from the first frame on.
class LaunchScreenBgChanger : public Component {
  COMPONENT(LaunchScreenBgChanger, Component)

 protected:
  void OnCreate() override;

 private:
  Ref<Image> _imageBg;
  Shared<Sprite> _spriteWood, _spriteDarkWood;
};
