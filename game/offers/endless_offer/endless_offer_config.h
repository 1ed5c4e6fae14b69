#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/events/schedule/default_event_config.h"

struct EndlessReward {
  bool isSpecialObject = false;   // of another feature; its picture follows the phase of that feature's event
  std::string name;               // a reward code; those with "Time" count minutes
  int amount = 0;
  bool notInfinite = false;   // a time without the endless sign
  std::string eventName;      // while this event doesn't run, replaceReward is given
  std::string replaceReward;
  int replaceAmount = 0;
  RECORD(EndlessReward)
};

struct EndlessSlotDto {
  List<EndlessReward> rewardList = nullptr;
  RECORD(EndlessSlotDto)
};

// A pack has a paid slot, if that holds rewards, and then its free ones.
struct EndlessPackDto {
  EndlessSlotDto buySlot;
  std::vector<EndlessSlotDto> freeSlotList;
  RECORD(EndlessPackDto)

  bool HasBuySlot() const { return static_cast<bool>(buySlot.rewardList); }
};

// Packs by their place in endlessList: `fixedPack` once a season, then `packLoop` again and again.
struct PackOrderDto {
  List<int> fixedPack = nullptr, packLoop = nullptr;
  RECORD(PackOrderDto)
};

struct EndlessOfferEventConfig : KVTGameEvent::DefaultEventConfig {
  int levelToShow = 0;
  int uiStyle = -1;   // 0: six slots in space, 1: three among pirates
  PackOrderDto packOrder;
  List<EndlessPackDto> endlessList = nullptr;
  RECORD(EndlessOfferEventConfig, KVTGameEvent::DefaultEventConfig)
};

// ---------------------------------------------------------------- what is handed around

struct PackPriceDisplayDto {
  int packId = 0;   // from 1
  std::string price;
  RECORD(PackPriceDisplayDto)
};

// A place in the walk over all slots, as it is stored.
struct PackStatusInfoDto {
  bool isDoneFixedLoop = false;   // nobody reads it
  int packIdOrderInLoop = -1;     // in fixedPack followed by packLoop
  int packId = -1;
  int slotId = -1;   // 0: the paid slot
  int bgId = -1;
  RECORD(PackStatusInfoDto)

  bool IsFresh() const { return bgId == -1; }
  bool operator==(const PackStatusInfoDto&) const = default;
};

// An event of another feature on which rewards depend.
struct EventValidation {
  std::string eventName, objectName;
  int eventPhaseId = 0;   // from 1
  bool isValid = false;   // it runs for this player
  RECORD(EventValidation)
};

struct EndlessDynamicReward {
  std::string RewardName;
  Shared<::Sprite> Sprite;
  RECORD(EndlessDynamicReward)
};

// assets/settings/endless_rewards: the pictures of reward codes.
struct DynamicRewardAsset {
  std::vector<EndlessDynamicReward> dynamicRewards;
  RECORD(DynamicRewardAsset)

  Shared<Sprite> GetSpriteByRewardName(const std::string& code) const;    // or none
  std::string GetSpriteNameByRewardName(const std::string& code) const;   // or ""
  bool CheckHasNameInRewardList(const std::string& code) const;           // also as a part of another code
};

// Whether all that the walk and the slots need is there and fits. What is wrong with a reward is logged.
class EndlessConfigCheck {
 public:
  static bool IsCorrectConfigFormat(const EndlessOfferEventConfig& config, const List<PackPriceDisplayDto>& prices,
                                    const List<EventValidation>& events, const DynamicRewardAsset& rewards);
  static constexpr int kMostRewards = 12, kLeastPacks = 6;
};
