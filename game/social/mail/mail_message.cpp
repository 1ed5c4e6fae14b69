/*
 * Turns Firestore documents into mails and mails back into maps. Of reads a document, Stored
 * builds what Send writes, and ToDictionary builds the map that UpdateMail merges in. The field
 * names in Of and Stored are the stored format, so they have to change together.
 */
#include "game/social/mail/mail_message.h"

#include "game/online/utils.h"

DESCRIBE(MailInfo, FIELDS(senderName, mailType, description, title, content, isRead))

ValueMap MailInfo::ToDictionary() const {
  // This flag goes in even when it is false. Merging leaves fields alone that a map doesn't name,
  // so without it a mail could never be set back to unread.
  const ValueMap map{{"isRead", isRead}};
  const auto add = [&](const char* name, const std::string& text) {
    if (!text.empty()) map.Set(name, text);
  };
  add("senderName", senderName);
  add("mailType", mailType);
  add("description", description);
  add("title", title);
  add("content", content);
  return map;
}

Shared<MailMessageAdvance> MailMessageAdvance::Of(const Document& snapshot) {
  const auto mail = New<MailMessageAdvance>();
  const ValueMap& fields = snapshot.fields;
  mail->id = snapshot.id;
  mail->uid = fields.Get("uid").Text();
  mail->sender = fields.Get("sender").Text();
  mail->createdAt = fields.Get("createdAt");
  mail->ttl = fields.Get("ttl").Get<DateTime>();
  mail->oldName = fields.Get("name").Text();
  if (const auto gifts = fields.Get("GiftMails").Get<ValueList>(nullptr))
    for (const Value& gift : gifts) mail->GiftMails.Add({gift["nameGift"].Text(), gift["countGift"].Get<int>()});
  // Info stays null when the document has none, and that is how a row recognizes an older mail.
  // Fields that can't be converted aren't reported.
  if (fields.Get("info").Is<ValueMap>()) {
    mail->info = New<MailInfo>();
    (void)FromValue(fields.Get("info"), *mail->info);
  }
  return mail;
}

ValueMap MailMessageAdvance::Stored() const {
  const ValueList gifts;
  if (GiftMails)
    for (const SSGiftInfo& gift : GiftMails) gifts.Add(ValueMap{{"nameGift", gift.nameGift}, {"countGift", gift.countGift}});
  // The id isn't among the fields, because it is the name of the document. Missing gifts are
  // written as an empty list and missing info as an empty value.
  return {{"uid", uid}, {"sender", sender},   {"createdAt", createdAt},
          {"ttl", ttl}, {"GiftMails", gifts}, {"info", info ? Value(info->ToDictionary()) : Value()}};
}

int64_t MailMessage::CreatedAtLong() const { return createdAt.Is<DateTime>() ? createdAt.Get<DateTime>().UnixSeconds() : Utils::CurrentTime(); }

ValueMap MailMessage::ToDictionary() const {
  const ValueMap map{{"id", id}, {"uid", uid}, {"sender", sender}, {"ttl", ttl}, {"CreatedAtLong", CreatedAtLong()}};
  if (createdAt) map.Set("createdAt", createdAt);
  return map;
}
ValueMap MailMessageAdvance::ToDictionary() const {
  ValueMap map = MailMessage::ToDictionary();
  // Gifts and info are taken from Stored, so both maps encode them alike.
  const ValueMap stored = Stored();
  for (const char* name : {"GiftMails", "info"})
    if (stored.Get(name)) map.Set(name, stored.Get(name));
  if (!oldName.empty()) map.Set("oldName", oldName);
  return map;
}
