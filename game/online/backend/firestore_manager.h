#pragma once

#include "game/core/singletons.h"
#include "services/documents/documents.h"

struct DocumentReference {
  std::string Collection, Id;
};

struct FirestoreQueryResult {
  bool Success = false;
  DocumentReference DocReference = {};
  Document DocSnapshot = {};   // none when the document doesn't exist
  List<Document> Query = nullptr;
  int AggregateSnapshot = 0;   // how many were counted
};

struct FirestoreQueryMethod {
  static constexpr const char *EQUAL = "whereEqualTo", *NOT_EQUAL = "WhereNotEqualTo", *GREATER = "WhereGreaterThan",
                              *GREATER_OR_EQUAL = "WhereGreaterThanOrEqualTo", *LESS = "WhereLessThan", *LESS_OR_EQUAL = "WhereLessThanOrEqualTo",
                              *ORDER_ASCENDING = "orderBy", *ORDER_DESCENDING = "orderByDescending", *LIMIT = "limit", *START_AFTER = "startAfter";
};

// One step of a query: a filter takes a list of field path and value, an order the path, "startAfter" the last Document before.
struct FirestoreQueryParameter {
  std::string Method;
  ::Value Value;
};
using FirestoreQueryParameters = std::vector<FirestoreQueryParameter>;

struct FirestoreQuerySequence {
  std::string Collection;
  FirestoreQueryParameters Parameters;
};
struct FirestoreQuerySequenceResult {
  FirestoreQuerySequence Sequence;
  FirestoreQueryResult Result;
};

// The way to the backend's documents. Each call is answered once; before the backend has started, at once and with a failure.
class FirestoreManager : public SceneSingleton<FirestoreManager> {
  COMPONENT(FirestoreManager, Component)

 public:
  using Callback = Action<FirestoreQueryResult>;   // may be absent

  virtual void CreateData(const std::string& collection, const ValueMap& data, Callback callback);
  void UpdateData(const std::string& collection, const std::string& id, const ValueMap& data, Callback callback);   // merges, then reads it back
  void GetData(const std::string& collection, const std::string& id, Callback callback);
  void GetData(const DocumentReference& document, Callback callback) { GetData(document.Collection, document.Id, std::move(callback)); }
  void QueryData(const std::string& collection, const FirestoreQueryParameters& parameters, Callback callback);
  void CountDocuments(const std::string& collection, const FirestoreQueryParameters& parameters, Callback callback);
  void DeleteData(const std::string& collection, const std::string& id, Callback callback);
  // Several collections as if they were one. Nobody needs it yet: it never answers.
  void QuerySequences(const std::vector<FirestoreQuerySequence>& /*sequences*/, int /*limit*/, const FirestoreQuerySequenceResult& /*startAt*/,
                      const Action<FirestoreQuerySequenceResult>& /*callback*/) {}

  // Hears the documents of a query now and after each change, for as long as the caller keeps the registration.
  std::shared_ptr<void> ListenData(const std::string& collection, const FirestoreQueryParameters& parameters, Action<List<Document>> callback);

  // Many writes, stored in chunks: each of them whole or not at all, one after another.
  class Batch {
   public:
    static constexpr size_t MaxBatchSize = 400;
    static Batch Create() { return {}; }
    void Set(const std::string& collection, const std::string& id, const ValueMap& data);
    void Update(const std::string& collection, const std::string& id, const ValueMap& data);
    void Delete(const std::string& collection, const std::string& id);
    void Commit(Callback callback) const;

   private:
    void Add(DocumentWrite write);
    std::vector<std::vector<DocumentWrite>> BatchList;
  };

 protected:
  void OnCreate() override { Service<CloudDocuments>().SetPersistence(Persistence); }

 private:
  bool Persistence = true;   // what was read once can be read offline
  static bool IsReady(const Callback& callback);
  Routine CommitBatches(std::vector<std::vector<DocumentWrite>> chunks, Callback callback);
};
