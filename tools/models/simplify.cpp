/*
 * Thins out a closed triangle mesh by moving one place at a time onto a neighbour, which removes
 * two triangles. The constructor gathers at each place, per part, a Quadric that tells what a move
 * costs. Run first does the cheapest moves in plain sweeps, then takes the rest in order of cost
 * from a queue, until few enough triangles are left or no step within the permitted error remains.
 * Allowed has to agree before each Join. No vertex is ever newly made: Result copies those of the
 * input that are still used.
 */
#include "tools/models/simplify.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <queue>
#include <utility>

namespace clay {
namespace {

constexpr float kCreases = 0.05f;    // like Simplification::normals, for the openness
constexpr float kSeamWidth = 1.5f;   // a line between two parts counts as much as a strip of the surface this wide
constexpr float kUpright = 0.3f;     // triangles that look away from their normals by more are folded
constexpr int kSize = 7;             // position, normal, openness

using Point = std::array<float, kSize>;
using Triangle = std::array<unsigned, 3>;

float Dot(const Point& a, const Point& b) {
  float sum = 0;
  for (int i = 0; i < kSize; i++) sum += a[i] * b[i];
  return sum;
}

Point Minus(const Point& a, const Point& b, float times = 1) {
  Point out;
  for (int i = 0; i < kSize; i++) out[i] = a[i] - b[i] * times;
  return out;
}

// When this returns false, p has been divided by almost nothing and must not be used.
bool Normalize(Point& p) {
  const float length = std::sqrt(Dot(p, p));
  for (float& f : p) f /= length;
  return length > 1e-8f;
}

// The squared distance from triangles through all seven dimensions (Garland and Heckbert, 1998), summed over their areas:
// a polynomial of the second degree, kept as the factors of its terms.
class Quadric {
 public:
  static constexpr int kTerms = 40;   // 28 squares and products, 7 coordinates, 1 constant, and 4 zeros that keep the loops even
  using Terms = std::array<float, kTerms>;

  // The order has to match that of Around: products with i <= j first, coordinates from 28, the
  // constant at 35.
  static Terms TermsOf(const Point& p) {
    Terms t{};
    int k = 0;
    for (int i = 0; i < kSize; i++)
      for (int j = i; j < kSize; j++) t[k++] = p[i] * p[j];
    for (float f : p) t[k++] = f;
    t[k] = 1;
    return t;
  }

  // The second edge loses its share along the first, so that both span the triangle at right
  // angles. A triangle without area has no such pair and adds nothing.
  static Quadric Across(const Point& p, const Point& q, const Point& r, float weight) {
    Point e1 = Minus(q, p), e2 = Minus(r, p);
    if (!Normalize(e1)) return {};
    e2 = Minus(e2, e1, Dot(e2, e1));
    if (!Normalize(e2)) return {};
    return Around(p, {e1, e2}, kSize, weight);
  }

  // The same for the distance from a line in space.
  static Quadric Along(vec3 from, vec3 to, float weight) {
    Point along{to.x - from.x, to.y - from.y, to.z - from.z};
    return Normalize(along) ? Around({from.x, from.y, from.z}, {along, Point{}}, 3, weight) : Quadric{};
  }

  Quadric& operator+=(const Quadric& o) {
    for (int i = 0; i < kTerms; i++) factors[i] += o.factors[i];
    return *this;
  }

  // Five rounds of eight separate sums can run side by side; a single running sum of floats would
  // force one addition after the other.
  float At(const Terms& terms) const {
    std::array<float, 8> sums{};
    for (int i = 0; i < kTerms; i += 8)
      for (int k = 0; k < 8; k++) sums[k] += factors[i + k] * terms[i + k];
    return ((sums[0] + sums[1]) + (sums[2] + sums[3])) + ((sums[4] + sums[5]) + (sums[6] + sums[7]));
  }

