#pragma once

#include "game/meta/space_mission/season/space_mission_records.h"

struct SpaceMissionEventConfig;

struct ConstHandler {
  static constexpr const char *StartStageTime = "SME_strtStgTm", *CurrentSeason = "SME_curEvtSs", *CurrentEventKey = "SME_curEvtKy",
                              *StartEventTime = "SME_strtEvtTm", *StageStatus = "SME_stgSts", *FetchedConfig = "SME_fetedConf",
                              *AiDataTable = "SME_aDaTa", *StartPnlOpenStatus = "SME_sPnlOSts", *JourneyMapOpenStatus = "SME_jMpOSts",
                              *AiRacerInfoList = "SME_aRcrIf", *UserRacerInfo = "SME_uRcrIf", *LastWinData = "SME_ttLastW", *WonStage = "SME_wonStg",
                              *LeftRace = "SME_leftRace";
  static constexpr const char* DateTimeFormat = "MM/dd/yyyy HH:mm:ss";
};

// All that the race stores, but for the season, which KVTGameEvent::SeenSeason keeps. What can't be read counts as missing.
class DataManager {
 public:
  static void SaveStageStartTime(const std::string& text = "");   // now, unless told otherwise
  static DateTime LoadStageStartTime();                           // the minimum date before the stage has begun
  static void SaveCurrentStageInfo(const StageInfoStatus& status);
  static StageInfoStatus LoadCurrentStageInfo();
  static void SaveFetchedConfig(const Shared<SpaceMissionEventConfig>& config);
  static Shared<SpaceMissionEventConfig> LoadFetchedConfig();
  static void SaveAiDataTable(const AIDataTable& table);
  static std::optional<AIDataTable> LoadAiDataTable();
  static void SaveStartPnlStatus(int status);   // 1: the player has joined the stage
  static int LoadStartPnlStatus();
  static void SaveJourneyMapStatus();
  static int LoadJourneyMapStatus();
  static void SaveAiRacerInfoList(const AiRacerInfoDto& racers);
  static std::optional<AiRacerInfoDto> LoadAiRacerInfoList();
  static void SaveUserRacerInfo(const UserRacerInfoDto& user);
  static std::optional<UserRacerInfoDto> LoadUserRacerInfo();
  static void SaveLastWinningData(const LastWinningData& data);
  static LastWinningData LoadLastWinningData();
  static void SaveWonStage(const StageConfigDto& stage);   // with the rewards as they were promised, until the player claims them
  static std::optional<StageConfigDto> LoadWonStage();

  static void KeepRace();   // the one under way, in case the player returns to its season
  static void ReturnToRace(int season, const std::string& eventKey);

  static void DeleteSavedData();   // of the season
  static void DeleteStageData();
};
