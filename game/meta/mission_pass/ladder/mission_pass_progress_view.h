#pragma once

#include "game/meta/mission_pass/pass_screen.h"

class Image;
class ScrollRect;
class Text;

namespace MetaLayer::MissionPass {

// The bar of the stage that the player works on. It runs from stage to stage when won levels climb the ladder.
class MissionPassProgressView : public Component, public PassScreen, public IProgress {
  COMPONENT(MissionPassProgressView, Component)

 public:
  void InitData(const Shared<MissionPassMission>& missions, const std::string& eventConfigKey) override;
  void PlayAnimationIncrease(int startIndex, int endIndex, bool skipAnimation, const Action<>& callback) override;

 private:
  Routine Run(int from, int to, Action<> callback);
  void UpdateTempUI(const MissionPassMission& missions, int index);   // the stage with that number
  void ShowNumbers(int progress, int target);
  float AmountOf(const MissionPassMission& missions) const;
  void PlayParticle();

  Ref<Text> _textCurrentCheckPoint, _textProgress;
  Ref<Image> _imageProgress;
  Ref<Node> _panelCurrentCheckPointNuber;   // pulses when a stage is done
  Ref<Node> _particle;
  float fullProgress = 0.8f;   // how full the bar looks for a stage that is done

  RoutineHandle running;
};

// The bar of the bank's row.
class MissionPassBonusBankProgressView : public MissionPassProgressView {
  COMPONENT(MissionPassBonusBankProgressView, MissionPassProgressView)
};

// The countdown of the season where the pass is sold.
class MissionPassTimer : public Component {
  COMPONENT(MissionPassTimer, Component)

 public:
  void UpdateTimer(const std::string& text);

 private:
  Ref<Text> textTimer;
};

// Brings a row of the ladder into the middle of the view.
class MissionPassScrollView : public Component, public IScrollView {
  COMPONENT(MissionPassScrollView, Component)

 public:
  void CenterOnItem(const Ref<Node>& target, float duration, float delay) override;

 private:
  Ref<ScrollRect> scrollView;
};

}   // namespace MetaLayer::MissionPass
