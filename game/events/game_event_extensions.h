#pragma once

#include "game/events/game_event_manager.h"
#include "game/events/game_event_popup.h"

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

// ---------------------------------------------------------------- popups
Ref<GameEventPopup> Show(Ref<GameEvent> gameEvent, const std::string& gameEventPopupPath);
Ref<GameEventPopup> Show(Ref<GameEvent> gameEvent, Ref<GameEventPopup> refPopup);
void HidePopup(Ref<GameEvent> gameEvent);
void HidePopup(Ref<GameEvent> gameEvent, Ref<GameEventPopup> popup);
void HideAllPopups(Ref<GameEvent> gameEvent);
void Hide(Ref<GameEventPopup> gameEventPopup);   // the newest popup of its event

void CompletedShowRewardsOnButtonAtHome(Ref<GameEvent> gameEvent);

}   // namespace KVTGameEvent::GameEventExtensions
