#pragma once

#include "engine/base/registry.h"
#include "services/documents/documents.h"

// What players may do with the documents of a collection. Whoever knows the collection registers it:
//   const Registry<WriteRule>::Entry rule("UserChat", {.mayWrite = &MayWriteChat});
// A collection without a rule takes no writes from players. The backend's own functions use DocumentTable, which asks no rule.
struct WriteRule {
  // `before` is none when the document is created, `after` when it is deleted. `player` is "" while nobody is signed in.
  bool (*mayWrite)(const std::string& player, const Document& before, const Document& after) = nullptr;
  // The fields that this player may read, none when he may not see it at all. Without this he reads everything.
  ValueMap (*seenBy)(const std::string& player, const Document& document) = nullptr;
  // A date. Nobody finds documents on which it lies ahead: a clock stood wrong when they were written, and the newest would be they.
  const char* date = nullptr;
};
