/*
 * Checks a season's remote values before they are used: the number of stages, the kinds of elixirs
 * in each, and the reward codes of stages, grand reward and replacement sets. It stops at the
 * first fault, logs it and returns false.
 */
#include "game/events/magic_cauldron/season/magic_cauldron_remote_config.h"

#include "game/events/rewards/game_event_reward_type_list.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(MagicCauldronRewardConfig, FIELDS(name, amount))
DESCRIBE(MagicCauldronStageConfig, FIELDS(stageOrder, totalType, rewardList, replaceReward))
DESCRIBE(MagicCauldronReplaceRewardConfig, FIELDS(replaceReward, eventType, ListReward))
DESCRIBE(MagicCauldronRemoteConfig, FIELDS(levelRequired, stages, bigReward, listReplaceReward))

bool MagicCauldronRemoteConfig::IsConfigValid() const {
  // Logs and gives false, so that each check can leave with a single return.
  const auto fail = [](const std::string& why) {
    Log::Error("Magic Cauldron, " + why);
    return false;
  };
  const auto known = KVTGameEvent::DynamicReward::GameEventRewardTypeList::OfGame();
  // Points to the first unknown code inside the list it was given, or to nothing when all are
  // known; the name goes into the message.
  const auto unknownIn = [&](const std::vector<MagicCauldronRewardConfig>& rewards) -> const std::string* {
    for (const auto& reward : rewards)
      if (!known->IsValidReward(reward.name)) return &reward.name;
    return nullptr;
  };

  if (stages.size() != kStages) return fail("Number of stages count not Match, Plz check");
  for (const MagicCauldronStageConfig& stage : stages) {
    // TrayMagicCauldron has trays for these sizes only, and its Init refuses others.
    if (stage.totalType < 3 || stage.totalType > 7) return fail("totalType is out of Range, Plz check");
    if (const std::string* code = unknownIn(stage.rewardList))
      return fail(Format("reward {0} at order {1} is not a Valid name, Plz check", *code, stage.stageOrder));
  }
  if (const std::string* code = unknownIn(bigReward)) return fail("reward " + *code + " at order GrandReward is not a Valid name, Plz check");
  for (const auto& set : listReplaceReward)
    if (const std::string* code = unknownIn(set.ListReward))
      return fail("reward " + *code + " at replace reward " + set.eventType + " is not a Valid name, Plz check");
  return true;
}

}   // namespace KVTGameEvent::MagicCauldron
