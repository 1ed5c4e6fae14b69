#pragma once

#include "engine/scene/assets.h"
#include "engine/time/routine.h"

// Loads templates, settings, pictures by their path ("States/NotifyMessage"). None when there is no such asset.
class ResourcesLoader {
 public:
  template <class T>
  auto Load(const std::string& path) const {
    return Assets::Load<T>(path);
  }

  // Calls back in a later frame, with none when it failed.
  template <class T>
  void LoadAsync(const std::string& path, std::function<void(decltype(Assets::Load<T>("")))> callback) const {
    Log::Info("ResourcesLoader - LoadAsync with path: " + path);
    StartRoutineOn(nullptr, Finish<T>(path, std::move(callback)));
  }

 private:
  template <class T, class F>
  static Routine Finish(std::string path, F callback) {
    const auto loading = Assets::LoadAsync<T>(path);
    co_await loading;
    const auto loaded = loading.Result();
    if (!loaded) Log::Error(Format("LoadAsync error: Failed to load asset at '{0}' as type {1}. Loaded type is {2}.", path, TypeName(typeid(T)), ""));
    if (callback) callback(loaded);
  }
};

class AssetLoader {
 public:
  static const ResourcesLoader& Loader() {
    static const ResourcesLoader loader;
    return loader;
  }
};
