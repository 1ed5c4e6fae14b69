/*
 * Turns a finished skin into the compact arrays of a model file, and computes the hashes that
 * stand for a recipe. Bake measures the skin, takes the hull from its points, simplifies it for
 * drawing, then simplifies that result once more, without seams, for the shadow. Positions and
 * normals have their z mirrored on the way out, and MeshOf mirrors them back. ShapeHash covers the
 * geometry; ModelHash starts from it and adds the look.
 */
#include "tools/models/bake.h"

#include <meshoptimizer.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <map>

#include "tools/models/hull.h"
#include "tools/models/simplify.h"

namespace clay {
namespace {

// Raise it whenever the same recipe bakes into something else: older results are then baked anew.
constexpr uint32_t kBakeVersion = 3;

constexpr Simplification kForTheBoard = {.triangles = 800, .error = 2.4e-5f};   // 1,000 triangles for the average model
constexpr Simplification kForScreens = {.triangles = 800, .error = 1.5e-6f};    // edges stay round at 500 pixels
constexpr Simplification kForShadows = {.triangles = 250, .error = 1, .normals = 0};
constexpr size_t kHullCorners = 32;

Vec3 InTheGame(vec3 v) { return {v.x, v.y, -v.z}; }

// Bake refuses a radius of kReach or more, which keeps the skin's coordinates within 16 bits. Half
// of kReach gives 16383.5 and is stored as 16384.
int16_t Short(float f) { return static_cast<int16_t>(std::lround(f / ModelFile::kReach * 32767)); }

// Ten bits per axis in two's complement, x lowest: -1 becomes -511, which the mask turns into 513.
// Without the mask the sign bits of a negative part would run into its neighbours.
uint32_t Packed(vec3 normal) {
  const auto part = [](float f, int shift) { return (static_cast<uint32_t>(std::lround(f * 511)) & 1023u) << shift; };
  return part(normal.x, 0) | part(normal.y, 10) | part(-normal.z, 20);
}

// Vertices that share a place become one, numbered by first use: places 7, 9, 7 give the indices
// 0, 1, 0. Normals and paint are dropped.
Mesh WithoutSeams(const Mesh& mesh) {
  Mesh out;
  std::map<unsigned, unsigned> places;
  for (unsigned i : mesh.indices) {
    const auto [at, fresh] = places.try_emplace(mesh.vertices[i].place, static_cast<unsigned>(places.size()));
    if (fresh) out.vertices.push_back({mesh.vertices[i].position, vec3(0), 1, 0, 0, at->second});
    out.indices.push_back(at->second);
  }
  return out;
}

// In the order that graphics chips read fastest, without unused vertices.
void Order(Mesh& mesh) {
  // Triangles are sorted first, because the second call numbers the vertices by their first use in
  // the index order it finds.
  meshopt_optimizeVertexCache(mesh.indices.data(), mesh.indices.data(), mesh.indices.size(), mesh.vertices.size());
  const size_t used = meshopt_optimizeVertexFetch(mesh.vertices.data(), mesh.indices.data(), mesh.indices.size(), mesh.vertices.data(),
                                                  mesh.vertices.size(), sizeof(Vertex));
  mesh.vertices.resize(used);
}

class Hash {   // FNV-1a
 public:
  template <class T>
  Hash& Add(const T& value) {
    // Padding bytes could make equal values hash differently, so types that have them are refused.
    // Floats need their own exception because 0 and -0 are equal but differ in their bytes.
    static_assert(std::has_unique_object_representations_v<T> || std::is_same_v<T, float>);
    for (uint8_t byte : std::bit_cast<std::array<uint8_t, sizeof(T)>>(value)) sum = (sum ^ byte) * 0x100000001b3;
    return *this;
  }
  Hash& Add(vec3 v) { return Add(v.x).Add(v.y).Add(v.z); }

