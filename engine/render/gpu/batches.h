#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/render/gpu/atlas.h"
#include "engine/render/gpu/screen.h"

namespace gpu {

struct EffectUse;

// A corner of a triangle. A pixel of the picture becomes picture * tint + its alpha * shade; shade's own alpha is the grey part.
struct Vertex {
  Vec3 at;
  Vec2 uv;
  float layer;
  uint32_t tint, shade;
  Vec2 place;   // 0 to 1 over what is drawn, for lights and effects that cross it
};

// A picture through which others are seen, or not seen.
struct Mask {
  Spot spot;
  float toPlace[6];     // rows of the map from the target to 0..1 over the mask's rectangle
  Vec4 borders, cuts;   // left, bottom, right, top: parts of the rectangle, and of the picture
  bool outside;
};

struct Clip {   // pixels
  int left = 0, bottom = 0, right = 0, top = 0;
  bool operator==(const Clip&) const = default;
};

// What a draw call cannot change on its way.
struct BatchState {
  const Texture* texture = nullptr;
  Clip clip;
  int masks[2] = {-1, -1};
  float shine = -1;
  const EffectUse* effect = nullptr;

  bool operator==(const BatchState&) const = default;
};

// Collects triangles and draws them in order, in one call for as long as the state stays the same.
class Batches {
 public:
  Batches();
  ~Batches();
  Batches(const Batches&) = delete;
  Batches& operator=(const Batches&) = delete;

  void Begin(const Mat4& camera, bool behindModels);
  int AddMask(const Mask& mask);
  void Use(const BatchState& state);
  uint32_t Add(const Vertex& vertex);
  void AddTriangle(uint32_t a, uint32_t b, uint32_t c) { indices.insert(indices.end(), {a, b, c}); }
  int Draw(Target& target, Atlas& atlas);   // returns the number of draw calls

 private:
  struct Program {
    unsigned id;
    int camera, shine, masks, toPlace, borders, cuts, uv, layers, numbers, secondUv, secondLayer;
  };
  struct Batch {
    BatchState state;
    size_t first, end;   // indices
  };
  const Program& ProgramFor(const BatchState& state);
  void AddToSketch() const;
  void SetSpecials(const Program& program, const BatchState& state, Atlas& atlas);

  std::map<std::string, Program> programs;
  unsigned array = 0, buffers[2] = {0, 0};
  Mat4 camera;
  bool behindModels = false;
  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;
  std::vector<Mask> masks;
  std::vector<Batch> batches;
};

}   // namespace gpu
