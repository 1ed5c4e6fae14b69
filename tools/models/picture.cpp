/*
 * Draws meshes in software and puts the pictures on sheets or into PNG files. Drawing projects the
 * vertices in its constructor, then Run finds the nearest triangle for every sample and only
 * afterwards mixes the samples of each pixel into one colour with coverage as alpha. ContactSheet
 * blends such pictures and their labels onto an opaque ground. Failures of SDL and its libraries
 * are thrown as runtime errors.
 */
#include "tools/models/picture.h"

#include <SDL.h>
#include <SDL_image.h>
#include <SDL_ttf.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <memory>
#include <stdexcept>

namespace clay {
namespace {

constexpr int kSamples = 3;   // across and down every pixel
const vec3 kEye = glm::normalize(vec3(0.55f, 0.62f, 1)) * 9.0f;

// The same light as on the board: a sun, sky and ground, a highlight by gloss, a small rim.
vec3 Shade(vec3 p, vec3 normal, vec3 colour, float gloss) {
  // Works on linear colours and returns them with gamma applied. The normal may come in at any
  // length, as interpolation shortens it.
  static const vec3 kSun = glm::normalize(vec3(-0.45f, 1, 0.55f));
  const vec3 n = glm::normalize(normal), view = glm::normalize(kEye - p), between = glm::normalize(kSun + view);
  const vec3 ambient = glm::mix(vec3(0.46f, 0.36f, 0.38f), vec3(0.62f, 0.70f, 0.80f), n.y * 0.5f + 0.5f);
  const float sun = std::max(glm::dot(n, kSun), 0.0f), wrap = std::max(glm::dot(n, kSun) * 0.5f + 0.5f, 0.0f);
  // Gloss both narrows the highlight, from exponent 16 to 90, and scales it, so a gloss of 0 shows
  // none.
  const float shine = std::pow(std::max(glm::dot(n, between), 0.0f), glm::mix(16.0f, 90.0f, gloss)) * gloss;
  const float edge = 1 - std::max(glm::dot(n, view), 0.0f), rim = edge * edge * edge * 0.22f;
  vec3 lit =
      colour * (ambient * 0.78f + sun * vec3(1, 0.96f, 0.88f) * 0.92f + wrap * 0.10f) + shine + rim * vec3(0.8f, 0.9f, 1) * (0.3f + 0.7f * colour);
  // The curve below peaks at 1.2 / 0.72 = 1.667, where it gives 1, and falls again beyond. Without
  // the limit, a value of 3 would come out as 0.36, darker than a dimmer one.
  lit = glm::min(lit, 1.667f);   // the same curve as on the board
  lit = lit * (1.2f - 0.36f * lit);
  return glm::min(glm::pow(lit, vec3(1 / 2.2f)), vec3(1));
}

class Drawing {
 public:
  Drawing(const Mesh& mesh, const std::vector<Paint>& paints, int pixels, vec3 turn) : mesh(mesh) {
    const vec3 r = glm::radians(turn);
    const glm::mat4 turned = glm::rotate(glm::rotate(glm::rotate(glm::mat4(1), r.y, vec3(0, 1, 0)), r.x, vec3(1, 0, 0)), r.z, vec3(0, 0, 1));
    // Only the rotation is kept: the projection is parallel and size does not depend on depth. The
    // position of kEye matters just for highlight and rim.
    const mat3 view(glm::lookAt(kEye, vec3(0), vec3(0, 1, 0)));
    // Brings the colours from gamma to linear light, the reverse of the last step in Shade.
    for (const Paint& p : paints) colours.push_back(glm::pow(vec3(p.r, p.g, p.b) / 255.0f, vec3(2.2f))), gloss.push_back(p.gloss);

    vec3 low(1e9f), high(-1e9f);
    for (const Vertex& v : mesh.vertices) {
      placed.push_back(mat3(turned) * v.position);
      normals.push_back(mat3(turned) * v.normal);
      seen.push_back(view * placed.back());
      low = glm::min(low, seen.back()), high = glm::max(high, seen.back());
    }
    // The longer side gets exactly the wanted pixels. A model that appears 2 wide and 1 high at
    // 256 pixels has a scale of 128 and becomes 256 by 128, or 768 by 384 samples.
    const float scale = static_cast<float>(pixels) / std::max(high.x - low.x, high.y - low.y);
    picture = Picture(std::max(1, static_cast<int>(std::ceil((high.x - low.x) * scale))),
                      std::max(1, static_cast<int>(std::ceil((high.y - low.y) * scale))));
    // Moves the points to sample coordinates with y counting down. z keeps its scale and grows
    // towards the viewer, which is why nearest starts far below zero.
    for (vec3& s : seen) s = vec3((s.x - low.x) * scale * kSamples, (high.y - s.y) * scale * kSamples, s.z);
    width = picture.width * kSamples, height = picture.height * kSamples;
    nearest.assign(static_cast<size_t>(width) * height, -1e9f);
    triangle.assign(nearest.size(), -1);
  }

