#pragma once

#include "engine/time/ease.h"
#include "engine/ui/graphics/image.h"

class Canvas;

// The old currency became coins: a large coin flies to home's counter, once.
class ChangeCurrencyAnimation : public Component {
  COMPONENT(ChangeCurrencyAnimation, Component)

 public:
  using Path = std::array<Vec3, 3>;   // start, bend, end

  void PlayAnimation();
  void PlayAnimation(const Path& path);
  Path GeneratePath() const;
  void SpawnParticle();

 private:
  Ref<Canvas> canvas;
  Ref<Node> transformIcon;
  Ref<Image> imageIcon, imageLight;
  Ease easeType = Ease::Linear;
  float duration = 1;
};
