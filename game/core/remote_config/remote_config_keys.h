#pragma once

#include "engine/base/base.h"

// What remote configuration knows of one key: the field that it fills, and what a value must be like.
struct RemoteConfigKey {
  enum class Applied { Yes, ByItsFeature };   // some are read again where they are needed, not when a fetch ends

  const char* name;
  std::variant<Static<bool>*, Static<int>*, Static<float>*, Static<std::string>*> field;
  int (*acceptNumber)(int current, int read) = nullptr;
  bool (*acceptText)(const std::string& read) = nullptr;   // else the old one stays
  Applied applied = Applied::Yes;
  bool hasDefault = true;
};

const std::vector<RemoteConfigKey>& RemoteConfigKeys();
