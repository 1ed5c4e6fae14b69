#include "game/events/game_event_extensions.h"

#include "engine/time/tween.h"

namespace KVTGameEvent {

static Ref<IGameEventManager> Game() { return GameEventManager::Delegate; }

// ---------------------------------------------------------------- the game

int GameEventExtensions::GetCurrentLevel(Ref<GameEvent>) { return Game() ? Game()->GetCurrentLevel() : 0; }
void GameEventExtensions::TrackEvent(Ref<GameEvent>, const std::string& eventName, const ValueMap& parameters) {
  if (Game()) Game()->TrackEvent(eventName, parameters);
}
void GameEventExtensions::SetEnableBannerAds(Ref<GameEvent>, bool enable) {
  if (Game()) Game()->SetEnableBannerAds(enable);
}
void GameEventExtensions::ShowLoadingPanel(Ref<GameEvent> gameEvent, const std::string& message, float showDuration) {
  if (!Game()) return;
  Game()->ShowLoadingPanel(message);
  if (showDuration > 0) tween::Call(showDuration, [gameEvent] { HideLoadingPanel(gameEvent); }).Unscaled();
}
void GameEventExtensions::HideLoadingPanel(Ref<GameEvent>) {
  if (Game()) Game()->HideLoadingPanel();
}

void GameEventExtensions::OnGetRewards(Ref<GameEvent> gameEvent, const Rewards& rewards) {
  if (const auto host = GameEventManager::I())
    for (const auto& [itemID, amount] : rewards)
      if (GetInternalItemSprite(itemID))
        for (const Ref<GameEvent>& event : host->GameEvents())
          if (event) event->IncreaseInternalItem(itemID, amount);
  if (Game()) Game()->OnGetRewards(rewards, gameEvent);
}

// ---------------------------------------------------------------- items that only an event knows

static Static<std::map<std::string, std::pair<Ref<GameEvent>, Shared<Sprite>>>> _dictionaryForInternalItemSprite;

Shared<Sprite> GameEventExtensions::GetInternalItemSprite(const std::string& itemID) {
  const auto known = _dictionaryForInternalItemSprite->find(itemID);
  if (known != _dictionaryForInternalItemSprite->end()) return known->second.second;
  if (const auto host = GameEventManager::I())
    for (const Ref<GameEvent>& event : host->GameEvents())
      if (const Shared<Sprite> icon = GetInternalItemSprite(event, itemID)) {
        _dictionaryForInternalItemSprite->emplace(itemID, std::pair(event, icon));
        return icon;
      }
  return nullptr;
}
Shared<Sprite> GameEventExtensions::GetInternalItemSprite(Ref<GameEvent> gameEvent, const std::string& itemID) {
  return gameEvent ? gameEvent->GetInternalItemSprite(itemID) : nullptr;
}
void GameEventExtensions::ClearInternalItemCache(Ref<GameEvent> gameEvent) {
  std::erase_if(*_dictionaryForInternalItemSprite, [&](const auto& item) { return item.second.first == gameEvent; });
}

// ---------------------------------------------------------------- popups

Ref<GameEventPopup> GameEventExtensions::Show(Ref<GameEvent> gameEvent, const std::string& gameEventPopupPath) {
  return GameEventPopupManager::Show(gameEvent, gameEventPopupPath);
}
Ref<GameEventPopup> GameEventExtensions::Show(Ref<GameEvent> gameEvent, Ref<GameEventPopup> refPopup) {
  return GameEventPopupManager::Show(gameEvent, refPopup);
}
void GameEventExtensions::HidePopup(Ref<GameEvent> gameEvent) { GameEventPopupManager::Hide(gameEvent); }
void GameEventExtensions::HidePopup(Ref<GameEvent>, Ref<GameEventPopup> popup) { GameEventPopupManager::Hide(popup); }
void GameEventExtensions::HideAllPopups(Ref<GameEvent> gameEvent) { GameEventPopupManager::HideAllPopups(gameEvent); }
void GameEventExtensions::Hide(Ref<GameEventPopup> gameEventPopup) { GameEventPopupManager::Hide(gameEventPopup->gameEvent); }

void GameEventExtensions::CompletedShowRewardsOnButtonAtHome(Ref<GameEvent> gameEvent) {
  if (const auto host = GameEventManager::I()) host->CompletedShowRewardsOnButtonAtHome(gameEvent);
}

}   // namespace KVTGameEvent
