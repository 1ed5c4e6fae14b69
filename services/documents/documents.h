#pragma once

#include "services/service.h"

// As values in a write.
struct ServerTime {};   // the moment at which the server stores it; in a query the one at which it looks
struct NoField {};      // takes the field away
struct Joined {         // adds to a list what it doesn't hold yet, however many do so at once
  ValueList entries;
};

struct Document {
  std::string collection, id;
  ValueMap fields{nullptr};   // none when it doesn't exist
  explicit operator bool() const { return static_cast<bool>(fields); }
};

// Merge goes into nested maps, Update replaces the named fields of a document that must be there.
struct DocumentWrite {
  enum class Kind { Set, Merge, Update, Delete } kind = Kind::Set;
  std::string collection, id;
  ValueMap fields;
};

// Which documents, by dotted paths of fields. Without an order they come by the field that a condition compares, equal ones by their
// ids.
struct DocumentQuery {
  enum class Is { Equal, Less, AtMost, More, AtLeast, Other };
  struct Condition {
    std::string field;
    Is is;
    Value value;
  };
  struct Order {
    std::string field;
    bool descending = false;
  };
  std::string collection;
  std::vector<Condition> where;
  std::vector<Order> orders;
  int limit = -1;
  Document after;   // begins behind it
};

class CloudDocuments {
 public:
  virtual ~CloudDocuments() = default;
  virtual void SetPersistence(bool enabled) = 0;   // whether what this device has seen can be read offline, too
  virtual Task<Document> Get(const std::string& collection, const std::string& id) = 0;
  virtual Task<List<Document>> Find(const DocumentQuery& query) = 0;
  virtual Task<int> Count(const DocumentQuery& query) = 0;
  virtual Task<std::string> Add(const std::string& collection, const ValueMap& fields) = 0;   // its new id
  virtual Task<> Write(const std::vector<DocumentWrite>& writes) = 0;                         // all or none
  // First what there is, in a later frame, then again whenever that changes, until what it returns is gone. Silent while the device is
  // offline or nobody is signed in. The script "Documents.Listen COLLECTION" makes it late or deaf; with the value "pending" it tells
  // an own write twice, first without the server's times.
  virtual std::shared_ptr<void> Listen(const DocumentQuery& query, Action<List<Document>> listener) = 0;
};
