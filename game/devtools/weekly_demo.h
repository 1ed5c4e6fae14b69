#pragma once

#include "game/core/singletons.h"

class Button;
class InputField;

// A level in miniature for the weekly challenge's demo: a button for each object that it hides.
class FakeGamePlay : public Component {
  COMPONENT(FakeGamePlay, Component)

 public:
  void InitData();
  void OnCompleteLevel();   // not before all are collected
  void OnConfirmExit();
  void OnClickShowNoti();

 protected:
  void OnStart() override;

 private:
  void Leave();

  Ref<Node> holder, Object, ExitPop;
  std::vector<Ref<Node>> tempList;
  Ref<Button> btnExit, btnComplete, btnConfirmExit;
};

// Runs the weekly challenge without the game: it answers for it, and goes home and into levels.
class DemoManager : public SceneSingleton<DemoManager> {
  COMPONENT(DemoManager, Component)

 public:
  void EnterHomeScreen();
  void OnClickBtnPlay();
  int GetLevel() const;   // as typed; 11 when it is no number

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void AssignActionFromWeeklyChallenge();

  Ref<Node> FakeMainScreen, FakeGameScreen;
  Ref<FakeGamePlay> GamePlayDemo;
  Ref<Button> PlayButton;
  Ref<InputField> _inputField;
};
