/*
 * Adds gift icons and a button label to mailbox rows and to the opened mail. The manager listens
 * for drawn rows and passes each to the decoration lying on it, if there is one; the opened mail's
 * display subscribes by itself on creation. Both hand their gifts to MailGifts, which fills its
 * node with icons and scales the whole node by how many it shows.
 */
#include "game/social/mail/mailbox_ui_extension_manager.h"

#include "engine/ui/text.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/mail/item_mail_donate_extensions.h"
#include "game/social/mail/social_popup_mail_content.h"
#include "game/social/mail/ss_gift_setting.h"

DESCRIBE(MailGifts, FIELDS(templateRewardItem))
DESCRIBE(BaseMailMessage, FIELDS(targetItemMailDonate, scrollView, dotNotify, textButton))
DESCRIBE(CustomMailMessage)
DESCRIBE(MailboxUIExtensionManager)
DESCRIBE(SocialMailRewardDisplay, FIELDS(transformParent, panelMailContent, heightWithGifts, heightWithout, claimText))

static const char* Word(const List<SSGiftInfo>& gifts) { return ItemMailDonateExtensions::IsRestore(gifts) ? "Restore" : "Claim"; }

// The node's children serve as a pool: all are hidden, then refilled from the first on, and copies
// are made when they run out. With 3 children and 5 known gifts, children 0 to 2 are reused and 2
// are cloned.
void MailGifts::Show(const List<SSGiftInfo>& gifts) {
  const auto settings = SSGiftSetting::I();
  for (const auto& icon : GetNode()->Children()) icon->SetActive(false);
  int shown = 0;
  for (const SSGiftInfo& gift : gifts) {
    const SSGiftData* look = settings->Find(gift.nameGift);
    // A gift without settings gets no icon. As shown doesn't advance, it leaves no gap and doesn't
    // shrink the others.
    if (!look) continue;
    const bool isNew = shown >= GetNode()->ChildCount();
    const Ref<Node> icon = isNew ? Clone(templateRewardItem, GetNode()) : GetNode()->Child(shown);
    if (isNew) icon->SetLocalScale({1, 1, 1});   // the one it is a copy of may be popping up
    icon->SetActive(true);
    icon->Find("Icon")->Get<Image>()->SetSprite(look->IconGift);
    // Coins show the bare number. Other gifts put it into their prefix: "x{replace}" with a count
    // of 5 becomes "x5".
    icon->Find("Text")->Get<Text>()->SetText(gift.nameGift == "coin" ? ToText(gift.countGift)
                                                                     : ReplaceAll(look->Prefix, "{replace}", ToText(gift.countGift)));
    shown++;
  }
  // Scaled by the icons drawn, not the gifts listed: 9 gifts with one unknown give 8 icons and
  // 0.75.
  const float scale = SocialMailRewardDisplay::GetRewardScale(shown);
  GetNode()->SetLocalScale({scale, scale, 1});
}

void BaseMailMessage::UpdateUI(const Ref<ItemMailDonate>& row) {
  // A decoration answers for the one row it is bound to.
  if (row != targetItemMailDonate) return;
  const auto mail = row->Mail();
  const bool hasGifts = mail && mail->HasGifts();
  scrollView->SetActive(hasGifts);
  // A mail without info counts as unread and gets the dot; a row without a mail gets none.
  dotNotify->SetActive(mail && !(mail->info && mail->info->isRead));
  if (!hasGifts) return;
  scrollView->Show(mail->GiftMails);
  textButton->SetText(Word(mail->GiftMails));
}

void MailboxUIExtensionManager::Initialize() {
  const Action<Ref<ItemMailDonate>> listener(this, &MailboxUIExtensionManager::UpdateUIItemMail);
  // Initialize may be called again; a second subscription would update each row twice.
  if (!SocialAdvanceListener::Mail::OnUpdateUIItemMail->Has(listener)) SocialAdvanceListener::Mail::OnUpdateUIItemMail->Add(listener);
}
void MailboxUIExtensionManager::UpdateUIItemMail(Ref<ItemMailDonate> row) {
  if (const auto decoration = row->TryGet<BaseMailMessage>()) decoration->UpdateUI(row);
}

// Up to 6 icons keep full size, 7 reads entry 0 and 10 reads entry 3; from 11 on the scale stays
// at 0.52.
float SocialMailRewardDisplay::GetRewardScale(int rewardCount) {
  static constexpr std::array kScales = {0.9f, 0.75f, 0.65f, 0.6f};   // of 7 to 10
  if (rewardCount <= 6) return 1;
  return rewardCount <= 10 ? kScales[static_cast<size_t>(rewardCount - 7)] : 0.52f;
}

void SocialMailRewardDisplay::OnCreate() { SocialAdvanceListener::Mail::OnOpenMailPopUp->Add(this, &SocialMailRewardDisplay::OnUpdateRewardUI); }

void SocialMailRewardDisplay::OnUpdateRewardUI(Shared<SocialPopupMailContentData> data) {
  if (!data) return;
  const auto& gifts = data->MailMessage->GiftMails;
  const bool hasGifts = data->MailMessage->HasGifts();
  panelMailContent->SetSize({panelMailContent->Size().x, hasGifts ? heightWithGifts : heightWithout});
  if (!hasGifts) return;
  claimText->SetText(Word(gifts));
  transformParent->Show(gifts);
}
