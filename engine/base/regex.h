#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/data/enum.h"

// A regular expression that takes linear time on any text. A closing "$" also accepts one last line break.
// A pattern that is none throws std::invalid_argument.
class Regex {
 public:
  struct Match {
    size_t start = 0, length = 0;   // in bytes
    std::string text;
    std::vector<std::string> groups;   // the first one is the whole match; a group without part in it is empty
  };

  explicit Regex(std::string_view pattern, LetterCase letters = LetterCase::Matters);
  bool IsIn(std::string_view text) const;   // anywhere, unless the pattern says "^" or "$"
  std::optional<Match> Find(std::string_view text, size_t from = 0) const;
  std::vector<Match> FindAll(std::string_view text) const;

 private:
  struct Compiled;
  std::shared_ptr<const Compiled> compiled;
};
