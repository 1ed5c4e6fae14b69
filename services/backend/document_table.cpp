/*
 * Stores documents as JSON text in one SQLite table, by collection and id, and answers queries by
 * turning them into SQL over the fields in that text. Packed gives values that JSON has no kind
 * for a marked text on the way in, and FieldsIn undoes this on the way out. Bind packs the values
 * of a query as well, so both sides of a comparison have the same form. Find, Count and FindAs
 * share one builder, Prepare. For players, reads are filtered by the collection's WriteRule, and
 * writes are judged by it once they are done, inside the same Together.
 */
#include "services/backend/document_table.h"

#include <SQLiteCpp/SQLiteCpp.h>

#include "services/backend/backend.h"
#include "services/backend/write_rule.h"

namespace {

// Measured on the stored JSON, so marks, key names and punctuation count too.
constexpr int64_t kLongest = 1'000'000;   // letters of a document

// What JSON has no kind for is a text that begins so: \1 and a letter. Dates sort as these texts do, and merging replaces them whole.
constexpr char kMark = '\1';

// NoField becomes JSON null, which json_patch takes as an order to remove the key, whereas an
// empty value becomes the text \1n and so stays as a field. Lists and maps are rebuilt rather than
// changed in place, as the caller still holds the originals.
Value Packed(const Value& value) {
  if (value.IsNone()) return std::string{kMark, 'n'};
  if (value.Is<NoField>()) return nullptr;
  if (value.Is<ServerTime>()) return Packed(Services::Now());
  if (value.IsNumber() && !value.Is<int>() && !value.Is<int64_t>()) {   // 5.0 comes back as 5
    const double number = value.Number();
    // Below 1e15 a double holds whole numbers exactly and they fit an int64_t. 5.0 turns into 5,
    // while 5.5 and 1e20 stay doubles.
    return std::abs(number) < 1e15 && number == std::floor(number) ? Value(static_cast<int64_t>(number)) : value;
  }
  if (value.Is<DateTime>()) {
    const std::string ticks = ToText(value.Get<DateTime>().ToUniversal().Ticks());
    // Padding to 19 digits makes the order of the texts the order in time: unpadded, 9 would sort
    // behind 10.
    return std::string{kMark, 'd'} + std::string(19 - ticks.size(), '0') + ticks;
  }
  if (value.Is<std::string>()) {
    const std::string text = value.Get<std::string>();
    // A text that begins with the mark itself gets \1t in front: \1d5 is stored as \1t\1d5 and
    // comes back as that text, not as a date.
    return text.starts_with(kMark) ? std::string{kMark, 't'} + text : text;
  }
  if (const auto list = value.Get<ValueList>(nullptr)) {
    ValueList copy;
    for (const Value& entry : list) copy.Add(Packed(entry));
    return copy;
  }
  if (const auto map = value.Get<ValueMap>(nullptr)) {
    ValueMap copy;
    for (const auto& [key, entry] : map) copy.Set(key, Packed(entry));
    return copy;
  }
  return value;
}

// Undoes Packed, except that a ServerTime comes back as the date it was written at and a whole
// double as an integer. Lists and maps are changed in place, which suits the freshly parsed tree
// that FieldsIn passes.
Value Unpacked(const Value& value) {
  if (value.Is<std::string>()) {
    const std::string text = value.Get<std::string>();
    if (text.size() < 2 || text[0] != kMark) return value;
    if (text[1] == 'd') return DateTime::FromTicks(ParseLong(text.substr(2)).value_or(0), DateKind::Universal);
    return text[1] == 't' ? Value(text.substr(2)) : Value();
  }
  if (const auto list = value.Get<ValueList>(nullptr)) {
    for (int i = 0; i < list.Count(); i++) list[i] = Unpacked(list[i]);
  } else if (const auto map = value.Get<ValueMap>(nullptr)) {
    for (const std::string& key : map.Keys()) map.Set(key, Unpacked(map.Get(key)));
  }
  return value;
}

// What is written, with Joined lists made whole from what stands there.
bool HasJoined(const Value& value) {
  if (value.Is<Joined>()) return true;
  const auto map = value.Get<ValueMap>(nullptr);
  return map && std::any_of(map.begin(), map.end(), [](const auto& entry) { return HasJoined(entry.value); });
}
// Walks the new value and the stored one side by side, key by key, and puts a full list wherever a
// Joined stands: stored [1, 2] joined with [2, 3] gives [1, 2, 3]. Where no list is stored it
// starts from an empty one. The stored list is copied first, since adding to it directly would
// change the document it belongs to.
Value WithJoined(const Value& value, const Value& before) {
  if (value.Is<Joined>()) {
    const auto held = before.Get<ValueList>(nullptr);
    const ValueList all = held ? held.Copy() : ValueList();
    for (const Value& entry : value.Get<Joined>().entries)
      if (!all.Contains(entry)) all.Add(entry);
    return all;
  }
  const auto map = value.Get<ValueMap>(nullptr);
  if (!map) return value;
  ValueMap whole;
  for (const auto& [key, entry] : map) whole.Set(key, WithJoined(entry, before[key]));
  return whole;
}
ValueMap FieldsIn(const std::string& json) { return Unpacked(Json::Parse(json)).Get<ValueMap>(); }

// "a.b" becomes $."a"."b". The quotes keep letters such as [ in a name from being read as path
// syntax.
std::string PathOf(const std::string& field) {
  std::string path = "$";
  for (const std::string& part : Split(field, ".")) path += ".\"" + part + "\"";
  return path;
}

void Bind(SQLite::Statement& statement, int at, const Value& value) {
  const Value packed = Packed(value);
  if (packed.Is<std::string>()) return statement.bind(at, packed.Get<std::string>());
  // SQLite's ->> yields 1 and 0 for JSON true and false, so a bool must be bound as a number to
  // equal them.
  if (packed.Is<bool>()) return statement.bind(at, packed.Get<bool>() ? 1 : 0);
  if (packed.Is<int>() || packed.Is<int64_t>()) return statement.bind(at, packed.Is<int>() ? int64_t(packed.Get<int>()) : packed.Get<int64_t>());
  if (packed.IsNumber()) return statement.bind(at, packed.Number());
  statement.bind(at, Json::Write(packed));
}

// A statement under construction: no text from outside ever becomes SQL, only the names of fields that an index knows, which must
// stand in it literally.
struct Sql {
  std::string text;
  // One entry for each ? in the text, in the same order. Prepare binds them by position, so a ?
  // must come in through Bound.
  std::vector<Value> values;

