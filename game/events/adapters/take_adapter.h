#pragma once

#include "engine/scene/node.h"

namespace KVTGameEvent {

// What the four services of scheduled events start with: the adapter that the scene gives them. Tools that set up a scene may leave
// it out: then the first class of the program that has one of these names is taken. `Take` gets its delegate.
template <class Adapter, class Take>
Ref<Adapter> TakeAdapter(Ref<Adapter> adapter, Ref<Node> atTransform, bool isRunTime, std::initializer_list<const char*> candidates, Take take) {
  if (!adapter && !isRunTime)
    for (const char* name : candidates) {
      Log::Info(std::string("GameEvent InitWithAdapter ") + name);
      const TypeInfo* type = TypeInfo::Find(name);
      if (type && type->createObject && (adapter = dynamic_cast<Adapter*>(atTransform->Add(*type).TryGet()))) break;
    }
  if (adapter) take(adapter->InitDelegate());
  return adapter;
}

}   // namespace KVTGameEvent
