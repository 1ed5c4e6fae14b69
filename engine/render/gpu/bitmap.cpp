/*
 * Reads pictures from memory into bitmaps of four bytes a pixel, with colours multiplied by their
 * alpha, and cuts, scales and writes them. ReadBitmap sends SVGs through ReadSvg and DrawRows,
 * others straight to SDL_image; on both ways Take makes the bitmap. Saving goes the other way:
 * Encode divides the alpha out again and lets SDL_image write into memory. Failures come back as
 * an empty optional, empty bytes or false.
 */
#include "engine/render/gpu/bitmap.h"

#include <SDL.h>
#include <SDL_image.h>

#include <cstring>
#include <fstream>
#include <future>
#include <memory>
#include <sstream>
#include <string_view>

#include "engine/base/text.h"

namespace gpu {
namespace {

constexpr int kLargest = 8192;           // pixels along one side
constexpr int kWorthSharing = 200'000;   // pixels of an SVG
constexpr int kBands = 8;

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Rounds to the nearest: 200 at alpha 128 is 25727 / 255, so 100. The result never exceeds alpha.
uint8_t Times(int colour, int alpha) { return static_cast<uint8_t>((colour * alpha + 127) / 255); }

// Owns the surface from here on and frees it on each way out. Null is allowed, so a loader's
// result can be passed in unchecked.
std::optional<Bitmap> Take(SDL_Surface* raw) {
  const Surface surface(raw, SDL_FreeSurface);
  if (!surface || surface->w < 1 || surface->h < 1 || surface->w > kLargest || surface->h > kLargest) return {};
  // RGBA32 means the bytes R, G, B, A in this order on any processor, which the loop below and the
  // upload of the pixels can rely on.
  const bool isPlain = surface->format->format == SDL_PIXELFORMAT_RGBA32;
  const Surface converted(isPlain ? nullptr : SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
  const SDL_Surface* const plain = isPlain ? surface.get() : converted.get();
  if (!plain) return {};
  Bitmap bitmap(plain->w, plain->h);
  for (int y = 0; y < bitmap.height; y++) {
    // Rows of a surface may be padded, so each starts at a multiple of pitch, not of width * 4.
    const uint8_t* from = static_cast<const uint8_t*>(plain->pixels) + static_cast<ptrdiff_t>(y) * plain->pitch;
    uint8_t* to = bitmap.At(0, y);
    for (int x = 0; x < bitmap.width; x++, from += 4, to += 4) {
      if (from[3] == 0) continue;
      std::memcpy(to, from, 4);
      if (from[3] == 255) continue;   // as most are
      for (int k = 0; k < 3; k++) to[k] = Times(from[k], from[3]);
    }
  }
  return bitmap;
}

// The stream reads the caller's bytes without copying them, so they must outlive it.
SDL_RWops* Open(std::span<const uint8_t> file) { return SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())); }

std::string_view Text(std::span<const uint8_t> file) { return {reinterpret_cast<const char*>(file.data()), file.size()}; }

// Looks only at the beginning, which leaves room for an XML header and comments but spares a
// search through large photos.
bool IsSvg(std::span<const uint8_t> file) { return Text(file).substr(0, 4096).find("<svg") != std::string_view::npos; }

// The name brings its leading space and its =" along, so that " width=\"" does not match
// stroke-width. Reading stops at the first character that is no number: 120px gives 120. A missing
// attribute gives 0.
float NumberAfter(std::string_view tag, std::string_view name) {
  const size_t at = tag.find(name);
  return at == std::string_view::npos ? 0 : std::strtof(std::string(tag.substr(at + name.size(), 16)).c_str(), nullptr);
}

// Places of a gradient are parts of the painted shape, unless it says otherwise. The library takes bare numbers for units: it needs percents.
void SpellOutGradients(std::string& text) {
  // The space after the word keeps closing tags out. A place of 0.5 becomes 50 percent; values
  // that are percents already stay.
  for (size_t at = 0; (at = text.find("Gradient ", at)) != std::string::npos; at++) {
    const std::string tag = text.substr(at, text.find('>', at) - at);
    if (tag.find("userSpaceOnUse") != std::string::npos) continue;
    for (const char* name : {" x1=\"", " y1=\"", " x2=\"", " y2=\"", " cx=\"", " cy=\"", " r=\"", " fx=\"", " fy=\""}) {
      // Asked of this tag alone, since the search in the whole text would otherwise find the
      // attribute in a later tag.
      if (tag.find(name) == std::string::npos) continue;
      // Searched anew for each name, because the replacements before it have shifted the text.
      const size_t start = text.find(name, at) + std::strlen(name), end = text.find('"', start);
      const std::string number = text.substr(start, end - start);
      if (end != std::string::npos && !number.ends_with('%'))
        text.replace(start, end - start, ToText(std::strtof(number.c_str(), nullptr) * 100) + "%");
    }
  }
}

// Some rows of an SVG that is stretched to a size.
std::optional<Bitmap> DrawRows(std::span<const uint8_t> file, int width, int height, int first, int rows) {
  // Without an <svg the second search starts past the end and fails too, so the one test of end
  // covers both.
  const size_t start = Text(file).find("<svg"), end = Text(file).find('>', start);
  const auto size = SizeOfPicture(file);
  if (!size || end == std::string_view::npos) return {};
  const std::string_view tag = Text(file).substr(start, end - start);
  // Without a viewBox, the units of the drawing are those of its width and height.
  Rect box = {0, 0, size->x, size->y};
  if (const size_t at = tag.find(" viewBox=\""); at != std::string_view::npos) {
    std::istringstream numbers(std::string(tag.substr(at + 10, 80)));
    numbers >> box.x >> box.y >> box.width >> box.height;
  }
  // The library keeps the proportions of a picture. Its last attributes count, so these ask for others.
  const float unit = box.height / static_cast<float>(height);
  std::string text(Text(file));
  // The band becomes a picture of its own through a viewBox that shows only its rows. With a
  // viewBox 50 high drawn at height 400, a unit is 0.125: the 50 rows from row 100 on get y 12.5
  // and height 6.25.
  text.insert(end, " width=\"" + ToText(width) + "\" height=\"" + ToText(rows) + "\" preserveAspectRatio=\"none\" viewBox=\"" + ToText(box.x) + " " +
                       ToText(box.y + static_cast<float>(first) * unit) + " " + ToText(box.width) + " " + ToText(static_cast<float>(rows) * unit) +
                       "\"");
  SpellOutGradients(text);
  SDL_RWops* in = SDL_RWFromConstMem(text.data(), static_cast<int>(text.size()));
  SDL_Surface* surface = IMG_LoadSizedSVG_RW(in, width, rows);
  // The SVG loader leaves its stream open. The text has to live until here, since the stream reads
  // from it directly.
  SDL_RWclose(in);
  auto drawn = Take(surface);
  // ReadSvg copies a band into memory meant for exactly this many pixels, so another size counts
  // as a failure.
  if (drawn && (drawn->width != width || drawn->height != rows)) return {};
  return drawn;
}

// How much each pixel of a longer or shorter row takes from the old one.
struct Share {
  // The old pixel that the first weight is for; the others follow without gaps.
  int first;
  std::vector<float> weights;
};

// Weights fall off evenly from the middle of the new pixel. From 4 to 2 pixels, the first has its
// middle at 0.5 and a reach of 2: pixels 0, 1 and 2 get .75, .75 and .25, divided by their sum
// 1.75. When enlarging, the reach stays 1, which blends neighbours.
std::vector<Share> Shares(int from, int to) {
  std::vector<Share> shares;
  const float step = static_cast<float>(from) / to, reach = std::max(step, 1.0f);
  for (int i = 0; i < to; i++) {
    const float middle = (i + 0.5f) * step - 0.5f;
    const int first = std::max(static_cast<int>(std::ceil(middle - reach)), 0), last = std::min(static_cast<int>(middle + reach), from - 1);
    Share share{first, {}};
    float sum = 0;
    for (int k = first; k <= last; k++) {
      share.weights.push_back(std::max(1 - std::abs(k - middle) / reach, 0.0f));
      sum += share.weights.back();
    }
    // Brings the sum to 1, also at the edges, where part of the reach falls outside the picture.
    // Without it the borders would turn darker and more transparent.
    for (float& weight : share.weights) weight /= sum;
    shares.push_back(std::move(share));
  }
  return shares;
}

}   // namespace

