/*
 * Turns a text and its settings into placed characters, and keeps the result until something it
 * depends on changes. Lay gathers the options and starts afresh when a setting differs; Arranged
 * then lays the text into the node's rectangle, and evens out its lines or shortens it where
 * needed. Drawing and the Shown getters use that arrangement, while PreferredSize and Measure need
 * only the options and so work before the rectangle is final.
 */
#include "engine/ui/graphics/text.h"

#include "engine/render/gpu/painter.h"
#include "engine/scene/assets.h"
#include "engine/ui/graphics/sprite_set.h"
#include "engine/ui/graphics/text_style_sheet.h"
#include "engine/ui/interface_drawing.h"

DESCRIBE(TextStyleSheet::Entry, FIELDS(name, font, size, colour, edge, darkens))
DESCRIBE(TextStyleSheet, FIELDS(styles))
DESCRIBE(Text, FIELDS(text, style, size, minSize, lineSpacing, autoSize, wrap, bold, plain, align, place, margins, sprites) OPERATIONS(SetStyle)
                   CHECK(CheckStyle))

const gpu::Fonts& InterfaceDrawing::Fonts() {
  static const gpu::Fonts fonts;
  return fonts;
}

namespace {

Static<std::shared_ptr<gpu::TextStyles>> sheet{};

const gpu::TextStyles& Styles() {
  // Filled once. The empty map is stored before the sheet is loaded, so a failed load leaves it
  // empty and isn't tried again.
  if (*sheet) return **sheet;
  *sheet = std::make_shared<gpu::TextStyles>();
  if (const auto read = Assets::Load<TextStyleSheet>("settings/text-styles"))
    for (const auto& entry : read->styles) {
      gpu::TextStyle style{entry.font, entry.size, entry.colour, {}, entry.darkens};
      if (!entry.edge.empty()) style.edge = ParseColour(entry.edge);
      (**sheet)[entry.name] = style;
    }
  return **sheet;
}

gpu::TextStyle StyleOf(const std::string& name) {
  const auto found = Styles().find(name);
  return found == Styles().end() ? gpu::TextStyle() : found->second;
}

}   // namespace

// A finished layout and all it came from.
struct Text::Laid {
  // A new setting that changes the layout belongs here, in `same` and in the list that fills
  // `from`; otherwise changing it would leave the old layout in use.
  struct From {
    std::string text, style;
    float size, minSize, lineSpacing;
    bool autoSize, wrap, bold, plain;
    TextAlign align;
    TextPlace place;
    Vec4 margins;
    Shared<SpriteSet> sprites;
    bool hasOwnColour;
    bool operator==(const From&) const = default;
  };
  From from;
  gpu::SpriteSet sprites;
  gpu::TextOptions options;
  std::optional<Rect> in;   // none: not laid out yet
  gpu::TextLayout layout;
  // One slot for unlimited width and one for the last limited width, as Measure asks for both in
  // turn. A width of -1 means not measured yet.
  struct {
    float width = -1;
    Vec2 size;
  } preferred[2];
};

const Text::Laid& Text::Lay() const {
  // Only whether it differs from white is remembered, so going from red to blue keeps the layout,
  // while going from white to red makes a new one.
  const bool hasOwnColour = colour.r != 1 || colour.g != 1 || colour.b != 1;   // most styles' would only darken it
  const auto same = [&](const Laid::From& f) {
    return f.text == text && f.style == style && f.size == size && f.minSize == minSize && f.lineSpacing == lineSpacing && f.autoSize == autoSize &&
           f.wrap == wrap && f.bold == bold && f.plain == plain && f.align == align && f.place == place && f.margins == margins &&
           f.sprites == sprites && f.hasOwnColour == hasOwnColour;
  };
  if (laid && same(laid->from)) return *laid;
  // A new Laid also drops the arrangement and the preferred sizes, which were made with the old
  // options.
  laid = std::make_shared<Laid>();
  laid->from = {text, style, size, minSize, lineSpacing, autoSize, wrap, bold, plain, align, place, margins, sprites, hasOwnColour};
  // Tags name a sprite by the last part of its name: "icons/apple" becomes "apple". Without a
  // slash, rfind gives npos, and npos + 1 is 0: the whole name stays.
  if (sprites)
    for (const Shared<Sprite>& sprite : sprites->sprites)
      if (sprite) laid->sprites.sprites.emplace_back(sprite->Name().substr(sprite->Name().rfind('/') + 1), sprite->Picture());

  gpu::TextOptions& o = laid->options;
  o.style = StyleOf(style);
  if (size > 0) o.style.size = size;
  if (bold) o.style.font = "ExtraBold";
  if (hasOwnColour && !o.style.darkens) o.style.colour = {};
  // The casts need gpu::Across and gpu::Down to number their values as TextAlign and TextPlace do.
  o.across = static_cast<gpu::Across>(align);
  o.down = static_cast<gpu::Down>(place);
  const bool isName = plain && autoSize && place == TextPlace::Middle && text.find_first_of(" \n") == std::string::npos &&
                      std::ranges::none_of(CodePoints(text), gpu::MayBeginLine);
  o.wrap = wrap && !isName;   // a name isn't broken inside a word
  o.lineSpacing = lineSpacing;
  // With a style size of 60 and no minSize, a plain text in one line shrinks to 45 at the least,
  // others to 30. 0 turns shrinking off.
  o.smallest = !autoSize ? 0 : minSize > 0 ? minSize : o.style.size * (plain && !o.wrap ? 0.75f : 0.5f);   // names end in dots instead
  o.plain = plain;
  o.styles = &Styles();
  // Points into the same Laid, so a copy of it would still refer to the sprites of the first.
  o.sprites = &laid->sprites;
  return *laid;
}

