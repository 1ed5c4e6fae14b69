/*
 * Pays out rewards of the weekly challenge by reporting them to the event log and adding them to
 * the player's data. The operations described below take a name and an amount, and most of them
 * ignore the name in favour of a fixed code. GetRewardFromOffer goes through a list instead and
 * looks each code up; it reports "purchase" where the operations report "booster".
 */
#include "game/meta/weekly_challenge/reward_action.h"

#include "game/analytics/events/game_event_log.h"
#include "game/meta/weekly_challenge/booster_data_handler.h"
#include "game/meta/weekly_challenge/minute_booster_data.h"
#include "game/player/game_data.h"
#include "game/player/rewards/reward_data.h"

DESCRIBE(RewardAction,
         OPERATIONS(GetCoinReward, GetHeartReward, GetHeartMinuteReward, GetRewardFreeze, GetHint, GetMagnet, GetMagnetMinute, GetRewardExtraTime,
                    GetRewardExtraTimeMinute, GetRewardUndo, GetRewardShuffle, GetRewardExtraBox, GetRewardExtraBoxMinute, GetRewardDoubleCollect))

namespace {

void Report(const std::string& itemType, const std::string& code, int amount) {
  // The level is reported one higher than GameData gives it, so 0 appears as 1.
  GameEventLog::TrackResourceEarn(itemType, "weekly_challenge", amount, code, GameData::GetCurrentLevel() + 1);
}

void Grant(const std::string& code, int amount) { GameData::IncreaseReward({New<DailyReward::RewardType>("", code), amount}, 1); }

// Uses one code for both halves, so the log and the player's data agree: GetHint with 3 reports 3
// of "H" and adds 3 of "H".
void ReportAndGrant(const std::string& code, int amount) {
  Report("booster", code, amount);
  Grant(code, amount);
}

}   // namespace

void RewardAction::GetCoinReward(std::string, int amount) { ReportAndGrant("C", amount); }
void RewardAction::GetHeartReward(std::string rewardType, int amount) { Report("booster", rewardType, amount); }
void RewardAction::GetHeartMinuteReward(std::string, int) {}
void RewardAction::GetRewardFreeze(std::string, int amount) { ReportAndGrant("F", amount); }
void RewardAction::GetHint(std::string, int amount) { ReportAndGrant("H", amount); }
void RewardAction::GetMagnet(std::string, int amount) { ReportAndGrant("M", amount); }
// The timed kinds differ from the plain ones only in their code: 15 here adds 15 of "MTime", while
// GetMagnet would add 15 of "M".
void RewardAction::GetMagnetMinute(std::string, int amount) { ReportAndGrant("MTime", amount); }
void RewardAction::GetRewardExtraTime(std::string, int amount) { ReportAndGrant("E", amount); }
void RewardAction::GetRewardExtraTimeMinute(std::string, int amount) { ReportAndGrant("ETime", amount); }
void RewardAction::GetRewardUndo(std::string, int amount) { ReportAndGrant("U", amount); }
void RewardAction::GetRewardShuffle(std::string, int amount) { ReportAndGrant("S", amount); }
void RewardAction::GetRewardExtraBox(std::string, int amount) { ReportAndGrant("B", amount); }
void RewardAction::GetRewardExtraBoxMinute(std::string, int amount) { ReportAndGrant("BTime", amount); }
// Kept by MinuteBoosterData under the name passed in, not under a code in GameData, so it can't go
// through ReportAndGrant. The log still gets the code "OTime".
void RewardAction::GetRewardDoubleCollect(std::string rewardType, int amount) {
  Report("booster", "OTime", amount);
  MinuteBoosterData::IncreaseBoosterMinute(rewardType, amount);
}

void RewardAction::GetRewardFromOffer(const List<ActionAmountBoosterData>& rewardData) {
  const auto kinds = BoosterDataHandler::I();
  for (const ActionAmountBoosterData& item : rewardData) {
    // The offer names its items in full, while the log and GameData want the short code.
    const BoosterData* kind = kinds ? kinds->GetBoosterData(item.boosterName.fullName) : nullptr;
    // An unknown item is skipped without a report, and the rest are still granted; without a
    // handler this applies to every item.
    if (!kind) continue;
    const std::string& code = kind->boosterName.abbreviatedName;
    Report("purchase", code, item.amount);
    // The same split as in GetRewardDoubleCollect: this one kind is stored by its full name, the
    // others by their code.
    if (code == "OTime")
      MinuteBoosterData::IncreaseBoosterMinute(item.boosterName.fullName, item.amount);
    else
      Grant(code, item.amount);
  }
}
