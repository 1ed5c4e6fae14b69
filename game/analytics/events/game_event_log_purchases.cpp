#include "engine/device/store.h"
#include "game/analytics/currency_helper.h"
#include "game/analytics/event_tracking.h"
#include "game/analytics/events/event_routes.h"
#include "game/analytics/events/game_event_log.h"
#include "game/analytics/iap_tracking.h"
#include "game/meta/weekly_challenge/popups/state_weekly_offer.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/offers/event_offer/state_event_offer.h"
#include "game/offers/team_offer/team_offer_configs.h"
#include "game/online/backend/firestore_manager.h"
#include "game/player/game_data.h"
#include "game/social/mail/item_mail_donate_extensions.h"
#include "game/store/iap_manager.h"
#include "game/store/package_values.h"
#include "game/store/parse_order_id.h"
#include "game/store/purchased_spend_history.h"
#include "services/purchasing/purchased_product.h"

namespace {

constexpr int kLongestText = 100;   // of an event parameter
constexpr const char *kSpentMoreThan1_99 = "DidTrackSpendMoreThan1_99", *kSpentMoreThan2_99 = "DidTrackSpendMoreThan2_99";

SSGiftInfo Gift(const std::string& rewardCode, int count) { return {ItemMailDonateExtensions::ConvertToSocialServiceGiftName(rewardCode), count}; }

List<SSGiftInfo> GiftsOf(const List<DailyReward::RewardData>& rewards) {
  List<SSGiftInfo> gifts;
  for (const auto& reward : rewards) gifts.Add(Gift(reward.RewardType ? reward.RewardType->AbbreviationName : "", reward.Quantity));
  return gifts;
}

List<SSGiftInfo> GiftsOfEventOffer(int pack) {
  const auto rewards = EventOffer::StateEventOffer::RewardsOfPurchase(pack);
  return rewards ? GiftsOf(rewards) : nullptr;
}

List<SSGiftInfo> GiftsOfTeamOffer(const std::string& name) {
  const auto offer = TeamOfferConfigs::Instance()->GetTeamOfferDataByName(name);
  if (!offer) return nullptr;
  List<SSGiftInfo> gifts;
  for (const TeamOfferReward& benefit : offer->Benefits) gifts.Add(Gift(benefit.Code(), benefit.RewardQuantity));
  return gifts;
}

List<SSGiftInfo> GiftsOfWeeklyOffer() {
  const auto manager = WeeklyChallengeManager::I();
  if (!manager || !manager->popupWeeklyOffer) return nullptr;
  List<SSGiftInfo> gifts;
  for (const auto& reward : manager->popupWeeklyOffer->RewardData()) gifts.Add(Gift(reward.boosterName.abbreviatedName, reward.amount));
  return gifts;
}

}   // namespace

// ---------------------------------------------------------------- the report of a purchase

void GameEventLog::TrackIAPAppsflyer(const PurchasedProduct& e) {
  const auto price = static_cast<float>(e.metadata.localizedPrice);
  const std::string& currency = e.metadata.isoCurrencyCode;
  const ValueMap revenue = {{"af_currency", currency}, {"af_revenue", ToText(price, "0.#####")}, {"af_quantity", "1"}};
  ::Log::Info(EventTracking::ToDebugString(revenue));
  EventRoutes::AppsFlyer("af_purchase", revenue);
  EventRoutes::AppsFlyer("x_purchase", ValueMap());
  PurchasedSpendHistory::AddData({e.definition.id, price, currency});
  ::Log::Warning(Format("---AF IAP: {0} {1} {2}", e.definition.id, e.metadata.localizedPrice, currency));
  InAppPurchaseEvent(e);
  TrackIAPToFirestore(e);
}

void GameEventLog::InAppPurchaseEvent(const PurchasedProduct& e) {
  const auto price = static_cast<float>(e.metadata.localizedPrice);
  EventRoutes::Firebase("iap_sdk", {{"level", ToText(GameData::GetCurrentLevel() + 1)},
                                    {"level_mode", "main"},
                                    {"value", price},
                                    {"currency", e.metadata.isoCurrencyCode},
                                    {"product_id", e.definition.id},
                                    {"product_name", e.metadata.localizedTitle},
                                    {"price", price},
                                    {"quantity", 1},
                                    {"param_coin", GameData::GetCoin()}});
  TrackAttributionSdkIAP(e);
}

void GameEventLog::TrackAttributionSdkIAP(const PurchasedProduct& e) {
  const ValueMap parameters = {{"type", ToText(e.definition.type)},
                               {"localizedDescription", e.metadata.localizedDescription},
                               {"localizedPrice", e.metadata.localizedPrice},
                               {"localizedTitle", e.metadata.localizedTitle},
                               {"isoCurrencyCode", e.metadata.isoCurrencyCode},
                               {"localizedPriceString", e.metadata.localizedPriceString},
                               {"productId", e.definition.storeSpecificId}};
  for (const auto& [name, part] : SplitString(e.transactionID)) parameters.Set(name, part);
  EventRoutes::Firebase("kx_iap", parameters);
}

