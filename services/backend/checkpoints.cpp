#include "services/backend/checkpoints.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

// In place of the database's own rule, which does it inside whichever commit comes to so many pages.
Checkpoints::Checkpoints(SQLite::Database& data, const std::string& file) : thread([this, file] { Run(file); }) {
  const auto written = [](void* self, sqlite3*, const char*, int pages) {
    static_cast<Checkpoints*>(self)->Written(pages);
    return SQLITE_OK;
  };
  sqlite3_wal_hook(data.getHandle(), written, this);
}

void Checkpoints::Written(int pages) {
  constexpr int kPages = 1000;
  if (pages < kPages) next = kPages;   // the journal has begun anew
  if (pages < next) return;
  next = pages + kPages;
  Wake(false);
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
      // The journal begins anew only after one that has left nothing: what was written meanwhile gets another, which is short.
      for (int tries = 0; tries < 8; tries++) {
        SQLite::Statement checkpoint(*data, "PRAGMA wal_checkpoint(PASSIVE)");
        if (!checkpoint.executeStep() || checkpoint.getColumn(1).getInt() == checkpoint.getColumn(2).getInt()) break;
      }
    } catch (const SQLite::Exception&) {   // the journal stays, and the next commit asks again
    }
    lock.lock();
  }
}
