/*
 * Shows one reward and manages the pooled items that panels borrow for a list of rewards. Renew
 * hands the old items back, takes new ones in the order of the rewards and lays them out, but
 * leaves them without content: the caller has to fill each with SetData, for which PictureOf finds
 * the picture.
 */
#include "game/meta/space_mission/popups/ui_reward_item.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout.h"
#include "game/app/rewards_display/floating_reward.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(UIRewardItem, FIELDS(avatarImg, infinityIconImg, amountTMP, rect))

void UIRewardItem::SetData(const SpaceMissionReward& reward, const Shared<Sprite>& picture, int amount, bool isTimeItem, float horDirection,
                           float verDirection, float scale) {
  _isInit = true;
  avatarImg->SetSprite(picture);
  const std::string prefix = reward.name == "C" ? "" : SpaceMissionManager::I()->RewardPrefix();
  amountTMP->SetText(isTimeItem ? "+" + FloatingReward::GetFormatTime(amount) : Format("{0}{1}", prefix, amount));
  infinityIconImg->SetActive(isTimeItem);
  // A direction of -1 mirrors the item: with scale 0.5 its x scale becomes -0.5.
  rect->SetLocalScale({horDirection * scale, verDirection * scale, 1});
}

Shared<Sprite> UIRewardItem::PictureOf(const SpaceMissionReward& reward) {
  const std::string name = SpaceMissionManager::I()->SmDynamicReward()->GetSpriteNameByRewardName(reward.name);
  // Null when the reward has no sprite name.
  return name.empty() ? nullptr : SpaceMissionResourceManager::I()->GetItemSpriteFromAtlas(name);
}

void UIRewardItem::Return(List<Ref<UIRewardItem>>& items) {
  for (const auto& item : items) {
    // The pool is shared, so the scale that this panel set must not reach the next one that takes
    // the item.
    item->Rect()->SetLocalScale({1, 1, 1});
    SpaceMissionObjectPool::I()->ReturnObject(kTag, item);
  }
  // Emptied, so that a second call can't return the same items twice.
  items = {};
}

void UIRewardItem::Renew(List<Ref<UIRewardItem>>& items, const List<SpaceMissionReward>& rewards, const Ref<Node>& parent, float scale) {
  Return(items);
  for (int i = 0; i < rewards.Count(); i++) {
    const auto item = SpaceMissionObjectPool::I()->GetObject(kTag).As<UIRewardItem>();
    item->GetNode()->SetParent(parent, Node::Keep::LocalPlace);
    item->Rect()->SetLocalScale(Vec3::All(scale));
    items.Add(item);
  }
  RebuildLayout(parent);   // it takes them for the ones that it has placed, but they stood in another panel since
}
