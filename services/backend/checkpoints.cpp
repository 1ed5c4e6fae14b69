#include "services/backend/checkpoints.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

// In place of the database's own rule, which does it inside whichever commit comes to so many pages.
Checkpoints::Checkpoints(SQLite::Database& data, const std::string& file) : thread([this, file] { Run(file); }) {
  constexpr int kPages = 1000;
  const auto written = [](void* self, sqlite3*, const char*, int pages) {
    if (pages >= kPages) static_cast<Checkpoints*>(self)->Wake(false);
    return SQLITE_OK;
  };
  sqlite3_wal_hook(data.getHandle(), written, this);
}

Checkpoints::~Checkpoints() {
  Wake(true);
  thread.join();
}

void Checkpoints::Wake(bool toEnd) {
  {
    const std::lock_guard lock(mutex);
    isDue = true;
    ends |= toEnd;
  }
  woken.notify_one();
}

void Checkpoints::Run(const std::string& file) {
  std::unique_ptr<SQLite::Database> data;
  for (std::unique_lock lock(mutex);;) {
    woken.wait(lock, [this] { return isDue; });
    if (ends) return;
    isDue = false;
    lock.unlock();
    try {
      if (!data) data = std::make_unique<SQLite::Database>(file, SQLite::OPEN_READWRITE);
      data->tryExec("PRAGMA wal_checkpoint(PASSIVE)");
    } catch (const SQLite::Exception&) {   // the journal stays, and the next commit asks again
    }
    lock.lock();
  }
}
