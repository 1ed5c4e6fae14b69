#pragma once

#include "engine/base/base.h"

// The published level table: where it lies, how new it is, and whether levels follow tables at all.
struct RemoteLevelStorageVersion {
  std::string StorageLocation, Version;
  bool UseCsvConfig = false;   // levels follow a table
  bool UseLocalCsv = false;    // and it is the built-in one

  static std::optional<RemoteLevelStorageVersion> Read(const std::string& json);   // what is broken is logged, and none
  RECORD(RemoteLevelStorageVersion)
};
