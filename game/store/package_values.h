#pragma once

#include "game/player/rewards/reward_data.h"

// What the shop's packages hold, and which of them a player sees. Both come from remote configuration and have built-in fallbacks.

namespace Quinberry::Screen::Shop {
class BaseItem;
}

namespace InAppPurchaseConfig {

ENUM(RewardType, Coin, Booster, PreBooster, DoubleCollect)
ENUM(AudienceType, NonPurchaser, Purchaser, StarterPurchaser)

struct RewardData {
  InAppPurchaseConfig::RewardType RewardName = RewardType::Coin;
  int Quantity = 0;
  bool TimeConfig = false;   // minutes of unlimited use instead of a count

  static RewardData Parse(const std::string& text);   // "Booster,2,true"; throws
  std::string ToString() const;
};

struct RewardList {
  std::vector<std::string> Rewards;
  const std::vector<RewardData>& Parsed() const;   // without the broken ones
  bool IsValid() const;
  std::string ToString() const;
  RECORD(RewardList)

 private:
  mutable std::optional<std::vector<RewardData>> parsed;
};

struct ProductValue {
  std::string ProductId;
  InAppPurchaseConfig::RewardList RewardList;
  RECORD(ProductValue)
};

struct ProductValueList {
  std::vector<ProductValue> ProductValues;
  bool IsValid() const;
  const ProductValue* GetProductValue(const std::string& productId) const;   // or none
  RECORD(ProductValueList)
};

struct Audience {
  std::string AudienceType;
  std::vector<std::string> Default, More;   // packages of the shop's first and of its full view, in their order
  static const char* const DefaultValue;
  RECORD(Audience)
};

struct PackageLocation {
  std::vector<Audience> Audiences;
  static std::string GetPackageName(const std::string& configName);   // "starter" is "Beginner"; "" for an unknown one
  RECORD(PackageLocation)
};

class InAppPurchaseRemoteConfigManager {
 public:
  static void FetchConfig();
  static Shared<Audience> GetAudience();          // the player's, or none
  static Shared<Audience> GetBuiltInAudience();   // the same, whatever was configured
  static const RewardList* GetRewardListByKey(const std::string& productId);
  static const RewardList* GetRewardList(const std::string& productId);   // none also when it is empty

  inline static Static<std::string> RawConfig, RawConfigBundleLocation;
  inline static Static<Shared<InAppPurchaseConfig::ProductValueList>> ProductValueList, DefaultProductValueList;
  inline static Static<Shared<InAppPurchaseConfig::PackageLocation>> PackageLocation;

 private:
  static void InitPackageLocation();
  static void InitProductValues();
};

class InAppPurchaseValueManager {
 public:
  static const std::vector<RewardData>* GetRewardData2(const std::string& productId);   // or none
  static void SetTextValues(const std::string& productId, const std::vector<Ref<Quinberry::Screen::Shop::BaseItem>>& items);
  static List<DailyReward::RewardData> GetRewardData(const std::string& productId);   // as the game grants them; no list when nothing is configured
};

}   // namespace InAppPurchaseConfig
