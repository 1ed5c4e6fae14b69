/*
 * Runs the two chest buttons at home: they show progress, take in what was won since, and open a
 * full chest on a tap. UpdateUI draws the old progress, lets AddData move pending wins into the
 * stored count, and then either starts the item animation, which redraws on landing, or redraws at
 * once. The level chest and the star chest supply progress, target and claim through overrides.
 * Wins wait in temporary player data until AddData empties it, so its value must be added before
 * it is reset.
 */
#include "game/meta/chests/button_chest.h"

#include "engine/time/animator.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/state_manager.h"
#include "game/core/constant.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"
#include "game/levels/level_rule.h"
#include "game/meta/chests/chest_item_animation.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/meta/chests/star_chest_config.h"
#include "game/meta/chests/state_open_chest.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"

namespace Chest {

// Every won level raises the pending count that ButtonLevelChest::AddData later moves into
// LevelChestValue. The key must equal the Id of that button, under which it registers itself.
static const Registry<LevelRule>::Entry kLevelChest("level chest", {.OnWon = [](const LevelRule::Won&) {
                                                      PlayerDataManager::IncreaseValue(PlayerDataEnum::TempDataLevelChest);
                                                      DelegateButtonManager::IncreaseValue("level_chest", 1);   // what flies in at home
                                                    }});

DESCRIBE(ButtonChest, FIELDS(imageChest, lockedSprite, unlockedSprite, textChestProgress, imageProgress, button, chestIncompletePart,
                             chestCompletePart, chestImage, imageLight, animator, chestItemAnimation) INTERFACE)
DESCRIBE(ButtonLevelChest)
DESCRIBE(ButtonStarChest)

void ButtonChest::OnCreate() {
  button->onClick.Add(this, &ButtonChest::OnClick);
  // The animation asks this button for its target and multiplier, so it has to know the button
  // before it plays.
  if (chestItemAnimation) chestItemAnimation->SetButtonChest(this);
}

// ---------------------------------------------------------------- what it shows

void ButtonChest::UpdateUI() {
  if (imageProgress) imageProgress->GetNode()->SetLocalScale({1, 1, 1});
  // Drawn before AddData, so that text and bar still show the old count while the items fly.
  UpdateProgress();
  if (!HasPending()) return;
  // The stored count is complete from here on, whether or not an animation follows. The animation
  // changes just what is shown.
  AddData();
  if (HomeVisit::ShouldPlayAnimationIncreaseProgress && chestItemAnimation)
    chestItemAnimation->PlayItemAnimation();   // text and bar follow when the items land
  else
    UpdateProgress();
}

void ButtonChest::UpdateProgress() {
  SetTextProgress(Progress());
  SetProgressFillAmount(Progress());
  CheckToUnlock();
}

void ButtonChest::WriteProgress(int progress) {
  if (textChestProgress) textChestProgress->SetText(ToText(progress) + "/" + ToText(GetTargetToReachReward()));
}

void ButtonChest::SetUnlocked(bool isUnlocked) {
  // The state has to be set first, because UpdateImageChest picks its sprite by it.
  chestState = isUnlocked ? ChestState::Unlocked : ChestState::Locked;
  UpdateImageChest();
  if (chestCompletePart) chestCompletePart->SetActive(isUnlocked);
  if (chestIncompletePart) chestIncompletePart->SetActive(!isUnlocked);
  isUnlocked ? PlayAnimation() : StopAnimation();
}

void ButtonChest::UpdateImageChest() {
  if (imageChest) imageChest->SetSprite(chestState == ChestState::Unlocked ? unlockedSprite : lockedSprite);
}

// ---------------------------------------------------------------- motion

void ButtonChest::CalmDown() {
  if (chestImage) chestImage->SetLocalScale({1, 1, 1});
  if (!imageLight) return;
  // The turn of the light loops without end, so it is stopped before the angle is reset; otherwise
  // it would go on turning.
  tween::Of(imageLight->GetNode()).Kill();
  imageLight->GetNode()->SetLocalAngles({});
}

// One that nobody takes would wait, and undo the next change.
void ButtonChest::Trigger(const std::string& trigger, const std::string& state) {
  if (!animator) return;
  animator->ResetTrigger("Unlocked");
  animator->ResetTrigger("Default");
  // In the wanted state already, no trigger is set. UpdateProgress may ask for the same state many
  // times, and nothing would take the extra triggers.
  if (animator->State() != state) animator->SetTrigger(trigger);
}

void ButtonChest::PlayAnimation() {
  // Chest image and light go back to scale 1 and angle 0, so a repeated call starts from the same
  // pose.
  CalmDown();
  if (imageLight) {
    imageLight->SetActive(true);
    // One full turn takes 13 seconds. Linear easing and incremental loops join the turns without a
    // visible stop.
    tween::TurnBy(imageLight, {0, 0, -360}, 13).Ease(Ease::Linear).Loops(-1, LoopKind::Incremental);
  }
  Trigger("Unlocked", "Ready");
}

void ButtonChest::StopAnimation() {
  CalmDown();
  if (imageLight) imageLight->SetActive(false);
  Trigger("Default", "Calm");
}

// ---------------------------------------------------------------- a tap

void ButtonChest::OnClick() {
  // A locked chest opens a notice for its Id and claims nothing.
  if (chestState == ChestState::Locked) return StateManager::I()->LoadPopup("FeatureNotification", Id());
  // Claiming comes before the popup and UpdateUI: it sets IsStarChest for the chest being opened
  // and changes the stored numbers that UpdateUI then draws.
  Claim();
  UpdateLastValue();
  ResetValue();
  InitLastValue();
  StopAnimation();
  StateOpenChest::OpenLocation = "Home";
  StateManager::I()->LoadPopup("OpenChest");
  UpdateUI();
  HomeVisit::ShouldCheckAutoShow = false;
  // UpdateUI may have set the state anew. Locking it here means that another tap claims nothing
  // until the next progress update finds the chest full.
  chestState = ChestState::Locked;
}

// ---------------------------------------------------------------- as home sees it

void ButtonChest::SetActiveButton(bool isActive) {
  if (!isActive) {
    if (chestImage) tween::Of(chestImage).Kill();
    StopAnimation();
  }
  SetActive(isActive);
}
bool ButtonChest::IsButtonInteractable() { return button && button->Interactable(); }
void ButtonChest::SetInteractable(bool isInteractable) {
  // The GButton is looked up on first use and then kept. If there is none, the call has no effect.
  if (!gButton && button) gButton = button->Get<GButton>();
  if (gButton) gButton->SetInteractable(isInteractable);
}
// Unlike SetActiveButton, this leaves the node active and its animations running; it changes just
// visibility and touch.
void ButtonChest::SetActiveByCanvasGroup(bool isActive) {
  const Ref<CanvasGroup> group = GetNode()->Ensure<CanvasGroup>();
  group->SetAlpha(isActive ? 1.0f : 0.0f);
  group->SetInteractable(isActive);
  group->SetBlocksTouches(isActive);
}
Ref<Node> ButtonChest::GetTargetTransform() { return textChestProgress->GetNode(); }
void ButtonChest::SetValue(int value) {
  if (chestItemAnimation) chestItemAnimation->SetValue(value);
}
void ButtonChest::IncreaseValue(int value) {
  if (chestItemAnimation) chestItemAnimation->IncreaseValue(value);
}
void ButtonChest::ResetValue() {
  if (chestItemAnimation) chestItemAnimation->ResetValue();
}

// ---------------------------------------------------------------- levels

void ButtonLevelChest::OnCreate() {
  ButtonChest::OnCreate();
  DelegateButtonManager::SetDelegate(Id(), this);
  // The first time, the count starts from the player's level instead of zero: at level 20 it is
  // 21. This must come before Init, whose AddData adds to the stored value.
  if (!PlayerDataManager::HasValue(PlayerDataEnum::LevelChestValue))
    PlayerDataManager::SetValue(PlayerDataEnum::LevelChestValue, GameData::GetCurrentLevel() + 1);
  Init();
}
int ButtonLevelChest::Progress() const { return PlayerDataManager::GetValue<int>(PlayerDataEnum::LevelChestValue); }
bool ButtonLevelChest::HasPending() const { return PlayerDataManager::GetValue<int>(PlayerDataEnum::TempDataLevelChest) >= 1; }
void ButtonLevelChest::AddData() {
  if (!HasPending()) return;
  PlayerDataManager::AddValue(PlayerDataEnum::LevelChestValue, PlayerDataManager::GetValue<int>(PlayerDataEnum::TempDataLevelChest));
  PlayerDataManager::ResetValue<int>(PlayerDataEnum::TempDataLevelChest);
}
// The target is a running total, not the size of one block: with 5 levels to a block, step 3 means
// 15.
int ButtonLevelChest::GetTargetToReachReward() { return ChestUtilities::GetLevelChestRewardNext() * Constant::LEVEL_CHEST_REWARD_TIME; }
void ButtonLevelChest::SetProgressFillAmount(int progress) {
  constexpr int block = Constant::LEVEL_CHEST_REWARD_TIME;
  // The bar shows the current block while the text shows the total: at 12 of 15 the text reads
  // "12/15" and the bar stands at 2/5, or 0.4.
  if (imageProgress) imageProgress->SetFillAmount(static_cast<float>(progress % block) / block);
}
void ButtonLevelChest::Claim() {
  StateOpenChest::IsStarChest = false;
  // LevelChestValue is not reset by a claim. The step moves on instead, and the target with it.
  ChestUtilities::OnClaimLevelChest();
}

// ---------------------------------------------------------------- stars

void ButtonStarChest::OnCreate() {
  ButtonChest::OnCreate();
  DelegateButtonManager::SetDelegate(Id(), this);
  UpdateTarget();   // before stars are moved in: what lies above it would be lost
  // Kept stars become pending stars here, so this must run before Init, whose AddData moves them
  // into the chest.
  ChestUtilities::ClaimAllKept();
  Init();
}
void ButtonStarChest::UpdateTarget() {
  StarChestConfig::FetchConfig();
  // This shared value is also the cap in SetStarChestProgress and the total that AddStarToChest
  // shows, so it has to be current before either is used.
  Constant::STAR_CHEST_REWARD_TIME = StarChestConfig::GetStarChestRequiredValue();
}
void ButtonStarChest::UpdateUI() {
  // A claim can change the required number, so the target is renewed before text, bar and lock are
  // derived from it.
  UpdateTarget();
  ButtonChest::UpdateUI();
}
int ButtonStarChest::Progress() const { return ChestUtilities::GetStarChestProgress(); }
bool ButtonStarChest::HasPending() const { return PlayerDataManager::GetValue<int>(PlayerDataEnum::TempDataStarChest) >= 1; }
void ButtonStarChest::AddData() {
  if (!HasPending()) return;
  ChestUtilities::IncreaseStarChestProgress(PlayerDataManager::GetValue<int>(PlayerDataEnum::TempDataStarChest));
  PlayerDataManager::ResetValue<int>(PlayerDataEnum::TempDataStarChest);
}
int ButtonStarChest::GetTargetToReachReward() { return Constant::STAR_CHEST_REWARD_TIME; }
void ButtonStarChest::SetProgressFillAmount(int progress) {
  if (imageProgress) imageProgress->SetFillAmount(static_cast<float>(progress) / static_cast<float>(GetTargetToReachReward()));
}
int ButtonStarChest::GetMultiplyValue() {
  const int wonLevel = GameData::GetCurrentLevel();
  // Level 1 always counts once; from level 2 on the multiplier of the won level applies.
  return wonLevel + 1 > 2 ? LevelDifficultyRewardUtils::WinMultiplier(wonLevel) : 1;
}
void ButtonStarChest::Claim() {
  StateOpenChest::IsStarChest = true;
  // The claim is counted before the configuration is fetched again, so that the fetch can take the
  // new count into account.
  StarChestConfig::IncreaseClaimCount();
  StarChestConfig::FetchConfig();
  ChestUtilities::ResetStarChestProgress();
}

}   // namespace Chest
