#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/gpu/bitmap.h"

namespace gpu {

// A character drawn for one size on screen, white. `left` and `top` lead from the pen on the base line to its upper left corner.
struct GlyphBitmap {
  Bitmap bitmap;
  int left = 0, top = 0;
};

// The game's typeface in its weights, "Light" to "ExtraBold", with others behind it for scripts that it lacks.
// Measures without a screen, in parts of the text size: what is laid out here looks the same on every phone.
class Fonts {
 public:
  Fonts();   // from assets/fonts, else where the system keeps them; throws when there are none
  explicit Fonts(const std::vector<std::filesystem::path>& folders);
  ~Fonts();

  int Face(std::string_view name) const;               // a weight, or the file of another typeface; throws when there is none
  int FaceWith(int face, uint32_t character) const;    // the face itself or one behind it
  float Advance(int face, uint32_t character) const;   // how far the pen moves on
  float Kerning(int face, uint32_t left, uint32_t right) const;

  // With an outline only that is drawn, `drop` pixels further down than up, and a hole where the character goes: faded texts need it.
  GlyphBitmap Draw(int face, uint32_t character, int pixels, int outline = 0, int drop = 0) const;

 private:
  struct Loaded;
  Loaded& Get(int face) const;   // opened when it is first needed
  std::vector<std::filesystem::path> folders;
  mutable std::vector<std::unique_ptr<Loaded>> faces;   // the weights, those behind them, others that were asked for
  mutable std::vector<std::string> others;
};

inline constexpr float kCapitals = 0.7f;   // height of a capital letter in parts of the text size

}   // namespace gpu
