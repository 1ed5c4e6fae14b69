/*
 * Turns pictures, texts, meshes and particles into triangles and draws them in batches. Begin sets
 * target and camera through Start; the drawing methods find their picture in the atlas, name
 * texture, clip, masks and effect with Use, and add vertices that matrix has already moved; End
 * draws what has gathered. Start resets matrix, clips, masks and effect, so these are set after
 * Begin. SetMatrix derives scale, detail and still, on which sizes in the atlas and the snapping
 * to pixels depend.
 */
#include "engine/render/gpu/painter.h"

#include <cmath>

#include "engine/render/gpu/sketch.h"

namespace gpu {
namespace {

uint32_t Pack(float r, float g, float b, float a) {
  const auto byte = [](float v) { return static_cast<uint32_t>(Clamp01(v) * 255 + 0.5f); };
  return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(a) << 24;
}

struct Colours {
  uint32_t tint, shade;
};

// What a vertex carries. `height` runs from the lower to the upper edge.
Colours Mix(const Paint& paint, float height, Colour own = {}) {
  const Colour c = own * (paint.foot ? Lerp(*paint.foot, paint.colour, Clamp01(height)) : paint.colour);
  // flat shares the colour between the two: alpha 0.8 and flat 0.25 give 0.6 to tint and 0.2 to
  // shade.
  const float picture = c.a * (1 - paint.flat), shape = c.a * paint.flat;
  // Colours are multiplied by alpha beforehand, so light can take away the alpha of tint alone and
  // leave its colours as they are. The alpha of shade carries grey instead.
  return {Pack(c.r * picture, c.g * picture, c.b * picture, c.a * (1 - paint.light)), Pack(c.r * shape, c.g * shape, c.b * shape, paint.grey)};
}

// Borders in pieces of the rectangle. In one too small for them, all of them shrink alike.
Borders Shrunk(Borders b, float scale, Vec2 size) {
  // Borders of 20 and 20 in a width of 30 get 30 / 40 = 0.75, so each becomes 15 and the middle
  // vanishes. A direction without borders is left out, for it would divide by 0.
  const float wide = (b.left + b.right) * scale, high = (b.top + b.bottom) * scale;
  const float k = scale * std::min({1.0f, wide > 0 ? size.x / wide : 1, high > 0 ? size.y / high : 1});
  return {b.left * k, b.top * k, b.right * k, b.bottom * k};
}

// Pictures are drawn for the scale at which they come to rest; far beyond it, in steps of two.
float DetailFor(float scale, float usual, float least = -20) {
  const float ratio = scale / usual;
  // Near the usual scale nothing changes, so small changes ask for no new size. Beyond, log2 is
  // rounded with a lean of 0.3 upwards: 1.5 times gives 0.885 and so twice the detail, 0.5 gives
  // -0.7 and so half. The inner max keeps log2 finite for a scale of 0.
  return ratio > 0.6f && ratio < 1.35f ? usual : usual * std::exp2(std::clamp(std::round(std::log2(std::max(ratio, 1e-6f)) + 0.3f), least, 6.0f));
}

}   // namespace

void Painter::Begin(Target& to, float pixels) {
  flat = true;
  Start(to, Mat4::Ortho(0, static_cast<float>(to.Width()), 0, static_cast<float>(to.Height()), -1, 1), pixels);
  right = {1, 0, 0}, up = {0, 1, 0};
}

void Painter::Begin(Target& to, const Mat4& view) {
  flat = false;
  const Mat4 back = view.Inverse();
  const Vec3 middle = back.Point({0, 0, 0});
  // Known before Start, whose SetMatrix asks PixelsAt, which reads up. Particles spreads its
  // rectangles along both to face the viewer.
  right = (back.Point({1, 0, 0}) - middle).Normalized(), up = (back.Point({0, 1, 0}) - middle).Normalized();
  Start(to, view, 64);   // the detail of pictures goes in steps from there
}

void Painter::Start(Target& to, const Mat4& view, float pixels) {
  target = &to, camera = view, unit = pixels, effect = nullptr;
  // The whole target lies at the bottom of the stack, so clips.back() has something to give, and
  // more than one entry means that something was pushed.
  clips = {{0, 0, to.Width(), to.Height()}};
  masks.clear();
  batches.Begin(camera, !flat);
  SetMatrix({});
}

void Painter::End() {
  drawCalls += batches.Draw(*target, atlas);
  target = nullptr;
}

// When it gives false nothing has begun, and EndLayer must not follow. Begin would throw away a
// pushed clip, so none may be open.
bool Painter::BeginLayer() {
  if (!flat || clips.size() > 1 || Sketch::Runs()) return false;
  Target* const outer = target;
  const size_t level = below.size();
  // What waits is drawn first: it belongs under the layer, and it may still show the very target
  // that is cleared below.
  End();
  if (level == layers.size()) layers.emplace_back();
  // There is one target for each depth of nesting, used again by later layers of that depth and
  // made anew when the size differs.
  auto& layer = layers[level];
  if (!layer || layer->Width() != outer->Width() || layer->Height() != outer->Height())
    layer = std::make_unique<Target>(outer->Width(), outer->Height(), Target::Options{});
  below.push_back(outer);
  layersInUse = std::max(layersInUse, below.size());
  layer->Clear({0, 0, 0, 0});
  Begin(*layer, unit);
  return true;
}

// The outer target begins afresh, so the caller has to set its matrix again. The layer fades as
// one picture, hence things that overlap in it do not shine through each other.
void Painter::EndLayer(float alpha) {
  Target* const layer = target;
  End();
  Begin(*below.back(), unit);
  below.pop_back();
  Image(layer->Shown(), {0, 0, static_cast<float>(layer->Width()), static_cast<float>(layer->Height())}, {.colour = {1, 1, 1, alpha}});
}

void Painter::NextFrame() {
  layers.resize(layersInUse);   // nothing fades most of the time, and they are as large as the screen
  layersInUse = 0;
  atlas.NextFrame();
  drawCalls = 0;
}

void Painter::SetMatrix(const Mat4& m) {
  matrix = m;
  scale = std::max(Vec3(m.m[0], m.m[1], m.m[2]).Length(), Vec3(m.m[4], m.m[5], m.m[6]).Length());   // the same while a card turns over
  detail = DetailFor(scale * PixelsAt({m.m[12], m.m[13], m.m[14]}), unit, flat ? -1.0f : -20.0f);   // not anew for each size of a growing popup
  // True when one dot of the atlas falls on one pixel: no turn, no mirror, both scales equal to
  // detail. Only then does Place round.
  still =
      flat && std::abs(m.m[0] - detail) < detail * 1e-3f && std::abs(m.m[5] - detail) < detail * 1e-3f && std::abs(m.m[1]) + std::abs(m.m[4]) < 1e-4f;
}

float Painter::PixelsAt(Vec3 p) const {
  if (flat) return 1;
  const float* m = camera.m;
  const float away = m[3] * p.x + m[7] * p.y + m[11] * p.z + m[15];   // 1 without perspective
  if (away <= 0) return 1;                                            // behind the viewer
  // Clip height for one world unit along up, times half the target's height, over the distance:
  // 0.2 on a target 1000 high gives 100 pixels without perspective.
  return Dot(Vec3(m[1], m[5], m[9]), up) * static_cast<float>(target->Height()) / 2 / away;
}

Vec3 Painter::Exactly(Vec2 p) const {
  return {matrix.m[0] * p.x + matrix.m[4] * p.y + matrix.m[12], matrix.m[1] * p.x + matrix.m[5] * p.y + matrix.m[13],
          flat ? 0 : matrix.m[2] * p.x + matrix.m[6] * p.y + matrix.m[14]};
}

// Sets the anchor for Place, so it comes before the first Place of a picture or text. With a start
// at 10.4, a point 20.2 further on lands on 10 + 20 = 30, while rounding it by itself would give
// 31. Thus a thing keeps its size in pixels wherever it stands.
void Painter::StartAt(Vec2 p) {
  start = Exactly(p);
  snapped = {std::round(start.x), std::round(start.y)};
}

Vec3 Painter::Place(Vec2 p) const {
  const Vec3 at = Exactly(p);
  return still ? Vec3(snapped.x + std::round(at.x - start.x), snapped.y + std::round(at.y - start.y)) : at;
}

void Painter::Use(const Texture* texture, float shine) {
  BatchState state{texture, clips.back(), {-1, -1}, shine, effect};
  // The two innermost masks go along, newest first, and -1 stands for none. One further out still
  // acts through the clip it pushed, which later clips only narrow.
  for (size_t i = 0; i < std::min<size_t>(masks.size(), 2); i++) state.masks[i] = masks[masks.size() - 1 - i];
  batches.Use(state);
}

Spot Painter::Find(const Picture& picture, Vec2 size) {
  return atlas.Find(picture, static_cast<int>(std::lround(std::abs(size.x) * detail)), static_cast<int>(std::lround(std::abs(size.y) * detail)));
}

// ---------------------------------------------------------------- clips and masks

Clip Painter::ClipOf(Rect rect) const {
  const Mat4 all = camera * matrix;
  Vec2 low = {1e9f, 1e9f}, high = {-1e9f, -1e9f};
  // All four corners count, since matrix may turn the rectangle; the clip is the upright box
  // around them.
  for (const Vec2 corner : {rect.Min(), rect.Max(), Vec2{rect.x, rect.Max().y}, Vec2{rect.Max().x, rect.y}}) {
    const Vec2 p = (all.Point(corner).XY() + Vec2{1, 1}) * Vec2{target->Width() / 2.0f, target->Height() / 2.0f};
    low = {std::min(low.x, p.x), std::min(low.y, p.y)}, high = {std::max(high.x, p.x), std::max(high.y, p.y)};
  }
  // Clamped first, because turning a float into an int beyond its range is undefined.
  const auto whole = [](float v) { return static_cast<int>(std::lround(std::clamp(v, -1e6f, 1e6f))); };
  const Clip& outer = clips.back();
  // Already cut with the outer clip, so the top of the stack tells all and a pop brings back the
  // one before.
  return {std::max(outer.left, whole(low.x)), std::max(outer.bottom, whole(low.y)), std::min(outer.right, whole(high.x)),
          std::min(outer.top, whole(high.y))};
}

void Painter::PushClip(Rect rect) { clips.push_back(ClipOf(rect)); }
void Painter::PopClip() { clips.pop_back(); }

void Painter::PushMask(const PictureRef& shape, Rect rect, const ImageShape& look, MaskKind kind) {
  // A sliced shape is fetched at its own size and not the rectangle's, as its borders are placed
  // by the two sets of lines below.
  const bool sliced = look.mode == ImageShape::Mode::Sliced && shape->Border().Any();
  const Vec2 size = shape->Size();
  Mask mask{Find(*shape, sliced ? size : rect.Size()), {}, {}, {}, kind == MaskKind::Outside};
  if (sliced) {
    const Borders &cut = shape->Border(), b = Shrunk(cut, look.borderScale, rect.Size());
    mask.borders = {b.left / rect.width, b.bottom / rect.height, b.right / rect.width, b.top / rect.height};
    mask.cuts = {cut.left / size.x, cut.bottom / size.y, cut.right / size.x, cut.top / size.y};
  }
  const Mat4 back = matrix.Inverse();
  // Undoes matrix, then the rectangle, so that it runs from 0 to 1: with no matrix, x 100 and
  // width 50, a place at 125 becomes 125 / 50 - 2 = 0.5. Neither side of rect may be 0.
  const float rows[6] = {back.m[0] / rect.width,  back.m[4] / rect.width,  (back.m[12] - rect.x) / rect.width,
                         back.m[1] / rect.height, back.m[5] / rect.height, (back.m[13] - rect.y) / rect.height};
  std::copy_n(rows, 6, mask.toPlace);
  masks.push_back(batches.AddMask(mask));
  // Outside the shape things must still show, so there the old clip is pushed again. Each mask
  // thus owns one entry on both stacks, and PopMask takes both.
  clips.push_back(kind == MaskKind::Inside ? ClipOf(rect) : clips.back());
}

void Painter::PopMask() {
  masks.pop_back();
  clips.pop_back();
}

// Only the address is kept, so what it points to must live while it is set.
void Painter::SetEffect(const EffectUse* use) { effect = use; }

// ---------------------------------------------------------------- pictures

// The part (0 to 1) of a picture at a rectangle that belongs to the rectangle `whole`.
void Painter::Quad(const Spot& spot, Rect at, Rect part, Rect whole, const Paint& paint) {
  if (at.width == 0 || at.height == 0) return;
  // Measured against whole, so colours that change with height run on across pieces and tiles.
  const auto height = [&](float y) { return (y - whole.y) / whole.height; };
  const Colours low = Mix(paint, height(at.y)), high = paint.foot ? Mix(paint, height(at.y + at.height)) : low;
  uint32_t corners[4];
  for (int i = 0; i < 4; i++) {
    const Vec2 side = {i == 1 || i == 2 ? 1.0f : 0.0f, i > 1 ? 1.0f : 0.0f}, p = at.Min() + at.Size() * side, uv = part.Min() + part.Size() * side;
    const Colours& colours = i > 1 ? high : low;
    corners[i] =
        batches.Add({Place(p), spot.low + (spot.high - spot.low) * uv, spot.layer, colours.tint, colours.shade, (p - whole.Min()) / whole.Size()});
  }
  batches.AddTriangle(corners[0], corners[1], corners[2]);
  batches.AddTriangle(corners[0], corners[2], corners[3]);
}

void Painter::Image(const PictureRef& picture, Rect rect, const Paint& paint, const ImageShape& shape) {
  using Fill = ImageShape::Fill;
  const float amount = shape.fill == Fill::Whole ? 1 : Clamp01(shape.amount);
  if (rect.width == 0 || rect.height == 0 || amount <= 0 || paint.colour.a <= 0) return;
  const Vec2 shown = {shape.fill == Fill::Horizontal ? amount : 1, shape.fill == Fill::Vertical ? amount : 1};
  // A horizontal fill of 0.3, reversed, starts at 0.7 and shows the right 30 percent.
  const Vec2 from = shape.reversed ? Vec2{1, 1} - shown : Vec2{0, 0};
  const Rect part = {rect.x + rect.width * from.x, rect.y + rect.height * from.y, rect.width * shown.x, rect.height * shown.y};
  // Anchored at the whole rectangle and not at the part shown, so a bar does not shift by a pixel
  // as it fills.
  StartAt(rect.Min());

  if (shape.fill == Fill::Radial && amount < 1) return Radial(*picture, rect, paint, shape);
  if (shape.mode == ImageShape::Mode::Tiled) return Tiled(*picture, part, paint);
  if (shape.mode == ImageShape::Mode::Sliced && picture->Border().Any()) {
    // A bar that has only just begun shows a part of its round end.
    const Borders b = Shrunk(picture->Border(), shape.borderScale, rect.Size());
    // A part 6 wide with ends of 10 and 10 is laid out 20 wide, and 6 of it are shown; reversed,
    // it hangs at the far end.
    const Vec2 least = {std::max(part.width, b.left + b.right), std::max(part.height, b.bottom + b.top)};
    const Vec2 corner = shape.reversed ? part.Max() - least : part.Min();
    return Sliced(*picture, {corner.x, corner.y, least.x, least.y}, part, paint, shape.borderScale);
  }
  const Spot spot = Find(*picture, rect.Size());
  Use(spot.texture, paint.shine);
  Quad(spot, part, {from.x, from.y, shown.x, shown.y}, rect, paint);
}

void Painter::Sliced(const Picture& picture, Rect rect, Rect shown, const Paint& paint, float borderScale) {
  const Vec2 size = picture.Size();
  const Spot spot = Find(picture, size);
  const Borders &cut = picture.Border(), b = Shrunk(cut, borderScale, rect.Size());
  const float x[4] = {rect.x, rect.x + b.left, rect.x + rect.width - b.right, rect.x + rect.width};
  const float y[4] = {rect.y, rect.y + b.bottom, rect.y + rect.height - b.top, rect.y + rect.height};
  const float u[4] = {0, cut.left / size.x, 1 - cut.right / size.x, 1}, v[4] = {0, cut.bottom / size.y, 1 - cut.top / size.y, 1};
  Use(spot.texture, paint.shine);
  for (int j = 0; j < 3; j++)
    for (int i = 0; i < 3; i++) {
      const Vec2 low = {std::max(x[i], shown.x), std::max(y[j], shown.y)},
                 high = {std::min(x[i + 1], shown.Max().x), std::min(y[j + 1], shown.Max().y)};
      // This also skips borders of no width, so across and up do not divide by 0.
      if (high.x <= low.x || high.y <= low.y) continue;
      const auto across = [&](float at) { return Lerp(u[i], u[i + 1], (at - x[i]) / (x[i + 1] - x[i])); };
      const auto up = [&](float at) { return Lerp(v[j], v[j + 1], (at - y[j]) / (y[j + 1] - y[j])); };
      Quad(spot, Rect::Between(low, high), Rect::Between({across(low.x), up(low.y)}, {across(high.x), up(high.y)}), rect, paint);
    }
}

void Painter::Tiled(const Picture& picture, Rect rect, const Paint& paint) {
  constexpr float kMost = 200;   // tiles along one side: a dot stretched over the screen is no pattern
  // A picture 1 wide over a width of 1000 becomes tiles 5 wide. The step stays above 0 even for a
  // picture without size.
  const Vec2 size = {std::max(picture.Size().x, rect.width / kMost), std::max(picture.Size().y, rect.height / kMost)};
  const Spot spot = Find(picture, size);
  Use(spot.texture, paint.shine);
  for (float y = 0; y < rect.height; y += size.y)
    for (float x = 0; x < rect.width; x += size.x) {
      // The last tile is cut, not squeezed: a width of 25 over tiles of 10 ends with 5, half of
      // the picture.
      const float w = std::min(size.x, rect.width - x), h = std::min(size.y, rect.height - y);
      Quad(spot, {rect.x + x, rect.y + y, w, h}, {0, 0, w / size.x, h / size.y}, rect, paint);
    }
}

// A fan from the middle to where the two hands and the corners between them meet the border.
void Painter::Radial(const Picture& picture, Rect rect, const Paint& paint, const ImageShape& shape) {
  // Angles start at the top and grow to the right. Reversed, the fan ends at start instead of
  // beginning there.
  const float sweep = Clamp01(shape.amount) * 360, first = shape.reversed ? shape.start - sweep : shape.start;
  std::vector<float> angles = {first, first + sweep};
  // Corners lie at 45, 135 and so on. From 0 to 180 the loop starts at -45, which is dropped, and
  // adds 45 and 135, so the fan follows the border and does not cut across.
  for (float corner = 45 + 90 * std::floor((first - 45) / 90); corner < first + sweep; corner += 90)
    if (corner > first) angles.push_back(corner);
  std::sort(angles.begin(), angles.end());

  const Spot spot = Find(picture, rect.Size());
  Use(spot.texture, paint.shine);
  const auto corner = [&](Vec2 p) {
    const Colours colours = Mix(paint, p.y);
    return batches.Add({Place(rect.Min() + rect.Size() * p), spot.low + (spot.high - spot.low) * p, spot.layer, colours.tint, colours.shade, p});
  };
  const uint32_t middle = corner({0.5f, 0.5f});
  uint32_t last = 0;
  for (size_t i = 0; i < angles.size(); i++) {
    const Vec2 to = {std::sin(Radians(angles[i])), std::cos(Radians(angles[i]))};
    // Dividing by the longer part puts the end on the border: at 45 degrees it is the corner (1,
    // 1).
    const uint32_t next = corner(Vec2{0.5f, 0.5f} + to * (0.5f / std::max(std::abs(to.x), std::abs(to.y))));
    if (i) batches.AddTriangle(middle, last, next);
    last = next;
  }
}

// ---------------------------------------------------------------- texts

void Painter::Text(const TextLayout& text, const Paint& paint) {
  if (paint.colour.a <= 0) return;
  if (!text.glyphs.empty()) StartAt(text.glyphs[0].pen);
  // All edges first: none may cover a neighbour. In a faded text they may not even overlap, so each ends where the next begins.
  float from = -1e9f;
  for (size_t i = 0; i < text.glyphs.size(); i++) {
    const TextLayout::Glyph& glyph = text.glyphs[i];
    float to = 1e9f;
    // Neighbours in a line meet halfway between the end of one and the pen of the next: an advance
    // up to 20 and a pen at 22 give 21.
    if (i + 1 < text.glyphs.size() && text.glyphs[i + 1].pen.y == glyph.pen.y)
      to = (glyph.pen.x + fonts.Advance(glyph.face, glyph.character) * glyph.size + text.glyphs[i + 1].pen.x) / 2;
    if (glyph.edge && glyph.colour.a * paint.colour.a < 1)
      Glyph(glyph, paint, true, from, to);
    else if (glyph.edge)
      Glyph(glyph, paint, true);
    from = to < 1e9f ? to : -1e9f;
  }
  for (const auto& glyph : text.glyphs) Glyph(glyph, paint, false);
  // These follow the glyphs, because Image moves the anchor that Place works from.
  for (const auto& sprite : text.sprites) {
    Paint own = paint;
    own.colour = paint.colour * sprite.colour;
    Image(sprite.picture, sprite.rect, own);
  }
}

void Painter::Glyph(const TextLayout::Glyph& glyph, const Paint& paint, bool edge, float from, float to) {
  Paint own = paint;   // an edge keeps its colour and only fades along
  if (edge)
    own.colour = glyph.edge->WithAlpha(glyph.edge->a * glyph.colour.a * paint.colour.a), own.foot = {};
  else
    own.colour = glyph.colour * paint.colour, own.foot = paint.foot ? std::optional(glyph.colour * *paint.foot) : std::nullopt;
  if (own.colour.a <= 0) return;
  const int size = std::clamp(static_cast<int>(std::lround(glyph.size * detail)), 1, 600);
  // A size of 40 at a detail of 2 gets floor(3 + 2) * 2 = 10 pixels of outline and a drop of 6. An
  // outline of at least 1 also keeps the key of an edge apart from that of its letter.
  const int outline = edge ? std::max(1, static_cast<int>(std::lround(std::floor(3 + glyph.size / 20) * detail))) : 0;
  const int drop = edge ? static_cast<int>(std::lround(glyph.size / 14 * detail)) : 0;

  const Atlas::Key key = {1ull << 63 | static_cast<uint64_t>(glyph.face) << 32 | glyph.character,
                          static_cast<uint64_t>(size) << 32 | static_cast<uint64_t>(outline) << 16 | static_cast<uint64_t>(drop)};
  GlyphBitmap drawn;
  const auto draw = [&] { return fonts.Draw(glyph.face, glyph.character, size, outline, drop); };
  auto place = glyphs.find(key);
  if (place == glyphs.end()) {
    drawn = draw();
    place = glyphs.emplace(key, GlyphPlace{drawn.left, drawn.top, drawn.bitmap.width, drawn.bitmap.height}).first;
  }
  const GlyphPlace& p = place->second;
  if (p.width == 0) return;
  // A bitmap drawn just now for its measures is handed over; when glyphs already knew the
  // measures, it is drawn again if the atlas asks.
  const Spot spot = atlas.Find(key, [&] { return drawn.bitmap.width ? std::move(drawn.bitmap) : draw().bitmap; });

  Use(spot.texture, paint.shine);
  const Vec3 pen = Place(glyph.pen);
  const float pixel = 1 / detail;
  const Vec3 x = still ? Vec3(1, 0, 0) : matrix.Direction({pixel, 0, 0}), y = still ? Vec3(0, 1, 0) : matrix.Direction({0, pixel, 0});
  // Counts from the pen in dots of the bitmap, by way of Place when snapped, so that both
  // neighbours are cut by the same rounding.
  const auto pixelsTo = [&](float end) {
    return std::abs(end) > 1e8f ? end : still ? Place({end, glyph.pen.y}).x - pen.x : (end - glyph.pen.x) * detail;
  };
  // With a left of -3 and a width of 30, an end at 12 gives (12 + 3) / 30 = 0.5, so half of the
  // bitmap is drawn.
  const float width = static_cast<float>(p.width), left = Clamp01((pixelsTo(from) - static_cast<float>(p.left)) / width),
              right = Clamp01((pixelsTo(to) - static_cast<float>(p.left)) / width);
  uint32_t corners[4];
  for (int i = 0; i < 4; i++) {
    const Vec2 part = {i == 1 || i == 2 ? right : left, i > 1 ? 1.0f : 0.0f};
    const float above = static_cast<float>(p.top) - static_cast<float>(p.height) * (1 - part.y);
    const Colours colours = Mix(own, above / (kCapitals * static_cast<float>(size)));   // one way of colours for the whole line
    Vec3 at = pen + x * (static_cast<float>(p.left) + width * part.x) + y * above;
    if (flat) at.z = 0;
    corners[i] = batches.Add({at, spot.low + (spot.high - spot.low) * part, spot.layer, colours.tint, colours.shade, part});
  }
  batches.AddTriangle(corners[0], corners[1], corners[2]);
  batches.AddTriangle(corners[0], corners[2], corners[3]);
}

// ---------------------------------------------------------------- meshes and particles

void Painter::Mesh(std::span<const MeshPoint> points, std::span<const uint16_t> triangles, const PictureRef& picture, const Paint& paint) {
  if (points.empty()) return;
  const Spot spot = Find(*picture, flat ? picture->Size() : picture->Size() / detail);   // world units say nothing of its size
  Use(spot.texture, paint.shine);
  // Triangles count from the mesh's own points, so the number of its first vertex is added. That
  // needs batches.Add to number them in a row.
  uint32_t first = 0;
  for (size_t i = 0; i < points.size(); i++) {
    const MeshPoint& point = points[i];
    const Colours colours = Mix(paint, point.picture.y, point.colour);
    Vec3 at = matrix.Point(point.at);
    if (flat) at.z = 0;
    const uint32_t index =
        batches.Add({at, spot.low + (spot.high - spot.low) * point.picture, spot.layer, colours.tint, colours.shade, point.picture});
    if (i == 0) first = index;
  }
  for (size_t i = 0; i + 2 < triangles.size(); i += 3) batches.AddTriangle(first + triangles[i], first + triangles[i + 1], first + triangles[i + 2]);
}

void Painter::Particles(std::span<const Particle> particles, const PictureRef& picture, const Paint& paint) {
  float largest = 0;
  for (const Particle& particle : particles) largest = std::max(largest, particle.size);
  // Also stops an empty span before particles[0] is read.
  if (largest <= 0) return;
  const float sharp = DetailFor(scale * PixelsAt(matrix.Point(particles[0].at)), unit);   // they may be far from the matrix's own place
  const float wide = picture->Size().x / std::max(picture->Size().y, 1.0f);
  // Rounded up to a power of two in pixels: 10 units at 1.5 make 15, so 16, which is 10.67 units.
  // The factor in the next line swaps detail for sharp, so Find asks for those 16.
  const float high = std::exp2(std::ceil(std::log2(largest * sharp))) / sharp;   // in steps: they grow and shrink all the time
  const Spot spot = Find(*picture, Vec2{high * wide, high} * (sharp / detail));
  Use(spot.texture, paint.shine);
  for (const Particle& particle : particles) {
    if (particle.colour.a <= 0 || particle.size <= 0) continue;
    const float c = std::cos(Radians(particle.turn)), s = std::sin(Radians(particle.turn)), half = particle.size * scale / 2;
    // Built from right and up, so a particle faces the viewer however matrix turns; matrix gives
    // only its middle and its scale. size is the height, and wide stretches it across.
    const Vec3 x = (right * c + up * s) * (half * wide), y = (up * c - right * s) * half;
    Vec3 middle = matrix.Point(particle.at);
    if (flat) middle.z = 0;
    const auto [tint, shade] = Mix(paint, 1, particle.colour);
    const uint32_t a = batches.Add({middle - x - y, spot.low, spot.layer, tint, shade, {0, 0}});
    const uint32_t b = batches.Add({middle + x - y, {spot.high.x, spot.low.y}, spot.layer, tint, shade, {1, 0}});
    const uint32_t d = batches.Add({middle + x + y, spot.high, spot.layer, tint, shade, {1, 1}});
    const uint32_t e = batches.Add({middle - x + y, {spot.low.x, spot.high.y}, spot.layer, tint, shade, {0, 1}});
    batches.AddTriangle(a, b, d);
    batches.AddTriangle(a, d, e);
  }
}

}   // namespace gpu
