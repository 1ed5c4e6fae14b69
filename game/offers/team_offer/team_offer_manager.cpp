/*
 * Decides whether the team offer runs, drives its countdowns and hands out what was bought or
 * given. CheckAvailable pairs the fetched config with the player's saved data, and the other
 * methods read that pair. The home button and the screen with the bundles subscribe as delegates,
 * and either may be absent. A purchase credits the buyer, raises the bundle's count and sends a
 * message to the team; a gift claimed from the chat comes back through OnReceiveTeamOffer.
 */
#include "game/offers/team_offer/team_offer_manager.h"

#include "engine/time/tween.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/shop/state_shop_notify_purchase.h"
#include "game/offers/team_offer/team_offer_utilities.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/teams/guild_extensions.h"
#include "game/social/teams/social_guild_manager.h"

DESCRIBE(TeamOfferManager, OPERATIONS(OnBoughtTeamOfferPending, ShowPanelMain))

using Reason = TeamOfferUnavailableMessage;

void TeamOfferManager::OnCreate() {
  SocialAdvanceListener::Guild::OnReceiveTeamOffer->Add(Action<std::string, bool>(&TeamOfferManager::OnReceiveTeamOffer).With(this));
}

// ---------------------------------------------------------------- whether it runs

void TeamOfferManager::CheckAvailable() {
  // FetchConfig gives null until a valid config has arrived, and KeepOrReset is handed that null
  // as well.
  _teamOfferUserData = TeamOfferUserData::KeepOrReset(TeamOfferEventConfig::FetchConfig());
  CheckButtonAvailable();
}

void TeamOfferManager::CheckButtonAvailable() {
  Reason reason;
  const bool isAvailable = IsAvailable(reason);
  if (!_delegateButton) return;
  // Has to be set before SetActiveButton, which reads it to tell an open button from a locked one.
  _delegateButton->UnavailableMessage = reason;
  _delegateButton->SetActiveButton(isAvailable || reason == Reason::NotEnoughLevel);
}

bool TeamOfferManager::IsAvailable(Reason& reason) const {
  const auto& data = _teamOfferUserData;
  // The first failing test names the reason, and the null tests must stay ahead of those that use
  // the data. The level test adds 1 to the current level: with LevelRequired 20, a current level
  // of 19 passes (20 < 20 is false) and 18 does not.
  reason = !_delegateButton                                                ? Reason::NullDelegateButton
           : !data || !data->config                                        ? Reason::NullUserData
           : !data->config->IsInSeason()                                   ? Reason::NotInSeason
           : data->currentSeason != data->config->GetSeason()              ? Reason::DifferenceSeason
           : GameData::GetCurrentLevel() + 1 < data->config->LevelRequired ? Reason::NotEnoughLevel
           : !data->config->enable                                         ? Reason::ConfigDisabled
                                                                           : Reason::None_;
  return reason == Reason::None_;
}
bool TeamOfferManager::IsAvailable() const {
  Reason reason;
  return IsAvailable(reason);
}

TimeSpan TeamOfferManager::GetTimeLeft() const {
  // Uses the season stored with the player's data, not the one running now, so the result turns
  // negative once that season is over. Without an end date it is zero, which the bundles also
  // treat as over.
  const auto end = _teamOfferUserData && _teamOfferUserData->config ? _teamOfferUserData->config->GetSeasonEndDate(_teamOfferUserData->currentSeason)
                                                                    : std::nullopt;
  return end ? *end - Time::Now() : TimeSpan();
}

// ---------------------------------------------------------------- its popup and countdowns

void TeamOfferManager::ShowPanelMain() { StateManager::I()->LoadPopup("TeamOffer"); }

bool TeamOfferManager::CheckAutoShow(bool) {
  // IsAvailable comes first because it proves that _delegateButton is set before it is used.
  if (!IsAvailable() || !_delegateButton->IsButtonActive() || !TimeFromEventHelper::MeetConditionToExecuteNextEvent(KEY_AUTO_SHOW)) return false;
  TimeFromEventHelper::OnEventExecute(KEY_AUTO_SHOW);
  ShowPanelMain();
  return true;
}

