/*
 * Wraps a cloud of points in a convex body with few corners. Hull starts from four points far
 * apart and keeps adding the one that sticks out furthest, until the corners run out or the rest
 * is near enough. Swollen then pushes the corners out a little to make up for points still
 * outside.
 */
#include "tools/models/hull.h"

#include <algorithm>
#include <array>

namespace clay {
namespace {

using Point = glm::dvec3;

constexpr double kNear = 1e-3;   // no corner for less
constexpr double kSwell = 0.4;   // of what sticks out

struct Face {
  std::array<int, 3> corners;
  Point normal;
  double offset;

  double Above(Point p) const { return glm::dot(normal, p) - offset; }
};

class Body {
 public:
  // Each face leaves out one of the four corners. The middle stays inside as the body grows, so
  // AddFace can use it to tell outside from inside.
  explicit Body(const std::vector<Point>& first) : corners(first) {
    middle = (first[0] + first[1] + first[2] + first[3]) / 4.0;
    for (int left = 0; left < 4; left++) AddFace((left + 1) % 4, (left + 2) % 4, (left + 3) % 4);
  }

  double Above(Point p) const {
    double most = -1e9;
    for (const Face& f : faces) most = std::max(most, f.Above(p));
    return most;
  }

  void Add(Point p) {
    std::vector<std::array<int, 2>> rim;   // edges between what the new corner sees and what it doesn't
    // The faces that p sees go to the back; the tolerance keeps those almost level with p.
    const auto seen = std::partition(faces.begin(), faces.end(), [&](const Face& f) { return f.Above(p) <= 1e-7; });
    for (auto f = seen; f != faces.end(); f++)
      for (int k = 0; k < 3; k++) {
        const std::array edge = {f->corners[k], f->corners[(k + 1) % 3]};
        // Two neighbouring faces run along their common edge in opposite directions, so edges
        // between two seen faces cancel out and only the rim remains. This relies on the winding
        // that AddFace sets.
        const auto twin = std::find(rim.begin(), rim.end(), std::array{edge[1], edge[0]});
        if (twin != rim.end())
          rim.erase(twin);
        else
          rim.push_back(edge);
      }
    faces.erase(seen, faces.end());
    corners.push_back(p);
    for (auto [a, b] : rim) AddFace(a, b, static_cast<int>(corners.size()) - 1);
  }

  // A corner moves along the sum of its normals by the mean excess of its faces: 0.02, 0.04 and 0
  // give 0.02 * 0.4 = 0.008.
  std::vector<glm::vec3> Swollen(const std::vector<Point>& outside) const {
    std::vector<Point> push(corners.size(), Point(0));
    std::vector<double> sums(corners.size(), 0), counts(corners.size(), 0);
    for (const Face& f : faces) {
      double out = 0;
      for (Point p : outside) out = std::max(out, f.Above(p));
      for (int c : f.corners) push[c] += f.normal, sums[c] += out, counts[c]++;
    }
    std::vector<glm::vec3> result;
    for (size_t i = 0; i < corners.size(); i++)
      if (counts[i] > 0) result.emplace_back(corners[i] + glm::normalize(push[i]) * (sums[i] / counts[i] * kSwell));   // the others ended up inside
    return result;
  }

 private:
  void AddFace(int a, int b, int c) {
    Point normal = glm::cross(corners[b] - corners[a], corners[c] - corners[a]);
    const double length = glm::length(normal);
    if (length > 1e-12) normal /= length;
    // Swapping two corners along with the normal keeps the winding in step with it.
    if (glm::dot(normal, corners[a] - middle) < 0) std::swap(b, c), normal = -normal;
    faces.push_back({{a, b, c}, normal, glm::dot(normal, corners[a])});
  }

  std::vector<Point> corners;
  std::vector<Face> faces;
  Point middle;
};

template <class Measure>
Point Furthest(const std::vector<Point>& points, Measure measure) {
  return *std::max_element(points.begin(), points.end(), [&](Point a, Point b) { return measure(a) < measure(b); });
}

}   // namespace

std::vector<glm::vec3> Hull(std::vector<glm::vec3> given, size_t corners) {
  std::vector<Point> points(given.begin(), given.end());
  // An end in x, the point furthest from it, then from their line, then from their plane. At least
  // one point must be given.
  const Point a = Furthest(points, [](Point p) { return p.x; });
  const Point b = Furthest(points, [&](Point p) { return glm::distance(p, a); });
  const Point c = Furthest(points, [&](Point p) { return glm::length(glm::cross(p - a, b - a)); });
  const Point d = Furthest(points, [&](Point p) { return std::abs(glm::dot(p - a, glm::cross(b - a, c - a))); });
  Body body({a, b, c, d});
  for (size_t count = 4; count < corners; count++) {
    Point furthest;
    double most = kNear;
    // Drops the points inside and finds the furthest in the same pass. Points that stick out by
    // less than kNear stay, since Swollen counts them.
    std::erase_if(points, [&](Point p) {   // the body only grows: what is inside once stays there
      const double above = body.Above(p);
      if (above > most) most = above, furthest = p;
      return above <= 0;
    });
    if (most <= kNear) break;
    body.Add(furthest);
  }
  return body.Swollen(points);
}

}   // namespace clay
