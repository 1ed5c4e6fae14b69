#pragma once

#include <atomic>
#include <compare>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>

// Thrown where something is used that was never set or is gone by now.
struct MissingObject : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class Object;

namespace detail {

// Other threads may hold, copy and drop a Ref, but only the main thread uses its object.
struct Life {
  std::atomic<Object*> object;   // null once it is gone
  uint64_t id;
  std::atomic<uint32_t> holders;
};

[[noreturn]] void ThrowMissing(const std::type_info& type, bool wasThere);

}   // namespace detail

// What a Ref can point to: nodes and components. Its id is never 0 and never used again.
class Object {
 public:
  Object();
  virtual ~Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  uint64_t Id() const { return life->id; }
  virtual std::string Path() const;   // how the log names it
  static size_t Living();             // how many there are, to find growth

 protected:
  void EndLife() { life->object = nullptr; }   // from here on every Ref finds it gone

 private:
  template <class T>
  friend class Ref;
  friend class Watch;
  detail::Life* life;
};

// Tells whether an object still lives, without knowing its type.
class Watch {
 public:
  Watch() = default;
  Watch(const Object* object) : life(object ? object->life : nullptr) { Hold(); }
  Watch(const Watch& other) : life(other.life) { Hold(); }
  Watch(Watch&& other) noexcept : life(std::exchange(other.life, nullptr)) {}
  Watch& operator=(Watch other) noexcept {
    std::swap(life, other.life);
    return *this;
  }
  ~Watch() {
    if (life && life->holders.fetch_sub(1, std::memory_order_acq_rel) == 1) delete life;
  }

  bool Set() const { return life; }
  bool Alive() const { return life && life->object.load(std::memory_order_relaxed); }
  Object* Get() const { return life ? life->object.load(std::memory_order_relaxed) : nullptr; }
  uint64_t Id() const { return life ? life->id : 0; }
  bool operator==(const Watch& other) const { return life == other.life; }

 private:
  void Hold() {
    if (life) life->holders.fetch_add(1, std::memory_order_relaxed);
  }
  detail::Life* life = nullptr;
};

// The only way to keep a node or component, also by an interface it has. It never keeps the object alive.
// False when it is empty or its object is gone; using it then throws MissingObject.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : watch(ObjectOf(object)), pointer(object) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other)
      : watch(other.watch), pointer(other.watch.Alive() ? static_cast<T*>(other.pointer) : nullptr) {}

  explicit operator bool() const { return watch.Alive(); }
  T* operator->() const { return Get(); }
  T& operator*() const { return *Get(); }
  T* Get() const {
    if (!watch.Alive()) detail::ThrowMissing(typeid(T), watch.Set());
    return pointer;
  }
  T* TryGet() const { return watch.Alive() ? pointer : nullptr; }   // for one call, never to keep

  // The same object as another type, or none.
  template <class U>
  Ref<U> As() const {
    return watch.Alive() ? Ref<U>(dynamic_cast<U*>(pointer)) : Ref<U>();
  }

  // For data that names an object before it exists: something stands in for it, which is no T.
  static Ref Standing(const Object& placeholder) {
    Ref ref;
    ref.watch = &placeholder;
    return ref;
  }
  Object* Target() const { return watch.Get(); }

  uint64_t Id() const { return watch.Id(); }   // stays when the object is gone, 0 when empty
  template <class U>
  bool operator==(const Ref<U>& other) const {
    return watch == other.watch;
  }
  bool operator==(std::nullptr_t) const { return !watch.Alive(); }
  template <class U>
  auto operator<=>(const Ref<U>& other) const {
    return Id() <=> other.Id();
  }

 private:
  template <class U>
  friend class Ref;

  static const Object* ObjectOf(T* object) {
    if constexpr (std::is_base_of_v<Object, T>)
      return object;
    else
      return dynamic_cast<const Object*>(object);
  }

  Watch watch;
  T* pointer = nullptr;
};

template <class T>
struct std::hash<Ref<T>> {
  size_t operator()(const Ref<T>& ref) const { return std::hash<uint64_t>()(ref.Id()); }
};

// Plain data with several owners: settings, catalogue entries, pictures. It lives as long as somebody holds it.
// False when there is none; using none throws MissingObject.
template <class T>
class Shared {
 public:
  using Type = T;

  Shared() = default;
  Shared(std::nullptr_t) {}
  Shared(std::shared_ptr<T> data) : data(std::move(data)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Shared(const Shared<U>& other) : data(other.data) {}

  explicit operator bool() const { return data != nullptr; }
  T* operator->() const { return Get(); }
  T& operator*() const { return *Get(); }
  T* Get() const {
    if (!data) detail::ThrowMissing(typeid(T), false);
    return data.get();
  }
  template <class U>
  Shared<U> As() const {
    return Shared<U>(std::dynamic_pointer_cast<U>(data));
  }
  const std::shared_ptr<T>& Pointer() const { return data; }

  template <class U>
  bool operator==(const Shared<U>& other) const {
    return data == other.data;
  }   // the same one, not an equal one
  bool operator==(std::nullptr_t) const { return !data; }
  template <class U>
  auto operator<=>(const Shared<U>& other) const {
    return data <=> other.data;
  }

 private:
  template <class U>
  friend class Shared;
  std::shared_ptr<T> data;
};

template <class T, class... Args>
Shared<T> New(Args&&... args) {
  if constexpr (std::is_constructible_v<T, Args...>)
    return std::make_shared<T>(std::forward<Args>(args)...);
  else
    return std::shared_ptr<T>(new T{std::forward<Args>(args)...});
}

template <class T>
struct std::hash<Shared<T>> {
  size_t operator()(const Shared<T>& shared) const { return std::hash<std::shared_ptr<T>>()(shared.Pointer()); }
};
