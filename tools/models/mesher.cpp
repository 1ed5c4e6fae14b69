/*
 * Turns a distance function into a triangle mesh and works out how the clay is lit. Net samples
 * the distance at the corners of a grid in its constructor; Build then finds where grid edges
 * cross the surface, puts a vertex into each crossed cell and joins the vertices of neighbouring
 * cells, each pass reading what the one before has stored. Light is a separate step and needs the
 * vertex's part to be set.
 */
#include "tools/models/mesher.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace clay {
namespace {

using glm::ivec3;

struct Crossing {
  vec3 point, normal;
};

class Net {
 public:
  // The grid begins one and a half cells below the box and ends at least as far above it, which
  // keeps a surface inside the box clear of the border. A box 4 cells long gets 8 cells, from -1.5
  // to 6.5. The distance is held by reference and must outlive the Net.
  Net(const std::function<float(vec3)>& distance, Box box, float cell)
      : distance(distance), cell(cell), size(ivec3((box.high - box.low) / cell) + 4), origin(box.low - 1.5f * cell) {
    const size_t corners = static_cast<size_t>(size.x + 1) * (size.y + 1) * (size.z + 1);
    step = {1, size.x + 1, (size.x + 1) * (size.y + 1)};
    field.reserve(corners);
    for (int z = 0; z <= size.z; z++)
      for (int y = 0; y <= size.y; y++)
        for (int x = 0; x <= size.x; x++) field.push_back(distance(At({x, y, z})));
    for (auto& along : crossed) along.assign(corners, -1);
    vertex.assign(corners, -1);
  }

  Mesh Build() {
    ForEachCell(ivec3(0), [&](ivec3 c, int i) { FindCrossings(c, i); });
    ForEachCell(ivec3(0), [&](ivec3 c, int i) { PlaceVertex(c, i); });
    // Starts at cell 1 because a quad also takes the cells one step below along two axes.
    ForEachCell(ivec3(1), [&](ivec3, int i) { AddQuads(i); });
    return std::move(mesh);
  }

 private:
  vec3 At(ivec3 c) const { return origin + vec3(c) * cell; }

  template <class Visit>
  void ForEachCell(ivec3 first, Visit visit) {
    for (int z = first.z; z < size.z; z++)
      for (int y = first.y; y < size.y; y++)
        for (int x = first.x; x < size.x; x++) visit(ivec3(x, y, z), x + y * step[1] + z * step[2]);
  }

  void FindCrossings(ivec3 c, int i) {
    for (int axis = 0; axis < 3; axis++) {
      const float a = field[i], b = field[i + step[axis]];
      // Zero counts as outside. Past this line the signs differ, so a - b is not zero. With a =
      // -0.1 and b = 0.3, t is 0.25; if d is then -0.06, the crossing lies further on and t
      // becomes 0.25 + 0.75 * 0.06 / 0.36 = 0.375.
      if ((a < 0) == (b < 0)) continue;
      vec3 from = At(c), to = from;
      to[axis] += cell;
      float t = a / (a - b);
      const float d = distance(glm::mix(from, to, t));   // the distance is no straight line near corners: look once more
      if ((d < 0) == (a < 0) && d != a)
        t += (1 - t) * d / (d - b);
      else if (d != a)
        t *= a / (a - d);
      const vec3 p = glm::mix(from, to, glm::clamp(t, 0.0f, 1.0f));
      crossed[axis][i] = static_cast<int>(crossings.size());
      crossings.push_back({p, Normal(distance, p)});
    }
  }