void TeamOfferManager::StartRoutineUpdate() {
  // Each refresh of the button may start the routine again, and without the stop several loops
  // would tick side by side.
  StopRoutineUpdate();
  _routineUpdate = StartRoutine(Update());
}
Routine TeamOfferManager::Update() {
  while (true) {
    // Both delegates are tested in every round, because a screen can subscribe or leave while the
    // loop runs.
    if (_delegateButton) _delegateButton->OnUpdate_();
    if (_delegateTeamOfferBundleManager) _delegateTeamOfferBundleManager->OnUpdate_();
    co_await Seconds(0.5);
  }
}

// ---------------------------------------------------------------- purchases

bool TeamOfferManager::AllSoldOut() const {
  const auto& offers = TeamOfferConfigs::Instance()->ListTeamOfferData.All();
  // Without user data both the count and the limit are 0, and 0 >= 0 makes each bundle count as
  // sold out.
  return std::all_of(offers.begin(), offers.end(), [this](const auto& offer) { return IsBundleSoldOut(offer->OfferName); });
}
void TeamOfferManager::IncreaseBundleBuyCount(const std::string& name) {
  // A purchase that is delivered after the season still gives its rewards, but is not counted.
  if (!IsAvailable()) return;
  _teamOfferUserData->IncreaseBundleBuyCount(name);
  if (_delegateTeamOfferBundleManager) _delegateTeamOfferBundleManager->UpdateUI();   // else the shop sells it without end
}

void TeamOfferManager::OnBoughtTeamOfferPending(const std::string& offerName) {
  const auto offer = TeamOfferConfigs::Instance()->GetTeamOfferDataByName(offerName);
  if (!offer) return;
  TeamOfferUtilities::Log("Bought team offer: " + offerName);
  const auto benefits = TeamOfferUtilities::ConvertToGesRewardDatas(offer->Benefits);
  if (!benefits) return;
  const List<DailyReward::RewardData> rewards = ExtensionMethods::ConvertGESToQbReward(benefits);
  StateShopNotifyPurchase::Track(rewards, "purchase", "team_offer");
  // The rewards are credited before the notice opens, so they don't depend on the player closing
  // it.
  GameData::IncreaseRewards(rewards, 1);
  IncreaseBundleBuyCount(offerName);

  // Looked up before the notice opens and kept by the callback, which closes this offer once the
  // notice is done.
  const Ref<GameState> popup = StateManager::I()->FindPopupByName("TeamOffer");
  StateManager::I()->LoadPopup("StateShopNotifyPurchase", RewardAnimationParameter{.Purchased = true, .RewardDatas = rewards, .Callback = [popup] {
                                                                                     tween::Call(1, [] { StateShop::OnUpdateCoin->Raise(); });
                                                                                     StateShopNotifyPurchase::CloseOffer(popup);
                                                                                   }});
  GuildExtensions::SendMail("team_offer", false);
  // The message carries only the offer's name; the gift is looked up by name when a teammate
  // claims it.
  if (const auto teams = SocialGuildManager::I()) teams->SendTeamOfferMessage(offerName, nullptr);
}

void TeamOfferManager::OnReceiveTeamOffer(std::string offerName, bool success) {
  // A failed claim and a name that isn't one of the bundles both end up as null and give nothing.
  const auto offer = success ? TeamOfferConfigs::Instance()->GetTeamOfferDataByName(offerName) : nullptr;
  if (!offer) return;   // other features give things in the chat, too
  const auto gift = TeamOfferUtilities::ConvertToGesRewardDatas(offer->TeammateGift);
  if (!gift) return TeamOfferUtilities::Log(offerName + " has no gift");
  const List<DailyReward::RewardData> rewards = ExtensionMethods::ConvertGESToQbReward(gift);
  StateShopNotifyPurchase::Track(rewards, "reward", "team_offer");
  GameData::PlayAnimationIncreaseReward(rewards, {}, {}, false, 1, true, true, FloatingRewardLayout::Circle);
}
