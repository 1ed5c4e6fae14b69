#include "services/backend/backend.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

#include <filesystem>

#include "engine/base/codec.h"
#include "engine/device/files.h"

namespace {

constexpr const char* kFile = "backend.db";
constexpr const char* kTables =
    "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
    "CREATE TABLE IF NOT EXISTS documents(collection TEXT, id TEXT, fields TEXT, PRIMARY KEY(collection, id)) WITHOUT ROWID;"
    "CREATE INDEX IF NOT EXISTS byChannel ON documents(collection, fields ->> '$.channel', fields ->> '$.updatedAt', id);"
    "CREATE INDEX IF NOT EXISTS byUid ON documents(collection, fields ->> '$.uid', fields ->> '$.createdAt', id);"
    "CREATE TABLE IF NOT EXISTS scores(board TEXT, owner TEXT, value INT, country TEXT, fields TEXT, PRIMARY KEY(board, owner)) WITHOUT ROWID;"
    "CREATE INDEX IF NOT EXISTS scoresByValue ON scores(board, value, owner);"
    "CREATE INDEX IF NOT EXISTS scoresByCountry ON scores(board, country, value, owner);"
    "CREATE TABLE IF NOT EXISTS accounts(uid TEXT PRIMARY KEY, name TEXT DEFAULT '', created INT, signedIn INT) WITHOUT ROWID;"
    "CREATE TABLE IF NOT EXISTS providers(provider TEXT, user TEXT, email TEXT, uid TEXT, PRIMARY KEY(provider, user)) WITHOUT ROWID;"
    "CREATE INDEX IF NOT EXISTS providersOfAccount ON providers(uid);"
    "CREATE TABLE IF NOT EXISTS devices(device TEXT, uid TEXT, PRIMARY KEY(device, uid)) WITHOUT ROWID;"
    "CREATE TABLE IF NOT EXISTS tokens(digest TEXT PRIMARY KEY, kind TEXT, subject TEXT, email TEXT, until INT) WITHOUT ROWID;";

std::unique_ptr<SQLite::Database> Open() {
  std::filesystem::create_directories(Files::Folder());
  auto data = std::make_unique<SQLite::Database>(Files::Folder() + "/" + kFile, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
  data->setBusyTimeout(1000);
  data->exec(kTables);
  return data;
}

}   // namespace

Backend::Backend() {
  try {
    data = Open();
  } catch (const SQLite::Exception& e) {
    if (e.getErrorCode() != SQLITE_CORRUPT && e.getErrorCode() != SQLITE_NOTADB) throw;
    Log::Warning("The backend's file is damaged and set aside: " + std::string(e.what()));
    Files::Rename(kFile, kFile + std::string(".damaged"));
    for (const char* rest : {"-wal", "-shm"}) Files::Delete(kFile + std::string(rest));
    data = Open();
  }
}
Backend::~Backend() = default;

std::string Backend::DeviceId() { return ToLower(ReplaceAll(Device::Id(), "-", "")); }

void Backend::Together(const std::function<void()>& work) {
  data->exec("SAVEPOINT together");
  try {
    work();
  } catch (...) {
    data->exec("ROLLBACK TO together; RELEASE together");
    throw;
  }
  data->exec("RELEASE together");
}

std::string Backend::Issue(const Token& token, TimeSpan validFor) {
  const std::string text = ToHex(RandomBytes(24));
  SQLite::Statement old(*data, "DELETE FROM tokens WHERE until < ?");
  old.bind(1, Services::Now().UnixSeconds());
  old.exec();
  SQLite::Statement add(*data, "INSERT INTO tokens VALUES(?, ?, ?, ?, ?)");
  add.bind(1, Sha256Hex(text));
  add.bind(2, token.kind);
  add.bind(3, token.subject);
  add.bind(4, token.email);
  add.bind(5, (Services::Now() + validFor).UnixSeconds());
  add.exec();
  return text;
}

Backend::Token Backend::Redeem(const std::string& kind, const std::string& token) {
  SQLite::Statement row(*data, "SELECT subject, email FROM tokens WHERE digest = ? AND kind = ? AND until >= ?");
  row.bind(1, Sha256Hex(token));
  row.bind(2, kind);
  row.bind(3, Services::Now().UnixSeconds());
  if (!row.executeStep()) throw std::runtime_error("The supplied auth credential is malformed or has expired.");
  return {kind, row.getColumn(0), row.getColumn(1)};
}

void Backend::Changed(const std::string& collection) {
  if (!changed.insert(collection).second) return;
  Services::Later(0, [=, this] {
    changed.erase(collection);
    Changes.Raise(collection);
  });
}

SERVICE(Backend, Backend, "local")
