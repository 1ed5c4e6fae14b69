/*
 * Cuts a text with tags into pieces that each have one look, and reads the lengths and colours
 * that tags carry. The reader goes through the text once: plain stretches become pieces in the
 * current look, and a tag either adds a piece of its own or changes that look. The look before
 * each opening tag is kept, so that the closing tag can take back its part. What can't be
 * understood fails without leaving a trace and is then added as text.
 */
#include "engine/render/gpu/text_tags.h"

#include "engine/base/text.h"

namespace gpu {
namespace {

// A tag with its attributes: sprite name="E" color=#FFF. The value right behind the name is an attribute without a name.
struct Tag {
  std::string name;
  std::map<std::string, std::string, std::less<>> attributes;
  bool closing = false;

  const std::string* Get(std::string_view attribute) const {
    const auto found = attributes.find(attribute);
    return found == attributes.end() ? nullptr : &found->second;
  }
};

// Takes what stands between the brackets. In size=50% the name ends at the equals sign, so the
// attribute's name is empty and its value 50%. If an attribute comes twice, the later one wins.
std::optional<Tag> ReadTag(std::string_view inside) {
  Tag tag;
  if (inside.starts_with('/')) tag.closing = true, inside.remove_prefix(1);
  while (inside.ends_with('/') || inside.ends_with(' ')) inside.remove_suffix(1);
  size_t at = std::min(inside.find_first_of("= "), inside.size());
  tag.name = ToLower(inside.substr(0, at));
  while (at < inside.size()) {
    const size_t name = inside.find_first_not_of(' ', at), equals = inside.find('=', at);
    // Keeps ordinary writing whole: in "a < b and c > d" the part between the brackets has no
    // equals sign and so is no tag.
    if (equals == std::string_view::npos) return {};
    size_t start = equals + 1, end;
    if (start < inside.size() && (inside[start] == '"' || inside[start] == '\'')) {
      end = inside.find(inside[start], start + 1);
      if (end == std::string_view::npos) return {};
      at = end + 1, start++;
    } else {
      at = end = std::min(inside.find(' ', start), inside.size());
    }
    tag.attributes[ToLower(Trim(inside.substr(name, equals - name)))] = inside.substr(start, end - start);
  }
  return tag;
}

// "50%", "1.5em", "+4" or "40", beside the size around it.
std::optional<float> ReadLength(std::string_view text, float around) {
  // With 60 around, 50% gives 30 and 1.5em gives 90. A plus sign starts from the size around; a
  // minus sign doesn't, because gaps and offsets take negative lengths as they are, and the size
  // tag adds the size itself.
  float unit = 1, base = 0;
  if (text.starts_with('+')) base = around;
  if (text.ends_with("%"))
    unit = around / 100, text.remove_suffix(1);
  else if (text.ends_with("em"))
    unit = around, text.remove_suffix(2);
  else if (text.ends_with("px"))
    text.remove_suffix(2);
  const auto number = ParseFloat(text);
  if (!number || !std::isfinite(*number) || std::abs(*number * unit) > 5000) return {};
  return base + *number * unit;
}

// Serves for one text: Read moves the pieces out at its end. The styles and sprites are held by
// reference and must outlive the reader.
class Reader {
 public:
  Reader(const TextStyle& style, const TextStyles& styles, const SpriteSet& sprites) : styles(styles), sprites(sprites) { now.style = style; }

  std::vector<TextPiece> Read(std::string_view text) {
    while (!text.empty()) {
      const size_t open = text.find_first_of("<\n");
      AddText(text.substr(0, open));
      if (open == std::string_view::npos) break;
      text.remove_prefix(open);
      if (text[0] == '\n') {
        Add(TextPiece::Kind::Break);
        text.remove_prefix(1);
        continue;
      }
      const size_t close = text.find('>');
      const auto tag = close == std::string_view::npos ? std::nullopt : ReadTag(text.substr(1, close - 1));
      const bool known = tag && Apply(*tag);
      // Only the bracket becomes text and reading goes on right behind it, so a tag further in is
      // still found: "<<b>" gives a "<" and then bold.
      if (!known) AddText("<");
      text.remove_prefix(known ? close + 1 : 1);
    }
    return std::move(pieces);
  }

