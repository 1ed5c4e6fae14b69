/*
 * Reads, counts, writes and deletes mail documents in Firestore's USER_MAIL collection. Page
 * queries go through Find, which answers from Caching or from the server, and the public method
 * then turns that answer into a MailListener event or a callback. Counts run their own queries but
 * keep their results in the same cache. Writes leave the cache alone, so code that changes mails
 * has to clear Caching before it can expect fresh pages. Reads are limited to the signed-in player
 * by a filter on uid, so a login has to come first.
 */
#include "game/social/mail/mail_manager.h"

#include "engine/time/time.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/online/utils.h"

DESCRIBE(MailManager)

using Query = FirestoreQueryMethod;
using SocialServices::Logger;

namespace {

constexpr const char *kListenFailed = "Mailbox listen failed.", *kFetchFailed = "Mailbox fetch failed.",
                     *kCountFailed = "Mailbox get mail count failed.";

// The filter takes the field's name and the wanted value as one list of two, in that order.
FirestoreQueryParameter Equal(const std::string& field, const Value& value) { return {Query::EQUAL, ValueList{field, value}}; }
FirestoreQueryParameter OfMe() { return Equal("uid", LoginManager::UserId()); }
// The owner's filter goes in first, so parameters can only narrow the player's own mails. A map
// {"sender": "a"} asks for uid == me and sender == "a"; a null map asks for all that is the
// player's.
FirestoreQueryParameters With(const ValueMap& parameters) {
  FirestoreQueryParameters query = {OfMe()};
  if (parameters)
    for (const auto& [field, value] : parameters) query.push_back(Equal(field, value));
  return query;
}
// A request that is refused before it reaches the server still answers, with a default result, so
// a caller that waits for its callback isn't left hanging.
void Answer(const MailManager::Written& callback, const FirestoreQueryResult& result = {}) {
  if (callback) callback(result);
}

}   // namespace

// This drops the subscribers of everybody, not just those of the caller. A screen that stays open
// has to subscribe again afterwards.
void MailListener::RemoveAllListeners() {
  for (Event* event : {&OnListening, &OnStopListening, &OnReloaded, &OnFetched, &OnFetchedAll, &OnGetMailCount, &OnGetMailCountWithParameters})
    (*event)->Clear();
}

// Callers turn false into a failed answer, not an exception. Both conditions matter: Firebase must
// be up, and the login supplies the uid that the queries filter by.
bool MailManager::IsInitialized() {
  if (SocialServices::FirebaseManager::IsInitialized && LoginManager::IsLoggedIn()) return true;
  Logger::Log("MailManager: Please Initialize first.");
  return false;
}

// ---------------------------------------------------------------- the newest, live

void MailManager::Listen(int limit) {
  const ValueMap parameters{{"limit", limit}};
  if (!IsInitialized()) return MailListener::OnListening->Raise(true, kListenFailed, parameters, nullptr);
  // At most one listener is kept. Listening again therefore raises OnStopListening for the old one
  // before OnListening tells of the new one.
  StopListening();
  // The order comes before the limit, so a limit of 1 means the newest mail and not just some
  // mail. What the server sends goes to OnReloaded; OnListening only says that listening has begun
  // or couldn't.
  _listener = FirestoreManager::I()->ListenData(Collection::USER_MAIL, {OfMe(), {Query::ORDER_DESCENDING, "createdAt"}, {Query::LIMIT, limit}},
                                                Action<List<Document>>([parameters](const List<Document>& mails) {
                                                  MailListener::OnReloaded->Raise(false, "", parameters, mails);
                                                }).With(this));
  MailListener::OnListening->Raise(false, "", parameters, nullptr);
}

void MailManager::StopListening() {
  // The handle is emptied before the event goes out, so a handler that asks IsListening() already
  // gets false. Stopping twice raises nothing the second time.
  if (std::exchange(_listener, nullptr)) MailListener::OnStopListening->Raise(false, "", nullptr, nullptr);
}

// ---------------------------------------------------------------- pages

