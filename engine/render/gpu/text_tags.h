#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/gpu/pictures.h"

namespace gpu {

// How characters look. White text on pictures has an edge, coloured after what it stands on; text on cream has none.
struct TextStyle {
  std::string font = "ExtraBold";
  float size = 60;
  Colour colour;
  std::optional<Colour> edge;
  bool darkens = false;   // colours that the text is given

  bool operator==(const TextStyle&) const = default;
};
using TextStyles = std::map<std::string, TextStyle, std::less<>>;

// The little pictures that a text can show, by name or in their order.
struct SpriteSet {
  std::vector<std::pair<std::string, PictureRef>> sprites;

  PictureRef Find(std::string_view name) const;
  PictureRef At(size_t index) const { return index < sprites.size() ? sprites[index].second : nullptr; }
};

// A piece of a text that looks the same throughout, a little picture, a gap or the end of a line.
struct TextPiece {
  enum class Kind { Text, Sprite, Gap, Break };

  Kind kind = Kind::Text;
  std::string text;
  TextStyle style;
  float raise = 0;   // above the line
  float gap = 0;     // may be negative
  PictureRef sprite;
  bool tinted = false;   // the sprite takes the style's colour, not only its alpha
  int depth = 0;         // of changes between what is read from the left and, at odd depths, from the right

  bool operator==(const TextPiece&) const = default;
};

// Reads the tags of a text:
//   <color=#FFD61F> <color=red> <alpha=#80> <size=50%> <size=40> <size=+5> <b> <style="Name">   until </color> and so on
//   <sprite name=E> <sprite index=0> <sprite name="E" color=#FFFFFF80>   <space=-1em>   <voffset=0.3em>   <br>
// Sizes are units, em or % of the size around. A named style changes colour, edge and font, never the size.
// What is no tag, or names what isn't there, stays as text.
std::vector<TextPiece> ReadTags(std::string_view text, const TextStyle& style, const TextStyles& styles = {}, const SpriteSet& sprites = {});

std::optional<Colour> ParseColour(std::string_view text);   // "#F80", "#FF8800", with alpha behind it, or a name

}   // namespace gpu
