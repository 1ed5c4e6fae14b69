#pragma once

#include "engine/ui/graphics/sprite_set.h"
#include "game/player/rewards/ss_gift_info.h"

class Text;

// A kind of gift that mails, donations and chests of a season can hold.
struct SSGiftData {
  std::string NameGift;
  Shared<Sprite> IconGift;
  std::string Prefix = "x{replace}";   // how its count is written
  RECORD(SSGiftData)
};

// The asset "SocialServices/SSGift".
struct SSGiftSetting {
  List<SSGiftData> GiftDatas;    // coins and lives while it is empty
  Shared<SpriteSet> GiftAsset;   // the gifts' pictures in texts; without one they are made from the icons
  std::string DefaultMergeStr = " + ", DefaultNameGift = "<sprite name=\"{replace}\"/>",
              DefaultCountGift = "<size=50%><space=-1em><voffset=-0.3em>{replace}</voffset></size>";
  RECORD(SSGiftSetting)

  static Shared<SSGiftSetting> I();   // the defaults when the asset is missing
  Shared<SpriteSet> Sprites();
  const SSGiftData* Find(const std::string& nameReward) const;   // or none
  Shared<Sprite> GetIconByName(const std::string& nameReward) const;
  bool IsExistInGiftData(const std::string& nameReward) const { return Find(nameReward) != nullptr; }
  std::string GetPrefix(const std::string& nameReward) const;
  std::string CountText(const SSGiftInfo& gift) const;   // by its prefix
  // All known gifts as one text with pictures, in lines of equal length. Templates left out are those of the asset.
  std::string GetGiftMessage(const List<SSGiftInfo>& gifts, std::optional<std::string> mergeStr = {}, std::optional<std::string> nameGift = {},
                             std::optional<std::string> countGift = {}) const;
  // The same in a text of two layers, hidden when there is nothing to show. Letters come to lie over the pictures.
  void ShowGifts(const Ref<Text>& pictures, const Ref<Text>& letters, const List<SSGiftInfo>& gifts) const;
};
