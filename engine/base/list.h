/*
 * Containers that act as handles: copying a List or Map shares its storage, so a change through
 * one handle shows in the others until Copy() separates them. Methods that change entries are
 * const because const guards only the handle. They reach the entries through All() in List and
 * There() in Map, which throw MissingObject when the handle has no storage. List is walked by
 * index and bears changes meanwhile. Map keeps its entries in a vector beside a hash table of
 * their positions, and the two must change together.
 */
#pragma once

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <stdexcept>
#include <unordered_map>
#include <vector>

#include "engine/base/ref.h"

// A list with shared owners: two holders see the same entries. Copy() makes one of its own.
// A new list is empty; List<T>(nullptr) is none at all, and using it throws.
// Entries may come and go while somebody walks it.
template <class T>
class List {
  using Items = std::vector<T>;

 public:
  using Entry = T;
  using value_type = T;

  // Holds an index and a share of the vector, not a pointer to an entry. So the vector may
  // reallocate during a walk, and it outlives the List it came from.
  class Iterator {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = T;
    using difference_type = std::ptrdiff_t;
    using pointer = T*;
    using reference = typename Items::reference;

    Iterator() = default;
    explicit Iterator(std::shared_ptr<Items> items) : items(std::move(items)) {}
    reference operator*() const { return (*items)[at]; }
    pointer operator->() const { return &(*items)[at]; }
    Iterator& operator++() {
      at++;
      return *this;
    }
    Iterator operator++(int) {
      Iterator old = *this;
      at++;
      return old;
    }
    // The end is wherever the size is now: entries added during a walk are still visited, and an
    // iterator beyond a shrunken list equals end(), which holds no vector.
    bool operator==(const Iterator& other) const { return AtEnd() ? other.AtEnd() : !other.AtEnd() && at == other.at; }

   private:
    bool AtEnd() const { return !items || at >= items->size(); }
    std::shared_ptr<Items> items;
    size_t at = 0;
  };

  List() : items(std::make_shared<Items>()) {}
  List(std::nullptr_t) {}
  List(std::initializer_list<T> entries) : items(std::make_shared<Items>(entries)) {}
  List(std::vector<T> entries) : items(std::make_shared<Items>(std::move(entries))) {}
  static List Of(size_t count, const T& entry) { return std::vector<T>(count, entry); }
  // The vector is copied into the returned List, whose constructor gives it storage of its own.
  List Copy() const { return All(); }

  explicit operator bool() const { return items != nullptr; }   // whether there is a list, be it empty
  int Count() const { return static_cast<int>(All().size()); }
  bool Empty() const { return All().empty(); }
  typename Items::reference operator[](int index) const { return All()[Checked(index, Count())]; }
  typename Items::reference First() const { return (*this)[0]; }
  // On an empty list the index is -1, so Checked throws.
  typename Items::reference Last() const { return (*this)[Count() - 1]; }

  int IndexOf(const T& entry) const {
    const auto found = std::find(All().begin(), All().end(), entry);
    return found == All().end() ? -1 : static_cast<int>(found - All().begin());
  }
  bool Contains(const T& entry) const { return IndexOf(entry) >= 0; }
  template <class F>
  int FindIndex(F&& wanted) const {
    const auto found = std::find_if(All().begin(), All().end(), wanted);
    return found == All().end() ? -1 : static_cast<int>(found - All().begin());
  }

  void Add(T entry) const { All().push_back(std::move(entry)); }
  void AddAll(const List& more) const {
    // A vector must not be given its own range to insert, hence the copy: [a, b] added to itself
    // becomes [a, b, a, b].
    const Items others = more.All();   // may be this list
    All().insert(All().end(), others.begin(), others.end());
  }
  // With Count() + 1 as the limit, index 3 in a list of 3 is accepted and appends.
  void Insert(int index, T entry) const { All().insert(All().begin() + Checked(index, Count() + 1), std::move(entry)); }
  void RemoveAt(int index) const { All().erase(All().begin() + Checked(index, Count())); }
  bool Remove(const T& entry) const {   // the first one that equals it
    // `entry` may be a reference into this list: it is not read again once the index is known.
    const int index = IndexOf(entry);
    if (index >= 0) RemoveAt(index);
    return index >= 0;
  }
  template <class F>
  int RemoveIf(F&& unwanted) const {
    return static_cast<int>(std::erase_if(All(), unwanted));
  }
  void Clear() const { All().clear(); }
  template <class F = std::less<>>
  void Sort(F&& before = {}) const {
    // Entries of equal rank keep their order, which std::sort would not promise.
    std::stable_sort(All().begin(), All().end(), before);
  }
  void Reverse() const { std::reverse(All().begin(), All().end()); }

