#pragma once

#include <deque>
#include <unordered_map>

// A map that holds no more than so many entries: a new one pushes out the oldest. Rewriting one doesn't make it younger.
template <class K, class V>
class LimitationDictionary {
 public:
  explicit LimitationDictionary(int capacity) : _capacity(static_cast<size_t>(capacity)) {}

  bool ContainsKey(const K& key) const { return _dictionary.contains(key); }
  const V& operator[](const K& key) const { return _dictionary.at(key); }   // of a key that is there
  void Add(const K& key, V value) {
    if (const auto found = _dictionary.find(key); found != _dictionary.end()) return void(found->second = std::move(value));
    if (_capacity == 0) return;
    if (_dictionary.size() >= _capacity) {
      _dictionary.erase(_keys.front());
      _keys.pop_front();
    }
    _dictionary.emplace(key, std::move(value));
    _keys.push_back(key);
  }
  void Clear() {
    _dictionary.clear();
    _keys.clear();
  }

 private:
  std::unordered_map<K, V> _dictionary;
  std::deque<K> _keys;
  size_t _capacity;
};