  Sql& operator<<(const char* more) {
    text += more;
    return *this;
  }
  Sql& Bound(const Value& value) {
    values.push_back(value);
    return *this << "?";
  }
  // SQLite uses an index on an expression only if the query spells that expression the same way,
  // so a name added here needs the spelling of its index. Other fields work too, with their path
  // bound as a value.
  Sql& Field(const std::string& field) {
    static constexpr const char* kIndexed[] = {"channel", "updatedAt", "uid", "createdAt", "privateData.memberCount", "name"};
    for (const char* known : kIndexed)
      if (field == known) return *this << "fields ->> '$." << known << "'";
    return (*this << "fields ->> ").Bound(PathOf(field));
  }
};

// Follows the same dotted names as Sql::Field, so cursors and the check for hidden fields look
// where the SQL looks.
Value ValueAt(const Document& document, const std::string& field) {
  Value value = document.fields;
  for (const std::string& part : Split(field, ".")) value = value[part];
  return value;
}

// Behind the last document of the page before: further by the first order, or equal there and further by the next one.
void AddCursor(Sql& sql, const DocumentQuery& query, size_t at) {
  const bool down = !query.orders.empty() && query.orders.back().descending;
  // The id breaks the last tie, in the direction of the last order, just as ORDER BY in Prepare
  // has it. If the two differed, pages would skip or repeat documents.
  if (at == query.orders.size()) return void((sql << (down ? "id < " : "id > ")).Bound(query.after.id));
  // With one descending order, a last value of 50 and the id x, this builds: field <= 50 AND
  // (field < 50 OR (id < x)). A second order puts its own such term where the id's stands, one
  // call deeper.
  const auto& [field, descending] = query.orders[at];
  const Value last = ValueAt(query.after, field);
  sql.Field(field) << (descending ? " <= " : " >= ");   // a plain bound, which an index understands
  (sql.Bound(last) << " AND (").Field(field) << (descending ? " < " : " > ");
  sql.Bound(last) << " OR (";
  AddCursor(sql, query, at + 1);
  sql << "))";
}

SQLite::Statement Prepare(const char* columns, DocumentQuery query) {
  // Without an order, the first condition that is no equality provides one. It must be added
  // before the cursor is built, which works from the same orders. The query is taken by value for
  // this, so the caller's stays as it was.
  if (query.orders.empty())
    for (const auto& condition : query.where)
      if (condition.is != DocumentQuery::Is::Equal && query.orders.empty()) query.orders.push_back({condition.field});
  // Picked by the number behind DocumentQuery::Is, so both must keep the same sequence.
  static constexpr const char* kIs[] = {" = ", " < ", " <= ", " > ", " >= ", " <> "};
  Sql sql;
  (sql << "SELECT " << columns << " FROM documents WHERE collection = ").Bound(query.collection);
  for (const auto& [field, is, value] : query.where) ((sql << " AND ").Field(field) << kIs[static_cast<size_t>(is)]).Bound(value);
  // Documents without the field would come on a first page but fail every cursor comparison, as
  // NULL compares as neither true nor false. An empty value that was written counts as present: it
  // is stored as text.
  for (const auto& order : query.orders) (sql << " AND ").Field(order.field) << " IS NOT NULL";
  if (query.after) {
    sql << " AND ";
    AddCursor(sql, query, 0);
  }
  sql << " ORDER BY ";
  for (const auto& order : query.orders) sql.Field(order.field) << (order.descending ? " DESC, " : ", ");
  sql << (!query.orders.empty() && query.orders.back().descending ? "id DESC" : "id") << " LIMIT ";
  // SQLite takes a negative limit as none, which FindAs relies on.
  sql.Bound(query.limit);
  SQLite::Statement statement(Service<Backend>().Data(), sql.text);
  for (size_t i = 0; i < sql.values.size(); i++) Bind(statement, static_cast<int>(i) + 1, sql.values[i]);
  return statement;
}

// Dotted names reach into nested maps.
ValueMap Updated(const Document& document, const ValueMap& changes) {
  if (!document) throw std::runtime_error("No document to update: " + document.collection + "/" + document.id);
  for (const auto& [path, value] : changes) {
    // Copies of a ValueMap share their content, so what is set through inner lands in
    // document.fields, which is returned at the end.
    ValueMap inner = document.fields;
    const std::vector<std::string> parts = Split(path, ".");
    for (size_t i = 0; i + 1 < parts.size(); i++) {
      // For "a.b.c" this steps into a and then b, putting an empty map wherever something else or
      // nothing stands, and c is set in the innermost.
      if (!inner.Get(parts[i]).Is<ValueMap>()) inner.Set(parts[i], ValueMap());
      inner = inner.Get(parts[i]).Get<ValueMap>();
    }
    inner.Set(parts.back(), value);
  }
  return document.fields;
}

}   // namespace

