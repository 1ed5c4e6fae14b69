/*
 * Turns typeface names into face numbers, then measures and draws single characters with SDL_ttf.
 * Face gives the number, FaceWith swaps it for a face that has the character, and the other
 * methods take it from there. Get opens a file at its first use: one font stays at 1000 pixels for
 * measuring, another changes size and outline for drawing. Advances and kernings are remembered
 * with their face, so the const methods do change shared state: fonts, caches and the list of
 * faces.
 */
#include "engine/render/gpu/fonts.h"

#include <SDL_ttf.h>

#include <array>
#include <stdexcept>
#include <unordered_map>

#include "engine/base/text.h"

namespace gpu {
namespace {

constexpr int kMeasured = 1000;   // pixels: advances come out in thousandths
constexpr std::array<const char*, 7> kWeights = {"ExtraLight", "Light", "Book", "Medium", "SemiBold", "Bold", "ExtraBold"};
struct Behind {
  const char* file;
  float size;   // beside the game's typeface: their letters are larger
};
constexpr std::array kBehind = {Behind{"DejaVuSans-Bold.ttf", 0.88f}, Behind{"wqy-microhei.ttc", 0.92f}};
// Faces 0 to 6 are the weights, 7 and 8 those behind them, and from 9 on come files asked for by
// name.
constexpr int kBehindFace = kWeights.size(), kOthers = kBehindFace + kBehind.size();

std::filesystem::path FindFile(const std::vector<std::filesystem::path>& folders, const std::string& name) {
  for (const auto& folder : folders)
    if (std::filesystem::exists(folder / name)) return folder / name;
  std::string all;
  for (const auto& folder : folders) all += " " + folder.string();
  throw std::runtime_error("the font " + name + " is in none of:" + all + " (Debian: fonts-dosis, fonts-dejavu-core, fonts-wqy-microhei)");
}

using Font = std::unique_ptr<TTF_Font, decltype(&TTF_CloseFont)>;
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Both bitmaps are placed from the same pen, with `top` counted upwards: tops of 12 for `from` and
// 10 for the hole put the hole's row 0 on row 2.
void CutOut(GlyphBitmap& from, const GlyphBitmap& hole) {
  for (int y = 0; y < hole.bitmap.height; y++)
    for (int x = 0; x < hole.bitmap.width; x++) {
      const int toX = x + hole.left - from.left, toY = y + from.top - hole.top;
      if (toX < 0 || toY < 0 || toX >= from.bitmap.width || toY >= from.bitmap.height) continue;
      uint8_t* to = from.bitmap.At(toX, toY);
      // One channel stands for all four, since glyphs are white and multiplied by alpha. Ink of
      // 200 under a hole of 51 becomes 200 * 204 / 255 = 160.
      std::fill_n(to, 4, static_cast<uint8_t>(to[0] * (255 - hole.bitmap.At(x, y)[3]) / 255));
    }
}

}   // namespace

struct Fonts::Loaded {
  std::filesystem::path path;
  float size;   // of a letter, beside the first typeface
  // SDL reads these bytes in place for as long as the fonts are open. Declared before the fonts,
  // they are freed after them.
  Bytes file{};
  Font measure{nullptr, TTF_CloseFont}, draw{nullptr, TTF_CloseFont};
  int pixels = kMeasured, outline = 0;   // of `draw`
  float bars = 0;                        // width of "||"
  std::unordered_map<uint32_t, float> advances{};
  std::unordered_map<uint64_t, float> kernings{};

  void Open() {
    file = ReadFile(path);
    for (Font* font : {&measure, &draw}) {
      font->reset(TTF_OpenFontRW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1, kMeasured));
      if (!*font) throw std::runtime_error(path.string() + " is no font: " + TTF_GetError());
    }
    int width = 0;
    TTF_SizeUTF8(measure.get(), "||", &width, nullptr);
    bars = static_cast<float>(width);
  }
};

// Tests `draw` because Open fills it last. Each Loaded has its own place on the heap, so the
// reference holds while Face adds more.
Fonts::Loaded& Fonts::Get(int face) const {
  Loaded& font = *faces[static_cast<size_t>(face)];
  if (!font.draw) font.Open();
  return font;
}

Fonts::Fonts() : Fonts({"assets/fonts", "/usr/share/fonts/opentype/dosis", "/usr/share/fonts/truetype/dejavu", "/usr/share/fonts/truetype/wqy"}) {}

Fonts::Fonts(const std::vector<std::filesystem::path>& folders) : folders(folders) {
  if (TTF_Init() != 0) throw std::runtime_error(std::string("fonts: ") + TTF_GetError());
  for (const char* weight : kWeights) faces.emplace_back(new Loaded{FindFile(folders, std::string("Dosis-") + weight + ".otf"), 1});
  for (const Behind& behind : kBehind) faces.emplace_back(new Loaded{FindFile(folders, behind.file), behind.size});
}

Fonts::~Fonts() {
  // The fonts must be closed before SDL_ttf shuts down.
  faces.clear();
  TTF_Quit();
}

