#pragma once

#include "engine/scene/component.h"

// Calls the hooks of components, pass by pass, each behind the failure barrier and in the order of creation.
class Hooks {
 public:
  static void Activate(const std::vector<Ref<Node>>& branches);   // they became active: all OnCreates, then all OnEnables
  static void Deactivate(Node& branch);
  static void Enable(Component& component);   // one component came on, or is new
  static void Disable(Component& component);
  static void Leave(Component& component);   // its routines stop and it goes off,
  static void End(Component& component);     // and is no more

  static void RunStarts();   // also those that other OnStarts bring about
  static void RunFixedUpdates();
  static void RunUpdates();
  static void RunLateUpdates();
  static void TellPause(bool paused);
  static void TellFocus(bool focused);
  static void TellQuit();

 private:
  static void Create(Component& component);
  template <class F>
  static void Run(std::vector<Ref<Component>>& list, const char* hook, F&& call);
};
