#pragma once

#include "engine/base/registry.h"

// What a feature keeps of its player in the cloud: one text, which travels packed in the document's "gameData". The feature registers it
// under the name of its field there:
//   const Registry<CloudPart>::Entry cloud("missionPassData", {.Push = &Push, .Pull = &Pull, .Delete = &Forget});
struct CloudPart {
  std::string (*Push)() = nullptr;                    // "" leaves the field out
  void (*Pull)(const std::string& state) = nullptr;   // what the account had; neither a missing nor a damaged field calls it
  void (*Delete)() = nullptr;                         // the account is deleted: the store is empty already, what is in memory must go, too

  // For features that sell something of their own, such as elixirs: BoughtGoods keeps it when another device's game replaces this one.
  std::string (*Season)() = nullptr;   // the running one, with which the goods end; "": none runs
  int (*Count)() = nullptr;
  void (*Add)(int count) = nullptr;
};
