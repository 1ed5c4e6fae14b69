#pragma once

#include "engine/device/files.h"
#include "engine/scene/assets.h"
#include "game/events/game_event_manager.h"
#include "services/remote_config/remote_config.h"
#include "tests/rig/rig.h"

// The host of the scheduled events, without the rest of the game.
class EventsRig : public Rig {
 public:
  void Publish(const std::string& json) {   // remote values, in effect at once
    ASSERT_TRUE(Files::Write("remote_config.json", json));
    Service<RemoteConfig>().FetchAndActivateAsync();
    Run(0.5);
  }
  Ref<KVTGameEvent::GameEventManager> MakeHost() {
    return Clone(Assets::Load<Node>("scenes/main/GameEvents"))->TryGetBelow<KVTGameEvent::GameEventManager>();
  }
};
