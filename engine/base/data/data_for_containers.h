/*
 * Turns composite fields into and out of data: described records, shared pointers, vectors and
 * Lists, and Maps. The specialisations of DataFor take attribute text, template elements, JSON
 * Values and cloning, and hand the entries on to the DataFor or DataTypeOf of their own type, so
 * nested data is handled by recursion. Text that doesn't fit throws a DataError through NotA,
 * while a JSON value of the wrong kind leaves the target as it was.
 */
#pragma once

#include "engine/base/data/data_for.h"

// Records, things with several owners, lists and maps as described fields.

template <Described T>
struct DataFor<T> {
  static void Read(T&, const std::string& text, ReadContext*) { detail::NotA(text, "a record: write it as an element named after the field"); }
  static void ReadElement(T& to, const Element& element, ReadContext* context) { ::ReadElement(T::Description(), &to, element, context); }
  static void Read(T& to, const Value& v) {
    if (v.Is<ValueMap>()) ReadRecord(T::Description(), &to, v.Get<ValueMap>());
  }
  static Value Write(const T& from) { return WriteRecord(T::Description(), &from); }
  // The assignment brings over members that aren't described; CopyRecord then redoes the described
  // fields with their own Copy and the context. The order matters: assigning last would undo that
  // work.
  static void Copy(T& to, const T& from, const CopyContext& context) {
    to = from;
    CopyRecord(T::Description(), &to, &from, context);
  }
};

// Data with several owners, or none. As an attribute it is the path of an asset; a record can also stand in place, as an
// element, and may be of a derived class: <effect type="SparkEffect" .../>.
template <class T>
struct DataFor<Shared<T>> {
  static const TypeInfo* Known() {
    if constexpr (Described<T>)
      return &T::Description();
    else
      return nullptr;
  }
  // `to` is already null when NotA throws for a path that gave no asset. Having no loadAsset
  // function counts as no asset.
  static void Read(Shared<T>& to, const std::string& text, ReadContext*) {
    if (text.empty()) return void(to = nullptr);
    to = std::static_pointer_cast<T>(detail::loadAsset ? detail::loadAsset(text, typeid(T), Known()) : nullptr);
    if (!to) detail::NotA(text, "the path of a " + TypeName(typeid(T)));
  }
  // The record is made and filled first and assigned last, so an error leaves `to` as it was.
  // createRecord is null for classes derived from Object and for those without a default
  // constructor, so these are refused. The loop moves the pointer one base at a time from the made
  // class to T, and the result shares ownership with `made`, which still deletes the object as its
  // real class.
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
  // An existing object is updated in place, so its other owners see the change. A new one is made
  // only when there is none and T has a default constructor; otherwise a null pointer stays null.
  static void Read(Shared<T>& to, const Value& v) requires Described<T> {
    if (v.IsNone()) to = nullptr;
    if (!v.Is<ValueMap>()) return;
    if constexpr (std::is_default_constructible_v<T>)
      if (!to) to = New<T>();
    if (to) ReadRecord(T::Description(), to.Get(), v.Get<ValueMap>());
  }
  // Goes by T's description, so fields that only a derived class has aren't written.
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
      // std::vector<bool> has no bool to refer to, so the entry is read into a local and then
      // assigned.
      if constexpr (std::is_same_v<T, bool>) {
        bool entry = false;
        DataFor<bool>::Read(entry, entries[i], context);
        all[i] = entry;
      } else {
        DataFor<T>::Read(all[i], entries[i], context);
      }
    }
  }
  // Keeps entries from moving while sibling elements are appended, as references into them may
  // still have to be filled in. With three siblings of one name the first call reserves 3; at the
  // second, size 1 plus the 2 remaining still fits, so nothing is reallocated.
  static void MakeRoom(L& to, size_t elements) {
    std::vector<T>& all = Entries(to);
    if (all.capacity() < all.size() + elements) all.reserve(all.size() + elements);
  }
  // Appends to what the list already holds, unlike the text and JSON readers, which start afresh.
  static void ReadElement(L& to, const Element& element, ReadContext* context) requires requires(T& t) {
    DataFor<T>::ReadElement(t, element, context);
  }
  { DataFor<T>::ReadElement(Entries(to).emplace_back(), element, context); }
  static void Read(L& to, const Value& v) {
    if (v.IsNone() && std::is_constructible_v<L, std::nullptr_t>) {
      // Tested again at compile time because this line wouldn't compile for a std::vector, which a
      // JSON null leaves unchanged.
      if constexpr (std::is_constructible_v<L, std::nullptr_t>) to = L(nullptr);
    } else if (v.Is<ValueList>()) {
      std::vector<T>& all = Fresh(to);
      for (const Value& entry : v.Get<ValueList>()) {
        // A new item for each entry: members missing in the JSON get T's defaults, not what the
        // old list had at this place.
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
    for (const T& entry : Entries(from)) list.Add(DataTypeOf<T>::Get().Write(&entry));
    return list;
  }
  static void Copy(L& to, const L& from, const CopyContext& context) {
    if constexpr (std::is_constructible_v<L, std::nullptr_t>)
      if (!from) return void(to = L(nullptr));
    std::vector<T>& all = Fresh(to);
    // Sized before any entry is copied, so the addresses given to Copy stay valid.
    all.resize(Entries(from).size());
    if constexpr (std::is_same_v<T, bool>)
      all = Entries(from);
    else
      for (size_t i = 0; i < all.size(); i++) DataTypeOf<T>::Get().Copy(&all[i], &Entries(from)[i], context);
  }

 private:
  // Drops const for either kind of list, so a caller that passes a const list must only read
  // through the result.
  static std::vector<T>& Entries(const L& list) {
    if constexpr (std::is_same_v<L, std::vector<T>>)
      return const_cast<std::vector<T>&>(list);
    else
      return list.All();
  }
  // Assigns a new L instead of clearing the old one, so that another holder of the old list keeps
  // its entries.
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
  // Splits at the first '=', so "a=b=c" is the key "a" with the value "b=c". Spaces beside the '='
  // aren't trimmed here.
  static void Read(Map<K, V>& to, const std::string& text, ReadContext* context) {
    to = Map<K, V>();
    for (const std::string& entry : detail::SplitEntries(text)) {
      const size_t at = entry.find('=');
      if (at == std::string::npos) detail::NotA(entry, "'key=value'");
      K key{};
      DataFor<K>::Read(key, entry.substr(0, at), context);
      DataFor<V>::Read(to[key], entry.substr(at + 1), nullptr);
    }
  }
  // Replaces the whole map rather than merging into it. Names in JSON are text, so the key goes
  // through K's text reader.
  static void Read(Map<K, V>& to, const Value& v) {
    if (!v.Is<ValueMap>()) return;
    to = Map<K, V>();
    for (const auto& [name, value] : v.Get<ValueMap>()) {
      K key{};
      DataFor<K>::Read(key, name, nullptr);
      DataTypeOf<V>::Get().Read(&to[key], value);
    }
  }
  static Value Write(const Map<K, V>& from) {
    if (!from) return {};
    ValueMap map;
    // A JSON object can only have strings as names, so the key's written form is turned into text.
    for (const auto& [key, value] : from) map.Set(DataFor<K>::Write(key).Text(), DataTypeOf<V>::Get().Write(&value));
    return map;
  }
  static void Copy(Map<K, V>& to, const Map<K, V>& from, const CopyContext&) { to = from ? from.Copy() : from; }
};
