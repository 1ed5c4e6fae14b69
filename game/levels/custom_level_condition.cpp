/*
 * Turns the key of a rule into the condition that decides which levels it covers. Exact words and
 * plain numbers are tried before the patterns, and a pattern without a readable number falls
 * through to the next test.
 */
#include "game/levels/custom_level_condition.h"

namespace {

// Skips a fixed count of characters, wherever the word was found: "from51" without its first 4
// leaves 51. A key that is too short gives none.
std::optional<int> NumberAfter(const std::string& key, size_t characters) {
  return key.size() < characters ? std::nullopt : ParseInt(std::string_view(key).substr(characters));
}

bool HasWord(const std::string& key, const char* lower, const char* capital, const char* upper) {
  return Contains(key, lower) || Contains(key, capital) || Contains(key, upper);
}

}   // namespace

Shared<CustomLevelCondition> CustomLevelCondition_Creator::CreateFrom(const std::string& key) {
  if (key == "odd") return New<CustomLevelCondition_OddNumber>();
  if (key == "even") return New<CustomLevelCondition_EvenNumber>();
  if (key == "hard") return New<CustomLevelCondition_Divisible>(10);
  if (const auto level = ParseInt(key)) return New<CustomLevelCondition_Level>(*level);
  if (Contains(key, "%"))
    if (const auto value = NumberAfter(key, 1)) return New<CustomLevelCondition_Divisible>(*value);
  if (HasWord(key, "from", "From", "FROM"))
    if (const auto level = NumberAfter(key, 4)) return New<CustomLevelCondition_From>(*level);
  if (HasWord(key, "to", "To", "TO"))
    if (const auto level = NumberAfter(key, 2)) return New<CustomLevelCondition_To>(*level);
  if (key == "level") return New<CustomLevelCondition_True>();
  // Covers no level, so an unknown key does no harm to its siblings.
  return New<CustomLevelCondition>();
}
