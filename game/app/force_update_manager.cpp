#include "game/app/force_update_manager.h"

#include "game/app/popups/rating_cotroller.h"

DESCRIBE(ForceUpdateManager)

void ForceUpdateManager::ForceUpdate() { RatingCotroller::RedirectRate(); }
