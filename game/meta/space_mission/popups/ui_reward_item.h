#pragma once

#include "game/meta/space_mission/season/space_mission_records.h"
#include "game/meta/space_mission/space_mission_object_pool.h"

class Image;
class Sprite;
class Text;

// A reward of the race with its amount.
class UIRewardItem : public PoolObject {
  COMPONENT(UIRewardItem, PoolObject)

 public:
  static constexpr const char* kTag = "reward";

  void SetData(const SpaceMissionReward& reward, const Shared<Sprite>& picture, int amount, bool isTimeItem, float horDirection, float verDirection,
               float scale);
  void OnActivate() override { SetActive(true); }
  void OnDeactivate() override { SetActive(false); }
  Ref<Node> Rect() const { return rect; }

  static Shared<Sprite> PictureOf(const SpaceMissionReward& reward);
  // Gives `items` back and takes one for each reward instead, below `parent`, at that scale.
  static void Renew(List<Ref<UIRewardItem>>& items, const List<SpaceMissionReward>& rewards, const Ref<Node>& parent, float scale);
  static void Return(List<Ref<UIRewardItem>>& items);

 private:
  Ref<Image> avatarImg, infinityIconImg;
  Ref<Text> amountTMP;
  Ref<Node> rect;
  bool _isInit = false;
};
