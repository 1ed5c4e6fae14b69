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

struct IMailMessage {
  virtual ~IMailMessage() = default;
  std::string id;            // of the document
  std::string uid, sender;   // who gets it, who sent it
  Value createdAt;
  DateTime ttl;                                // it is gone then
  virtual ValueMap ToDictionary() const = 0;   // all that it tells, what is missing left out
};
struct MailMessage : IMailMessage {
  ValueMap ToDictionary() const override;
  int64_t CreatedAtLong() const;   // Unix seconds; now, while the server hasn't told yet
};

struct MailMessageAdvance : MailMessage {
  List<SSGiftInfo> GiftMails;
  Shared<MailInfo> info;   // older mails have none
  std::string oldName;     // but this: who sent them

  static Shared<MailMessageAdvance> Of(const Document& snapshot);
  virtual ValueMap Stored() const;   // what is written
  ValueMap ToDictionary() const override;
  bool HasGifts() const { return GiftMails && !GiftMails.Empty(); }
};
