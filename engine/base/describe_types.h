/*
 * Lets code that holds only a void pointer read, write and copy a field of a C++ type. DataFor<T>
 * has the conversions of one type, and DataTypeOf<T> puts them behind the virtual DataType
 * interface. TypeBuilder stores pointers to those wrappers in a TypeInfo, next to a function that
 * finds the field in its object; DESCRIBE expands to a chain of its calls. Text that cannot be
 * converted ends in NotA, while a Value of an unsuitable kind mostly leaves the target as it was.
 */
#pragma once

// How each C++ type of a described field is read, written and copied. Part of describe.h.

template <class T>
struct DataFor;   // Read(T&, text, context), Read(T&, Value), Write(const T&); Copy where = does not do

template <class T>
class DataTypeOf final : public DataType {
 public:
  // One instance for each T, made at the first call. TypeInfo fields and operations keep its
  // address, so it has to be a static and not a temporary.
  static const DataType& Get() {
    static const DataTypeOf type;
    return type;
  }
  void Read(void* to, const std::string& text, ReadContext* context) const override { DataFor<T>::Read(As(to), text, context); }
  // The requires test asks at compile time whether DataFor<T> has this conversion. Without one the
  // call does nothing and the target keeps its value.
  void Read(void* to, const Value& json) const override {
    if constexpr (requires { DataFor<T>::Read(As(to), json); }) DataFor<T>::Read(As(to), json);
  }
  Value Write(const void* from) const override {
    if constexpr (requires { DataFor<T>::Write(*static_cast<const T*>(from)); })
      return DataFor<T>::Write(*static_cast<const T*>(from));
    else
      return {};
  }
  // The context is null here, so a text reader that uses its context must cope with not having
  // one.
  Value ReadValue(const std::string& text) const override {
    T value{};
    DataFor<T>::Read(value, text, nullptr);
    return value;
  }
  // The test names As(to) twice only to see whether such a call compiles; nothing in it runs.
  // Types without a Copy of their own are assigned.
  void Copy(void* to, const void* from, const CopyContext& context) const override {
    if constexpr (requires { DataFor<T>::Copy(As(to), As(to), context); })
      DataFor<T>::Copy(As(to), *static_cast<const T*>(from), context);
    else
      As(to) = *static_cast<const T*>(from);
  }
  // True for records, for Shared pointers to records and for lists of either, because their
  // DataFor has a ReadElement that accepts these arguments.
  bool TakesElements() const override {
    return requires(T & t, const Element& e, ReadContext* c) { DataFor<T>::ReadElement(t, e, c); };
  }
  void Read(void* to, const Element& element, ReadContext* context) const override {
    if constexpr (requires { DataFor<T>::ReadElement(As(to), element, context); }) DataFor<T>::ReadElement(As(to), element, context);
  }
  void MakeRoom(void* to, size_t elements) const override {
    if constexpr (requires { DataFor<T>::MakeRoom(As(to), elements); }) DataFor<T>::MakeRoom(As(to), elements);
  }
  void SetReference(void* to, Object* object) const override {
    if constexpr (requires { DataFor<T>::SetReference(As(to), object); }) DataFor<T>::SetReference(As(to), object);
  }
  void SetPlaceholder(void* to, const Object& placeholder) const override {
    if constexpr (requires { DataFor<T>::SetPlaceholder(As(to), placeholder); }) DataFor<T>::SetPlaceholder(As(to), placeholder);
  }

 private:
  // Nothing checks this cast: the pointer must be to a living T, not to a base or a derived class
  // at another address.
  static T& As(void* data) { return *static_cast<T*>(data); }
};

namespace detail {

// Being noreturn lets callers go on without a fallback, as Required does when it dereferences
// right after the test.
[[noreturn]] void NotA(std::string_view text, std::string_view wanted);
// DataOfFloats copies the result straight over a vector of `most` floats, so there must never be
// more numbers than that.
std::vector<float> ReadNumbers(const std::string& text, size_t least, size_t most);
std::vector<std::string> SplitEntries(const std::string& text);   // "" has none

template <class T>
T Required(std::optional<T> value, const std::string& text, const char* wanted) {
  if (!value) NotA(text, wanted);
  return *value;
}

}   // namespace detail

