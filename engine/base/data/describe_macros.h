/*
 * Turns a DESCRIBE line into a TypeInfo and enters it in the register. The words inside become
 * calls chained onto a temporary TypeBuilder, which at the end converts to the static TypeInfo
 * that Description() returns. Members and methods are wrapped in functions on void*, so code that
 * reads, clones or calls them needn't know the class. A static Registration beside it calls
 * Description() at start-up.
 */
#pragma once

#include "engine/base/data/data_for_containers.h"

// What RECORD, DESCRIBE and the words inside them stand for. `describe.h` tells how to use them.

namespace detail {

// Takes the field's type out of a member pointer. For anything else there is no definition, so it
// fails to compile.
template <class T>
struct MemberOf;
template <class T, class C>
struct MemberOf<T C::*> {
  using Type = T;
};

// Arguments that weren't given are value-initialised: a method (int, std::string) given only 3 is
// called with 3 and "". The decay removes const and &, so that a parameter like `const
// std::string&` has a value to be stored in.
template <class A>
std::decay_t<A> Argument(const std::vector<Value>& given, size_t index) {
  std::decay_t<A> value{};
  if (index < given.size()) {
    if (given[index].Is<std::decay_t<A>>()) return given[index].Get<std::decay_t<A>>();
    DataTypeOf<std::decay_t<A>>::Get().Read(&value, given[index]);
  }
  return value;
}

// The chained methods are && and return the same builder, so a description is written as one
// expression on a temporary, and `info` is moved out at its end.
template <class T>
class TypeBuilder {
 public:
  TypeBuilder() {
    info.name = ::TypeName(typeid(T));
    info.type = &typeid(T);
    if constexpr (requires { T::OverriddenHooks(); }) info.hooks = T::OverriddenHooks();
    if constexpr (requires { typename T::DescribedBase; }) {
      using Base = typename T::DescribedBase;
      if constexpr (!std::is_void_v<Base>) {
        // Calling the base's Description() builds it first if need be, whatever the order of
        // static initialisation.
        info.base = &Base::Description();
        // The pointer goes through T* before Base*, as the base part may lie at another address
        // within the object. The void* must therefore point to the T itself.
        info.toBase = [](void* p) -> void* { return static_cast<Base*>(static_cast<T*>(p)); };
      }
    }
    // Objects are made with a plain new and reached from an Object*; other classes are made in a
    // shared_ptr. A class has at most one of the two creators, and neither without a default
    // constructor.
    if constexpr (std::is_base_of_v<Object, T>) {
      info.fromObject = [](Object* o) -> void* { return static_cast<T*>(o); };
      if constexpr (std::is_default_constructible_v<T>) info.createObject = []() -> Object* { return new T(); };
    } else if constexpr (std::is_default_constructible_v<T>) {
      info.createRecord = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
    }
  }

  // The member is a template argument, so the lambda captures nothing and can serve as a plain
  // function.
  template <auto member>
  TypeBuilder&& Field(const char* name, bool read = true, bool written = true) && {
    using Type = typename MemberOf<decltype(member)>::Type;
    info.fields.push_back({name, &DataTypeOf<Type>::Get(), [](void* p) -> void* { return &(static_cast<T*>(p)->*member); }, read, written});
    return std::move(*this);
  }
  template <class C, class R, class... A>
  TypeBuilder&& Operation(const char* name, R (C::*method)(A...)) && {
    OperationInfo operation{name, {&DataTypeOf<std::decay_t<A>>::Get()...}, [method](void* p, const std::vector<Value>& given) {
                              [&]<size_t... I>(std::index_sequence<I...>) { (static_cast<T*>(p)->*method)(Argument<A>(given, I)...); }
                              (std::index_sequence_for<A...>());
                            }};
    info.operations.push_back(std::move(operation));
    return std::move(*this);
  }
  template <class C>
  TypeBuilder&& Check(std::string (C::*check)()) && {
    info.checks.push_back([check](void* p) { return (static_cast<T*>(p)->*check)(); });
    return std::move(*this);
  }
  // Keeps the function, not its result, so two classes can need each other without their
  // Descriptions calling one another.
  TypeBuilder&& Need(const TypeInfo& (*other)()) && {
    info.needs.push_back(other);
    return std::move(*this);
  }
  TypeBuilder&& Interface() && {
    info.isInterface = true;
    return std::move(*this);
  }
  operator TypeInfo() && { return std::move(info); }

