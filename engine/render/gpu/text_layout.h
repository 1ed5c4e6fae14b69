#pragma once

#include "engine/render/gpu/fonts.h"
#include "engine/render/gpu/text_tags.h"

namespace gpu {

enum class Across { Left, Centre, Right };
enum class Down { Top, Middle, Bottom };

struct TextOptions {
  TextStyle style;
  Across across = Across::Centre;
  Down down = Down::Middle;
  bool wrap = true;
  float lineSpacing = 1;   // from one base line to the next, in text sizes
  float smallest = 0;      // below the style's size: the text shrinks down to this until it fits
  bool plain = false;      // shows tags as they are written: for what players wrote
  const TextStyles* styles = nullptr;
  const SpriteSet* sprites = nullptr;
};

// A text with a place for every character, exact with and without a screen. Units of the rectangle it was laid into; y up.
struct TextLayout {
  struct Glyph {
    int face;
    uint32_t character;
    Vec2 pen;
    float size;
    Colour colour;
    std::optional<Colour> edge;
  };
  struct Sprite {
    PictureRef picture;
    Rect rect;
    Colour colour;
  };

  std::vector<Glyph> glyphs;
  std::vector<Sprite> sprites;
  Vec2 size;            // of all lines together
  float fontSize = 0;   // of the style, after shrinking
  int lines = 0;
  bool isFromRight = false;   // Hebrew or Arabic, perhaps with other words in it
};

// Chinese, Japanese and Korean stand without blanks: a line may begin with any of their characters.
inline bool MayBeginLine(uint32_t character) { return character >= 0x3040 && character < 0xD7B0; }

TextLayout LayText(const Fonts& fonts, std::string_view text, const TextOptions& options, Rect in);

// What the text takes when it may be as wide as `width`, or as it likes.
Vec2 PreferredSize(const Fonts& fonts, std::string_view text, const TextOptions& options, float width = 1e9f);

}   // namespace gpu
