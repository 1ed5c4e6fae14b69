#include "game/home/auto_show_popup_handler.h"

#include "game/app/home_buttons/delegate_button_manager.h"

using Buttons = DelegateButtonManager;

void AutoShowPopupHandler::Init(const ValueMap&) {}
void AutoShowPopupHandler::CheckPopupAvailable(bool) {}
void AutoShowPopupHandler::CheckToShowPopup(bool) {}
AutoShowPopupHandler::WeeklyChallenge AutoShowPopupHandler::CheckAutoShowWeeklyChallenge(bool) { return {}; }

bool AutoShowPopupHandler::CheckAutoShowDailyReward(bool hasAnim) { return Buttons::CheckAutoShow("daily_reward", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowEventOffer(bool hasAnim) { return Buttons::CheckAutoShow("event_offer", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowMagicCauldron() { return Buttons::CheckAutoShow("magic_cauldron", true); }
bool AutoShowPopupHandler::CheckAutoShowMissionPass() { return Buttons::CheckAutoShow("mission_pass", true); }
bool AutoShowPopupHandler::CheckAutoShowTeamOffer() { return Buttons::CheckAutoShow("team_offer", true); }
bool AutoShowPopupHandler::CheckAutoShowVipSubscription() { return Buttons::CheckAutoShow("vip_subscription", true); }
bool AutoShowPopupHandler::CheckAutoShowSpecialOffer(bool hasAnim) { return Buttons::CheckAutoShow("special_offer", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowPiggyBank(bool hasAnim) { return Buttons::CheckAutoShow("piggy_bank", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowDailyOffer(bool hasAnim) { return Buttons::CheckAutoShow("daily_offer", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowMiniGames(bool hasAnim) { return Buttons::CheckAutoShow("mini_game", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowPopupRenewNotification(bool) { return false; }

void AutoShowPopupHandler::CheckPiggyBankAvailable() {
  Buttons::CheckAvailable("piggy_bank");
  Buttons::UpdateUI("piggy_bank");
}
void AutoShowPopupHandler::CheckChestAvailable() {
  Buttons::CheckAvailable("star_chest");
  Buttons::CheckAvailable("level_chest");
}
void AutoShowPopupHandler::CheckDailyRewardAvailable() { Buttons::CheckAvailable("daily_reward"); }
void AutoShowPopupHandler::CheckSpecialOfferAvailable() { Buttons::CheckAvailable("special_offer"); }
void AutoShowPopupHandler::CheckMissionPassAvailable() { Buttons::CheckAvailable("mission_pass"); }
void AutoShowPopupHandler::CheckDailyOfferAvailable() { Buttons::CheckAvailable("daily_offer"); }
void AutoShowPopupHandler::CheckMiniGameAvailable() { Buttons::CheckAvailable("mini_game"); }
void AutoShowPopupHandler::CheckEventOfferAvailable() { Buttons::CheckAvailable("event_offer"); }
void AutoShowPopupHandler::CheckVipSubscriptionAvailable() { Buttons::CheckAvailable("vip_subscription"); }
void AutoShowPopupHandler::CheckTeamOfferAvailable() { Buttons::CheckAvailable("team_offer"); }
void AutoShowPopupHandler::CheckRemoveAdAvailable() { Buttons::CheckAvailable("remove_ad"); }

void AutoShowPopupHandler::InitProgressChest() {
  Buttons::SetValue("star_chest", 0);
  Buttons::SetValue("level_chest", 0);
}
void AutoShowPopupHandler::UpdateProgressChest() {
  for (const std::string chest : {"star_chest", "level_chest"}) {
    Buttons::UpdateUI(chest);
    Buttons::SetValue(chest, 0);
  }
}
