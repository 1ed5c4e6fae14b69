#pragma once

#include "engine/scene/component.h"
#include "engine/time/time.h"

// What is loaded by path: templates, pictures, sounds, settings. A path is the file's path in an asset folder without its
// ending ("States/Notify"); names may hold dots and blanks. The same path gives the same object each time.
namespace Assets {

// A template is a node that never runs: Clone it. Other types come as Shared<T>. None when it is missing, silently.
template <class T>
auto Load(const std::string& path);
template <class T>
class Loading;   // of LoadAsync: Running(), then Result()
template <class T>
Loading<T> LoadAsync(const std::string& path);   // done in a later frame

// The paths of all files below a folder.
std::vector<std::string> List(const std::string& folder);

// ---- for the engine
const std::vector<std::string>& Folders();
void SetFolders(std::vector<std::string> folders);   // the first one that has a file wins
std::vector<std::string> FoldersOfProgram();         // what people wrote, then what was baked; also from a build folder
std::optional<std::string> FindFile(const std::string& path, const std::vector<std::string>& endings);   // paths that leave the folders find none
std::optional<std::string> ReadFile(const std::string& path, const std::vector<std::string>& endings);
void Forget();   // the next Load reads files anew

using Loader = std::shared_ptr<void> (*)(const std::string& path);
void Register(const std::type_info& type, Loader loader);
std::shared_ptr<void> LoadAny(const std::string& path, const std::type_info& type, const TypeInfo* description);
Ref<Node> LoadTemplate(const std::string& path);

template <class T>
auto Load(const std::string& path) {
  if constexpr (std::is_same_v<T, Node>) {
    return LoadTemplate(path);
  } else if constexpr (Described<T>) {
    return Shared<T>(std::static_pointer_cast<T>(LoadAny(path, typeid(T), &T::Description())));
  } else {
    return Shared<T>(std::static_pointer_cast<T>(LoadAny(path, typeid(T), nullptr)));
  }
}

template <class T>
class Loading {
 public:
  using Asset = decltype(Load<T>(""));

  explicit Loading(std::string path) : path(std::move(path)), frame(Time::Frame()) {}
  bool Running() const { return Time::Frame() <= frame; }
  Asset Result() const { return Running() ? Asset() : Load<T>(path); }

 private:
  std::string path;
  int64_t frame;
};
template <class T>
Loading<T> LoadAsync(const std::string& path) {
  return Loading<T>(path);
}

}   // namespace Assets

// ASSET_LOADER(Sprite, LoadSprite) in a .cpp: how files of a type are read that is no described record.
#define ASSET_LOADER(Type, function)                                      \
  [[maybe_unused]] static const bool DESCRIBE_JOIN(loader, __COUNTER__) = \
      (Assets::Register(typeid(Type), [](const std::string& path) -> std::shared_ptr<void> { return function(path).Pointer(); }), true);
