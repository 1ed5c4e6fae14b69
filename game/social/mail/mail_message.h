#pragma once

#include "game/player/rewards/ss_gift_info.h"
#include "services/documents/documents.h"

// A mail as its document in the cloud holds it.
struct MailInfo {
  std::string senderName, mailType, description, title, content;
  bool isRead = false;
  RECORD(MailInfo)

  ValueMap ToDictionary() const;   // texts that are empty stay out
};

struct MailMessageAdvance {
  std::string id;            // of the document
  std::string uid, sender;   // who gets it, who sent it
  Value createdAt;
  DateTime ttl;   // it is gone then
  List<SSGiftInfo> GiftMails;
  Shared<MailInfo> info;   // older mails have none
  std::string oldName;     // but this: who sent them

  static Shared<MailMessageAdvance> Of(const Document& snapshot);
  ValueMap Stored() const;         // what is written
  int64_t CreatedAtLong() const;   // Unix seconds; now, while the server hasn't told yet
  bool HasGifts() const { return GiftMails && !GiftMails.Empty(); }
};