Map<std::string, std::string> GameEventLog::SplitString(const std::string& transactionID) {
  ::Log::Info("SplitString: " + transactionID);
  Map<std::string, std::string> parts;
  for (int i = 1; i <= 5; i++) parts.Set("transaction_id_p" + ToText(i), "");
  int count = 0;
  for (const std::string& part : SplitByLength(transactionID, kLongestText)) {
    ::Log::Info("parts[" + ToText(count) + "]: " + part);
    parts.Set("transaction_id_p" + ToText(++count), part);
  }
  return parts;
}

std::vector<std::string> GameEventLog::SplitByLength(const std::string& str, int maxLength) {
  std::vector<std::string> pieces;
  for (std::string_view rest = str; !rest.empty();) {
    const std::string piece = CutToUtf16(rest, maxLength);
    if (piece.empty()) throw std::invalid_argument("no character fits into a piece of " + ToText(maxLength));
    rest.remove_prefix(piece.size());
    pieces.push_back(piece);
  }
  return pieces;
}

// ---------------------------------------------------------------- the purchase's record in the backend

void GameEventLog::TrackIAPToFirestore(const PurchasedProduct& e) {
  Guard(nullptr, "the record of a purchase", [&] {
    Quinberry::Tracking::UserIAP record;
    record.transactionId = e.transactionID;
    record.productId = e.definition.id;
    record.orderId = Quinberry::InAppPurchase::ParseOrderId::GetOrderId(e.receipt);
    record.gifts = GetRewardsById(e.definition.id);
    Quinberry::Tracking::IAPTracking::TrackUserIAP(record, [](std::optional<FirestoreQueryResult> result) {
      Log(result && result->Success ? "Send IAP data to Firestore Success" : "Send IAP data to Firestore Failed");
    });
  });
}

List<SSGiftInfo> GameEventLog::GetRewardsById(const std::string& productId) {
  const auto store = VormelLibs::IAPManager::I();
  const auto product = store ? store->GetProductIdByKey(productId) : Shared<Product>();
  if (!product || product->productId.empty()) return nullptr;
  const std::string& purchaseId = product->productId;
  if (const auto configured = InAppPurchaseConfig::InAppPurchaseValueManager::GetRewardData(purchaseId)) return GiftsOf(configured);

  static const std::map<std::string, std::function<List<SSGiftInfo>()>> others = {
      {"Event Offer 01", [] { return GiftsOfEventOffer(0); }},
      {"Event Offer 02", [] { return GiftsOfEventOffer(1); }},
      {"Event Offer 03", [] { return GiftsOfEventOffer(2); }},
      {"MagicCauldronElixirs1",
       [] {
         return List<SSGiftInfo>{{"elixir", 10}};
       }},
      {"MagicCauldronElixirs2",
       [] {
         return List<SSGiftInfo>{{"elixir", 50}};
       }},
      {"BronzeTeamOffer", [] { return GiftsOfTeamOffer("BronzeTeamOffer"); }},
      {"SilverTeamOffer", [] { return GiftsOfTeamOffer("SilverTeamOffer"); }},
      {"GoldTeamOffer", [] { return GiftsOfTeamOffer("GoldTeamOffer"); }},
      {"WeeklyChallenge", &GiftsOfWeeklyOffer},
      {"WeeklyOffer", &GiftsOfWeeklyOffer}};   // as the catalogue calls it
  const auto found = others.find(purchaseId);
  return found == others.end() ? List<SSGiftInfo>(nullptr) : found->second();
}

// ---------------------------------------------------------------- spend milestones

void GameEventLog::TrackSpendInUsd() {
  const float usd = CurrencyHelper::CheckAndConvertToUSD();
  const auto reach = [](const std::string& eventName) {
    EventRoutes::Hub(eventName);
    EventRoutes::AppsFlyer(eventName);
  };
  if (usd >= 1.85f && !DidTrackSpendMoreThan1_99()) {
    reach("Purchase_1_99");
    SetDidTrackSpendMoreThan1_99();
  }
  if (usd >= 2.85f && !DidTrackSpendMoreThan2_99()) {
    reach("Purchase_2_99");
    SetDidTrackSpendMoreThan2_99();
  }
}

bool GameEventLog::DidTrackSpendMoreThan1_99() { return Store::GetInt(kSpentMoreThan1_99) == 1; }
void GameEventLog::SetDidTrackSpendMoreThan1_99() { Store::SetInt(kSpentMoreThan1_99, 1); }
bool GameEventLog::DidTrackSpendMoreThan2_99() { return Store::GetInt(kSpentMoreThan2_99) == 1; }
void GameEventLog::SetDidTrackSpendMoreThan2_99() { Store::SetInt(kSpentMoreThan2_99, 1); }