int Fonts::Face(std::string_view name) const {
  for (size_t i = 0; i < kWeights.size(); i++)
    if (name == kWeights[i]) return static_cast<int>(i);
  const auto known = std::find(others.begin(), others.end(), name);
  if (known != others.end()) return kOthers + static_cast<int>(known - others.begin());
  // The ending goes before the folder: a .ttf in the last folder wins over an .otf in the first.
  for (const char* ending : {".ttf", ".otf"}) {
    for (const auto& folder : folders) {
      const auto file = folder / (std::string(name) + ending);
      if (!std::filesystem::exists(file)) continue;
      // Both lists grow together, which keeps entry n of `others` at face 9 + n.
      others.emplace_back(name);
      faces.emplace_back(new Loaded{file, 1});
      return static_cast<int>(faces.size()) - 1;
    }
  }
  throw std::runtime_error("no font is called '" + std::string(name) + "'" + DidYouMean(name, {kWeights.begin(), kWeights.end()}));
}

int Fonts::FaceWith(int face, uint32_t character) const {
  const auto has = [&](int other) { return TTF_GlyphIsProvided32(Get(other).measure.get(), character) != 0; };
  if (has(face)) return face;
  for (int behind = kBehindFace; behind < kOthers; behind++)
    if (has(behind)) return behind;
  // When no face has the character, the first one behind still gives the caller something to
  // measure and draw.
  return kBehindFace;
}

float Fonts::Advance(int face, uint32_t character) const {
  Loaded& font = Get(face);
  const auto [entry, fresh] = font.advances.try_emplace(character);
  if (fresh) {
    int advance = 0;
    TTF_GlyphMetrics32(font.measure.get(), character, nullptr, nullptr, nullptr, nullptr, &advance);
    // An advance of 500 pixels in a face of size 0.88 gives 0.44 of the text size.
    entry->second = static_cast<float>(advance) / kMeasured * font.size;
  }
  return entry->second;
}

// Measured between two bars, which stand alone in every font: the table that SDL reads lacks many pairs.
float Fonts::Kerning(int face, uint32_t left, uint32_t right) const {
  Loaded& font = Get(face);
  const auto [entry, fresh] = font.kernings.try_emplace(static_cast<uint64_t>(left) << 32 | right);
  if (fresh) {
    int width = 0;
    TTF_SizeUTF8(font.measure.get(), ("|" + FromCodePoint(left) + FromCodePoint(right) + "|").c_str(), &width, nullptr);
    // With bars of 500, a width of 1660 and advances of 0.62 and 0.60, the kerning is 1.16 - 1.22
    // = -0.06. Advance fills another map, so `entry` stays valid.
    entry->second = (static_cast<float>(width) - font.bars) / kMeasured * font.size - Advance(face, left) - Advance(face, right);
  }
  return entry->second;
}

GlyphBitmap Fonts::Draw(int face, uint32_t character, int pixels, int outline, int drop) const {
  Loaded& font = Get(face);
  const int size = std::max(1, static_cast<int>(std::lround(static_cast<float>(pixels) * font.size)));
  // Set only on a change, because SDL_ttf then throws away the glyphs it has cached.
  if (font.pixels != size) TTF_SetFontSize(font.draw.get(), font.pixels = size);
  if (font.outline != outline) TTF_SetFontOutline(font.draw.get(), font.outline = outline);
  int before = 0;
  TTF_GlyphMetrics32(font.draw.get(), character, &before, nullptr, nullptr, nullptr, nullptr);
  // Without the blank behind it, the right side of an outline would be cut off.
  const Surface drawn(TTF_RenderUTF8_Blended(font.draw.get(), (FromCodePoint(character) + " ").c_str(), {255, 255, 255, 255}), SDL_FreeSurface);
  if (!drawn) return {};   // a character of no width
  const int width = drawn->w, height = drawn->h;
  const auto alpha = [&](int x, int y) {
    if (x < 0 || y < 0 || x >= width || y >= height) return 0;
    return static_cast<int>(reinterpret_cast<const Uint32*>(static_cast<const char*>(drawn->pixels) + static_cast<ptrdiff_t>(y) * drawn->pitch)[x] >>
                            24);
  };
  int left = width, right = -1, top = height, bottom = -1;
  for (int y = 0; y < height; y++)
    for (int x = 0; x < width; x++)
      if (alpha(x, y)) left = std::min(left, x), right = std::max(right, x), top = std::min(top, y), bottom = std::max(bottom, y);
  // Nothing was inked, as with a space: `right` is still -1.
  if (right < left) return {};

  // The box includes both its edges, hence the + 1, and gets `drop` more rows below for the smear.
  GlyphBitmap glyph{Bitmap(right - left + 1, bottom - top + 1 + drop), left - outline + std::min(before, 0),
                    TTF_FontAscent(font.draw.get()) - outline - top};
  for (int y = top; y <= bottom; y++)
    for (int x = left; x <= right; x++) {
      int ink = alpha(x, y);
      // The outline leaves hairs open where its two sides meet.
      if (outline && ink < 255) ink = std::max({ink, std::min(alpha(x, y - 2), alpha(x, y + 2)), std::min(alpha(x - 2, y), alpha(x + 2, y))});
      // Ink in row 5 with a drop of 2 fills rows 5, 6 and 7; where smears overlap, the strongest
      // stays.
      for (int down = 0; ink && down <= drop; down++) {
        uint8_t* to = glyph.bitmap.At(x - left, y - top + down);
        std::fill_n(to, 4, std::max(to[0], static_cast<uint8_t>(ink)));
      }
    }
  // Draws the plain character at the same size for the hole. That call has no outline, so it goes
  // no deeper.
  if (outline) CutOut(glyph, Draw(face, character, pixels));
  return glyph;
}

}   // namespace gpu
