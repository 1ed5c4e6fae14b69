/*
 * Turns the game's document calls into requests to CloudDocuments and their outcomes into a
 * FirestoreQueryResult. Most calls take the same path: IsReady turns them away while the backend
 * hasn't started, Build translates the parameters of queries, and Follow waits for the task and
 * answers. A failed task is logged and answered with a default result, whose Success is false.
 * Batches gather their writes first and send them chunk by chunk in a routine on the manager.
 */
#include "game/online/backend/firestore_manager.h"

#include "game/online/backend/social_firebase_manager.h"
#include "game/online/social_settings.h"

DESCRIBE(FirestoreManager, FIELDS(Persistence))

using SocialServices::Logger;
using Kind = DocumentWrite::Kind;

namespace {

void Reply(const FirestoreManager::Callback& callback, FirestoreQueryResult result) {
  if (callback) callback(std::move(result));
}

// Answers with what `fill` makes of the task's result.
template <class T, class F>
void Follow(const FirestoreManager* manager, const Task<T>& task, const char* failure, const FirestoreManager::Callback& callback, F fill) {
  // The answer comes after this function has returned, so the lambda holds copies. Of the failure
  // text it copies only the pointer: pass a literal or other text that lives as long as the task.
  task.Then(manager, [=](const Task<T>& done) {
    if (done.Succeeded()) return Reply(callback, fill(done.Result()));
    Logger::LogError(failure + done.Error());
    Reply(callback, {});
  });
}

// A filter such as {"whereEqualTo", ["level", 5]} becomes the condition level, Equal, 5. Filters
// and orders add up in the order given, while of several limits or start documents the last one
// counts. A method that matches no branch adds nothing.
DocumentQuery Build(const std::string& collection, const FirestoreQueryParameters& parameters) {
  using Method = FirestoreQueryMethod;
  using Is = DocumentQuery::Is;
  static const std::map<std::string, Is> kFilters = {{Method::EQUAL, Is::Equal},  {Method::NOT_EQUAL, Is::Other},
                                                     {Method::GREATER, Is::More}, {Method::GREATER_OR_EQUAL, Is::AtLeast},
                                                     {Method::LESS, Is::Less},    {Method::LESS_OR_EQUAL, Is::AtMost}};
  DocumentQuery query{.collection = collection};
  for (const auto& [method, value] : parameters) {
    if (const auto filter = kFilters.find(method); filter != kFilters.end())
      query.where.push_back({value[0].Text(), filter->second, value[1]});
    else if (method == Method::ORDER_ASCENDING || method == Method::ORDER_DESCENDING)
      query.orders.push_back({value.Text(), method == Method::ORDER_DESCENDING});
    else if (method == Method::LIMIT)
      query.limit = value.Whole();
    else if (method == Method::START_AFTER)
      query.after = value.Get<Document>();
  }
  return query;
}

}   // namespace

// On false the callback has already been answered, so the caller must just return; another reply
// would answer it twice.
bool FirestoreManager::IsReady(const Callback& callback) {
  if (SocialServices::FirebaseManager::IsInitialized) return true;
  Logger::LogError("FirestoreManager: Please wait to Firebase App initiatlized.");
  Reply(callback, {});
  return false;
}

void FirestoreManager::CreateData(const std::string& collection, const ValueMap& data, Callback callback) {
  if (!IsReady(callback)) return;
  // The service reports only the new document's id, so the reference is put together from it and
  // the collection.
  Follow(this, Service<CloudDocuments>().Add(collection, data), "OnCreateData encountered an error: ", callback, [=](const std::string& id) {
    return FirestoreQueryResult{.Success = true, .DocReference = {collection, id}};
  });
}

void FirestoreManager::UpdateData(const std::string& collection, const std::string& id, const ValueMap& data, Callback callback) {
  if (!IsReady(callback)) return;
  constexpr const char* kFailure = "OnUpdateData encountered an error: ";
  // Two requests in a row: the read starts only after the write has succeeded, so that the
  // snapshot contains the merged fields. A failed answer can therefore also mean that the data was
  // stored but couldn't be read back.
  Service<CloudDocuments>().Write({{Kind::Merge, collection, id, data}}).Then(this, [=, this](const Task<>& written) {
    if (!written.Succeeded()) {
      Logger::LogError(kFailure + written.Error());
      return Reply(callback, {});
    }
    Follow(this, Service<CloudDocuments>().Get(collection, id), kFailure, callback, [=](const Document& document) {
      return FirestoreQueryResult{.Success = true, .DocReference = {collection, id}, .DocSnapshot = document};
    });
  });
}