 private:
  // From the flat through p along two directions; only the first dimensions count.
  static Quadric Around(const Point& p, const std::array<Point, 2>& flat, int dimensions, float weight) {
    // The squared distance is |x - p|² less the squares of its shares along the two directions. In
    // space, for the flat z = 2 with p = (0, 0, 2), that leaves a factor 1 for z², -4 for z and
    // the constant 4: at z = 3 it gives 9 - 12 + 4 = 1.
    Quadric out;
    const float p1 = Dot(p, flat[0]), p2 = Dot(p, flat[1]);
    int k = 0;
    // k also counts the pairs that are left out, so that the later factors keep their places.
    for (int i = 0; i < kSize; i++)
      for (int j = i; j < kSize; j++, k++)
        if (j < dimensions)
          out.factors[k] =
              weight * (i == j ? 1 - flat[0][i] * flat[0][i] - flat[1][i] * flat[1][i] : -2 * (flat[0][i] * flat[0][j] + flat[1][i] * flat[1][j]));
    for (int i = 0; i < dimensions; i++) out.factors[k + i] = 2 * weight * (p1 * flat[0][i] + p2 * flat[1][i] - p[i]);
    out.factors[k + kSize] = weight * (Dot(p, p) - p1 * p1 - p2 * p2);
    return out;
  }

  Terms factors{};
};

struct Face {
  Triangle places;
  int part;

  bool Has(unsigned place) const { return std::find(places.begin(), places.end(), place) != places.end(); }
};

struct Corner {   // what one part has at a place
  int part;
  unsigned vertex;
  Quadric error;
};

// Works with places, which are points of the surface, and corners, which are what each part has
// there. Moving a whole place takes all its parts along, so no gap opens at a seam. The mesh and
// the settings are only referred to and must outlive this.
class Simplifier {
 public:
  Simplifier(const Mesh& fine, const Simplification& how) : fine(fine), how(how) {
    unsigned count = 0;
    for (const Vertex& v : fine.vertices) count = std::max(count, v.place + 1);
    corners.resize(count), facesOf.resize(count), changes.resize(count), positions.resize(count);
    for (unsigned i = 0; i < fine.vertices.size(); i++) {
      const Vertex& v = fine.vertices[i];
      corners[v.place].push_back({v.part, i, {}});
      positions[v.place] = v.position;
      Point& p = points.emplace_back();
      // Scaling the normals makes them comparable to distances: at 0.1, a quarter turn counts like
      // a shift of about 0.14.
      for (int k = 0; k < 3; k++) p[k] = v.position[k], p[k + 3] = v.normal[k] * how.normals;
      p[6] = how.normals > 0 ? v.open * kCreases : 0;
      termsOf.push_back(Quadric::TermsOf(p));
    }
    for (size_t i = 0; i < fine.indices.size(); i += 3) AddFace(fine.indices[i], fine.indices[i + 1], fine.indices[i + 2]);
    // Needs all faces, as IsSeam looks at both sides of an edge. Both triangles visit it, hence
    // the half: an edge of length 0.02 adds 0.015 twice. The first corner is enough, since Error
    // sums over all corners of a place that moves.
    ForEachEdge([&](unsigned a, unsigned b) {
      if (!IsSeam(a, b)) return;
      const Quadric line = Quadric::Along(positions[a], positions[b], glm::distance(positions[a], positions[b]) * kSeamWidth / 2);
      corners[a][0].error += line, corners[b][0].error += line;
    });
    left = faces.size();
  }

  Mesh Run() {
    // The sweeps come before the queue is filled, because they change the costs that it would
    // hold.
    for (float share : {0.003f, 0.01f}) Thin(how.error * share);
    ForEachEdge([&](unsigned a, unsigned b) {
      // In a closed surface the neighbouring triangle runs along the edge the other way, so this
      // offers it once.
      if (a < b) Offer(a, b);
    });
    while (left > how.triangles && !steps.empty()) {
      const Step s = steps.top();
      steps.pop();
      // The counts only grow, so an equal sum means that neither end has changed since the step
      // was pushed. Outdated steps are dropped here instead of being searched for in the queue.
      if (s.changes != changes[s.from] + changes[s.to]) continue;
      if (Allowed(s.from, s.to))
        JoinAndOffer(s.from, s.to);
      else if (!s.last)
        Push(s.to, s.from, Error(s.to, s.from), true);
    }
    return Result();
  }

 private:
  struct Step {
    float error;
    unsigned from, to, changes : 31;
    bool last : 1;   // the other direction was tried
    // Turned round, because a priority_queue puts the largest on top and the cheapest step is
    // wanted.
    bool operator<(const Step& o) const { return error > o.error; }
  };

