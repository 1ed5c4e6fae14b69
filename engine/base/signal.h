#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/guard.h"
#include "engine/base/ref.h"

// Something to call later, kept as one value: a method of an object, a function, or a lambda.
// Two are equal when object and method are the same; a lambda equals only its own copies.
// When its object is gone a call does nothing and gives R's default. Calling an empty one throws.
template <class R, class... Args>
class Func {
 public:
  Func() = default;
  Func(std::nullptr_t) {}
  template <class T, class U>
  requires std::is_base_of_v<U, T> Func(T* object, R (U::*method)(Args...)) : Func(object, Bound(object, method), method) {}
  template <class T, class U>
  requires std::is_base_of_v<U, T> Func(Ref<T> object, R (U::*method)(Args...)) : Func(object.Get(), method) {}
  Func(R (*function)(Args...)) : call(std::make_shared<Call>(function)) { SetKey(function); }
  template <class F>
  requires(std::is_invocable_r_v<R, F&, Args...> && !std::is_same_v<std::decay_t<F>, Func> && !std::is_convertible_v<F, R (*)(Args...)>)
      Func(F lambda)
      : call(std::make_shared<Call>(std::move(lambda))) {}
  template <class F>
  requires(std::is_class_v<F>&& std::is_convertible_v<F, R (*)(Args...)> && !std::is_same_v<std::decay_t<F>, Func>) Func(F lambda)
      : call(std::make_shared<Call>(std::move(lambda))) {}

  // The same call, which also ends with `owner`.
  Func With(const Object* object) const {
    Func bound = *this;
    bound.owner = object;
    return bound;
  }

  explicit operator bool() const { return call != nullptr; }
  bool Gone() const { return owner.Set() && !owner.Alive(); }
  const Object* Owner() const { return owner.Get(); }

  R operator()(Args... args) const {
    if (!call) detail::ThrowMissing(typeid(Func), false);
    if (Gone()) return R();
    const std::shared_ptr<Call> held = call;   // the call may replace the value it is kept in
    return (*held)(std::forward<Args>(args)...);
  }

  bool operator==(const Func& other) const { return owner == other.owner && (hasKey && other.hasKey ? key == other.key : call == other.call); }
  bool operator==(std::nullptr_t) const { return !call; }

 private:
  using Call = std::function<R(Args...)>;

  template <class T, class M>
  Func(T* object, Call bound, M method) : call(std::make_shared<Call>(std::move(bound))) {
    if constexpr (std::is_base_of_v<Object, T>)
      owner = object;
    else if constexpr (std::is_polymorphic_v<T>)
      owner = dynamic_cast<const Object*>(object);
    SetKey(method);
    if (!owner.Set()) std::memcpy(key.data() + sizeof(method), &object, sizeof object);   // plain objects are told apart by address
  }
  template <class T, class U>
  static Call Bound(T* object, R (U::*method)(Args...)) {
    return [object, method](Args... args) -> R { return (object->*method)(std::forward<Args>(args)...); };
  }
  template <class M>
  void SetKey(M method) {
    static_assert(sizeof method <= 16);
    std::memcpy(key.data(), &method, sizeof method);
    hasKey = true;
  }

  std::shared_ptr<Call> call;
  Watch owner;
  std::array<unsigned char, 24> key{};
  bool hasKey = false;
};

template <class... Args>
using Action = Func<void, Args...>;

// An ordered list of listeners. They are called at once, in the order of adding, also those of hidden objects.
// A raise walks the list as it was when it began; a listener whose object is gone is skipped,
// and forgotten when the next one comes: nobody has to be removed only because he ends.
template <class... Args>
class Signal {
 public:
  void Add(Action<Args...> listener) {   // twice added is twice called
    auto& all = Changeable();
    std::erase_if(all, [](const auto& other) { return other.Gone(); });
    all.push_back(std::move(listener));
  }
  template <class T, class U>
  void Add(T* object, void (U::*method)(Args...)) {
    Add(Action<Args...>(object, method));
  }

  void Remove(const Action<Args...>& listener) {   // takes one away, the newest
    auto& all = Changeable();
    for (size_t i = all.size(); i-- > 0;)
      if (all[i] == listener) return void(all.erase(all.begin() + static_cast<std::ptrdiff_t>(i)));
  }
  template <class T, class U>
  void Remove(T* object, void (U::*method)(Args...)) {
    Remove(Action<Args...>(object, method));
  }

  void Set(Action<Args...> only) {
    Clear();
    Add(std::move(only));
  }
  void Clear() { listeners = nullptr; }
  bool Has(const Action<Args...>& listener) const {
    return listeners && std::find(listeners->begin(), listeners->end(), listener) != listeners->end();
  }
  size_t Count() const { return listeners ? listeners->size() : 0; }
  explicit operator bool() const { return Count() > 0; }

  // A listener that throws is logged, the others still hear it.
  void Raise(Args... args) const {
    if (const auto now = listeners)
      for (const auto& listener : *now) Guard(listener.Owner(), "a listener", [&] { listener(args...); });
  }

  // The first exception ends the raise and reaches the caller: for those who must know that it worked.
  void RaiseStrictly(Args... args) const {
    if (const auto now = listeners)
      for (const auto& listener : *now) listener(args...);
  }

 private:
  using Listeners = std::vector<Action<Args...>>;

  Listeners& Changeable() {   // a raise that is under way keeps the old list
    if (!listeners)
      listeners = std::make_shared<Listeners>();
    else if (listeners.use_count() > 1)
      listeners = std::make_shared<Listeners>(*listeners);
    return *listeners;
  }

  std::shared_ptr<Listeners> listeners;
};
