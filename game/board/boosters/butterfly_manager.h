#pragma once

#include "game/core/singletons.h"
#include "game/levels/objects/object_data.h"

// Knows all butterflies.
class ButterflyManager : public SingletonComponent<ButterflyManager> {
  COMPONENT(ButterflyManager, Component)

 public:
  List<Shared<ObjectData>> GetButterflies(int pair) const;   // so many different ones; all of them for 0

 protected:
  void OnCreate() override;

 private:
  List<Shared<ObjectData>> _objectDataButterflies;
};
