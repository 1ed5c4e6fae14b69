#include "game/home/state_home.h"

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "engine/ui/tweens.h"
#include "game/app/effects/coin_part.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/home/auto_show_popup_handler.h"
#include "game/home/panel_button_container.h"
#include "game/player/game_data.h"

DESCRIBE(StateHome, FIELDS(Decor, ButtonPlay, TextLevel, textCoin, TRButton, _coinPart, panelButtonContainer)
                        OPERATIONS(OnPlayClicked, OnShopClicked, OnSettingClicked, OnEventClicked))

void StateHome::OnCreate() {
  GameState::OnCreate();
  GameData::OnCoinChanged->Add(this, &StateHome::UpdateCoinQuantity);
  GameData::OnLevelChanged->Add(this, &StateHome::UpdateTextLevel);
}

void StateHome::OnEnter(bool isAnim) {
  GameState::OnEnter(isAnim);
  if (_canvasGroup) {
    tween::Of(_canvasGroup).Kill();
    _canvasGroup->SetAlpha(1);
  }
  if (Decor) Decor->SetActive(true);
  UpdateUI();
  if (!ButtonPlay) return;
  ButtonPlay->SetInteractable(false);   // a tap meant for the screen before must not start a level
  tween::Call(0.5f, [play = ButtonPlay] {
    if (play) play->SetInteractable(true);
  });
}

void StateHome::OnExit(bool) {
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut);
  if (Decor) Decor->SetActive(false);
  StateStatus = ::StateStatus::DidExit;
}
void StateHome::OnAppear() { GameState::OnAppear(); }
bool StateHome::CanAutoShowPopup() { return GameState::CanAutoShowPopup(); }

void StateHome::UpdateUI() {
  UpdateCoinQuantity();
  UpdateTextLevel();
}
void StateHome::UpdateCoinQuantity() {
  if (_coinPart) _coinPart->UpdateCoinText();
  if (textCoin) textCoin->SetText(GameData::GetCoin());
}
void StateHome::UpdateTextLevel() {
  if (TextLevel) TextLevel->SetText(Format("LEVEL {0}", GameData::GetCurrentLevel() + 1));
}
void StateHome::DoAnimIncreaseGem(int volume) {
  if (_coinPart) _coinPart->DoAnimIncreaseGem(volume);
}
void StateHome::CheckPopupAvailable(bool onEnter) { AutoShowPopupHandler::CheckPopupAvailable(onEnter); }
void StateHome::CheckToShowPopup(bool hasAnim) { AutoShowPopupHandler::CheckToShowPopup(hasAnim); }
void StateHome::CheckRemoveAdAvailable() { AutoShowPopupHandler::CheckRemoveAdAvailable(); }
void StateHome::OnCollectFreeCoin() {}
void StateHome::CheckSyncDataFromFirestore(bool) {}
bool StateHome::IsUnlockLb() { return false; }
bool StateHome::IsUnlockGuild() { return false; }

void StateHome::ShowTopRightFunctionButton() {
  if (TRButton) TRButton->SetActive(true);
}
void StateHome::HideTopRightFunctionButton() {
  if (TRButton) TRButton->SetActive(false);
}

void StateHome::OnPlayClicked() {
  const Ref<StateManager> navigator = StateManager::I();
  if (navigator->IsBusy()) return;
  if (GameData::GetCurrentLevel() > 0 && !GameData::HasSaveGame())
    navigator->LoadPopup("StateBoosterSelect");
  else
    navigator->LoadState("Game");
}
void StateHome::OnShopClicked() { StateManager::I()->LoadPopup("Shop"); }
void StateHome::OnSettingClicked() { StateManager::I()->LoadPopup("Setting"); }
void StateHome::OnEventClicked() { StateManager::I()->LoadPopup("StateEventOffer"); }