template <>
struct DataFor<bool> {
  static void Read(bool& to, const std::string& text, ReadContext*);
  // Any number other than 0 counts as true, 0.5 included. A value that is neither bool nor number
  // keeps the old one.
  static void Read(bool& to, const Value& v) { to = v.Is<bool>() ? v.Get<bool>() : v.IsNumber() ? v.Number() != 0 : to; }
  static Value Write(bool from) { return from; }
};

template <class T>
requires std::is_arithmetic_v<T>
struct DataFor<T> {
  // Narrows a number to T, or gives nothing when it does not fit: 300 has no place in a uint8_t.
  // `exact` goes first because a double cannot hold every 64-bit integer. Without it the double is
  // cut toward zero, 3.7 to 3; the 9e18 limit keeps that cast inside int64_t and also stops NaN,
  // which fails the comparison.
  static std::optional<T> Whole(double number, std::optional<int64_t> exact) {
    if (!exact && std::abs(number) < 9e18) exact = static_cast<int64_t>(number);
    return exact && std::in_range<T>(*exact) ? std::optional(static_cast<T>(*exact)) : std::nullopt;
  }
  // For whole numbers the 0 is never looked at, since `exact` is always given. Two different
  // failures are reported: "abc" is not a whole number, while 40000 for an int16_t is one of the
  // wrong size.
  static void Read(T& to, const std::string& text, ReadContext*) {
    if constexpr (std::is_floating_point_v<T>)
      to = static_cast<T>(detail::Required(ParseDouble(text), text, "a number"));
    else
      to = detail::Required(Whole(0, detail::Required(ParseLong(text), text, "a whole number")), text, "a number of this size");
  }
  static void Read(T& to, const Value& v) {   // one that does not fit changes nothing
    if constexpr (std::is_floating_point_v<T>) {
      if (v.IsNumber()) to = static_cast<T>(v.Number());
    } else if (v.IsNumber()) {
      // A Value holding an int64_t passes it on unrounded; other numbers go by way of double.
      to = Whole(v.Number(), v.Is<int64_t>() ? std::optional(v.Get<int64_t>()) : std::nullopt).value_or(to);
    }
  }
  // Integers wider than four bytes go out as int64_t and all others as int.
  static Value Write(T from) {
    if constexpr (std::is_floating_point_v<T>)
      return from;
    else
      return static_cast<std::conditional_t<(sizeof(T) > 4), int64_t, int>>(from);
  }
};

template <>
struct DataFor<std::string> {
  static void Read(std::string& to, const std::string& text, ReadContext*) { to = text; }
  // None empties the string, and numbers and bools become their text. A list or a map leaves it
  // alone.
  static void Read(std::string& to, const Value& v) {
    if (v.IsNone())
      to.clear();
    else if (v.Is<std::string>() || v.IsNumber() || v.Is<bool>())
      to = v.Text();
  }
  static Value Write(const std::string& from) { return from; }
};

template <NamedEnum T>
struct DataFor<T> {
  static void Read(T& to, const std::string& text, ReadContext*) {
    const auto value = ParseEnum<T>(text);
    if (!value) detail::NotA(text, "one of " + Join(TableOfEnum(T()).Names(), ", "));
    to = *value;
  }
  // A number is cut to a whole one and must fit an int, so 2.9 selects the enumerator with value
  // 2. Names match in any letter case. Whatever does not fit or is not known keeps the old value.
  static void Read(T& to, const Value& v) {
    if (v.IsNumber())
      to = static_cast<T>(DataFor<int>::Whole(v.Number(), std::nullopt).value_or(static_cast<int>(to)));
    else if (v.Is<std::string>())
      to = ParseEnum<T>(v.Text(), LetterCase::Ignored).value_or(to);
  }
  // Goes out as the number, not the name, so renumbering the enumerators changes what stored
  // values mean.
  static Value Write(T from) { return static_cast<int>(from); }
};

