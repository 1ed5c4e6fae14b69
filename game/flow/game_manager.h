#pragma once

#include "engine/time/tween.h"
#include "game/core/singletons.h"
#include "game/levels/objects/ss_object_type.h"

class Camera;
class ClockController;
class GameLogicController;
struct HighlightProfile;
class Sun;

// The root of play in the main scene: it lets touches through to the board, advances the clock, and starts, pauses and continues levels.
class GameManager : public SingletonComponent<GameManager> {
  COMPONENT(GameManager, Component)

 public:
  // ---------------------------------------------------------------- a level's way
  void OnPlayClicked();   // goes on with the level that was interrupted, else starts one
  void StartNewLevel(bool isRestart);
  void OnStartNewLevel();
  void OnTimeUp();
  // "timeBonus", "objectToReturn" (ints), "boosters" (a list of codes). The action runs where the level goes on.
  void OnContinue(const ValueMap& continueData = nullptr, Action<> whenResumed = {});
  void OnContinue01(int timeBonus, int objectToReturn);
  void OnPause_();        // no touches, no clock
  void OnResume();        // touches count again 0.3 seconds later
  void GiveTouchBack();   // after a booster or an ad, unless a popup stands over the level or none is in play
  void OnGameToHome();
  static void OnGoBackHome();
  void OnEnterHome() {}
  void CheckAndSaveGame();

  // ---------------------------------------------------------------- advertisements on the way back into the app
  void ShowSplashAd();   // if one is due
  bool AbleToShowSplashAd() const;
  bool MeetTimeShowSplashAd() const;
  float GetTimeLoseFocus() const;

  // ---------------------------------------------------------------- helpers
  Vec2 WorldToCanvasPosition(const Ref<Node>& canvasRect, Vec3 point) const;
  void PlayParticleWin();
  bool IsPlayingAnimationMagnetBoosterObject() const;
  void CheatKeyBoard();

  // ---------------------------------------------------------------- state
  int currentLevel = 0;                             // the level in play, from 0; the stored one is a step ahead once it is won
  bool disableTouch = true;                         // neither touches nor the clock go on
  bool isStarted = false;                           // since a level began and until home shows
  inline static Static<bool> disablePause{false};   // three of a kind leave the tray right now
  int CurrentLevel() const { return currentLevel; }
  bool DisableTouch() const { return disableTouch; }
  bool IsStarted() const { return isStarted; }

  // ---------------------------------------------------------------- set in the scene
  Ref<::ClockController> ClockController;
  Ref<Camera> CameraMain;
  Ref<Node> StateGameRectTransform;   // the canvas of the screen over the board
  Ref<Sun> MainLight;
  Shared<HighlightProfile> NormalCaseProfile, SpecialCaseProfile;   // around touched objects; around those of hints and magnets

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnPause(bool paused) override;
  void OnFocus(bool focused) override;

 private:
  bool IsBoardOpen(const GameLogicController& board) const;   // touches and the clock get through
  void FillBoard(GameLogicController& board, bool isRestart);
  Routine Continue(int timeBonus, int objectToReturn, std::vector<SSObjectType> boosters, Action<> whenResumed);

  double lastTimeLoseFocus = 0;
  bool touchIsForInterface = false;   // from its first moment on
  Tween resuming;
  RoutineHandle filling;
};
