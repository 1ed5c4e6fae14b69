/*
 * Holds the component description of FirebaseAuth, whose members the header defines.
 */
#include "game/online/firebase_auth.h"

namespace FirebaseService {
DESCRIBE(FirebaseAuth)
}
