#pragma once

#include "engine/scene/component.h"

class Text;

// Says how long everything found still counts twice.
class DoubleCollect : public Component {
  COMPONENT(DoubleCollect, Component)

 public:
  void ShowTimer();   // if it does
  void HideTimer() { SetActiveLabel(false); }

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnStart() override { ShowTimer(); }

 private:
  void SetActiveLabel(bool isActive);
  void OnUpdate_();

  Ref<Text> timeLeft;
  std::vector<Ref<Node>> labels;
};
