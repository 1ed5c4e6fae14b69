#pragma once

#include "engine/base/data/value.h"
#include "engine/scene/component.h"
#include "engine/time/tween.h"

class Button;
class Canvas;
class CanvasGroup;
class Image;
class Text;

namespace MiniGames::M01MR {

class TapOnMoveBoard;

struct IMiniGameUIComponent {
  virtual ~IMiniGameUIComponent() = default;
  virtual void UpdateUI(const ValueMap& map) = 0;
  virtual Vec3 GetPosition() = 0;
  virtual void PlayAnimation() = 0;
  virtual void StopAnimation() = 0;
};

// The play screen of the race. Its parts are templates of their own; what the race tells it goes on to them.
class TapOnMoveBoardCanvasPlay : public Component {
  COMPONENT(TapOnMoveBoardCanvasPlay, Component)

 public:
  void InitUI(const ValueMap& map);
  void UpdateUI(const ValueMap& map);
  void Show() {}
  void Hide() {}
  void OnPauseClicked();
  void PointerDown();
  void PointerUp();

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<IMiniGameUIComponent> Place(const ValueMap& map, const std::string& key, const Ref<Node>& parent, int order);

  Ref<Node> _safeAreaPanel;
  Ref<Canvas> _canvas;
  Ref<CanvasGroup> _canvasGroup;
  Ref<Button> _buttonPause;
  Ref<TapOnMoveBoard> _tapOnMoveBoard;
  Ref<IMiniGameUIComponent> _miniGameTop, _miniGameMissionUIComponent, _miniGameWarningOverlay, _miniGameTutorial;
  int _gameIndex = 0;
};

// How many triples are home.
class TapToMoveBoardMiniGameUIComponent : public Component, public IMiniGameUIComponent {
  COMPONENT(TapToMoveBoardMiniGameUIComponent, Component)

 public:
  void UpdateUI(const ValueMap& map) override;
  Vec3 GetPosition() override { return GetNode()->Position(); }
  void PlayAnimation() override {}
  void StopAnimation() override {}

 protected:
  void OnEnable() override;

 private:
  Ref<Text> _textMission;
  std::optional<float> yAnChoredPosition;
};

// What to do, said in passing. It goes for good.
class TapOnMoveBoardMissionDisplay : public Component, public IMiniGameUIComponent {
  COMPONENT(TapOnMoveBoardMissionDisplay, Component)

 public:
  void UpdateUI(const ValueMap& map) override;
  Vec3 GetPosition() override { return GetNode()->Position(); }
  void PlayAnimation() override;
  void StopAnimation() override {}

 protected:
  void OnCreate() override;
  void OnDestroy() override;

 private:
  Ref<CanvasGroup> canvasGroup;
  Ref<Node> transformPanel;
  Ref<Image> overlay;
  Ref<Text> _textMission;
};

// The first explanation; then the mission is announced, as it is without it.
class TapOnMoveBoardTutorial : public Component, public IMiniGameUIComponent {
  COMPONENT(TapOnMoveBoardTutorial, Component)

 public:
  void UpdateUI(const ValueMap& map) override;
  Vec3 GetPosition() override { return GetNode()->Position(); }
  void PlayAnimation() override;
  void StopAnimation() override;

 protected:
  void OnCreate() override;

 private:
  void Begin();

  Ref<CanvasGroup> _canvasGroupTutorial;
  Ref<IMiniGameUIComponent> _miniGameMissionUIComponent;
  float _delayTimeShowTutorial = 0;
};

// Red light down to the line, while something comes too near to it.
class TapOnMoveBoardWarningOverlay : public Component, public IMiniGameUIComponent {
  COMPONENT(TapOnMoveBoardWarningOverlay, Component)

 public:
  void UpdateUI(const ValueMap& map) override;
  Vec3 GetPosition() override { throw std::logic_error("it covers the screen"); }
  void PlayAnimation() override;
  void StopAnimation() override;

 protected:
  void OnCreate() override;

 private:
  Ref<Image> _warningOverlay;
  bool _isPlayingAnimation = false;
};

}   // namespace MiniGames::M01MR
