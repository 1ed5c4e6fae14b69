/*
 * Answers what a stage looks like and what it pays, from two sources: the fixed settings of the
 * asset and the remote config of the season. Looks and default sizes come from _listLevel, rewards
 * from the remote config, which SetRemoteConfig must have set before they are asked for.
 * Replacement sets and elixir templates are worked out at the first request and then kept.
 */
#include "game/events/magic_cauldron/season/magic_cauldron_config_asset.h"

#include "engine/scene/assets.h"
#include "game/events/game_event_manager.h"
#include "game/events/magic_cauldron/puzzle/item_magic_cauldron.h"
#include "game/events/magic_cauldron/puzzle/tray_magic_cauldron.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(MagicCauldronLevel, FIELDS(_amountRequired, _iconCauldron, _iconCauldronFront))
DESCRIBE(CurrencyWithTypeOfLevel, FIELDS(_typeOfLevel, _currencyReceive))
DESCRIBE(MagicCauldronConfigAsset,
         FIELDS(_listLevel, _cost, _listTemplateItemMC, _templateTrayMC, coinLeftOverConvert, _listReceiveCurrency, chestUIList, chestOpenedUIList))

namespace {

List<DynamicReward::RewardData> RewardsOf(const std::vector<MagicCauldronRewardConfig>& configured) {
  List<DynamicReward::RewardData> rewards;
  for (const auto& reward : configured) rewards.Add({.RewardName = reward.name, .Quantity = reward.amount});
  return rewards;
}

// The first four chests are for 2 to 5 rewards, the fifth for other counts: 2 gives index 0, 5
// gives index 3, and 1 or 6 gives index 4. Both chest lists therefore need five sprites.
Shared<Sprite> ChestFor(const std::vector<Shared<Sprite>>& chests, int rewards) {
  return chests.at(rewards >= 2 && rewards <= 5 ? static_cast<size_t>(rewards - 2) : 4);
}

}   // namespace

// Throws nothing in spite of its name: it logs and returns true, and the caller chooses what to
// use instead. Only the upper end is tested, so the stage must not be negative.
bool MagicCauldronConfigAsset::ThrowOutOfRangeLevel(int count, int stage) {
  if (stage < count) return false;
  Log::Warning("Out of Range");
  return true;
}

// A stage past the end takes the values of the last one. This happens in normal play, because
// CurrentLevel becomes 15 once all stages are solved. The list must not be empty.
int MagicCauldronConfigAsset::GetDefaultTotalType(int stage) const {
  return ThrowOutOfRangeLevel(Stages(), stage) ? _listLevel.back().TotalType() : _listLevel.at(static_cast<size_t>(stage)).TotalType();
}
Shared<Sprite> MagicCauldronConfigAsset::GetCauldronIcon(int stage) const {
  return (ThrowOutOfRangeLevel(Stages(), stage) ? _listLevel.back() : _listLevel.at(static_cast<size_t>(stage)))._iconCauldron;
}
Shared<Sprite> MagicCauldronConfigAsset::GetCauldronFrontSprite(int stage) const {
  return (ThrowOutOfRangeLevel(Stages(), stage) ? _listLevel.back() : _listLevel.at(static_cast<size_t>(stage)))._iconCauldronFront;
}

// ---------------------------------------------------------------- rewards

void MagicCauldronConfigAsset::CheckAvailableReplaceReward() {
  // The optional tells "not worked out yet" from "no set applies", so an empty result isn't
  // searched for again. The events must be registered before the first call, since its result
  // stays.
  if (availableReplaceReward) return;
  availableReplaceReward.emplace();
  for (const auto& set : _defaultRemoteConfig->listReplaceReward)
    if (GameEventManager::I() && GameEventManager::I()->GetGameEvent({.Id = set.eventType})) availableReplaceReward->push_back(set);
}

List<DynamicReward::RewardData> MagicCauldronConfigAsset::GetRewardData(int stage) {
  CheckAvailableReplaceReward();
  const auto& stages = _defaultRemoteConfig->stages;
  // Unlike the icons, a stage past the end has no rewards here: the last stage's must not be
  // offered twice.
  if (ThrowOutOfRangeLevel(static_cast<int>(stages.size()), stage)) return {};
  const MagicCauldronStageConfig& configured = stages[static_cast<size_t>(stage)];
  const auto* rewards = &configured.rewardList;
  // The stage's own list stays in use unless a kept set bears the same name. If several do, the
  // last of them wins.
  if (!configured.replaceReward.empty())
    for (const auto& set : *availableReplaceReward)
      if (set.replaceReward == configured.replaceReward) rewards = &set.ListReward;
  return RewardsOf(*rewards);
}

List<DynamicReward::RewardData> MagicCauldronConfigAsset::GetBigReward() const { return RewardsOf(_defaultRemoteConfig->bigReward); }
Shared<Sprite> MagicCauldronConfigAsset::GetChestByRewardNumber(int count) const { return ChestFor(chestUIList, count); }
Shared<Sprite> MagicCauldronConfigAsset::GetOpenChestByRewardNumber(int count) const { return ChestFor(chestOpenedUIList, count); }

// ---------------------------------------------------------------- templates

const std::map<EItemType, Ref<ItemMagicCauldron>>& MagicCauldronConfigAsset::MapTypeWithObject() {
  // Loaded at the first call only. The key is the kind the elixir itself reports, so the order of
  // the paths doesn't matter; if two report the same kind, emplace keeps the first.
  if (_mapTypeWithTemplate.empty())
    for (const std::string& path : _listTemplateItemMC) {
      const auto elixir = Assets::Load<Node>(path)->Get<ItemMagicCauldron>();
      _mapTypeWithTemplate.emplace(elixir->ItemType(), elixir);
    }
  return _mapTypeWithTemplate;
}

Ref<TrayMagicCauldron> MagicCauldronConfigAsset::TemplateTrayMC() const { return Assets::Load<Node>(_templateTrayMC)->Get<TrayMagicCauldron>(); }

}   // namespace KVTGameEvent::MagicCauldron
