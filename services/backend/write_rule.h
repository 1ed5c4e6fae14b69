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
  // The field with a document's date. While that lies in the future, nobody finds the document: it was written with a wrong clock, and
  // would be the newest one for long.
  const char* date = nullptr;
};
