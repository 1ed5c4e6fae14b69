/*
 * Holds the pictures of the race as data: one set of art for each stage, a table from reward code
 * to picture, and a component that hands out item pictures by name from an atlas. The lookups of
 * the table rest on one private index search, where a negative index means that the code isn't
 * there.
 */
#pragma once

#include "engine/ui/graphics/sprite_set.h"
#include "game/meta/space_mission/singleton.h"

// How a stage looks.
struct StageArt {
  Shared<Sprite> Chest, TopBg, BotBg, UserRocket, AiRocket, RewardCloseChest, RewardOpenChest;
  RECORD(StageArt)
};
struct BgArtOfStageSO {
  List<StageArt> ArtList;   // one for each stage
  RECORD(BgArtOfStageSO)
};

// Which picture a reward has, by its code.
struct SpaceMissionDynamicReward {
  std::string RewardName;   // a reward code
  // The leading :: is needed because the field bears the same name as its type.
  Shared<::Sprite> Sprite;
  RECORD(SpaceMissionDynamicReward)
};
struct SM_DynamicRewardSO {
  List<SpaceMissionDynamicReward> dynamicRewards;

  std::string GetSpriteNameByRewardName(const std::string& code) const;   // none: empty
  Shared<Sprite> GetSpriteByRewardName(const std::string& code) const;
  bool CheckHasNameInRewardList(const std::string& name) const { return IndexOf(name) >= 0; }
  RECORD(SM_DynamicRewardSO)

 private:
  int IndexOf(const std::string& code) const;
};

class SpaceMissionResourceManager : public SpaceMissionPlugin::Singleton<SpaceMissionResourceManager> {
  COMPONENT(SpaceMissionResourceManager, Component)

 public:
  Shared<Sprite> GetItemSpriteFromAtlas(const std::string& name) const;

 private:
  Shared<SpriteSet> itemRewardAtlas;
};
