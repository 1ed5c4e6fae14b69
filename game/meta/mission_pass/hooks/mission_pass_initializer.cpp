/*
 * Connects the mission pass to this game by filling the static hooks of
 * MissionPassActionsRequired: popups, rewards, levels, tracking and the shop. OnCreate does all of
 * it, so the hooks work only after this component exists. The opening hooks lead back into its own
 * methods, which check connection, level and season and put rewards still owed before the pass
 * itself. A separate listener grants the gift that a teammate's purchase brings.
 */
#include "game/meta/mission_pass/hooks/mission_pass_initializer.h"

#include "engine/ui/graphics/text.h"
#include "game/analytics/events/game_event_log.h"
#include "game/analytics/tracking_manager.h"
#include "game/app/state_manager.h"
#include "game/app/support_lib/sound_list.h"
#include "game/core/helpers/extension_methods.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/mission_pass/ladder/mission_pass_popup.h"
#include "game/meta/mission_pass/mission_pass_manager.h"
#include "game/meta/mission_pass/mission_pass_utilities.h"
#include "game/meta/mission_pass/popups/mission_pass_claim_all_reward.h"
#include "game/meta/owed_rewards.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/teams/guild_extensions.h"
#include "game/social/teams/social_guild_manager.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_price_text.h"
#include "game/store/restore_panel.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassInitializer, FIELDS(missionPassManager, missionPassClaimAllReward))

using Host = MissionPassActionsRequired;
using VormelLibs::RestorePanel;

namespace {

// One name for three uses: the price label's product id, the team offer sent after a purchase, and
// the check in OnReceiveTeamOffer. Sending and receiving must agree, or gifts are ignored.
constexpr const char* kProduct = "MissionPass";

// Entries without a RewardType are skipped. The level is 0-based, so 1 is added: level 0 is
// reported as 1.
void Report(const List<RewardData>& rewards, const std::string& item) {
  for (const RewardData& reward : rewards)
    if (reward.RewardType)
      GameEventLog::TrackResourceEarn("reward", item, reward.Quantity, reward.RewardType->AbbreviationName, GameData::GetCurrentLevel() + 1);
}

void ShowNoInternet() {
  Log::Warning("No Internet");
  RestorePanel::ShowNoInternet();
}

// Reports the rewards one by one as they came, then passes on what SumRewards makes of them.
void GetReward(List<RewardData> rewards, Vec3 position) {
  Report(rewards, "mission_pass");
  GameData::PlayAnimationIncreaseReward(SumRewards(rewards), position, {}, false, 1, false, true, FloatingRewardLayout::Circle);
}

}   // namespace

void MissionPassInitializer::OnCreate() { SetUpMissionPass(); }

void MissionPassInitializer::SetUpMissionPass() {
  // The listener is added once per run, even if this component is created again; a second one
  // would grant each team gift twice. The hooks below are plain assignments, so repeating them
  // just replaces the old ones.
  static Static<bool> isListening{false};
  if (!std::exchange(isListening.Get(), true))
    SocialAdvanceListener::Guild::OnReceiveTeamOffer->Add(Action<std::string, bool>(&MissionPassInitializer::OnReceiveTeamOffer));
  MissionPassManager::RewardListType = MissionPassEnums::RewardListType::Both;
  MissionPassPopup::SkipAnimationProgress = false;
  SupportLib::SoundList::IsMute = [] { return false; };

  // Bound to this instance, so the component must outlive the use of this hook and of
  // OnClickOnButtonMissionPass.
  Host::OnShowPopupMissionPass = Action<>(this, &MissionPassInitializer::ShowPopupMissionPass);
  // The hook passes a bool that isn't needed here.
  Host::OnShowPopupNotEnoughLevel = [](bool) { StateManager::I()->LoadPopup("PanelNotEnoughLevel"); };
  Host::OnClosePopupMissionPass = [] { StateManager::I()->ClosePopUp("MissionPass"); };
  Host::OnClosePanelNotEnoughLevel = [] { StateManager::I()->ClosePopUp("PanelNotEnoughLevel"); };
  Host::OnClickOnButtonMissionPass = Action<>(this, &MissionPassInitializer::OnClickOnButtonMissionPass);
  Host::OnGetReward = &GetReward;
  Host::GetCurrentLevel = &GameData::GetCurrentLevel;
  Host::OnIncreaseLevel = &GameData::IncreaseLevel;
  Host::OnShowNoInternet = &ShowNoInternet;
  SetUpReports();
  SetUpShop();
}

