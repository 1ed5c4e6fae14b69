/*
 * Spreads one event key to the components that accept it, below this node and in customComponents.
 */
#include "game/meta/mission_pass/mission_pass_even_config_key.h"

#include "game/meta/mission_pass/view_interfaces.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassEvenConfigKey, FIELDS(customComponents))

void MissionPassEvenConfigKey::UpdateKey(const std::string& eventConfigKey) {
  // Hidden nodes are included, so screens that are still closed get the key too.
  for (const Ref<IEventConfigKey>& holder : GetNode()->AllBelow<IEventConfigKey>(Node::Hidden::Included)) holder->SetEventConfigKey(eventConfigKey);
  for (const Ref<Component>& other : customComponents)
    if (const Ref<IEventConfigKey> holder = other.As<IEventConfigKey>()) holder->SetEventConfigKey(eventConfigKey);
  Log::Info("Updated key: " + eventConfigKey);
}

}   // namespace MetaLayer::MissionPass
