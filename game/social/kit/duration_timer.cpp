#include "game/social/kit/duration_timer.h"

#include "game/online/utils.h"

DateTime DurationTimer::Now() { return SocialServices::TimeServer::CurrentTime(); }
