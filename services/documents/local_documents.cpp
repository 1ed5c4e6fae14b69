#include "engine/base/codec.h"
#include "engine/base/value_copy.h"
#include "services/backend/backend.h"
#include "services/documents/document_table.h"

namespace {

// Teams and leaderboards change through the backend's functions alone.
void CheckWritable(const std::string& collection) {
  for (const char* guarded : {"Leaderboard", "UserGuild", "GuildApplication", "GuildInvitation"})
    if (collection.starts_with(guarded)) throw std::runtime_error("PERMISSION_DENIED");
}

// What documents hold is not recorded: it may be personal.
class LocalDocuments : public CloudDocuments {
  void SetPersistence(bool enabled) override { persistence = enabled; }
  Task<Document> Get(const std::string& collection, const std::string& id) override {
    return Answer<Document>(
        "Documents.Get " + collection, {{"id", id}}, [=, this] { return Seen({DocumentTable::Get(collection, id)})[0]; }, Services::Needs::Nothing);
  }
  Task<List<Document>> Find(const DocumentQuery& query) override {
    return Answer<List<Document>>(
        "Documents.Find " + query.collection, {{"limit", query.limit}}, [=, this] { return Seen(DocumentTable::Find(query)); },
        Services::Needs::Nothing);
  }
  Task<int> Count(const DocumentQuery& query) override {
    return Answer<int>("Documents.Count " + query.collection, {}, [=] { return DocumentTable::Count(query); });
  }
  Task<std::string> Add(const std::string& collection, const ValueMap& fields) override {
    return Answer<std::string>("Documents.Add " + collection, {}, [=, copy = DeepCopy(fields)] {
      CheckWritable(collection);
      const std::string id = ToHex(RandomBytes(10));
      DocumentTable::Write({{DocumentWrite::Kind::Set, collection, id, copy}});
      return id;
    });
  }
  Task<> Write(const std::vector<DocumentWrite>& writes) override {
    std::vector<DocumentWrite> copies = writes;   // the asker may go on changing his
    for (DocumentWrite& write : copies) write.fields = write.fields ? DeepCopy(write.fields) : ValueMap();
    return Answer("Documents.Write", {{"count", static_cast<int>(writes.size())}}, [=] {
      for (const DocumentWrite& write : copies) CheckWritable(write.collection);
      DocumentTable::Write(copies);
    });
  }

  std::shared_ptr<void> Listen(const DocumentQuery& query, Action<List<Document>> listener) override {
    const auto held = std::make_shared<int>();
    const Action<std::string> hear([=, alive = std::weak_ptr<int>(held)](std::string collection) {
      if (!alive.expired() && !listener.Gone() && collection == query.collection) listener(DocumentTable::Find(query));
    });
    Service<Backend>().Changes.Add(hear);
    Services::Later(0, [=] { hear(query.collection); });
    return {held.get(), [held, hear](int*) { Service<Backend>().Changes.Remove(hear); }};
  }

  // Offline only what was read before is known, and nothing at all is a failure.
  List<Document> Seen(const List<Document>& found) {
    List<Document> known;
    for (const Document& document : found) {
      const std::pair key(document.collection, document.id);
      if (Device::IsConnected()) seen.insert(key);
      if (Device::IsConnected() || (persistence && seen.contains(key))) known.Add(document);
    }
    if (!Device::IsConnected() && known.Empty()) throw std::runtime_error("offline");
    return known;
  }
  std::set<std::pair<std::string, std::string>> seen;
  bool persistence = true;
};
SERVICE(CloudDocuments, LocalDocuments, "local")

}   // namespace
