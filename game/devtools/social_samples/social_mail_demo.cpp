/*
 * Shows the player's mailbox as rows and defines the gift mail that the chat sends. OnStart binds
 * the mail events and then starts the requests; each reload draws the whole list anew, and a mail
 * with hearts gets a button that deletes it. GiftMailMessage turns a document into a mail and
 * back.
 */
#include "game/devtools/social_samples/social_mail_demo.h"

#include "game/devtools/social_samples/sample_rows.h"
#include "game/online/social_settings.h"
#include "game/social/mail/mail_manager.h"

DESCRIBE(SocialMailDemo, FIELDS(_autoListen, _mailContent, _mailItem))

using SocialServices::Logger;

// These initialisers run before the test in the body, so each checks the document itself. A null
// document gives an empty text and no hearts, and so does one without these fields.
GiftMailMessage::GiftMailMessage(const Document& snapshot)
    : message(snapshot ? snapshot.fields.Get("message").Text() : ""), heart(snapshot ? snapshot.fields.Get("heart").Get<int>(0) : 0) {
  if (!snapshot) return;
  id = snapshot.id;
  sender = snapshot.fields.Get("sender").Text();
}

ValueMap GiftMailMessage::Stored() const {
  // The keys for sender, message and heart are the ones the constructor reads, so they have to
  // change together. The id isn't among them, as it comes from the document itself.
  return {{"uid", uid}, {"sender", sender}, {"createdAt", createdAt}, {"ttl", ttl}, {"message", message}, {"heart", heart}};
}

void SocialMailDemo::OnStart() {
  const auto report = [](const char* what) {
    return Action<bool, std::string, ValueMap, Value>(
        [what](bool failed, const std::string&, const ValueMap&, const Value&) { Logger::LogFormat(std::string(what) + ": {0}", !failed); });
  };
  MailListener::OnListening->Set(report("OnListeningMailbox"));
  MailListener::OnStopListening->Set(report("OnStopListeningMailbox"));
  MailListener::OnReloaded->Set({this, &SocialMailDemo::OnReloadedMails});
  MailListener::OnFetched->Add(Action<bool, std::string, ValueMap, Value>([](bool failed, const std::string&, const ValueMap&, const Value& mails) {
                                 if (!failed) Log::Info(ToText(mails.Get<List<Document>>().Count()));
                               }).With(this));
  MailListener::OnGetMailCount->Add(
      Action<bool, std::string, ValueMap, Value>([](bool failed, const std::string&, const ValueMap&, const Value& counts) {
        if (failed) return;
        Log::Info(counts["total"].Text());
        Log::Info(counts["unread"].Text());
      }).With(this));
  // The handlers are in place before anything is asked, so no answer is missed. Without a manager
  // they stay bound but nothing is requested.
  const Ref<MailManager> mailbox = *MailManager::instance;
  if (!mailbox) return;
  if (_autoListen) mailbox->Listen(10);
  mailbox->GetMailCount("info.isRead");
}

void SocialMailDemo::OnReloadedMails(bool failed, std::string, ValueMap, Value mails) {
  Logger::LogFormat("OnReloadedMails: {0}", !failed);
  // A failed reload leaves the old rows standing.
  if (failed) return;
  SampleRows::Clear(_mailContent);
  for (const Document& document : mails.Get<List<Document>>()) {
    const GiftMailMessage mail(document);
    const Ref<Node> row = SampleRows::Add(_mailItem, _mailContent);
    // Without a sender the row keeps the pattern's text.
    if (!mail.sender.empty()) SampleRows::Show(row, "Name", mail.sender);
    // A mail without hearts has nothing to receive.
    if (mail.heart < 1) {
      SampleRows::Hide(row, "Receive");
      continue;
    }
    // The single heart that the chat's Donate sends appears as "1" with the heart sign.
    SampleRows::Show(row, "Receive", Format("{0} \u2764", mail.heart));
    // The id is copied because mail lasts only for this pass of the loop. The manager is looked up
    // again on the press, as it may be gone by then.
    SampleRows::Bind(row, "Receive", [id = mail.id] {
      if (const Ref<MailManager> mailbox = *MailManager::instance)
        mailbox->Delete(id, [](const FirestoreQueryResult& result) {
          result.Success ? Logger::Log("Mail has been deleted.") : Logger::LogError("Delete mail failed.");
        });
    });
  }
}
