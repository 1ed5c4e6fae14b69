#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/events/schedule/default_event_config.h"
#include "game/player/rewards/dynamic_reward.h"

// When the team offer runs, from which level on, and how often each bundle can be bought in a season.
struct TeamOfferEventConfig : KVTGameEvent::DefaultEventConfig {
  inline static const std::string ConfigName = "TeamGiftOffer";
  int LevelRequired = 0, PurchaseLimit = 0;
  RECORD(TeamOfferEventConfig, KVTGameEvent::DefaultEventConfig)

  static Shared<TeamOfferEventConfig> FetchConfig();   // none while there is no valid one
  bool IsValid() const;
  bool operator==(const TeamOfferEventConfig& other) const;   // whether it is enabled doesn't matter
};

struct TeamOfferReward {
  std::string RewardName;   // a reward code
  int RewardQuantity = 0;   // minutes, when it is given for a time
  bool IsTime = false;
  RECORD(TeamOfferReward)

  std::string Code() const { return RewardName + (IsTime ? "Time" : ""); }
};

// One bundle: what its buyer gets, and what each teammate does.
struct TeamOfferData {
  std::string OfferName;   // also its product's id, and that of its message in the team's chat
  std::string OfferDisplayName;
  List<TeamOfferReward> Benefits, TeammateGift;
  std::string DefaultPrice;
  RECORD(TeamOfferData)
};

struct TeamOfferUIData {
  Shared<Sprite> PanelMessage, PanelBundle, PanelTeamChat, Label, RewardFrame, Icon, IconCoin;
  RECORD(TeamOfferUIData)
};

// The bundles that a player buys for the whole team: bronze, silver, gold.
struct TeamOfferConfigs {
  List<Shared<TeamOfferData>> ListTeamOfferData;
  List<Shared<TeamOfferUIData>> ListTeamOfferUIData;   // of the same order
  RECORD(TeamOfferConfigs)

  static Shared<TeamOfferConfigs> Instance();
  Shared<TeamOfferData> GetTeamOfferDataByName(const std::string& offerName) const;   // or none
  Shared<TeamOfferUIData> GetTeamOfferUIDataByName(const std::string& offerName) const;
};
