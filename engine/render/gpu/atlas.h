#pragma once

#include <functional>
#include <memory>
#include <unordered_map>

#include "engine/render/gpu/packer.h"
#include "engine/render/gpu/pictures.h"
#include "engine/render/gpu/texture.h"

namespace gpu {

// Where drawn pixels lie on the graphics chip. Texture coordinates of the lower left and upper right corner.
struct Spot {
  const Texture* texture;
  float layer;
  Vec2 low, high;
};

// Small pictures and characters share the layers of one texture, each at the size it is shown in, so that a whole screen takes
// few draw calls. Large ones get a texture of their own.
class Atlas {
 public:
  Spot Find(const Picture& picture, int width, int height);

  struct Key {
    uint64_t what, how;
    bool operator==(const Key&) const = default;
  };
  struct Hash {
    size_t operator()(const Key& k) const { return k.what * 0x9E3779B97F4A7C15ull ^ (k.how + (k.what >> 32)) * 0xC2B2AE3D27D4EB4Full; }
  };
  Spot Find(Key key, const std::function<Bitmap()>& draw);

  void Finish();   // draws what was found for the first time; until then its places are empty

  // Between two frames. Forgets large pictures that nobody looks at, and everything when too much has piled up.
  void NextFrame();

 private:
  struct Alone {
    std::unique_ptr<Texture> texture;
    int lastUsed;
  };
  struct Slot {
    Spot spot;
    Texture* texture;
    int x = 0, y = 0;
    bool isShared = false;
    void Write(const Bitmap& bitmap) const;
  };
  struct Drawing {   // has its place, but no pixels yet
    Slot slot;
    std::function<Bitmap()> draw;
    Bitmap bitmap{};
    std::exception_ptr failure{};
  };
  struct Sizes {   // in which a picture has been drawn
    std::vector<std::pair<int, int>> all;
    int fresh = 0, since = 0;
  };
  std::pair<int, int> SizeToDraw(const Picture& picture, int width, int height);
  std::optional<Spot> Known(Key key);
  Slot Add(Key key, int width, int height);

  std::unique_ptr<Texture> pages;
  std::vector<Packer> packers;
  std::unordered_map<Key, Spot, Hash> spots;
  std::unordered_map<Key, Alone, Hash> alone;
  std::unordered_map<uint64_t, Sizes> sizes;
  std::vector<Drawing> drawings;
  int frame = 0;
};

}   // namespace gpu