namespace detail {
// T must consist of exactly N floats in the order x, y, z, w, because all access goes through a
// float pointer to its start.
template <class T, size_t N, size_t Least>
struct DataOfFloats {   // Vec2, Vec3, Vec4: numbers with blanks between; fewer leave the rest at 0
  static void Read(T& to, const std::string& text, ReadContext*) {
    // Cleared first so that numbers left out become 0: "3 4" read into a Vec3 gives 3, 4, 0.
    to = T();
    const auto numbers = ReadNumbers(text, Least, N);
    std::copy(numbers.begin(), numbers.end(), reinterpret_cast<float*>(&to));
  }
  // Unlike text, this changes only the named parts: {"y": 5} read into 1, 2, 3 gives 1, 5, 3.
  static void Read(T& to, const Value& v) {
    static constexpr const char* kNames[] = {"x", "y", "z", "w"};
    for (size_t i = 0; i < N; i++)
      if (v[kNames[i]].IsNumber()) reinterpret_cast<float*>(&to)[i] = static_cast<float>(v[kNames[i]].Number());
  }
  static Value Write(const T& from) {
    static constexpr const char* kNames[] = {"x", "y", "z", "w"};
    ValueMap map;
    for (size_t i = 0; i < N; i++) map.Set(kNames[i], reinterpret_cast<const float*>(&from)[i]);
    return map;
  }
};
}   // namespace detail
// The arguments after the type are the number of floats and the least a text must give: Vec3 takes
// two or three, Vec4 exactly four.
template <>
struct DataFor<Vec2> : detail::DataOfFloats<Vec2, 2, 2> {};
template <>
struct DataFor<Vec3> : detail::DataOfFloats<Vec3, 3, 2> {};
template <>
struct DataFor<Vec4> : detail::DataOfFloats<Vec4, 4, 4> {};

// There is no conversion from or to a Value here, so DataTypeOf<Quat> ignores a Value on reading
// and writes an empty one.
template <>
struct DataFor<Quat> {   // three angles
  static void Read(Quat& to, const std::string& text, ReadContext* context);
};

template <>
struct DataFor<Colour> {   // "#RRGGBB" or "#RRGGBBAA"
  static void Read(Colour& to, const std::string& text, ReadContext*);
  static void Read(Colour& to, const Value& v);
  static Value Write(const Colour& from);
};
std::optional<Colour> ParseColour(std::string_view text);

template <>
struct DataFor<DateTime> {
  static void Read(DateTime& to, const std::string& text, ReadContext*);
  static void Read(DateTime& to, const Value& v);
  static Value Write(DateTime from) { return from; }
};

template <>
struct DataFor<Value> {
  static void Read(Value& to, const std::string& text, ReadContext*) { to = text; }
  static void Read(Value& to, const Value& v) { to = v; }
  static Value Write(const Value& from) { return from; }
};

// A record held by value. Its fields cannot fit in one attribute, so text is always refused and
// the data has to come from an element or a ValueMap.
template <Described T>
struct DataFor<T> {
  static void Read(T&, const std::string& text, ReadContext*) { detail::NotA(text, "a record: write it as an element named after the field"); }
  static void ReadElement(T& to, const Element& element, ReadContext* context) { ::ReadElement(T::Description(), &to, element, context); }
  static void Read(T& to, const Value& v) {
    if (v.Is<ValueMap>()) ReadRecord(T::Description(), &to, v.Get<ValueMap>());
  }
  static Value Write(const T& from) { return WriteRecord(T::Description(), &from); }
  static void Copy(T& to, const T& from, const CopyContext& context) {
    // The assignment brings all members across, undescribed ones too. CopyRecord comes second, or
    // the assignment would overwrite its work.
    to = from;
    CopyRecord(T::Description(), &to, &from, context);
  }
};

