#pragma once

#include <functional>
#include <string>
#include <vector>

enum class LogLevel { Info, Warning, Error };

struct LogEntry {
  LogLevel level;
  std::string text;
};

// The engine's log. Texts may carry colour markup; they are kept as written. Any thread may write.
namespace Log {

void Info(std::string text);
void Warning(std::string text);
void Error(std::string text);

// The game turns printing off at its start. Entries are still kept, for tests and tools.
void SetPrinting(bool on);

std::vector<LogEntry> Take();   // what was written since the last call, at most the newest 10,000 entries

}   // namespace Log
