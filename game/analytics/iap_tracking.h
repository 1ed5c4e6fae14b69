#pragma once

#include "game/analytics/user_iap.h"

struct FirestoreQueryResult;

namespace Quinberry::Tracking {

class IAPTracking {
 public:
  // Writes the record for the player who is signed in; for nobody the callback gets none.
  static void TrackUserIAP(UserIAP userIAP, Action<std::optional<FirestoreQueryResult>> callback);
};

}   // namespace Quinberry::Tracking
