/*
 * Counts triples made in a row and lets a ring drain to show how long the row still holds.
 * IncreaseCombo refills the ring, may throw boosters on the board and starts a drain whose end
 * calls ResetCombo, so the tween itself is the timer of the row. Ring and text tweens share one
 * id, by which the static calls pause and resume them; the delayed resume has an id of its own.
 * Whatever starts a new course kills the old tweens first, or an old drain could end the new row.
 */
#include "game/board/counters/combo_bar.h"

#include "engine/render/particles.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_launch.h"
#include "game/board/box_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/core/constant.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

DESCRIBE(ComboBar, FIELDS(ComboText, LockPart, HotPart, ComboProgressFillIMG, SpawnBoosterParticle, SpawnBoosterParticleC, updatePosition))

namespace {

const std::string kTweenID = "ComboBar", kDelayTweenID = "ComboBarDelay";
constexpr float kFull = 0, kEmpty = 360;
constexpr int kFirstReward = 5;

// The higher the combo, the less time for the next triple: 10 seconds at x1, 6 at x5, 4 at x9 and
// 3.5 from x10 on.
float DrainSeconds(int combo) {
  constexpr float kSeconds[] = {10, 9, 8, 7, 6, 5.5f, 5, 4.5f, 4};   // of x1 to x9
  return combo >= 1 && combo <= 9 ? kSeconds[combo - 1] : 3.5f;
}

// Multiples of five earn up to 15, after that only multiples of ten: 5, 10, 15, 20, 30, but not
// 25.
bool CanEarn(int combo) { return combo % (combo > 15 ? 10 : 5) == 0; }

}   // namespace

void ComboBar::OnCreate() {
  const Ref<Node>& node = GetNode();
  originScale = originScaleForDevice = node->LocalScale();
  originPosition = {-3.97f, node->Position().y, node->Position().z};
}

// ---------------------------------------------------------------- the row

void ComboBar::ResetCombo(bool onStartNewlevel) {
  // Only a new level makes the first reward available again; a row that merely runs out leaves the
  // flag as it is.
  if (onStartNewlevel) {
    comboRewardFlag = kFirstReward;
    _currentLevel = GameData::GetCurrentLevel() + 1;
  }
  tween::WithId(kTweenID).Kill();
  SetArc(kEmpty);
  ShowCombo(comboIndex = 1);
}

void ComboBar::IncreaseCombo() {
  ShowCombo(++comboIndex);
  tween::WithId(kTweenID).Kill();
  // A resume that is still waiting belongs to the course before and must not start the new one
  // behind a popup.
  tween::WithId(kDelayTweenID).Kill();
  ComboText->GetNode()->SetLocalScale(Vec3::All(1.3f));
  tween::Scale(ComboText, 1, 0.1f).Id(kTweenID);

  const int firstLevel = FirebaseRemoteConfigMgr::BoosterByComboStreak;
  // A configured level of zero or less switches the rewards off; otherwise they start at that
  // level, once the tutorial for them has been shown.
  if (firstLevel > 0 && _currentLevel >= firstLevel && TutorialData::DidShow(TutorialItem::ComboBooster)) TryReward();
  if (comboIndex % 5 == 0 && comboIndex <= 20) GameEventLog::TrackComboStreak(comboIndex);

  const auto arcTo = [this](float degrees, float seconds) {
    return tween::Value(
               this, [this] { return Arc(); }, [this](float arc) { SetArc(arc); }, degrees, seconds)
        .Id(kTweenID)
        .Ease(Ease::Linear);
  };
  arcTo(kFull, 0.1f);
  // Draining waits for the 0.1 seconds of refilling, as both write the same arc. When the ring is
  // empty the row is over and the count goes back to x1.
  arcTo(kEmpty, DrainSeconds(comboIndex)).Delay(0.1f).OnComplete([this] { ResetCombo(false); });
  // The tweens just made would run on behind an open popup, so they are paused at once and wait
  // for a resume.
  if (StateManager::I()->AnyShowingPopup()) PauseComboBar();
}

