/*
 * Declares how a document is created; the result handed to the callback counts as failed unless
 * set otherwise.
 */
#pragma once

#include "game/core/singletons.h"

struct FirestoreQueryResult {
  bool Success = false;
};

// The way to the backend's documents.
class FirestoreManager : public SceneSingleton<FirestoreManager> {
  COMPONENT(FirestoreManager, Component)

 public:
  virtual void CreateData(const std::string& collection, const ValueMap& data, Action<FirestoreQueryResult> callback);
};
