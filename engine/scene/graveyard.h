#pragma once

#include "engine/scene/component.h"

// Holds what was destroyed until the frame ends: a callback may destroy the panel that it runs in.
class Graveyard {
 public:
  static void Take(Node& node);   // found no more; its hooks end with the frame
  static void Take(Component& component);
  static void EndNow(Node& node);   // its hooks end now; only the memory stays
  static void EndNow(Component& component);
  static void Bury();

 private:
  static void End(Node& branch);
  static void End(Component& component);
};
