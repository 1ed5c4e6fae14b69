#include "engine/render/gpu/atlas.h"

#include <cstring>

namespace gpu {
namespace {

constexpr int kPage = 2048;   // 16 MB a layer
constexpr int kMostPages = 5;
constexpr int kLarge = 700;        // pixels along one side from which a picture stays alone
constexpr float kLargest = 3000;   // no screen needs more
constexpr int kForgotten = 120;    // frames after which a large picture goes
constexpr int kFresh = 10;         // sizes that one picture is drawn in within kRest frames
constexpr int kRest = 20;

// Its outermost pixels once more around it, so that smoothing never reaches a neighbour or the empty page.
Bitmap WithMargin(const Bitmap& b) {
  Bitmap out(b.width + 2, b.height + 2);
  for (int y = 0; y < out.height; y++) {
    const int from = std::clamp(y - 1, 0, b.height - 1);
    std::memcpy(out.At(1, y), b.At(0, from), b.width * 4ul);
    std::memcpy(out.At(0, y), b.At(0, from), 4);
    std::memcpy(out.At(b.width + 1, y), b.At(b.width - 1, from), 4);
  }
  return out;
}

}   // namespace

// A picture whose size is animated would be drawn anew in every frame. After a few sizes it keeps the pixels it has, until it
// comes to rest.
std::pair<int, int> Atlas::SizeToDraw(const Picture& picture, int width, int height) {
  Sizes& known = sizes[picture.Id()];
  const std::pair wanted(width, height);
  if (std::find(known.all.begin(), known.all.end(), wanted) != known.all.end()) return wanted;
  if (frame - known.since > kRest) known.since = frame, known.fresh = 0;
  if (known.fresh++ < kFresh || known.all.empty()) return known.all.emplace_back(wanted);
  auto distance = [&](const std::pair<int, int>& size) { return std::abs(size.first - width) + std::abs(size.second - height); };
  return *std::min_element(known.all.begin(), known.all.end(), [&](const auto& a, const auto& b) { return distance(a) < distance(b); });
}

Spot Atlas::Find(const Picture& picture, int width, int height) {
  if (const auto& live = picture.Live()) return {live.get(), 0, {0, 0}, {1, 1}};
  const Vec2 most = picture.Scalable() ? Vec2{kLargest, kLargest} : picture.Size();
  const auto [w, h] =
      SizeToDraw(picture, std::clamp(width, 1, std::max(static_cast<int>(most.x), 1)), std::clamp(height, 1, std::max(static_cast<int>(most.y), 1)));
  return Find({picture.Id(), static_cast<uint64_t>(w) << 32 | static_cast<unsigned>(h)}, [&, w = w, h = h] { return picture.Draw(w, h); });
}

Spot Atlas::Find(Key key, const std::function<Bitmap()>& draw) {
  if (const auto found = spots.find(key); found != spots.end()) return found->second;
  if (const auto found = alone.find(key); found != alone.end()) {
    found->second.lastUsed = frame;
    return {found->second.texture.get(), 0, {0, 1}, {1, 0}};
  }
  const Bitmap bitmap = draw();
  if (std::max(bitmap.width, bitmap.height) > kLarge) {
    auto texture = std::make_unique<Texture>(bitmap.width, bitmap.height);
    texture->Write(0, 0, 0, bitmap);
    return {alone.emplace(key, Alone{std::move(texture), frame}).first->second.texture.get(), 0, {0, 1}, {1, 0}};
  }

  const int w = bitmap.width + 2, h = bitmap.height + 2;
  std::optional<Packer::Place> place;
  size_t page = 0;
  for (; page < packers.size() && !place; page++) place = packers[page].Add(w, h);
  if (!place) {
    packers.emplace_back(kPage, kPage);
    if (pages)
      pages->AddLayer();
    else
      pages = std::make_unique<Texture>(kPage, kPage);
    place = packers[page++].Add(w, h);
  }
  const int layer = static_cast<int>(page) - 1;
  pages->Write(place->x, place->y, layer, WithMargin(bitmap));
  const Vec2 corner = Vec2{place->x + 1.0f, place->y + 1.0f} / kPage,
             size = Vec2{static_cast<float>(bitmap.width), static_cast<float>(bitmap.height)} / kPage;
  return spots[key] = {pages.get(), static_cast<float>(layer), {corner.x, corner.y + size.y}, {corner.x + size.x, corner.y}};
}

void Atlas::NextFrame() {
  frame++;
  std::erase_if(alone, [&](const auto& entry) { return frame - entry.second.lastUsed > kForgotten; });
  if (packers.size() <= kMostPages) return;
  spots.clear(), packers.clear(), sizes.clear();
  pages.reset();
}

}   // namespace gpu
