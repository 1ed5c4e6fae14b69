/*
 * Runs the chest popup from the draw to the claim. OnEnter draws and stores the rewards, lays out
 * their cards, opens the lid and fades the buttons in. Both ways of claiming pass through
 * BeginClaim, which grants the rewards, and end in FlyOut, which hands the amounts to
 * ClaimChestAnimation and closes the popup. IsStarChest has to be set before entry, since the
 * tracking, the title and the chest picture depend on it.
 */
#include "game/meta/chests/state_open_chest.h"

#include "engine/time/animator.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/button_rewarded_ad.h"
#include "game/analytics/events/game_event_log.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/meta/chests/claim_chest_animation.h"
#include "game/meta/chests/reward_card.h"
#include "game/meta/chests/reward_config.h"
#include "game/player/game_data.h"

DESCRIBE(StateOpenChest,
         FIELDS(buttonClaim, buttonClaim2, buttonClaim3, buttonClaimBonus, ImageChest, ImageChest2, levelChest, starChest, transformReward, cards,
                CanvasGroupButtonClaim, textTitle, animator, rewardConfig) OPERATIONS(OnClaimClick, OnClaimBonus))

using OpenChest::RewardCard;
using OpenChest::RewardConfig;

void StateOpenChest::OnCreate() { rewardConfig->Initialize(); }

// ---------------------------------------------------------------- opening

void StateOpenChest::OnEnter(bool isAnim) {
  // Reset on entry, or a second chest in the same instance could not be claimed.
  isClaimed = false;
  DrawRewards();
  LayOutCards();
  OpenLid();
  GameState::OnEnter(isAnim);
  // OnExit fades this group to 0, so it has to be made visible again.
  _canvasGroup->SetAlpha(1);
  ShowButtons();
}

void StateOpenChest::DrawRewards() {
  _listRandomReward = ChestUtilities::RandomChestReward();
  // Stored as soon as it is drawn; BeginClaim replaces it with an empty list.
  ChestUtilities::KeepUnclaimedReward(_listRandomReward);
  _rewardData = Map<std::string, int>();
  for (const DailyReward::RewardData& reward : _listRandomReward) {
    TrackResourceEarn(reward, GameData::GetCurrentLevel() + 1);
    _rewardData.Set(reward.RewardType->AbbreviationName, reward.Quantity);
  }
}

void StateOpenChest::TrackResourceEarn(const DailyReward::RewardData& reward, int level) {
  GameEventLog::TrackResourceEarn("reward", IsStarChest ? "star_chest" : "level_chest", reward.Quantity, reward.RewardType->AbbreviationName, level);
}

void StateOpenChest::LayOutCards() {
  rewardCards.clear();
  int index = 0;
  for (const auto& [code, quantity] : _rewardData) {
    const Vec3 place = rewardConfig->PlaceOf(index++, _rewardData.Count());
    const Ref<RewardCard> card = rewardConfig->GetRewardCard();
    if (!card) continue;
    const Ref<Node> node = card->GetNode();
    node->SetParent(cards);
    node->SetLocalScale({});
    // Cards start in world space at transformReward with no size, and then move to a place that is
    // local to their parent.
    node->SetPosition(transformReward->Position());
    card->UpdateUI(rewardConfig->GetSpriteByKey(code), quantity, code);
    rewardCards.push_back(card);
    // The delay lets the lid open first: its sound comes at 0.57, the cards leave at 0.7 and stand
    // at 1.0.
    tween::MoveLocal(node, place, 0.3f).Delay(0.7f).Ease(Ease::OutBack);
    tween::Scale(node, 1.3f, 0.3f).Delay(0.7f).Ease(Ease::OutBack);
    if (const Ref<Animator> motion = card->TryGet<Animator>()) motion->Play(code == "C" ? "Shown" : "Surprise");
  }
}

// The clip of the panel lets it tremble and burst; the sound has its time.
void StateOpenChest::OpenLid() {
  levelChest->SetActive(!IsStarChest);
  starChest->SetActive(IsStarChest);
  textTitle->SetText(IsStarChest ? "STAR CHEST" : "LEVEL CHEST");
  animator->Play("Opening");
  tween::Call(0.57f, [] { AudioSystem::playEffect("QBX_OpenChest"); });
}

