/*
 * Finds files by path in an ordered list of folders and keeps what was loaded until Forget.
 * LoadAny serves typed assets, by a registered loader or else as a described record read from XML;
 * LoadTemplate serves node templates from a cache of their own. Both look into the cache first and
 * go through FindFile for XML, which refuses paths that lead out of the folders. Changing the
 * folders empties the cache, since the same path may then mean another file.
 */
#include "engine/scene/assets.h"

#include <filesystem>
#include <fstream>
#include <typeindex>

#include "engine/scene/element_file.h"
#include "engine/scene/template.h"

namespace fs = std::filesystem;

namespace {

std::vector<std::string> folders;

std::map<std::type_index, Assets::Loader>& Loaders() {
  static std::map<std::type_index, Assets::Loader> loaders;
  return loaders;
}

// Assets are keyed by path and type, so one path can be loaded as two types side by side.
struct Cache {
  std::map<std::pair<std::string, std::type_index>, std::shared_ptr<void>> assets;
  std::map<std::string, std::unique_ptr<Template>> templates;
};
Static<std::shared_ptr<Cache>> cache{};

Cache& Loaded() {
  if (!*cache) *cache = std::make_shared<Cache>();
  return **cache;
}

// Steps are compared whole: "a/../b" is refused, while "a..b" is a plain name and passes.
bool StaysInside(const std::string& path) {
  if (path.empty() || path.starts_with('/') || path.find('\\') != std::string::npos || path.find('\0') != std::string::npos) return false;
  const auto steps = Split(path, "/");
  return std::none_of(steps.begin(), steps.end(), [](const std::string& step) { return step == ".." || step == "."; });
}

// A settings file: one element named after the record's class.
std::shared_ptr<void> LoadRecord(const std::string& path, const TypeInfo& wanted) {
  const auto file = Assets::FindFile(path, {".xml"});
  if (!file) return nullptr;
  try {
    const Element root = ReadElementFile(*file, path + ".xml");
    const TypeInfo& type = TypeInfo::Get(root.name);
    if (!type.createRecord || !type.Is(wanted)) return nullptr;
    const std::shared_ptr<void> made = type.createRecord();
    ReadElement(type, made.get(), root, nullptr);
    void* at = made.get();
    // Climbs from the class in the file to the wanted base and moves the pointer along, as a base
    // part may lie at another address. The result owns the whole record but points at that part,
    // which Load then casts to its type.
    for (const TypeInfo* step = &type; step != &wanted; step = step->base) at = step->toBase(at);
    return {made, at};
  } catch (const std::exception& e) {
    Log::Error(e.what());
    return nullptr;
  }
}

const bool known = (detail::loadAsset = &Assets::LoadAny, true);

}   // namespace

const std::vector<std::string>& Assets::Folders() { return folders; }

void Assets::SetFolders(std::vector<std::string> next) {
  folders = std::move(next);
  Forget();
}

std::vector<std::string> Assets::FoldersOfProgram() {
  std::vector<std::string> found;
  std::error_code ignored;
  // Climbs from the program's folder and puts each find in front, so outer folders win. For
  // /p/build/app with /p/build/assets and /p/assets/settings it gives /p/assets, then
  // /p/build/assets, and stops there.
  for (fs::path at = fs::read_symlink("/proc/self/exe", ignored).parent_path(); !at.empty() && at != at.root_path(); at = at.parent_path()) {
    const fs::path here = at / "assets";
    if (fs::is_directory(here, ignored)) found.insert(found.begin(), here.string());
    if (fs::is_directory(here / "settings", ignored)) break;
  }
  return found;
}

void Assets::Forget() { *cache = nullptr; }
void Assets::Register(const std::type_info& type, Loader loader) { Loaders()[type] = loader; }

std::optional<std::string> Assets::FindFile(const std::string& path, const std::vector<std::string>& endings) {
  if (!StaysInside(path)) return {};
  std::error_code ignored;
  // Folders come before endings: an earlier folder wins with its last ending over a later folder
  // with the first.
  for (const std::string& folder : folders)
    for (const std::string& ending : endings)
      if (const std::string file = folder + "/" + path + ending; fs::is_regular_file(file, ignored)) return file;
  return {};
}

std::optional<std::string> Assets::ReadFile(const std::string& path, const std::vector<std::string>& endings) {
  const auto file = FindFile(path, endings);
  if (!file) return {};
  std::ifstream in(*file, std::ios::binary);
  return std::string(std::istreambuf_iterator<char>(in), {});
}

std::vector<std::string> Assets::List(const std::string& folder) {
  // The set sorts the paths and merges those that several folders share, or that differ only in
  // their ending.
  std::set<std::string> paths;
  std::error_code ignored;
  if (StaysInside(folder))
    for (const std::string& root : folders)
      for (auto it = fs::recursive_directory_iterator(fs::path(root) / folder, ignored); it != fs::recursive_directory_iterator();
           it.increment(ignored))
        if (it->is_regular_file(ignored)) paths.insert(fs::path(it->path()).replace_extension().lexically_relative(root).string());
  return {paths.begin(), paths.end()};
}

std::shared_ptr<void> Assets::LoadAny(const std::string& path, const std::type_info& type, const TypeInfo* description) {
  std::shared_ptr<void>& slot = Loaded().assets[{path, type}];
  if (slot) return slot;
  const auto loader = Loaders().find(type);
  // A registered loader goes before the description. A null result counts as not loaded, so the
  // next call tries again.
  const std::shared_ptr<void> made = loader != Loaders().end() ? loader->second(path) : description ? LoadRecord(path, *description) : nullptr;
  return Loaded().assets[{path, type}] = made;   // loading may have loaded others
}

Ref<Node> Assets::LoadTemplate(const std::string& path) {
  std::unique_ptr<Template>& slot = Loaded().templates[path];
  if (slot) return slot->Root();
  const auto file = FindFile(path, {".xml"});
  if (!file) return nullptr;
  try {
    auto made = std::make_unique<Template>(ReadElementFile(*file, path + ".xml"));
    Ref<Node> root = made->Root();
    Loaded().templates[path] = std::move(made);
    return root;
  } catch (const std::exception& e) {
    Log::Error(e.what());
    return nullptr;
  }
}
