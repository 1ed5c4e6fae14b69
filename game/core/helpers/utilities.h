#pragma once

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/time/tween.h"

namespace AFramework {

class Utility {
 public:
  static std::string GetUDID() { return Device::Id(); }
  static std::string GetSavePath() { return Files::Folder() + "/"; }
};

}   // namespace AFramework

namespace VormelLibs {

class Utilities {
 public:
  using Matrix = std::vector<std::vector<int>>;   // rows

  static Colour InvertColor(Colour color) { return {1 - color.r, 1 - color.g, 1 - color.b, color.a}; }
  static Colour CreateRandomColor();
  static Colour ConvertToGrayScale(Colour color);
  static std::string IntToLetters(int value);   // 1 is "A", 27 is "AA"

  static Matrix GetRotatedMatrix(int rotate, const Matrix& matrix);   // 0 as it is, 1 half round, 2 to the left, 3 to the right
  static Matrix RotateMatrix(const Matrix& matrix, bool clockwise = true);

  template <class T>
  static void PlayAnimation(const Ref<T>& target) {
    tween::Of(target).Restart();
  }
  static void PlayAnimation(const std::string& tweenId) { tween::WithId(tweenId).Restart(); }
  template <class T>
  static void StopAnimation(const Ref<T>& target) {   // it can go on later
    tween::Of(target).Pause();
  }
  static void StopAnimation(const std::string& tweenId) { tween::WithId(tweenId).Pause(); }

  static void SendEmail(const std::string& subject, const std::string& userId, bool adsStatus);   // opens the mail program
  static std::string MyEscapeURL(const std::string& text);
};

}   // namespace VormelLibs
