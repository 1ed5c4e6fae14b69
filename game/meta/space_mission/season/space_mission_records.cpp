/*
 * Lists the fields of each race record under their names; RecordText passes such a description to
 * WriteRecord to print a record, so a field's name here is also its name in the log.
 */
#include "game/meta/space_mission/season/space_mission_records.h"

DESCRIBE(AIConfigDto, FIELDS(aiNum, winRate, minCompletePerRound, minCompleteBufferRandom, stepByTimeList))
DESCRIBE(SpaceMissionReward, FIELDS(name, amount))
DESCRIBE(StageConfigDto, FIELDS(rewardList, aiPlayerList, numOfStepToFinish))
DESCRIBE(RacerUIInfo, FIELDS(racerName, avatarId))
DESCRIBE(AiRacerInfoDto, FIELDS(aiInfoList))
DESCRIBE(UserRacerInfoDto, FIELDS(userInfo))
DESCRIBE(AIDataTable, FIELDS(aiDataTableList, hasWinnerInData, highestStepInData))
DESCRIBE(LastWinningData, FIELDS(hasWinner, totalPassMinHasWinner))
DESCRIBE(StageInfoStatus, FIELDS(currentStageDisplay, currentStageConfig, currentStep, currentRank))
