#pragma once

#include "engine/scene/scene.h"

namespace Advance {

// A manager of the social screens that lives for the whole run: found in the scene or made when it is first asked for, and kept when
// scenes change. Once it was destroyed there is none any more.
template <class T>
class SceneSingleton : public Component {
 public:
  static Ref<T> instance() {
    if (applicationIsQuitting) {
      Log::Warning("[Singleton] Instance '" + TypeName(typeid(T)) + "' already destroyed on application quit. Won't create again - returning null.");
      return nullptr;
    }
    if (*_instance) return _instance;
    const std::vector<Ref<T>> found = Scene::FindAll<T>();
    if (found.size() > 1) {
      Log::Error("[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopening the scene might fix it.");
      return _instance = found.front();
    }
    _instance = found.empty() ? Node::Make("(singleton) " + TypeName(typeid(T)))->template Add<T>() : found.front();
    Scene::Keep((*_instance)->GetNode());
    if constexpr (requires(T & manager) { manager.Init(); }) (*_instance)->Init();
    return _instance;
  }
  static Ref<T> I() { return instance(); }
  static void DestroyInstance() { Destroy(Ref<Component>(std::exchange(*_instance, nullptr))); }

 protected:
  void OnDestroy() override { applicationIsQuitting = true; }

 private:
  inline static Static<Ref<T>> _instance;
  inline static Static<bool> applicationIsQuitting{false};
};

}   // namespace Advance
