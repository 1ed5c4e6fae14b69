/*
 * Finds a table's text, in the player's data folder first if asked, and cuts it into rows of cells
 * for ConfigDataTable.
 */
#include "game/levels/tables/config_data_table.h"

#include "engine/device/files.h"
#include "engine/scene/assets.h"

std::optional<std::string> ReadConfigText(const std::string& path, bool useAppDataPath) {
  if (useAppDataPath)
    if (auto own = Files::Read(path + ".txt")) return own;
  return Assets::ReadFile(path, {".csv"});
}

std::vector<std::vector<std::string>> SplitConfigText(std::string_view text) {
  std::vector<std::vector<std::string>> rows;
  bool isHeader = true;
  while (!text.empty()) {
    const size_t end = std::min(text.find_first_of("\r\n"), text.size());
    const std::string_view line = text.substr(0, end);
    // Skips two characters for "\r\n" and one for a lone break; the minimum covers a last line
    // without any.
    text.remove_prefix(std::min(text.size(), end + (text.substr(end, 2) == "\r\n" ? 2 : 1)));
    if (!isHeader && line.empty()) break;
    if (!isHeader) rows.push_back(Split(line, ","));
    isHeader = false;
  }
  return rows;
}
