#pragma once

#include "engine/base/data/enum.h"
#include "game/offers/event_offer/event_offer_config.h"

namespace EventOffer {

ENUM(EventOfferUnavailableMessage, InvalidData, NotEnoughLevel, None)

// The remote schedule. An entry is a text, "10/24/2026,11/5/2026,Halloween2025": its first day, the day at whose start it ends, and the
// event. What was bought is kept under the whole text, so every run begins anew.
struct EventOfferConfigData {
  std::vector<std::string> Events;
  RECORD(EventOfferConfigData)
};

class EventOfferUtilities {
 public:
  static constexpr int LEVEL_TO_SHOW = 10, LEVEL_TO_REAUTOSHOW = 15;
  inline static Static<std::string> RawData;
  inline static Static<Shared<EventOffer::EventOfferConfigData>> EventOfferConfigData;

  static void FetchEvent();
  static std::string GetEventData();   // the entry that runs, or ""
  static bool TryParseDateTime(const std::string& text, DateTime& date);
  static std::string GetEventName();
  static std::string NameOf(const std::string& entry);
  static DateTime GetEndDate();   // or the earliest date

  static bool IsOfferAvailable(EventOfferUnavailableMessage& why);
  static bool MeetLevelRequirement();

  static int EventOfferIndex(const std::string& entry = GetEventData());   // the pack bought last, or -1
  static int GetBuyCount(const std::string& entry);
  static void SetBuyCount(const std::string& entry, int count);
  static void IncreaseBuyCount(const std::string& entry);
  static int PurchasesLeft(const EventOfferConfig& config,
                           const std::string& entry = GetEventData());   // of those that the event allows in all; below 1 where it doesn't count them
  static bool DidBuyAllPack(const EventOfferConfig& config);

  // A purchase may be confirmed after its event is over: it counts for the entry at which it was begun.
  static void RememberPurchase(int pack, const std::string& entry = GetEventData());
  static std::string EntryOfPurchase(int pack);

  static void InitFirstTimeAvailable();
  static DateTime GetDateEndOfUnlimitedBuy(TimeSpan length);
  static void Log(const std::string& message);
};

}   // namespace EventOffer
