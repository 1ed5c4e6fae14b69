#pragma once

#include "engine/scene/scene.h"

// How managers are reached: GameManager::I(). Each manager derives from exactly one of these:
//   SingletonComponent      found in the scene, or made
//   SceneSingleton          only found
//   Singleton               a plain object, made when it is first used
//   Quinberry::Singleton    a plain object that the derived class makes
// None of them keeps its object across scene loads; a manager that must survive calls Scene::Keep in its OnCreate.
//
// Three features have one of their own:
//   Advance::SceneSingleton (social/kit)                            found or made, and kept across scene loads
//   SpaceMissionPlugin::Singleton (meta/space_mission)              found or made; a second object ends itself
//   MagicCauldron::ManualSingletonComponent (events/magic_cauldron) only the object that has begun; a second one ends itself

// Found in the scene, or made on a new object called "[@GameManager]".
template <class T>
class SingletonComponent : public Component {
 public:
  static Ref<T> Instance() {
    if (*singleton) return singleton;
    singleton = Scene::FindFirst<T>();
    if (!*singleton) singleton = Node::Make("[@" + PlainName() + "]")->template Add<T>();
    return singleton;
  }
  static Ref<T> I() { return Instance(); }
  static bool IsInstanceValid() { return static_cast<bool>(*singleton); }
  void Reset() { GetNode()->SetName(PlainName()); }

 private:
  static std::string PlainName() {
    const std::string name = TypeName(typeid(T));
    return name.substr(name.rfind('.') + 1);
  }
  inline static Static<Ref<T>> singleton;
};

// Only ever found in the scene: empty when there is none.
template <class T>
class SceneSingleton : public Component {
 public:
  static Ref<T> Instance() {
    if (!*s_instance) s_instance = Scene::FindFirst<T>();
    return s_instance;
  }
  static Ref<T> I() { return Instance(); }
  static void SetInstance(Ref<T> instance) { s_instance = instance; }

 protected:
  void OnDestroy() override { s_instance = Ref<T>(); }   // also when another of its type ends: the next access looks again

 private:
  inline static Static<Ref<T>> s_instance;
};

// A plain object, made when it is first used.
template <class T>
class Singleton {
 public:
  static Shared<T> Instance() {
    if (!*singleton) singleton = New<T>();
    return singleton;
  }
  static Shared<T> I() { return Instance(); }

 private:
  inline static Static<Shared<T>> singleton;
};

namespace Quinberry {

// A slot that the derived class fills itself; it may be empty.
template <class T>
class Singleton {
 public:
  static Shared<T> Instance() { return instance; }

 protected:
  inline static Static<Shared<T>> instance;
};

}   // namespace Quinberry