// Without a row the fields are null rather than an empty map, which is how callers tell a missing
// document from an empty one.
Document DocumentTable::Get(const std::string& collection, const std::string& id) {
  SQLite::Statement row(Service<Backend>().Data(), "SELECT fields FROM documents WHERE collection = ? AND id = ?");
  row.bind(1, collection);
  row.bind(2, id);
  return {collection, id, row.executeStep() ? FieldsIn(row.getColumn(0)) : ValueMap(nullptr)};
}

List<Document> DocumentTable::Find(const DocumentQuery& query) {
  SQLite::Statement rows = Prepare("id, fields", query);
  List<Document> found;
  while (rows.executeStep()) found.Add({query.collection, rows.getColumn(0), FieldsIn(rows.getColumn(1))});
  return found;
}

// Rows are stepped through because LIMIT would not cap a count(*), whose result is a single row.
// The answer is thus at most the limit of the query.
int DocumentTable::Count(const DocumentQuery& query) {
  SQLite::Statement rows = Prepare("1", query);
  int count = 0;
  while (rows.executeStep()) count++;
  return count;
}

void DocumentTable::Write(const std::vector<DocumentWrite>& writes) {
  using Kind = DocumentWrite::Kind;
  Backend& backend = Service<Backend>();
  backend.Together([&] {
    // Patching an empty object drops the nulls that NoField leaves, so they aren't stored in a new
    // document either.
    const std::string put = "INSERT INTO documents VALUES(?1, ?2, json_patch('{}', ?3)) ON CONFLICT DO UPDATE SET fields = ";
    // This one serves updates too, whose fields are made whole by Updated beforehand. RETURNING
    // gives the length after the write, in letters and not bytes.
    SQLite::Statement set(backend.Data(), put + "excluded.fields RETURNING length(fields)"),
        merge(backend.Data(), put + "json_patch(fields, ?3) RETURNING length(fields)"),
        remove(backend.Data(), "DELETE FROM documents WHERE collection = ?1 AND id = ?2");
    for (const DocumentWrite& write : writes) {
      SQLite::Statement& statement = write.kind == Kind::Merge ? merge : write.kind == Kind::Delete ? remove : set;
      statement.reset();
      statement.bind(1, write.collection);
      statement.bind(2, write.id);
      if (write.kind != Kind::Delete) {
        ValueMap fields = write.fields;
        // Reading inside the loop lets a write build on what earlier ones in the same list have
        // stored.
        if (HasJoined(fields)) fields = WithJoined(fields, Get(write.collection, write.id).fields).Get<ValueMap>();
        if (write.kind == Kind::Update) fields = Updated(Get(write.collection, write.id), fields);
        statement.bind(3, Json::Write(Packed(fields)));
      }
      // The length is known only once the row is written, so taking it back is left to Together. A
      // delete returns no row and passes.
      if (statement.executeStep() && statement.getColumn(0).getInt64() > kLongest) throw std::runtime_error("INVALID_ARGUMENT");
      backend.Changed(write.collection);
    }
  });
}

