#pragma once

#include <map>
#include <string>
#include <utility>

#include "engine/base/guard.h"

// What upper floors tell a lower one, once and for good: the lower floor names a record, and whoever has something to tell writes
// in a .cpp file of its own
//   const Registry<GrantRule>::Entry rule("OTime", {.Add = &AddMinutes});
// The entries are sorted by name, so nothing depends on the order in which the program was linked.
template <class T>
class Registry {
 public:
  struct Entry {
    Entry(std::string name, T value) { Entries().insert_or_assign(std::move(name), std::move(value)); }
  };
  static const std::map<std::string, T>& All() { return Entries(); }
  static const T* Find(const std::string& name) {
    const auto found = Entries().find(name);
    return found == Entries().end() ? nullptr : &found->second;
  }
  // Calls a hook of all that have it. One that throws costs the others nothing.
  template <class Hook, class... Args>
  static void Tell(Hook hook, const Args&... args) {
    for (const auto& [name, entry] : Entries())
      if (entry.*hook) Guard(nullptr, name.c_str(), [&] { (entry.*hook)(args...); });
  }
  // Whether one of them answers yes.
  template <class Hook, class... Args>
  static bool Any(Hook hook, const Args&... args) {
    bool any = false;
    for (const auto& [name, entry] : Entries())
      if (!any && entry.*hook) Guard(nullptr, name.c_str(), [&] { any = (entry.*hook)(args...); });
    return any;
  }

 private:
  static std::map<std::string, T>& Entries() {
    static std::map<std::string, T> entries;
    return entries;
  }
};
