#pragma once

#include "engine/base/base.h"
#include "game/player/booster_type.h"

class BaseBoosterButton;

// Which button stands for a booster now. Everything here does nothing without one.
class BoosterButtonManager {
 public:
  static void Add(BoosterType type, const Ref<BaseBoosterButton>& button);   // in place of an earlier one
  static void Remove(BoosterType type, const Ref<BaseBoosterButton>& button);
  static Ref<BaseBoosterButton> GetButton(BoosterType type);

  static void SetInteractable(BoosterType type, bool interactable);
  static void UpdateUI(BoosterType type);
  static void CheckToShowTutorial(BoosterType type);
  static bool WillEnableTutorial(BoosterType type);

 private:
  inline static Static<std::map<BoosterType, Ref<BaseBoosterButton>>> _buttons;
};
