#include "engine/render/gpu/atlas.h"

#include <atomic>
#include <cstring>
#include <future>

#include "engine/base/guard.h"

namespace gpu {
namespace {

constexpr int kPage = 2048;   // 16 MB a layer
constexpr int kMostPages = 5;
constexpr int kMorePages = 3;      // added at once, since adding copies those that are there
constexpr int kLarge = 700;        // pixels along one side from which a picture stays alone
constexpr float kLargest = 3000;   // no screen needs more
constexpr int kForgotten = 120;    // frames after which a large picture goes
constexpr int kFresh = 10;         // sizes that one picture is drawn in within kRest frames
constexpr int kRest = 20;
constexpr size_t kThreads = 6;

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
  const Key key = {picture.Id(), static_cast<uint64_t>(w) << 32 | static_cast<unsigned>(h)};
  if (const auto known = Known(key)) return *known;
  drawings.push_back({Add(key, w, h), [picture = picture.shared_from_this(), w = w, h = h] { return picture->Draw(w, h); }});
  return drawings.back().slot.spot;
}

Spot Atlas::Find(Key key, const std::function<Bitmap()>& draw) {
  if (const auto known = Known(key)) return *known;
  const Bitmap bitmap = draw();
  const Slot slot = Add(key, bitmap.width, bitmap.height);
  slot.Write(bitmap);
  return slot.spot;
}

std::optional<Spot> Atlas::Known(Key key) {
  if (const auto found = spots.find(key); found != spots.end()) return found->second;
  const auto found = alone.find(key);
  if (found == alone.end()) return {};
  found->second.lastUsed = frame;
  return Spot{found->second.texture.get(), 0, {0, 1}, {1, 0}};
}

Atlas::Slot Atlas::Add(Key key, int width, int height) {
  if (std::max(width, height) > kLarge) {
    Texture* const texture = (alone[key] = {std::make_unique<Texture>(width, height), frame}).texture.get();
    return {{texture, 0, {0, 1}, {1, 0}}, texture};
  }

  std::optional<Packer::Place> place;
  size_t page = 0;
  while (page < packers.size() && !(place = packers[page].Add(width + 2, height + 2))) page++;
  if (!place) {
    if (!pages)
      pages = std::make_unique<Texture>(kPage, kPage, kMorePages);
    else if (static_cast<int>(page) == pages->Layers())
      pages->AddLayers(kMorePages);
    place = packers.emplace_back(kPage, kPage).Add(width + 2, height + 2);
  }
  const Vec2 corner = Vec2{place->x + 1.0f, place->y + 1.0f} / kPage, size = Vec2{static_cast<float>(width), static_cast<float>(height)} / kPage;
  const Spot spot = {pages.get(), static_cast<float>(page), {corner.x, corner.y + size.y}, {corner.x + size.x, corner.y}};
  spots[key] = spot;
  return {spot, pages.get(), place->x, place->y, true};
}

void Atlas::Slot::Write(const Bitmap& bitmap) const { texture->Write(x, y, static_cast<int>(spot.layer), isShared ? WithMargin(bitmap) : bitmap); }

// Dozens of pictures are new when a popup opens: several cores draw them, this one as well.
void Atlas::Finish() {
  if (drawings.empty()) return;
  std::atomic<size_t> next = 0;
  const auto work = [&] {
    for (size_t i = next++; i < drawings.size(); i = next++) {
      try {
        drawings[i].bitmap = drawings[i].draw();
      } catch (...) {
        drawings[i].failure = std::current_exception();
      }
    }
  };
  std::vector<std::future<void>> helpers;
  for (size_t i = 1; i < std::min(drawings.size(), kThreads); i++) helpers.push_back(std::async(std::launch::async, work));
  work();
  for (auto& helper : helpers) helper.get();
  for (const Drawing& drawing : std::exchange(drawings, {}))
    Guard(nullptr, "drawing a picture", [&] {
      if (drawing.failure) std::rethrow_exception(drawing.failure);
      drawing.slot.Write(drawing.bitmap);
    });
}

void Atlas::NextFrame() {
  Finish();
  frame++;
  std::erase_if(alone, [&](const auto& entry) { return frame - entry.second.lastUsed > kForgotten; });
  if (packers.size() <= kMostPages) return;
  spots.clear(), packers.clear(), sizes.clear();
  pages.reset();
}

}   // namespace gpu
