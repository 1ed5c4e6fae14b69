#include "game/meta/space_mission/season/space_mission_event_config.h"

DESCRIBE(SpaceMissionEventConfig, FIELDS(levelToShow, loopEnable, rewardPrefix, stageConfig, aiConfig))

// The values come from afar. A stage without steps, or rounds without a length, would keep the drawing of the racers' tables busy for ever.
std::string SpaceMissionEventConfig::Fault() const {
  constexpr int kMostStages = 3, kMostSteps = 1000;
  constexpr double kShortestRound = 1.0 / 60;   // a second
  if (!stageConfig || stageConfig.Empty()) return "it has no stage";
  if (stageConfig.Count() > kMostStages) return "it has more than three stages";
  std::set<int> known;
  for (const auto& racer : aiConfig ? aiConfig : List<Shared<AIConfigDto>>()) {
    if (!racer || !std::isfinite(racer->minCompletePerRound) || racer->minCompletePerRound < kShortestRound) return "a racer's rounds have no length";
    known.insert(racer->aiNum);
  }
  for (const StageConfigDto& stage : stageConfig) {
    if (stage.numOfStepToFinish < 1 || stage.numOfStepToFinish > kMostSteps) return "a stage has no steps";
    if (!stage.aiPlayerList || !stage.rewardList) return "a stage lacks its racers or rewards";
    for (const int number : stage.aiPlayerList)
      if (!known.contains(number)) return "racer " + ToText(number) + " is unknown";
  }
  return "";
}