void MailManager::Find(const char* failure, const FirestoreQueryParameters& query, const std::string& key, const Callback& answer) {
  // Find knows nothing of the caller's parameters and passes null in their place; the lambdas of
  // its callers ignore that argument and put in their own.
  if (!IsInitialized()) return answer(true, failure, nullptr, nullptr);
  // A cached page is answered at once, before Fetch returns, while a server's answer comes later.
  // Callers must have their state ready before they call. An empty key means that the cache is
  // neither read nor filled.
  if (!key.empty() && Caching->InCaching(key)) return answer(false, "", nullptr, Caching->Data.Get(key).Data);
  FirestoreManager::I()->QueryData(Collection::USER_MAIL, query, Action<FirestoreQueryResult>([=, this](const FirestoreQueryResult& found) {
                                                                   // A failure isn't saved, so the next request with
                                                                   // the same key asks the server again.
                                                                   if (!found.Success) return answer(true, failure, nullptr, nullptr);
                                                                   answer(false, "", nullptr, found.Query);
                                                                   if (!key.empty()) Caching->Save(key, found.Query);
                                                                 }).With(this));
}

void MailManager::Fetch(int limit, const Document& startAfter) {
  const ValueMap parameters{{"limit", limit}};
  FirestoreQueryParameters query = {OfMe(), {Query::ORDER_DESCENDING, "createdAt"}};
  if (startAfter) {
    // This has to happen before the key is made below. Ten mails behind "a" and ten behind "b"
    // would otherwise share one key, and the second request would get the first one's page.
    parameters.Set("startAfter", startAfter.id);
    // Firestore reads the cursor's place from the fields that the query is ordered by, so
    // START_AFTER needs the order on createdAt before it.
    query.push_back({Query::START_AFTER, startAfter});
  }
  query.push_back({Query::LIMIT, limit});
  Find(kFetchFailed, query, CachingManager::GetCachingKey(CachingKey::MAIL_FETCH, parameters),
       [=](bool failed, const std::string& why, const ValueMap&, const Value& mails) {
         MailListener::OnFetched->Raise(failed, why, parameters, mails);
       });
}

// These queries pass no key, so each call goes to the server. The callback is called without a
// test, so unlike the one of GetMailCount it has to be given.
void MailManager::Fetch(int limit, const ValueMap& parameters, const Callback& callback) {
  FirestoreQueryParameters query = With(parameters);
  query.push_back({Query::LIMIT, limit});
  Find(kFetchFailed, query, "",
       [=](bool failed, const std::string& why, const ValueMap&, const Value& mails) { callback(failed, why, parameters, mails); });
}

void MailManager::FetchAll() {
  // One request brings at most 1000 mails. No order is asked for, so if there are more, those left
  // out aren't simply the oldest.
  Find(kFetchFailed, {OfMe(), {Query::LIMIT, 1000}}, "", [](bool failed, const std::string& why, const ValueMap&, const Value& mails) {
    MailListener::OnFetchedAll->Raise(failed, why, nullptr, mails);
  });
}

// ---------------------------------------------------------------- counts

void MailManager::GetMailCount(const std::string& isReadField) {
  const ValueMap parameters{{"requestTimestamp", Utils::CurrentTime()}, {"isReadField", isReadField}};
  const auto tell = [parameters](bool failed, const Value& counts) {
    MailListener::OnGetMailCount->Raise(failed, failed ? kCountFailed : "", parameters, counts);
  };
  if (!IsInitialized()) return tell(true, nullptr);
  const std::string key = CachingManager::GetCachingKey(CachingKey::MAIL_COUNT, parameters);
  if (Caching->InCaching(key)) return tell(false, Caching->Data.Get(key).Data);
  const auto documents = FirestoreManager::I();
  // Two counts run one after the other: first all mails, then those whose field is true. The
  // second starts only when the first has succeeded, and a failure of either one fails the whole
  // answer.
  documents->CountDocuments(Collection::USER_MAIL, {OfMe()},
                            Action<FirestoreQueryResult>([=, this](const FirestoreQueryResult& all) {
                              if (!all.Success) return tell(true, nullptr);
                              documents->CountDocuments(Collection::USER_MAIL, {OfMe(), Equal(isReadField, true)},
                                                        Action<FirestoreQueryResult>([=, this](const FirestoreQueryResult& read) {
                                                          if (!read.Success) return tell(true, nullptr);
                                                          const int64_t total = all.AggregateSnapshot;
                                                          // Unread is what remains: 12 mails of which 9 are
                                                          // read give 3. Firestore's equality filter passes
                                                          // over documents that lack the field, so mails
                                                          // without it count as unread, which a query for
                                                          // false would miss.
                                                          const ValueMap counts{{"total", total}, {"unread", total - read.AggregateSnapshot}};
                                                          // The key was made before this, so adding the time
                                                          // of the answer doesn't change where the counts are
                                                          // saved.
                                                          parameters.Set("responseTimestamp", Utils::CurrentTime());
                                                          tell(false, counts);
                                                          Caching->Save(key, counts);
                                                        }).With(this));
                            }).With(this));
}

