/*
 * Builds the tree of level rules from JSON and finds the rule that answers for a level. Fill calls
 * itself for each key that ReadValues does not take as an array, and a lookup walks down the same
 * tree.
 */
#include "game/levels/custom_level.h"

Shared<CustomLevel> CustomLevel::Fill(Shared<CustomLevel> rule, const std::string& key, const Value& node) {
  rule->condition = CustomLevelCondition_Creator::CreateFrom(key);
  for (const auto& [name, value] : node.Get<ValueMap>()) {
    if (rule->ReadValues(name, value)) continue;
    // A rejected child is left out together with everything below it, even if its own children
    // were complete.
    if (const auto child = Fill(rule->NewRule(), name, value)) rule->subCustomLevels.Add(child);
  }
  // The root is kept even without arrays, so there is always a rule to ask.
  if (key == RootCustomLevelKey) return rule;
  const char* missing = rule->ObjectCounts.empty() ? "ObjectCount" : rule->ArrayTimes.empty() ? "ArrayTimes" : nullptr;
  Log::Info("CustomLevel " + key + (missing ? std::string(" rejected because ") + missing + " is empty" : " isAvailable"));
  return missing ? nullptr : rule;
}

bool CustomLevel::ReadValues(const std::string& key, const Value& json) {
  if (key == "count")
    ObjectCounts = Numbers(json);
  else if (key == "time")
    ArrayTimes = Numbers(json);
  else
    return false;
  return true;
}

// An array, a single value, or a text that lists values between nearly any signs.
std::vector<std::string> CustomLevel::Pieces(const Value& json) {
  std::vector<std::string> pieces = {""};
  for (const char c : Json::Write(json)) {
    // Brackets vanish without separating, so [68,70] gives "68" and "70". Minus and point are not
    // separators, which keeps negative numbers and fractions whole.
    if (c == '[' || c == ']') continue;
    if (Contains(",/?;:\"!@#$%^&*(){}|\\", std::string_view(&c, 1)))
      pieces.emplace_back();
    else
      pieces.back() += c;
  }
  std::erase(pieces, "");
  return pieces;
}

std::vector<int> CustomLevel::Numbers(const Value& json) {
  std::vector<int> numbers;
  for (const std::string& piece : Pieces(json)) {
    const auto number = ParseDouble(piece);
    if (!number) throw std::invalid_argument("'" + piece + "' is no number of a level rule");
    // Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    numbers.push_back(RoundHalfToEven(*number));
  }
  return numbers;
}

// The first matching child wins, so order matters where siblings overlap. With "%10" inside
// "to50", level 20 ends at "%10" and level 25 at "to50".
const CustomLevel& CustomLevel::GetCustomLevel(int level) const {
  for (const auto& child : subCustomLevels)
    if (child->IsCorrectCondition(level)) return child->GetCustomLevel(level);
  return *this;
}

std::string CustomLevel::ToString() const {
  std::string text = Format("{0}, ObjectCount: {1}, Time: {2}, subCustomLevels: {3}", condition->ToString(), ObjectCounts.size(), ArrayTimes.size(),
                            subCustomLevels.Count());
  if (subCustomLevels.Empty()) return text;
  text += "\nsubLevel: (\n";
  for (const auto& child : subCustomLevels) text += child->ToString() + "\n";
  return text + "\nendSubLevel)\n";
}
