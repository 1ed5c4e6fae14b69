/*
 * Answers each request to create a document with a logged error and a failed result.
 */
#include "game/online/firestore_manager.h"

DESCRIBE(FirestoreManager)

void FirestoreManager::CreateData(const std::string&, const ValueMap&, Action<FirestoreQueryResult> callback) {
  Log::Error("FirestoreManager: Please wait to Firebase App initiatlized.");
  if (callback) callback({});
}
