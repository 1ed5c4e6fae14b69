/*
 * Keeps the subscription period with its receipt, pays its reward once, announces it and counts
 * the free continues. UpdateNewSubscription takes in what the store reports,
 * CheckAutoShowPopupRenewNotification opens the notice while the reward is still open, and
 * CheckToSendRewards pays it. Both checks rest on the one shared record, where DidEarnReward parts
 * paid periods from unpaid ones. The free continues are kept apart from that record, in Store.
 */
#include "game/offers/vip_subscription/vip_subscription_data.h"

#include "engine/device/store.h"
#include "game/app/state_manager.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/shop/state_shop_notify_purchase.h"
#include "game/offers/vip_subscription/state_vip_subscription.h"
#include "game/online/user_manager.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_data.h"
#include "game/social/teams/guild_extensions.h"

namespace Features::VipSubscription {

DESCRIBE(VipSubscriptionData, FIELDS(StartDate, EndDate, Receipt, DidEarnReward))

// ---------------------------------------------------------------- the record

Shared<VipSubscriptionData> VipSubscriptionData::Instance() {
  // Read from the player data on first use only; afterwards this object is the truth, and changes
  // have to be made on it.
  static Static<Shared<VipSubscriptionData>> _instance;
  if (!*_instance) {
    _instance = New<VipSubscriptionData>();
    const std::string stored = PlayerDataManager::GetValue<std::string>(PlayerDataEnum::VipSubscriptionData);
    if (!stored.empty() && !FromJson(stored, **_instance)) {
      Log::Error("The record of the subscription can't be read");
      // A failed parse may have filled some fields already, so a blank record takes its place.
      _instance = New<VipSubscriptionData>();
    }
  }
  return _instance;
}

void VipSubscriptionData::UpdateNewSubscription(DateTime start, DateTime end, const std::string& receipt, bool didEarnReward) {
  using Utilities = VipSubscriptionUtilities;
  Log::Info("VipSubscriptionData - UpdateNewSubscription");
  const bool isNewPeriod = start != Utilities::ConvertToDateTime(StartDate) || end != Utilities::ConvertToDateTime(EndDate);
  // For a known period an empty receipt changes nothing, so the stored one isn't lost. A new
  // period is taken over even without a receipt; it can't earn until a later call brings one.
  if (isNewPeriod || (!receipt.empty() && receipt != Receipt)) {
    StartDate = Utilities::ConvertToBinaryString(start);
    EndDate = Utilities::ConvertToBinaryString(end);
    Receipt = receipt;
    // With the same dates and a new receipt, an earned reward stays earned. With new dates only
    // the argument counts, so the next period can pay again.
    DidEarnReward = didEarnReward || (DidEarnReward && !isNewPeriod);   // the store rewrites the receipt once it was acknowledged
    Log::Info("Update new subscription");
  }
  SaveData();
}

// Writes the shared instance, so changes to any other copy of the record are not saved.
void VipSubscriptionData::SaveData() { PlayerDataManager::SetValue<std::string>(PlayerDataEnum::VipSubscriptionData, ToJson(*Instance())); }

// ---------------------------------------------------------------- what a VIP gets

void VipSubscriptionManager::Grant(const List<DynamicReward::RewardData>& rewards, const std::string& item) {
  const auto goods = ExtensionMethods::ConvertGESToQbReward(rewards);
  StateShopNotifyPurchase::Track(goods, "reward", item);
  GameData::PlayAnimationIncreaseReward(goods, {}, {}, false, 1, true, true, FloatingRewardLayout::Circle);
}

void VipSubscriptionManager::CheckToSendRewards() {
  const auto record = VipSubscriptionData::Instance();
  if (!record->AbleToEarnRewards()) return;
  VipSubscriptionUtilities::Log(*this, "Vip Subscription start claim reward");
  // Marked and saved before the goods are granted: if the app ends in between, the reward can't be
  // paid twice.
  record->DidEarnReward = true;
  VipSubscriptionData::SaveData();
  Grant(RewardForPurchaser(), "buy_vip");
  // The buyer has been paid by now; only the mail and the team's gift need a signed-in user.
  if (!*UserManager::CurrentUser) return;
  GuildExtensions::SendMail("vip_subscription", true);
  // ButtonVipSubscription::OnReceiveTeamOffer compares with this same name, so the two have to
  // change together.
  GuildExtensions::SendTeamOfferGift("VipSubscription", true);
}

bool VipSubscriptionManager::CheckAutoShowPopupRenewNotification(bool isRenewing) {
  const auto record = VipSubscriptionData::Instance();
  // The insertion comes second, so a period that can't earn yet isn't noted as shown and can still
  // be announced later. The end date is part of the key, so a renewal under an unchanged receipt
  // gets its own notice. The set lives in memory: an unclaimed reward is announced again after a
  // restart.
  if (!record->AbleToEarnRewards() || !_sessionShownRenew.insert(record->Receipt + "|" + record->EndDate).second) return false;
  StateManager::I()->LoadPopup("VipSubscriptionRenewNotification", isRenewing);
  return true;
}

int VipSubscriptionUtilities::GetRemainingFreeContinue() {
  if (!StateVipSubscription::IsSubscribed(false)) return 0;
  // The stock is set to 5, not raised by 5: with 2 left it becomes 5, not 7. The refill happens
  // only when someone asks here, so this has to be called before UseFreeContinue on a new day.
  if (TimeFromEventHelper::MeetConditionToExecuteNextEvent(KEY_VIP_SUB_FREE_CONTINUE_IN_DAY)) {
    TimeFromEventHelper::OnEventExecute(KEY_VIP_SUB_FREE_CONTINUE_IN_DAY);
    Store::SetInt(KEY_VIP_SUB_FREE_CONTINUE, 5);
  }
  return Store::GetInt(KEY_VIP_SUB_FREE_CONTINUE);
}

void VipSubscriptionUtilities::UseFreeContinue() {
  // The test keeps the count from going below zero.
  if (const int left = Store::GetInt(KEY_VIP_SUB_FREE_CONTINUE); left > 0) Store::SetInt(KEY_VIP_SUB_FREE_CONTINUE, left - 1);
}

}   // namespace Features::VipSubscription
