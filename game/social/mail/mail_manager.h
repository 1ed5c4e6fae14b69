#pragma once

#include "game/core/singletons.h"
#include "game/online/backend/cloud_function_manager.h"
#include "game/online/backend/firestore_manager.h"
#include "game/social/mail/mail_message.h"

// What the mailbox in the cloud answers: whether it failed, why, what was asked for, and the answer.
struct MailListener {
  using Event = Static<Signal<bool, std::string, ValueMap, Value>>;
  inline static Event OnListening, OnStopListening, OnReloaded, OnFetched, OnFetchedAll, OnGetMailCount, OnGetMailCountWithParameters;
  static void RemoveAllListeners();
};
using MailEvent = ::Event<bool, std::string, Value>;   // for listeners bound in a scene: whether it failed, why, the answer

// The way to the mailbox in the cloud, always the signed-in player's own. Documents come as a List<Document>.
class MailManager : public Component {
  COMPONENT(MailManager, Component)

 public:
  inline static Static<Ref<MailManager>> instance;
  using Callback = Action<bool, std::string, ValueMap, Value>;
  using Written = Action<FirestoreQueryResult>;

  void Listen(int limit);   // to the newest, from now on
  void StopListening();
  bool IsListening() const { return static_cast<bool>(_listener); }
  void Fetch(int limit, const Document& startAfter = {});                        // the newest, or those behind one
  void Fetch(int limit, const ValueMap& parameters, const Callback& callback);   // those with such fields
  void FetchAll();
  void GetMailCount(const std::string& isReadField);   // {"total", "unread"}
  void GetMailCount(const ValueMap& parameters, const Callback& callback);

  // To the player whose id the mail names; it is gone after so many seconds.
  // A mail that has an id already is stored once, however often it is sent, and together `with` other writes: all or none.
  void Send(const Shared<MailMessageAdvance>& message, double expireTime, const Written& callback = nullptr,
            FirestoreManager::Batch with = FirestoreManager::Batch::Create());
  void UpdateMail(const Shared<MailMessageAdvance>& message, const Written& callback = nullptr) {
    UpdateMail(message->id, message->ToDictionary(), callback);
  }
  void UpdateMail(const std::string& messageId, const ValueMap& data, const Written& callback = nullptr);   // merges in
  void Delete(const std::string& messageId, const Written& callback = nullptr);
  void MultipleDelete(const std::vector<std::string>& messageIds, const Written& callback = nullptr);

  Shared<CachingManager> Caching = New<CachingManager>();

 protected:
  void OnCreate() override { instance = this; }

 private:
  static bool IsInitialized();
  void Find(const char* step, const FirestoreQueryParameters& query, const std::string& key, const Callback& answer);

  std::shared_ptr<void> _listener;
};