void FirestoreManager::GetData(const std::string& collection, const std::string& id, Callback callback) {
  if (!IsReady(callback)) return;
  // A document can't be addressed without both names, so this is answered as a failure, without a
  // log line or a request.
  if (collection.empty() || id.empty()) return Reply(callback, {});
  Follow(this, Service<CloudDocuments>().Get(collection, id), "OnGetData encountered an error: ", callback,
         [](const Document& document) { return FirestoreQueryResult{.Success = true, .DocSnapshot = document}; });
}

void FirestoreManager::QueryData(const std::string& collection, const FirestoreQueryParameters& parameters, Callback callback) {
  if (!IsReady(callback)) return;
  Follow(this, Service<CloudDocuments>().Find(Build(collection, parameters)), "OnGetData encountered an error: ", callback,
         [](const List<Document>& found) { return FirestoreQueryResult{.Success = true, .Query = found}; });
}

void FirestoreManager::CountDocuments(const std::string& collection, const FirestoreQueryParameters& parameters, Callback callback) {
  if (!IsReady(callback)) return;
  Follow(this, Service<CloudDocuments>().Count(Build(collection, parameters)), "OnCountDocuments encountered an error: ", callback,
         [](int count) { return FirestoreQueryResult{.Success = true, .AggregateSnapshot = count}; });
}

void FirestoreManager::DeleteData(const std::string& collection, const std::string& id, Callback callback) {
  if (!IsReady(callback)) return;
  // A single delete goes through the same Write as the batches, as a list of one with no data.
  Follow(this, Service<CloudDocuments>().Write({{Kind::Delete, collection, id, {}}}), "OnDeleteData encountered an error: ", callback,
         [](const Nothing&) { return FirestoreQueryResult{.Success = true}; });
}

std::shared_ptr<void> FirestoreManager::ListenData(const std::string& collection, const FirestoreQueryParameters& parameters,
                                                   Action<List<Document>> callback) {
  return Service<CloudDocuments>().Listen(Build(collection, parameters), std::move(callback));
}

// ---------------------------------------------------------------- batches

void FirestoreManager::Batch::Add(DocumentWrite write) {
  // A new chunk begins with the first write and whenever the last one is full: 401 writes give one
  // chunk of 400 and one of 1. No chunk is ever empty, and the writes keep their order.
  if (BatchList.empty() || BatchList.back().size() >= MaxBatchSize) BatchList.emplace_back();
  BatchList.back().push_back(std::move(write));
}
void FirestoreManager::Batch::Set(const std::string& collection, const std::string& id, const ValueMap& data) {
  Add({Kind::Set, collection, id, data});
}
void FirestoreManager::Batch::Update(const std::string& collection, const std::string& id, const ValueMap& data) {
  Add({Kind::Update, collection, id, data});
}
void FirestoreManager::Batch::Delete(const std::string& collection, const std::string& id) { Add({Kind::Delete, collection, id, {}}); }

void FirestoreManager::Batch::Commit(Callback callback) const {
  if (!IsReady(callback)) return;
  // Nothing to store counts as success, so callers needn't check whether they added something.
  if (BatchList.empty()) return Reply(callback, {.Success = true});
  const auto manager = I();
  // The routine gets a copy of the chunks, so the batch may be gone before they are stored. The
  // batch itself isn't emptied: a second Commit would send the same writes again.
  manager->StartRoutine(manager->CommitBatches(BatchList, std::move(callback)));
}

// Parameters are taken by value because the routine lives on after Commit has returned. A chunk
// that fails doesn't stop the later ones: of 900 writes in chunks of 400, 400 and 100, a failure
// of the second leaves the first and third stored, and the answer is still a failure.
Routine FirestoreManager::CommitBatches(std::vector<std::vector<DocumentWrite>> chunks, Callback callback) {
  bool allStored = true;
  for (const auto& chunk : chunks) {
    const Task<> stored = Service<CloudDocuments>().Write(chunk);
    co_await stored;
    if (stored.Succeeded()) continue;
    Logger::LogError("OnCommitBatches encountered an error: " + stored.Error());
    allStored = false;
  }
  Reply(callback, {.Success = allStored});
}
