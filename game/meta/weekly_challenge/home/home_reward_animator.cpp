/*
 * Plays the weekly challenge's reward scenes on the home screen in three steps: finds fly into the
 * button, a reward comes to the middle to be claimed, and the next reward takes its place.
 * InitData and SetupAnimationData supply the numbers and rewards before PlayAnimation starts a
 * step, and each step ends in OnDoneAnimation, which raises its number for whoever runs the scene.
 * Between the second and third step the player claims, which goes out through onClaimedReward. The
 * shared congratulate flag turns the second step into the festive one for the last reward.
 */
#include "game/meta/weekly_challenge/home/home_reward_animator.h"

#include "engine/render/particles.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/core/asset_caching.h"
#include "game/core/pools/object_pool_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"
#include "game/levels/difficulty/level_difficulty_tag_mini_ui.h"
#include "game/meta/weekly_challenge/effects/weekly_sounds.h"
#include "game/meta/weekly_challenge/popups/reward_icon_handler.h"
#include "game/meta/weekly_challenge/progress/weekly_progress_manager.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/player/game_data.h"

DESCRIBE(HomeRewardAnimator,
         FIELDS(onDoneAnimation, onClaimedReward, congratulate, refObjectIcon, refRewardIcon, objectIcon, background, touchScreen,
                congratulationsRibbon, objectCount, textTapToClaim, congratulationsText, monoRewardIconHandler, preventTouchPanel, startPosition,
                objectLight, rewardLight, objWayPointsUp, objWayPointsDown, objAuraParticleUI, objEffectAppearParticleUI,
                objEffectExplodeUpParticleUI, congratulationsClaimButton, confetti) OPERATIONS(OnClaimReward, OnClickButtonClaimReward))

using Host = WeeklyChallengeActionImplement;

static constexpr float kShown = 2.16f, kReward = 2.7f;   // how large things are in the middle of the screen

static void Restart(const Ref<Particles>& particles) {
  particles->SetActive(true);
  particles->Clear();
  particles->Play();
}
static void End(const Ref<Particles>& particles) {
  particles->Stop();
  particles->Clear();
}

static void Shine(const Ref<Node>& light, bool on) {
  // The tween being killed may be the opposite one. If a light going out were left running while
  // it is lit again, its completion would switch the light off.
  tween::Of(light).Kill();
  // A light that was off grows from nothing; one that still shows goes on from the size it has.
  if (on && !light->ActiveSelf()) light->SetLocalScale({});
  if (on) light->SetActive(true);
  tween::Scale(light, on ? 1.0f : 0.0f, 0.25f).Ease(on ? Ease::OutBack : Ease::InSine).OnComplete([light, on] { light->SetActive(on); });
}

void HomeRewardAnimator::OnStart() {
  // The flights move both icons away, so their resting places are noted here, before any step
  // runs, and given back when a step ends.
  _originObjIconPos = objectIcon->GetNode()->AnchoredPosition();
  _originRewardIconPos = monoRewardIconHandler->RewardIcon()->GetNode()->AnchoredPosition();
}

// ---------------------------------------------------------------- what is to be shown

void HomeRewardAnimator::InitData(int objCount, bool doubleObj) {
  ChangeObjCountTo(objCount);
  _normalNum = objCount;
  // 0 stands for no doubling. The count handed in already contains the hard level's multiplier,
  // which is why ShowObjectCollected divides by it.
  _doubleNum = doubleObj ? objCount * 2 : 0;
}
void HomeRewardAnimator::SetupAnimationData(const Shared<Sprite>& objIcon, std::optional<WeeklyReward> currentReward,
                                            std::optional<WeeklyReward> nextReward) {
  objectIcon->SetSprite(objIcon);
  // A reward that isn't given leaves the earlier one in place.
  if (currentReward) _currentReward = *currentReward;
  if (nextReward) _nextReward = *nextReward;
}

// The empty text serves as state too: ObjectCollectIncreased reads it to tell whether a count is
// showing.
void HomeRewardAnimator::ChangeObjCountTo(int count) { objectCount->SetText(count < 1 ? "" : "+" + ToText(count)); }
bool HomeRewardAnimator::ObjectCollectIncreased() const { return !objectCount->GetText().empty(); }

int HomeRewardAnimator::GetMultiplyValue() const {
  const int level = GameData::GetCurrentLevel();   // the win has moved it on: the number of the level that was won
  return level + 1 >= 3 ? LevelDifficultyRewardUtils::WinMultiplier(level) : 1;
}

// ---------------------------------------------------------------- steps

