/*
 * Turns a model into one outer surface whose triangles each belong to one part. Field gives the
 * distance to all parts together and closes narrow gaps; Skin makes a mesh from it. DropHollows
 * removes the inner walls, and Seams then cuts the triangles along the borders between parts. Its
 * places are shared by all parts, while its vertices belong to one part each. The model and the
 * field must live until the result is taken.
 */
#include "tools/models/skin.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <numeric>
#include <utility>

namespace clay {
namespace {

constexpr float kCell = 0.03f;
constexpr float kGap = 1.2f * kCell;   // narrower ones between two parts are filled: the grid cannot show them
constexpr float kBlock = 4 * kCell;    // far from the surface a whole block is looked at once

// The distance to all parts together, asked millions of times: every block of space knows which parts come near it.
class Field {
 public:
  explicit Field(const Model& model) : model(model), box{vec3(1e9f), vec3(-1e9f)} {
    for (const Part& part : model.parts) {
      const Box b = Around(part);
      box.low = glm::min(box.low, b.low), box.high = glm::max(box.high, b.high);
    }
    origin = box.low - 2 * kBlock;
    // Two blocks of margin below, and at least two above: for an extent of 1, 1.24 / 0.12 gives
    // 10, plus 3 makes 13 blocks, which end 0.32 beyond the box.
    size = glm::ivec3((box.high - origin) / kBlock) + 3;
    // x runs fastest and z slowest, as the lookup below computes its index.
    for (int z = 0; z < size.z; z++)
      for (int y = 0; y < size.y; y++)
        for (int x = 0; x < size.x; x++) blocks.push_back(Look(origin + (vec3(x, y, z) + 0.5f) * kBlock));
  }

  float operator()(vec3 p) const {
    // Points outside the grid get the block at its edge.
    const glm::ivec3 b = glm::clamp(glm::ivec3((p - origin) / kBlock), glm::ivec3(0), size - 1);
    const Block& block = blocks[(static_cast<size_t>(b.z) * size.y + b.y) * size.x + b.x];
    if (block.near.empty()) return block.far;
    float first = 1e9f, second = 1e9f;
    const Part *one = nullptr, *other = nullptr;
    for (const Part* part : block.near)
      if (const float d = Distance(*part, p); d < first)
        second = std::exchange(first, d), other = std::exchange(one, part);
      else if (d < second)
        second = d, other = part;
    // Outside, the two distances together are about the width of the gap. With a single part
    // nearby the second stays huge, so `other` is never null below.
    if (first < 0 || first + second >= kGap) return first;
    const float facing = -glm::dot(SlopeOf(one, p), SlopeOf(other, p));
    // Facing walls have opposite slopes, which gives 1; side by side they give little, and nothing
    // is filled. With 0.01 to both walls 0.016 is missing from kGap, and 0.01 - 0.016 = -0.006
    // makes the point solid.
    return first - (kGap - first - second) * glm::smoothstep(0.2f, 0.6f, facing);
  }

  const Box& Bounds() const { return box; }

 private:
  struct Block {
    float far;
    std::vector<const Part*> near;
  };

  static vec3 SlopeOf(const Part* part, vec3 p) {
    return Slope([part](vec3 q) { return Distance(*part, q); }, p);
  }

  // Sorts out what a block needs by one look at its middle. Parts beyond the corners can't matter
  // inside it. If one part surely covers the block, the others don't matter either. The 1 and -1
  // only say outside and inside; they aren't distances.
  Block Look(vec3 middle) const {
    constexpr float kHalf = kBlock * 0.87f + 0.01f;   // to the corners
    constexpr float kDeep = -2.5f * kHalf;            // inside flat balls the distance is overrated
    Block block{1, {}};
    for (const Part& part : model.parts) {
      const float d = Distance(part, middle);
      if (d < kDeep) return {-1, {}};
      if (d < kHalf) block.near.push_back(&part);
    }
    return block;
  }

  const Model& model;
  Box box;
  vec3 origin;
  glm::ivec3 size;
  std::vector<Block> blocks;
};

class Seams {
 public:
  Seams(const Model& model, const Field& field, const Mesh& skin) : model(model), field(field) {
    for (const Vertex& v : skin.vertices) places.push_back({v.position, Nearest(v.position)});
    // All pulling comes before the first cut: a place that moved onto the seam later would no
    // longer fit the triangles already cut around it.
    for (size_t i = 0; i < skin.indices.size(); i += 3)
      for (int k = 0; k < 3; k++) PullNear(skin.indices[i + k], skin.indices[i + (k + 1) % 3]);
    for (size_t i = 0; i < skin.indices.size(); i += 3) Split(skin.indices[i], skin.indices[i + 1], skin.indices[i + 2]);
  }

