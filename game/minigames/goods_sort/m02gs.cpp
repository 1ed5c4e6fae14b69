/*
 * Takes the game through loading, pausing, reviving, ending and leaving. Load turns off the host's
 * light and calls Init, which reads the data, hooks the static signals and draws either the
 * tutorial or a normal shelf. PauseGame stops the finger and the clock for the pause button, for
 * OnEndGame and for the last closing box. isTargetReached and isEnded decide whether play may go
 * on, and ExitGame takes back the hooks and the light.
 */
#include "game/minigames/goods_sort/m02gs.h"

#include "engine/render/camera.h"
#include "engine/scene/assets.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/framework/mini_game_utilities.h"
#include "game/minigames/goods_sort/alert_manager.h"
#include "game/minigames/goods_sort/mission_popup_manager.h"
#include "game/minigames/goods_sort/tutorial_manager.h"

namespace MiniGames::M02GS {

DESCRIBE(M02GS, FIELDS(_camera, gameViewCanvas, tutorialManager, missionPopupManager, _objectHolder, roof, base, ground, contact, textLevel)
                    OPERATIONS(OnPauseButtonClicked))

namespace {

Ref<Node> FindInScene(const std::string& name) {
  for (const Ref<Node>& root : Scene::Roots())
    if (const Ref<Node> found = root->Name() == name ? root : root->TryFindBelow(name)) return found;
  return nullptr;
}

}   // namespace

void M02GS::Load(const ValueMap& map) {
  MiniGame::Load(map);
  DisableCameraAndLightInMainGame();
  gameViewCanvas->SetSortingOrder(_canvasSortOrder);
  MiniGameUtilities::SetGameId(2);
  Init(map);
}

// The host does the same with the camera.
void M02GS::DisableCameraAndLightInMainGame() {
  mainGameLight = FindInScene("Directional Light");
  if (mainGameLight) mainGameLight->SetActive(false);
}
void M02GS::EnableCameraAndLightInMainGame() {
  if (mainGameLight) mainGameLight->SetActive(true);
}

void M02GS::Init(const ValueMap&) {
  const auto data = _miniGameAssetData->CustomItem.As<GSObjectData>();
  gsObjectScaleTable = New<GSObjectScaleTable>(Assets::ReadFile(data->objectScaleData, {".csv"}).value_or(""));
  jsonFile = Assets::ReadFile("_M02GS/m02GSJSON", {".json"}).value_or("");
  shelf = GetTemplate("tam11");
  dirtAndSmokeEffect = GetTemplate("MatchEffect2");
  maskedCover = GetTemplate("MaskedCover");
  coverSheet = GetTemplate("CoverSheet");
  missionPopupManager->SetActive(true);
  // Draw adds one before it picks, so a new session starts with the category after the stored one.
  currentCollectionInd = GameData::GetCurrentCollectionInd();
  onSetState->Add(this, &M02GS::SetState);
  onHandleDroppingItemInCell->Add(this, &M02GS::HandleDroppingInCell);
  onSetEndGame->Add(this, &M02GS::OnEndGame);
  if (GameData::IsTheFirstTimePlayingGame()) {
    tutorialManager->SetActive(true);
    missionPopupManager->SetActive(false);
    // PrepareTutorial calls ShowShelf itself, once the goods are in place.
    return DrawTutorialGame();
  }
  DrawGame(false);
  ShowShelf();
}

void M02GS::PauseGame() {
  mouseState = State::disable;
  draggingElement = Dragging::none;
  angleToRotate = 0;
  if (carriedItem) {   // what was in the hand goes home
    float angle = 0;
    // Worked out first, because the exchange below empties carriedItem.
    const Vec3 home = GetOriginalPosInCell(carriedItem, angle);
    PlaceItemAtPosition(std::exchange(carriedItem, nullptr), home, angle);
  }
  if (const auto clock = *AlertManager::Instance) clock->PauseTimer();
}

void M02GS::OnPauseButtonClicked() {
  if (isTargetReached || isEnded) return;   // the last box closes: there is nothing left to hold
  PauseGame();
  Delegate()->IMiniGame_PauseGame();
}

void M02GS::ResumeGame() {
  MiniGame::ResumeGame();
  // While the last box closes, or after the end, the finger stays disabled and the clock stopped.
  if (isTargetReached || isEnded) return;
  mouseState = State::none;
  if (const auto clock = *AlertManager::Instance) clock->ContinueTimer();
}

void M02GS::ReviveGame() {
  MiniGame::ReviveGame();
  // Otherwise the next OnEndGame would return at once and the host would hear of no second result.
  isEnded = false;
  mouseState = State::none;
  if (const auto clock = *AlertManager::Instance) clock->StartTimer(static_cast<float>(levelDataManager->GetCurrentLevelData().timeLimit));
}

void M02GS::OnEndGame(bool win) {
  // The first result counts; later ones are dropped until a redraw or a revival clears the flag.
  if (std::exchange(isEnded, true)) return;
  PauseGame();
  // Stored before the host hears of the win, so a redraw it asks for already gets the next level.
  if (win) levelDataManager->SetToNextLevel();
  Delegate()->IMiniGame_EndGame(win);
}

void M02GS::ExitGame() {
  // Stops the closing routines first, so that none of them goes on to end a game that is being
  // left.
  ClearShelf();
  onSetState->Remove({this, &M02GS::SetState});
  onHandleDroppingItemInCell->Remove({this, &M02GS::HandleDroppingInCell});
  onSetEndGame->Remove({this, &M02GS::OnEndGame});
  EnableCameraAndLightInMainGame();
  MiniGame::ExitGame();
}

}   // namespace MiniGames::M02GS