 private:
  TypeInfo info;
};

struct Registration {
  explicit Registration(const TypeInfo& (*describe)());
};

// `None` takes up the first argument, so RECORD can pass a base or nothing: BaseOf<void> gives
// void, BaseOf<void, Prize> gives Prize.
template <class None, class Base = None>
struct BaseOf {
  using Type = Base;
};

}   // namespace detail

// RECORD(Prize), or RECORD(BigPrize, Prize) when the base class has described fields of its own.
#define RECORD(Class, ...)                                                     \
  using DescribedBase = detail::BaseOf<void __VA_OPT__(, ) __VA_ARGS__>::Type; \
  static const TypeInfo& Description();

// The TypeInfo is a static in the function: built once, at the first call, at a fixed address that
// the register and derived classes can keep. `Self` lets the words inside name the class without
// being given it. __COUNTER__ keeps the registrations of several classes in one file apart.
#define DESCRIBE(Class, ...)                                              \
  const TypeInfo& Class::Description() {                                  \
    using Self = Class;                                                   \
    static const TypeInfo info = detail::TypeBuilder<Self>() __VA_ARGS__; \
    return info;                                                          \
  }                                                                       \
  [[maybe_unused]] static const detail::Registration DESCRIBE_JOIN(registration, __COUNTER__)(&Class::Description);

// Two steps, because ## alone would paste the word __COUNTER__ rather than its number.
#define DESCRIBE_JOIN_NOW(a, b) a##b
#define DESCRIBE_JOIN(a, b) DESCRIBE_JOIN_NOW(a, b)

// FIELDS(code, quantity) becomes .Field<&Self::code>("code") .Field<&Self::quantity>("quantity").
#define FIELDS(...) DESCRIBE_EACH(DESCRIBE_FIELD, __VA_ARGS__)
#define FIELDS_NOT_STORED(...) DESCRIBE_EACH(DESCRIBE_FIELD_NOT_STORED, __VA_ARGS__)
#define FIELDS_ONLY_WRITTEN(...) DESCRIBE_EACH(DESCRIBE_FIELD_ONLY_WRITTEN, __VA_ARGS__)
#define FIELD_NAMED(name, member) .Field<&Self::member>(name)
#define OPERATIONS(...) DESCRIBE_EACH(DESCRIBE_OPERATION, __VA_ARGS__)
#define CHECK(method) .Check(&Self::method)
#define NEEDS(...) DESCRIBE_EACH(DESCRIBE_NEED, __VA_ARGS__)
#define INTERFACE .Interface()

#define DESCRIBE_FIELD(member) .Field<&Self::member>(#member)
// The two flags are `read` and `written` of Field; ReadElement and CopyRecord don't look at them.
#define DESCRIBE_FIELD_NOT_STORED(member) .Field<&Self::member>(#member, false, false)
#define DESCRIBE_FIELD_ONLY_WRITTEN(member) .Field<&Self::member>(#member, false, true)
#define DESCRIBE_OPERATION(method) .Operation(#method, &Self::method)
#define DESCRIBE_NEED(Class) .Need(&Class::Description)

// Applies a macro to each argument; up to 256 of them.
#define DESCRIBE_AGAIN4(...) DESCRIBE_AGAIN3(DESCRIBE_AGAIN3(DESCRIBE_AGAIN3(DESCRIBE_AGAIN3(__VA_ARGS__))))
#define DESCRIBE_AGAIN3(...) DESCRIBE_AGAIN2(DESCRIBE_AGAIN2(DESCRIBE_AGAIN2(DESCRIBE_AGAIN2(__VA_ARGS__))))
#define DESCRIBE_AGAIN2(...) DESCRIBE_AGAIN1(DESCRIBE_AGAIN1(DESCRIBE_AGAIN1(DESCRIBE_AGAIN1(__VA_ARGS__))))
#define DESCRIBE_AGAIN1(...) __VA_ARGS__
#define DESCRIBE_EACH(macro, ...) __VA_OPT__(DESCRIBE_AGAIN4(DESCRIBE_EACH_STEP(macro, __VA_ARGS__)))
// A macro isn't expanded inside itself, so the step for the remaining arguments is left as
// DESCRIBE_EACH_NEXT, with its parentheses held back by DESCRIBE_PARENS. A rescan by
// DESCRIBE_AGAIN1 to 4 joins them and takes one more argument: (a, b) gives macro(a), then
// macro(b).
#define DESCRIBE_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(DESCRIBE_EACH_NEXT DESCRIBE_PARENS(macro, __VA_ARGS__))
#define DESCRIBE_EACH_NEXT() DESCRIBE_EACH_STEP
#define DESCRIBE_PARENS ()