void HomeRewardAnimator::PlayAnimation(int step) {
  _isAnimating = true;
  OnTogglePreventTouch(true);
  if (step == StepShowObjectCollected) return ShowObjectCollected();
  if (step == StepShowClaim) return ShowClaim();
  if (step == StepShowNewReward) return ShowNewReward();
  // An unknown step plays nothing and would never report its end, so the flag and the touch panel
  // are undone at once.
  _isAnimating = false;
  OnTogglePreventTouch(false);
}

void HomeRewardAnimator::OnDoneAnimation(int step) {
  if (step < StepShowObjectCollected || step > StepShowNewReward) return;
  // The flag and panel are released before the event is raised. A listener may start the next step
  // straight away, which sets both again; in the other order that step would lose its protection.
  _isAnimating = false;
  OnTogglePreventTouch(false);   // between the steps the host's shield protects home
  onDoneAnimation->Raise(step);
}
void HomeRewardAnimator::OnTogglePreventTouch(bool prevents) {
  if (preventTouchPanel) preventTouchPanel->SetActive(prevents);
}

// ---------------------------------------------------------------- 1: what was found flies into the button

void HomeRewardAnimator::ShowObjectCollected() {
  // The count is cleared and saved before the flight begins, so leaving halfway doesn't bring the
  // same finds back.
  if (const auto progress = *WeeklyProgressManager::Instance) progress->SetTempCollectedCount(0);   // shown once
  WeeklyProgressManager::SaveData();

  // At least 1, as the counts are divided by it.
  const int multiplier = std::max(GetMultiplyValue(), 1);
  // When the number is both doubled and multiplied there are two changes to read, and everything
  // after them moves back by 1.2 seconds.
  const float wait = _doubleNum >= 1 && multiplier > 1 ? 1.2f : 0;
  const Ref<Node> icon = objectIcon->GetNode(), count = objectCount->GetNode();
  // Begins with what was found before any bonus. With a count of 12, doubling and a multiplier of
  // 3 the texts are +4, then 24 / 3 = +8, then +24.
  ChangeObjCountTo(_normalNum / multiplier);
  objectCount->SetColour(Colour());
  count->SetLocalScale({1, 1, 1});
  // The tag with the multiplier flies here, to where the number will stand. The count's height is
  // scaled by kShown because the icon is still tiny now and will have grown by then.
  startPosition->SetAnchoredPosition(
      {count->LocalPosition().x + icon->AnchoredPosition().x, count->LocalPosition().y * kShown + icon->AnchoredPosition().y});
  icon->SetLocalScale(Vec3::All(0.1f));

  Sequence flight;
  flight.CallAt(0.1f, [this, icon] {
    icon->SetActive(true);
    if (objectLight) Shine(objectLight, true);
    AudioSystem::playEffect("Collect_WO_Home");
  });
  flight.Insert(0.1f, tween::Scale(icon, kShown, 0.15f).Ease(Ease::OutBack, 2));
  flight.CallAt(0.3f, [this, multiplier, wait] {
    Restart(objAuraParticleUI);
    BumpCount(multiplier, wait);
  });
  flight.CallAt(wait + 1, [this] {
    Restart(objAuraParticleUI);
    Later(0.7f, [this] {
      tween::Fade(objectCount, 0, 0.2f);
      if (objectLight) Shine(objectLight, false);
    });
  });
  // Without the wait the icon leaves at 1.9 and lands at 2.45 on the sequence's timeline; with it,
  // at 3.1 and 3.65. The sound and the small bounce that follow are tied to the landing.
  flight.Insert(wait + 1.9f,
                tween::Along(icon, Path::Through({Up(0), Up(1), Up(2), Up(3), refObjectIcon->GetNode()->Position()}), 0.55f).Ease(Ease::InCirc));
  flight.Insert(wait + 1.9f, tween::Scale(icon, 0.5f, 0.55f).Ease(Ease::InQuad));
  flight.CallAt(wait + 2.45f, [] { AudioSystem::playEffect("Collect_WO_Home2"); });
  flight.Insert(wait + 2.45f, tween::Scale(icon, 1.0f, 0.05f));
  flight.Insert(wait + 2.55f, tween::Scale(icon, 0.9f, 0.1f));
  flight.Play().Ease(Ease::InSine).Target(this).OnComplete([this, icon] {
    // The icon and its text are put back to their resting state before the step reports its end,
    // so the next step finds them ready.
    ChangeObjCountTo(0);
    End(objAuraParticleUI);
    icon->SetActive(false);
    icon->SetAnchoredPosition(_originObjIconPos);
    OnDoneAnimation(StepShowObjectCollected);
  });
}