  // Hands the mesh over, so it can be called once.
  Mesh Result() {
    for (Vertex& v : mesh.vertices) Light(model, v);
    return std::move(mesh);
  }

 private:
  // Below all part numbers, so that the maximum in AddTriangle passes over it.
  static constexpr int kSeam = -1;

  struct Place {
    vec3 position;
    int part;
  };

  int Nearest(vec3 p) const {
    int best = 0;
    float least = 1e9f;
    for (size_t i = 0; i < model.parts.size(); i++)
      if (const float d = Distance(model.parts[i], p); d < least) least = d, best = static_cast<int>(i);
    return best;
  }

  bool Crosses(unsigned a, unsigned b) const { return places[a].part != kSeam && places[b].part != kSeam && places[a].part != places[b].part; }

  // How much nearer one part is than the other.
  float Lead(int one, int other, vec3 p) const { return Distance(model.parts[other], p) - Distance(model.parts[one], p); }

  // How far from a to b their parts change.
  float Change(const Place& a, const Place& b) const {
    const float atA = std::max(0.0f, Lead(a.part, b.part, a.position)), atB = std::max(0.0f, Lead(b.part, a.part, b.position));
    return atA + atB > 1e-6f ? atA / (atA + atB) : 0.5f;
  }

  // To where both are zero. Fails where their surfaces only touch.
  template <class One, class Other>
  static bool ToBoth(const One& one, const Other& other, vec3& p, float furthest) {
    vec3 q = p;
    for (int i = 0; i < 4; i++) {
      const vec3 normal = Normal(one, q);
      q -= normal * one(q);
      vec3 along = Slope(other, q);
      along -= normal * glm::dot(normal, along);
      const float steep = glm::dot(along, along);
      // Nearly parallel surfaces give no direction to slide in, and the step would shoot away.
      if (steep < 1e-3f) return false;
      q -= along * (other(q) / steep);
      // Written as a negation so that NaN fails, too.
      if (!(glm::distance(p, q) <= 2 * furthest)) return false;
    }
    if (glm::distance(p, q) > furthest || std::abs(one(q)) > 2e-3f || std::abs(other(q)) > 2e-3f) return false;
    p = q;
    return true;
  }

  bool ToSeam(vec3& p, int a, int b, float furthest) const {
    const auto one = [&](vec3 q) { return Distance(model.parts[a], q); };
    const auto other = [&](vec3 q) { return Distance(model.parts[b], q); };
    const auto lead = [&](vec3 q) { return Lead(a, b, q); };
    return ToBoth(one, other, p, furthest) || ToBoth(field, lead, p, furthest);   // the second in filled gaps
  }

  // Places close to a seam move onto it: cutting there would leave slivers.
  void PullNear(unsigned a, unsigned b) {
    if (!Crosses(a, b)) return;
    const float t = Change(places[a], places[b]), length = glm::distance(places[a].position, places[b].position);
    // A cut near the middle leaves two decent pieces. At 0.1, though, a would get a sliver, so a
    // moves; if it can't, the edge is cut after all.
    if (t > 0.3f && t < 0.7f) return;
    Place& near = places[t < 0.5f ? a : b];
    if (ToSeam(near.position, places[a].part, places[b].part, length * 0.4f)) near.part = kSeam;
  }

  // Both triangles at an edge ask for its point, in opposite order. The sorted key gives them the
  // same one, or the surface would tear. If ToSeam fails, the estimate between the ends is used.
  unsigned Middle(unsigned a, unsigned b) {
    const auto [at, fresh] = middles.try_emplace(std::minmax(a, b), static_cast<unsigned>(places.size()));
    if (fresh) {
      const Place from = places[a], to = places[b];
      vec3 p = glm::mix(from.position, to.position, Change(from, to));
      ToSeam(p, from.part, to.part, glm::distance(from.position, to.position) * 0.5f);
      places.push_back({p, kSeam});
    }
    return at->second;
  }

