#pragma once

#include "game/events/magic_cauldron/puzzle/elixir_kinds.h"
#include "game/player/rewards/dynamic_reward.h"

namespace KVTGameEvent::MagicCauldron {

struct MagicCauldronConfigAsset;
struct MagicCauldronRemoteConfig;

// The season in which the player is, as it was told when it began.
struct MagicCauldronSeasonData {
  int LevelRequired = 0;
  DateTime SeasonStartDate, SeasonEndDate;
  std::string Key;
  int CurrentSeason = -1;
  bool IsEnable = false;
  List<DynamicReward::RewardData> GrandReward;
  Map<int, List<DynamicReward::RewardData>> RewardDict;   // by stage
  Map<int, int> StageDict;                                // kinds of elixirs by stage: these stay as they were first told
  RECORD(MagicCauldronSeasonData)

  bool IsInSeasonTime(DateTime time) const { return SeasonStartDate < time && time < SeasonEndDate; }
};

// What a player has of the cauldron. Its names and their order are those of the stored text.
struct MagicCauldronData {
  int CountCurrency = 0;                       // elixirs to spend
  int CurrentLevel = 0;                        // the stage, from 0; 15 when all are solved
  Elixirs ListItemResult;                      // the hidden order
  List<Elixirs> ListOldOrder = nullptr;        // whole rows that were tried, the oldest first
  Elixirs ListOnLand, ListOnTray, ListFixed;   // by place; ListFixed: only what was judged right
  bool IsInitialized = false;                  // the board was opened in this season
  MagicCauldronSeasonData SeasonData;
  bool OpenLastChance = false;                              // used, or there was no season to begin with
  bool ClaimGrandReward = false;                            // it was paid
  bool IsCompleteEvent = false, IsEventAvailable = false;   // only written, for whoever reads the text
  RECORD(MagicCauldronData)

  static MagicCauldronData DefaultValue() { return {}; }
  static std::optional<MagicCauldronData> FromText(const std::string& text);   // none when it can't be read
  std::string ToText();

  void AssignSeasonDefaultValue() { SeasonData = {}; }
  void InitSeasonalData(const Shared<MagicCauldronRemoteConfig>& config, MagicCauldronConfigAsset& asset);
  bool HasAllStages() const { return CurrentLevel > 14; }
  bool IsBoardSound() const;   // else its stage has to be drawn anew
};

}   // namespace KVTGameEvent::MagicCauldron
