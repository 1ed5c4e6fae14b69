/*
 * Turns a text into glyphs and pictures with places inside a rectangle. The text is cut into
 * pieces, split further by reading direction where letters call for it, measured into items and
 * broken into lines, which are then placed from the top down. Items point into the vector of
 * pieces and lines hold indices into the items, so the pieces must stay where they are while a
 * layout is in use. Lines are broken in reading order and turned into the order seen from the left
 * only when they are placed.
 */
#include "engine/render/gpu/text_layout.h"

#include <fribidi.h>

#include "engine/base/text.h"

namespace gpu {
namespace {

// A character, little picture or gap before it has a place.
struct Item {
  const TextPiece* piece;
  // Stays 0 for pictures, gaps and breaks; kerning and drawing tell letters from them by it.
  uint32_t character = 0;
  int face = 0;
  float width = 0;   // with the kerning before it
  bool blank = false;
  bool endsLine = false;
};

struct Line {
  size_t first, end;   // without the blanks behind it
  float width = 0, height = 0;
};

bool Invisible(uint32_t c) {   // joiners, marks of direction and of picture style, the letters within a flag
  return c == '\r' || c == 0xAD || c == 0x61C || (c >= 0x200B && c <= 0x200F) || (c >= 0x202A && c <= 0x202E) || (c >= 0x2060 && c <= 0x206F) ||
         (c >= 0xFE00 && c <= 0xFE0F) || c == 0xFEFF || (c >= 0xE0000 && c <= 0xE007F);
}

constexpr float kSpriteMargin = 0.08f;   // of the letters' size, so that pictures don't touch them

// A picture is as high as the letters' size and keeps its proportions: 64 by 32 at size 50 takes
// 50 * (2 + 0.16) = 108.
std::vector<Item> Measure(const Fonts& fonts, const std::vector<TextPiece>& pieces) {
  std::vector<Item> items;
  for (const TextPiece& piece : pieces) {
    if (piece.kind == TextPiece::Kind::Sprite) {
      const Vec2 size = piece.sprite->Size();
      items.push_back({&piece, 0, 0, piece.style.size * (size.x / std::max(size.y, 1.0f) + 2 * kSpriteMargin)});
    } else if (piece.kind == TextPiece::Kind::Gap) {
      items.push_back({&piece, 0, 0, piece.gap});
    } else if (piece.kind == TextPiece::Kind::Break) {
      items.push_back({.piece = &piece, .endsLine = true});
    } else {
      const int face = fonts.Face(piece.style.font);
      for (uint32_t c : CodePoints(piece.text)) {
        if (Invisible(c)) continue;
        // Tabs and other control characters become blanks, which also keeps the character of a
        // text item from being 0.
        if (c < ' ') c = ' ';
        Item item{&piece, c, fonts.FaceWith(face, c)};
        item.blank = c == ' ' || c == 0x3000;
        item.width = fonts.Advance(item.face, c) * piece.style.size;
        const bool isAccent = item.width == 0;   // it stands on the letter before it
        if (!isAccent && !items.empty() && items.back().face == item.face && items.back().character &&
            items.back().piece->style.size == piece.style.size)
          item.width += fonts.Kerning(item.face, items.back().character, c) * piece.style.size;
        items.push_back(item);
      }
    }
  }
  return items;
}

// Breaks behind blanks; a word longer than the line breaks anywhere, and `whole` tells of it.
std::vector<Line> Break(const std::vector<Item>& items, float most, float emptyHeight, bool& whole) {
  std::vector<Line> lines;
  whole = true;
  size_t first = 0;
  while (true) {
    size_t end = first, wordEnd = first, next = first;   // wordEnd: where the line can end, next: where the following one starts
    float width = 0;
    bool full = false;
    for (; end < items.size() && !items[end].endsLine; end++) {
      if (items[end].blank) {
        // The first blank of a run fixes the end and the last one the next start, so blanks
        // between two lines belong to neither.
        if (end > first && !items[end - 1].blank) wordEnd = end;
        next = end + 1;
      } else if (end > first) {
        if (MayBeginLine(items[end].character)) wordEnd = next = end;
        // Blanks aren't tested and may hang over. The first item of a line is taken however wide
        // it is, or the loop would never advance. With most = 100 and "ab cd" at 30 a letter and
        // 10 for the blank, c reaches 100, d would reach 130, and the next line starts at c.
        full = width + items[end].width > most + 0.01f;
        if (full) break;
      }
      width += items[end].width;
    }
    // Without overflow the line runs to the break or the end of the text, and next skips the break
    // itself. With overflow and no place to end, it is cut before the item that was too much.
    if (!full)
      wordEnd = end, next = end + 1;
    else if (wordEnd == first)
      wordEnd = next = end, whole = false;

    Line line{first, wordEnd};
    while (line.end > line.first && items[line.end - 1].blank) line.end--;
    float reach = 0;   // what steps back over a picture may end before it
    for (size_t i = line.first; i < line.end; i++) {
      reach += items[i].width;
      line.width = std::max(line.width, reach);
      line.height = std::max(line.height, items[i].piece->style.size);
    }
    if (line.height == 0) line.height = wordEnd < items.size() ? items[wordEnd].piece->style.size : emptyHeight;
    lines.push_back(line);
    if (!full && end >= items.size()) return lines;
    first = next;
  }
}

struct Laid {
  std::vector<Item> items;
  std::vector<Line> lines;
  Vec2 size;
  bool whole;
};

Laid Lay(const Fonts& fonts, const std::vector<TextPiece>& pieces, const TextOptions& options, float size, float width) {
  Laid laid;
  laid.items = Measure(fonts, pieces);
  laid.lines = Break(laid.items, options.wrap ? width : 1e9f, size, laid.whole);
  for (size_t i = 0; i < laid.lines.size(); i++) {
    laid.size.x = std::max(laid.size.x, laid.lines[i].width);
    laid.size.y += laid.lines[i].height * (i ? options.lineSpacing : 1);
  }
  return laid;
}

// Hebrew and Arabic are read from the right, also amid other words, and Arabic letters join. What players write begins where its first
// letter wants it, the game's own sentences begin at the left.
std::vector<TextPiece> Direct(std::vector<TextPiece> pieces, FriBidiParType start) {
  // In UTF-8 the lead byte 0xD6 starts at U+0580, just before Hebrew; the bytes that follow a lead
  // byte are below 0xC0 and don't count.
  const auto isEuropean = [](const TextPiece& piece) { return std::ranges::none_of(piece.text, [](char c) { return uint8_t(c) >= 0xD6; }); };
  if (std::ranges::all_of(pieces, isEuropean)) return pieces;

  std::vector<FriBidiChar> all;
  std::vector<const TextPiece*> owners;
  for (const TextPiece& piece : pieces) {
    // A picture, gap or break counts as one neutral character, so that owners and the arrays below
    // keep one entry per character.
    for (uint32_t c : piece.kind == TextPiece::Kind::Text ? CodePoints(piece.text) : std::vector<uint32_t>{0xFFFC}) all.push_back(c);
    owners.resize(all.size(), &piece);
  }
  const int count = static_cast<int>(all.size());
  std::vector<FriBidiCharType> types(all.size());
  std::vector<FriBidiBracketType> brackets(all.size());
  std::vector<FriBidiLevel> depths(all.size());
  std::vector<FriBidiArabicProp> joints(all.size());
  fribidi_get_bidi_types(all.data(), count, types.data());
  for (FriBidiCharType& type : types)
    if (type == FRIBIDI_TYPE_RLO || type == FRIBIDI_TYPE_LRO) type = FRIBIDI_TYPE_BN;   // a name could turn the whole sentence around
  fribidi_get_bracket_types(all.data(), count, types.data(), brackets.data());
  // The result is the deepest level plus one, or 0 on failure; below 2 there is nothing to turn
  // and the pieces stay as they came.
  if (fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &start, depths.data()) < 2) return pieces;
  fribidi_get_joining_types(all.data(), count, joints.data());
  fribidi_join_arabic(types.data(), count, depths.data(), joints.data());
  // Joined forms and mirrored brackets replace letters without changing the count; where two
  // letters merge, the spare place gets U+FEFF, which Invisible drops later.
  fribidi_shape(FRIBIDI_FLAGS_DEFAULT | FRIBIDI_FLAGS_ARABIC, depths.data(), count, joints.data(), all.data());

