#pragma once

#include "engine/base/base.h"
#include "engine/base/registry.h"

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

// What a floor above has to do with remote values. All of it is optional.
struct RemoteConfigPart {
  std::vector<RemoteConfigKey> keys = {};           // fields of its own
  void (*AddDefaults)(const ValueMap&) = nullptr;   // keys that it reads by itself
  void (*OnFetch)() = nullptr;                      // one begins
  void (*WhenBackendReady)(Action<>) = nullptr;     // a fetch starts by it
  bool (*IsCampaignKnown)() = nullptr;              // values are applied only then
  ValueMap (*GetCampaign)() = nullptr;              // what is known of the campaign that brought the player, or none
  void (*OnApplied)() = nullptr;                    // the fields hold new values
  void (*OnDone)() = nullptr;                       // all who waited have run
};

std::vector<RemoteConfigKey> RemoteConfigKeys();