// Data with several owners, or none. As an attribute it is the path of an asset; a record can also stand in place, as an
// element, and may be of a derived class: <effect type="SparkEffect" .../>.
template <class T>
struct DataFor<Shared<T>> {
  // Tells the loader which description the asset should have, or null when T is not a described
  // type.
  static const TypeInfo* Known() {
    if constexpr (Described<T>)
      return &T::Description();
    else
      return nullptr;
  }
  // Empty text means no asset. Any other text needs the loadAsset hook to be set, otherwise it
  // ends in NotA. The static cast checks nothing, so the loader must return an object that really
  // is a T.
  static void Read(Shared<T>& to, const std::string& text, ReadContext*) {
    if (text.empty()) return void(to = nullptr);
    to = std::static_pointer_cast<T>(detail::loadAsset ? detail::loadAsset(text, typeid(T), Known()) : nullptr);
    if (!to) detail::NotA(text, "the path of a " + TypeName(typeid(T)));
  }
  // Makes the record that "type" names, or a T without it. The fields are read at the address of
  // the derived record; only then does the loop walk up base by base, since each base part may lie
  // at another address. The resulting pointer shares ownership with `made`, so the record is
  // destroyed as the type it was created with.
  static void ReadElement(Shared<T>& to, const Element& element, ReadContext* context) requires Described<T> {
    const std::string* named = element.Find("type");
    const TypeInfo& type = named ? TypeInfo::Get(*named) : T::Description();
    if (!type.createRecord || !type.Is(T::Description())) throw DataError(type.name + " is no " + T::Description().name + " that can be made");
    const std::shared_ptr<void> made = type.createRecord();
    ::ReadElement(type, made.get(), element, context);
    void* at = made.get();
    for (const TypeInfo* step = &type; step != &T::Description(); step = step->base) at = step->toBase(at);
    to = std::shared_ptr<T>(made, static_cast<T*>(at));
  }
  // None drops the record. A map is read into the record already there, so its other owners see
  // the change too; a new one is made only when there is none and T can be default constructed.
  static void Read(Shared<T>& to, const Value& v) requires Described<T> {
    if (v.IsNone()) to = nullptr;
    if (!v.Is<ValueMap>()) return;
    if constexpr (std::is_default_constructible_v<T>)
      if (!to) to = New<T>();
    if (to) ReadRecord(T::Description(), to.Get(), v.Get<ValueMap>());
  }
  // T's own description is used even if the record is of a derived class.
  static Value Write(const Shared<T>& from) requires Described<T> { return from ? WriteRecord(T::Description(), from.Get()) : Value(); }
};