  uint64_t sum = 0xcbf29ce484222325;
};

}   // namespace

BakedShape Bake(const Model& model, const Mesh& skin) {
  BakedShape out;
  vec3 low(1e9f), high(-1e9f);
  std::vector<vec3> points;
  for (const Vertex& v : skin.vertices) {
    points.push_back(v.position);
    low = glm::min(low, v.position), high = glm::max(high, v.position);
    out.radius = std::max(out.radius, glm::length(v.position));
  }
  if (points.size() < 4) throw RecipeError(model.place + ": '" + model.name + "' has nothing to see");
  if (out.radius >= ModelFile::kReach) throw RecipeError(model.place + ": '" + model.name + "' is too large: a model fits a ball of radius 1");
  // Mirroring swaps the ends of z: a range from -0.2 to 0.5 becomes -0.5 to 0.2.
  out.low = {low.x, low.y, -high.z}, out.high = {high.x, high.y, -low.z};
  for (vec3 p : Hull(std::move(points), kHullCorners)) out.hull.push_back(InTheGame(p));

  Mesh board = Simplify(skin, model.isFine ? kForScreens : kForTheBoard);
  Order(board);
  // Indices are stored in 16 bits; with 65535 vertices the highest is 65534.
  if (board.vertices.size() > 65535) throw RecipeError(model.place + ": '" + model.name + "' has too many details");
  for (const Vertex& v : board.vertices)
    out.vertices.push_back(
        {Short(v.position.x), Short(v.position.y), Short(-v.position.z), static_cast<uint8_t>(std::lround(v.open * 255)), v.paint, Packed(v.normal)});
  out.indices.assign(board.indices.begin(), board.indices.end());

  Mesh shadow = Simplify(WithoutSeams(board), kForShadows);
  Order(shadow);
  for (const Vertex& v : shadow.vertices) out.shadowVertices.push_back({Short(v.position.x), Short(v.position.y), Short(-v.position.z), 0});
  out.shadowIndices.assign(shadow.indices.begin(), shadow.indices.end());
  return out;
}

ModelFile::Shape BakedShape::View(uint64_t recipe) const {
  return {recipe, low, high, radius, vertices, indices, shadowVertices, shadowIndices, hull};
}

Mesh MeshOf(const ModelFile::Shape& shape) {
  Mesh mesh;
  for (const auto& v : shape.vertices) {
    const Vec3 p = v.Position(), n = v.Normal();
    mesh.vertices.push_back({{p.x, p.y, -p.z}, {n.x, n.y, -n.z}, static_cast<float>(v.occlusion) / 255, v.paint});
  }
  mesh.indices.assign(shape.indices.begin(), shape.indices.end());
  return mesh;
}

// Of the settings above, only the error for fine models is hashed. A change to the others, or to
// the code that bakes, shows up here only through kBakeVersion.
uint64_t ShapeHash(const Model& model) {
  Hash hash;
  hash.Add(kBakeVersion);
  if (model.isFine) hash.Add(kForScreens.error);
  for (const Part& part : model.parts) {
    // The counts keep the borders visible: two parts with one solid each hash differently from one
    // part with both.
    hash.Add(part.paint).Add(part.solids.size());
    for (const Solid& s : part.solids) {
      hash.Add(s.form).Add(s.at).Add(s.size).Add(s.turn[0]).Add(s.turn[1]).Add(s.turn[2]).Add(s.round).Add(s.blend).Add(s.open).Add(s.cut).Add(
          s.outline.size());
      for (vec2 p : s.outline) hash.Add(p.x).Add(p.y);
    }
  }
  return hash.sum;
}

uint64_t ModelHash(const Model& model) {
  Hash hash;
  hash.Add(ShapeHash(model));
  for (const Paint& p : model.paints) hash.Add(p.r).Add(p.g).Add(p.b).Add(p.gloss);
  // Hashed only when set, so a model that leaves these at their defaults has the same hash as if
  // the fields didn't exist.
  if (model.picture != Model().picture) hash.Add(model.picture);
  if (model.iconTurn != vec3(0)) hash.Add(model.iconTurn);
  return hash.sum;
}

}   // namespace clay
