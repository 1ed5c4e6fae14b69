/*
 * Describes the kinds of gifts and turns lists of them into text with pictures. Find is the base
 * of the lookups: a name it does not know has no icon, no prefix and no place in a message.
 * ShowGifts builds the message through GetGiftMessage and lays it out in two text layers.
 */
#include "game/social/mail/ss_gift_setting.h"

#include "game/social/kit/ss_setting.h"
#include "game/social/kit/widgets/layered_text.h"

DESCRIBE(SSGiftData, FIELDS(NameGift, IconGift, Prefix))
DESCRIBE(SSGiftSetting, FIELDS(GiftDatas, GiftAsset, DefaultMergeStr, DefaultNameGift, DefaultCountGift))

Shared<SSGiftSetting> SSGiftSetting::I() {
  const auto all = SSSetting::I();
  // Without the asset each call makes a new object, so nothing stored in one is seen by the next
  // caller.
  return all && all->GiftSetting ? all->GiftSetting : New<SSGiftSetting>();
}

// Texts find a picture by its own name, and several gifts share one.
Shared<SpriteSet> SSGiftSetting::Sprites() {
  // Built once and kept, so later changes to GiftDatas do not reach the pictures. Gifts without an
  // icon are left out.
  if (GiftAsset) return GiftAsset;
  GiftAsset = New<SpriteSet>();
  for (const SSGiftData& gift : GiftDatas)
    if (const auto small = gift.IconGift ? gift.IconGift->Scaled(128, 128) : nullptr)
      GiftAsset->sprites.Add(Sprite::FromBytes(gift.NameGift, small->Png()));
  return GiftAsset;
}

const SSGiftData* SSGiftSetting::Find(const std::string& nameReward) const {
  // Static, because Find returns a pointer into it.
  static const std::vector<SSGiftData> usual = {{.NameGift = "coin"}, {.NameGift = "live"}};
  for (const SSGiftData& gift : GiftDatas.Empty() ? usual : GiftDatas.All())
    if (gift.NameGift == nameReward) return &gift;
  return nullptr;
}

Shared<Sprite> SSGiftSetting::GetIconByName(const std::string& nameReward) const {
  const SSGiftData* gift = Find(nameReward);
  return gift ? gift->IconGift : nullptr;
}

std::string SSGiftSetting::GetPrefix(const std::string& nameReward) const {
  const SSGiftData* gift = Find(nameReward);
  return gift ? gift->Prefix : "";
}

std::string SSGiftSetting::CountText(const SSGiftInfo& gift) const {
  // With the usual prefix a countGift of 4 reads x5 for level and x4 for other gifts. An unknown
  // gift has an empty prefix and so an empty text.
  const int shown = gift.countGift + (gift.nameGift == "level" ? 1 : 0);   // players count levels from 1
  return ReplaceAll(GetPrefix(gift.nameGift), "{replace}", ToText(shown));
}

std::string SSGiftSetting::GetGiftMessage(const List<SSGiftInfo>& gifts, std::optional<std::string> mergeStr, std::optional<std::string> nameGift,
                                          std::optional<std::string> countGift) const {
  std::vector<SSGiftInfo> known;
  if (gifts)
    for (const SSGiftInfo& gift : gifts)
      if (IsExistInGiftData(gift.nameGift)) known.push_back(gift);
  if (known.empty()) return "";

  // Up to four gifts share one line and five are split as 3 and 2. Eleven need (11 + 4) / 5 = 3
  // lines of at most (11 + 2) / 3 = 4, which gives 4, 4 and 3.
  const size_t lines = known.size() == 5 ? 2 : (known.size() + 4) / 5;
  const size_t inLine = (known.size() + lines - 1) / lines;
  std::string message;
  for (size_t i = 0; i < known.size(); i++) {
    message += ReplaceAll(nameGift.value_or(DefaultNameGift), "{replace}", known[i].nameGift);
    if (const std::string count = CountText(known[i]); !count.empty())
      message += ReplaceAll(countGift.value_or(DefaultCountGift), "{replace}", count);
    if ((i + 1) % inLine == 0)
      message += "<br>";
    else if (i + 1 < known.size())
      message += mergeStr.value_or(DefaultMergeStr);
  }
  return message;
}

void SSGiftSetting::ShowGifts(const Ref<Text>& pictures, const Ref<Text>& letters, const List<SSGiftInfo>& gifts) const {
  pictures->SetActive(gifts && !gifts.Empty());
  if (pictures->GetNode()->ActiveSelf()) LayeredText::Show(pictures, letters, GetGiftMessage(gifts, "  "));
}
