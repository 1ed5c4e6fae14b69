/*
 * Moves the decoration of the offer's screens and home buttons, starting tweens when a component
 * is enabled and ending them when it is disabled. The loops written out here kill their tween
 * before they restore a value, since a live one would overwrite it. The two screen backgrounds
 * first shrink their parts to nothing, then grow them in stages, where the end of one stage starts
 * the next along with sounds and loops.
 */
#include "game/offers/endless_offer/row/screen_effects.h"

#include "engine/ui/tweens.h"
#include "game/app/effects/motion_loops.h"
#include "game/offers/endless_offer/hooks/endless_offer_sync_to_main.h"

DESCRIBE(BgBackLightRotate, FIELDS(rect, rotateToRight, rotateDurationTimePerRound))
DESCRIBE(BgBlinkLightFadeFx, FIELDS(lightCanvasGroup))
DESCRIBE(BgTitleFx, FIELDS(titleRect, ribbonRect, upDownDurationTime))
DESCRIBE(BackgroundFxController, FIELDS(backLightList, blinkLightFxList, titleFxList))
DESCRIBE(SixSlotHomeBtnTriggerFx, FIELDS(planetRotateFx, astronautLoopYFx, titleJumpFx))
DESCRIBE(ThreeSlotHomeBtnTriggerFx, FIELDS(rudderRotateFx, jumpLoopYFx))
DESCRIBE(SixSlotBgFx, FIELDS(rotateLoopByAngleFx, titleComponentsRect, astronautRect, planetRect, foreTopCompJumpFx))
DESCRIBE(ThreeSlotBgFx,
         FIELDS(titleComponentsRect, backLightRect, backLeafRect, fontLeafRect, backlightFx, rudderFx, rotateLoopByAngleFx, foreTopCompJumpFx))

// ---------------------------------------------------------------- loops

void BgBackLightRotate::InitAnim() {
  // A full turn at even speed ends at the angle where it began, so the repeats join without a
  // visible jump.
  tween::TurnBy(rect, {0, 0, rotateToRight ? -360.0f : 360.0f}, rotateDurationTimePerRound).Ease(Ease::Linear).Loops(-1);
}
void BgBackLightRotate::ResetAnim() {
  tween::Of(rect).Kill();
  rect->SetLocalAngles({});
}

void BgBlinkLightFadeFx::Init() {
  // The fade takes 3.5 seconds one way, so 7 to brighten and dim again. ResetAnim leaves alpha at
  // 0, from where the next run starts.
  for (const auto& light : lightCanvasGroup) tween::Fade(light, 1, 3.5f).Ease(Ease::Linear).Loops(-1, LoopKind::Yoyo);
}
void BgBlinkLightFadeFx::ResetAnim() {
  for (const auto& light : lightCanvasGroup) {
    tween::Of(light).Kill();
    light->SetAlpha(0);
  }
}

void BgTitleFx::InitEffect() {
  // Read before the tweens move the nodes. ResetAnim puts them back here, so a later start reads
  // the same places and the motion does not creep away. A title resting at y 100 swings between
  // 100 and 115, a ribbon at 100 between 100 and 85.
  titleOriginRectPos = titleRect->LocalPosition();
  ribbonOriginRectPos = ribbonRect->LocalPosition();
  const auto loop = [](TweenMaker&& motion) { std::move(motion).Ease(Ease::Linear).Loops(-1, LoopKind::Yoyo); };
  loop(tween::MoveLocalAlong(titleRect, tween::Axis::Y, titleOriginRectPos->y + 15, upDownDurationTime));
  loop(tween::MoveLocalAlong(ribbonRect, tween::Axis::Y, ribbonOriginRectPos->y - 15, upDownDurationTime));
  loop(tween::Scale(ribbonRect, 1.05f, upDownDurationTime));
}
void BgTitleFx::ResetAnim() {
  tween::Of(titleRect).Kill();
  tween::Of(ribbonRect).Kill();
  if (titleOriginRectPos) titleRect->SetLocalPosition(*titleOriginRectPos);
  if (ribbonOriginRectPos) ribbonRect->SetLocalPosition(*ribbonOriginRectPos);
}

