#pragma once

#include "game/core/singletons.h"
#include "game/meta/weekly_challenge/config/weekly_challenge_event_config.h"

ENUM(FetchConfigResult, success, pending, fail)

// Fetches what challenges there are, once the remote values are there. It lives as long as the app.
class WeeklyChallengeConfigDataHandler : public SceneSingleton<WeeklyChallengeConfigDataHandler> {
  COMPONENT(WeeklyChallengeConfigDataHandler, Component)

 public:
  using ConfigList = List<Shared<WeeklyChallengeEventConfig>>;

  void WaitToFetch();   // fetches as soon as it can; a wait that was on ends
  void Fetch();         // now
  FetchConfigResult Result() const { return _result; }
  ConfigList Configs() const { return _result == FetchConfigResult::success ? _configs : ConfigList(nullptr); }   // none when there are none

 protected:
  void OnCreate() override { Scene::Keep(GetNode()); }

 private:
  Routine Wait();

  FetchConfigResult _result = FetchConfigResult::fail;
  ConfigList _configs = nullptr;
  RoutineHandle _waiting;
};