  void AddFace(unsigned a, unsigned b, unsigned c) {
    const auto& v = fine.vertices;
    const float area = glm::length(glm::cross(v[b].position - v[a].position, v[c].position - v[a].position)) / 2;
    const Quadric q = Quadric::Across(points[a], points[b], points[c], area);
    // Each corner gets the whole triangle, weighted by its area, so that many small triangles
    // count like one large one.
    for (unsigned i : {a, b, c}) CornerOf(v[i].place, v[i].part)->error += q, facesOf[v[i].place].push_back(static_cast<unsigned>(faces.size()));
    faces.push_back({{v[a].place, v[b].place, v[c].place}, v[a].part});
  }

  // The part must be present at the place; there is no answer for one that isn't.
  const Corner* CornerOf(unsigned place, int part) const {
    return &*std::find_if(corners[place].begin(), corners[place].end(), [part](const Corner& c) { return c.part == part; });
  }
  Corner* CornerOf(unsigned place, int part) { return const_cast<Corner*>(std::as_const(*this).CornerOf(place, part)); }

  template <class Visit>
  void ForEachEdge(Visit visit) {
    for (const Face& f : faces)
      if (f.part >= 0)
        for (int k = 0; k < 3; k++) visit(f.places[k], f.places[(k + 1) % 3]);
  }

  // The cost of moving `from` onto `to`, which stays where it is: the errors of both, measured at
  // the vertex of the same part. If `from` has parts 1 and 2 but `to` only 1, one of two is shared
  // and the move gets a prohibitive cost, as part 2 would have no vertex there.
  float Error(unsigned from, unsigned to) const {
    float error = 0;
    size_t shared = 0;
    for (const Corner& there : corners[to]) {
      const Quadric::Terms& terms = termsOf[there.vertex];
      error += there.error.At(terms);
      for (const Corner& c : corners[from])
        if (c.part == there.part) error += c.error.At(terms), shared++;
    }
    return shared == corners[from].size() ? error : 1e9f;
  }

  void Push(unsigned from, unsigned to, float error, bool last) {
    if (error <= how.error) steps.push({error, from, to, changes[from] + changes[to], last});
  }

  void Offer(unsigned a, unsigned b) {
    const float there = Error(a, b), back = Error(b, a);
    if (there <= back)
      Push(a, b, there, false);
    else
      Push(b, a, back, false);
  }

  // Sorted and without duplicates, as Allowed searches and intersects these lists. It is a copy,
  // so callers may join while they go through it.
  std::vector<unsigned> Neighbours(unsigned place) const {
    std::vector<unsigned> out;
    for (unsigned f : facesOf[place])
      for (unsigned i : faces[f].places)
        if (i != place) out.push_back(i);
    std::sort(out.begin(), out.end());
    out.erase(std::unique(out.begin(), out.end()), out.end());
    return out;
  }

  // Two corners at both ends aren't enough: the edge may cross the inside of a part between two
  // seams. Its triangles must belong to different parts.
  bool IsSeam(unsigned a, unsigned b) const {
    if (corners[a].size() < 2 || corners[b].size() < 2) return false;
    int part = -1;
    for (unsigned f : facesOf[a])
      if (faces[f].Has(b)) {
        if (part >= 0 && part != faces[f].part) return true;
        part = faces[f].part;
      }
    return false;
  }

  vec3 Across(const Triangle& t) const { return glm::cross(positions[t[1]] - positions[t[0]], positions[t[2]] - positions[t[0]]); }

  float Facing(const Triangle& t, int part) const {   // 1 where the triangle looks the way its normals do
    if (how.normals == 0) return 1;
    vec3 normals(0);
    for (unsigned place : t) normals += fine.vertices[CornerOf(place, part)->vertex].normal;
    const vec3 across = Across(t);
    // The lower limit avoids a division by zero; a triangle without area gets 0.
    return glm::dot(across, normals) / std::max(1e-12f, glm::length(across) * glm::length(normals));
  }