// Gives the colour without its alpha, from 0 to 1: a stored 100 at alpha 128 is 0.78. A fully
// transparent pixel has no colour left and gives black.
Colour Bitmap::ColourAt(int x, int y) const {
  const uint8_t* p = At(x, y);
  const float alpha = p[3] / 255.0f, undo = p[3] ? 1.0f / p[3] : 0;
  return {p[0] * undo, p[1] * undo, p[2] * undo, alpha};
}

// What lies outside the picture is dropped, not filled: x = -5 with w = 20 gives the 15 columns
// from 0 on. A rectangle wholly outside gives an empty bitmap.
Bitmap Bitmap::Cut(int x, int y, int w, int h) const {
  const int left = std::clamp(x, 0, width), top = std::clamp(y, 0, height);
  const int right = std::clamp(x + w, left, width), bottom = std::clamp(y + h, top, height);
  Bitmap part(right - left, bottom - top);
  for (int row = 0; row < part.height && part.width > 0; row++) std::memcpy(part.At(0, row), At(left, top + row), part.width * 4ul);
  return part;
}

// Works in two passes, first across into rows of the new width but the old height, then down.
// Averaging is right for colours that contain their alpha: transparent pixels don't tint their
// neighbours.
Bitmap Bitmap::Scaled(int w, int h) const {
  if (w == width && h == height) return *this;
  const std::vector<Share> across = Shares(width, w), down = Shares(height, h);
  // Starts as zeros, which the sums below build on, and stays in floats so that rounding happens
  // only once. The loops must keep this nesting, as the target pointer simply runs on.
  std::vector<float> rows(static_cast<size_t>(w) * height * 4);
  float* to = rows.data();
  for (int y = 0; y < height; y++)
    for (const Share& share : across)
      for (int k = 0; k < 4; k++, to++)
        for (size_t i = 0; i < share.weights.size(); i++) *to += At(share.first + static_cast<int>(i), y)[k] * share.weights[i];
  Bitmap out(w, h);
  std::vector<float> line(w * 4ul);
  for (int y = 0; y < h; y++) {
    // The copy to bytes cuts off fractions, so starting at a half rounds to the nearest. Since
    // weights add up to 1, 255 becomes about 255.5 and still fits.
    std::fill(line.begin(), line.end(), 0.5f);
    for (size_t i = 0; i < down[y].weights.size(); i++) {
      const float* from = &rows[(down[y].first + i) * line.size()];
      for (size_t x = 0; x < line.size(); x++) line[x] += from[x] * down[y].weights[i];
    }
    std::copy(line.begin(), line.end(), out.At(0, y));
  }
  return out;
}

