#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/meta/mission_pass/mission_pass_manager.h"

namespace MetaLayer::MissionPass {

// What all screens of a pass have in common: they find their manager by its key.
class PassScreen : public IEventConfigKey {
 public:
  std::string EventConfigKey() const override { return eventConfigKey; }
  void SetEventConfigKey(const std::string& key) override { eventConfigKey = key; }

 protected:
  Ref<MissionPassManager> Manager() const;                // or none
  Shared<MissionPassUserProgress> UserProgress() const;   // or none
  const MissionPassConfigData& ConfigData() const { return Manager()->ConfigData(); }
  bool IsActivePass() const;
  bool IsCompleteAllCheckPoint() const;

 private:
  std::string eventConfigKey = "ClassicMissionPass";
};

// Until the end of that season of the event; nothing without one.
TimeSpan TimeLeft(const Shared<MissionPassEventConfig>& event, int season);

// The totals by kind, in the order of the game's list of kinds. Kinds that it doesn't have are left out.
List<RewardData> SumRewards(const List<RewardData>& rewards);

// "1000", "x3", "+1h30m".
std::string TextOfAmount(const RewardData& reward);
bool IsTimed(const RewardData& reward);
Shared<Sprite> IconOf(const RewardData& reward);

}   // namespace MetaLayer::MissionPass