void BackgroundFxController::OnEnable() {
  for (const auto& beam : backLightList) beam->InitAnim();
  if (blinkLightFxList) blinkLightFxList->Init();
  if (titleFxList) titleFxList->InitEffect();
}
void BackgroundFxController::OnDisable() {
  for (const auto& beam : backLightList) beam->ResetAnim();
  if (blinkLightFxList) blinkLightFxList->ResetAnim();
  if (titleFxList) titleFxList->ResetAnim();
}

// ---------------------------------------------------------------- home buttons

void SixSlotHomeBtnTriggerFx::OnEnable() {
  planetRotateFx->InitAnim();
  astronautLoopYFx->InitAnim();
  titleJumpFx->InitAnim();
}
void SixSlotHomeBtnTriggerFx::OnDisable() {
  planetRotateFx->ResetAnim();
  astronautLoopYFx->ResetAnim();
  titleJumpFx->ResetAnim();
}
void ThreeSlotHomeBtnTriggerFx::OnEnable() {
  rudderRotateFx->InitAnim();
  jumpLoopYFx->InitAnim();
}
void ThreeSlotHomeBtnTriggerFx::OnDisable() {
  rudderRotateFx->ResetAnim();
  jumpLoopYFx->ResetAnim();
}

// ---------------------------------------------------------------- the screen

namespace {

void Hide(std::initializer_list<Ref<Node>> all) {
  for (const auto& node : all) {
    // An arrival still under way would scale the node up again.
    tween::Of(node).Kill();
    node->SetLocalScale({0, 0, 0});
  }
}

// OutBack runs a little past full size before it settles. The maker is returned so that the caller
// can add what follows.
TweenMaker Arrive(const Ref<Node>& node, float seconds) { return tween::Scale(node, 1.0f, seconds).Ease(Ease::OutBack); }

}   // namespace

void SixSlotBgFx::OnEnable() {
  Hide({titleComponentsRect, astronautRect, planetRect});
  EndlessOfferSyncToMain::PlayTitleOutSound(1, 0.1f);
  // Title, planet and astronaut take 0.2 seconds each, so the last one stands after about 0.6,
  // while the loops already run from 0.2.
  Arrive(titleComponentsRect, 0.2f).OnComplete([this] {
    EndlessOfferSyncToMain::PlayTitleLeafSound(1, 0);
    foreTopCompJumpFx->InitAnim();
    for (const auto& loop : rotateLoopByAngleFx) loop->InitAnim();
    Arrive(planetRect, 0.2f).OnComplete([this] {
      EndlessOfferSyncToMain::PlayTitleLeafSound(1, 0);
      Arrive(astronautRect, 0.2f);
    });
  });
}
void SixSlotBgFx::OnDisable() {
  // Disabling may come before the title has arrived, so these resets must also work on loops that
  // were not started.
  for (const auto& loop : rotateLoopByAngleFx) loop->ResetAnim();
  foreTopCompJumpFx->ResetAnim();
  Hide({titleComponentsRect, astronautRect, planetRect});
}

void ThreeSlotBgFx::OnEnable() {
  Hide({titleComponentsRect, backLightRect, backLeafRect, fontLeafRect});
  EndlessOfferSyncToMain::PlayTitleOutSound(1, 0.1f);
  Arrive(titleComponentsRect, 0.2f).OnComplete([this] {
    EndlessOfferSyncToMain::PlayTitleLeafSound(1, 0);
    Arrive(backLeafRect, 0.3f);
    Arrive(fontLeafRect, 0.35f);
    foreTopCompJumpFx->InitAnim();
    rudderFx->InitAnim();
    // The leaves and the light grow side by side. The beams begin to turn when the light is full,
    // about 0.5 seconds after the start.
    Arrive(backLightRect, 0.3f).OnComplete([this] {
      backlightFx->InitAnim();
      for (const auto& loop : rotateLoopByAngleFx) loop->InitAnim();
    });
  });
}
void ThreeSlotBgFx::OnDisable() {
  for (const auto& loop : rotateLoopByAngleFx) loop->ResetAnim();
  foreTopCompJumpFx->ResetAnim();
  rudderFx->ResetAnim();
  backlightFx->ResetAnim();
  Hide({titleComponentsRect, backLightRect, backLeafRect, fontLeafRect});
}
