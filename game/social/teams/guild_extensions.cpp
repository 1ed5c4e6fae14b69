/*
 * Sends a mail or a gift from the player to the team, either at once or after the team's record
 * has been asked for. Both public calls wrap the real sending in a function and hand it to one
 * helper, which decides whether to wait. When the record can't be had, nothing is sent and a line
 * goes to the log.
 */
#include "game/social/teams/guild_extensions.h"

#include "game/social/kit/advance_constant.h"
#include "game/social/mail/mail_manager.h"
#include "game/social/mail/ss_mail_setting.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_manager.h"

namespace {

void WithTeam(bool mustWait, const std::function<void()>& send) {
  const auto teams = SocialGuildManager::I();
  // Without waiting, send runs at once even if there is no manager, as the senders check for one
  // themselves. With waiting, a missing manager ends in the log.
  if (!mustWait || !teams) return mustWait ? GuildExtensions::Log("Failed to load guild info") : send();
  teams->GetGuildInfo(Action<bool, Shared<GuildInfoAdvance>>(
      [send](bool success, Shared<GuildInfoAdvance>) { success ? send() : GuildExtensions::Log("Failed to load guild info"); }));
}

}   // namespace

void GuildExtensions::Log(const std::string& message) { ::Log::Info("<color=cyan>[Guild]</color> - " + message); }

void GuildExtensions::SendMail(const std::string& mailKey, bool waitForLoadGuildInfo) {
  // The key is captured by value, because the sending may happen after the caller's string is
  // gone.
  WithTeam(waitForLoadGuildInfo, [mailKey] { SendMailNow(mailKey); });
}
void GuildExtensions::SendTeamOfferGift(const std::string& teamOfferGiftKey, bool waitForLoadGuildInfo) {
  WithTeam(waitForLoadGuildInfo, [teamOfferGiftKey] { SendGiftNow(teamOfferGiftKey); });
}

void GuildExtensions::SendMailNow(const std::string& mailKey) {
  const auto teams = SocialGuildManager::I();
  const SSItemMailBoxData* const texts = SSMailSetting::I()->FindItemMailBox(mailKey);
  const auto mails = *MailManager::instance;
  // A key without a template stops the mail here, just like a missing team record or manager, and
  // nothing is logged.
  if (!teams || !teams->GuildInfo || !texts || !mails) return;
  for (const MemberInfoAdvance& member : teams->GuildInfo->members) {
    // The sender gets no copy of his own mail, and an entry without an id has nobody to address.
    if (member.uid.empty() || member.uid == SocialAccountData::UserID()) continue;
    const auto mail = New<MailMessageAdvance>();
    mail->uid = member.uid;
    mail->info = New<MailInfo>(
        MailInfo{SocialAccountData::UserName(), texts->MailType, texts->DefaultDescription, texts->DefaultTitle, texts->DefaultContent});
    mails->Send(mail, Advance::Constant::Time::SECOND_PER_DAY);
  }
}

void GuildExtensions::SendGiftNow(const std::string& giftKey) {
  const auto teams = SocialGuildManager::I();
  const auto tell = [giftKey](bool success) { Log(giftKey + (success ? " gift send success" : " gift send failed")); };
  // A missing manager is reported through the same function as a failed send.
  teams ? teams->SendTeamOfferMessage(giftKey, Action<bool>(tell)) : tell(false);
}
