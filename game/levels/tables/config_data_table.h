#pragma once

#include <any>

#include "engine/base/base.h"

// A field of the record and its name.
template <class Record, class Cell>
struct ConfigColumn {
  constexpr ConfigColumn(const char* name, Cell Record::*field) : name(name), field(field) {}
  const char* name;
  Cell Record::*field;
};

// COLUMNS(Record, first, second ...) inside a record: the fields that the cells of a line go to.
#define COLUMNS(Class, ...)                                       \
  static constexpr auto Columns() {                               \
    using Self = Class;                                           \
    return std::tuple{DESCRIBE_EACH(CONFIG_COLUMN, __VA_ARGS__)}; \
  }
#define CONFIG_COLUMN(field) ConfigColumn{#field, &Self::field},

// What a cell says as a T; none when it says nothing that fits.
template <class T>
std::optional<T> ConvertData(const std::string& cell) {
  if constexpr (std::is_same_v<T, std::string>) {
    return ReplaceAll(cell, "\\n", "\n");
  } else if constexpr (std::is_same_v<T, bool>) {
    return cell == "0" ? false : cell == "1" ? true : ParseBool(cell);
  } else if constexpr (NamedEnum<T>) {
    if (cell.empty()) return ValuesOf<T>(EnumOrder::Numeric).front();
    for (const T value : ValuesOf<T>())
      if (EqualsIgnoringCase(ToText(value), Trim(cell))) return value;
    return {};
  } else if constexpr (std::is_same_v<T, float>) {
    return ParseFloat(cell);
  } else if constexpr (std::is_same_v<T, double>) {
    return ParseDouble(cell);
  } else if constexpr (std::is_same_v<T, int64_t>) {
    return ParseLong(cell);
  } else {
    static_assert(std::is_same_v<T, int>);
    return ParseInt(cell);
  }
}

// Lines of cells with "," between them, without quotes. The first line is a header, an empty one ends the table.
// A line with fewer cells than the record has COLUMNS is left out.
template <class T>
class ConfigDataTable {
 public:
  virtual ~ConfigDataTable() = default;

  // "Configs/ConfigLevels": with `useAppDataPath` a text file of this name in the player's data folder beats the built-in table.
  void LoadFromAssetPath(const std::string& path, bool useAppDataPath);
  void LoadFromTextAsset(const std::string& text);
  bool IsLoaded() const { return isLoaded; }
  const List<Shared<T>>& Records() const { return records; }
  void Clear() {
    records.Clear();
    rebuildIndex.clear();
  }

  template <class K>
  Shared<T> GetRecordByIndex(const std::string& fieldName, const K& value) const {
    const auto found = GetRecordsByIndex(fieldName, value);
    return found ? found.First() : nullptr;
  }
  template <class K>
  List<Shared<T>> GetRecordsByIndex(const std::string& fieldName, const K& value) const {   // none when nothing is found
    const auto index = rebuildIndex.find(fieldName);
    const auto* entries = index == rebuildIndex.end() ? nullptr : std::any_cast<Index<K>>(&index->second);
    return entries ? entries->Get(value, nullptr) : nullptr;
  }

 protected:
  virtual void RebuildIndex() {}
  template <class K>
  void RebuildIndexByField(const std::string& fieldName);

 private:
  template <class K>
  using Index = Map<K, List<Shared<T>>>;

  bool isLoaded = false;
  List<Shared<T>> records;
  std::map<std::string, std::any> rebuildIndex;
};

std::optional<std::string> ReadConfigText(const std::string& path, bool useAppDataPath);
std::vector<std::vector<std::string>> SplitConfigText(std::string_view text);   // without the header

template <class T>
void ConfigDataTable<T>::LoadFromAssetPath(const std::string& path, bool useAppDataPath) {
  const auto text = ReadConfigText(path, useAppDataPath);
  if (!text) throw MissingObject("there is no table '" + path + "'");
  LoadFromTextAsset(*text);
}

template <class T>
void ConfigDataTable<T>::LoadFromTextAsset(const std::string& text) {
  for (const auto& cells : SplitConfigText(text)) {
    constexpr auto columns = T::Columns();
    if (cells.size() < std::tuple_size_v<decltype(columns)>) continue;
    const auto record = New<T>();
    size_t at = 0;
    const auto fill = [&](auto column) {
      auto& field = record.Get()->*column.field;
      if (auto value = ConvertData<std::remove_reference_t<decltype(field)>>(cells[at++])) field = std::move(*value);
    };
    std::apply([&](auto... column) { (fill(column), ...); }, columns);
    records.Add(record);
  }
  RebuildIndex();
  isLoaded = true;
}

template <class T>
template <class K>
void ConfigDataTable<T>::RebuildIndexByField(const std::string& fieldName) {
  bool known = false;
  Index<K> index;
  const auto enter = [&](auto column) {
    if constexpr (std::is_same_v<decltype(column), ConfigColumn<T, K>>) {
      if (fieldName != column.name) return;
      known = true;
      for (const auto& record : records) index[record.Get()->*column.field].Add(record);
    }
  };
  std::apply([&](auto... column) { (enter(column), ...); }, T::Columns());
  if (!known) throw std::invalid_argument("Field [" + fieldName + "] not found");
  rebuildIndex[fieldName] = index;
}
