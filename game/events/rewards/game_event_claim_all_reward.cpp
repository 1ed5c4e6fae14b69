/*
 * Shows a set of rewards on a full-screen panel and gives them when its button is tapped. Show
 * merges the rewards, turns the canvas on and starts InitUI, which fills the panel with pooled
 * cells while it fades in. OnClick leads to Hide, which gives the rewards at once, then fades out
 * and later calls the completion action. The merged _rewardData links the two halves: what was
 * shown is what is given.
 */
#include "game/events/rewards/game_event_claim_all_reward.h"

#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/scene/scene.h"
#include "engine/time/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/content_size_fitter.h"
#include "engine/ui/layout/grid_layout.h"
#include "engine/ui/tweens.h"
#include "game/events/game_event_extensions.h"
#include "game/events/game_event_manager.h"
#include "game/events/rewards/game_event_floating_reward.h"

namespace KVTGameEvent {

DESCRIBE(GameEventClaimAllReward,
         FIELDS(_canvas, congratulationTitle, button, rectTransformRewardParent, rewardTransform, canvasGroup, returnCallbackAfter, _description,
                customPosition, ShowFloatingRewardAnimationsAfterClaimed, ShowFloatingReward_UseLocalPosition) OPERATIONS(TestFunction))

using DynamicReward::RewardData;

Ref<GameEventClaimAllReward> GameEventClaimAllReward::Instance() {
  static Static<Ref<GameEventClaimAllReward>> instance;
  // Searched for again whenever the kept reference is empty, so a panel of a later scene is found
  // too.
  if (!*instance) instance = Scene::FindFirst<GameEventClaimAllReward>();
  if (!*instance) Log::Error("NullReceiptException: Please check class GameEventClaimAllReward");
  return instance;
}

Shared<DynamicReward::GameEventRewardTypeList> GameEventClaimAllReward::RewardTypeList() {
  if (!_rewardTypeList) _rewardTypeList = DynamicReward::GameEventRewardTypeList::OfGame();
  return _rewardTypeList;
}

void GameEventClaimAllReward::OnCreate() {
  button->onClick.Add(this, &GameEventClaimAllReward::OnClick);
  if (canvasGroup) canvasGroup->SetAlpha(0);
  Open(false);
}

// Opened it is seen and takes touches; in between, while it fades, it is only seen.
void GameEventClaimAllReward::Open(bool isOpen) {
  // Without a group there is nothing to block touches with, and the button's own state alone
  // decides.
  if (canvasGroup) {
    canvasGroup->SetInteractable(isOpen);
    canvasGroup->SetBlocksTouches(isOpen);
  }
  // Opening ends here because Show has turned the canvas on already, before the fade. Closing also
  // stops the canvas and the scenery, so a hidden panel costs no drawing or animation.
  if (isOpen) return;
  if (_canvas) _canvas->SetEnabled(false);
  if (const Ref<Animator> scenery = TryGet<Animator>()) scenery->SetEnabled(false);
}
void GameEventClaimAllReward::PlayAnimation() {
  const Ref<Animator> scenery = TryGet<Animator>();
  if (!scenery) return;
  scenery->SetEnabled(true);
  scenery->Rebind();
}

// ---------------------------------------------------------------- what there is

void GameEventClaimAllReward::SetRewardData(const Rewards& rewardData) {
  // Works in three steps: entries of quantity 0 for the event's own items, the same for all known
  // types, then the sums. Cells thus follow the order of the types and not that of the input, and
  // two rewards of 1000 "C" become one of 2000.
  Map<std::string, RewardData> merged;
  for (const RewardData& reward : rewardData)   // items that only exist in an event come first
    if (!merged.Has(reward.RewardName) && GameEventExtensions::GetInternalItemSprite(reward.RewardName))
      merged.Set(reward.RewardName, {reward.RewardName, 0, reward.DoubleCollect, reward.CustomName});
  for (const auto& type : RewardTypeList()->DynamicRewards)
    if (!merged.Has(type.RewardName)) merged.Set(type.RewardName, {type.RewardName, 0, false, ""});
  // A code that got no entry above is not found here and drops out. The sum stops at the limit
  // instead of overflowing.
  for (const RewardData& reward : rewardData)
    if (RewardData* sum = merged.Find(reward.RewardName)) sum->Quantity = AddSaturated(sum->Quantity, reward.Quantity);
  _rewardData = Rewards();
  // Known types that weren't among the rewards still have 0 and get no cell.
  for (const auto& [code, reward] : merged)
    if (reward.Quantity > 0) _rewardData.Add(reward);
}

// ---------------------------------------------------------------- opening

void GameEventClaimAllReward::Show(Ref<GameEvent> fromGameEvent, const List<std::pair<std::string, int>>& rewardData, const std::string& description,
                                   Action<> onCompletedAction) {
  Rewards rewards;
  for (const auto& [code, amount] : rewardData) rewards.Add({code, amount, false, ""});
  Show(fromGameEvent, rewards, description, std::move(onCompletedAction));
}

void GameEventClaimAllReward::Show(Ref<GameEvent> fromGameEvent, const Rewards& rewardData, const std::string& description,
                                   Action<> onCompletedAction, Action<> onGiven) {
  showFromGameEvent = fromGameEvent;
  _onCompletedAction = std::move(onCompletedAction);
  _onGiven = std::move(onGiven);
  SetRewardData(rewardData);
  if (_canvas) _canvas->SetEnabled(true);
  GetNode()->SetAsLast();
  // The layouts must be on while InitUI adds the cells, as it turned them off at the end of the
  // previous opening.
  SetActiveAllComponent(true);
  StartRoutine(InitUI());
  GameEventManager::I()->AudioSystem()->PlaySound("ClaimAllReward_GetItem", false);
  if (canvasGroup) {
    tween::Of(canvasGroup).Kill();   // it may still be closing
    // Touches are let through to the panel only when the fade is complete.
    tween::Fade(canvasGroup, 1, 0.2f).OnComplete([this] { Open(true); });
  }
  if (_description) {
    _description->SetText(description);
    _description->SetActive(!description.empty());
  }
  // The title starts at scale zero and pops up together with the button's release.
  congratulationTitle->SetLocalScale({});
  button->SetInteractable(false);
  Later(0.2f, [this] {
    button->SetInteractable(true);
    tween::Scale(congratulationTitle, 1, 0.3f).Ease(Ease::OutBack);
  });
  PlayAnimation();
}

Routine GameEventClaimAllReward::InitUI() {
  // Cells of the previous opening go back to the pool first. The exchange leaves the member empty,
  // so the new cells don't mix with the old.
  for (const auto& cell : std::exchange(rewardItems, {})) GameEventObjectPool::Instance()->Despawn(cell->GetNode());
  co_await Seconds(0.15);
  for (const RewardData& reward : _rewardData) {
    if (!_rewardItemTemplate) _rewardItemTemplate = Assets::Load<Node>(FolderPathExtensions::GetVariantTemplatePath(*this, "GE_RewardItem"));
    // Only the cells are missing then: the rewards are in _rewardData, and Hide still gives them.
    if (!_rewardItemTemplate) {
      Log::Error("No prefab GE_RewardItem to load.");
      co_return;
    }
    const auto cell = GameEventObjectPool::Instance()->Spawn(_rewardItemTemplate)->Get<DynamicReward::RewardItem>();
    cell->InitUI(reward);
    rewardItems.push_back(cell);
    cell->GetNode()->SetParent(rectTransformRewardParent, Node::Keep::LocalPlace);
    // Scale zero keeps the cells out of sight while they are being placed.
    cell->GetNode()->SetLocalScale({});
  }
  // With fewer custom places than cells, the cells beyond them keep the place the layout gives
  // them.
  const auto places = customPosition.GetCases(static_cast<int>(rewardItems.size()));
  for (int i = 0; i < std::min(static_cast<int>(places.size()), static_cast<int>(rewardItems.size())); i++)
    rewardItems[static_cast<size_t>(i)]->GetNode()->SetLocalPosition(Vec3(places[static_cast<size_t>(i)]));
  co_await UnscaledSeconds(0.2);   // the layout has placed them
  // Layouts that stayed on could pull the cells back while they are animated.
  SetActiveAllComponent(false);
  float delay = 0;
  for (const auto& cell : rewardItems) {
    // Each cell starts 0.05 seconds after the one before: 0, 0.05, 0.1 and so on.
    cell->InitAnimation(button->GetNode()->Position(), delay);
    cell->PlayAnimation();
    delay += 0.05f;
  }
}

void GameEventClaimAllReward::SetActiveAllComponent(bool isActive) {
  for (const auto& fitter : rectTransformRewardParent->All<ContentSizeFitter>()) fitter->SetEnabled(isActive);
  for (const auto& grid : rectTransformRewardParent->All<GridLayout>()) grid->SetEnabled(isActive);
}

// ---------------------------------------------------------------- closing

void GameEventClaimAllReward::OnClick() {
  // A second tap during the fade would give the rewards again; close turns the button on again.
  button->SetInteractable(false);
  Hide();
}

void GameEventClaimAllReward::GiveRewards() {
  // Either branch gives the rewards exactly once: here the last argument makes the floating panel
  // store them, below it is done directly.
  if (ShowFloatingRewardAnimationsAfterClaimed) {
    const Vec3 from = ShowFloatingReward_UseLocalPosition ? rewardTransform->LocalPosition() : rewardTransform->Position();
    return GameEventFloatingReward::Instance()->PlayAnimation(showFromGameEvent, _rewardData, from, false, 1, ShowFloatingReward_UseLocalPosition,
                                                              true);
  }
  GameEventExtensions::Rewards pairs;
  for (const RewardData& reward : _rewardData) pairs.push_back({reward.RewardName, reward.Quantity});
  GameEventExtensions::OnGetRewards(showFromGameEvent, pairs);
}

void GameEventClaimAllReward::Hide() {
  // The caller's action and the rewards are stored as one piece. The action is taken out of the
  // member before it runs, so it can't run twice.
  Store::Together([this] {
    if (const Action<> given = std::exchange(_onGiven, nullptr)) given();
    GiveRewards();
  });
  const auto close = [this] {
    button->SetInteractable(true);
    Open(false);
  };
  // Without a group there is nothing to fade, and the panel closes at once.
  canvasGroup ? void(tween::Fade(canvasGroup, 0, 0.2f).OnComplete(close)) : close();
  // Never earlier than the 0.2 seconds of the fade: a setting of 0 waits 0.2, the default of 0.5
  // stays.
  if (_onCompletedAction) Later(std::max(returnCallbackAfter, 0.2f), _onCompletedAction);
  StopAnimation();
}

// Shows the merging: eight rewards, but "C" and "H" come twice, so there are at most six cells,
// with 2000 "C" and 20 "H".
void GameEventClaimAllReward::TestFunction() {
  Show(nullptr,
       Rewards{{"C", 1000, false, ""},
               {"C", 1000, false, ""},
               {"H", 10, false, ""},
               {"H", 10, false, ""},
               {"F", 12, false, ""},
               {"M", 12, false, ""},
               {"E", 13, false, ""},
               {"ETime", 15, false, ""}},
       "", nullptr);
}

}   // namespace KVTGameEvent