// First the number as it was found, then twice that, then times what a hard level pays.
void HomeRewardAnimator::BumpCount(int multiplier, float delay) {
  // With neither doubling nor a multiplier the number on show is already the final one.
  if (_doubleNum <= 0 && multiplier == 1) return;
  Sequence bump;
  // Two yoyo passes swell the number to 1.3 and bring it back, 0.24 seconds in all, before its
  // value changes.
  bump.Append(tween::Scale(objectCount, 1.3f, 0.12f).Loops(2, LoopKind::Yoyo));
  // Still without the multiplier, which the tag brings later.
  if (_doubleNum > 0) bump.Call([this, multiplier] { TurnCountGreen(_doubleNum / multiplier); });
  if (multiplier > 1)
    bump.Call([this, delay] {
      const auto flyTag = [this] {
        // The full number appears when the tag arrives, not when it sets off.
        SpawnTagMiniUI(startPosition->AnchoredPosition(), [this] { TurnCountGreen(_doubleNum >= 1 ? _doubleNum : _normalNum); });
      };
      // The tag sets off 0.4 before the extra wait is over: with 1.2 it starts 0.8 later, leaving
      // time to read the doubled number. With no wait it flies at once.
      delay > 0.4f ? Later(delay - 0.4f, flyTag) : flyTag();
    });
  bump.Pause(0.03f);
  bump.Play().Target(this);
}
void HomeRewardAnimator::TurnCountGreen(int count) {
  ChangeObjCountTo(count);
  SpawnParticle(objectCount->GetNode()->Position());
  objectCount->SetColour(Colour::Hex(0x84E418));
}

void HomeRewardAnimator::SpawnTagMiniUI(Vec2 target, const Action<>& callback) {
  const Ref<Node> original = AssetCaching::Instance().Get<Node>("HomeButtons/Items/tag_value_multiply");
  const Ref<LevelDifficultyTagMiniUI> tag = original ? ObjectPoolManager::I()->Spawn(original->Get<LevelDifficultyTagMiniUI>()) : nullptr;
  if (!tag) return;
  tag->GetNode()->SetParent(GetNode(), Node::Keep::LocalPlace);
  tag->GetNode()->SetLocalScale(Vec3::All(3));
  tag->GetNode()->SetPosition(startPosition->Position() + Vec3(200, 100, 0));
  tag->Init(-1);
  // The tag goes back to its pool before the callback runs, so nothing may use it afterwards.
  tag->PlayAnimationMoveToTarget(target, [tag, callback] {
    ObjectPoolManager::I()->Despawn(tag);
    callback();
  });
}
void HomeRewardAnimator::SpawnParticle(Vec3 position) {
  const Ref<Node> original = AssetCaching::Instance().Get<Node>("HomeButtons/Items/particle_explosion");
  const Ref<Particles> burst = original ? ObjectPoolManager::I()->Spawn(original->Get<Particles>()) : nullptr;
  if (!burst) return;
  burst->GetNode()->SetParent(GetNode(), Node::Keep::LocalPlace);
  burst->GetNode()->SetPosition(position);
  // A burst from the pool may still hold particles of its last use, so it is emptied before it
  // plays.
  End(burst);
  burst->Play();
}

// ---------------------------------------------------------------- 2: a reward waits in the middle

void HomeRewardAnimator::ShowClaim() {
  const Ref<Node> group = monoRewardIconHandler->GetNode();
  monoRewardIconHandler->Handle(_currentReward);
  // The group starts at the reference icon and flies from there, so its place is set before the
  // path is built.
  group->SetPosition(refRewardIcon->GetNode()->Position());
  monoRewardIconHandler->RewardIcon()->SetActive(true);
  // The third step fades these same pieces, so they are made opaque again for the new flight.
  for (const Ref<Graphic>& piece : RewardPieces()) piece->SetAlpha(1);
  // Read once and copied into the callbacks, so the whole step follows one course even though
  // OnClaimReward clears the flag.
  const bool isLast = congratulate->Value;

  Sequence coming;
  coming.Insert(
      0, tween::Along(
             group, Path::Bezier({Down(0), Down(1), Down(2), Down(3), Down(4), Down(5), objectIcon->GetNode()->Position(), Down(6), Down(7)}), 0.5f));
  coming.Insert(0, tween::Scale(group, kReward, 0.5f));
  coming.CallAt(0.05f, [this, isLast] {
    background->SetAlpha(0);
    background->SetActive(true);
    tween::Fade(background, isLast ? 0.98f : 0.95f, 0.5f);
  });
  // Adds its own calls at 0.1 and 0.12, so the ribbon, text and button are growing while the
  // reward is still on its way.
  if (isLast) Congratulate(coming);
  coming.CallAt(0.5f, [this, isLast] {
    AudioSystem::playEffect("Reward1_WO_Home");
    Host::PlayMusicOnPreRewardMoveToCenterScreen->Raise();
    objEffectAppearParticleUI->GetNode()->SetAnchoredPosition(objectIcon->GetNode()->AnchoredPosition());
    PlayEffectAppear();
    // The last reward is claimed with its own button and needs no hint to tap.
    if (isLast) return;
    textTapToClaim->SetActive(true);
    textTapToClaim->SetAlpha(1);
    textTapToClaim->GetNode()->SetLocalScale({});
    tween::Scale(textTapToClaim, 1.2f, 0.2f).Ease(Ease::OutBack);
  });
  coming.Play().Ease(Ease::InCubic).Target(this).OnComplete([this, isLast] {
    // Tapping is opened once the reward has arrived; a claim during the flight would start the
    // next scene while this one still moves the group.
    if (!isLast) ToggleTouchClaim(true);
    OnDoneAnimation(StepShowClaim);
  });
}

