/*
 * Shows one opened mail and reports what the player does with it. OnEnter keeps a copy of the
 * data, fills the panel from it and marks the mail as read in the cloud. End closes the panel and
 * hands the row back through the callback stored in that data.
 */
#include "game/social/mail/social_popup_mail_content.h"

#include "engine/time/animator.h"
#include "engine/time/tween.h"
#include "game/online/i_social_services_constant.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/mail/mail_manager.h"
#include "game/social/mail/social_mail_layer.h"
#include "game/social/mail/social_mail_manager.h"
#include "game/social/mail/ss_mail_setting.h"

DESCRIBE(SocialPopupMailContent,
         FIELDS(mainPanel, panel, panelRewards, btnCollect, btnDelete, btnClose, txtTitle, txtSendTime, txtExpireIn, txtContent, icon, iconGround,
                prefixSendTime, prefixExpireIn, DefaultExpireTime) OPERATIONS(OnClickCollect, OnClickDelete, OnClickClose))

void SocialPopupMailContent::FadeIn() {
  mainPanel->SetActive(true);
  // A scaling still running from the last opening would otherwise go on against the new one.
  tween::Of(panel).Kill();
  panel->SetLocalScale({0.8f, 0.8f, 0.8f});
  tween::Scale(panel, 1, 0.1f);
  if (const auto opening = mainPanel->TryGet<Animator>()) opening->Rebind();
}

void SocialPopupMailContent::OnEnter(const SocialPopupMailContentData& next) {
  // Has to come first: InitUI and UpdateRead work from data, and End needs it long after next is
  // gone. The mail must have its info by now, as it is read without a check.
  data = New<SocialPopupMailContentData>(next);
  FadeIn();
  InitUI();
  const MailMessageAdvance& mail = *data->MailMessage;
  const MailInfo& info = *mail.info;
  const auto settings = SSMailSetting::I();
  if (const auto* look = settings->FindItemMailBox(info.mailType)) {
    icon->SetSprite(look->Icon);
    iconGround->SetColour(look->IconColour);
  }
  txtTitle->SetText(SSMailSetting::CustomContent(info.title, info.senderName));
  txtContent->SetText(SSMailSetting::CustomContent(info.content, info.senderName));
  txtSendTime->SetText(prefixSendTime + " " + DateTime::FromUnix(mail.CreatedAtLong()).ToLocal().ToText("M/d/yyyy"));
  txtExpireIn->SetText(SocialMailManager::CalculateTimeToDisplay(mail.ttl.ToLocal(), prefixExpireIn, DefaultExpireTime));
  UpdateRead();
  SocialAdvanceListener::Mail::OnOpenMailPopUp->Raise(data);
}

// A mail with gifts offers only collecting; one without can be deleted or just closed.
void SocialPopupMailContent::InitUI() {
  const bool hasGifts = data->MailMessage->HasGifts();
  btnCollect->SetActive(hasGifts);
  panelRewards->SetActive(hasGifts);
  btnDelete->SetActive(!hasGifts);
  btnClose->SetActive(!hasGifts);
}

void SocialPopupMailContent::UpdateRead() {
  // A mail that was already read must not lower the unread count again.
  if (data->MailMessage->info->isRead) return;
  MailManager::instance->Get()->UpdateMail(data->MailMessage->id, {{"info", ValueMap{{"isRead", true}}}}, [](const FirestoreQueryResult& written) {
    if (!written.Success) return;
    // Pages kept in the cache still hold the mail as unread. Cache and count change only after the
    // write succeeded, so a failed one leaves both as they were.
    MailManager::instance->Get()->Caching->Clear();
    SocialMailManager::Instance->Get()->Layer()->DecreaseMailCount();
    if (const auto game = *ISocialServicesData::Delegate) game->TrackEvent(Advance::Constant::TrackingKey::SOCIAL_MAIL_READ, nullptr);
  });
}

void SocialPopupMailContent::End(bool isDelete) {
  FadeOut();
  if (data && data->OnClickCollect) data->OnClickCollect(data->Row, isDelete);
}
