/*
 * Runs two chat windows on one common base, and a switch that shows one of them at a time. The
 * base sets up the chat through its manager, makes itself the client's listener and loads the
 * team's members. From then on the chat calls back: a change of state steers the buttons, a
 * connection starts listening to the channel named by the team's id, and messages that come in are
 * drawn as rows by the subclass. InitializeChat has to run before anything uses Chat(), which
 * needs the client to exist.
 */
#include "game/devtools/social_samples/social_chat_demo.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "game/devtools/social_samples/sample_rows.h"
#include "game/devtools/social_samples/social_mail_demo.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/social/chat/chat_manager.h"
#include "game/social/mail/mail_manager.h"
#include "game/social/teams/guild_manager.h"

DESCRIBE(DonateMessage, FIELDS(donated, isPublic))
DESCRIBE(SocialChatDemo, FIELDS(_photonChatWindow, _firestoreChatWindow, _photonChatButton, _firestoreChatButton) OPERATIONS(ChangeChatType))
DESCRIBE(ChatDemoWindow, FIELDS(manager, sendMessageText, chatItem, chatListContent, connectButton, disconnectButton, sendButton)
                             OPERATIONS(Connect, Disconnect, SendPublicMessage, SendPrivateMessage))
DESCRIBE(FirestoreChatDemo, OPERATIONS(SendPublicDonateMessage, ClearHistory))
DESCRIBE(PhotonChatDemo)

using SocialServices::Logger;
using namespace SocialServices::Chat;

namespace {
constexpr const char* kNoGuild = "User has no guild.";
// In seconds: 24 * 3600. A request for hearts and the gift that answers it are both sent with it.
constexpr double kDay = 86400;
}   // namespace

// The button of the window on show is disabled and the other one enabled. With 1 the document
// window opens and only the real-time button can be pressed; a value besides 0 and 1 changes
// nothing.
void SocialChatDemo::ChangeChatType(int newType) {
  if (newType != 0 && newType != 1) return;
  _photonChatWindow->SetActive(newType == 0);
  _firestoreChatWindow->SetActive(newType == 1);
  _photonChatButton->SetInteractable(newType == 1);
  _firestoreChatButton->SetInteractable(newType == 0);
}

// ---------------------------------------------------------------- both windows

std::string ChatDemoWindow::TeamId() { return SampleRows::OfPlayer("guild"); }
IChat& ChatDemoWindow::Chat() const { return *manager->Client(); }
// Virtual, so that the same missing team is a plain log line here and an error in
// FirestoreChatDemo.
void ChatDemoWindow::SayNoGuild() const { Logger::Log(kNoGuild); }
void FirestoreChatDemo::SayNoGuild() const { Logger::LogError(kNoGuild); }

void ChatDemoWindow::OnEnable() {
  // The guild events are shared by all screens, and the guild tab sets OnLoadMembers too. Whoever
  // was enabled last takes them over.
  GuildListener::RemoveAllListeners();
  GuildListener::OnLoadMembers->Set(
      Action<bool, std::string, Value>([self = Ref<ChatDemoWindow>(this)](bool failed, const std::string&, const Value& answer) {
        Logger::Log("OnLoadGuildMembers Success: " + ToText(!failed));
        // A failed load keeps the members known so far.
        if (!failed) self->_members = answer.Get<List<Document>>();
      }).With(this));
}

// The order matters: the buttons get their starting state first, then InitializeChat prepares the
// client, and only then can this window be set as its listener.
void ChatDemoWindow::OnStart() {
  OnChatStateChange(ChatState::Uninitialized);
  InitializeChat();
  if (manager->Client()) manager->Client()->Listener = Ref<IChatListener>(this);
  StartRoutine(LoadMembers());
}

Routine ChatDemoWindow::LoadMembers() {
  // The members can't be asked for before Firebase is up. The team's id is read after the wait,
  // and the answer comes through the OnLoadMembers handler from OnEnable.
  co_await Until([] { return *SocialServices::FirebaseManager::IsInitialized; });
  (*GuildManager::instance)->LoadMembers(TeamId(), -1);
}

void ChatDemoWindow::OnChatStateChange(ChatState state) {
  Logger::Log(ToText(state));
  const auto show = [&](bool connect, bool disconnect, bool send) {
    connectButton->SetInteractable(connect);
    disconnectButton->SetInteractable(disconnect);
    sendButton->SetInteractable(send);
  };
  switch (state) {
    // Unknown leaves the buttons as they were.
    case ChatState::Unknown: return;
    case ChatState::Uninitialized:
    case ChatState::Disconnected: return show(true, false, false);
    // Connected only halfway: one can break off but not send yet.
    case ChatState::ConnectedToNameServer: return show(false, true, false);
    case ChatState::ConnectedToFrontEnd: return show(false, true, true);
    // Any other state is a passage between these, so no button can be pressed until the next
    // change.
    default: return show(false, false, false);
  }
}

void ChatDemoWindow::OnConnected() {
  // Without a team there is no channel to listen to; the connection itself stays open.
  if (TeamId().empty()) return Logger::Log(kNoGuild);
  Chat().Listen({TeamId()}, HistoryLimit());
}

