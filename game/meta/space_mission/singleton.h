#pragma once

#include "engine/scene/scene.h"

namespace SpaceMissionPlugin {

// How the managers of the race are reached. The first one that is created holds the place; a second one ends itself.
// A derived class with an OnCreate of its own calls this one first.
template <class T>
class Singleton : public Component {
 public:
  static Ref<T> I() {
    if (!*instance) instance = Scene::FindFirst<T>();
    if (!*instance) {
      const std::string name = TypeName(typeid(T));
      instance = Node::Make(name.substr(name.rfind('.') + 1))->template Add<T>();
    }
    return instance;
  }
  static bool Exists() { return static_cast<bool>(*instance); }
  static void Reset() { instance = Ref<T>(); }

 protected:
  void OnCreate() override {
    if (!*instance)
      instance = static_cast<T*>(this);
    else if (*instance != Ref<T>(static_cast<T*>(this)))
      Destroy(GetNode());
  }

 private:
  inline static Static<Ref<T>> instance;
};

}   // namespace SpaceMissionPlugin
