#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/skeleton_graphic.h"

// A figure that reacts when its button is clicked, and then idles on.
class ButtonTrigger : public Component {
  COMPONENT(ButtonTrigger, Component)

 public:
  void OnButtonHit();

 protected:
  void OnEnable() override;
  void OnStart() override;

 private:
  void Idle();
  void HitThenIdle();

  Ref<Button> button;
  Ref<SkeletonGraphic> skeletonGraphic;
  std::string animationNameIdle = "idle", animationNameHit = "hit";
};
