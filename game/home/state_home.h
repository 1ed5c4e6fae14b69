#pragma once

#include "engine/scene/scene.h"
#include "game/app/game_state.h"

class Button;
class CoinPart;
class PanelButtonContainer;
class Text;

// The full screen between levels.
class StateHome : public GameState {
  COMPONENT(StateHome, GameState)

 public:
  static Ref<StateHome> Find() { return Scene::FindFirst<StateHome>(); }   // none while no home screen is loaded

  // Whether a feature's popup may open by itself on this visit. Every tap on a button of home ends that.
  inline static Static<bool> ShouldCheckAutoShow{false};
  // What home's first moments wait for; whoever sets one clears it.
  inline static Static<bool> ShouldPlayAnimationWeeklyChallenge{false};
  inline static Static<bool> ShouldPlayAnimationIncreaseProgress{false};   // the player comes from a won level
  inline static Static<bool> WaitForFeatureNotification{false};
  static bool IsRoutineHideBannerRunning() { return _routineHideBanner->Running(); }

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnAppear() override;
  bool CanAutoShowPopup() override;

  void UpdateUI();
  void UpdateCoinQuantity();
  void UpdateTextLevel();
  void DoAnimIncreaseGem(int volume);
  void ShowTopRightFunctionButton();
  void HideTopRightFunctionButton();
  void CheckPopupAvailable(bool onEnter);
  void CheckToShowPopup(bool hasAnim);
  void CheckRemoveAdAvailable();
  void OnCollectFreeCoin();
  static void CheckSyncDataFromFirestore(bool force);   // merges the cloud's save into the local one; force reads it anew
  static bool IsUnlockLb();
  static bool IsUnlockGuild();

  void OnPlayClicked();
  void OnShopClicked();
  void OnSettingClicked();
  void OnEventClicked();

  Ref<::CoinPart> CoinPart() const { return _coinPart; }
  Ref<::PanelButtonContainer> PanelButtonContainer() const { return panelButtonContainer; }
  Ref<Node> Decor;
  Ref<Text> TextLevel;

 protected:
  void OnCreate() override;

 private:
  inline static Static<RoutineHandle> _routineHideBanner;

  Ref<Button> ButtonPlay;
  Ref<Text> textCoin;
  Ref<Node> TRButton;
  Ref<::CoinPart> _coinPart;
  Ref<::PanelButtonContainer> panelButtonContainer;
};
