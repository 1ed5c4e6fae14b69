#pragma once

#include "game/core/singletons.h"

// Object packs unlock one after another by winning levels; a new one is featured for two levels and kept apart for 21.
class NewPackController : public SingletonComponent<NewPackController> {
  COMPONENT(NewPackController, Component)

 public:
  static constexpr int MIN_PACK_UNLOCK = 42;
  static const std::vector<std::string> packNames;   // in the order of unlocking
  inline static Static<bool> CheatNewPack{false};    // a switch of the testers' panel

  static void UpdateNewPackForOldUser();   // everybody has at least the first 42
  static int GetTotalPackUnlocked();
  static void SetTotalPackUnlocked(int value);
  static bool IsUnlockedMinPack();   // fewer than 42 are unlocked
  static bool HasPackToUnlock();
  static void IncreaseTotalPackUnlocked();                   // only while HasPackToUnlock
  static bool HaveUnlockedPack(const std::string& packId);   // packs outside the table count as unlocked

  static int GetLevelProgressUnlockPack();
  static void SetProgressUnlockPack(int value);
  static void IncreaseLevelProgressUnlockPack();
  static void ResetLevelProgressUnlockPack();
  static int LevelsToUnlockNewPack();

  static void OnPackUnlock(int levelIndex);
  static bool NeedPackObjectInLevel(int levelIndex);
  static bool ForceNewPackCategory(int difficulty);   // whether the level draws only from the new pack
};
