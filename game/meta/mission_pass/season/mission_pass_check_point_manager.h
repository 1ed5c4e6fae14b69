#pragma once

#include "game/meta/mission_pass/season/mission.h"
#include "game/meta/mission_pass/season/mission_pass_user_progress.h"

class MissionPassManager;

namespace MetaLayer::MissionPass {

// The ladder of a season, built from its definition, beside what the player reached on it. Checkpoint i belongs to object i of the record.
class MissionPassCheckPointManager {
 public:
  MissionPassCheckPointManager(const Value& definition, Ref<MissionPassManager> owner);
  bool IsInitialized = true;

  List<Shared<MissionPassCheckPoint>> GetCheckPoints() const;   // none when the definition was faulty
  Shared<MissionPassCheckPoint> GetCheckPointByIndex(int index) const;
  Shared<MissionPassCheckPoint> GetCurrentCheckPoint() const;   // the first one is only where the ladder stands: it is never current
  bool IsCompleteAllCheckPoint() const;
  bool HasRewardToClaim() const;   // whatever season the record is of

  int ApplyPending() const;                   // moves the player up by the levels won since, and returns his new stage
  void CheckAndSaveCheckPointsList() const;   // what the missions reached goes into the record, and unlocks rewards
  void FinishSeason() const;                  // the same at a season's end, for levels won since the pass was last opened

  // Takes over the saved record, or begins a new one.
  void InitDataCheckPoint(const std::string& rawData);

  // These need no ladder: they build that of the record's own season.
  static bool AnyClaimableReward(const MissionPassUserProgress& record, const MissionPassConfigData& configData);
  static List<RewardData> GetRewardAfterEnd(MissionPassUserProgress& record, const MissionPassConfigData& configData);   // marks all as claimed

 private:
  using CheckPoints = List<Shared<MissionPassCheckPoint>>;
  static CheckPoints GetCheckPointListFromConfig(const MissionPassUserProgress& record);
  void TakeOver(MissionPassUserProgress& record) const;

  CheckPoints _quinPassCheckPoints;
  Ref<MissionPassManager> _missionPassManager;
};

}   // namespace MetaLayer::MissionPass
