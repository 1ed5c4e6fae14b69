#pragma once

#include "services/service.h"

// Firebase's Realtime Database: whole nodes as JSON texts, by path.
class RealtimeDatabase {
 public:
  virtual ~RealtimeDatabase() = default;
  virtual Task<std::optional<std::string>> GetValue(const std::string& path) = 0;   // none when there is no such node
  virtual Task<> SetRawJsonValue(const std::string& path, const std::string& json) = 0;
  virtual Task<> RemoveValue(const std::string& path) = 0;
};
