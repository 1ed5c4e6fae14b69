/*
 * Carries the chat over a shared collection with one document per message. Listen opens a query
 * for each channel and gives the channel a ChatHistory. Snapshots and successful updates both end
 * in Take, which saves them to that history and hands the listener the whole kept list. The maps
 * of histories and registrations are filled and emptied together, and a weak pointer to the
 * history tells a late answer whether the channel was left or begun anew meanwhile. Sending
 * doesn't touch the history: a new message arrives there through the listening.
 */
#include "game/social/chat/firestore_chat.h"

#include "engine/time/time.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"

namespace SocialServices::Chat {

using Method = FirestoreQueryMethod;

bool FirestoreChat::IsInitialized() {
  if (FirebaseManager::IsInitialized) return true;
  Logger::Log("FirestoreChat: Please Initialize first.");
  return false;
}
// Reads the flag itself, since IsInitialized() would log a line each time this is asked too early.
bool FirestoreChat::IsConnected() { return FirebaseManager::IsInitialized && FirebaseManager::IsLoggedIn(); }

void FirestoreChat::Connect() {
  if (!Listener) return;
  Listener->OnChatStateChange(ChatState::ConnectedToFrontEnd);
  Listener->OnConnected();
}
void FirestoreChat::Disconnect() {
  StopListening(nullptr);
  if (Listener) {
    Listener->OnChatStateChange(ChatState::Disconnected);
    Listener->OnDisconnected();
  }
  Logger::Log("FirestoreChat: Disconnect");
}

// ---------------------------------------------------------------- listening

void FirestoreChat::Listen(const List<std::string>& channels, int limit) {
  if (!IsInitialized()) return;
  kept = limit;
  // The old registration and history go first, so that listening twice to a channel doesn't
  // deliver it twice. The listener therefore gets OnIgnored before OnListened.
  StopListening(channels);
  List<bool> results;
  for (const std::string& channel : channels) {
    const auto history = std::make_shared<ChatHistory>(channel, factory);
    histories[channel] = history;
    FirestoreQueryParameters query{{Method::EQUAL, ValueList{"channel", channel}}};
    // Asks only for what changed after the newest message already held. The descending order below
    // makes the limit keep the latest: with a limit of 50 and 80 changes, the 50 newest come.
    if (const auto last = history->GetLastUpdatedMessage()) query.push_back({Method::GREATER, ValueList{"updatedAt", last->updatedAt}});
    query.push_back({Method::ORDER_DESCENDING, "updatedAt"});
    query.push_back({Method::LIMIT, limit});
    Logger::Log("Listening ChatData (" + channel + ")...");
    // A late snapshot of a channel that was left finds no history.
    const auto hear = [this, channel, mine = HistoryOf(channel)](List<Document> found) {
      if (!mine.expired()) Take(channel, found);
    };
    listening[channel] = FirestoreManager::I()->ListenData(Collection::USER_CHAT, query, Action<List<Document>>(hear));
    // One result per channel, in the order of the channels, telling whether a registration came
    // back.
    results.Add(static_cast<bool>(listening[channel]));
  }
  if (Listener) Listener->OnListened(channels, results);
}

std::weak_ptr<ChatHistory> FirestoreChat::HistoryOf(const std::string& channel) const {
  const auto history = histories.find(channel);
  return history == histories.end() ? std::weak_ptr<ChatHistory>() : history->second;
}

// The channel must have a history, as at() throws without one. Both callers check their weak
// pointer before they come here.
void FirestoreChat::Take(const std::string& channel, const List<Document>& documents) {
  ChatMessages messages;
  for (const Document& document : documents) messages.Add(factory.fromDocument(document.id, document.fields));
  const auto history = histories.at(channel);
  history->Save(channel, messages, kept);
  if (Listener) Listener->OnGetPublicMessages(channel, history->SaveData->MessageArray());
}

void FirestoreChat::StopListening(const List<std::string>& channels) {
  if (!IsInitialized()) return;
  List<std::string> ignored = channels;
  if (!channels) {
    ignored = {};
    // The names are copied out first, because the loop below erases from this same map.
    for (const auto& [channel, registration] : listening) ignored.Add(channel);
  }
  for (const std::string& channel : ignored) {
    if (!listening.contains(channel)) continue;
    if (channels) Logger::Log("StopListening " + channel);
    listening.erase(channel);
    histories.erase(channel);
  }
  // Also names channels that were asked for but weren't being listened to.
  if (Listener) Listener->OnIgnored(ignored);
}

bool FirestoreChat::IsListening(const std::string& channel) { return IsInitialized() && listening.contains(channel); }

void FirestoreChat::ClearHistory(const List<std::string>& channels) {
  for (const std::string& channel : channels) {
    const auto held = histories.find(channel);
    // A channel without a held history gets a temporary one, made only to be cleared.
    held != histories.end() ? held->second->ClearHistory() : ChatHistory(channel, factory).ClearHistory();
  }
}

// ---------------------------------------------------------------- writing

void FirestoreChat::SendPublicMessage(const Shared<IChatMessage>& message, double expireTime, Callback callback) {
  const auto user = FirebaseManager::CurrentUser();
  message->sender = user ? user->UserId : "";
  message->createdAt = message->updatedAt = ServerTime{};
  // A duration becomes a moment here: an expireTime of 86400 puts the ttl one day from now.
  message->ttl = Time::UtcNow().AddSeconds(expireTime);
  FirestoreManager::I()->CreateData(Collection::USER_CHAT, message->ToDocument(),
                                    Action<FirestoreQueryResult>([callback](FirestoreQueryResult result) {
                                      if (callback) callback(result);
                                    }));
}

void FirestoreChat::UpdatePublicMessage(const Value& message, Callback callback) {
  const auto record = message.Get<Shared<IChatMessage>>();
  if (!record) {
    if (callback) callback(FirestoreQueryResult{});
    return;
  }
  // Listen's query goes by updatedAt. With the old stamp, a player whose history already holds
  // something newer wouldn't fetch this change.
  record->updatedAt = ServerTime{};
  // What was written is kept at once: a gift that was taken stays taken, whatever the listener still hears before the game ends.
  const auto written = [this, channel = record->channel, mine = HistoryOf(record->channel)](const FirestoreQueryResult& result) {
    if (result.Success && result.DocSnapshot && !mine.expired()) Take(channel, {result.DocSnapshot});
  };
  FirestoreManager::I()->UpdateData(Collection::USER_CHAT, record->id, record->ToDocument(),
                                    Action<FirestoreQueryResult>([callback, written](FirestoreQueryResult result) {
                                      // Goes before the callback, so the caller finds the history
                                      // and the listener already up to date.
                                      written(result);
                                      if (callback) callback(result);
                                    }));
}

}   // namespace SocialServices::Chat
