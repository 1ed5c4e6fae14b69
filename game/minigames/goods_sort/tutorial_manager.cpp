/*
 * Leads the player through three steps: carry an item to another box, swipe the shelf, and dismiss
 * the last panel. ActiveStepPanel shows a step and marks it as ready in isDoneCurrentStep, and
 * Release checks the player's answer and starts the next one. The item is carried here while M02GS
 * is disabled; M02GS is enabled for the swipe in step 2, disabled again for step 3 and released at
 * the end. Nothing reacts to the finger until InitTutorialData has set the item.
 */
#include "game/minigames/goods_sort/tutorial_manager.h"

#include "engine/device/input.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/tweens.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/goods_sort/alert_manager.h"
#include "game/minigames/goods_sort/m02gs.h"

namespace MiniGames::M02GS {

DESCRIBE(TutorialManager, FIELDS(handGesture, stepPanelArray, goalAndAlarmSection, mainCamera, secondCamera, overlayLight, topBarUI, transparentLayer,
                                 transparentLayerInStep1, onlooker))

namespace {
constexpr float kDark = 0.85f, kSwipe = 50;   // pixels
}

// Steps count from 1, the array from 0.
Ref<CanvasGroup> TutorialManager::Panel(int step) const { return stepPanelArray.at(static_cast<size_t>(step - 1))->Ensure<CanvasGroup>(); }

// ---------------------------------------------------------------- the steps

void TutorialManager::StartTutorial() {
  M02GS::onSetState->Raise(M02GS::State::disable);
  (*AlertManager::Instance)->PauseTimer();
}

void TutorialManager::InitTutorialData(const Ref<ShelfCell>& startCell, const Ref<ShelfCell>& endCell, const Ref<Node>& item, int sortingOrder) {
  // Both screen positions keep their depth in z, which lets FadeOutStep1 turn endPosition back
  // into a place in the world.
  startPosition = mainCamera->WorldToScreen(item->Position());
  // The last slot of the box, raised by the offset as PlaceItemAtPosition does it.
  endPosition = mainCamera->WorldToScreen(endCell->posOfItems[2] + Vec3(0, item->Get<DragAndDrop>()->BottomOffset, 0));
  tutorialItem = item;
  start = startCell;
  // Raycast goes through the second camera, while the hand's path is projected by the main one, so
  // both have to stand in the same spot.
  secondCamera->GetNode()->SetPosition(mainCamera->GetNode()->Position());
  secondCamera->SetActive(true);
  overlayLight->SetActive(true);
  transparentLayer->SetActive(true);
  transparentLayer->SetPlaneDistance(1);
  transparentLayerInStep1->SetAlpha(kDark);
  goalAndAlarmSection->SetOverrideSorting(true);
  goalAndAlarmSection->SetSortingOrder(sortingOrder);
  topBarUI->SetActive(false);
  onlooker->SetActive(false);
  topBarUI->Get<CanvasGroup>()->SetAlpha(0);
  Highlight(startCell);
  Highlight(endCell);
  StartRoutine(ActiveStepPanel(currentStep, 0));
}

Routine TutorialManager::ActiveStepPanel(int step, float waitTime) {
  // Cleared before the wait. The step's number has already gone up by then, and a release during
  // the pause must not count as the answer to a panel that isn't there yet.
  isDoneCurrentStep = false;
  if (waitTime > 0) co_await Seconds(waitTime);
  const Ref<CanvasGroup> panel = Panel(step);
  panel->SetActive(true);
  MiniGameAudioManager::PlaySound("Tutorial");
  if (step == 1) {
    CreateMovingHandGesture();
  } else {
    panel->SetAlpha(0);
    tween::Fade(panel, 1, 0.5f);
  }
  if (step == 2) {
    transparentLayer->SetPlaneDistance(std::abs(mainCamera->GetNode()->Position().z));   // behind the front of the shelf
    tween::Fade(transparentLayerInStep1, kDark, 0.5f);
    // The loop of step 1 may still be moving or fading the hand, which now gets a new parent and a
    // new path.
    tween::OfAll(movingHand).Kill();
    movingHand->SetParent(panel->GetNode());
    movingHand->SetActive(true);
    RecursiveDoMoveRect();
    // From here on M02GS turns the shelf itself, so the swipe has a visible effect.
    M02GS::onSetState->Raise(M02GS::State::none);
  } else if (step == 3) {
    topBarUI->SetActive(true);
    tween::Fade(topBarUI->Get<CanvasGroup>(), 1, 0.5f);
    M02GS::onSetState->Raise(M02GS::State::disable);
  }
  isDoneCurrentStep = true;
}

// Snaps the item to its goal at once and hands it over to M02GS after 0.3 seconds. The event fills
// slot 2, the one endPosition was taken from, and passes false because Release has already played
// the dropping sound.
Routine TutorialManager::FadeOutStep1(Ref<ShelfCell> cell) {
  const Vec3 rest = MiniGameObjectHelper::GetTemplateOriginEulerAngle(tutorialItem->Name());
  tutorialItem->SetPose(mainCamera->ScreenToWorld(endPosition), Quat::Euler({rest.x, rest.y + cell->rotOfItems[2] + 90, rest.z}));
  movingHand->SetActive(false);
  tween::Fade(Panel(1), 0, 0.5f);
  tween::Fade(transparentLayerInStep1, 0, 0.5f);
  co_await Seconds(0.3);
  M02GS::onHandleDroppingItemInCell->Raise(cell->GetNode(), cell, tutorialItem, 2, false);
}

void TutorialManager::FadeOutStep2() {
  movingHand->SetActive(false);
  tween::Fade(Panel(2), 0, 0.5f);
  tween::Fade(transparentLayerInStep1, 0, 0.5f);
  // The pause of 0.6 seconds outlasts the fade of 0.5, so the panels don't overlap.
  StartRoutine(ActiveStepPanel(++currentStep, 0.6f));
}

void TutorialManager::EndTutorial() {
  // A further release during the fade would otherwise end the tutorial and continue the clock a
  // second time.
  if (std::exchange(isEnding, true)) return;
  tween::Fade(Panel(3), 0, 0.5f).OnComplete([self = Ref<TutorialManager>(this)] {
    self->isTutorial = false;
    M02GS::onSetState->Raise(M02GS::State::none);
    (*AlertManager::Instance)->ContinueTimer();
    GameData::SetTheFirstTimePlayingGameFlag(1);
    self->goalAndAlarmSection->SetOverrideSorting(false);
    self->onlooker->SetActive(true);
    for (const Ref<Node>& done : {self->transparentLayer->GetNode(), self->secondCamera->GetNode(), self->overlayLight}) Destroy(done);
    self->SetActive(false);
  });
}

// ---------------------------------------------------------------- the finger

void TutorialManager::OnUpdate() {
  if (!isTutorial || !tutorialItem) return;
  if (Input::PointerWentDown()) Press();
  if (Input::PointerWentUp()) Release();
  if (!isDragging) return;
  // The same depth as in M02GS::CarryItem, one unit in front of the shelf.
  const float depth = std::abs(mainCamera->GetNode()->Position().z) - (M02GS::radius + 1);
  tutorialItem->SetPosition(mainCamera->ScreenToWorld(Vec3(Input::PointerPosition(), depth)));
}

void TutorialManager::Press() {
  // Recorded before the check, because the swipe of step 2 is measured from here too.
  clickedMousePos = Input::PointerPosition();
  if (currentStep != 1 || !isDoneCurrentStep || isDragging || RaycastItem() != tutorialItem) return;
  isDragging = true;
  originalPos = tutorialItem->Position();
  movingHand->SetActive(false);
  MiniGameAudioManager::PlaySound("Choosing sound");
}

void TutorialManager::Release() {
  const bool isShown = isDoneCurrentStep;
  // From 300 to 340 is no swipe, from 300 to 360 is one, in either direction.
  if (currentStep == 2 && isShown && std::abs(Input::PointerPosition().x - clickedMousePos.x) > kSwipe) return FadeOutStep2();
  if (std::exchange(isDragging, false)) {
    MiniGameAudioManager::PlaySound("Dropping sound");
    const Ref<Node> found = RaycastCell();
    const auto cell = found ? found->TryGetAbove<ShelfCell>() : nullptr;
    // A lit box other than the start is accepted. A miss puts the item back and brings the hand
    // out again, and the step stays open.
    if (!CheckDroppingInCorrectPos(cell)) {
      tutorialItem->SetPosition(originalPos);
      movingHand->SetActive(true);
      return;
    }
    // M02GS looks for boxes and goods on their own layers, so both boxes leave the overlay. The
    // carried item is still recorded in start and gets its layer back with the second call.
    PutBackOnGameLayers(cell);
    PutBackOnGameLayers(start);
    StartRoutine(FadeOutStep1(cell));
    StartRoutine(ActiveStepPanel(++currentStep, 1.8f));
    return;
  }
  if (currentStep == 3 && isShown) EndTutorial();
}

// Boxes and goods share the overlay layer and are told apart by the collider's name. The first hit
// of the wanted sort counts, so a box can be found behind the item held in front of it.
Ref<Node> TutorialManager::Raycast(bool wantsCell) const {
  const Ray ray = secondCamera->ScreenRay(Input::PointerPosition());
  for (const Physics::RayHit& hit : Physics::RaycastAll(ray.from, ray.direction, 300, Physics::LayerMask("overlay")))
    if (Contains(hit.collider->Name(), "tam11(Clone)") == wantsCell) return hit.collider->GetNode();
  return nullptr;
}

void TutorialManager::Highlight(const Ref<ShelfCell>& cell) { cell->GetNode()->SetLayerOfAll(LayerOf("overlay")); }

void TutorialManager::PutBackOnGameLayers(const Ref<ShelfCell>& cell) {
  // The box comes first: its goods hang below it, and the other way round they would end up on the
  // box's layer.
  cell->GetNode()->SetLayerOfAll(LayerOf("MiniGame"));
  for (const Ref<Node>& item : cell->itemsInCell)
    if (item) item->SetLayerOfAll(LayerOf("MiniGameTouch"));
}

// ---------------------------------------------------------------- the hand

void TutorialManager::CreateMovingHandGesture() {
  movingHand = Clone(handGesture, Panel(1)->GetNode());
  movingHand->SetActive(true);
  RecursiveDoMove();
}

// Each pass takes 1.2 seconds to move and 0.8 to fade, and its end starts the next. The loop stops
// by itself when the step has gone up.
void TutorialManager::RecursiveDoMove() {
  if (!movingHand || currentStep > 1) return;
  movingHand->SetPosition({startPosition.x, startPosition.y});
  const auto picture = movingHand->Get<Image>();
  picture->SetAlpha(1);
  tween::Move(movingHand, {endPosition.x, endPosition.y}, 1.2f).OnComplete([self = Ref<TutorialManager>(this), picture] {
    tween::Fade(picture, 0, 0.8f).OnComplete([self] {
      if (self) self->RecursiveDoMove();
    });
  });
}

void TutorialManager::RecursiveDoMoveRect() {
  if (!movingHand) return;
  // This loop is the hand's last use, so the first pass that begins after step 2 removes it.
  if (currentStep > 2) return Destroy(movingHand);
  movingHand->SetAnchoredPosition({-150, 0});
  const auto picture = movingHand->Get<Image>();
  picture->SetAlpha(1);
  tween::MoveAnchoredAlong(movingHand, tween::Axis::X, 150, 1.2f).OnComplete([self = Ref<TutorialManager>(this), picture] {
    tween::Fade(picture, 0, 0.8f).OnComplete([self] {
      if (self) self->RecursiveDoMoveRect();
    });
  });
}

}   // namespace MiniGames::M02GS
