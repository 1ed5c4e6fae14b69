/*
 * Wraps RE2: the constructor rewrites and compiles the pattern once, and the searches share the
 * result. FindAll repeats Find, which reports positions in the whole text.
 */
#include "engine/base/regex.h"

#include <re2/re2.h>

#include <stdexcept>

struct Regex::Compiled {
  re2::RE2 expression;
};

namespace {

// RE2's "$" means the very end of the text.
std::string WithLineBreakAtEnd(std::string_view pattern) {
  std::string out;
  bool inClass = false;
  for (size_t i = 0; i < pattern.size(); i++) {
    const char c = pattern[i];
    // An escaped character is copied together with its backslash, so "\$" stays a plain dollar
    // sign, while "a$" becomes "a(?:\n?\z)".
    if (c == '\\' && i + 1 < pattern.size()) {
      out += {c, pattern[++i]};
      continue;
    }
    if (c == '[') inClass = true;
    if (c == ']') inClass = false;
    if (c == '$' && !inClass)
      out += "(?:\\n?\\z)";
    else
      out += c;
  }
  return out;
}

re2::RE2::Options Options(LetterCase letters) {
  re2::RE2::Options options;
  // The constructor reports a bad pattern by throwing instead.
  options.set_log_errors(false);
  options.set_case_sensitive(letters == LetterCase::Matters);
  return options;
}

}   // namespace

Regex::Regex(std::string_view pattern, LetterCase letters) : compiled(new Compiled{{WithLineBreakAtEnd(pattern), Options(letters)}}) {
  if (!compiled->expression.ok()) throw std::invalid_argument("no regular expression: " + compiled->expression.error());
}

bool Regex::IsIn(std::string_view text) const { return re2::RE2::PartialMatch(re2::StringPiece(text.data(), text.size()), compiled->expression); }

std::optional<Regex::Match> Regex::Find(std::string_view text, size_t from) const {
  std::vector<re2::StringPiece> parts(size_t(compiled->expression.NumberOfCapturingGroups()) + 1);
  const re2::StringPiece whole(text.data(), text.size());
  // The whole text is passed along with `from`, not a cut-off rest, so "^" does not match at a
  // later start.
  if (from > text.size() || !compiled->expression.Match(whole, from, text.size(), re2::RE2::UNANCHORED, parts.data(), int(parts.size()))) return {};
  Match match{size_t(parts[0].data() - text.data()), parts[0].size(), std::string(parts[0]), {}};
  // A group that took no part in the match has null data.
  for (const auto& part : parts) match.groups.emplace_back(part.data() ? std::string(part) : std::string());
  return match;
}

std::vector<Regex::Match> Regex::FindAll(std::string_view text) const {
  std::vector<Match> all;
  for (size_t from = 0; auto match = Find(text, from);) {
    // An empty match still moves on by one byte, or the loop would never end: "x*" in "ab" matches
    // at 0, 1 and 2, then 3 is past the text.
    from = match->start + std::max<size_t>(match->length, 1);
    all.push_back(std::move(*match));
  }
  return all;
}