  Picture Run() {
    // All triangles must be covered before the first pixel is mixed, since a later one may still
    // hide an earlier one.
    for (size_t t = 0; t < mesh.indices.size(); t += 3) Cover(static_cast<int>(t));
    for (int y = 0; y < picture.height; y++)
      for (int x = 0; x < picture.width; x++) Mix(x, y);
    return std::move(picture);
  }

 private:
  struct Corners {
    vec3 a, b, c;
    float area;   // twice, below zero for what faces the viewer: y counts down here

    // How much each corner counts at a point: u for a, v for b, the rest for c. They add up to 1,
    // and one below zero means that the point is outside.
    vec3 Shares(float x, float y) const {
      const float u = ((c.x - b.x) * (y - b.y) - (c.y - b.y) * (x - b.x)) / area, v = ((a.x - c.x) * (y - c.y) - (a.y - c.y) * (x - c.x)) / area;
      return {u, v, 1 - u - v};
    }
    vec3 Step() const { return vec3(b.y - c.y, c.y - a.y, a.y - b.y) / area; }   // from one x to the next
  };

  Corners CornersOf(int t) const {
    const vec3 a = seen[mesh.indices[t]], b = seen[mesh.indices[t + 1]], c = seen[mesh.indices[t + 2]];
    return {a, b, c, (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x)};
  }

  void Cover(int t) {
    const Corners k = CornersOf(t);
    // Skips triangles seen from behind or edge-on. This also keeps the division by area in Step
    // and Shares from being one by zero.
    if (k.area >= 0) return;
    // Samples sit at half coordinates, hence the half taken off. The range may be a sample too
    // wide, which the test of the shares sorts out, and it is cut to the picture.
    const int left = std::max(0, static_cast<int>(std::min({k.a.x, k.b.x, k.c.x}) - 0.5f)),
              right = std::min(width - 1, static_cast<int>(std::max({k.a.x, k.b.x, k.c.x})));
    const int top = std::max(0, static_cast<int>(std::min({k.a.y, k.b.y, k.c.y}) - 0.5f)),
              bottom = std::min(height - 1, static_cast<int>(std::max({k.a.y, k.b.y, k.c.y})));
    const vec3 step = k.Step(), depths(k.a.z, k.b.z, k.c.z);
    for (int y = top; y <= bottom; y++) {
      vec3 s = k.Shares(static_cast<float>(left) + 0.5f, static_cast<float>(y) + 0.5f);
      for (int x = left; x <= right; x++, s += step) {
        if (std::min({s.x, s.y, s.z}) < -1e-4f) continue;   // rounding must leave no slits between neighbours
        const float z = glm::dot(s, depths);
        const size_t at = static_cast<size_t>(y) * width + x;
        // At equal depth the triangle that comes first in the mesh stays.
        if (z > nearest[at]) nearest[at] = z, triangle[at] = t;
      }
    }
  }

  // Shades once for every triangle in the pixel, in the middle of what is seen of it.
  void Mix(int x, int y) {
    struct Piece {
      int triangle, samples;
      vec2 sum;
    };
    // Only the first count entries hold anything. A search that fails ends at the next free one,
    // and there is always one left, as nine samples can show nine triangles at most.
    std::array<Piece, kSamples * kSamples> pieces;
    int count = 0, covered = 0;
    for (int j = y * kSamples; j < (y + 1) * kSamples; j++)
      for (int i = x * kSamples; i < (x + 1) * kSamples; i++) {
        const int t = triangle[static_cast<size_t>(j) * width + i];
        if (t < 0) continue;
        const auto piece = std::find_if(pieces.begin(), pieces.begin() + count, [t](const Piece& p) { return p.triangle == t; });
        if (piece == pieces.begin() + count) *piece = {t, 0, vec2(0)}, count++;
        piece->samples++, covered++;
        piece->sum += vec2(i, j) + 0.5f;
      }
    // The pixel stays as Picture made it, all zero and so fully transparent.
    if (!covered) return;
    vec3 colour(0);
    for (int i = 0; i < count; i++)
      colour += ColourAt(pieces[i].triangle, pieces[i].sum / static_cast<float>(pieces[i].samples)) * static_cast<float>(pieces[i].samples);
    // Divides by the covered samples, not by all nine, so an edge does not darken towards the
    // background. The coverage goes into alpha instead: 4 of 9 samples give 113.
    colour /= static_cast<float>(covered);
    uint8_t* out = picture.At(x, y);
    for (int i = 0; i < 3; i++) out[i] = static_cast<uint8_t>(colour[i] * 255 + 0.5f);
    out[3] = static_cast<uint8_t>(covered * 255 / (kSamples * kSamples));
  }

