/*
 * Plays a gain of steps as badges that fly from a start position onto the rocket, and lets the
 * rocket hop at each hit and every few seconds in between. OnPlayFx waits for other animations,
 * StartAnim stores the amount, and the item animation of the base class leads to SpawnItems,
 * SpawnItem and one routine per badge. Badges come from a pool and go back to it after landing.
 * The badge component also shows the progress that a lost level puts at stake.
 */
#include "game/meta/space_mission/home/sm_home_btn_increase_fx_ctrl.h"

#include "engine/render/particles.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/core/asset_caching.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"

DESCRIBE(SM_HomeBtnIncreaseFxCtrl, FIELDS(triggerButtonIncreaseNum, btnRocket, startPosRect, fxParentRect, rocketParticle, smokeParticle, moveTime,
                                          rocketBtnYUpPos) OPERATIONS(OnPlayFx, StartAnim, OnResetFx))
DESCRIBE(SM_IncreaseBtnComp, FIELDS(ownImg, spriteList, ownRect, amountOriginPos, ownCvGroup, increaseAmountTMP))

// ---------------------------------------------------------------- the gain

void SM_HomeBtnIncreaseFxCtrl::OnPlayFx(int increaseAmount) {
  if (increaseAmount <= 0 || !IsActive()) return;
  // Raised before the routine starts, or its wait would end at once.
  WaitForAnotherAnim = true;
  StartRoutine(PlayWhenOthersAreDone(increaseAmount));
}
Routine SM_HomeBtnIncreaseFxCtrl::PlayWhenOthersAreDone(int increaseAmount) {
  co_await Until([] { return !WaitForAnotherAnim; });
  StartAnim(increaseAmount);
}

void SM_HomeBtnIncreaseFxCtrl::StartAnim(int increaseAmount) {
  if (increaseAmount <= 0 || !IsActive()) return;
  // GetValue hands out this number, so it has to be set before the animation starts.
  itemToAdd = increaseAmount;
  PlayItemAnimation();
}

void SM_HomeBtnIncreaseFxCtrl::PlayItemAnimation() {
  ItemAnimation::PlayItemAnimation();
  if (itemCount > 0) Later(0.5f, Action<>([this] { SpawnItems(); }));
}
void SM_HomeBtnIncreaseFxCtrl::SpawnItems() {
  for (int i = 0; i < itemCount; i++) SpawnItem(nullptr, i);
}

void SM_HomeBtnIncreaseFxCtrl::SpawnItem(Ref<Node>, int index) {
  // Asked again because the badges come half a second after the start, when the button may already
  // be hidden.
  if (!IsActive()) return;
  const Ref<Node> badge = GPoolManager::I()->Spawn(AssetCaching::Instance().Get<Node>(templatePath));
  if (!badge) return;
  // Stage ids count from 1 and the sprites from 0: stage 2 takes the sprite at index 1.
  badge->Get<SM_IncreaseBtnComp>()->SetupData(startPosRect, fxParentRect, SpaceMissionSyncToMain::GetCurrentStageId() - 1);
  // Parent and position set here replace those that SetupData has just given.
  badge->SetParent(GetNode());
  badge->SetPosition(startPosition->Position());
  badge->SetLocalScale(Vec3::All(0.3f));
  StartRoutine(RoutineItemAnimation(badge, nullptr, index));
}

Routine SM_HomeBtnIncreaseFxCtrl::RoutineItemAnimation(Ref<Node> item, Ref<Node>, int index) {
  Log::Info("tempItemToAdd: " + ToText(tempItemToAdd));
  const auto badge = item->Get<SM_IncreaseBtnComp>();
  badge->ShowAmount(Format("+{0}", tempItemToAdd));
  co_await tween::Scale(item, 2.3f, 0.1f);
  // Staggers the badges: index 0 waits 0.2 s, index 2 waits 0.4 s.
  co_await Seconds(0.2 + 0.1 * index);
  // Not awaited, so the badge shrinks while it flies.
  tween::Scale(item, 1.4f, 0.6f);
  co_await tween::Move(item, GetNode()->Position(), 0.5f).Ease(Ease::InBack, 2);
  triggerButtonIncreaseNum.Raise();
  StartMoveRocket();
  SpawnParticle(btnRocket->Position());
  PlaySoundHit();
  // The shrinking takes 0.6 s and the flight 0.5 s, so a tween is still running here. It must end
  // before the node returns to the pool, or it would go on scaling a badge already handed out
  // again.
  tween::Of(item).Kill();
  GPoolManager::I()->Despawn(item);
}

void SM_HomeBtnIncreaseFxCtrl::PlaySoundHit() { AudioSystem::playEffect("QBX_BoosterReceive_1", 0.5f); }

// ---------------------------------------------------------------- the rocket

void SM_HomeBtnIncreaseFxCtrl::OnEnable() { StartRoutine(FlyNowAndThen()); }
void SM_HomeBtnIncreaseFxCtrl::OnDisable() {
  ItemAnimation::OnDisable();
  // Hiding the button in mid-flight would otherwise leave the rocket off its place, with its fire
  // on.
  ResetRocket();
}
Routine SM_HomeBtnIncreaseFxCtrl::FlyNowAndThen() {
  co_await Seconds(0.5);
  while (true) {
    StartMoveRocket();
    co_await Seconds(5);
  }
}

