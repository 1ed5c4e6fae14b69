#pragma once

#include "engine/base/random.h"
#include "engine/scene/component.h"

class Camera;

// Small help for side games, and the keys under which the one that runs stores its things.
class MiniGameUtilities {
 public:
  template <class T>
  static void Shuffle(const List<T>& list) {
    for (int n = list.Count(); n > 1;) {
      const int k = GameRandom().Range(0, n);
      n--;
      std::swap(list[k], list[n]);
    }
  }
  static Vec2 WorldToCanvasPosition(const Ref<Node>& canvasRect, const Ref<Camera>& camera, Vec3 point);

  static void SetGameId(int number);
  static void SetManualGameId(const std::string& id) { _currentGameId = id; }
  static std::string GetStoreKeyPrefix() { return "mini_game_" + *_currentGameId; }
  static bool DidPlayedTutorial();
  static void SetPlayedTutorial();

  // An effect from the pools, which shoots along the z of these angles.
  static void ShootEffect(const Ref<Node>& original, Vec3 position, Vec3 angles, float scale);

  // Also for what is made only later: the object is looked up each time. It runs at once when that exists already.
  static Routine WaitUntilSomeThingInitialized(Func<Ref<Node>> object, Action<> callback);
  static Routine WaitForPhysicsSteps(int count, Action<> callback);

  static void Log(const std::string& message);
  static void LogError(const std::string& message);
  static void LogWarning(const std::string& message);
  static void SetLayerRecursively(const Ref<Node>& object, int layer) {
    if (object) object->SetLayerOfAll(layer);
  }

 private:
  inline static Static<std::string> _currentGameId;
};
