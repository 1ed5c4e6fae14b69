/*
 * Supplies reward cards from the object pool and finds the picture for a reward code. Initialize
 * has to run before GetSpriteByKey, which looks the code up in the table that it fills.
 */
#include "game/meta/chests/reward_config.h"

#include "engine/scene/assets.h"
#include "engine/time/tween.h"
#include "game/core/asset_caching.h"
#include "game/core/pools/object_pool_manager.h"
#include "game/meta/chests/reward_card.h"

namespace OpenChest {

DESCRIBE(RewardConfig, FIELDS(templateRewardCard, iconSprites, rewardTypeListRawData, RewardDistance, RewardYPosition))

static Static<Map<std::string, std::string>> pictures;   // by reward code
static Static<bool> initialized{false};

void RewardConfig::Initialize() const {
  // The flag and the table are static, so the first config to get here fills the table for the
  // others too.
  if (!std::exchange(initialized.Get(), true)) InitRewardTypeList();
}

void RewardConfig::InitRewardTypeList() const {
  for (const std::string& line : Split(Assets::ReadFile(rewardTypeListRawData, {".txt"}).value_or(""), "\n")) {
    const auto parts = Split(line, ",");
    // Skips blank or malformed lines; a file that can't be read gives empty text and so adds
    // nothing.
    if (parts.size() != 2) continue;
    pictures->Set(parts[1], parts[0]);
    Log::Info("<color=cyan>[RewardConfig]</color> Added reward type " + parts[1] + ", " + parts[0]);
  }
}

Ref<RewardCard> RewardConfig::GetRewardCard() const {
  const Ref<Node> original = AssetCaching::Instance().Get<Node>(templateRewardCard);
  // Callers have to expect null here and skip the card.
  return original ? ObjectPoolManager::I()->Spawn(original->Get<RewardCard>()) : nullptr;
}
void RewardConfig::ReturnRewardCard(Ref<RewardCard> card) {
  if (!card) return;
  // A tween left running would go on moving the card after the pool hands it out again.
  tween::OfAll(card->GetNode()).Kill();
  ObjectPoolManager::I()->Despawn(card);
}

Shared<Sprite> RewardConfig::GetSpriteByKey(const std::string& key) const {
  const std::string picture = key.empty() ? "" : pictures->Get(key);
  if (!picture.empty())
    for (const Shared<Sprite>& sprite : iconSprites)
      if (sprite && sprite->Name() == picture) return sprite;
  return nullptr;
}

}   // namespace OpenChest
