/*
 * Describes a watcher of ads: it is started once with a key and settings, and can be told of
 * another user afterwards.
 */
#pragma once

#include "services/service.h"

struct AdQualityConfig {
  std::string UserId;
  bool TestMode = false;
};

// Watches what ads show to players.
class AdQualitySdk {
 public:
  virtual ~AdQualitySdk() = default;
  virtual Task<> Initialize(const std::string& appKey, const AdQualityConfig& config) = 0;
  virtual void ChangeUserId(const std::string& userId) = 0;
};