 private:
  struct Look {
    TextStyle style;
    float raise = 0;
  };

  // The reference holds until the next piece is added, as the vector may move.
  TextPiece& Add(TextPiece::Kind kind) {
    TextPiece piece;
    piece.kind = kind, piece.style = now.style, piece.raise = now.raise;
    return pieces.emplace_back(std::move(piece));
  }

  void AddText(std::string_view text) {
    if (text.empty()) return;
    const bool same =
        !pieces.empty() && pieces.back().kind == TextPiece::Kind::Text && pieces.back().style == now.style && pieces.back().raise == now.raise;
    (same ? pieces.back() : Add(TextPiece::Kind::Text)).text += text;
  }

  // False means that neither the look nor the pieces have changed, which Read needs to show the
  // tag as text. Change therefore works on a copy.
  bool Apply(const Tag& tag) {
    if (tag.closing) return Close(tag.name);
    const std::string* value = tag.Get("");
    if (tag.name == "br" && !value) return Add(TextPiece::Kind::Break), true;
    if (tag.name == "sprite") return AddSprite(tag);
    if (tag.name == "space") {
      const auto gap = value ? ReadLength(*value, now.style.size) : std::nullopt;
      if (gap) Add(TextPiece::Kind::Gap).gap = *gap;
      return gap.has_value();
    }
    Look next = now;
    if (!Change(tag, value, next)) return false;
    opened.push_back({tag.name, now});
    now = next;
    return true;
  }

  bool Change(const Tag& tag, const std::string* value, Look& look) const {
    if (tag.name == "b") {
      // Bold within bold goes one step further, to ExtraBold; from other fonts it leads to Bold.
      look.style.font = look.style.font == "ExtraBold" || look.style.font == "Bold" ? "ExtraBold" : "Bold";
      return !value;
    }
    if (!value) return false;
    if (tag.name == "color") {
      const auto colour = ParseColour(*value);
      if (colour) look.style.colour = *colour;
      return colour.has_value();
    }
    if (tag.name == "alpha") {
      // "#80" is read as "#00000080", of which only the alpha is taken, 128 / 255 or about a half.
      const auto colour = value->size() == 3 && (*value)[0] == '#' ? ParseColour("#000000" + value->substr(1)) : std::nullopt;
      if (colour) look.style.colour.a = colour->a;
      return colour.has_value();
    }
    if (tag.name == "size") {
      const auto size = ReadLength(*value, look.style.size);
      // ReadLength gives -5 for "-5", so the size around is added here: 60 becomes 55. Results
      // below 0 are held at 0.
      const float relative = value->starts_with('-') ? look.style.size : 0;
      if (size) look.style.size = std::max(*size + relative, 0.0f);
      return size.has_value();
    }
    if (tag.name == "voffset") {
      const auto raise = ReadLength(*value, look.style.size);
      if (raise) look.raise = *raise;
      return raise.has_value();
    }
    if (tag.name == "style") {
      const auto found = styles.find(*value);
      if (found == styles.end()) return false;
      const float size = look.style.size;
      look.style = found->second;
      look.style.size = size;
      return true;
    }
    return false;
  }