  vec3 ColourAt(int t, vec2 at) const {
    const vec3 s = CornersOf(t).Shares(at.x, at.y);
    vec3 p(0), normal(0);
    float open = 0;
    for (int k = 0; k < 3; k++) {
      const unsigned i = mesh.indices[t + k];
      p += placed[i] * s[k], normal += normals[i] * s[k], open += mesh.vertices[i].open * s[k];
    }
    // Paint is a number and cannot be blended, so the first corner decides for the whole triangle.
    // Light in creases can be: at open = 0 half of the colour is left.
    const uint8_t paint = mesh.vertices[mesh.indices[t]].paint;
    return Shade(p, normal, colours[paint] * glm::mix(0.5f, 1.0f, open), gloss[paint]);
  }

  const Mesh& mesh;
  std::vector<vec3> colours, placed, normals, seen;
  std::vector<float> gloss;
  Picture picture;
  int width, height;   // in samples
  std::vector<float> nearest;
  std::vector<int> triangle;
};

void Lay(const Picture& from, Picture& on, int left, int top) {
  // Both loops are cut to what lies on the target: with left = -3 they begin at column 3 of the
  // picture. The target's alpha is left alone, so it should be opaque. Red 200 with alpha 113 over
  // 110 gives (200 * 113 + 110 * 142) / 255 = 149.
  for (int y = std::max(0, -top); y < std::min(from.height, on.height - top); y++)
    for (int x = std::max(0, -left); x < std::min(from.width, on.width - left); x++) {
      const uint8_t* p = from.At(x, y);
      uint8_t* q = on.At(left + x, top + y);
      for (int i = 0; i < 3; i++) q[i] = static_cast<uint8_t>((p[i] * p[3] + q[i] * (255 - p[3])) / 255);
    }
}

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Picture Words(TTF_Font* font, const std::string& text) {
  const Surface drawn(TTF_RenderUTF8_Blended(font, text.c_str(), {20, 40, 60, 255}), SDL_FreeSurface);
  // Converts to bytes in the order that Picture uses. If drawing failed, this stays null too, so
  // one test serves both calls.
  const Surface plain(drawn ? SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr, SDL_FreeSurface);
  if (!plain) throw std::runtime_error(SDL_GetError());
  Picture p(plain->w, plain->h);
  // Copies row by row because a surface may pad its rows beyond width * 4 bytes.
  for (int y = 0; y < p.height; y++)
    std::copy_n(static_cast<const uint8_t*>(plain->pixels) + static_cast<ptrdiff_t>(y) * plain->pitch, p.width * 4, p.At(0, y));
  return p;
}

}   // namespace

Picture DrawModel(const Mesh& mesh, const std::vector<Paint>& paints, int pixels, vec3 turn) { return Drawing(mesh, paints, pixels, turn).Run(); }

Picture ContactSheet(const std::vector<Labelled>& pictures, int square) {
  constexpr int kLabel = 24;
  // Needs at least one picture, as the number of rows is divided by the columns. Eleven pictures
  // take 8 columns and (11 + 7) / 8 = 2 rows.
  const int count = static_cast<int>(pictures.size()), columns = std::min(8, count), rows = (count + columns - 1) / columns;
  Picture sheet(columns * square, rows * (square + kLabel));
  constexpr std::array<uint8_t, 4> kBlue = {110, 184, 232, 255};
  for (size_t i = 0; i < sheet.pixels.size(); i++) sheet.pixels[i] = kBlue[i % 4];

  if (TTF_Init()) throw std::runtime_error(TTF_GetError());
  const std::unique_ptr<TTF_Font, decltype(&TTF_CloseFont)> font(TTF_OpenFont(LABEL_FONT, 17), TTF_CloseFont);
  if (!font) throw std::runtime_error(TTF_GetError());
  for (int i = 0; i < count; i++) {
    // Picture 10 in squares of 170 is in column 2 of row 1: its middle is at 425 and its top at
    // 194, below a row of 170 and its strip of 24 for labels.
    const int middle = i % columns * square + square / 2, top = i / columns * (square + kLabel);
    const auto& [label, picture] = pictures[i];
    Lay(picture, sheet, middle - picture.width / 2, top + (square - picture.height) / 2);
    if (label.empty()) continue;
    const Picture words = Words(font.get(), label);
    Lay(words, sheet, middle - words.width / 2, top + square);
  }
  return sheet;
}

void SavePng(const Picture& picture, const std::string& path) {
  // The surface borrows the pixels and does not copy them, so picture has to live until it is
  // saved. The cast is there because SDL takes a pointer that is not const.
  const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(picture.pixels.data()), picture.width, picture.height, 32,
                                                           picture.width * 4, SDL_PIXELFORMAT_RGBA32),
                        SDL_FreeSurface);
  if (!surface || IMG_SavePNG(surface.get(), path.c_str())) throw std::runtime_error(path + ": " + SDL_GetError());
}

}   // namespace clay
