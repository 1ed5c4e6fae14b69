#pragma once

#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>

namespace SQLite {
class Database;
}

// Brings what was written from the database's journal into its file, beside the frames: that waits for the disk, up to a twentieth of a
// second each time.
class Checkpoints {
 public:
  Checkpoints(SQLite::Database& data, const std::string& file);
  ~Checkpoints();

 private:
  void Run(const std::string& file);
  void Written(int pages);   // so many stand in the journal now
  void Wake(bool toEnd);
  int next = 0;   // how many there must be for the next one
  std::mutex mutex;
  std::condition_variable woken;
  bool isDue = false, ends = false;
  std::thread thread;
};
