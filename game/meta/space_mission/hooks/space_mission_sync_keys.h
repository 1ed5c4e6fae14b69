#pragma once

// What the game's side of the race stores; the race itself has ConstHandler.
struct SpaceMissionSyncKeys {
  static constexpr const char *AlreadyGetSocialDataSpaceMission = "SM_AlGetSD", *AiListFetchedBefore = "SM_AiFetBef",
                              *AlreadyShowSpaceMission = "SM_AlreadyShowSM", *KEY_SPACE_MISSION_FINISH_STAGE_SHOW = "SM_FinStg",
                              *KEY_LAST_LEVEL_SHOW = "SM_FinStg_LastLvShow", *AI_NAME_LIST = "SM_aiNameLst";
};
