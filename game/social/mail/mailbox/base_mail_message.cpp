/*
 * Adds the game's own look to a mailbox row that has already been filled: text positions, gift
 * icons, button label, expiry, unread dot and height. UpdateUI does it all and draws the icons
 * through ShowRewards, which takes them from a pool by way of GetRewardItem.
 */
#include "game/social/mail/mailbox/base_mail_message.h"

#include "engine/scene/assets.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/mail/item_mail_donate_extensions.h"
#include "game/social/mail/social_mail_manager.h"

DESCRIBE(BaseMailMessage, FIELDS(targetItemMailDonate, scrollView, transformRewardParent, templateRewardItem, dotNotify, textButton, heightWithout))
DESCRIBE(CustomMailMessage)

void BaseMailMessage::UpdateUI(Ref<ItemMailDonate> row) {
  if (row != targetItemMailDonate) return;
  using Extensions = ItemMailDonateExtensions;
  // Rows are used again for other mails, so everything starts hidden and only what this mail has
  // is switched on.
  Extensions::HideUI(row);
  const auto mail = row->Mail();
  const bool hasGifts = Extensions::HasAnyReward(row);
  scrollView->SetActive(hasGifts);
  if (!mail) return;

  Extensions::SetTextTitleAnchoredPosition(row, 143, hasGifts ? 52 : 31);
  Extensions::SetTextShortDetailAnchoredPosition(row, 143, hasGifts ? 6 : -15.7f);
  if (hasGifts) {
    scrollView->SetAnchoredPosition({143, -35});
    Guard(this, "the rewards of a mail", [&] { ShowRewards(mail->GiftMails); });
    textButton->SetText(Extensions::IsRestoreProgressMail(row) ? "Restore" : "Claim");
  }
  const std::string time = SocialMailManager::CalculateTimeToDisplay(mail->ttl.ToLocal(), "", row->DefaultExpireTime);
  // The default text is a whole phrase and stands alone: "Expire Soon" stays as it is, while "2d"
  // becomes "Expire in: 2d".
  row->expireIn->SetText(time == row->DefaultExpireTime ? time : "Expire in: " + time);
  dotNotify->SetActive(mail->info && !mail->info->isRead);

  // A row with gifts gets the template's height back, because an earlier mail without gifts may
  // have shrunk it.
  if (const auto place = row->TryGet<InfiniteScrollBinderBase>(); place && heightWithout > 0)
    place->UpdateHeight(hasGifts ? place->ParentInfiniteScrollRect()->GetTemplate(0)->Size().y : heightWithout);
}

void BaseMailMessage::LoadTemplateRewardItem() {
  if (!templateRewardItem) templateRewardItem = Assets::Load<Node>("vormelgameevent_VariantPrefabs/GE_RewardItem_Variant")->Get<RewardItem>();
}
Ref<BaseMailMessage::RewardItem> BaseMailMessage::GetRewardItem() { return rewardItems.Next(templateRewardItem, transformRewardParent); }

void BaseMailMessage::ShowRewards(const List<SSGiftInfo>& gifts) {
  LoadTemplateRewardItem();
  transformRewardParent->SetAnchoredPosition(
      {0, transformRewardParent->AnchoredPosition().y});   // the row may have shown a mail whose gifts were scrolled
  // Icons are asked for through the virtual GetRewardItem, so a subclass can supply its own.
  rewardItems.Show(gifts, 0.4f, [this] { return GetRewardItem(); });
}
