#pragma once

#include "engine/base/date_time.h"
#include "game/player/rewards/reward_data.h"

namespace EventOffer {

// A line of a pack. The key tells by a word in it what is given: "coin", "hint", "extra_time" ...
struct EventOfferValue {
  std::string Key;
  int Value = 0;
  bool IsRewardTime = false;   // minutes of unlimited use instead of a count
  RECORD(EventOfferValue)
};

struct EventOfferValueList {
  List<EventOfferValue> EventOfferValues;
  RECORD(EventOfferValueList)
};

// What one event sells, and how it looks: assets/Events/EventOffer/NAME.
struct EventOfferConfig {
  int TotalPack = 1;
  std::string SoundOpenOffer;
  bool SoundLoop = true;
  int AvailableCount = -1;     // purchases allowed in one run; the first pack then stays for sale
  float UnlimitBuyTime = -1;   // hours from its first showing that it lasts, also when all was bought
  bool UseCustomCloseButton = false;
  List<EventOfferValueList> OfferValueLists;   // by pack
  std::string TemplateEventOfferComponent, TemplateButtonEventOfferComponent, TemplateEventOfferBundleComponent;
  RECORD(EventOfferConfig)

  static Shared<EventOfferConfig> GetConfig();                           // of the event that runs, or none
  static Shared<EventOfferConfig> GetConfig(const std::string& entry);   // of an entry of the schedule
  bool IsUnlimitedBuy() const { return UnlimitBuyTime > 0; }
  TimeSpan GetUnlimitedTime() const { return TimeSpan::FromHours(std::max(UnlimitBuyTime, 0.0f)); }
};

}   // namespace EventOffer

using EventOffer::EventOfferConfig;
