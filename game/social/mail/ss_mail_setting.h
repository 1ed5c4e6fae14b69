#pragma once

#include "engine/scene/node.h"
#include "engine/ui/graphics/sprite.h"

// What a mail of one type says and looks like. The texts are copied into a mail when it is sent.
struct SSItemMailBoxData {
  std::string MailType;
  Shared<Sprite> Icon;
  Colour IconColour;   // behind it
  std::string DefaultTitle, DefaultDescription, DefaultContent;
  RECORD(SSItemMailBoxData)
};

ENUM(MailItemType, USER_DONATE)

// The asset "SocialServices/SSMail". Mails of a type without a template stay out of the mailbox.
struct SSMailSetting {
  static const std::vector<SSItemMailBoxData>& DEFAULT_MAIL_DATA();

  int LimitListen = 10;             // mails on a page
  int DefaultMailExpireTime = 30;   // days
  Shared<Sprite> Cell_Read, Cell_UnRead;
  std::string ItemUserDonate;                      // the path of the rows' template
  List<SSItemMailBoxData> ListSSItemMailBoxData;   // the built-in ones while it is empty
  RECORD(SSMailSetting)

  static Shared<SSMailSetting> I();   // the defaults when the asset is missing
  static bool HasSetting();
  Ref<Node> GetItemTemplate(MailItemType itemType) const;
  const SSItemMailBoxData* FindItemMailBox(const std::string& key) const;   // or none
  bool IsContainMailType(const std::string& mailType) const { return FindItemMailBox(mailType) != nullptr; }
  // As it is shown: with the names of who sent it and who reads it.
  static std::string CustomContent(const std::string& content, const std::string& senderName);
};
