#pragma once

#include "engine/scene/node.h"

// References and event bindings as described fields. Part of component.h.

// A path from the template's root ("Panel/Title", "." for the node itself), or in the whole scene when it starts with "/".
template <class T>
struct DataFor<Ref<T>> {
  static void Read(Ref<T>& to, const std::string& text, ReadContext* context) {
    if (text.empty()) return void(to = nullptr);
    if (!context) throw DataError("a reference can only be read in a template");
    context->Reference(DataTypeOf<Ref<T>>::Get(), &to, text);
  }
  static void SetReference(Ref<T>& to, Object* object) {
    const auto* node = dynamic_cast<Node*>(object);
    if constexpr (!std::is_same_v<T, Node>)
      if (node) return void(to = node->Get<T>());
    to = dynamic_cast<T*>(object);
  }
  static void SetPlaceholder(Ref<T>& to, const Object& placeholder) { to = Ref<T>::Standing(placeholder); }
  static void Copy(Ref<T>& to, const Ref<T>& from, const CopyContext& context) {
    Object* const original = from.Target();
    Object* const twin = original ? context.Twin(original, DataTypeOf<Ref<T>>::Get(), &to) : nullptr;
    if (twin == original)
      to = from;
    else if (twin)
      to = dynamic_cast<T*>(twin);
  }
};

// One call that data asks for: "OnClickedOkButton", "Panel/Title.SetActive(false)", "/Home/StateHome.OnPlayClicked".
struct Binding {
  Ref<Object> target;               // a component, or a node; in templates also a link into the scene
  std::string type, operation;      // type: the component's class, where the text names one
  std::vector<std::string> texts;   // constant arguments as written
  std::vector<Value> constants;

  void Settle(Object& found);   // finds the operation there and reads the constants; throws DataError
  void Call(const std::vector<Value>& arguments) const;
  static std::vector<Binding> Parse(const std::string& text);
};

template <>
struct DataFor<Binding> {
  static void Read(Binding& to, const std::string& text, ReadContext* context);
  static void SetReference(Binding& to, Object* object) { to.Settle(*object); }
  static void SetPlaceholder(Binding& to, const Object& placeholder) { to.target = Ref<Object>::Standing(placeholder); }
  static void Copy(Binding& to, const Binding& from, const CopyContext& context);
};

// A signal that data can bind to operations. These are called first, in order; Clear and Set touch only listeners added by code.
template <class... Args>
class Event : public Signal<Args...> {
 public:
  void Raise(Args... args) const {
    if (!bindings.empty()) {
      const std::vector<Binding> now = bindings;
      const std::vector<Value> given = {Value(args)...};
      for (const Binding& b : now) Guard(b.target.TryGet(), b.operation.c_str(), [&] { b.Call(given); });
    }
    Signal<Args...>::Raise(args...);
  }
  // The first exception ends the raise and reaches the caller: for those who must know that it worked.
  void RaiseStrictly(Args... args) const {
    const std::vector<Binding> now = bindings;
    const std::vector<Value> given = {Value(args)...};
    for (const Binding& b : now) b.Call(given);
    Signal<Args...>::RaiseStrictly(args...);
  }
  bool HasAny() const { return !bindings.empty() || this->Count() > 0; }

 private:
  friend struct DataFor<Event>;
  std::vector<Binding> bindings;
};

template <class... Args>
struct DataFor<Event<Args...>> {
  static void Read(Event<Args...>& to, const std::string& text, ReadContext* context) {
    DataFor<std::vector<Binding>>::Read(to.bindings, text, context);
  }
  static void Copy(Event<Args...>& to, const Event<Args...>& from, const CopyContext& context) {
    DataFor<std::vector<Binding>>::Copy(to.bindings, from.bindings, context);
  }
};
