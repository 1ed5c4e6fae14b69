#pragma once

#include "game/core/singletons.h"

namespace KVTGameEvent::MagicCauldron {

using ::Singleton, ::SingletonComponent;

// For a manager that stands in the scene from the start: it is never looked for or made on demand, and a second one gives way.
template <class T>
class ManualSingletonComponent : public Component {
 public:
  static Ref<T> Instance() {   // none while the app ends
    if (*_applicationIsQuitting) return nullptr;
    if (!*_instance) Log::Error("Cannot find Object with type " + TypeName(typeid(T)));
    return _instance;
  }
  static bool IsInstanceValid() { return !*_applicationIsQuitting && *_instance; }

 protected:
  void OnCreate() override {
    if (*_instance) {
      Log::Warning("Already has intsance of " + TypeName(typeid(T)));
      return Destroy(Ref<Component>(this));
    }
    _instance = Ref<T>(static_cast<T*>(this));
  }
  void OnDestroy() override {
    if (*_instance == Ref<Component>(this)) _instance = Ref<T>();
  }
  void OnQuit() override { _applicationIsQuitting = true; }

 private:
  inline static Static<Ref<T>> _instance;
  inline static Static<bool> _applicationIsQuitting{false};
};

}   // namespace KVTGameEvent::MagicCauldron