void StateOpenChest::ShowButtons() {
  CanvasGroupButtonClaim->SetAlpha(0);
  // Touches stay blocked until the fade is complete, 1.2 seconds after entry, when the cards
  // already stand in their row.
  CanvasGroupButtonClaim->SetBlocksTouches(false);
  tween::Fade(CanvasGroupButtonClaim, 1, 0.2f).Delay(1).OnComplete([group = CanvasGroupButtonClaim] { group->SetBlocksTouches(true); });

  const bool canDouble = FirebaseRemoteConfigMgr::EnableDoubleChestReward;
  buttonClaimBonus->SetActive(canDouble);
  buttonClaim3->SetActive(canDouble);
  buttonClaim->SetActive(!canDouble);
  if (canDouble) {
    buttonClaimBonus->SetAction(Action<>(this, &StateOpenChest::OnClaimBonus), IsStarChest ? "start_chest_x2" : "level_chest_x2");
    buttonClaimBonus->StartCheck();
  } else {
    // Without the bonus offer the plain claim button takes its place, enlarged to 1.25.
    buttonClaim->GetNode()->SetAnchoredPosition(buttonClaimBonus->GetNode()->AnchoredPosition());
    buttonClaim->GetNode()->SetLocalScale(Vec3::All(1 / 0.8f));
  }
}

// ---------------------------------------------------------------- claiming

// Whichever button comes first: a later tap, or a video's late answer, does nothing.
bool StateOpenChest::BeginClaim(int times) {
  // The flag is set and tested in one step, ahead of any granting, so just the first caller gets
  // past it.
  if (std::exchange(isClaimed, true)) return false;
  CanvasGroupButtonClaim->SetBlocksTouches(false);
  // A fade-in still pending would end by letting touches through again.
  tween::Of(CanvasGroupButtonClaim).Kill();
  tween::Fade(CanvasGroupButtonClaim, 0, 0.2f);
  ChestUtilities::KeepUnclaimedReward({});
  for (const DailyReward::RewardData& reward : _listRandomReward) GameData::IncreaseReward(reward, times);
  // The multiplied amounts go into a new map for the flight; 80 claimed twice over becomes 160.
  // The grant above uses the drawn list and passes the multiplier along.
  Map<std::string, int> given;   // so many fly out
  for (const auto& [code, quantity] : _rewardData) given.Set(code, quantity * times);
  _rewardData = given;
  if (OpenLocation.Get() == "Home") GameEventLog::TrackClaimChest(IsStarChest, times > 1);
  return true;
}

void StateOpenChest::OnClaimClick() {
  if (BeginClaim(1)) FlyOut();
}

void StateOpenChest::OnClaimBonus() {
  if (!BeginClaim(2)) return;
  animator->Play("Doubling");
  for (const Ref<RewardCard>& card : rewardCards) card->PlayAnimationBonus(2);
  // Leaves time for the cards to count up, which takes 0.3 seconds, before FlyOut returns them to
  // the pool. The state may be gone by then, hence the check.
  tween::Call(0.6f, [self = Ref<StateOpenChest>(this)] {
    if (!self) return;
    self->buttonClaimBonus->SetActive(false);
    self->FlyOut();
  });
}

void StateOpenChest::FlyOut() {
  AudioSystem::playEffect("QBX_CollectCoin_Appear_1");
  if (const Ref<ClaimChestAnimation> home = ClaimChestAnimation::I()) {
    // The home cards are spawned while the popup's cards are still out, so the pool can't hand
    // over the same objects.
    home->InitRewards(_rewardData);
    home->Show();
  }
  // Emptying the list first means this state holds on to no card that the pool may give to someone
  // else.
  for (const Ref<RewardCard>& card : std::exchange(rewardCards, {})) RewardConfig::ReturnRewardCard(card);
  tween::Call(0.1f, [self = Ref<StateOpenChest>(this)] {
    if (self) self->Close();
  });
}

void StateOpenChest::OnExit(bool isAnim) {
  buttonClaimBonus->StopCheck();
  GameState::OnExit(isAnim);
  // Set after the base class has done its part, so that the fade out starts from full opacity.
  _canvasGroup->SetAlpha(1);
  tween::Fade(_canvasGroup, 0, DurationOut()).Ease(Ease::InQuad);
}
