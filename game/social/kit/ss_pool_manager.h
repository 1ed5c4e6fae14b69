#pragma once

#include "game/social/kit/scene_singleton.h"

// Keeps what is shown over and over, such as the frames of portraits, by the name of its template. What nobody wanted for two minutes goes.
class SSPoolManager : public Advance::SceneSingleton<SSPoolManager> {
  COMPONENT(SSPoolManager, Component)

 public:
  Ref<Node> Spawn(const Ref<Node>& original, const Ref<Node>& parent);   // the one that has waited longest, or a new one
  void DeSpawn(const Ref<Node>& obj);

 protected:
  void OnUpdate() override;

 private:
  struct Free {
    Ref<Node> object;
    double since;
  };
  void CleanUp();

  std::map<std::string, std::deque<Free>> pools;
  int frameCounter = 0;
};
