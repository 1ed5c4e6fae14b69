/*
 * Shows the level's goal and holds the game until it is closed. OpenPopup disables the finger and
 * pauses the clock, and ClosePopup undoes both once its fade has ended, so each opening needs its
 * closing. The cheat control beside it ends the game by raising the same kind of event.
 */
#include "game/minigames/goods_sort/mission_popup_manager.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/goods_sort/alert_manager.h"
#include "game/minigames/goods_sort/m02gs.h"

namespace MiniGames::M02GS {

DESCRIBE(MissionPopupManager, FIELDS(missionText, titleText, closeButton, levelMission, canvasGroup) OPERATIONS(ClosePopupManually))
DESCRIBE(CheatGameController, OPERATIONS(FinishGame))

void CheatGameController::FinishGame() { M02GS::onSetEndGame->Raise(true); }

void MissionPopupManager::OnCreate() {
  // The first popup keeps the place in Instance, and a later one destroys itself before it touches
  // anything.
  if (*Instance && *Instance != Ref<MissionPopupManager>(this)) return Destroy(Ref<Component>(this));
  Instance = Ref<MissionPopupManager>(this);
  originPos = levelMission->Position();
}

void MissionPopupManager::OpenPopup(int boxes) {
  // The node is active during the half second of delay, so it stays transparent until the tween
  // starts. The button waits for the tween's end.
  canvasGroup->SetAlpha(0);
  closeButton->SetInteractable(false);
  SetActive(true);
  M02GS::onSetState->Raise(M02GS::State::disable);
  (*AlertManager::Instance)->PauseTimer();
  SetMissionPopupText(Format("Collect {0} boxes", boxes));
  titleText->SetText(Format("LEVEL {0}", GameData::GetCurrentLevel()));
  levelMission->SetLocalScale(Vec3::All(0.9f));
  tween::Scale(levelMission, 1, 0.2f)
      .Delay(0.5f)
      .OnStart([self = Ref<MissionPopupManager>(this)] {
        MiniGameAudioManager::PlaySound("Tutorial");
        self->canvasGroup->SetAlpha(1);
      })
      .OnComplete([self = Ref<MissionPopupManager>(this)] { self->closeButton->SetInteractable(true); });
}

void MissionPopupManager::ClosePopupManually() {
  // Disabled before the fade, so a second tap can't start another close and continue the clock
  // twice.
  closeButton->SetInteractable(false);
  if (IsActive()) ClosePopup();
}

void MissionPopupManager::ClosePopup() {
  tween::Scale(levelMission, 0.9f, 0.1f);
  tween::Fade(canvasGroup, 0, 0.1f).OnComplete([self = Ref<MissionPopupManager>(this)] {
    self->SetActive(false);
    (*AlertManager::Instance)->ContinueTimer();
    M02GS::onSetState->Raise(M02GS::State::none);
    self->canvasGroup->SetAlpha(1);
  });
}

void MissionPopupManager::SetMissionPopupText(const std::string& text) { missionText->SetText(text); }

}   // namespace MiniGames::M02GS