void MissionPassInitializer::SetUpReports() {
  Host::OnTrackEventFinishMissionPass = [] { TrackingManager::I()->TrackEvent("Finish_Mission_Pass"); };
  Host::OnTrackOpenDeepLink = [] { TrackingManager::I()->TrackEvent("Open_DeepLink_MP"); };
  Host::OnTrackEventCompleteCheckPoint = [](int index) {
    TrackingManager::I()->TrackEvent("Claim_Mission_Pass", ValueMap{{"index", ToText(index)}});
  };
  // Index and VIP flag are sent as text, along with the event's key, and logged in the same form.
  Host::OnReachCheckPoint = [](int index, std::string eventKey, bool isVip) {
    const ValueMap parameters{{"index", ToText(index)}, {"mission_pass_id", eventKey}, {"vip_pass", ToText(isVip)}};
    Log::Info("Track event ReachCP_Mission_Pass, params: " + Value(parameters).Text());
    TrackingManager::I()->TrackEvent("ReachCP_Mission_Pass", parameters);
  };
}

void MissionPassInitializer::SetUpShop() {
  Host::OnPurchaseFailed = [] {
    Log::Warning("PURCHASE FAILED");
    RestorePanel::Hide("PURCHASE FAILED");
  };
  // After a purchase the team gets both a mail and an offer; the offer is left out when there is
  // no guild manager.
  Host::OnPurchaseSuccess = [] {
    GuildExtensions::SendMail("mission_pass", false);
    if (const auto team = SocialGuildManager::I()) team->SendTeamOfferMessage(kProduct, nullptr);
  };
  // The button itself buys: it also knows when an earlier purchase still waits.
  Host::OnClickedOnButtonIAP = [] {
    if (!MissionPassUtilities::HasInternetConnection()) ShowNoInternet();
    if (!VormelLibs::IAPManager::I()) throw MissingObject("IAP Manager null");
  };
  // The label gets its id and default price before the two manager calls, and the default text
  // stands there until a localized price replaces it. The node argument isn't used.
  Host::OnInitIAPButton = [](Ref<Node>, Ref<Text> price) {
    const Ref<VormelLibs::IAPPriceText> label = price->GetNode()->Ensure<VormelLibs::IAPPriceText>();
    label->TextPrice = price;
    label->Id = kProduct;
    label->DefaultPrice = "$9.99";
    price->SetText("$9.99");
    VormelLibs::IAPManager::I()->UpdateListPriceText();
    VormelLibs::IAPManager::I()->UpdateLocalizePrice();
  };
}

// ---------------------------------------------------------------- opening it

void MissionPassInitializer::OnClickOnButtonMissionPass() {
  // Connection is checked first, then level. The null text means that an unset hook stays silent
  // instead of logging a warning.
  if (!MissionPassUtilities::HasInternetConnection()) return Host::Tell(Host::OnShowNoInternet, nullptr);
  if (!missionPassManager->IsNotEnoughLevel()) return ShowPopupMissionPass();
  // Below the needed level the notice appears only during an event; outside one the click does
  // nothing.
  if (missionPassManager->IsInEvent()) StateManager::I()->LoadPopup("PanelNotEnoughLevel");
}

void MissionPassInitializer::ShowPopupMissionPass() {
  const Ref<MissionPassManager> pass = missionPassManager;
  if (!pass->IsInSavedSeason()) pass->CheckAvailable();   // it has ended since home was entered
  // Owed rewards win: if an ended season left some, the claim popup opens and the pass doesn't.
  // The season is asked again because CheckAvailable may have changed it; with nothing owed and no
  // season, nothing opens.
  if (!ShowOwedRewards() && pass->IsInSavedSeason()) StateManager::I()->LoadPopup("MissionPass");
}

bool MissionPassInitializer::ShowOwedRewards() {
  const List<RewardData> owed = OwedRewards::Get();
  if (owed.Empty()) return false;
  Log::Info("Claim gift Mission Pass after end");
  // The popup gets its rewards before it is loaded. The result true tells the caller that this
  // popup takes the place of the pass.
  missionPassClaimAllReward->SetRewardData(owed);
  StateManager::I()->LoadPopup("MissionPassClaimAllRewardPopup");
  return true;
}

// ---------------------------------------------------------------- the teammates' gift

List<DynamicReward::RewardData> MissionPassInitializer::RewardDataList() {
  // Both the chat row and the actual grant read this list, so what is shown and what is given stay
  // the same.
  return {{"MTime", 15, false, ""}, {"ETime", 15, false, ""}, {"BTime", 15, false, ""}};
}

// Offers of other products arrive at the same listener and are dropped by name.
void MissionPassInitializer::OnReceiveTeamOffer(std::string offerName, bool success) {
  if (offerName != kProduct || !success) return;   // what the cloud didn't note down can be claimed again
  const List<RewardData> gift = ExtensionMethods::ConvertGESToQbReward(RewardDataList());
  // Booked under its own item name, which keeps team gifts apart from rewards earned in the pass.
  Report(gift, "team_offer_mission_pass");
  GameData::PlayAnimationIncreaseReward(gift, {}, {}, false, 1, true, true, FloatingRewardLayout::Circle);
}

}   // namespace MetaLayer::MissionPass