void HomeRewardAnimator::Congratulate(Sequence& sequence) {
  // Collected in a list so that all parts are shrunk, shown and grown together. The decoration
  // joins them if the challenge has one.
  std::vector<Ref<Node>> parts = {congratulationsRibbon->GetNode(), congratulationsText->GetNode(), congratulationsClaimButton->GetNode()};
  if (const auto challenge = WeeklyChallengeManager::I()) {
    congratulationsRibbon->SetColour(challenge->GetPopupWeeklyChallengeSubBackgroundColor().value_or(Colour()));
    if (const auto style = challenge->GetPopupWeeklyChallengeMaterialTitle(); !style.empty()) congratulationsText->SetStyle(style);
    if (const auto friends = challenge->GetLastRewardDecoration()) {
      _friends = Clone(friends, GetNode());
      // Taking the reward's index places the decoration just before it among the siblings, so it
      // doesn't cover the reward.
      _friends->SetSiblingIndex(monoRewardIconHandler->GetNode()->SiblingIndex());
      _friends->SetActive(false);
      parts.push_back(_friends);
    }
  }
  // The list is captured by value, since the calls run long after this method has returned. The
  // parts get their small size while still hidden and are shown 0.02 later, so they don't flash at
  // full size.
  sequence.CallAt(0.1f, [this, parts] {
    AudioSystem::playEffect("Win_B");
    for (const Ref<Node>& part : parts) part->SetLocalScale(Vec3::All(0.2f));
    congratulationsClaimButton->SetInteractable(true);
  });
  sequence.CallAt(0.12f, [this, parts] {
    Host::PlayMusicOnShowLastReward->Raise();
    for (const Ref<Node>& part : parts) {
      part->SetActive(true);
      tween::Scale(part, 1.0f, 0.2f);
    }
    confetti->SetActive(false);   // anew
    confetti->SetActive(true);
    confetti->PlaySound();
  });
}

void HomeRewardAnimator::ToggleTouchClaim(bool value) { touchScreen->SetActive(value); }
void HomeRewardAnimator::PlayEffectAppear() {
  Restart(objEffectAppearParticleUI);
  if (rewardLight) Shine(rewardLight, true);
}
void HomeRewardAnimator::StopEffectAppear() {
  End(objEffectAppearParticleUI);
  if (rewardLight) Shine(rewardLight, false);
}

void HomeRewardAnimator::OnClickButtonClaimReward() {
  // Switched off first, so a second click can't claim the same reward again. Congratulate switches
  // it back on the next time.
  congratulationsClaimButton->SetInteractable(false);
  Host::TapButtonSound->Raise();
  OnClaimReward();
}

void HomeRewardAnimator::OnClaimReward() {
  Host::PlayMusicOnClaimReward->Raise();
  // Reads the flag and clears it in one go: this claim puts away the festive parts, and the next
  // one is an ordinary claim unless the flag is set again.
  if (std::exchange(congratulate->Value, false)) {
    congratulationsRibbon->SetActive(false);
    congratulationsText->SetActive(false);
    congratulationsClaimButton->SetActive(false);
    Destroy(std::exchange(_friends, nullptr));
  } else {
    ToggleTouchClaim(false);
    // The hint is switched off after it has faded, while touches are already closed by the line
    // above.
    tween::Fade(textTapToClaim, 0, 0.2f).OnComplete([this] { textTapToClaim->SetActive(false); });
  }
  StopEffectAppear();
  // Raised last, when the middle of the screen has been cleared, so listeners may go straight on
  // to the next step.
  onClaimedReward->Raise(_currentReward);
}

