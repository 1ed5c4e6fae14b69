/*
 * Converts between JSON text and Value. For reading, nlohmann's parser sends events to Reader,
 * which builds the Value directly with a stack of open containers; on an error Json::Read returns
 * an empty Value and a message with line and column. For writing, a recursive function appends to
 * one string, compact or indented. Both directions stop at a depth limit.
 */
#include "engine/base/data/json.h"

#include <nlohmann/json.hpp>

#include "engine/base/text.h"

namespace {

// Reader refuses to open another container when 200 are open. Write throws only beyond depth 200,
// counted from 0, so the limit never stops it from writing what was read; there it catches a list
// or map that contains itself.
constexpr size_t kDeepest = 200;

// A handler that returns false stops the parser.
class Reader : public nlohmann::json_sax<nlohmann::json> {
 public:
  Value root;
  size_t failedAt = 0;
  std::string problem;

  bool null() override { return Put(Value()); }
  bool boolean(bool v) override { return Put(v); }
  bool number_integer(number_integer_t v) override { return Put(int64_t(v)); }
  // nlohmann sends non-negative integers here. Those above INT64_MAX, such as 9223372036854775808,
  // don't fit an int64_t and become doubles, which may round them.
  bool number_unsigned(number_unsigned_t v) override { return v <= uint64_t(INT64_MAX) ? Put(int64_t(v)) : Put(double(v)); }
  bool number_float(number_float_t v, const string_t&) override { return Put(double(v)); }
  bool string(string_t& v) override { return Put(std::move(v)); }
  bool binary(binary_t&) override { return false; }
  bool start_object(size_t) override { return Open(ValueMap()); }
  bool end_object() override { return Close(); }
  bool start_array(size_t) override { return Open(ValueList()); }
  bool end_array() override { return Close(); }
  // The name comes before its value, so it waits in the open level until Put uses it.
  bool key(string_t& v) override {
    open.back().key = std::move(v);
    return true;
  }
  bool parse_error(size_t position, const std::string&, const nlohmann::detail::exception& e) override {
    failedAt = position;
    // 406 is nlohmann's error for a number out of range.
    problem = e.id == 406 ? "a number is too large" : "this is no JSON";
    return false;
  }

 private:
  struct Level {
    Value container;
    std::string key;
  };

  bool Put(Value v) {
    if (open.empty())
      root = std::move(v);
    else if (open.back().container.Is<ValueMap>())
      open.back().container.Get<ValueMap>().Set(open.back().key, std::move(v));
    else
      open.back().container.Get<ValueList>().Add(std::move(v));
    return true;
  }
  bool Open(Value container) {
    if (open.size() == kDeepest) {
      problem = "it is nested deeper than " + std::to_string(kDeepest);
      return false;
    }
    // The container goes into its parent while still empty, and a copy goes on the stack. This
    // needs copies to share their entries: what Put adds through the stack must appear in the
    // parent too. Close then only has to pop.
    Put(container);
    open.push_back({container, {}});
    return true;
  }
  bool Close() {
    open.pop_back();
    return true;
  }

  std::vector<Level> open;
};

void Write(const Value& value, Json::Layout layout, size_t depth, std::string& out) {
  const auto breakLine = [&](size_t level) {
    if (layout == Json::Layout::Indented) out.append("\n").append(level * 2, ' ');
  };
  const auto each = [&](char open, char close, const auto& items, const auto& item) {
    if (depth > kDeepest) throw std::invalid_argument("a value that holds itself can't be written");
    out += open;
    bool first = true;
    for (const auto& i : items) {
      if (!std::exchange(first, false)) out += ',';
      breakLine(depth + 1);
      item(i);
    }
    // An empty container stays "[]" or "{}" even when indented, as no line was broken for an item.
    if (!first) breakLine(depth);
    out += close;
  };

  if (value.Is<bool>())
    out += value.Get<bool>() ? "true" : "false";
  else if (value.Is<int>())
    out += ToText(value.Get<int>());
  else if (value.Is<int64_t>())
    out += ToText(value.Get<int64_t>());
  else if (value.IsNumber()) {
    const double number = value.Number();
    // A float is written from its own text, so 0.1f doesn't get the extra digits of its double.
    // JSON has no NaN or infinity, so those become strings.
    std::string text = value.Is<float>() ? ToText(value.Get<float>()) : ToText(number);
    if (!std::isfinite(number))
      text = Json::Quoted(text);
    else if (text.find_first_of(".E") == std::string::npos)
      text += ".0";   // so that it comes back as the kind it was
    out += text;
  } else if (value.Is<std::string>())
    out += Json::Quoted(value.Get<std::string>());
  else if (value.Is<DateTime>())
    out += Json::Quoted(value.Get<DateTime>().ToIso());
  else if (value.Is<ValueList>() && value.Get<ValueList>())
    each('[', ']', value.Get<ValueList>().All(), [&](const Value& v) { Write(v, layout, depth + 1, out); });
  else if (value.Is<ValueMap>() && value.Get<ValueMap>())
    each('{', '}', value.Get<ValueMap>().All(), [&](const auto& entry) {
      out.append(Json::Quoted(entry.key)).append(layout == Json::Layout::Indented ? ": " : ":");
      Write(entry.value, layout, depth + 1, out);
    });
  else
    out += "null";
}

}   // namespace

Json::Result Json::Read(std::string_view text) {
  // A UTF-8 byte order mark is dropped, and positions count from after it.
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  Reader reader;
  if (nlohmann::json::sax_parse(text.begin(), text.end(), &reader)) return {std::move(reader.root), {}};
  const std::string_view before = text.substr(0, std::min(reader.failedAt, text.size()));
  const auto line = std::count(before.begin(), before.end(), '\n') + 1;
  // With a line break at index 5 and a failure at 8, the last line starts at 6 and the column is
  // 2. Columns count bytes.
  const size_t column = before.size() - (before.rfind('\n') == std::string_view::npos ? 0 : before.rfind('\n') + 1);
  return {{}, Format("line {0}, column {1}: {2}", line, column, reader.problem)};
}

// Drops the message: broken text gives the same empty Value as "null", and only Read tells them
// apart.
Value Json::Parse(std::string_view text) { return Read(text).value; }

std::string Json::Write(const Value& value, Layout layout) {
  std::string out;
  ::Write(value, layout, 0, out);
  return out;
}

std::string Json::Quoted(std::string_view text) {
  std::string out = "\"";
  for (const char c : MendUtf8(text)) {   // a single broken character would make all of it unreadable
    // The two strings run in parallel: a line break, at index 4 of kShort, takes the 'n' at index
    // 4 of kLetters. Other control characters are written as four hex digits, so 0x1F ends in
    // 001f.
    static constexpr std::string_view kShort = "\"\\\b\f\n\r\t", kLetters = "\"\\bfnrt";
    if (const size_t at = kShort.find(c); at != std::string_view::npos)
      out += {'\\', kLetters[at]};
    else if (static_cast<unsigned char>(c) < 0x20)
      out.append("\\u00").append({"0123456789abcdef"[c >> 4], "0123456789abcdef"[c & 15]});
    else
      out += c;
  }
  return out + "\"";
}
