/*
 * Reads and writes files below one data folder, which is chosen at first use unless SetFolder came
 * earlier. Functions that take a name send it through PathOf, which refuses names that step
 * outside and puts the folder in front. Write goes through a second file and a rename, while
 * Append adds to the file in place. Failures come back as false, an empty optional or an empty
 * list, not as exceptions from the file system.
 */
#include "engine/device/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/base/log.h"
#include "engine/base/text.h"

namespace fs = std::filesystem;

namespace {

std::string folder;

std::string PlatformFolder() {
  // A variable that is set but empty counts as not set.
  if (const char* chosen = std::getenv("QUINBERRY_DATA"); chosen && *chosen) return chosen;
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::string(data) + "/quinberry";
  const char* home = std::getenv("HOME");
  return std::string(home && *home ? home : ".") + "/.local/share/quinberry";
}

std::optional<std::string> PathOf(const std::string& name) {
  bool inside = !name.empty() && name[0] != '/' && name.find('\\') == std::string::npos && name.find('\0') == std::string::npos;
  // Split yields an empty step for "a//b" and for a slash at the end, so those names are refused
  // as well.
  for (const std::string& step : Split(name, "/")) inside = inside && step != ".." && step != "." && !step.empty();
  if (inside) return Files::Folder() + "/" + name;
  Log::Error("a file name leaves the data folder or is none: refused");
  return {};
}

// Succeeds only if every byte was taken and both fsync and close report no error.
bool WriteDurably(const std::string& path, std::string_view bytes) {
  const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (file < 0) return false;
  bool good = true;
  while (good && !bytes.empty()) {
    // write may take fewer bytes than offered, so the rest is offered again.
    const ssize_t written = write(file, bytes.data(), bytes.size());
    good = written > 0;
    if (good) bytes.remove_prefix(static_cast<size_t>(written));
  }
  // The call stands before `good` so that it runs after a failed write too; close does likewise,
  // so the descriptor is released on either path.
  good = fsync(file) == 0 && good;
  return close(file) == 0 && good;
}

}   // namespace

std::string Files::Folder() {
  if (folder.empty()) SetFolder(PlatformFolder());
  return folder;
}

void Files::SetFolder(std::string next) {
  folder = std::move(next);
  std::error_code failed;
  fs::create_directories(folder, failed);
  if (failed) Log::Error("the data folder " + folder + " can't be made: " + failed.message());
}

bool Files::Exists(const std::string& name) {
  const auto path = PathOf(name);
  std::error_code ignored;
  return path && fs::exists(*path, ignored);
}

std::optional<std::string> Files::Read(const std::string& name) {
  const auto path = PathOf(name);
  std::error_code ignored;
  if (!path || !fs::is_regular_file(*path, ignored)) return {};
  std::ifstream in(*path, std::ios::binary);
  if (!in) return {};
  return std::string(std::istreambuf_iterator<char>(in), {});
}

bool Files::Write(const std::string& name, std::string_view bytes) {
  const auto path = PathOf(name);
  if (!path) return false;
  std::error_code failed;
  fs::create_directories(fs::path(*path).parent_path(), failed);
  // The new file lies beside the old one, so the rename stays within one directory and can replace
  // it in one step. It comes after fsync, so the name doesn't move to bytes still unwritten.
  const std::string fresh = *path + ".new";
  if (WriteDurably(fresh, bytes)) {
    fs::rename(fresh, *path, failed);
    if (!failed) return true;
  }
  fs::remove(fresh, failed);
  return false;
}

bool Files::Append(const std::string& name, std::string_view bytes) {
  const auto path = PathOf(name);
  if (!path) return false;
  std::error_code ignored;
  fs::create_directories(fs::path(*path).parent_path(), ignored);
  std::ofstream out(*path, std::ios::binary | std::ios::app);
  out.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  // A stream that failed to open or to write stays failed, so this one test covers all three
  // steps.
  return static_cast<bool>(out.flush());
}

bool Files::Rename(const std::string& name, const std::string& next) {
  const auto from = PathOf(name), to = PathOf(next);
  if (!from || !to) return false;
  std::error_code failed;
  fs::rename(*from, *to, failed);
  return !failed;
}

bool Files::Delete(const std::string& name) {
  const auto path = PathOf(name);
  std::error_code failed;
  // remove_all gives 0 when there was nothing to delete, which counts as failure. On an error it
  // gives the largest number, hence the second test.
  return path && fs::remove_all(*path, failed) > 0 && !failed;
}

std::vector<Files::Entry> Files::List(const std::string& name) {
  std::vector<Entry> all;
  const auto path = name.empty() ? std::optional(Folder()) : PathOf(name);
  std::error_code ignored;
  if (path)
    for (const auto& file : fs::directory_iterator(*path, ignored)) {
      struct stat facts {};
      if (file.is_regular_file(ignored) && stat(file.path().c_str(), &facts) == 0)
        all.push_back({file.path().filename().string(), DateTime::FromUnix(facts.st_mtime)});
    }
  std::sort(all.begin(), all.end(), [](const Entry& a, const Entry& b) { return a.name < b.name; });
  return all;
}