namespace detail {

// std::vector and List: entries with ";" between, or one element for each.
template <class L, class T>
struct DataOfList {
  static void Read(L& to, const std::string& text, ReadContext* context) {
    const auto entries = SplitEntries(text);
    std::vector<T>& all = Fresh(to);
    all.resize(entries.size());   // all of them first: references are filled in later, in place
    for (size_t i = 0; i < entries.size(); i++) {
      // A std::vector<bool> packs its entries into bits and gives no bool&, so the entry is read
      // into a local first.
      if constexpr (std::is_same_v<T, bool>) {
        bool entry = false;
        DataFor<bool>::Read(entry, entries[i], context);
        all[i] = entry;
      } else {
        DataFor<T>::Read(all[i], entries[i], context);
      }
    }
  }
  // To be called before the ReadElement calls: those append, and growing later would move entries
  // already read. The count comes on top of what is there, so 3 entries and 4 elements need room
  // for 7.
  static void MakeRoom(L& to, size_t elements) {
    std::vector<T>& all = Entries(to);
    if (all.capacity() < all.size() + elements) all.reserve(all.size() + elements);
  }
  // Exists only if T itself can be read from an element; DataTypeOf::TakesElements looks for
  // exactly this. It appends and does not clear the list.
  static void ReadElement(L& to, const Element& element, ReadContext* context) requires requires(T& t) {
    DataFor<T>::ReadElement(t, element, context);
  }
  { DataFor<T>::ReadElement(Entries(to).emplace_back(), element, context); }
  static void Read(L& to, const Value& v) {
    // None makes a List null but leaves a vector as it is. The inner test repeats the condition
    // because L(nullptr) would not compile for a vector.
    if (v.IsNone() && std::is_constructible_v<L, std::nullptr_t>) {
      if constexpr (std::is_constructible_v<L, std::nullptr_t>) to = L(nullptr);
    } else if (v.Is<ValueList>()) {
      std::vector<T>& all = Fresh(to);
      for (const Value& entry : v.Get<ValueList>()) {
        // Each entry starts from a fresh T, so one of an unsuitable kind still takes its place:
        // [1, "x", 3] read as ints gives 1, 0, 3.
        T item{};
        DataTypeOf<T>::Get().Read(&item, entry);
        all.push_back(std::move(item));
      }
    }
  }
  static Value Write(const L& from) {
    if constexpr (std::is_constructible_v<L, std::nullptr_t>)
      if (!from) return {};
    ValueList list;
    // For bool the reference binds to a temporary made from the packed bit, which gives Write a
    // real bool to point at.
    for (const T& entry : Entries(from)) list.Add(DataTypeOf<T>::Get().Write(&entry));
    return list;
  }
  // Builds new entries one by one so that the context reaches each of them. `to` and `from` must
  // be different lists, because `to` is emptied first.
  static void Copy(L& to, const L& from, const CopyContext& context) {
    if constexpr (std::is_constructible_v<L, std::nullptr_t>)
      if (!from) return void(to = L(nullptr));
    std::vector<T>& all = Fresh(to);
    all.resize(Entries(from).size());
    if constexpr (std::is_same_v<T, bool>)
      all = Entries(from);
    else
      for (size_t i = 0; i < all.size(); i++) DataTypeOf<T>::Get().Copy(&all[i], &Entries(from)[i], context);
  }

 private:
  // Serves both reading and writing, hence the mutable result from a const list. Write and Copy
  // must not change the entries of their source through it.
  static std::vector<T>& Entries(const L& list) {
    if constexpr (std::is_same_v<L, std::vector<T>>)
      return const_cast<std::vector<T>&>(list);
    else
      return list.All();
  }
  // Assigns a new container instead of clearing the old one, so a List that was null has entries
  // to fill.
  static std::vector<T>& Fresh(L& list) {
    list = L();
    return Entries(list);
  }
};

}   // namespace detail
template <class T>
struct DataFor<std::vector<T>> : detail::DataOfList<std::vector<T>, T> {};
template <class T>
struct DataFor<List<T>> : detail::DataOfList<List<T>, T> {};

// "key=value;key=value", a JSON object.
template <class K, class V>
struct DataFor<Map<K, V>> {
  static void Read(Map<K, V>& to, const std::string& text, ReadContext* context) {
    to = Map<K, V>();
    for (const std::string& entry : detail::SplitEntries(text)) {
      // Only the first '=' separates, so "a=b=c" is the key "a" with the value "b=c".
      const size_t at = entry.find('=');
      if (at == std::string::npos) detail::NotA(entry, "'key=value'");
      K key{};
      DataFor<K>::Read(key, entry.substr(0, at), context);
      DataFor<V>::Read(to[key], entry.substr(at + 1), nullptr);
    }
  }
  static void Read(Map<K, V>& to, const Value& v) {
    // Anything but a map, None included, leaves the old contents; a map replaces them as a whole.
    if (!v.Is<ValueMap>()) return;
    to = Map<K, V>();
    for (const auto& [name, value] : v.Get<ValueMap>()) {
      K key{};
      // Names in a ValueMap are text, so the key goes through the text reader. A bad key is
      // therefore an error, even where a bad value would be ignored.
      DataFor<K>::Read(key, name, nullptr);
      DataTypeOf<V>::Get().Read(&to[key], value);
    }
  }
  static Value Write(const Map<K, V>& from) {
    if (!from) return {};
    ValueMap map;
    // Keys have to become text: an int key 5 goes out as "5", which the text reader turns back
    // into 5.
    for (const auto& [key, value] : from) map.Set(DataFor<K>::Write(key).Text(), DataTypeOf<V>::Get().Write(&value));
    return map;
  }
  static void Copy(Map<K, V>& to, const Map<K, V>& from, const CopyContext&) { to = from ? from.Copy() : from; }
};