void SM_HomeBtnIncreaseFxCtrl::StartMoveRocket() {
  _isDoingFx = true;
  // Taken once, before the first flight. A hit can restart the flight while the rocket is in the
  // air, and reading the position again then would shift its resting place.
  if (!_localRocketOriginPos) _localRocketOriginPos = btnRocket->LocalPosition();
  _rocketBtnSeq.Kill();
  Sequence flight;
  flight.Append(tween::MoveLocalAlong(btnRocket, tween::Axis::Y, rocketBtnYUpPos, moveTime).Ease(Ease::Linear));
  // With a moveTime of 1 the fire starts after 0.1 s. The whole flight then takes 1 + 0.2 + 1 =
  // 2.2 s and is over before the next one, 5 s later, unless a hit restarts it.
  flight.CallAt(moveTime * 0.1f, [this] {
    for (const auto& fire : {rocketParticle, smokeParticle}) {
      if (!fire) continue;
      fire->SetActive(true);
      fire->Clear();
      fire->Play();
    }
  });
  flight.Pause(0.2f);
  flight.Append(tween::MoveLocal(btnRocket, *_localRocketOriginPos, moveTime).Ease(Ease::InQuad));
  _rocketBtnSeq = flight.Play().Target(this).OnComplete([this] { ResetRocket(); });
}

// Serves the end of a flight as well as an interruption. The position is put back only if a flight
// has recorded it.
void SM_HomeBtnIncreaseFxCtrl::ResetRocket() {
  _isDoingFx = false;
  _rocketBtnSeq.Kill();
  if (_localRocketOriginPos) btnRocket->SetLocalPosition(*_localRocketOriginPos);
  for (const auto& fire : {rocketParticle, smokeParticle}) {
    if (!fire) continue;
    fire->Stop();
    fire->SetActive(false);
  }
}

void SM_HomeBtnIncreaseFxCtrl::OnResetFx() {
  if (!IsActive()) return;
  if (_increaseBtnComp) _increaseBtnComp->ResetFx(Action<>([this] { GPoolManager::I()->Despawn(_increaseBtnComp->GetNode()); }));
  // A flight under way is left to finish, since it resets the rocket itself.
  if (!_isDoingFx) ResetRocket();
}

// ---------------------------------------------------------------- the badge

void SM_IncreaseBtnComp::SetupData(Ref<Node> position, Ref<Node> parent, int spriteIndex) {
  GetNode()->SetParent(parent);
  GetNode()->SetPosition(position->Position());
  ownImg->SetSprite(spriteList.at(static_cast<size_t>(spriteIndex)));
}

void SM_IncreaseBtnComp::ShowAmount(const std::string& text) {
  if (!increaseAmountTMP) return;
  increaseAmountTMP->SetText(text);
  increaseAmountTMP->SetColour(Colour());
}

void SM_IncreaseBtnComp::ResetFx(const Action<>& callback) {
  // Running tweens go first; they would overwrite the values set below. The callback comes last
  // because it may give the node back to the pool.
  _seq.Kill();
  tween::OfAll(GetNode()).Kill();
  tween::OfAll(increaseAmountTMP->GetNode()).Kill();
  ownRect->SetLocalScale({1, 1, 1});
  ownCvGroup->SetAlpha(0);
  increaseAmountTMP->SetText("");
  increaseAmountTMP->GetNode()->SetPosition(amountOriginPos->Position());
  if (callback) callback();
}

void SM_IncreaseBtnComp::DoJumpAnim(Ref<Node> target, int increaseAmount, float fadeInDur, float jumpDur, Action<> callback) {
  increaseAmountTMP->SetText("+" + ToText(increaseAmount));
  // Read once: the badge jumps to where the target is now and doesn't follow it.
  const Vec3 to = target->Position();
  Sequence jump;
  jump.Append(tween::Scale(ownRect, 1.2f, 0.1f)).Append(tween::Scale(ownRect, 1, 0.1f));
  jump.Insert(0, tween::Fade(ownCvGroup, 1, fadeInDur));
  jump.Append(tween::Scale(ownRect, Vec3(1.1f, 0.5f, 1), jumpDur * 0.25f).Ease(Ease::Linear));
  jump.Append(tween::Along(ownRect, Path::Through({to + Vec3(60, 80, 0), to}), jumpDur).Ease(Ease::OutSine));
  jump.Join(tween::Scale(ownRect, 1, jumpDur * 0.5f).Ease(Ease::OutBack));
  // Called on landing, before the badge fades out. With a jumpDur of 0.4 and a fade-in of at most
  // 0.2 that is after 0.1 + 0.1 + 0.1 + 0.4 = 0.7 s.
  jump.Call([callback] {
    if (callback) callback();
  });
  jump.Append(tween::Fade(ownCvGroup, 0, 0.1f));
  _seq = jump.Play().Target(this);
}

// Any exception, such as the one at() throws for a stage without a sprite, is logged and counts as
// nothing to lose.
bool SM_IncreaseBtnComp::SetDataLose() try {
  if (!SpaceMissionSyncToMain::Exists()) return false;
  const int step = SpaceMissionSyncToMain::GetCurrentStep(), total = SpaceMissionSyncToMain::GetTotalStepInStage();
  // Before the first step and on a finished stage there is nothing to lose. Step 3 of 7 passes and
  // shows "3/7".
  if (step < 1 || step == total) return false;
  ownImg->SetSprite(spriteList.at(static_cast<size_t>(SpaceMissionSyncToMain::GetCurrentStageId() - 1)));
  increaseAmountTMP->SetText(Format("{0}/{1}", step, total));
  Log::Info("Updated text increaseAmountTMP to : " + increaseAmountTMP->GetText());
  return true;
} catch (const std::exception& problem) {
  Log::Error(std::string("Fail to update UI lose level space mission. Don't call it to early. Reason: ") + problem.what());
  return false;
}
