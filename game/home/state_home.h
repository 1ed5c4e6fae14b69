#pragma once

#include "engine/scene/scene.h"
#include "game/app/game_state.h"

class Button;
class Text;

// The full screen between levels.
class StateHome : public GameState {
  COMPONENT(StateHome, GameState)

 public:
  inline static Static<bool> ShouldCheckAutoShow{false};   // offers may open by themselves once the buttons are there

  static Ref<StateHome> Find() { return Scene::FindFirst<StateHome>(); }   // none while no home screen is loaded

  void OnCreate() override;
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

  void UpdateUI();
  void UpdateCoinQuantity();
  void UpdateTextLevel();
  void ShowTopRightFunctionButton();
  void HideTopRightFunctionButton();
  static void CheckSyncDataFromFirestore(bool) {}

  void OnPlayClicked();
  void OnShopClicked();
  void OnSettingClicked();
  void OnEventClicked();

  Ref<Node> Decor;

 private:
  Ref<Button> ButtonPlay;
  Ref<Text> TextLevel, textCoin;
  Ref<Node> TRButton;
};
