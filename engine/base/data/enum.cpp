/*
 * Reads the source text of an enum's list into names and values, and looks them up both ways.
 */
#include "engine/base/data/enum.h"

// "Spring, Summer = 3, Autumn" gives 0, 3 and 4. After "=" only a plain number works: an
// expression such as 1 << 2 throws.
EnumTable::EnumTable(const char* type, std::string_view list) : type(type) {
  int next = 0;
  for (const std::string& item : Split(list, ",")) {
    const auto sides = Split(item, "=");
    // A comma after the last name leaves a blank item.
    if (Trim(item).empty()) continue;
    if (sides.size() > 1) {
      const auto number = ParseInt(sides[1]);
      if (!number) throw std::logic_error(std::string(type) + ": give " + std::string(Trim(sides[0])) + " a plain number, not" + sides[1]);
      next = *number;
    }
    std::string name(Trim(sides[0]));
    if (name.ends_with('_')) name.pop_back();   // C++ forbids `default`; data does not
    entries.push_back({std::move(name), next++});
  }
}

// Of several names with one value, the first declared wins.
const std::string* EnumTable::NameOf(int value) const {
  for (const Entry& e : entries)
    if (e.value == value) return &e.name;
  return nullptr;
}

std::optional<int> EnumTable::Find(std::string_view name, bool ignoringCase) const {
  for (const Entry& e : entries)
    if (ignoringCase ? EqualsIgnoringCase(e.name, name) : e.name == name) return e.value;
  return {};
}

std::vector<std::string> EnumTable::Names() const {
  std::vector<std::string> names;
  for (const Entry& e : entries) names.push_back(e.name);
  return names;
}
