/*
 * Gives the game its documents straight from the backend's table, in the name of the player who is
 * signed in. Single calls note that player when they are made and pass him to the table's
 * functions later, when the answer is worked out. Listen hangs a Listening on the backend's
 * Changes, which repeats its query after a change and compares the result with what it told last.
 * Get and Find share the set of documents seen so far, which decides what can be read offline.
 */
#include "engine/base/codec.h"
#include "engine/base/data/value_copy.h"
#include "services/backend/backend.h"
#include "services/backend/document_table.h"

namespace {

const std::string& Player() { return Service<Backend>().User; }

// Hears one query. The database tells whenever the collection changes, he only passes on what changed for him.
class Listening : public std::enable_shared_from_this<Listening> {
 public:
  Listening(DocumentQuery query, Action<List<Document>> listener) : query(std::move(query)), listener(std::move(listener)) {}

  void Look() {
    if (listener.Gone() || !Device::IsConnected() || Player().empty()) return;
    const List<Document> now = DocumentTable::FindAs(Player(), query);
    // While nothing has been told yet this doesn't apply, so the first look tells even an empty
    // list.
    if (told && Same(told, now)) return;
    // Taken only once there is news, so a look without any doesn't use up a script. A silent or
    // failing one returns before `told` changes, and the next look finds the same news again.
    const Services::Script script = Services::TakeScript("Documents.Listen " + query.collection).value_or(Services::Script());
    if (script.silent || !script.failure.empty()) return;
    // Has to come before `told` is replaced, because the early version is worked out by comparing
    // with what was told before.
    if (script.values && script.values.Get("pending").Get<bool>()) Tell(WithoutServerTimes(now), script.delay);
    told = List<Document>();
    for (const Document& document : now) told.Add({document.collection, document.id, DeepCopy(document.fields)});   // who hears may change his
    Tell(now, script.delay);
  }
  const std::string& Collection() const { return query.collection; }

 private:
  void Tell(const List<Document>& documents, double delay) {
    // Holds the listening weakly: with a delay it may be gone by the time this runs, and then
    // nobody is told.
    const auto tell = [self = weak_from_this(), documents] {
      if (const auto alive = self.lock(); alive && !alive->listener.Gone()) alive->listener(documents);
    };
    delay > 0 ? Services::Later(delay, tell) : tell();
  }
  // The order counts, too: the same documents in another order are news.
  static bool Same(const List<Document>& a, const List<Document>& b) {
    if (a.Count() != b.Count()) return false;
    for (int i = 0; i < a.Count(); i++)
      if (a[i].id != b[i].id || !Value(a[i].fields).Same(b[i].fields)) return false;
    return true;
  }
  // As a device shows its own write before the server has stored it.
  List<Document> WithoutServerTimes(const List<Document>& documents) const {
    List<Document> early;
    for (Document document : documents) {
      const int known = told ? told.FindIndex([&](const Document& other) { return other.id == document.id; }) : -1;
      // The copy keeps the times in the caller's list, which is told next. A shallow one will do,
      // since only fields at the top are replaced.
      document.fields = document.fields.Copy();
      // Only times that are new or changed are blanked. A document that was told before and now
      // has another "updatedAt" loses that one and keeps its "createdAt"; a new document loses
      // both.
      for (const char* time : {"createdAt", "updatedAt"})
        if (document.fields.Has(time) && (known < 0 || !told[known].fields.Get(time).Same(document.fields.Get(time))))
          document.fields.Set(time, nullptr);
      early.Add(document);
    }
    return early;
  }

  DocumentQuery query;
  Action<List<Document>> listener;
  List<Document> told = nullptr;
};

// What documents hold is not recorded: it may be personal.
class LocalDocuments : public CloudDocuments {
  void SetPersistence(bool enabled) override { persistence = enabled; }
  Task<Document> Get(const std::string& collection, const std::string& id) override {
    // Taking the first entry is sound because Seen returns the one document or throws.
    return Answer<Document>(
        "Documents.Get " + collection, {{"id", id}}, [=, this, player = Player()] { return Seen({DocumentTable::GetAs(player, collection, id)})[0]; },
        Services::Needs::Nothing);
  }
  Task<List<Document>> Find(const DocumentQuery& query) override {
    return Answer<List<Document>>(
        "Documents.Find " + query.collection, {{"limit", query.limit}},
        [=, this, player = Player()] { return Seen(DocumentTable::FindAs(player, query)); }, Services::Needs::Nothing);
  }
  Task<int> Count(const DocumentQuery& query) override {
    return Answer<int>("Documents.Count " + query.collection, {}, [=, player = Player()] { return DocumentTable::CountAs(player, query); });
  }
  Task<std::string> Add(const std::string& collection, const ValueMap& fields) override {
    return Answer<std::string>("Documents.Add " + collection, {}, [=, copy = DeepCopy(fields), player = Player()] {
      const std::string id = ToHex(RandomBytes(10));
      DocumentTable::WriteAs(player, {{DocumentWrite::Kind::Set, collection, id, copy}});
      return id;
    });
  }
  Task<> Write(const std::vector<DocumentWrite>& writes) override {
    std::vector<DocumentWrite> copies = writes;   // the asker may go on changing his
    // A write without fields, such as a deletion, gets an empty map instead of a copy of none.
    for (DocumentWrite& write : copies) write.fields = write.fields ? DeepCopy(write.fields) : ValueMap();
    return Answer("Documents.Write", {{"count", static_cast<int>(writes.size())}},
                  [=, player = Player()] { DocumentTable::WriteAs(player, copies); });
  }

  std::shared_ptr<void> Listen(const DocumentQuery& query, Action<List<Document>> listener) override {
    const auto listening = std::make_shared<Listening>(query, std::move(listener));
    // Holds the listening weakly, so that being registered with the backend doesn't keep it alive.
    // An empty name stands for every collection.
    const Action<std::string> hear([listening = std::weak_ptr(listening)](std::string collection) {
      const auto alive = listening.lock();
      if (alive && (collection.empty() || collection == alive->Collection())) alive->Look();
    });
    Service<Backend>().Changes.Add(hear);
    // Waits even with a delay of 0, so the caller has his handle before the first news arrives. If
    // he has dropped it by then, nothing is told.
    Services::Later(0, [=] { hear(""); });
    // The deleter is what owns the listening. When the last copy of the handle goes, it takes the
    // action out of Changes and lets the listening go with it.
    return {listening.get(), [held = listening, hear](void*) { Service<Backend>().Changes.Remove(hear); }};
  }

  // Offline only what was read before is known, and nothing at all is a failure.
  List<Document> Seen(const List<Document>& found) {
    List<Document> known;
    for (const Document& document : found) {
      const std::pair key(document.collection, document.id);
      // Remembered even while persistence is off. If A and B were read online, an offline query
      // that matches A, B and C gives A and B; with persistence off it fails.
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
