/*
 * Fills a mailbox row from its ItemMailData and hands clicks to the callbacks stored there.
 * UpdateUI replaces the data first, so Mail() already gives the new mail while icon, texts and
 * gift panel are set.
 */
#include "game/social/mail/item_mail_donate.h"

#include "game/social/kit/social_advance_listener.h"
#include "game/social/mail/social_mail_manager.h"
#include "game/social/mail/ss_mail_setting.h"

DESCRIBE(ItemMailDonate, FIELDS(icon, iconGround, imgIsRead, title, shortDetail, expireIn, panelCollect, DefaultExpireTime, prefixExpireIn)
                             OPERATIONS(OnClick, OnClickToReadMail))
DESCRIBE(MyItemMailDonate)

void ItemMailDonate::UpdateUI(const Value& next) {
  data = next.Get<Shared<ItemMailData>>();
  if (const auto mail = Mail(); mail && mail->info) {
    const MailInfo& info = *mail->info;
    const auto settings = SSMailSetting::I();
    if (const auto* look = settings->FindItemMailBox(info.mailType)) {
      icon->SetSprite(look->Icon);
      iconGround->SetColour(look->IconColour);
    }
    imgIsRead->SetActive(info.isRead);
    panelCollect->SetActive(mail->HasGifts());
    title->SetText(SSMailSetting::CustomContent(info.title, info.senderName));
    shortDetail->SetText(SSMailSetting::CustomContent(info.description, info.senderName));
    expireIn->SetActive(mail->HasGifts());
    expireIn->SetText(SocialMailManager::CalculateTimeToDisplay(mail->ttl.ToLocal(), prefixExpireIn, DefaultExpireTime));
  }
  // Raised last, so that listeners find the row filled. It also comes when the entry has no mail,
  // so they must check Mail().
  SocialAdvanceListener::Mail::OnUpdateUIItemMail->Raise(Ref<ItemMailDonate>(this));
}

void ItemMailDonate::OnClick() {
  // A row without data, or without this callback, ignores the click.
  if (data && data->OnClickToCollect) data->OnClickToCollect(this);
}
void ItemMailDonate::OnClickToReadMail() {
  if (data && data->OnClickToReadMail) data->OnClickToReadMail(this);
}