// The answer goes to the event first and then to the callback, if there is one, whether it comes
// from the cache, from the server or from a refusal.
void MailManager::GetMailCount(const ValueMap& parameters, const Callback& callback) {
  const std::string key = CachingManager::GetCachingKey(CachingKey::MAIL_COUNT_WITH_PARAMS, parameters);
  const auto tell = [=](bool failed, const Value& count) {
    MailListener::OnGetMailCountWithParameters->Raise(failed, failed ? kCountFailed : "", parameters, count);
    if (callback) callback(failed, failed ? kCountFailed : "", parameters, count);
  };
  if (!IsInitialized()) return tell(true, nullptr);
  if (Caching->InCaching(key)) return tell(false, Caching->Data.Get(key).Data);
  FirestoreManager::I()->CountDocuments(Collection::USER_MAIL, With(parameters),
                                        Action<FirestoreQueryResult>([=, this](const FirestoreQueryResult& found) {
                                          const Value count = static_cast<int64_t>(found.AggregateSnapshot);
                                          // On failure the number is replaced by an empty value,
                                          // so listeners can't take it for a real count of zero.
                                          tell(!found.Success, found.Success ? count : Value());
                                          if (found.Success) Caching->Save(key, count);
                                        }).With(this));
}

// ---------------------------------------------------------------- writing

void MailManager::Send(const Shared<MailMessageAdvance>& message, double expireTime, const Written& callback, FirestoreManager::Batch with) {
  if (!IsInitialized()) return Answer(callback);
  // The caller's own message is stamped here, and that happens even if it is then refused for want
  // of a uid. Sender, createdAt and ttl that were set before are overwritten.
  message->sender = LoginManager::UserId();
  message->createdAt = Utils::CurrentFirestoreTimestamp();
  // The lifetime is in seconds from now: 86400 keeps the mail for a day.
  message->ttl = Time::UtcNow().AddSeconds(expireTime);
  if (message->uid.empty()) return Answer(callback);
  // Without an id the mail is created on its own and the batch isn't committed. Whoever passes
  // other writes in `with` must give the mail an id first.
  if (message->id.empty()) return FirestoreManager::I()->CreateData(Collection::USER_MAIL, message->Stored(), callback);
  with.Set(Collection::USER_MAIL, message->id, message->Stored());
  with.Commit(callback);
}

void MailManager::UpdateMail(const std::string& messageId, const ValueMap& data, const Written& callback) {
  // The id is tested first, so an empty one is answered without the log line about initializing.
  if (messageId.empty() || !IsInitialized()) return Answer(callback);
  FirestoreManager::I()->UpdateData(Collection::USER_MAIL, messageId, data, callback);
}

void MailManager::Delete(const std::string& messageId, const Written& callback) {
  if (messageId.empty()) return Answer(callback);
  FirestoreManager::I()->DeleteData(Collection::USER_MAIL, messageId, callback);
}

// One batch carries all the deletes, so the callback gets one result for the whole list and not
// one for each mail.
void MailManager::MultipleDelete(const std::vector<std::string>& messageIds, const Written& callback) {
  auto batch = FirestoreManager::Batch::Create();
  for (const std::string& id : messageIds) batch.Delete(Collection::USER_MAIL, id);
  batch.Commit(callback);
}