  void Split(unsigned a, unsigned b, unsigned c) {
    if (Crosses(a, b) && Crosses(b, c) && Crosses(c, a)) {   // three parts meet
      const unsigned ab = Middle(a, b), bc = Middle(b, c), ca = Middle(c, a), middle = static_cast<unsigned>(places.size());
      places.push_back({(places[ab].position + places[bc].position + places[ca].position) / 3.0f, kSeam});
      // Two triangles for each corner, six in all, around a common middle.
      for (auto [corner, next, last] : {std::array{a, ab, ca}, std::array{b, bc, ab}, std::array{c, ca, bc}})
        AddTriangle(corner, next, middle), AddTriangle(corner, middle, last);
      return;
    }
    // Turns the corners, keeping their order and so the side that faces outwards, until a-b
    // crosses and b-c doesn't. If nothing crosses, three turns lead back to the start.
    for (int k = 0; k < 3 && !(Crosses(a, b) && !Crosses(b, c)); k++) a = std::exchange(b, std::exchange(c, a));
    if (!Crosses(a, b)) return AddTriangle(a, b, c);
    const unsigned ab = Middle(a, b);
    if (!Crosses(c, a)) return AddTriangle(a, ab, c), AddTriangle(ab, b, c);   // c is on the seam
    const unsigned ca = Middle(c, a);
    AddTriangle(a, ab, ca);
    const auto at = [this](unsigned i) { return places[i].position; };
    // What remains is a four-sided piece; the shorter diagonal makes the better triangles.
    if (glm::distance(at(ab), at(c)) < glm::distance(at(b), at(ca)))
      AddTriangle(ab, b, c), AddTriangle(ab, c, ca);
    else
      AddTriangle(ab, b, ca), AddTriangle(b, c, ca);
  }

  void AddTriangle(unsigned a, unsigned b, unsigned c) {
    // After the cuts, corners off the seam are all of one part. If all three lie on it, the
    // nearest part at the centre decides.
    int part = std::max({places[a].part, places[b].part, places[c].part});
    if (part == kSeam) part = Nearest((places[a].position + places[b].position + places[c].position) / 3.0f);
    for (unsigned place : {a, b, c}) {
      // A place on a seam gets a vertex for each part that touches it; `place` tells that they
      // belong together.
      const auto [at, fresh] = corners.try_emplace({place, part}, static_cast<unsigned>(mesh.vertices.size()));
      if (fresh) {
        Vertex v{places[place].position, vec3(0)};
        v.part = static_cast<uint16_t>(part), v.place = place;
        mesh.vertices.push_back(v);
      }
      mesh.indices.push_back(at->second);
    }
  }

  const Model& model;
  const Field& field;
  std::vector<Place> places;
  std::map<std::pair<unsigned, unsigned>, unsigned> middles;
  std::map<std::pair<unsigned, int>, unsigned> corners;   // the vertices of the result, by place and part
  Mesh mesh;
};

// Parts that nearly touch leave closed hollows between them. Their walls face inwards, so their volume is below zero.
void DropHollows(Mesh& skin) {
  std::vector<unsigned> piece(skin.vertices.size());
  std::iota(piece.begin(), piece.end(), 0u);
  // Follows the links to the representative of a connected piece and shortens the path on the way.
  const auto root = [&](unsigned i) {
    while (piece[i] != i) i = piece[i] = piece[piece[i]];
    return i;
  };
  for (size_t i = 0; i < skin.indices.size(); i += 3)
    piece[root(skin.indices[i])] = root(skin.indices[i + 1]), piece[root(skin.indices[i])] = root(skin.indices[i + 2]);

  std::vector<float> volume(piece.size());
  const auto at = [&](size_t i) { return skin.vertices[skin.indices[i]].position; };
  // Six times the signed volume between the triangle and the origin. Over a closed piece the
  // shares outside cancel out, and only the sign is used.
  for (size_t i = 0; i < skin.indices.size(); i += 3) volume[root(skin.indices[i])] += glm::dot(at(i), glm::cross(at(i + 1), at(i + 2)));
  std::vector<unsigned> outside;
  for (size_t i = 0; i < skin.indices.size(); i += 3)
    if (volume[root(skin.indices[i])] > 0) outside.insert(outside.end(), {skin.indices[i], skin.indices[i + 1], skin.indices[i + 2]});
  // The vertices of dropped pieces remain, but Seams puts only those that triangles use into its
  // result.
  skin.indices = std::move(outside);
}

}   // namespace

Mesh OuterSkin(const Model& model) {
  const Field field(model);
  Mesh skin = Skin([&](vec3 p) { return field(p); }, field.Bounds(), kCell);
  DropHollows(skin);
  return Seams(model, field, skin).Result();
}

}   // namespace clay
