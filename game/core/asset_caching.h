#pragma once

#include "game/core/asset_loader.h"

// For templates that are spawned again and again: one load per path. A missing one is looked for again each time.
class AssetCaching {
 public:
  static const AssetCaching& Instance() {
    static const AssetCaching cache;
    return cache;
  }
  template <class T>
  auto Get(const std::string& path) const {   // the engine keeps what it loaded
    return AssetLoader::Loader().Load<T>(path);
  }
};
