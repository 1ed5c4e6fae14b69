#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"

// The baked models: everything that is drawn in space, by name. Opening checks the whole file and throws std::runtime_error when it is
// damaged; after that nothing that is read from it can fail. All spans live as long as the ModelFile.
//
// Shapes stand in the game's world: x right, y up, z away from the viewer. Front faces are counter-clockwise on the screen, so the
// graphics interface's own defaults cull the right side. In a left-handed world that means: Cross(b - a, c - a) points INTO the model.
class ModelFile {
 public:
  // 12 bytes, made for these attributes:
  //   position           GL_SHORT * 3, normalized, times kReach
  //   occlusion, paint   GL_UNSIGNED_BYTE * 2; occlusion 0 (deep crease) to 255 (open), paint is a place in Model::paints
  //   normal             GL_INT_2_10_10_10_REV * 4, normalized
  struct Vertex {
    int16_t x, y, z;
    uint8_t occlusion, paint;
    uint32_t normal;

    Vec3 Position() const { return Vec3(x, y, z) * (kReach / 32767); }
    Vec3 Normal() const;
  };

  // GL_SHORT * 3, normalized, times kReach. The fourth number only keeps the vertices aligned.
  struct ShadowVertex {
    int16_t x, y, z, unused;

    Vec3 Position() const { return Vec3(x, y, z) * (kReach / 32767); }
  };

  // sRGB as written in the recipe (linear light is about its power of 2.2); gloss 0 to 255: .3 clay, .6 glazed, .9 metal or glass.
  struct Paint {
    uint8_t r, g, b, gloss;
    bool operator==(const Paint&) const = default;
  };

  // What all colour variants of a model share: one set of buffers draws them all.
  struct Shape {
    uint64_t recipe = 0;   // changes when the shape would bake differently
    Vec3 low, high;
    float radius = 0;   // around the origin
    std::span<const Vertex> vertices;
    std::span<const uint16_t> indices;
    std::span<const ShadowVertex> shadowVertices;   // one light closed skin around all parts
    std::span<const uint16_t> shadowIndices;
    std::span<const Vec3> hull;   // at most 32 corners of a convex body on the surface: give it no extra margin
  };

  struct Model {
    std::string_view name;
    uint64_t recipe = 0;   // changes with the shape or any colour
    uint32_t shape = 0;    // place in Shapes()
    std::span<const Paint> paints;
  };

  static constexpr float kReach = 2;         // no vertex is further from the origin along any axis
  static constexpr size_t kMaxPaints = 16;   // of one model

  explicit ModelFile(const std::string& path);

  const Model& Find(std::string_view name) const;   // throws when there is none
  const Model* TryFind(std::string_view name) const;
  const Shape& ShapeOf(const Model& model) const { return shapes[model.shape]; }

  const std::vector<Model>& Models() const { return models; }   // in the order of their names
  const std::vector<Shape>& Shapes() const { return shapes; }

  // Replaces the file in one step: a reader sees the old one or the new one. Models may come in any order.
  static void Write(const std::string& path, std::vector<Model> models, const std::vector<Shape>& shapes);

 private:
  std::shared_ptr<const void> bytes;   // of the whole file
  std::vector<Model> models;
  std::vector<Shape> shapes;
};
