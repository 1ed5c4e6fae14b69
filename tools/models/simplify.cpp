#include "tools/models/simplify.h"

#include <algorithm>
#include <array>
#include <queue>

namespace clay {
namespace {

constexpr int kSize = 7;                // position, normal, openness
constexpr float kCreases = 0.05f;      // like Simplification::normals, for the openness
constexpr double kHiddenWeight = 0.02;   // what another part covers may become coarse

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

// The squared distance from a triangle's plane through all seven dimensions (Garland and Heckbert, 1998), summed over an area.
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

  static Quadric Of(const Point& p, const Point& q, const Point& r, double weight) {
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
};

class Simplifier {
 public:
  Simplifier(const Mesh& fine, const Simplification& how) : fine(fine), how(how), points(fine.vertices.size()), quadrics(points.size()), facesOf(points.size()), changes(points.size()) {
    for (size_t i = 0; i < points.size(); i++) {
      const Vertex& v = fine.vertices[i];
      for (int k = 0; k < 3; k++) points[i][k] = v.position[k], points[i][k + 3] = v.normal[k] * how.normals;
      points[i][6] = how.normals > 0 ? v.open * kCreases : 0;
    }
    for (size_t i = 0; i < fine.indices.size(); i += 3) AddFace({fine.indices[i], fine.indices[i + 1], fine.indices[i + 2]});
    for (const Triangle& t : faces)
      for (int k = 0; k < 3; k++) Offer(t[k], t[(k + 1) % 3]);
  }

  Mesh Run() {
    size_t left = faces.size();
    while (left > how.triangles && !steps.empty()) {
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

  void AddFace(const Triangle& t) {
    const auto [a, b, c] = t;
    const auto& v = fine.vertices;
    const double area = glm::length(glm::cross(v[b].position - v[a].position, v[c].position - v[a].position)) / 2;
    const Quadric q = Quadric::Of(points[a], points[b], points[c], area * (v[a].hidden && v[b].hidden && v[c].hidden ? kHiddenWeight : 1));
    for (unsigned i : t) quadrics[i] += q, facesOf[i].push_back(static_cast<unsigned>(faces.size()));
    faces.push_back(t);
  }

  void Offer(unsigned from, unsigned to) {
    Quadric both = quadrics[from];
    both += quadrics[to];
    steps.push({both.At(points[to]), from, to, changes[from] + changes[to]});
  }

  std::vector<unsigned> Neighbours(unsigned v) const {
    std::vector<unsigned> out;
    for (unsigned f : facesOf[v])
      for (unsigned i : faces[f])
        if (i != v) out.push_back(i);
    std::sort(out.begin(), out.end());
    out.erase(std::unique(out.begin(), out.end()), out.end());
    return out;
  }

  vec3 Across(const Triangle& t) const {
    const vec3 a = fine.vertices[t[0]].position;
    return glm::cross(fine.vertices[t[1]].position - a, fine.vertices[t[2]].position - a);
  }

  // The surface must stay closed, without folds.
  bool Allowed(unsigned from, unsigned to) const {
    const auto a = Neighbours(from), b = Neighbours(to);
    std::vector<unsigned> common;
    std::set_intersection(a.begin(), a.end(), b.begin(), b.end(), std::back_inserter(common));
    if (common.size() != 2 || !std::binary_search(a.begin(), a.end(), to)) return false;
    for (unsigned c : common)
      if (facesOf[c].size() <= 3) return false;
    int shared = 0;
    for (unsigned f : facesOf[from]) {
      Triangle t = faces[f];
      if (std::find(t.begin(), t.end(), to) != t.end()) {
        shared++;
        continue;
      }
      const vec3 before = Across(t);
      std::replace(t.begin(), t.end(), from, to);
      const vec3 after = Across(t);
      if (glm::dot(before, after) <= 0.25f * glm::length(before) * glm::length(after)) return false;
    }
    return shared == 2;
  }

  void Join(unsigned from, unsigned to) {
    for (unsigned f : facesOf[from]) {
      Triangle& t = faces[f];
      if (std::find(t.begin(), t.end(), to) == t.end()) {
        std::replace(t.begin(), t.end(), from, to);
        facesOf[to].push_back(f);
      } else {
        for (unsigned i : t)
          if (i != from) std::erase(facesOf[i], f);
        t = {0, 0, 0};
      }
    }
    facesOf[from].clear();
    quadrics[to] += quadrics[from];
    changes[from]++, changes[to]++;
    for (unsigned n : Neighbours(to)) Offer(n, to), Offer(to, n);
  }

  Mesh Result() const {
    Mesh out;
    std::vector<int> place(points.size(), -1);
    for (const Triangle& t : faces) {
      if (t[0] == t[1]) continue;
      for (unsigned i : t) {
        if (place[i] < 0) place[i] = static_cast<int>(out.vertices.size()), out.vertices.push_back(fine.vertices[i]);
        out.indices.push_back(static_cast<unsigned>(place[i]));
      }
    }
    return out;
  }

  const Mesh& fine;
  const Simplification& how;
  std::vector<Point> points;
  std::vector<Quadric> quadrics;
  std::vector<Triangle> faces;
  std::vector<std::vector<unsigned>> facesOf;
  std::vector<unsigned> changes;
  std::priority_queue<Step> steps;
};

}   // namespace

Mesh Simplify(const Mesh& fine, const Simplification& how) { return Simplifier(fine, how).Run(); }

}   // namespace clay
