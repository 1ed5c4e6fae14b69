/*
 * Runs the small visual parts of the race: the flames and sway of rockets, the unfolding journey
 * map, the winner's particles, the look of a stage and the text of a lost race. What depends on
 * the stage asks the manager for its index in OnEnable, so a new stage shows at the next enable.
 */
#include "game/meta/space_mission/space_mission_effects.h"

#include "engine/render/model_renderer.h"
#include "engine/render/particles.h"
#include "engine/time/tween.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/meta/space_mission/race/moving_manager.h"
#include "game/meta/space_mission/race/racer_controller.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(RacerMovingFxController, FIELDS(nitroFxList, smokeFx, racerImg, _ownRacerCtrl, swingRadius, swingTime) OPERATIONS(PlaySmokeFx))
DESCRIBE(FX_JourneyMapOpen, FIELDS(ownSceneObject, animComponentRectList, animZoomDuration, animStepDelay) OPERATIONS(OnEnter, OnExit, OnResetAnim))
DESCRIBE(FX_WinningParticle, FIELDS(winningParticle, startFxPosition) OPERATIONS(OnPlayFx, OnResetFxParam))
DESCRIBE(CloseActionByOutsideScreenTouch, FIELDS(actionAfterClickList, isIgnoreClick))
DESCRIBE(SM_StageLook, FIELDS(planet, sky, planets, skies))
DESCRIBE(SM_LosePnl, FIELDS(text, face))
DESCRIBE(SM_Screen, FIELDS(onBack))

void RacerMovingFxController::OnEnable() {
  const Ref<Node> rocket = racerImg->GetNode();
  // Ends the sway of an earlier enable and puts x back to 0, since that tween loops without end
  // and would pull on the same node as the new one.
  tween::Of(rocket).Kill();
  Vec3 place = rocket->LocalPosition();
  rocket->SetLocalPosition({0, place.y, place.z});
  // A stage past the end of the list takes the last flame: with three flames, index 5 gives min(5,
  // 2) = 2.
  const auto stage = std::min(static_cast<size_t>(SpaceMissionManager::I()->GetStageManager()->StageIndex()), nitroFxList.size() - 1);
  for (size_t i = 0; i < nitroFxList.size(); i++) {
    nitroFxList[i]->Clear();
    nitroFxList[i]->SetActive(i == stage);
    if (i == stage) nitroFxList[i]->Play();
  }
  // One loop is one way, hence half of swingTime: by default 0.5 s out to x = 2 and 0.5 s back.
  // The random delay keeps the rockets from swaying in step.
  tween::MoveLocalAlong(rocket, tween::Axis::X, swingRadius, swingTime * 0.5f)
      .Ease(Ease::InOutSine)
      .Delay(LooksRandom().Range(0.0f, 1.2f))
      .Loops(-1, LoopKind::Yoyo);
}
void RacerMovingFxController::PlaySmokeFx() {
  if (_ownRacerCtrl->IsNeedMoving && smokeFx) smokeFx->Play();
}

void FX_JourneyMapOpen::OnResetAnim() {
  for (const auto& part : animComponentRectList) {
    tween::Of(part).Kill();
    part->SetLocalScale({0, 0, 0});
  }
}
void FX_JourneyMapOpen::OnEnter() {
  ownSceneObject->SetActive(true);
  OnResetAnim();
  SetShield(true);
  StartRoutine(Open());
}
void FX_JourneyMapOpen::SetShield(bool isUp) {
  // exchange stores the new state and returns the old one, so a repeated call does nothing. This
  // keeps the enable and disable calls paired, even when OnDisable follows a shield that Open has
  // already lowered.
  if (std::exchange(isShieldUp, isUp) == isUp) return;
  isUp ? StateManager::I()->EnableShield() : StateManager::I()->DisableShield();
}
Routine FX_JourneyMapOpen::Open() {
  // The parts share the duration, and max avoids a division by zero for an empty list. With 3 s
  // and 10 parts each zooms for 0.3 s, yet the next one starts after 0.02 s, so they overlap.
  const float each = animZoomDuration / static_cast<float>(std::max<size_t>(animComponentRectList.size(), 1));
  for (const auto& part : animComponentRectList) {
    tween::Scale(part, 1, each).Ease(Ease::OutBack);
    co_await Seconds(animStepDelay);
  }
  SetShield(false);
}
void FX_JourneyMapOpen::OnExit() {
  OnResetAnim();
  ownSceneObject->SetActive(false);
}

void FX_WinningParticle::OnPlayFx() {
  if (std::exchange(_isPlayedAnim, true)) return;
  winningParticle->GetNode()->SetPosition(startFxPosition->Position());
  winningParticle->Play();
}

void CloseActionByOutsideScreenTouch::OnPointerClick(const PointerEvent&) {
  if (!isIgnoreClick) actionAfterClickList.Raise();
}

void SM_StageLook::OnEnable() {
  const auto stage = static_cast<size_t>(SpaceMissionManager::I()->GetStageManager()->StageIndex());
  // A stage without a planet makes at throw, while a missing sky or colour is just passed over.
  planet->SetModel(planets.at(stage));
  if (sky && stage < skies.size()) sky->SetColour(skies[stage]);
}

void SM_LosePnl::OnEnable() {
  const auto first = MovingManager::I()->RacerRankList().First();
  const auto manager = SpaceMissionManager::I();
  const std::string planet = manager->StageNameList().at(static_cast<size_t>(manager->GetStageManager()->StageIndex()));
  // The Moon alone takes an article, and the name in the list must be spelt exactly so: "on the
  // Moon", but "on Mars".
  text->SetText(first->Username + " was first on " + (planet == "Moon" ? "the " : "") + planet +
                ". The next race begins at once: you can still win the chest!");
  face->SetSprite(first->Avatar());
}
