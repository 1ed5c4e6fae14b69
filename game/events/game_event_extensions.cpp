/*
 * Forwards what events ask for to whoever can do it: the game through GameEventManager::Delegate,
 * the other events through the host's list, and the reward panels, tooltips and popups through
 * their own classes. Where the delegate, the host or a panel is looked up, its absence turns the
 * call into nothing, 0 or null. The only state kept here is a cache of item icons, which events
 * have to clear when theirs change.
 */
#include "game/events/game_event_extensions.h"

#include "engine/time/tween.h"
#include "game/events/rewards/game_event_claim_all_reward.h"
#include "game/events/rewards/game_event_floating_reward.h"

namespace KVTGameEvent {

// Read anew at each call, so a delegate that is set or replaced later takes effect at once.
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
  // A negative duration counts as 0: no hiding is scheduled. The delayed call goes through
  // HideLoadingPanel, which looks for the delegate again at that moment.
  if (showDuration > 0) tween::Call(showDuration, [gameEvent] { HideLoadingPanel(gameEvent); }).Unscaled();
}
void GameEventExtensions::HideLoadingPanel(Ref<GameEvent>) {
  if (Game()) Game()->HideLoadingPanel();
}

// Items that some event has an icon for are offered to all events, and those that don't know them
// ignore them by default. Then the game gets the whole list, internal items included, and has to
// skip the codes it doesn't know. With 50 "C" and 2 "key", where only one event has an icon for
// "key", events are told of the 2 keys and the game of both entries.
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

// Asks the events in the host's order, and the first with an icon wins. Only finds are cached: an
// unknown item is searched for again each time, so it is found as soon as an event can show it.
Shared<Sprite> GameEventExtensions::GetInternalItemSprite(const std::string& itemID) {
  const auto known = _dictionaryForInternalItemSprite->find(itemID);
  // The event isn't asked again, so a changed icon stays hidden until ClearInternalItemCache.
  if (known != _dictionaryForInternalItemSprite->end()) return known->second.second;
  if (const auto host = GameEventManager::I())
    for (const Ref<GameEvent>& event : host->GameEvents())
      if (const Shared<Sprite> icon = GetInternalItemSprite(event, itemID)) {
        // The event is stored beside its icon so that ClearInternalItemCache can tell whose
        // entries to drop.
        _dictionaryForInternalItemSprite->emplace(itemID, std::pair(event, icon));
        return icon;
      }
  return nullptr;
}
// Accepting null lets the search above run over empty entries in the host's list.
Shared<Sprite> GameEventExtensions::GetInternalItemSprite(Ref<GameEvent> gameEvent, const std::string& itemID) {
  return gameEvent ? gameEvent->GetInternalItemSprite(itemID) : nullptr;
}
// Needed whenever an event's icons change, or the lookup by item alone keeps giving the old ones.
// Entries of other events stay.
void GameEventExtensions::ClearInternalItemCache(Ref<GameEvent> gameEvent) {
  std::erase_if(*_dictionaryForInternalItemSprite, [&](const auto& item) { return item.second.first == gameEvent; });
}

// The event's own icon comes first, so it can replace that of a reward code. Other events are not
// asked, and without an event only the reward list counts.
Shared<Sprite> GameEventExtensions::GetItemSprite(Ref<GameEvent> gameEvent, const std::string& itemID) {
  if (const Shared<Sprite> own = GetInternalItemSprite(gameEvent, itemID)) return own;
  const auto types = GetGameEventRewardTypeList(gameEvent);
  return types ? types->GetSpriteByName(itemID) : nullptr;
}

// ---------------------------------------------------------------- rewards, and bubbles

Shared<DynamicReward::GameEventRewardTypeList> GameEventExtensions::GetGameEventRewardTypeList(Ref<GameEvent>) {
  // The list belongs to the claim panel, so without that panel reward codes have no icons either.
  const auto panel = GameEventClaimAllReward::Instance();
  return panel ? panel->RewardTypeList() : nullptr;
}
void GameEventExtensions::PlayAnimationClaim(Ref<GameEvent> gameEvent, const RewardList& rewards, Vec3 position, bool hasOverlay, int bonus,
                                             bool useLocalPosition, bool addData) {
  if (const auto panel = GameEventFloatingReward::Instance())
    panel->PlayAnimation(gameEvent, rewards, position, hasOverlay, bonus, useLocalPosition, addData);
}
void GameEventExtensions::ShowClaimAllReward(Ref<GameEvent> gameEvent, const RewardList& rewards, const std::string& description,
                                             Action<> onCompletedAction) {
  // Without a panel nothing is shown and onCompletedAction doesn't run.
  if (const auto panel = GameEventClaimAllReward::Instance()) panel->Show(gameEvent, rewards, description, onCompletedAction);
}
void GameEventExtensions::ShowToolTip(Ref<GameEvent>, GameEventToolTipPosition where, Vec3 position, const std::string& message, bool useSpriteAsset,
                                      float scale) {
  if (const auto bubble = GameEventToolTip::Instance()) bubble->Show(where, position, message, useSpriteAsset, scale);
}
void GameEventExtensions::ShowToolTip(Ref<GameEvent>, GameEventToolTipPosition where, Vec3 position, const RewardList& rewardItems, float scale,
                                      bool enableSeparator) {
  if (const auto bubble = GameEventToolTip::Instance()) bubble->Show(where, position, rewardItems, scale, enableSeparator);
}

// ---------------------------------------------------------------- popups

Ref<GameEventPopup> GameEventExtensions::Show(Ref<GameEvent> gameEvent, const std::string& gameEventPopupPath) {
  return GameEventPopupManager::Show(gameEvent, gameEventPopupPath);
}
Ref<GameEventPopup> GameEventExtensions::Show(Ref<GameEvent> gameEvent, Ref<GameEventPopup> refPopup) {
  return GameEventPopupManager::Show(gameEvent, refPopup);
}
void GameEventExtensions::HidePopup(Ref<GameEvent> gameEvent) { GameEventPopupManager::Hide(gameEvent); }
// Closes exactly the popup given; the event plays no part.
void GameEventExtensions::HidePopup(Ref<GameEvent>, Ref<GameEventPopup> popup) { GameEventPopupManager::Hide(popup); }
void GameEventExtensions::HideAllPopups(Ref<GameEvent> gameEvent) { GameEventPopupManager::HideAllPopups(gameEvent); }
// Only the popup's event is passed on, so the popup must not be null, and another popup of that
// event may be the one that closes. To close a certain one, use HidePopup with it.
void GameEventExtensions::Hide(Ref<GameEventPopup> gameEventPopup) { GameEventPopupManager::Hide(gameEventPopup->gameEvent); }

void GameEventExtensions::CompletedShowRewardsOnButtonAtHome(Ref<GameEvent> gameEvent) {
  if (const auto host = GameEventManager::I()) host->CompletedShowRewardsOnButtonAtHome(gameEvent);
}

}   // namespace KVTGameEvent
