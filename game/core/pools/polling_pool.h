#pragma once

#include "engine/scene/component.h"
#include "engine/time/time.h"

// Components that come back by themselves once they stop playing. It looks for those when one is asked for, at most once a frame.
template <class T>
class PollingPool {
 public:
  explicit PollingPool(Ref<T> original) : original(std::move(original)) {}
  virtual ~PollingPool() = default;

  Ref<T> Get() {
    if (lastCheckFrame != Time::Frame()) Reclaim();
    Ref<T> instance;
    while (!instance && !pool.empty()) {
      instance = pool.front();
      pool.pop_front();
    }
    if (!instance) instance = Clone(original);
    inuse.push_back(instance);
    instance->SetActive(true);
    return instance;
  }
  Ref<T> Spawn() { return Get(); }

 protected:
  virtual bool IsActive(T& instance) const = 0;

 private:
  void Reclaim() {
    lastCheckFrame = Time::Frame();
    std::erase_if(inuse, [this](const Ref<T>& instance) {
      if (instance && IsActive(*instance)) return false;
      if (instance) {
        instance->SetActive(false);
        pool.push_back(instance);
      }
      return true;
    });
  }

  Ref<T> original;
  std::deque<Ref<T>> pool;
  std::vector<Ref<T>> inuse;
  int64_t lastCheckFrame = -1;
};