// ---------------------------------------------------------------- DESCRIBE

namespace detail {

// Takes the field's type out of a pointer to member: from `int Prize::*` it gets int.
template <class T>
struct MemberOf;
template <class T, class C>
struct MemberOf<T C::*> {
  using Type = T;
};

// Gives parameter `index` of an operation. A missing argument becomes a default value, one of the
// exact type is taken as it is, and others go through the reader, so 2.0 for an int arrives as 2.
template <class A>
std::decay_t<A> Argument(const std::vector<Value>& given, size_t index) {
  std::decay_t<A> value{};
  if (index < given.size()) {
    if (given[index].Is<std::decay_t<A>>()) return given[index].Get<std::decay_t<A>>();
    DataTypeOf<std::decay_t<A>>::Get().Read(&value, given[index]);
  }
  return value;
}

// Collects the TypeInfo of T. The constructor fills in what follows from T itself, and the chained
// calls add what DESCRIBE names. They work only on a temporary, which the conversion at the end of
// the chain empties into the result.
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
        // Calling Base::Description() here completes the base's info before this one. The address
        // stays good because that info is a static.
        info.base = &Base::Description();
        // The pointer must become a T* again before it becomes a Base*, as the base part need not
        // be at the start of T.
        info.toBase = [](void* p) -> void* { return static_cast<Base*>(static_cast<T*>(p)); };
      }
    }
    if constexpr (std::is_base_of_v<Object, T>) {
      // Field functions expect the address of the T, which may differ from that of its Object
      // part. The object must really be a T.
      info.fromObject = [](Object* o) -> void* { return static_cast<T*>(o); };
      // Returned as a bare pointer, so the caller takes ownership. For a T without a default
      // constructor nothing is set.
      if constexpr (std::is_default_constructible_v<T>) info.createObject = []() -> Object* { return new T(); };
    } else if constexpr (std::is_default_constructible_v<T>) {
      // The shared_ptr<void> still destroys a T, because make_shared knew the type.
      info.createRecord = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
    }
  }

  template <auto member>
  TypeBuilder&& Field(const char* name, bool read = true, bool written = true) && {
    using Type = typename MemberOf<decltype(member)>::Type;
    // `member` is a template argument, so the lambda needs no capture.
    info.fields.push_back({name, &DataTypeOf<Type>::Get(), [](void* p) -> void* { return &(static_cast<T*>(p)->*member); }, read, written});
    return std::move(*this);
  }
  template <class C, class R, class... A>
  TypeBuilder&& Operation(const char* name, R (C::*method)(A...)) && {
    // Parameter types lose const and reference, so a `const std::string&` is read as a
    // std::string. The index sequence pairs each parameter with its position: for (int, float),
    // Argument<int> takes given[0] and Argument<float> given[1]. Whatever the method returns is
    // dropped.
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
  // Keeps the function and does not call it, so two types can need each other without their
  // descriptions waiting on one another.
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

// Exists for its constructor: each DESCRIBE makes a static one, which hands over the Description
// function during static initialisation.
struct Registration {
  explicit Registration(const TypeInfo& (*describe)());
};

// Lets RECORD leave out the base: BaseOf<void> gives void, BaseOf<void, Prize> gives Prize.
template <class None, class Base = None>
struct BaseOf {
  using Type = Base;
};

}   // namespace detail

// RECORD(Prize), or RECORD(BigPrize, Prize) when the base class has described fields of its own.
#define RECORD(Class, ...)                                                     \
  using DescribedBase = detail::BaseOf<void __VA_OPT__(, ) __VA_ARGS__>::Type; \
  static const TypeInfo& Description();

