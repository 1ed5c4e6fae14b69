/*
 * Reads prices from a comma-separated asset; a key whose row is too short or whose price isn't a
 * number gets 0 from GetDefaultPrice.
 */
#include "game/ads/no_ads/csv_reader.h"

#include "engine/scene/assets.h"

CSVReader::CSVReader(const std::string& filePath) {
  const auto text = Assets::ReadFile(filePath, {".csv"});
  Log::Info("textAsset is null: " + ToText(!text));
  auto lines = Split(text.value_or(""), "\n");
  lines.erase(lines.begin());   // the header
  for (const std::string& line : lines) {
    const auto cells = Split(line, ",");
    if (cells.size() < 2) continue;
    // Cells after the second are ignored.
    if (const auto price = ParseFloat(cells[1])) prices.Set(cells[0], *price);
  }
}