void ChatDemoWindow::Connect() { Chat().Connect(); }
void ChatDemoWindow::Disconnect() { Chat().Disconnect(); }

// The text is copied before the field is emptied. Callers do their checks first, because after
// this call the field no longer holds what was typed.
std::string ChatDemoWindow::TakeText() {
  const std::string text = sendMessageText->GetText();
  sendMessageText->SetText("");
  return text;
}

void ChatDemoWindow::SendPublicMessage() {
  if (TeamId().empty()) return SayNoGuild();
  // Both refusals come before TakeText, so the player keeps his text when nothing is sent.
  if (sendMessageText->GetText().empty()) return;
  const auto message = New<ChatMessage>();
  message->channel = TeamId();
  message->message = TakeText();
  Chat().SendPublicMessage(message, ExpireTime(), nullptr);
}

void ChatDemoWindow::SendPrivateMessage(std::string uid) {
  // Trimming serves the test alone: three spaces are not sent and stay in the field, while " hi "
  // goes out with its spaces.
  if (Trim(sendMessageText->GetText()).empty()) return;
  const auto message = New<ChatMessage>();
  message->sender = uid;
  message->message = TakeText();
  Chat().SendPrivateMessage(message);
}

// Until the members have been loaded, or for someone who isn't among them or has no display name,
// the raw id is shown.
std::string ChatDemoWindow::NameOf(const std::string& sender) const {
  for (const Document& member : _members)
    if (member.fields.Get("firebaseUserId").Text() == sender && member.fields.Has("displayName")) return member.fields.Get("displayName").Text();
  return sender;
}

// ---------------------------------------------------------------- through documents

void FirestoreChatDemo::InitializeChat() { manager->Initialize<DonateMessage>(); }
void FirestoreChatDemo::ClearHistory() { Chat().ClearHistory({TeamId()}); }
void FirestoreChatDemo::OnConnected() {
  Logger::Log("FIRESTORE: OnConnected");
  ChatDemoWindow::OnConnected();
}

// Unlike SendPublicMessage, it lets an empty text through, since the request is carried by
// isPublic. It is also sent with a day instead of the 30 seconds of ExpireTime.
void FirestoreChatDemo::SendPublicDonateMessage() {
  if (TeamId().empty()) return SayNoGuild();
  const auto message = New<DonateMessage>();
  message->channel = TeamId();
  message->message = TakeText();
  message->isPublic = true;
  Chat().SendPublicMessage(message, kDay, nullptr);
}

void FirestoreChatDemo::OnGetPublicMessages(const std::string&, const ChatMessages& messages) {
  // The list is built anew from the messages handed over, so rows from the call before don't pile
  // up.
  SampleRows::Clear(chatListContent);
  for (const auto& any : messages) {
    // Null for a message of another type, which then gets no row.
    const auto message = any.As<DonateMessage>();
    if (!message) continue;
    const Ref<Node> row = SampleRows::Add(chatItem, chatListContent);
    SampleRows::Show(row, "Message", Format("{0}: {1}", NameOf(message->sender), ProfanityFilter::I()->ReplaceAll(message->message)));
    // A request shows how many hearts it got and a button to give one; an ordinary message shows
    // its time instead.
    SampleRows::Show(row, "Donated", message->isPublic ? ToText(message->donated) : "");
    SampleRows::Show(row, "Timestamp", message->isPublic ? "" : message->createdAt.Text());
    if (message->isPublic)
      SampleRows::Bind(row, "Donate", [this, message] { Donate(message); });
    else
      SampleRows::Hide(row, "Donate");
  }
}

// Counts the heart on the shared message, sends the changed message to the chat, and then mails
// the heart to the one who asked. Without a mail manager the count still goes up but no mail is
// sent.
void FirestoreChatDemo::Donate(const Shared<DonateMessage>& request) {
  request->donated++;
  Chat().UpdatePublicMessage(Shared<IChatMessage>(request), nullptr);
  const Ref<MailManager> mailbox = *MailManager::instance;
  if (!mailbox) return;
  const auto gift = New<GiftMailMessage>();
  gift->uid = request->sender;
  gift->message = "Test donate";
  // One heart is enough for the mail tab to offer its Receive button, which it hides below 1.
  gift->heart = 1;
  mailbox->Send(gift, kDay, [](const FirestoreQueryResult&) { Logger::Log("sent donate"); });
}

// ---------------------------------------------------------------- in real time

void PhotonChatDemo::InitializeChat() { manager->Initialize<ChatMessage>(); }

void PhotonChatDemo::OnGetPublicMessages(const std::string&, const ChatMessages& messages) {
  // Nothing is cleared here, in contrast to the document window: new messages are added to the
  // rows already there.
  for (const auto& message : messages) {
    const Ref<Node> row = SampleRows::Add(chatItem, chatListContent);
    SampleRows::Show(row, "Message", Format("{0}: {1}", NameOf(message->sender), message->message));
    SampleRows::Show(row, "Timestamp", "");
    SampleRows::Hide(row, "Donate");
  }
}
