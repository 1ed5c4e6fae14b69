#pragma once

#include "game/core/singletons.h"
#include "game/player/rewards/dynamic_reward.h"

namespace Features::VipSubscription {

// The subscription that runs, as the store reported it. The receipt proves it: the record is never logged.
struct VipSubscriptionData {
  std::string StartDate = "0", EndDate = "0";   // date numbers as texts
  std::string Receipt;
  bool DidEarnReward = false;   // of this period
  RECORD(VipSubscriptionData)

  static Shared<VipSubscriptionData> Instance();
  bool AbleToEarnRewards() const { return !StartDate.empty() && !EndDate.empty() && !Receipt.empty() && !DidEarnReward; }
  void UpdateNewSubscription(DateTime start, DateTime end, const std::string& receipt, bool didEarnReward);
  static void SaveData();
  std::string ToString() const { return ToJson(*this); }
};

// What a VIP gets once a period, and how he hears of it.
class VipSubscriptionManager : public Singleton<VipSubscriptionManager> {
 public:
  static List<DynamicReward::RewardData> RewardForPurchaser() { return {{"MTime", 60}, {"ETime", 60}, {"BTime", 60}}; }
  static List<DynamicReward::RewardData> RewardForTeammate() { return {{"MTime", 15}, {"ETime", 15}, {"BTime", 15}}; }

  void CheckToSendRewards();
  bool CheckAutoShowPopupRenewNotification(bool isRenewing);   // once for each period and run
  static void Grant(const List<DynamicReward::RewardData>& rewards, const std::string& item);

 private:
  std::set<std::string> _sessionShownRenew;
};

class VipSubscriptionUtilities {
 public:
  static constexpr const char* KEY_VIP_SUB_FREE_CONTINUE = "VIP_SUB_FREE_CONTINUE";
  static constexpr const char* KEY_VIP_SUB_FREE_CONTINUE_IN_DAY = "VIP_SUB_FREE_CONTINUE_IN_DAY";
  static constexpr int LEVEL_TO_SHOW = 31;

  static int GetRemainingFreeContinue();   // a VIP has five a day
  static void UseFreeContinue();
  static std::string ConvertToBinaryString(DateTime date) { return date.ToBinaryText(); }
  static DateTime ConvertToDateTime(const std::string& text) { return DateTime::FromBinaryText(text).value_or(DateTime::kMin); }
  static void Log(const std::string& message) { ::Log::Info("<color=orange>[Vip Subscription]</color> " + message); }
  static void Log(const VipSubscriptionManager& /*manager*/, const std::string& message) { Log(message); }
};

}   // namespace Features::VipSubscription

using Features::VipSubscription::VipSubscriptionData, Features::VipSubscription::VipSubscriptionManager,
    Features::VipSubscription::VipSubscriptionUtilities;
