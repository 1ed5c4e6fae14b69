/*
 * Ties the cauldron's state to the cloud's "magicCauldronData": Push gives the text of the event's
 * GetData, and Pull hands such text to its SetData.
 */
#include "game/events/game_event_manager.h"
#include "game/online/cloud_part.h"

using KVTGameEvent::GameEventConstant;
using KVTGameEvent::GameEventManager;

static std::string Push() {
  const auto cauldron = GameEventManager::GetGameEvent(GameEventConstant::MAGIC_CAULDRON);
  return cauldron ? cauldron->GetData() : "";
}
static void Pull(const std::string& state) {
  // Without the event the state is dropped.
  if (const auto cauldron = GameEventManager::GetGameEvent(GameEventConstant::MAGIC_CAULDRON)) cauldron->SetData(state);
}
static const Registry<CloudPart>::Entry kCloud("magicCauldronData", {.Push = &Push, .Pull = &Pull});   // deleted with all events