// Reads at most the given number of bytes from the start. A file that can't be opened gives the
// same as an empty one.
Bytes ReadFile(const std::filesystem::path& path, size_t most) {
  std::ifstream in(path, std::ios::binary);
  if (!in) return {};
  const auto length = std::min<uintmax_t>(std::filesystem::file_size(path), most);
  Bytes bytes(length);
  in.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(length));
  return bytes;
}

std::optional<Bitmap> ReadBitmap(std::span<const uint8_t> file) {
  // Several threads read pictures, and they may not set this up at the same time.
  [[maybe_unused]] static const int ready = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG | IMG_INIT_WEBP);
  // Known only for PNG and SVG, where it turns away huge pictures before they are decoded. Other
  // formats go on without a size, and Take checks them after decoding.
  const auto size = SizeOfPicture(file);
  if (size && std::max(size->x, size->y) > kLargest) return {};
  if (IsSvg(file)) return size ? ReadSvg(file, static_cast<int>(std::ceil(size->x)), static_cast<int>(std::ceil(size->y))) : std::nullopt;
  // The 1 makes the loader close the stream, even when it fails.
  return Take(IMG_Load_RW(Open(file), 1));
}

std::optional<Bitmap> ReadSvg(std::span<const uint8_t> file, int width, int height) {
  // A picture of 500 by 400 is just large enough to be shared. Fewer rows than bands would leave
  // some bands empty.
  if (width * height < kWorthSharing || height < kBands) return DrawRows(file, width, height, 0, height);
  // A background that fills the screen would stop the game for a moment: each core draws a band of it.
  Bitmap all(width, height);
  // Declared after the bitmap, so that it goes first: destroying these futures waits for their
  // threads, which write into the bitmap.
  std::vector<std::future<bool>> bands;
  for (int i = 0; i < kBands; i++) {
    // Taking the difference of two rounded starts leaves no gap: a height of 1001 gives bands of
    // 125 or 126 rows that add up to 1001.
    const int first = height * i / kBands, rows = height * (i + 1) / kBands - first;
    // Bands write to separate rows and need no lock. The file is captured as a view, whose bytes
    // the caller keeps until the bands are awaited below.
    bands.push_back(std::async(std::launch::async, [=, to = all.At(0, first)] {
      const auto drawn = DrawRows(file, width, height, first, rows);
      if (drawn) std::memcpy(to, drawn->pixels.data(), drawn->pixels.size());
      return drawn.has_value();
    }));
  }
  bool good = true;
  // One failed band fails the whole picture, rather than leaving a gap in it.
  for (auto& band : bands) good &= band.get();
  return good ? std::optional(std::move(all)) : std::nullopt;
}

