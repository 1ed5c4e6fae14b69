/*
 * Shows the gifts of a mail as icons and keeps those icons for the next mail. Whether an icon is
 * active tells whether it is taken: Show hides them all, then asks for one per gift, and Next
 * hands out a hidden one or clones the template.
 */
#include "game/social/mail/mailbox/mail_reward_icons.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/social/mail/item_mail_donate_extensions.h"
#include "game/social/mail/ss_gift_setting.h"

using KVTGameEvent::DynamicReward::GameEventRewardTypeList;

void MailRewardIcons::Hide() {
  for (const auto& icon : rewardItems)
    if (icon) icon->SetActive(false);
}

Ref<MailRewardIcons::RewardItem> MailRewardIcons::Next(const Ref<RewardItem>& original, const Ref<Node>& parent) {
  if (!original) throw MissingObject("a mail has no template for its rewards");
  for (const auto& icon : rewardItems)
    if (icon && !icon->GetNode()->ActiveSelf()) {
      // Being active marks the icon as taken, so the next gift of the same mail gets another one.
      icon->SetActive(true);
      // Moving it behind its siblings keeps the icons in the order of the gifts, whichever icon
      // was free.
      icon->GetNode()->SetAsLast();
      return icon;
    }
  rewardItems.push_back(Clone(original, parent));
  rewardItems.back()->SetActive(true);
  return rewardItems.back();
}

// Collecting twice as many looks like what the weekly challenge collects, and like nothing while there is none.
void MailRewardIcons::Show(const List<SSGiftInfo>& gifts, float scale, const std::function<Ref<RewardItem>()>& next) {
  // All icons become free first. When a mail with two gifts follows one with five, three stay
  // hidden.
  Hide();
  for (const SSGiftInfo& gift : gifts) {
    const std::string code = ItemMailDonateExtensions::ConvertStringReward(gift.nameGift);
    const bool isDouble = code == "OTime";
    const auto challenge = isDouble ? WeeklyChallengeManager::I() : nullptr;
    const Shared<Sprite> object = challenge ? challenge->GetGameplayObjectIcon() : nullptr;
    // This is decided before an icon is taken, so a skipped gift leaves no gap.
    if (isDouble && !object) continue;
    const Ref<RewardItem> icon = next();
    icon->GetNode()->SetLocalScale({scale, scale, scale});
    icon->InitUI({code, gift.countGift, isDouble, ""});
    const auto settings = SSGiftSetting::I();
    // Settings are searched only for codes that the events don't know; the others keep what InitUI
    // gave them.
    const auto* const look = GameEventRewardTypeList::OfGame()->IsValidReward(code) ? nullptr : settings->Find(gift.nameGift);
    // The challenge's picture goes before that of the settings. The template's first child has to
    // carry an Image.
    if (const auto picture = object ? object : look ? look->IconGift : nullptr) icon->GetNode()->Child(0)->Get<Image>()->SetSprite(picture);
    if (look) icon->GetNode()->Find("Text")->Get<Text>()->SetText(settings->CountText(gift));   // a level is no reward
  }
}