// The info is built at the first call, so descriptions can refer to each other whatever order the
// source files are initialised in. Self gives the field macros one name for the class, and
// __COUNTER__ keeps the registrations in a file apart.
#define DESCRIBE(Class, ...)                                              \
  const TypeInfo& Class::Description() {                                  \
    using Self = Class;                                                   \
    static const TypeInfo info = detail::TypeBuilder<Self>() __VA_ARGS__; \
    return info;                                                          \
  }                                                                       \
  [[maybe_unused]] static const detail::Registration DESCRIBE_JOIN(registration, __COUNTER__)(&Class::Description);

// Two steps are needed: ## does not expand its operands, so __COUNTER__ must become a number
// before the names are joined.
#define DESCRIBE_JOIN_NOW(a, b) a##b
#define DESCRIBE_JOIN(a, b) DESCRIBE_JOIN_NOW(a, b)

// The FIELDS forms differ only in the read and written flags: both, neither, or written alone.
#define FIELDS(...) DESCRIBE_EACH(DESCRIBE_FIELD, __VA_ARGS__)
#define FIELDS_NOT_STORED(...) DESCRIBE_EACH(DESCRIBE_FIELD_NOT_STORED, __VA_ARGS__)
#define FIELDS_ONLY_WRITTEN(...) DESCRIBE_EACH(DESCRIBE_FIELD_ONLY_WRITTEN, __VA_ARGS__)
// For a name in the data that differs from the member's, which also lets the member be renamed
// without touching the data.
#define FIELD_NAMED(name, member) .Field<&Self::member>(name)
#define OPERATIONS(...) DESCRIBE_EACH(DESCRIBE_OPERATION, __VA_ARGS__)
#define CHECK(method) .Check(&Self::method)
#define NEEDS(...) DESCRIBE_EACH(DESCRIBE_NEED, __VA_ARGS__)
#define INTERFACE .Interface()

#define DESCRIBE_FIELD(member) .Field<&Self::member>(#member)
#define DESCRIBE_FIELD_NOT_STORED(member) .Field<&Self::member>(#member, false, false)
#define DESCRIBE_FIELD_ONLY_WRITTEN(member) .Field<&Self::member>(#member, false, true)
#define DESCRIBE_OPERATION(method) .Operation(#method, &Self::method)
#define DESCRIBE_NEED(Class) .Need(&Class::Description)

// Applies a macro to each argument; up to 256 of them.
#define DESCRIBE_AGAIN4(...) DESCRIBE_AGAIN3(DESCRIBE_AGAIN3(DESCRIBE_AGAIN3(DESCRIBE_AGAIN3(__VA_ARGS__))))
#define DESCRIBE_AGAIN3(...) DESCRIBE_AGAIN2(DESCRIBE_AGAIN2(DESCRIBE_AGAIN2(DESCRIBE_AGAIN2(__VA_ARGS__))))
#define DESCRIBE_AGAIN2(...) DESCRIBE_AGAIN1(DESCRIBE_AGAIN1(DESCRIBE_AGAIN1(DESCRIBE_AGAIN1(__VA_ARGS__))))
// Passing the arguments through makes the preprocessor scan them again, and each scan can carry
// out one more step of DESCRIBE_EACH.
#define DESCRIBE_AGAIN1(...) __VA_ARGS__
// With no arguments after the macro this expands to nothing at all.
#define DESCRIBE_EACH(macro, ...) __VA_OPT__(DESCRIBE_AGAIN4(DESCRIBE_EACH_STEP(macro, __VA_ARGS__)))
// Handles one argument and leaves the call for the rest unfinished. A macro is not expanded inside
// itself, so DESCRIBE_PARENS holds back the parentheses until a later scan. FIELDS(a, b) becomes
// .Field<&Self::a>("a") .Field<&Self::b>("b").
#define DESCRIBE_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(DESCRIBE_EACH_NEXT DESCRIBE_PARENS(macro, __VA_ARGS__))
#define DESCRIBE_EACH_NEXT() DESCRIBE_EACH_STEP
#define DESCRIBE_PARENS ()
