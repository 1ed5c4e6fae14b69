#pragma once

#include "engine/scene/scene.h"

// The full screen between levels.
class StateHome : public Component {
  COMPONENT(StateHome, Component)

 public:
  static Ref<StateHome> Find() { return Scene::FindFirst<StateHome>(); }   // none while no home screen is loaded

  void UpdateUI() {}
  void UpdateCoinQuantity() {}
  void UpdateTextLevel() {}
  static void CheckSyncDataFromFirestore(bool) {}
};