  std::vector<TextPiece> directed;
  for (size_t i = 0; i < all.size(); i++) {
    if (i == 0 || owners[i] != owners[i - 1] || depths[i] != depths[i - 1]) {
      directed.push_back(*owners[i]);
      directed.back().text.clear();
      directed.back().depth = depths[i];
    }
    if (owners[i]->kind == TextPiece::Kind::Text) directed.back().text += FromCodePoint(all[i]);
  }
  return directed;
}

// Puts a line's items as they stand from the left.
void Turn(std::span<Item> line) {
  // Runs are reversed from the deepest level up to 1, so a number inside Hebrew is turned twice
  // and reads normally: A b c 1 2 at depths 0 1 1 2 2 becomes A b c 2 1, then A 1 2 c b.
  int depth = 0;
  for (const Item& item : line) depth = std::max(depth, item.piece->depth);
  for (; depth > 0; depth--)
    for (auto from = line.begin(); from != line.end();) {
      const auto to = std::find_if(from, line.end(), [&](const Item& item) { return item.piece->depth < depth; });
      std::reverse(from, to);
      from = to == line.end() ? to : to + 1;
    }
}

std::vector<TextPiece> Pieces(std::string_view text, const TextOptions& options) {
  static const TextStyles kNoStyles;
  static const SpriteSet kNoSprites;
  if (!options.plain)
    return Direct(ReadTags(text, options.style, options.styles ? *options.styles : kNoStyles, options.sprites ? *options.sprites : kNoSprites),
                  FRIBIDI_PAR_LTR);
  std::vector<TextPiece> pieces;
  for (const std::string& line : Split(text, "\n")) {
    if (!pieces.empty()) pieces.push_back({.kind = TextPiece::Kind::Break, .style = options.style});
    pieces.push_back({.text = line, .style = options.style});
  }
  return Direct(std::move(pieces), FRIBIDI_PAR_ON);
}

std::vector<TextPiece> Shrunk(std::vector<TextPiece> pieces, float factor) {
  for (TextPiece& piece : pieces) piece.style.size *= factor, piece.raise *= factor, piece.gap *= factor;
  return pieces;
}

}   // namespace

