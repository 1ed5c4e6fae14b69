/*
 * Fills and shows the invitation to a stage, and runs the rocket animation that goes with it. The
 * two components don't call each other: the first switches a scene node on and off, the second
 * starts its flights when it is enabled and stops them when it is disabled. Each flight begins by
 * putting its rocket back, so the rounds of the loop start alike.
 */
#include "game/meta/space_mission/popups/sm_start_pnl_ctrl.h"

#include "engine/render/particles.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/meta/space_mission/hooks/sound_manager.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(SM_StartPnlCtrl, FIELDS(stageTitleTMP, descriptionTMP, uiComp, stageBgImg, stateImgList) OPERATIONS(OnExitStartPnl))
DESCRIBE(RocketComponent, FIELDS(rocketRect, startPosRect, midPosRect, desPosRect, easeMoving, easeRotating, moveTime, delayMoving, rotationDuration,
                                 rotationDelay, startScaleValue, endScaleValue, originRotateVector, rocketRotateVector))
DESCRIBE(SM_StartPnlAnim, FIELDS(starFx, stageStartPnlList, rocketComponentList))

void SM_StartPnlCtrl::OnOpenStartPnl(const std::string& title, int stageIndex) {
  if (SpaceMissionPlugin::SoundManager::Exists()) SpaceMissionPlugin::SoundManager::I()->startPopupSound.Raise();
  stageTitleTMP->SetText(title);
  // Stage 0 would wrap to a huge index here, fail the size check and leave the picture as it was.
  const auto stage = static_cast<size_t>(stageIndex - 1);
  if (stage < stateImgList.size()) stageBgImg->SetSprite(stateImgList[stage]);
  const char* const planet = stageIndex == 1 ? "Moon" : stageIndex == 2 ? "Mars" : "Saturn";
  descriptionTMP->SetText(std::string("Start the Space Mission - ") + planet + " to win amazing rewards and move on to the next mission!");
  uiComp.sceneObject->SetActive(true);
}
void SM_StartPnlCtrl::OnExitStartPnl() { uiComp.sceneObject->SetActive(false); }
bool SM_StartPnlCtrl::IsActivePnl() const { return uiComp.sceneObject->IsActive(); }

void SM_StartPnlAnim::OnEnable() {
  // OnDisable leaves the stage panel on, so the one from the last opening is hidden here first.
  for (const auto& panel : stageStartPnlList) panel->SetActive(false);
  for (const auto& rocket : rocketComponentList) Reset(rocket);
  const auto stage = static_cast<size_t>(SpaceMissionManager::I()->GetStageManager()->StageIndex());
  if (stage < stageStartPnlList.size()) stageStartPnlList[stage]->SetActive(true);
  if (rocketComponentList.size() < 2) return;
  // Six rockets and stage 1 give 2, so rockets 2 and 3 fly; with only four, stage 2 falls back to
  // 0 and 1.
  const size_t first = 2 * stage + 1 < rocketComponentList.size() ? 2 * stage : 0;   // stages without rockets of their own share these
  _seq = Fly(rocketComponentList[first]);
  _seq2 = Fly(rocketComponentList[first + 1]);
}

void SM_StartPnlAnim::OnDisable() {
  // The flights loop without end, so they have to be killed before the rockets are put back, or
  // they would move them again.
  _seq.Kill();
  _seq2.Kill();
  if (starFx) starFx->Clear();
  for (const auto& rocket : rocketComponentList) Reset(rocket);
}

void SM_StartPnlAnim::Reset(const RocketComponent& rocket) {
  rocket.rocketRect->SetActive(false);
  tween::Of(rocket.rocketRect).Kill();
  rocket.rocketRect->SetLocalPosition(rocket.startPosRect->LocalPosition());
  rocket.rocketRect->SetLocalScale(Vec3::All(rocket.startScaleValue));
  rocket.rocketRect->SetLocalAngles(rocket.originRotateVector);
}

Tween SM_StartPnlAnim::Fly(const RocketComponent& r) {
  const Ref<Node> rocket = r.rocketRect;
  Sequence flight;
  // The lambda holds its own copy of the record, because it runs again in later rounds, long after
  // this call has returned.
  flight.Call([r] { Reset(r); });
  flight.Insert(r.delayMoving,
                tween::Along(rocket, Path::Through({r.midPosRect->LocalPosition(), r.desPosRect->LocalPosition()}).In(Path::Space::Local), r.moveTime)
                    .Ease(r.easeMoving)
                    .OnStart([rocket] { rocket->SetActive(true); }));
  flight.Insert(r.delayMoving, tween::Scale(rocket, r.endScaleValue, r.moveTime));
  flight.Insert(r.rotationDelay, tween::TurnLocal(rocket, r.rocketRotateVector, r.rotationDuration).Ease(r.easeRotating));
  return flight.Play().Loops(-1).Target(this);
}