  void PlaceVertex(ivec3 c, int i) {
    std::array<int, 12> found;
    int count = 0;
    for (int axis = 0; axis < 3; axis++)
      for (int side = 0; side < 4; side++)
        if (const int k = crossed[axis][i + (side & 1) * step[(axis + 1) % 3] + (side >> 1) * step[(axis + 2) % 3]]; k >= 0) found[count++] = k;
    if (!count) return;

    vec3 middle(0);
    for (int k = 0; k < count; k++) middle += crossings[found[k]].point / static_cast<float>(count);
    mat3 planes(0.1f);   // pulls towards the middle where the planes leave a choice
    vec3 pull(0);
    for (int k = 0; k < count; k++) {
      const auto& [point, normal] = crossings[found[k]];
      planes += glm::outerProduct(normal, normal);
      pull += normal * glm::dot(normal, point - middle);
    }
    const vec3 low = At(c);
    // Planes that are nearly parallel may meet far away, so the point is held inside the cell.
    // Crossings on one flat face give no pull and leave it in the middle.
    vec3 p = glm::clamp(middle + glm::inverse(planes) * pull, low, low + cell);
    for (int k = 0; k < 2; k++) p -= Normal(distance, p) * glm::clamp(distance(p), -cell, cell);
    if (glm::distance(p, middle) > cell) p = middle;
    vertex[i] = static_cast<int>(mesh.vertices.size());
    mesh.vertices.push_back({p, vec3(0)});
  }

  void AddQuads(int i) {
    for (int axis = 0; axis < 3; axis++) {
      if (crossed[axis][i] < 0) continue;
      const int u = step[(axis + 1) % 3], v = step[(axis + 2) % 3];
      // The four cells around the edge, in a ring. Where the edge runs from outside to inside, the
      // swap reverses the ring, so that the triangles still face outwards.
      std::array<int, 4> q = {vertex[i - u - v], vertex[i - v], vertex[i], vertex[i - u]};
      if (field[i] >= 0) std::swap(q[1], q[3]);
      if (std::min({q[0], q[1], q[2], q[3]}) < 0) continue;
      // Fold along the diagonal that lies on the surface, or ridges turn into saws.
      const auto off = [&](int a, int b) { return std::abs(distance((mesh.vertices[a].position + mesh.vertices[b].position) * 0.5f)); };
      // Turning the ring by one makes 1-3 the shared diagonal and keeps the winding.
      if (off(q[1], q[3]) < off(q[0], q[2])) std::rotate(q.begin(), q.begin() + 1, q.end());
      for (int k : {0, 1, 2, 0, 2, 3}) mesh.indices.push_back(static_cast<unsigned>(q[k]));
    }
  }

  const std::function<float(vec3)>& distance;
  float cell;
  ivec3 size;
  vec3 origin;
  std::array<int, 3> step;
  std::vector<float> field;
  std::array<std::vector<int>, 3> crossed;   // per axis: the crossing on the grid's edge that starts here
  std::vector<Crossing> crossings;
  std::vector<int> vertex;
  Mesh mesh;
};

// Creases are darker: how near is the rest of the model along the normal?
float Openness(const Model& model, vec3 p, vec3 normal) {
  float open = 1;
  for (int i = 4; i >= 1; i--) {
    // Over open ground the distance grows with the step and nothing is missing. A distance of 0.1
    // at 0.24 leaves 0.14 missing and takes 0.14 * 1.6 / 4 = 0.056 away; the same lack at the
    // nearest step weighs four times as much.
    const float away = static_cast<float>(i) * 0.06f, missing = away - Distance(model, p + normal * away);
    if (i == 4 && missing < 1e-4f) return 1;   // nothing can be nearer on the way
    open -= std::max(0.0f, missing) * 1.6f / static_cast<float>(i);
  }
  return glm::clamp(open, 0.0f, 1.0f);
}

}   // namespace

Mesh Skin(const std::function<float(vec3)>& distance, Box box, float cell) { return Net(distance, box, cell).Build(); }

void Light(const Model& model, Vertex& v) {
  const Part& part = model.parts[v.part];
  // The normal comes from the vertex's own part, the creases from the whole model.
  v.normal = Normal([&](vec3 p) { return Distance(part, p); }, v.position);
  v.open = Openness(model, v.position, v.normal);
  v.paint = static_cast<uint8_t>(part.paint);
}

}   // namespace clay
