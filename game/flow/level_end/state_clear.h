#pragma once

#include "game/app/game_state.h"

class GButton;
class Text;

// The end of a won level: what it gave, and the way on. It counts how often it was seen, so it lives as long as the scene.
class StateClear : public GameState {
  COMPONENT(StateClear, GameState)

 public:
  inline static Static<bool> ShouldShowNewPackPart{true};    // not right after a new pack: next time again
  inline static const std::string RATING_KEY = "RateShow";   // when the player was last asked to rate

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnNextClicked();
  void OnHomeClicked();
  int Count() const { return count; }

 protected:
  void OnLateUpdate() override;

 private:
  void UpdateUIUFO();
  void MakeRoomForRace(bool hasRace, bool hasStrip);
  void UpdateRatingLevelDataFromFirebase();
  void UpdateUIMain();
  void ShowWayOn();
  void ShowGains();
  void UpdateNewPack();
  bool WillShowTagUI() const;
  std::string ReadyChest() const;   // its model, empty without one
  bool ShouldAskForRating() const;
  void IncreaseProgressAnimation();
  void ShowProgress(float amount);

  Ref<Node> RtPanelMain, ButtonHome, ButtonContinue, RewardReady, HasPackToUnlockPart, NoPackToUnlockPart, NewPackPart;
  Ref<GButton> ButtonNext;
  Ref<Text> TextTitle, ProgressText, textStars, textLevels;
  Ref<Image> ProgressImage;
  std::vector<Ref<Node>> celebration;   // plays anew whenever it is shown
  int count = 0;
  int levelWillShowRating = 10, showRatingAfterXLevels = 5;
  bool isLeaving = false, isAboveRace = false;
};
