#pragma once

#include <stdexcept>

#include "engine/base/base.h"

template <class T>
class ObjectPool;

// Gives its instance back to the pool when it goes out of scope.
template <class T>
class PooledObject {
 public:
  PooledObject(T toReturn, ObjectPool<T>& pool) : m_ToReturn(std::move(toReturn)), m_Pool(&pool) {}
  PooledObject(PooledObject&& other) noexcept : m_ToReturn(std::move(other.m_ToReturn)), m_Pool(std::exchange(other.m_Pool, nullptr)) {}
  ~PooledObject() {
    if (m_Pool) m_Pool->Release(m_ToReturn);
  }

 private:
  T m_ToReturn;
  ObjectPool<T>* m_Pool;
};

// Keeps released instances for the next ones who ask. The last one released is the first one reused.
template <class T>
class ObjectPool {
 public:
  struct Hooks {
    std::function<T()> create;   // required
    std::function<void(T&)> onGet, onRelease, onDestroy;
    std::function<uint64_t(const T&)> getInstanceId;
  };

  explicit ObjectPool(Hooks hooks, int defaultCapacity = 10, int maxSize = 10000) : hooks(std::move(hooks)), m_MaxSize(maxSize) {
    if (!this->hooks.create) throw std::invalid_argument("createFunc");
    if (maxSize <= 0) throw std::invalid_argument("Max Size must be greater than 0 (maxSize)");
    m_List.reserve(static_cast<size_t>(defaultCapacity));
  }
  ObjectPool(const ObjectPool&) = delete;
  ObjectPool& operator=(const ObjectPool&) = delete;
  ~ObjectPool() { Clear(); }

  int CountAll() const { return countAll; }   // made since the last Clear
  int CountInactive() const { return static_cast<int>(m_List.size()); }
  int CountActive() const { return CountAll() - CountInactive(); }

  T Get() {
    T instance = m_List.empty() ? Create() : std::move(m_List.back());
    if (!m_List.empty()) m_List.pop_back();
    if (hooks.onGet) hooks.onGet(instance);
    return instance;
  }
  PooledObject<T> Get(T& instance) {
    instance = Get();
    return PooledObject<T>(instance, *this);
  }
  void Release(T instance) {
    if (std::find(m_List.begin(), m_List.end(), instance) != m_List.end()) return;   // else two would get the same one later
    if (hooks.onRelease) hooks.onRelease(instance);
    if (CountInactive() < m_MaxSize)
      m_List.push_back(std::move(instance));
    else if (hooks.onDestroy)
      hooks.onDestroy(instance);
  }
  bool IsExist(uint64_t id) const { return m_InstanceIdList.contains(id); }   // whether it was made here
  void Clear() {
    if (hooks.onDestroy)
      for (T& instance : m_List) hooks.onDestroy(instance);
    m_List.clear();
    m_InstanceIdList.clear();
    countAll = 0;
  }

 private:
  T Create() {
    T instance = hooks.create();
    if (hooks.getInstanceId) m_InstanceIdList.insert(hooks.getInstanceId(instance));
    countAll++;
    return instance;
  }

  Hooks hooks;
  std::vector<T> m_List;
  std::set<uint64_t> m_InstanceIdList;
  int m_MaxSize, countAll = 0;
};
