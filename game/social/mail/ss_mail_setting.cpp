/*
 * Holds the templates and limits of the mailbox and fills names into mail texts. Templates come
 * from the asset's list, or from the built-in ones while that list is empty. Their placeholders
 * are replaced when a text is shown, except for the guild's name, which is filled in at sending.
 */
#include "game/social/mail/ss_mail_setting.h"

#include "engine/scene/assets.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/ss_setting.h"
#include "game/social/mail/social_mail_type.h"
#include "game/social/profiles/social_account_data.h"

DESCRIBE(SSItemMailBoxData, FIELDS(MailType, Icon, IconColour, DefaultTitle, DefaultDescription, DefaultContent))
DESCRIBE(SSMailSetting, FIELDS(LimitListen, DefaultMailExpireTime, Cell_Read, Cell_UnRead, ItemUserDonate, ListSSItemMailBoxData))

const std::vector<SSItemMailBoxData>& SSMailSetting::DEFAULT_MAIL_DATA() {
  static const std::vector<SSItemMailBoxData> templates = {
      {.MailType = SocialMailType::SYSTEM},
      {.MailType = SocialMailType::DONATE_COIN,
       .DefaultTitle = "Team Donate",
       .DefaultDescription = "{senderName} send you coins!",
       .DefaultContent = "Dear {displayName},\n{senderName} sent coins to you!"},
      {.MailType = SocialMailType::DONATE_LIVE,
       .DefaultTitle = "Team Donate",
       .DefaultDescription = "{senderName} send you a live!",
       .DefaultContent = "Dear {displayName},\n{senderName} sent a live to you!"},
      {.MailType = SocialMailType::KICK_MEMBER,
       .DefaultTitle = "Announcement",
       .DefaultDescription = "You has been kicked out of the guild!",
       .DefaultContent = "Dear {displayName},\nYou were kicked out of the guild {guildName}!"},
  };
  return templates;
}

Shared<SSMailSetting> SSMailSetting::I() {
  const auto all = SSSetting::I();
  // Without the asset every call returns a new object with the defaults.
  return all && all->MailSetting ? all->MailSetting : New<SSMailSetting>();
}

bool SSMailSetting::HasSetting() {
  return Assets::FindFile(std::string(EditorConstant::SS_SCRIPTABLE_FOLDER) + "/" + EditorConstant::SS_SCRIPTABLE_MAIL, {".xml"}).has_value();
}

Ref<Node> SSMailSetting::GetItemTemplate(MailItemType itemType) const {
  // Other item types, or an empty path, give no template, so callers must expect null.
  return itemType == MailItemType::USER_DONATE && !ItemUserDonate.empty() ? Assets::Load<Node>(ItemUserDonate) : nullptr;
}

const SSItemMailBoxData* SSMailSetting::FindItemMailBox(const std::string& key) const {
  // The asset's list replaces the built-in one and is not merged with it: if it lacks kick_member,
  // SendMailKickMember sends nothing. Callers hold on to the setting while they use the pointer.
  for (const SSItemMailBoxData& mail : ListSSItemMailBoxData.Empty() ? DEFAULT_MAIL_DATA() : ListSSItemMailBoxData.All())
    if (mail.MailType == key) return &mail;
  return nullptr;
}

// With sender Bo and reader Ann, the live template becomes "Dear Ann," and, on the next line, "Bo
// sent a live to you!". Other placeholders stay as they are.
std::string SSMailSetting::CustomContent(const std::string& content, const std::string& senderName) {
  std::string text = ReplaceAll(content, "{senderName}", senderName);
  text = ReplaceAll(text, "{displayName}", SocialAccountData::UserName());
  return ReplaceAll(text, "\\n", "\n");   // as people write it into a template
}