void ComboBar::OnLevelComplete() {
  tween::WithId(kDelayTweenID).Kill();
  // The drain must go first: its end would reset the combo in the middle of the closing animation.
  tween::WithId(kTweenID).Kill();
  tween::Value(
      this, [this] { return Arc(); }, [this](float arc) { SetArc(arc); }, kEmpty, 0.3f)
      .Delay(0.3f)
      .Id(kTweenID);
  // Only the shown number runs down, rounded to whole steps; comboIndex keeps its value until the
  // next reset.
  tween::Number(static_cast<float>(comboIndex), 1, 0.3f, [this](float combo) { ShowCombo(static_cast<int>(std::round(combo))); })
      .Target(this)
      .Delay(0.3f)
      .Ease(Ease::Linear)
      .Id(kTweenID);
}

void ComboBar::PauseComboBar() { tween::WithId(kTweenID).Pause(); }

void ComboBar::ResumeComboBarWithDelay() {
  tween::Call(3, [] {
    // Looked at after the three seconds, not when called, since a popup may have opened in
    // between.
    if (StateManager::IsInstanceValid() && !StateManager::I()->AnyShowingPopup()) tween::WithId(kTweenID).Resume();
  }).Id(kDelayTweenID);
}

void ComboBar::ResumeCombo() {
  tween::WithId(kDelayTweenID).Kill();
  tween::WithId(kTweenID).Resume();
}

// ---------------------------------------------------------------- what it earns

void ComboBar::TryReward() {
  if (!CanEarn(comboIndex) || comboIndex < comboRewardFlag) return;
  // The flag goes from 5 to 6 with the first reward, so a later x5 is below it and earns nothing,
  // while x10 and above still do.
  if (comboRewardFlag == kFirstReward) comboRewardFlag++;   // a second row of five earns nothing in this level
  const SpecialObjectData reward = _comboBoosterGen.GetRewardByCombo(comboIndex);
  Burst(BoosterLaunch::Make(reward.ObjectType, reward.Quantity));
}

void ComboBar::SpawnBooster(SSObjectType objectType) { Burst(BoosterLaunch::Make(objectType, 1)); }

void ComboBar::Burst(const Objects& objects) {
  const Ref<Node>& node = GetNode();
  BoosterLaunch::Throw(objects, node->Position(), 2.5f, [&](Sequence& sequence) {
    tween::Of(node).Kill();
    // A killed punch may leave the bar at some size in between; the new one has to start from the
    // proper size.
    node->SetLocalScale(originScaleForDevice);
    sequence.Append(tween::PunchScale(node, originScaleForDevice * 0.3f, 0.3f, 2, 1)).Call([this] {
      AudioSystem::playEffect("Combo_MagicExplosion");
      SpawnBoosterParticle->Play();
      SpawnBoosterParticleC->Play();
    });
  });
}

// ---------------------------------------------------------------- the looks

float ComboBar::Arc() const { return (1 - ComboProgressFillIMG->FillAmount()) * 360; }
// The inverse of Arc: 90 degrees cut off give a fill of 0.75, and 360 give 0.
void ComboBar::SetArc(float degrees) { ComboProgressFillIMG->SetFillAmount(1 - degrees / 360); }

void ComboBar::ShowCombo(int combo) {
  ComboText->SetText("x" + ToText(combo));
  const bool isHot = combo >= kFirstReward;
  HotPart->SetActive(isHot);
  ComboProgressFillIMG->SetSprite(isHot ? "ring-fill-hot" : "ring-fill");
}

void ComboBar::SetActiveLockPart(bool isActive) { LockPart->SetActive(isActive); }

void ComboBar::UpdateTransform() {
  if (!updatePosition) return;
  const float ratio = Constant::RatioScale();
  // Always taken from the first scale, so repeated calls do not shrink it further. At a ratio of
  // 0.8 the bar has 0.8 of its size and stands at x -3.176 instead of -3.97.
  if (ratio <= 1) GetNode()->SetLocalScale(originScale * ratio);
  // Burst returns to this scale and measures its punch by it, so it has to follow each change made
  // here.
  originScaleForDevice = GetNode()->LocalScale();
  const float z = GameLogicController::I()->GetBoxManager()->GetTransformBooster()->Position().z;
  GetNode()->SetPosition({originPosition.x * std::min(ratio, 1.0f), originPosition.y, z});
}