std::optional<Vec2> SizeOfPicture(std::span<const uint8_t> file) {
  if (file.size() > 24 && Text(file).substr(1, 3) == "PNG") {
    // PNG keeps width and height from byte 16 on, highest byte first: 0, 0, 4, 0 is 1024. The
    // length check above covers the last byte read, 23.
    auto number = [&](size_t at) { return static_cast<float>(file[at] << 24 | file[at + 1] << 16 | file[at + 2] << 8 | file[at + 3]); };
    return Vec2{number(16), number(20)};
  }
  // No size does not mean a broken file: a JPEG ends here as well.
  if (!IsSvg(file)) return {};
  const size_t start = Text(file).find("<svg");
  const std::string_view tag = Text(file).substr(start, Text(file).find('>', start) - start);
  const Vec2 size = {NumberAfter(tag, " width=\""), NumberAfter(tag, " height=\"")};
  if (size.x <= 0 || size.y <= 0) return {};
  return size;
}

namespace {

// The function passed in returns 0 on success and must leave the stream open, since its position
// is still needed.
Bytes Encode(const Bitmap& bitmap, int (*write)(SDL_Surface* surface, SDL_RWops* out)) {
  const Surface surface(SDL_CreateRGBSurfaceWithFormat(0, bitmap.width, bitmap.height, 32, SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface);
  if (!surface) return {};
  for (int y = 0; y < bitmap.height; y++) {
    uint8_t* to = static_cast<uint8_t*>(surface->pixels) + static_cast<ptrdiff_t>(y) * surface->pitch;
    const uint8_t* from = bitmap.At(0, y);
    for (int x = 0; x < bitmap.width; x++, from += 4, to += 4) {
      // Rounded division, where a stored 100 at alpha 128 gives 199. The limit catches a colour
      // above its alpha, which would otherwise wrap around in a byte.
      for (int k = 0; k < 3; k++) to[k] = from[3] ? static_cast<uint8_t>(std::min(255, (from[k] * 255 + from[3] / 2) / from[3])) : 0;
      to[3] = from[3];
    }
  }
  Bytes file(bitmap.pixels.size() + bitmap.pixels.size() / 8 + 65536);   // more than an incompressible picture takes
  SDL_RWops* out = SDL_RWFromMem(file.data(), static_cast<int>(file.size()));
  const bool good = write(surface.get(), out) == 0;
  // The position after writing is the length of the file. It has to be asked before the stream is
  // closed.
  file.resize(good ? static_cast<size_t>(SDL_RWtell(out)) : 0);
  SDL_RWclose(out);
  return file;
}

// Empty bytes mean that encoding failed. Flushing first brings out errors, such as a full disk,
// that buffered writing would hide until later.
bool Save(const Bytes& file, const std::string& path) {
  std::ofstream out(path, std::ios::binary);
  out.write(reinterpret_cast<const char*>(file.data()), static_cast<std::streamsize>(file.size()));
  return !file.empty() && out.flush().good();
}

}   // namespace

Bytes WritePng(const Bitmap& bitmap) {
  return Encode(bitmap, [](SDL_Surface* surface, SDL_RWops* out) { return IMG_SavePNG_RW(surface, out, 0); });
}
bool SavePng(const Bitmap& bitmap, const std::string& path) { return Save(WritePng(bitmap), path); }

// JPEG has no alpha: half transparent pixels come out in their full colour, and fully transparent
// ones black.
bool SaveJpeg(const Bitmap& bitmap, const std::string& path) {
  constexpr int kQuality = 90;
  return Save(Encode(bitmap, [](SDL_Surface* surface, SDL_RWops* out) { return IMG_SaveJPG_RW(surface, out, 0, kQuality); }), path);
}

}   // namespace gpu
