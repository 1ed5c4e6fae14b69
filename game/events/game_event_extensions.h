#pragma once

#include "game/events/game_event_manager.h"
#include "game/events/game_event_popup.h"
#include "game/events/rewards/game_event_tool_tip.h"

// How events, and the panels that show their rewards, reach the game and each other. Each call names the event that asks, or none.
// FetchEvents lies in schedule/game_event_config.h.
namespace KVTGameEvent::GameEventExtensions {

using Rewards = IGameEventManager::Rewards;

// ---------------------------------------------------------------- the game; without a delegate nothing happens
int GetCurrentLevel(Ref<GameEvent> gameEvent);   // as players count; 0 without a delegate
void TrackEvent(Ref<GameEvent> gameEvent, const std::string& eventName, const ValueMap& parameters);
void SetEnableBannerAds(Ref<GameEvent> gameEvent, bool enable);
void ShowLoadingPanel(Ref<GameEvent> gameEvent, const std::string& message, float showDuration = 0);   // 0: until HideLoadingPanel
void HideLoadingPanel(Ref<GameEvent> gameEvent);
void OnGetRewards(Ref<GameEvent> gameEvent, const Rewards& rewards);   // gives them
inline void OnGetRewards(const Rewards& rewards) { OnGetRewards(nullptr, rewards); }

// ---------------------------------------------------------------- items that only an event knows
Shared<Sprite> GetInternalItemSprite(const std::string& itemID);   // of whichever event has it; or none
Shared<Sprite> GetInternalItemSprite(Ref<GameEvent> gameEvent, const std::string& itemID);
void ClearInternalItemCache(Ref<GameEvent> gameEvent);

Shared<Sprite> GetItemSprite(Ref<GameEvent> gameEvent, const std::string& itemID);   // the event's own, else that of a reward code

// ---------------------------------------------------------------- rewards, and bubbles (rewards/)
using RewardList = List<DynamicReward::RewardData>;
Shared<DynamicReward::GameEventRewardTypeList> GetGameEventRewardTypeList(Ref<GameEvent> gameEvent);
void PlayAnimationClaim(Ref<GameEvent> gameEvent, const RewardList& rewards, Vec3 position, bool hasOverlay, int bonus, bool useLocalPosition,
                        bool addData);
void ShowClaimAllReward(Ref<GameEvent> gameEvent, const RewardList& rewards, const std::string& description, Action<> onCompletedAction);
void ShowToolTip(Ref<GameEvent> gameEvent, GameEventToolTipPosition where, Vec3 position, const std::string& message, bool useSpriteAsset,
                 float scale);
void ShowToolTip(Ref<GameEvent> gameEvent, GameEventToolTipPosition where, Vec3 position, const RewardList& rewardItems, float scale,
                 bool enableSeparator);

// ---------------------------------------------------------------- popups
Ref<GameEventPopup> Show(Ref<GameEvent> gameEvent, const std::string& gameEventPopupPath);
Ref<GameEventPopup> Show(Ref<GameEvent> gameEvent, Ref<GameEventPopup> refPopup);
void HidePopup(Ref<GameEvent> gameEvent);
void HidePopup(Ref<GameEvent> gameEvent, Ref<GameEventPopup> popup);
void HideAllPopups(Ref<GameEvent> gameEvent);
void Hide(Ref<GameEventPopup> gameEventPopup);   // the newest popup of its event

void CompletedShowRewardsOnButtonAtHome(Ref<GameEvent> gameEvent);

}   // namespace KVTGameEvent::GameEventExtensions