TextLayout LayText(const Fonts& fonts, std::string_view text, const TextOptions& options, Rect in) {
  std::vector<TextPiece> pieces = Pieces(text, options);
  const float wanted = options.style.size;
  float size = wanted;
  Laid laid = Lay(fonts, pieces, options, size, in.width);
  auto fits = [&] { return laid.whole && laid.size.x <= in.width + 0.5f && laid.size.y <= in.height + 0.5f; };
  if (options.smallest > 0 && options.smallest < wanted && !fits()) {
    // Each attempt scales from this copy, as shrinking what is already shrunk would add up. It
    // replaces pieces before laying, since the new items point into them.
    const std::vector<TextPiece> full = pieces;
    auto attempt = [&](int whole) {
      size = static_cast<float>(whole);
      pieces = Shrunk(full, size / wanted);
      laid = Lay(fonts, pieces, options, size, in.width);
      return fits();
    };
    // From 20 to 24, 22 is tried first; if it fits, 23; if that doesn't, 22 stays.
    int low = static_cast<int>(std::ceil(options.smallest)),
        high = static_cast<int>(std::ceil(wanted));   // whole sizes: their characters are drawn once
    while (high - low > 1) (attempt((low + high) / 2) ? low : high) = (low + high) / 2;
    // The last attempt may have failed, and low may not have been tried at all. It is used even if
    // the text still sticks out.
    attempt(low);
  }

  TextLayout out;
  out.size = laid.size, out.fontSize = size, out.lines = static_cast<int>(laid.lines.size());
  out.isFromRight = std::ranges::all_of(pieces, [](const TextPiece& piece) { return piece.depth > 0; });
  const Across across = options.across == Across::Left && out.isFromRight && out.lines > 1 ? Across::Right : options.across;   // lines begin together
  // The upper edge of the text: in the middle, 60 of text in a height of 100 starts at 80 and
  // leaves 20 on both sides.
  float top = options.down == Down::Top ? in.y + in.height : options.down == Down::Bottom ? in.y + laid.size.y : in.y + (in.height + laid.size.y) / 2;
  for (const Line& line : laid.lines) {
    const float spare = in.width - line.width;
    float x = in.x + (across == Across::Left ? 0 : across == Across::Right ? spare : spare / 2);
    // A strip of kCapitals times the height, standing on the base line, is centred in the line.
    const float base = top - line.height * (1 + kCapitals) / 2;
    Turn({laid.items.begin() + line.first, laid.items.begin() + line.end});
    for (size_t i = line.first; i < line.end; i++) {
      const Item& item = laid.items[i];
      const TextStyle& style = item.piece->style;
      if (item.piece->kind == TextPiece::Kind::Sprite) {
        const Colour colour = item.piece->tinted ? style.colour : Colour{1, 1, 1, style.colour.a};
        const float margin = kSpriteMargin * style.size;
        out.sprites.push_back({item.piece->sprite,
                               {x + margin, base + item.piece->raise - style.size * (1 - kCapitals) / 2, item.width - 2 * margin, style.size},
                               colour});
      } else if (item.character && !item.blank) {
        // Kerning lies before the letter, so the pen moves by it: an advance of 30 in a width of
        // 28 puts the pen 2 to the left.
        const float kerned = item.width - fonts.Advance(item.face, item.character) * style.size;
        out.glyphs.push_back({item.face, item.character, {x + kerned, base + item.piece->raise}, style.size, style.colour, style.edge});
      }
      x += item.width;
    }
    top -= line.height * options.lineSpacing;
  }
  return out;
}

// Measures at the style's own size, without shrinking; width matters only if options.wrap is set.
Vec2 PreferredSize(const Fonts& fonts, std::string_view text, const TextOptions& options, float width) {
  return Lay(fonts, Pieces(text, options), options, options.style.size, width).size;
}

}   // namespace gpu