  // The surface must stay closed and without folds, and seams where they are.
  bool Allowed(unsigned from, unsigned to) const {
    const auto a = Neighbours(from), b = Neighbours(to);
    std::vector<unsigned> common;
    std::set_intersection(a.begin(), a.end(), b.begin(), b.end(), std::back_inserter(common));
    // In a closed surface the ends of an edge share just the tips of its two triangles. A third
    // common neighbour would leave sheets pinched together after the join.
    if (common.size() != 2 || !std::binary_search(a.begin(), a.end(), to)) return false;
    // Each tip loses a triangle. With three it would keep two, lying back to back.
    for (unsigned c : common)
      if (facesOf[c].size() <= 3) return false;
    // A place on a seam may only slide along it, and only where the seam simply passes through.
    // With three seam edges, as where three parts meet, it stays.
    if (corners[from].size() > 1 && (!IsSeam(from, to) || std::count_if(a.begin(), a.end(), [&](unsigned n) { return IsSeam(from, n); }) != 2))
      return false;
    int shared = 0;
    for (unsigned f : facesOf[from]) {
      if (faces[f].Has(to)) {
        shared++;
        continue;
      }
      Triangle t = faces[f].places;
      const vec3 before = Across(t);
      const float facing = Facing(t, faces[f].part);
      std::replace(t.begin(), t.end(), from, to);
      const vec3 after = Across(t);
      // A triangle at 0.9 may sink to 0.3, but one that is already folded at 0.1 may not get
      // worse. The next check also limits the turn to about 75 degrees, except for folded ones,
      // which need the freedom to straighten.
      if (Facing(t, faces[f].part) < std::min(kUpright, facing)) return false;
      if (facing >= kUpright && glm::dot(before, after) <= 0.25f * glm::length(before) * glm::length(after)) return false;
    }
    return shared == 2;
  }

  // Only after Allowed, which makes sure that exactly two triangles vanish. Dead ones leave the
  // lists of the other places at once, so facesOf names only living faces; the list of `from` is
  // being read and is cleared at the end.
  void Join(unsigned from, unsigned to) {
    for (unsigned f : facesOf[from]) {
      Face& face = faces[f];
      if (face.Has(to)) {
        for (unsigned i : face.places)
          if (i != from) std::erase(facesOf[i], f);
        face.part = -1;
      } else {
        std::replace(face.places.begin(), face.places.end(), from, to);
        facesOf[to].push_back(f);
      }
    }
    facesOf[from].clear();
    for (const Corner& c : corners[from]) CornerOf(to, c.part)->error += c.error;
    changes[from]++, changes[to]++;
    left -= 2;
  }

  void JoinAndOffer(unsigned from, unsigned to) {
    Join(from, to);
    // The join made all waiting steps around `to` outdated, so each of its edges is offered anew.
    for (unsigned n : Neighbours(to)) Offer(n, to);
  }

  // Most steps hardly change anything: their order doesn't matter, and keeping one is what takes time.
  void Thin(float limit) {
    // Stops at four times the target to leave the queue enough choice. Places already joined away
    // have no neighbours and are passed over.
    for (unsigned from = 0; from < corners.size() && left > how.triangles * 4; from++) {
      float least = limit;
      unsigned best = from;
      for (unsigned n : Neighbours(from))
        if (const float error = Error(from, n); error < least) least = error, best = n;
      if (best != from && Allowed(from, best)) Join(from, best);
    }
  }

  Mesh Result() {
    Mesh out;
    // New index of each old vertex, -1 until a living face uses it.
    std::vector<int> at(fine.vertices.size(), -1);
    for (const Face& f : faces) {
      if (f.part < 0) continue;
      for (unsigned place : f.places) {
        const unsigned i = CornerOf(place, f.part)->vertex;
        if (at[i] < 0) at[i] = static_cast<int>(out.vertices.size()), out.vertices.push_back(fine.vertices[i]);
        out.indices.push_back(static_cast<unsigned>(at[i]));
      }
    }
    return out;
  }

  const Mesh& fine;
  const Simplification& how;
  std::vector<Point> points;   // this and the next per vertex
  std::vector<Quadric::Terms> termsOf;
  std::vector<vec3> positions;   // this and all below per place
  std::vector<std::vector<Corner>> corners;
  std::vector<std::vector<unsigned>> facesOf;
  std::vector<unsigned> changes;
  std::vector<Face> faces;
  size_t left;   // of them
  std::priority_queue<Step> steps;
};

}   // namespace

Mesh Simplify(const Mesh& fine, const Simplification& how) { return Simplifier(fine, how).Run(); }

}   // namespace clay
