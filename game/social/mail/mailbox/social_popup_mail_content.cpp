/*
 * Shows one mail and hands the player's choice back to whoever opened it. OnEnter stores the data,
 * animates the panel, picks the buttons, fills the texts and last raises an event for other parts
 * of the window. A mail with info is drawn by its type and marked as read; one without gets its
 * texts from its first gift and is passed to the manager. Collecting and deleting both run through
 * End, where a flag tells them apart.
 */
#include "game/social/mail/mailbox/social_popup_mail_content.h"

#include "engine/time/animator.h"
#include "engine/time/tween.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/social_settings.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/widgets/layered_text.h"
#include "game/social/mail/mail_manager.h"
#include "game/social/mail/mailbox/social_mail_layer.h"
#include "game/social/mail/social_mail_manager.h"
#include "game/social/mail/ss_gift_setting.h"
#include "game/social/mail/ss_mail_setting.h"

DESCRIBE(SocialPopupMailContent,
         FIELDS(mainPanel, panel, panelRewards, btnCollect, btnDelete, txtTitle, txtSendTime, txtExpireIn, txtContent, txtReward, icon, iconGround,
                prefixSendTime, prefixExpireIn, DefaultExpireTime) OPERATIONS(OnClickCollect, OnClickDelete, OnClickClose))

void SocialPopupMailContent::FadeIn() {
  mainPanel->SetActive(true);
  // A tween left from a quick reopening would go on changing the scale, so it is killed before the
  // panel is set back to 0.8.
  tween::Of(panel).Kill();
  panel->SetLocalScale({0.8f, 0.8f, 0.8f});
  tween::Scale(panel, 1, 0.1f);
  if (const auto opening = mainPanel->TryGet<Animator>()) opening->Rebind();
}

void SocialPopupMailContent::OnEnter(const SocialPopupMailContentData& next) {
  // A copy of its own, since the buttons read it long after OnEnter has returned and listeners
  // receive it with the event.
  data = New<SocialPopupMailContentData>(next);
  if (txtReward) LayeredText::Prepare(txtReward, txtSubReward, SSGiftSetting::I()->Sprites());
  FadeIn();
  InitUI();
  const MailMessageAdvance& mail = *data->MailMessage;
  if (mail.info) {
    if (const auto* look = SSMailSetting::I()->FindItemMailBox(mail.info->mailType)) {
      icon->SetSprite(look->Icon);
      iconGround->SetColour(look->IconColour);
    }
    txtTitle->SetText(SSMailSetting::CustomContent(mail.info->title, mail.info->senderName));
    txtContent->SetText(SSMailSetting::CustomContent(mail.info->content, mail.info->senderName));
    UpdateRead();
  } else {
    // The check keeps First from being called on a mail without gifts.
    SetDefaultOldVersion(mail.HasGifts() ? mail.GiftMails.First().nameGift : "");
    SocialMailManager::Instance->Get()->UpdateInfoToOldMail(data->MailMessage, true);
  }
  txtSendTime->SetText(prefixSendTime + " " + DateTime::FromUnix(mail.CreatedAtLong()).ToLocal().ToText("M/d/yyyy"));
  txtExpireIn->SetText(SocialMailManager::CalculateTimeToDisplay(mail.ttl.ToLocal(), prefixExpireIn, DefaultExpireTime));
  if (txtReward) SSGiftSetting::I()->ShowGifts(txtReward, txtSubReward, mail.GiftMails);
  // Raised last: listeners adjust the window to this mail and need its texts and buttons in place.
  SocialAdvanceListener::Mail::OnOpenMailPopUp->Raise(data);
}

// The collect and delete buttons exclude each other, so a mail with gifts offers no delete button
// here.
void SocialPopupMailContent::InitUI() {
  const bool hasGifts = data->MailMessage->HasGifts();
  btnCollect->SetActive(hasGifts);
  panelRewards->SetActive(hasGifts);
  btnDelete->SetActive(!hasGifts);
}

// Older mails tell no more than who sent what.
void SocialPopupMailContent::SetDefaultOldVersion(const std::string& nameGift) {
  // Templates are keyed by the gift: a first gift named "coin" looks up "donate_coin". Where there
  // is none, both texts are emptied so that those of the previous mail don't remain.
  const auto* look = SSMailSetting::I()->FindItemMailBox("donate_" + nameGift);
  txtTitle->SetText(look ? look->DefaultTitle : "");
  txtContent->SetText(look ? SSMailSetting::CustomContent(look->DefaultDescription, data->MailMessage->oldName) : "");
}

void SocialPopupMailContent::UpdateRead() {
  // Needs info, which OnEnter has checked before calling. A mail already read is neither written
  // nor counted again.
  if (data->MailMessage->info->isRead) return;
  MailManager::instance->Get()->UpdateMail(data->MailMessage->id, {{"info", ValueMap{{"isRead", true}}}}, [](const FirestoreQueryResult& written) {
    SocialServices::Logger::Log(std::string("Update Read!") + (written.Success ? "True" : "False"));
    // The cache, the unread count and the tracking event wait for a successful write, so a failed
    // one leaves the mail counted as unread.
    if (!written.Success) return;
    MailManager::instance->Get()->Caching->Clear();
    SocialMailManager::Instance->Get()->Layer()->DecreaseMailCount();
    if (const auto game = *ISocialServicesData::Delegate) game->TrackEvent(Advance::Constant::TrackingKey::SOCIAL_MAIL_READ, nullptr);
  });
}

// The reader closes before the callback runs. The data stays set after closing, and is null until
// the first mail has been opened.
void SocialPopupMailContent::End(bool isDelete) {
  FadeOut();
  if (data && data->OnClickCollect) data->OnClickCollect(data->MailMessage, isDelete);
}
