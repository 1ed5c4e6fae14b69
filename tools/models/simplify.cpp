#include "tools/models/simplify.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <queue>

namespace clay {
namespace {

static float E(const char* n, float d) { const char* v = getenv(n); return v ? atof(v) : d; }
const float kCreases = E("CREASE", 0.05f);      // like Simplification::normals, for the openness
const double kSeamWidth = E("SEAM", 0.5);        // a line between two parts counts as much as a strip of the surface this wide
constexpr int kSize = 7;             // position, normal, openness

using Point = std::array<double, kSize>;
using Triangle = std::array<unsigned, 3>;

double Dot(const Point& a, const Point& b) {
  double sum = 0;
  for (int i = 0; i < kSize; i++) sum += a[i] * b[i];
  return sum;
}

Point Minus(const Point& a, const Point& b, double times = 1) {
  Point out;
  for (int i = 0; i < kSize; i++) out[i] = a[i] - b[i] * times;
  return out;
}

// The squared distance from triangles through all seven dimensions (Garland and Heckbert, 1998), summed over their areas.
struct Quadric {
  std::array<double, kSize*(kSize + 1) / 2> a{};
  Point b{};
  double c = 0;

  Quadric& operator+=(const Quadric& o) {
    for (size_t i = 0; i < a.size(); i++) a[i] += o.a[i];
    for (int i = 0; i < kSize; i++) b[i] += o.b[i];
    c += o.c;
    return *this;
  }

  double At(const Point& p) const {
    double sum = c;
    for (int i = 0, k = 0; i < kSize; i++) {
      sum += 2 * b[i] * p[i] + a[k++] * p[i] * p[i];
      for (int j = i + 1; j < kSize; j++) sum += 2 * a[k++] * p[i] * p[j];
    }
    return sum;
  }

  static Quadric Across(const Point& p, const Point& q, const Point& r, double weight) {
    Quadric out;
    Point e1 = Minus(q, p);
    const double l1 = std::sqrt(Dot(e1, e1));
    if (l1 < 1e-9) return out;
    for (double& v : e1) v /= l1;
    const Point side = Minus(r, p);
    Point e2 = Minus(side, e1, Dot(side, e1));
    const double l2 = std::sqrt(Dot(e2, e2));
    if (l2 < 1e-9) return out;
    for (double& v : e2) v /= l2;
    const double p1 = Dot(p, e1), p2 = Dot(p, e2);
    for (int i = 0, k = 0; i < kSize; i++) {
      for (int j = i; j < kSize; j++) out.a[k++] = weight * ((i == j) - e1[i] * e1[j] - e2[i] * e2[j]);
      out.b[i] = weight * (p1 * e1[i] + p2 * e2[i] - p[i]);
    }
    out.c = weight * (Dot(p, p) - p1 * p1 - p2 * p2);
    return out;
  }

  // The same for the distance from a line in space.
  static Quadric Along(vec3 from, vec3 to, double weight) {
    Quadric out;
    if (from == to) return out;
    const glm::dvec3 p(from), d = glm::normalize(glm::dvec3(to) - p), foot = d * glm::dot(p, d) - p;
    for (int i = 0, k = 0; i < kSize; i++)
      for (int j = i; j < kSize; j++, k++)
        if (j < 3) out.a[k] = weight * ((i == j) - d[i] * d[j]);
    for (int i = 0; i < 3; i++) out.b[i] = weight * foot[i];
    out.c = weight * glm::dot(foot, foot);
    return out;
  }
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
      for (int k = 0; k < 3; k++) p[k] = v.position[k], p[k + 3] = v.normal[k] * how.normals;
      p[6] = how.normals > 0 ? v.open * kCreases : 0;
    }
    for (size_t i = 0; i < fine.indices.size(); i += 3) AddFace(fine.indices[i], fine.indices[i + 1], fine.indices[i + 2]);
    ForEachEdge([&](unsigned a, unsigned b) {
      if (!IsSeam(a, b)) return;
      const Quadric line = Quadric::Along(positions[a], positions[b], glm::distance(positions[a], positions[b]) * kSeamWidth / 2);
      corners[a][0].error += line, corners[b][0].error += line;
    });
    ForEachEdge([&](unsigned a, unsigned b) { Offer(a, b); });
  }

