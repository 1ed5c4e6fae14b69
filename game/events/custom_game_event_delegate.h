#pragma once

#include "game/events/game_event_manager.h"

// What scheduled events can do in the game: above all, give the player what they hand out.
class CustomGameEventDelegate : public Component, public KVTGameEvent::IGameEventManager {
  COMPONENT(CustomGameEventDelegate, Component)

 public:
  int GetCurrentLevel() override;
  void TrackEvent(const std::string& eventName, const ValueMap& parameters) override;
  void OnGetRewards(const Rewards& rewards, Ref<KVTGameEvent::GameEvent> fromGameEvent) override;   // what it doesn't know is skipped
  void SetEnableBannerAds(bool enable) override;
  void ShowLoadingPanel(const std::string& message) override;
  void HideLoadingPanel() override;

 protected:
  void OnCreate() override;
};
