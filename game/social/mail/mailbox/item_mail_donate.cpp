/*
 * Fills one mailbox row from its entry and passes taps on to the actions the entry carries.
 * UpdateItemData prepares the gift texts and calls UpdateUI, which treats mails with and without
 * info differently. At the end UpdateUI raises OnUpdateUIItemMail, where MailboxUIExtensionManager
 * lets the game add its part.
 */
#include "game/social/mail/mailbox/item_mail_donate.h"

#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/widgets/layered_text.h"
#include "game/social/mail/social_mail_manager.h"
#include "game/social/mail/ss_gift_setting.h"
#include "game/social/mail/ss_mail_setting.h"

DESCRIBE(ItemMailDonate, FIELDS(icon, iconGround, imgIsRead, title, shortDetail, txtReward, expireIn, panelCollect, panelExpire, DefaultExpireTime)
                             OPERATIONS(OnClick, OnClickToReadMail))
DESCRIBE(MyItemMailDonate)

void ItemMailDonate::UpdateItemData(const Value& next) {
  // This comes before UpdateUI, which writes the gifts into both texts.
  if (txtReward) LayeredText::Prepare(txtReward, txtSubReward, SSGiftSetting::I()->Sprites());
  UpdateUI(next);
}

void ItemMailDonate::UpdateUI(const Value& next) {
  data = next.Get<Shared<ItemMailData>>();
  const auto mail = Mail();
  // A mail without info holds neither texts nor a read flag. Its look comes from its first gift,
  // it is shown as unread, and the event at the end isn't raised for it.
  if (mail && !mail->info) {
    SetDefaultOldVersion(mail->HasGifts() ? mail->GiftMails.First().nameGift : "");
    return SetUnRead();
  }
  if (mail) {
    const MailInfo& info = *mail->info;
    info.isRead ? SetRead() : SetUnRead();
    UpdateUICollect();
    // A type that the settings don't know leaves the icon and its ground as they are.
    if (const auto* look = SSMailSetting::I()->FindItemMailBox(info.mailType)) {
      icon->SetSprite(look->Icon);
      iconGround->SetColour(look->IconColour);
    }
    title->SetText(SSMailSetting::CustomContent(info.title, info.senderName));
    shortDetail->SetText(SSMailSetting::CustomContent(info.description, info.senderName));
    ShowTime();
    SetTextReward();
  }
  // This is raised for an entry without a mail too, so listeners have to test Mail() before they
  // use it.
  SocialAdvanceListener::Mail::OnUpdateUIItemMail->Raise(Ref<ItemMailDonate>(this));
}

void ItemMailDonate::SetDefaultOldVersion(const std::string& nameGift) {
  icon->SetSprite(SSGiftSetting::I()->GetIconByName(nameGift));
  // The settings are searched by the gift's name behind a prefix: "heart" looks for
  // "donate_heart". Without an entry the title stays empty.
  const auto* look = SSMailSetting::I()->FindItemMailBox("donate_" + nameGift);
  title->SetText(look ? SSMailSetting::CustomContent(look->DefaultDescription, Mail()->oldName) : "");
  shortDetail->SetText("");
  ShowTime();
  SetTextReward();
}
void ItemMailDonate::ShowTime() { expireIn->SetText(SocialMailManager::CalculateTimeToDisplay(Mail()->ttl.ToLocal(), "", DefaultExpireTime)); }

void ItemMailDonate::SetTextReward() {
  if (txtReward) SSGiftSetting::I()->ShowGifts(txtReward, txtSubReward, Mail()->GiftMails);
}
void ItemMailDonate::UpdateUICollect() {
  panelCollect->SetActive(Mail()->HasGifts());
  panelExpire->SetActive(Mail()->HasGifts());
}

void ItemMailDonate::SetRead() { Mark(SSMailSetting::I()->Cell_Read); }
void ItemMailDonate::SetUnRead() { Mark(SSMailSetting::I()->Cell_UnRead); }
// A null sprite hides the image, so the settings can leave one of the two states without a
// picture.
void ItemMailDonate::Mark(const Shared<Sprite>& sprite) {
  imgIsRead->SetActive(static_cast<bool>(sprite));
  imgIsRead->SetSprite(sprite);
}

// A row has no data before its first update, and an entry may come without an action; in both
// cases the tap does nothing.
void ItemMailDonate::OnClick() {
  if (data && data->OnClickToCollect) data->OnClickToCollect(this);
}
void ItemMailDonate::OnClickToReadMail() {
  if (data && data->OnClickToReadMail) data->OnClickToReadMail(this);
}