  Mesh Run() {
    for (size_t left = faces.size(); left > how.triangles && !steps.empty();) {
      const Step s = steps.top();
      steps.pop();
      if (s.error > how.error) break;
      if (s.changes != changes[s.from] + changes[s.to] || !Allowed(s.from, s.to)) continue;
      Join(s.from, s.to);
      left -= 2;
    }
    return Result();
  }

 private:
  struct Step {
    double error;
    unsigned from, to, changes;
    bool operator<(const Step& o) const { return error > o.error; }
  };

  void AddFace(unsigned a, unsigned b, unsigned c) {
    const auto& v = fine.vertices;
    const double area = glm::length(glm::cross(v[b].position - v[a].position, v[c].position - v[a].position)) / 2;
    const Quadric q = Quadric::Across(points[a], points[b], points[c], area);
    for (unsigned i : {a, b, c}) CornerOf(v[i].place, v[i].part)->error += q, facesOf[v[i].place].push_back(static_cast<unsigned>(faces.size()));
    faces.push_back({{v[a].place, v[b].place, v[c].place}, v[a].part});
  }

  Corner* CornerOf(unsigned place, int part) {
    const auto found = std::find_if(corners[place].begin(), corners[place].end(), [part](const Corner& c) { return c.part == part; });
    return found == corners[place].end() ? nullptr : &*found;
  }

  template <class Visit>
  void ForEachEdge(Visit visit) {
    for (const Face& f : faces)
      for (int k = 0; k < 3; k++) visit(f.places[k], f.places[(k + 1) % 3]);
  }

  void Offer(unsigned from, unsigned to) {
    double error = 0;
    for (const Corner& c : corners[to]) error += c.error.At(points[c.vertex]);
    for (const Corner& c : corners[from]) {
      const Corner* there = CornerOf(to, c.part);
      if (!there) return;
      error += c.error.At(points[there->vertex]);
    }
    steps.push({error, from, to, changes[from] + changes[to]});
  }

  std::vector<unsigned> Neighbours(unsigned place) const {
    std::vector<unsigned> out;
    for (unsigned f : facesOf[place])
      for (unsigned i : faces[f].places)
        if (i != place) out.push_back(i);
    std::sort(out.begin(), out.end());
    out.erase(std::unique(out.begin(), out.end()), out.end());
    return out;
  }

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

  // The surface must stay closed and without folds, and seams where they are.
  bool Allowed(unsigned from, unsigned to) const {
    const auto a = Neighbours(from), b = Neighbours(to);
    std::vector<unsigned> common;
    std::set_intersection(a.begin(), a.end(), b.begin(), b.end(), std::back_inserter(common));
    if (common.size() != 2 || !std::binary_search(a.begin(), a.end(), to)) return false;
    for (unsigned c : common)
      if (facesOf[c].size() <= 3) return false;
    if (corners[from].size() > 1 && (!IsSeam(from, to) || std::count_if(a.begin(), a.end(), [&](unsigned n) { return IsSeam(from, n); }) != 2)) return false;
    int shared = 0;
    for (unsigned f : facesOf[from]) {
      if (faces[f].Has(to)) {
        shared++;
        continue;
      }
      Triangle t = faces[f].places;
      const vec3 before = Across(t);
      std::replace(t.begin(), t.end(), from, to);
      const vec3 after = Across(t);
      if (glm::dot(before, after) <= 0.25f * glm::length(before) * glm::length(after)) return false;
    }
    return shared == 2;
  }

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
    for (unsigned n : Neighbours(to)) Offer(n, to), Offer(to, n);
  }

  Mesh Result() {
    Mesh out;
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
  std::vector<Point> points;   // per vertex
  std::vector<vec3> positions;   // this and all below per place
  std::vector<std::vector<Corner>> corners;
  std::vector<std::vector<unsigned>> facesOf;
  std::vector<unsigned> changes;
  std::vector<Face> faces;
  std::priority_queue<Step> steps;
};

}   // namespace

Mesh Simplify(const Mesh& fine, const Simplification& how) { return Simplifier(fine, how).Run(); }

}   // namespace clay
