/*
 * Finds the event that runs, decides whether the player may see it and keeps the record of
 * purchases. FetchEvent turns the remote text into the schedule, GetEventData picks the entry for
 * the present time, and GetConfig loads the config that belongs to the entry's name. The entry's
 * whole text is the key to everything stored: the last pack is kept under the text itself and the
 * count under a prefix. Methods that take an entry therefore work for an event that is over, while
 * those without one follow the clock.
 */
#include "game/offers/event_offer/event_offer_utilities.h"

#include "engine/base/data/json.h"
#include "engine/base/text.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "game/app/links/cache_opened_feature_by_deep_link.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/seasons/seasonal_offer.h"
#include "game/player/game_data.h"

namespace EventOffer {

DESCRIBE(EventOfferConfigData, FIELDS(Events))
DESCRIBE(EventOfferValue, FIELDS(Key, Value, IsRewardTime))
DESCRIBE(EventOfferValueList, FIELDS(EventOfferValues))
DESCRIBE(EventOfferConfig, FIELDS(TotalPack, SoundOpenOffer, SoundLoop, AvailableCount, UnlimitBuyTime, UseCustomCloseButton, OfferValueLists,
                                  TemplateEventOfferComponent, TemplateButtonEventOfferComponent, TemplateEventOfferBundleComponent))

namespace {

constexpr const char *kFirstShow = "EVENT_OFFER_FIRST_SHOW", *kPurchaseEntry = "EVENT_OFFER_PURCHASE_";
constexpr const char* FILE_PATH_CONFIG = "Events/EventOffer/{0}/{1}EventOfferConfig";
// The events that the game knows. GetConfig returns null for a name that isn't listed here, even
// if the schedule names it.
constexpr std::array kEvents = {"BlackFriday2025", "Birthday4th",   "Birthday5th",      "Halloween2024", "Halloween2025", "Valentine2025",
                                "Valentine2026",   "EasterEgg2025", "LunarNewYear2024", "XMas2024",      "XMas2025"};

std::string BuyCountKey(const std::string& entry) { return "buy_count_" + entry; }

}   // namespace

// ---------------------------------------------------------------- the schedule

void EventOfferUtilities::FetchEvent() {
  const std::string& text = *FirebaseRemoteConfigMgr::eventOffer;
  // RawData is the text handled last, so an unchanged text costs no parsing. A text that fails to
  // parse isn't kept there and is tried again on the next call.
  if (text == *RawData) return;
  if (SeasonalOffer::Of(text)) {   // a season with a popup of its own: no event runs beside it
    EventOfferConfigData = nullptr;
    RawData = text;
    return;
  }
  // Parsed into a fresh object, which replaces the schedule only on success: a broken text leaves
  // the earlier events running.
  const auto next = New<EventOffer::EventOfferConfigData>();
  if (!FromJson(text, *next)) return ::Log::Error("Event offer config wrong. Reason: " + text);
  EventOfferConfigData = next;
  RawData = text;
}

bool EventOfferUtilities::TryParseDateTime(const std::string& text, DateTime& date) {
  const auto parsed = DateTime::Parse(text, "M/d/yyyy");
  // On failure the caller's date keeps its value, so the result has to be checked before the date
  // is used.
  if (parsed) date = *parsed;
  return parsed.has_value();
}

std::string EventOfferUtilities::GetEventData() {
  if (!*EventOfferConfigData) return "";
  const DateTime now = TimeFromEventHelper::Now();
  for (const std::string& entry : (*EventOfferConfigData)->Events) {
    const auto fields = Split(entry, ",");
    DateTime start, end;
    if (fields.size() < 2 || !TryParseDateTime(fields[0], start) || !TryParseDateTime(fields[1], end)) {
      ::Log::Info("startDate or endDate can not parse to DateTime");
      // One bad entry is skipped and doesn't stop the later ones.
      continue;
    }
    // Both ends are included. Where two entries overlap, the one listed first runs.
    if (start <= now && now <= end) return entry;
  }
  return "";
}

std::string EventOfferUtilities::NameOf(const std::string& entry) {
  const auto fields = Split(entry, ",");
  // A name is given only by an entry of exactly three fields; anything else yields "", for which
  // GetConfig finds no event.
  return fields.size() == 3 ? fields[2] : "";
}
std::string EventOfferUtilities::GetEventName() { return NameOf(GetEventData()); }

DateTime EventOfferUtilities::GetEndDate() {
  const auto fields = Split(GetEventData(), ",");
  DateTime end;
  return fields.size() == 3 && TryParseDateTime(fields[1], end) ? end : DateTime::kMin;
}

Shared<EventOfferConfig> EventOfferConfig::GetConfig() { return GetConfig(EventOfferUtilities::GetEventData()); }

Shared<EventOfferConfig> EventOfferConfig::GetConfig(const std::string& entry) {
  const std::string name = EventOfferUtilities::NameOf(entry);
  // Checked before loading, so an empty or unknown name asks for no asset. XMas2025 leads to
  // Events/EventOffer/XMas2025/XMas2025EventOfferConfig.
  if (std::find(kEvents.begin(), kEvents.end(), name) == kEvents.end()) return nullptr;
  return Assets::Load<EventOfferConfig>(Format(FILE_PATH_CONFIG, name, name));
}

// ---------------------------------------------------------------- who sees it

bool EventOfferUtilities::IsOfferAvailable(EventOfferUnavailableMessage& why) {
  using Why = EventOfferUnavailableMessage;
  // A missing event is reported before a level that is too low.
  why = GetEventData().empty() ? Why::InvalidData : MeetLevelRequirement() ? Why::None : Why::NotEnoughLevel;
  return why == Why::None;
}

bool EventOfferUtilities::MeetLevelRequirement() {
  // The stored level is one below the number compared here: 9 gives 10 >= 10 and passes, 8
  // doesn't. Having opened the feature by deep link passes at any level.
  return CacheOpenedFeatureByDeepLink::DidOpenFeature("event_offer") || GameData::GetCurrentLevel() + 1 >= LEVEL_TO_SHOW;
}

// ---------------------------------------------------------------- what was bought

int EventOfferUtilities::EventOfferIndex(const std::string& entry) { return entry.empty() ? -1 : Store::GetInt(entry, -1); }

int EventOfferUtilities::GetBuyCount(const std::string& entry) {
  ::Log::Info("GetBuyCountPlayerPrefKey: " + BuyCountKey(entry));
  return Store::GetInt(BuyCountKey(entry));
}
void EventOfferUtilities::SetBuyCount(const std::string& entry, int count) { Store::SetInt(BuyCountKey(entry), count); }

// Counts a purchase of whichever pack, as the count belongs to the entry and not to a pack.
void EventOfferUtilities::IncreaseBuyCount(const std::string& entry) {
  const int count = GetBuyCount(entry) + 1;
  SetBuyCount(entry, count);
  Log("Buy count: " + ToText(count));
}

int EventOfferUtilities::PurchasesLeft(const EventOfferConfig& config, const std::string& entry) {
  // 3 allowed and 1 bought leaves 2. With AvailableCount -1 the result starts at -1 and falls, so
  // it can't be taken for something left.
  return config.AvailableCount - GetBuyCount(entry);
}

bool EventOfferUtilities::DidBuyAllPack(const EventOfferConfig& config) {
  // A counted event is over when its count is used up, even if later packs weren't bought. The
  // shop card's own DidBuyAllPack differs there: it also goes by the last pack index.
  if (config.AvailableCount > 0) return PurchasesLeft(config) < 1;
  return EventOfferIndex() + 1 >= config.TotalPack;
}

// Kept in the store by pack, so it survives a restart between paying and confirmation. Beginning
// the same pack again replaces the earlier entry.
void EventOfferUtilities::RememberPurchase(int pack, const std::string& entry) { Store::SetText(kPurchaseEntry + ToText(pack), entry); }

std::string EventOfferUtilities::EntryOfPurchase(int pack) {
  const std::string begun = Store::GetText(kPurchaseEntry + ToText(pack));
  // The order matters: the entry noted at the click comes first, then a season in the remote text,
  // then the running event. Asking the clock first could book a late confirmation to the wrong
  // event.
  if (EventOfferConfig::GetConfig(begun) || SeasonalOffer::Of(begun)) return begun;   // else that event is gone from the game since
  if (SeasonalOffer::Of(FirebaseRemoteConfigMgr::eventOffer)) return *FirebaseRemoteConfigMgr::eventOffer;
  const std::string running = GetEventData();
  if (!running.empty() || !*EventOfferConfigData) return running;
  // The first entry with a config serves here, whatever its dates.
  for (const std::string& entry : (*EventOfferConfigData)->Events)   // between two events: it was paid nonetheless
    if (EventOfferConfig::GetConfig(entry)) return entry;
  return "";
}

void EventOfferUtilities::InitFirstTimeAvailable() {
  // Only the first call leaves a mark; later ones must not move it, or the end of the unlimited
  // time would move too.
  if (!Store::Has(kFirstShow)) TimeFromEventHelper::OnEventExecute(kFirstShow);
}

DateTime EventOfferUtilities::GetDateEndOfUnlimitedBuy(TimeSpan length) {
  // Before the first showing the end is now, which leaves no time.
  return Store::Has(kFirstShow) ? TimeFromEventHelper::GetDateTimeExecuteEvent(kFirstShow) + length : TimeFromEventHelper::Now();
}

void EventOfferUtilities::Log(const std::string& message) { ExtensionMethods::LogCustom(message, "Event Offer", "cyan"); }

}   // namespace EventOffer
