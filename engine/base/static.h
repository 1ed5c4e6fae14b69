#pragma once

#include <functional>
#include <memory>
#include <utility>

// Every static that changes while the game runs is a Static<T>: registries, caches, "shown once" flags, singleton slots.
// It reads like a T. ResetStatics() brings all of them back to their first moment, which is how tests restart the app.
void ResetStatics();

class StaticBase {
 public:
  StaticBase(const StaticBase&) = delete;
  StaticBase& operator=(const StaticBase&) = delete;

 protected:
  StaticBase();
  ~StaticBase();

 private:
  friend void ResetStatics();
  virtual void Reset() = 0;
  StaticBase* before;
};

template <class T>
class Static final : public StaticBase {
 public:
  template <class... Args>
  Static(Args... args) : make([=] { return T(Fresh(args)...); }), value(make()) {}

  T& Get() { return value; }
  operator T&() { return value; }
  operator const T&() const { return value; }
  T& operator*() { return value; }
  T* operator->() { return &value; }
  const T* operator->() const { return &value; }
  template <class U>
  T& operator=(U&& next) {
    return value = std::forward<U>(next);
  }
  template <class K>
  decltype(auto) operator[](const K& key) {
    return value[key];
  }
  explicit operator bool() const requires(!std::is_same_v<T, bool> && std::is_constructible_v<bool, T>) { return static_cast<bool>(value); }

 private:
  template <class A>
  static A Fresh(const A& first) {   // lists and maps are shared: what the game puts into one must not be there next time
    if constexpr (requires {
                    { first.Copy() } -> std::same_as<A>;
                  })
      return first ? first.Copy() : first;
    else
      return first;
  }
  void Reset() override {
    [[maybe_unused]] T old = std::exchange(value, make());   // what the old value lets go may ask for the new one
  }

  std::function<T()> make;
  T value;
};
