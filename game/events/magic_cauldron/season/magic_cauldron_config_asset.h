#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/events/magic_cauldron/puzzle/elixir_kinds.h"
#include "game/events/magic_cauldron/season/magic_cauldron_remote_config.h"
#include "game/player/rewards/dynamic_reward.h"

namespace KVTGameEvent::MagicCauldron {

class ItemMagicCauldron;
class TrayMagicCauldron;

// What a stage has when the season tells nothing, and how its cauldron looks.
struct MagicCauldronLevel {
  int _amountRequired = 3;
  Shared<Sprite> _iconCauldron, _iconCauldronFront;
  RECORD(MagicCauldronLevel)

  int TotalType() const { return _amountRequired; }
};

struct CurrencyWithTypeOfLevel {
  int _typeOfLevel = 0;   // how hard the level is
  int _currencyReceive = 0;
  RECORD(CurrencyWithTypeOfLevel)

  int TypeOfLevel() const { return _typeOfLevel; }
  int CurrencyReceive() const { return _currencyReceive; }
};

// assets/settings/magic_cauldron: what doesn't change from season to season, and the season that runs.
struct MagicCauldronConfigAsset {
  std::vector<MagicCauldronLevel> _listLevel;     // one for each stage
  int _cost = 1;                                  // of an elixir in the row
  std::vector<std::string> _listTemplateItemMC;   // paths of the elixirs, one for each kind
  std::string _templateTrayMC;
  int coinLeftOverConvert = 0;   // coins for an elixir that is left at the end
  std::vector<CurrencyWithTypeOfLevel> _listReceiveCurrency;
  std::vector<Shared<Sprite>> chestUIList, chestOpenedUIList;   // for 2, 3, 4, 5 and any other number of rewards
  RECORD(MagicCauldronConfigAsset)

  void SetRemoteConfig(Shared<MagicCauldronRemoteConfig> config) { _defaultRemoteConfig = std::move(config); }
  const std::vector<MagicCauldronLevel>& ListLevel() const { return _listLevel; }
  const std::vector<CurrencyWithTypeOfLevel>& ListReceiveCurrency() const { return _listReceiveCurrency; }
  int Cost() const { return _cost; }
  int Stages() const { return static_cast<int>(_listLevel.size()); }
  int GetDefaultTotalType(int stage) const;
  Shared<Sprite> GetCauldronIcon(int stage) const;
  Shared<Sprite> GetCauldronFrontSprite(int stage) const;
  List<DynamicReward::RewardData> GetRewardData(int stage);
  List<DynamicReward::RewardData> GetBigReward() const;
  Shared<Sprite> GetChestByRewardNumber(int count) const;
  Shared<Sprite> GetOpenChestByRewardNumber(int count) const;
  const std::map<EItemType, Ref<ItemMagicCauldron>>& MapTypeWithObject();
  Ref<TrayMagicCauldron> TemplateTrayMC() const;

  static bool ThrowOutOfRangeLevel(int count, int stage);

 private:
  void CheckAvailableReplaceReward();

  std::map<EItemType, Ref<ItemMagicCauldron>> _mapTypeWithTemplate;
  std::optional<std::vector<MagicCauldronReplaceRewardConfig>> availableReplaceReward;   // kept until the app ends
  Shared<MagicCauldronRemoteConfig> _defaultRemoteConfig;
};

}   // namespace KVTGameEvent::MagicCauldron
