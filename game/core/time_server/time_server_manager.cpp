/*
 * Chooses the clock's source once, at creation: a stored 0 takes the device's time, which is ready
 * at once; otherwise, also with nothing stored, the servers are asked.
 */
#include "game/core/time_server/time_server_manager.h"

#include "engine/device/store.h"

namespace Quinberry::TimeServer {

DESCRIBE(TimeServerManager)

void TimeServerManager::OnCreate() {
  ServerClock::OnCreate();
  instance = this;
  if (Store::GetInt("DailyReward_KeyUserDataUseTimeServer", 1) == 0)
    UseDeviceTime();   // a developer's switch
  else
    AskServers();
}

}   // namespace Quinberry::TimeServer
