/*
 * Keeps a period without ads, whose end is stored on the device as a date. Remote configuration
 * grants days at the first opening and sets what price buys a day after a purchase. Granted days
 * first go into a stored counter and move to the end date once the time server is ready, so a
 * grant made offline isn't lost. Each check moves those days, compares the end with server time
 * and tells AdsManager to keep ads off or, without a subscription, to end the period.
 */
#include "game/ads/no_ads/remove_ad_with_duration_manager.h"

#include "engine/base/regex.h"
#include "engine/device/store.h"
#include "game/ads/ads_manager.h"
#include "game/ads/no_ads/csv_reader.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/remote_config/remote_config_keys.h"
#include "game/core/time_server/time_server_manager.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/vip_subscription/state_vip_subscription.h"

using Clock = Quinberry::TimeServer::TimeServerManager;

static constexpr const char* kPendingDays = "RemoveAdPendingDays";   // granted before the network told the time

static const Registry<RemoteConfigPart>::Entry kDefault("days without ads",
                                                        {.AddDefaults = [](const ValueMap& defaults) { defaults.Set("DayNoAd", "0|1000000"); }});

static bool IsTimeKnown() { return Clock::I() && Clock::I()->Initialized(); }

// ---------------------------------------------------------------- what remote configuration grants

void RemoveAdWithDurationManager::Init() {
  static const Regex form(REGEX_PATTERN);
  const std::string value = FirebaseRemoteConfigMgr::GetStringValue("DayNoAd");
  if (form.IsIn(value))
    _config = value;
  else
    Log::Error("DayNoAd config " + value + " is incorrect format");
  // A malformed value leaves _config as it was, and it starts as "0|1000000", so two parts are
  // there to read. The pattern refuses a price of zero, by which AddDuration divides.
  const std::vector<std::string> parts = Split(_config, "|");
  const auto days = ParseInt(parts[0]);
  const auto factor = ParseFloat(parts[1]);
  if (!days || !factor) return;
  Log::Info("dayNoAdSinceFirstTimeOpen: " + ToText(*days));
  Log::Info("factorCalculateDateNoAdAfterIAP: " + ToText(*factor));
  _configData = {*days, *factor};
  // With 0 days the first opening isn't marked, so a later value that grants days still counts as
  // the first. _configData is already set, so purchases can add days.
  if (*days == 0) return;
  if (DidFirstOpen()) {
    Log::Info("DayNoAd - UpdateParams3");
    return CheckExpirationDate();
  }
  Log::Info("DayNoAd - UpdateParams1");
  RemoveAdWithDuration(*days);
  Log::Info("DayNoAd - UpdateParams2");
  SetDidFirstOpen();
}

bool RemoveAdWithDurationManager::DidFirstOpen() const { return Store::GetInt(KEY_FIRST_OPEN) == 1; }
void RemoveAdWithDurationManager::SetDidFirstOpen() { Store::SetInt(KEY_FIRST_OPEN, 1); }

void RemoveAdWithDurationManager::AddDuration(const std::string& productId) {
  if (!_configData) return;
  if (!_csvReader) _csvReader = New<CSVReader>("CSVFiles/iap_default_price");
  const float price = _csvReader->GetDefaultPrice(productId);
  // Whole days only: a price of 4.99 at 0.5 a day is 9.98 and gives 9. At the default of 1000000 a
  // day the same price gives 0 and grants nothing.
  const int days = static_cast<int>(std::floor(price / _configData->second));
  if (days <= 0) return;
  Log::Info("AddDuration with key " + productId + " ");
  Log::Info(Format("defaultPrice is {0}", price));
  Log::Info(Format("Ad will disable more {0} days", days));
  RemoveAdWithDuration(days);
}

void RemoveAdWithDurationManager::RemoveAdWithDuration(int days) {
  AddDuration(days);
  AdsManager::I()->PurchaseRemoveAdsWithDuration();
  StateShop::AfterBoughSpecialPack();
  DelegateButtonManager::CheckAvailable("special_offer");
  DelegateButtonManager::CheckAvailable("remove_ad");
}

// ---------------------------------------------------------------- the end of it

void RemoveAdWithDurationManager::AddDuration(int days) {
  Store::SetInt(kPendingDays, Store::GetInt(kPendingDays) + days);
  AddPendingDays();
}

void RemoveAdWithDurationManager::AddPendingDays() {
  const int days = Store::GetInt(kPendingDays);
  if (days <= 0 || !IsTimeKnown()) return;
  IncreaseExpirationDay(days);
  // Deleted once the end date is stored, or the next check would add the same days again.
  Store::Delete(kPendingDays);
}

static void LogEnd(DateTime end) {
  Log::Info(Format("Ad will resume in {0}. Total day: {1} ", end.ToText("MM/dd/yyyy HH:mm:ss"), (end - Clock::I()->CurrentDateTime()).TotalDays()));
}

void RemoveAdWithDurationManager::IncreaseExpirationDay(int days) {
  // Days left are kept: with an end on the 10th and now the 7th, 3 more days end on the 13th. An
  // end that passed on the 1st counts from the 7th and gives the 10th.
  const DateTime from = std::max(GetExpirationDay(), Clock::I()->CurrentDateTime());
  const DateTime end = from.ToUniversal().AddDays(days).ToLocal();   // days of 24 hours, whatever the clocks do
  LogEnd(end);
  Store::SetText(KEY_REMOVE_AD_EXPIRATION_DAY, end.ToBinaryText());
}

DateTime RemoveAdWithDurationManager::GetExpirationDay() const {
  // Missing or unreadable text gives the current time, which Check doesn't count as being in the
  // future.
  return DateTime::FromBinaryText(Store::GetText(KEY_REMOVE_AD_EXPIRATION_DAY)).value_or(Clock::I()->CurrentDateTime());
}

void RemoveAdWithDurationManager::CheckExpirationDate() {
  if (!Clock::I()) return;
  Clock::I()->WaitUntilInitialized(
      [self = Instance()](bool isKnown) {
        if (isKnown) self->Check();
      },
      2);
}

void RemoveAdWithDurationManager::Check() {
  AddPendingDays();
  const DateTime end = GetExpirationDay();
  LogEnd(end);
  if (end > Clock::I()->CurrentDateTime()) return AdsManager::I()->PurchaseRemoveAdsWithDuration();
  if (StateVipSubscription::IsSubscribed(true)) return;
  AdsManager::I()->SubscriptionExpired();   // it leaves the banner hidden at home
}