  // Only what the tag itself changed goes back: tags may overlap.
  bool Close(const std::string& name) {
    // A closing tag from this list vanishes from the text even if nothing was opened; other
    // closing tags stay as text.
    static const std::vector<std::string> kKnown = {"b", "color", "alpha", "size", "voffset", "style"};
    if (std::find(kKnown.begin(), kKnown.end(), name) == kKnown.end()) return false;
    for (size_t i = opened.size(); i-- > 0;) {
      if (opened[i].name != name) continue;
      // Starts from the latest opening of that name. In <b><color=red></b> the font goes back
      // while the red stays, although the look kept for b had another colour.
      const Look& before = opened[i].before;
      if (name == "b") now.style.font = before.style.font;
      if (name == "color") now.style.colour = before.style.colour;
      if (name == "alpha") now.style.colour.a = before.style.colour.a;
      if (name == "size") now.style.size = before.style.size;
      if (name == "voffset") now.raise = before.raise;
      if (name == "style") now.style.font = before.style.font, now.style.colour = before.style.colour, now.style.edge = before.style.edge;
      opened.erase(opened.begin() + static_cast<ptrdiff_t>(i));
      break;
    }
    return true;
  }

  bool AddSprite(const Tag& tag) {
    PictureRef picture;
    // A name goes before an index, and an index before the bare value, which is read as an index
    // too. An unreadable colour doesn't stop the picture; it is shown untinted.
    if (const std::string* name = tag.Get("name")) {
      picture = sprites.Find(*name);
    } else if (const std::string* index = tag.Get("index") ? tag.Get("index") : tag.Get("")) {
      const auto number = ParseInt(*index);
      if (number && *number >= 0) picture = sprites.At(static_cast<size_t>(*number));
    }
    if (!picture) return false;
    TextPiece& piece = Add(TextPiece::Kind::Sprite);
    piece.sprite = picture;
    if (const std::string* text = tag.Get("color"))
      if (const auto colour = ParseColour(*text)) piece.style.colour = *colour, piece.tinted = true;
    return true;
  }

  struct Opened {
    std::string name;
    Look before;
  };
  const TextStyles& styles;
  const SpriteSet& sprites;
  Look now;
  std::vector<Opened> opened;
  std::vector<TextPiece> pieces;
};

}   // namespace

PictureRef SpriteSet::Find(std::string_view name) const {
  for (const auto& [known, picture] : sprites)
    if (known == name) return picture;
  return nullptr;
}

std::vector<TextPiece> ReadTags(std::string_view text, const TextStyle& style, const TextStyles& styles, const SpriteSet& sprites) {
  return Reader(style, styles, sprites).Read(text);
}

std::optional<Colour> ParseColour(std::string_view text) {
  static const std::map<std::string, unsigned, std::less<>> kNamed = {
      {"black", 0x000000},  {"white", 0xFFFFFF},  {"red", 0xFF0000},  {"green", 0x008000}, {"blue", 0x0000FF},
      {"yellow", 0xFFFF00}, {"orange", 0xFFA500}, {"cyan", 0x00FFFF}, {"lime", 0x00FF00},  {"grey", 0x808080},
      {"purple", 0x800080}, {"brown", 0xA52A2A},  {"pink", 0xFFC0CB}};
  if (!text.starts_with('#')) {
    const auto found = kNamed.find(ToLower(text));
    return found == kNamed.end() ? std::nullopt : std::optional(Colour::Hex(found->second));
  }
  std::string hex(text.substr(1));
  // Checked before std::stoul, which throws where it finds no digits and would also accept a sign
  // or leading blanks.
  if (hex.find_first_not_of("0123456789abcdefABCDEF") != std::string::npos) return {};
  if (hex.size() == 3 || hex.size() == 4) {
    std::string twice;
    for (char c : hex) twice += {c, c};
    hex = twice;
  }
  if (hex.size() == 6) hex += "FF";
  if (hex.size() != 8) return {};
  const unsigned value = static_cast<unsigned>(std::stoul(hex, nullptr, 16));
  // The last two digits are the alpha: FF880080 splits into FF8800 and 128 / 255. "#F80" has
  // become FF8800FF by now and is opaque.
  return Colour::Hex(value >> 8, (value & 255) / 255.0f);
}

}   // namespace gpu
