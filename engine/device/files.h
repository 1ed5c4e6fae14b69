#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/date_time.h"

// The app's private folder: $QUINBERRY_DATA, else the platform's own place. Names may hold folders ("events/cauldron.json");
// names that would leave the folder are refused. A write replaces the whole file or leaves the old one.
namespace Files {

bool Exists(const std::string& name);
[[nodiscard]] std::optional<std::string> Read(const std::string& name);
[[nodiscard]] bool Write(const std::string& name, std::string_view bytes);
bool Append(const std::string& name, std::string_view bytes);
bool Rename(const std::string& name, const std::string& next);   // replaces what is called so
bool Delete(const std::string& name);                            // a file, or a folder with all in it

struct Entry {
  std::string name;
  DateTime changed;   // universal
};
std::vector<Entry> List(const std::string& folder);   // its files, by name

std::string Folder();   // for tools and for libraries that open files themselves
void SetFolder(std::string folder);

}   // namespace Files
