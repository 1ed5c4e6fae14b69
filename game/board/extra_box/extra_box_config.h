#pragma once

#include "engine/base/base.h"

class Camera;
class Node;

// What the extra box of a single level costs: "3|50" is three videos a day, or 50 coins. Anything else switches it off.
class ExtraBoxConfig {
 public:
  inline static Static<int> ActivePerDay{-1}, CoinToUse{-1};
  inline static const std::string RegexPattern = R"(^\d+[|](0*[1-9][0-9]*)$)";
  static constexpr bool IsActiveQuantity = false;   // owned boxes are not offered
  static constexpr int UnlockLevel = 3;

  static bool IsActive() { return ActivePerDay >= 0 && CoinToUse > 0; }
  static void UpdateParameters(const std::string& config);
  static void UpdateRemainingFreeActiveExtraBox();   // every day anew
};

// What is stored about it.
class ExtraBoxUtilities {
 public:
  static bool DidUseFree();
  static void SetDidUseFree();
  static int GetExtraBoxQuantity();
  static void SetExtraBoxQuantity(int value);
  static void AddExtraBoxQuantity(int value);
  static int GetRemainingFreeActiveExtraBox();
  static void SetRemainingFreeActiveExtraBox(int value);
  static void AddTimeFreeActiveExtraBox(int value);

  static Vec2 WorldToCanvasPosition(const Ref<Node>& canvas, const Ref<Camera>& camera, Vec3 world);
  static void DebugLog(const std::string& text) { Log::Info("ExtraBox - " + text); }
  static void DebugLogError(const std::string& text) { Log::Error("ExtraBox - " + text); }
};