  std::vector<T>& All() const {   // for the standard algorithms
    if (!items) detail::ThrowMissing(typeid(List), false);
    return *items;
  }
  Iterator begin() const {
    // Throws when there is no list. Without this the iterator would equal end(), and a loop would
    // quietly do nothing.
    All();
    return Iterator(items);
  }
  Iterator end() const { return {}; }
  bool operator==(const List& other) const { return items == other.items; }   // the same list, not equal entries

 private:
  static int Checked(int index, int size) {
    if (index < 0 || index >= size) throw std::out_of_range("index " + std::to_string(index) + " in a list of " + std::to_string(size));
    return index;
  }
  std::shared_ptr<Items> items;
};

// A map with shared owners that keeps the order of insertion; a replaced entry keeps its place.
template <class K, class V>
class Map {
 public:
  struct Entry {
    K key;
    V value;
  };

  Map() : data(std::make_shared<Data>()) {}
  Map(std::nullptr_t) {}
  Map(std::initializer_list<Entry> entries) : Map() {
    // A repeated key keeps its first place and takes its last value: {a, 1}, {b, 2}, {a, 3} gives
    // a 3, b 2.
    for (const Entry& e : entries) Set(e.key, e.value);
  }
  Map Copy() const {
    Map copy;
    *copy.data = There();
    return copy;
  }

  explicit operator bool() const { return data != nullptr; }
  int Count() const { return static_cast<int>(There().entries.size()); }
  bool Empty() const { return There().entries.empty(); }
  bool Has(const K& key) const { return There().places.contains(key); }
  V* Find(const K& key) const {   // none when absent; good until the map changes
    const auto found = There().places.find(key);
    return found == There().places.end() ? nullptr : &There().entries[found->second].value;
  }
  V Get(const K& key, V otherwise = V()) const {
    const V* found = Find(key);
    return found ? *found : otherwise;
  }
  V& At(const K& key) const {   // throws when absent
    V* found = Find(key);
    if (!found) throw std::out_of_range("the map has no such key");
    return *found;
  }
  V& operator[](const K& key) const {   // creates it when absent
    // The size before growing is the index the new entry will get. For a key that is present,
    // try_emplace changes nothing and yields the old place.
    const auto [place, isNew] = There().places.try_emplace(key, There().entries.size());
    if (isNew) There().entries.push_back({key, V()});
    return There().entries[place->second].value;
  }
  void Set(const K& key, V value) const { (*this)[key] = std::move(value); }
  bool Remove(const K& key) const {
    const auto found = There().places.find(key);
    if (found == There().places.end()) return false;
    // Read first, because erasing makes `found` invalid.
    const size_t place = found->second;
    There().places.erase(found);
    There().entries.erase(There().entries.begin() + static_cast<std::ptrdiff_t>(place));
    // The entries behind the gap have moved down by one: when b leaves a, b, c, the place of c
    // goes from 2 to 1. This makes removal linear in the size of the map.
    for (auto& [k, at] : There().places)
      if (at > place) at--;
    return true;
  }
  void Clear() const { There() = {}; }

  // The keys are copied into a new list, so the map may change while somebody walks that.
  List<K> Keys() const {
    List<K> keys;
    for (const Entry& e : There().entries) keys.Add(e.key);
    return keys;
  }
  const std::vector<Entry>& All() const { return There().entries; }
  auto begin() const { return There().entries.begin(); }   // the map must not change meanwhile
  auto end() const { return There().entries.end(); }
  bool operator==(const Map& other) const { return data == other.data; }   // the same map, not equal entries

 private:
  struct Data {
    std::vector<Entry> entries;
    // Maps a key to its index in `entries`. Indices stay right when Copy() duplicates both
    // members, where pointers would not.
    std::unordered_map<K, size_t> places;
  };
  Data& There() const {
    if (!data) detail::ThrowMissing(typeid(Map), false);
    return *data;
  }
  std::shared_ptr<Data> data;
};
