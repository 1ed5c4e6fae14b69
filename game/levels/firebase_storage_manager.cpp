/*
 * Describes FirebaseStorageManager to the component system and defines no behaviour here.
 */
#include "game/levels/firebase_storage_manager.h"

DESCRIBE(FirebaseStorageManager)