void HomeRewardAnimator::OnClaimAtEventEnd() {
  Host::PlayMusicOnEndEvent->Raise();
  // Does at once what the third step does at its end: the group is hidden, the icon put back and
  // the background removed.
  monoRewardIconHandler->SetActive(false);
  monoRewardIconHandler->RewardIcon()->GetNode()->SetAnchoredPosition(_originRewardIconPos);
  background->SetActive(false);
}

// ---------------------------------------------------------------- 3: the next reward takes its place

std::vector<Ref<Graphic>> HomeRewardAnimator::RewardPieces() const {
  const auto& reward = monoRewardIconHandler;
  std::vector<Ref<Graphic>> pieces = {reward->RewardIcon(), reward->CurrentAmount(), reward->Ribbon(),
                                      reward->RibbonBack(), reward->InfiniteIcon(),  reward->DoubleTag()};
  // A reward view may lack some of these pieces. Dropping the empty ones here spares the callers
  // the check.
  std::erase_if(pieces, [](const Ref<Graphic>& piece) { return !piece; });
  return pieces;
}

void HomeRewardAnimator::ShowNewReward() {
  // The old pieces are gone after 0.2, and the reward is exchanged at 0.35, so the change itself
  // isn't seen.
  for (const Ref<Graphic>& piece : RewardPieces()) tween::Fade(piece, 0, 0.2f);
  Restart(objEffectExplodeUpParticleUI);
  const Ref<Node> group = monoRewardIconHandler->GetNode();
  Sequence change;
  change.CallAt(0.35f, [this] { RevealNextReward(); });
  // The target height is worked out now, from where the group stands after the claim: 60 above it.
  change.Insert(0.4f, tween::MoveAnchoredAlong(group, tween::Axis::Y, group->AnchoredPosition().y + 60, 0.2f));
  change.Play().Target(this);
}

void HomeRewardAnimator::RevealNextReward() {
  PlayEffectAppear();
  AudioSystem::playEffect("Reward2_WO_Home");
  monoRewardIconHandler->Handle(_nextReward);
  const Ref<Node> group = monoRewardIconHandler->GetNode(), icon = monoRewardIconHandler->RewardIcon()->GetNode();
  icon->SetAnchoredPosition(_originRewardIconPos);
  icon->SetActive(true);

  Sequence reveal;
  reveal.Insert(0.1f, tween::Scale(group, kReward, 0.2f));
  for (const Ref<Graphic>& piece : RewardPieces()) {
    // A fade-out that is still running would go on lowering the alpha against the new fade-in, so
    // it ends first.
    tween::Of(piece).Kill();
    piece->SetAlpha(0);
    reveal.Insert(0.1f, tween::Fade(piece, 1, 0.2f));
  }
  reveal.CallAt(0.2f, [] { Host::PlayMusicOnPreClaimReward->Raise(); });
  // The light and background take 0.2 to fade and are gone at 1.1, just as the reward sets off.
  reveal.CallAt(0.9f, [this] {
    StopEffectAppear();
    End(objEffectExplodeUpParticleUI);
    tween::Fade(background, 0, 0.2f);
  });
  reveal.CallAt(1.1f, [this, group] {   // from where it is by then
    // This is ShowClaim's path backwards, in groups of three with the last two swapped: its final
    // group, the middle with Down(6) and Down(7), turns into Down(3) with Down(7) and Down(6), and
    // the way ends at the reference icon.
    tween::Along(group, Path::Bezier({Down(3), Down(7), Down(6), Down(0), Down(5), Down(4), refRewardIcon->GetNode()->Position(), Down(2), Down(1)}),
                 0.5f)
        .Ease(Ease::OutCubic);
  });
  reveal.Insert(1.15f, tween::Scale(group, 1.0f, 0.45f).Ease(Ease::OutQuint));
  reveal.CallAt(1.5f, [this, group] {
    background->SetActive(false);
    // The path begun at 1.1 takes 0.5 and would run on to 1.6. It is killed before the group is
    // put back, or it would carry the hidden group away from its place again.
    tween::Of(group).Kill();
    group->SetAnchoredPosition(_originRewardIconPos);
    group->SetActive(false);
    OnDoneAnimation(StepShowNewReward);
  });
  // Comes after the step has reported its end at 1.5, so the sequence is still running when the
  // next step may already have begun.
  reveal.CallAt(1.75f, [] { AudioSystem::playEffect("NewCollect_WO_Home"); });
  reveal.Play().Target(this);
}
