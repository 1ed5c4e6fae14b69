#include "game/core/time_server/time_server_manager.h"

DESCRIBE(Quinberry::TimeServer::TimeServerManager)