std::string Text::CheckStyle() {
  // Without any styles there is nothing to compare with, so no name is reported.
  if (Styles().contains(style) || Styles().empty()) return "";
  std::vector<std::string> known;
  for (const auto& [name, look] : Styles()) known.push_back(name);
  return "there is no text style '" + style + "'" + DidYouMean(style, known);
}

std::string Text::ShownText() const {
  if (plain) return ReplaceAll(text, "\u200E", "");   // says that it is read from the left
  std::string shown;
  for (const gpu::TextPiece& piece : gpu::ReadTags(text, {}, Styles())) {
    shown += piece.text;
    if (piece.kind == gpu::TextPiece::Kind::Break) shown += "\n";
  }
  return shown;
}

float Text::FontSize() const { return Lay().options.style.size; }

namespace {

Rect Inside(Rect all, Vec4 margins) {
  // The rectangle starts at its bottom, so the bottom margin moves y and the top one only takes
  // height: 100 high with 10 above and 20 below leaves 70, starting 20 higher.
  return {all.x + margins.x, all.y + margins.w, all.width - margins.x - margins.z, all.height - margins.y - margins.w};
}

// Lines of about equal length, instead of a last word that stands alone.
void Balance(gpu::TextLayout& layout, const std::string& text, gpu::TextOptions options, Rect in) {
  // The size found before is kept and shrinking is off. Otherwise a narrower try could shrink the
  // letters instead of breaking into more lines.
  options.style.size = layout.fontSize;
  options.smallest = 0;
  const auto lay = [&](float width) {
    return gpu::LayText(InterfaceDrawing::Fonts(), text, options, {in.Centre().x - width / 2, in.y, width, in.height});
  };
  // `enough` moves only to widths that need no more lines than before. From 200 to 400, six
  // halvings leave a gap of about 3.
  float tooNarrow = layout.size.x / 2, enough = layout.size.x;
  for (int i = 0; i < 6; i++) {
    const float width = (tooNarrow + enough) / 2;
    (lay(width).lines > layout.lines ? tooNarrow : enough) = width;
  }
  // The found width is laid out once more, since the last try may have been too narrow. Should the
  // number of lines differ after all, the first layout stays.
  if (gpu::TextLayout balanced = lay(enough); balanced.lines == layout.lines) layout = std::move(balanced);
}

// A player's words may be longer than any place for them: the rest becomes dots.
void Shorten(gpu::TextLayout& layout, const std::string& text, gpu::TextOptions options, Rect in) {
  const auto isTooLong = [&] { return layout.size.x > in.width + 0.5f; };
  if (!isTooLong()) return;
  options.style.size = layout.fontSize;
  options.smallest = 0;
  // Bytes of the form 10xxxxxx continue a UTF-8 character, so the cut moves back to where that
  // character begins. Spaces before the dots are trimmed.
  const auto cut = [&](size_t end) {
    while (end > 0 && (text[end] & 0xC0) == 0x80) end--;   // amid a character
    layout = gpu::LayText(InterfaceDrawing::Fonts(), std::string(Trim(text.substr(0, end))) + "...", options, in);
  };
  // Halves the range between a length that fits and one that doesn't. The whole text is known to
  // be too long; length 0, the dots alone, is accepted untested.
  size_t enough = 0, tooMuch = text.size();
  while (tooMuch - enough > 1) {
    const size_t middle = (enough + tooMuch) / 2;
    cut(middle);
    (isTooLong() ? tooMuch : enough) = middle;
  }
  // The last try may have been one that was too long, so the best length is laid out again.
  cut(enough);
}

}   // namespace

const gpu::TextLayout& Text::Arranged() const {
  // Must come first: it may replace `laid`, whose empty `in` then forces a new arrangement below.
  Lay();
  const Rect in = Inside(GetNode()->Rect(), margins);
  if (laid->in != in) {
    laid->in = in;
    laid->layout = gpu::LayText(InterfaceDrawing::Fonts(), text, laid->options, in);
    // Only two to four lines are evened out; each try costs a whole layout.
    if (wrap && align == TextAlign::Centre && laid->layout.lines > 1 && laid->layout.lines < 5) Balance(laid->layout, text, laid->options, in);
    if (plain && !laid->options.wrap && autoSize) Shorten(laid->layout, text, laid->options, in);
  }
  return laid->layout;
}

Vec2 Text::PreferredSize(float width) const {
  Lay();
  // Index 0 is for unlimited width, 1 for any narrower one.
  auto& known = laid->preferred[width < 1e9f];
  if (known.width != width) known = {width, gpu::PreferredSize(InterfaceDrawing::Fonts(), text, laid->options, width)};
  return known.size;
}

Vec2 Text::ShownSize() const { return Arranged().size; }
float Text::ShownFontSize() const { return Arranged().fontSize; }
int Text::LineCount() const { return Arranged().lines; }
bool Text::IsFromRight() const { return Arranged().isFromRight; }

LayoutSize Text::Measure(LayoutAxis axis) const {
  if (axis == LayoutAxis::Horizontal) return {0, PreferredSize().x + margins.x + margins.z, 0};
  // The height of a wrapped text follows from the node's present width, so widths must be settled
  // before heights are measured.
  return {0, PreferredSize(wrap ? GetNode()->Size().x - margins.x - margins.z : 1e9f).y + margins.y + margins.w, 0};
}

void Text::Draw(gpu::Painter& painter, const gpu::Paint& paint) const { painter.Text(Arranged(), paint); }