// ---------------------------------------------------------------- as a player
namespace {

// What somebody may not read he can't search for either.
Document Seen(const std::string& player, const Document& document, const DocumentQuery* query = nullptr) {
  const WriteRule* rule = document ? Registry<WriteRule>::Find(document.collection) : nullptr;
  if (!rule || !rule->seenBy) return document;
  Document seen = document;
  seen.fields = rule->seenBy(player, document);
  if (!seen || !query) return seen;
  // A field counts as hidden if it has a value in the document but none in what the player sees.
  // Otherwise a search for a hidden number above 50 would reveal by its hits what the fields keep
  // back.
  const auto isHidden = [&](const auto& part) { return ValueAt(seen, part.field).IsNone() && !ValueAt(document, part.field).IsNone(); };
  if (std::any_of(query->where.begin(), query->where.end(), isHidden) || std::any_of(query->orders.begin(), query->orders.end(), isHidden))
    seen.fields = nullptr;
  return seen;
}

}   // namespace

// Each write is carried out first and judged afterwards, so mayWrite sees the real result, with
// merges, joined lists and server times resolved. A refusal throws, which takes back the earlier
// writes as well.
void DocumentTable::WriteAs(const std::string& player, const std::vector<DocumentWrite>& writes) {
  Service<Backend>().Together([&] {
    for (const DocumentWrite& write : writes) {
      const WriteRule* rule = Registry<WriteRule>::Find(write.collection);
      if (!rule || !rule->mayWrite || write.id.empty() || Contains(write.id, "/")) throw std::runtime_error("PERMISSION_DENIED");
      const Document before = Get(write.collection, write.id);
      Write({write});
      const Document after = Get(write.collection, write.id);
      // Deleting what isn't there leaves nothing before or after, and passes without asking the
      // rule.
      if ((before || after) && !rule->mayWrite(player, before, after)) throw std::runtime_error("PERMISSION_DENIED");
    }
  });
}

// Where seenBy decides, each document has to be read to know whether it counts; elsewhere the rows
// are enough.
int DocumentTable::CountAs(const std::string& player, const DocumentQuery& query) {
  const WriteRule* rule = Registry<WriteRule>::Find(query.collection);
  return rule && rule->seenBy ? FindAs(player, query).Count() : Count(query);
}

List<Document> DocumentTable::FindAs(const std::string& player, const DocumentQuery& query) {
  const WriteRule* rule = Registry<WriteRule>::Find(query.collection);
  if (!rule || !rule->seenBy) return Find(query);
  DocumentQuery all = query;
  all.limit = -1;   // counted below: what he may not see takes nobody's place
  // Keeps out documents dated later than now, and those without the date. If the query has no
  // order and no other inequality, Prepare also sorts by this date.
  if (rule->date) all.where.push_back({rule->date, DocumentQuery::Is::AtMost, ServerTime()});
  SQLite::Statement rows = Prepare("id, fields", all);
  List<Document> found;
  // A limit of 0 reads nothing, and a negative one is never reached, so all rows are read. Seen
  // gets the player's own query, so the date condition added above isn't tested for being hidden.
  while (found.Count() != query.limit && rows.executeStep())
    if (const Document seen = Seen(player, {query.collection, rows.getColumn(0), FieldsIn(rows.getColumn(1))}, &query)) found.Add(seen);
  return found;
}

Document DocumentTable::GetAs(const std::string& player, const std::string& collection, const std::string& id) {
  return Seen(player, Get(collection, id));
}
