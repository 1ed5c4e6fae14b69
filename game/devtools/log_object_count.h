#pragma once

#include "game/core/singletons.h"

class Text;

// What the level that starts is made of, for developers.
class LogObjectCount : public SceneSingleton<LogObjectCount> {
  COMPONENT(LogObjectCount, Component)

 public:
  static void SetText(const std::string& text);   // nothing without the overlay

 private:
  Ref<Text> textObjCount;
};
