#pragma once

#include "engine/base/base.h"

// What the race keeps and what it is set up by. A record with a list equals another one only when both hold the same list.

// A computer racer. Its table tells the step after each round; it is drawn when a stage begins.
struct AIConfigDto {
  int aiNum = 0;
  float winRate = 0;   // of a round
  double minCompletePerRound = 0;
  float minCompleteBufferRandom = 0;
  List<int> stepByTimeList;
  bool operator==(const AIConfigDto&) const = default;
  RECORD(AIConfigDto)
};

struct SpaceMissionReward {
  std::string name;   // a reward code
  int amount = 0;     // minutes, for what lasts a time
  bool IsTime() const { return Contains(name, "Time"); }
  bool operator==(const SpaceMissionReward&) const = default;
  RECORD(SpaceMissionReward)
};

struct StageConfigDto {
  List<SpaceMissionReward> rewardList;
  List<int> aiPlayerList;   // their numbers
  int numOfStepToFinish = 0;
  bool operator==(const StageConfigDto&) const = default;
  RECORD(StageConfigDto)
};

struct RacerUIInfo {
  std::string racerName;
  int avatarId = 0;   // among the pictures that the game gives
  bool operator==(const RacerUIInfo&) const = default;
  RECORD(RacerUIInfo)
};

struct AiRacerInfoDto {
  List<RacerUIInfo> aiInfoList;
  bool operator==(const AiRacerInfoDto&) const = default;
  RECORD(AiRacerInfoDto)
};

struct UserRacerInfoDto {
  RacerUIInfo userInfo;
  bool operator==(const UserRacerInfoDto&) const = default;
  RECORD(UserRacerInfoDto)
};

struct AIDataTable {
  List<Shared<AIConfigDto>> aiDataTableList;   // in race order
  bool hasWinnerInData = false;                // somebody reaches the finish
  int highestStepInData = 0;                   // the last round of the longest table
  bool operator==(const AIDataTable&) const = default;
  RECORD(AIDataTable)
};

struct LastWinningData {
  bool hasWinner = false;
  double totalPassMinHasWinner = 0;   // minutes since the stage began
  bool operator==(const LastWinningData&) const = default;
  RECORD(LastWinningData)
};

// Where the player stands. All -1: never stored.
struct StageInfoStatus {
  int currentStageDisplay = 0;   // counts on while the last stage repeats
  int currentStageConfig = 0;    // from 1
  int currentStep = 0;
  int currentRank = 0;   // 1 leads
  RECORD(StageInfoStatus)
};

// For the log: "SpaceMissionReward { name = C, amount = 500 }".
template <Described T>
std::string RecordText(const T& record) {
  std::vector<std::string> fields;
  const Value written = WriteRecord(T::Description(), &record);
  for (const auto& [name, value] : written.Get<ValueMap>()) fields.push_back(name + " = " + value.Text());
  return T::Description().name + " { " + Join(fields, ", ") + " }";
}
