/*
 * Keeps the newest log entries in a queue and prints them to stderr while printing is on. One
 * mutex guards both the queue and the switch.
 */
#include "engine/base/log_history.h"

#include <algorithm>
#include <cstdio>
#include <deque>
#include <mutex>

namespace {

constexpr size_t kMostKept = 10'000;

std::mutex mutex;
std::deque<LogEntry> kept;
bool printing = true;

void Write(LogLevel level, std::string text) {
  static const char* kNames[] = {"", "warning: ", "error: "};
  const std::lock_guard lock(mutex);
  // Must come before the move below, which takes the text away. The level is the index into
  // kNames, so the names follow the order of LogLevel.
  if (printing) std::fprintf(stderr, "%s%s\n", kNames[static_cast<int>(level)], text.c_str());
  if (kept.size() == kMostKept) kept.pop_front();
  kept.push_back({level, std::move(text)});
}

}   // namespace

void Log::Info(std::string text) { Write(LogLevel::Info, std::move(text)); }
void Log::Warning(std::string text) { Write(LogLevel::Warning, std::move(text)); }
void Log::Error(std::string text) { Write(LogLevel::Error, std::move(text)); }

void Log::SetPrinting(bool on) {
  const std::lock_guard lock(mutex);
  printing = on;
}

std::vector<LogEntry> Log::Latest(size_t count) {
  const std::lock_guard lock(mutex);
  // Without the cap, asking for 50 of 3 entries would start before begin().
  return {kept.end() - static_cast<std::ptrdiff_t>(std::min(count, kept.size())), kept.end()};
}

std::vector<LogEntry> Log::Take() {
  const std::lock_guard lock(mutex);
  std::vector<LogEntry> out(std::make_move_iterator(kept.begin()), std::make_move_iterator(kept.end()));
  // Moving the entries out leaves their emptied shells in the queue.
  kept.clear();
  return out;
}
