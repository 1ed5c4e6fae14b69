/*
 * Shows what is owed as a grid of items that fly in, and pays it out when the panel is left.
 * SetRewardData must come before the panel opens, since LayOut draws from the summed list. Leaving
 * reads the owed rewards again from the store, pays those and lets the manager decide anew about
 * its button. The items come from a pool and go back to it at the next layout.
 */
#include "game/meta/mission_pass/popups/mission_pass_claim_all_reward.h"

#include "engine/device/store.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/layout/content_size_fitter.h"
#include "engine/ui/layout/grid_layout.h"
#include "engine/ui/tweens.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/state_manager.h"
#include "game/meta/mission_pass/hooks/mission_pass_object_pool.h"
#include "game/meta/mission_pass/ladder/reward_item.h"
#include "game/meta/owed_rewards.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassClaimAllReward,
         FIELDS(congratulationTitle, button, rectTransformRewardParent, rewardItemTemplate, rewardTransform) OPERATIONS(TestFunction))

void MissionPassClaimAllReward::OnCreate() { button->onClick.Add(this, &MissionPassClaimAllReward::OnClick); }

void MissionPassClaimAllReward::SetRewardData(const List<RewardData>& rewards) { _rewardData = SumRewards(rewards); }

// ---------------------------------------------------------------- opening

void MissionPassClaimAllReward::Init() {
  // The fitters and grids have to be on while LayOut adds the items, and it switches them off
  // again afterwards.
  SetLayout(true);
  StartRoutine(LayOut());
}

void MissionPassClaimAllReward::OnEnter() {
  Init();
  congratulationTitle->SetLocalScale({});
  button->SetInteractable(false);
  Later(0.2f, [this] {
    button->SetInteractable(true);
    tween::Scale(congratulationTitle, 1, 0.3f).Ease(Ease::OutBack);
  });
}

void MissionPassClaimAllReward::SetLayout(bool isOn) {
  for (const auto& fitter : rectTransformRewardParent->All<ContentSizeFitter>()) fitter->SetEnabled(isOn);
  for (const auto& grid : rectTransformRewardParent->All<GridLayout>()) grid->SetEnabled(isOn);
}

// Waits twice: after returning the old items to the pool, and after adding the new ones, so that
// the grid has time to place them before it is switched off.
Routine MissionPassClaimAllReward::LayOut() {
  for (const auto& item : std::exchange(rewardItems, {})) MissionPassObjectPool::Return(item->GetNode());
  co_await Seconds(0.15);
  for (const RewardData& reward : _rewardData) {
    const Ref<Node> item = MissionPassObjectPool::Take(rewardItemTemplate->GetNode());
    rewardItems.push_back(item->Get<RewardItem>());
    rewardItems.back()->InitUI(reward);
    item->SetParent(rectTransformRewardParent, Node::Keep::LocalPlace);
    // Items stay invisible at zero scale until FlyIn brings them.
    item->SetLocalScale({});
  }
  co_await UnscaledSeconds(0.2);
  // A grid still switched on could pull the items back to their cells while they fly.
  SetLayout(false);
  const float room = rectTransformRewardParent->Parent()->Size().y - 20;   // two lines; a bought pass may owe nearly every kind
  // Shrinks but never enlarges: with room for 400, content of 500 is scaled to 0.8, and content of
  // 300 keeps 1.
  rectTransformRewardParent->SetLocalScale(Vec3::All(room / std::max(room, rectTransformRewardParent->Size().y)));
  float delay = 0;
  for (const auto& item : rewardItems) {
    item->FlyIn(button->GetNode()->Position(), delay);
    delay += 0.05f;
  }
}

// ---------------------------------------------------------------- taking it

void MissionPassClaimAllReward::OnClick() {
  // Locked before the payout, so a second tap can't start another.
  button->SetInteractable(false);
  OnExit();
}

void MissionPassClaimAllReward::OnExit() {
  SetRewardData(OwedRewards::Get());   // another season may have ended while the panel was open, or another device's game come
  const List<RewardData> rewards = std::exchange(_rewardData, List<RewardData>());
  // The kind needs no test here, because SumRewards passes on only rewards that have one.
  for (const RewardData& reward : rewards)
    GameEventLog::TrackResourceEarn("reward", "mission_pass_end_season", reward.Quantity, reward.RewardType->AbbreviationName,
                                    GameData::GetCurrentLevel() + 1);
  // Clearing and paying belong together: cleared alone, the rewards would be lost, and paid alone,
  // the next OnExit would find them again.
  Store::Together([&] {
    OwedRewards::Clear();
    GameData::PlayAnimationIncreaseReward(rewards, rewardTransform->Position(), {}, false, 1, false, true, FloatingRewardLayout::Circle);
  });
  if (const auto pass = Manager()) pass->CheckAvailable();   // between two seasons the button stands only for this
  Later(2, [this] { button->SetInteractable(true); });
}

// The rewards must go into the owed store as well, because OnExit pays from there and not from the
// list shown. The doubled kinds try the summing, for example two of 12 that become 24.
void MissionPassClaimAllReward::TestFunction() {
  List<RewardData> rewards;
  const auto types = RewardTypeManager::OfGame();
  for (const auto& [code, quantity] : {std::pair("C", 1000), std::pair("C", 1000), std::pair("H", 10), std::pair("H", 10), std::pair("F", 12),
                                       std::pair("F", 12), std::pair("M", 13), std::pair("E", 15)})
    rewards.Add({types->GetRewardType(code), quantity});
  OwedRewards::Add(rewards);
  SetRewardData(rewards);
  StateManager::I()->LoadPopup("MissionPassClaimAllRewardPopup");
}

}   // namespace MetaLayer::MissionPass
