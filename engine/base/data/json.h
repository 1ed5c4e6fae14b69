#pragma once

#include <string>
#include <string_view>

#include "engine/base/data/value.h"

// JSON from and to Values. Whole numbers become int64_t, others double; texts never turn into dates; members keep their order.
namespace Json {

struct Result {
  Value value;
  std::string error;   // "line 3, column 7: ..." when it failed; it never quotes the text, which may hold secrets
  explicit operator bool() const { return error.empty(); }
};

[[nodiscard]] Result Read(std::string_view text);
Value Parse(std::string_view text);   // none when it is no JSON, silently

enum class Layout { Compact, Indented };
std::string Write(const Value& value, Layout layout = Layout::Compact);   // the same value gives the same text always
std::string Quoted(std::string_view text);

}   // namespace Json
