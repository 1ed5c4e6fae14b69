#pragma once

#include "engine/base/base.h"

// How many stars fill the star chest; more with every few chests that the player opened.
struct StarChestConfigData {
  int MinValue = 0, MaxValue = 0, IncrementValue = 0;
  int BlockIncrement = 0;   // chests between two steps; 0: it never grows
  int StartingLevel = 0;    // from which level on, as players count

  bool Verify() const;
  int GetRequiredValue() const;
  std::string ToString() const;
  RECORD(StarChestConfigData)
};

class StarChestConfig {
 public:
  inline static const std::string CONFIG_NAME = "StarChestProgress", KEY_STAR_CHEST_CONFIG = "STAR_CHEST_CONFIG",
                                  KEY_STAR_CHEST_CLAIM_COUNT = "STAR_CHEST_CLAIM_COUNT", KEY_STAR_CHEST_BEGIN_LEVEL = "STAR_CHEST_BEGIN_LEVEL";
  inline static Static<std::string> ConfigRawData;
  inline static Static<std::optional<::StarChestConfigData>> StarChestConfigData;   // in force

  static void FetchConfig();   // afterwards there always is one in force
  static int GetStarChestRequiredValue();
  static void IncreaseClaimCount();
  static int GetClaimCount();
  static void SetClaimCount(int value, bool force);
  static void SetBeginLevel();
  static int GetBeginLevel();
  static void SetSavedStarChestConfig(const std::string& text);
  static std::string GetSavedStarChestConfig();
  static void LoadSavedConfigData();
  static ::StarChestConfigData GetDefaultValue();
};
