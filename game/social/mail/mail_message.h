#pragma once

#include "engine/base/base.h"
#include "game/player/rewards/ss_gift_info.h"

// A mail as its document in the cloud holds it.
struct MailInfo {
  std::string senderName, mailType, description, title, content;
  bool isRead = false;
  RECORD(MailInfo)
};

struct MailMessageAdvance {
  std::string id;   // of the document
  std::string uid, sender;
  Value createdAt;
  DateTime ttl;
  List<SSGiftInfo> GiftMails;
  Shared<MailInfo> info;   // older mails have none
  std::string oldName;     // but this: who sent them
};
