/*
 * Does the rotation and matrix work declared in geometry.h. Quaternions are turned into glm's form
 * and back within each call, while placement, projection and products are written out for
 * column-major, left-handed matrices. Euler and Angles are a pair and must keep the same order of
 * axes.
 */
#include "engine/base/geometry.h"

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/gtc/type_ptr.hpp>

namespace {

// Rotation formulas do not care about handedness, so glm's quaternions serve; its view and projection helpers do, and are not used.
glm::quat To(Quat q) { return {q.w, q.x, q.y, q.z}; }
// glm's constructor takes w first and Quat keeps it last, so the order changes in both directions.
Quat From(const glm::quat& q) { return {q.x, q.y, q.z, q.w}; }
glm::vec3 To(Vec3 v) { return {v.x, v.y, v.z}; }
Vec3 From(const glm::vec3& v) { return {v.x, v.y, v.z}; }

// fmod keeps the sign, so -90 becomes 270. Values a hair below 360 become 0, or rounding noise
// would show as a full turn.
float Turn360(float degrees) {
  const float turned = std::fmod(degrees, 360.0f);
  const float positive = turned < 0 ? turned + 360 : turned;
  return positive > 359.9999f ? 0 : positive;
}

}   // namespace

Quat Quat::About(Vec3 axis, float degrees) { return From(glm::angleAxis(Radians(degrees), To(axis.Normalized()))); }

Quat Quat::Euler(Vec3 d) { return About({0, 1, 0}, d.y) * About({1, 0, 0}, d.x) * About({0, 0, 1}, d.z); }

// Normalising (1 + cosine, cross product) halves the angle as a quaternion needs: at 90 degrees it
// is (1, axis) / √2, the cosine and sine of 45.
Quat Quat::Between(Vec3 from, Vec3 to) {
  const Vec3 a = from.Normalized(), b = to.Normalized();
  const float cosine = Dot(a, b);
  // For opposite directions both parts vanish, so this makes a half turn about a line at right
  // angles to `a`, found with an axis not close to it.
  if (cosine < -0.99999f) return About(Cross(std::abs(a.x) < 0.9f ? Vec3(1, 0, 0) : Vec3(0, 1, 0), a), 180);
  const Vec3 axis = Cross(a, b);
  return From(glm::normalize(glm::quat(1 + cosine, axis.x, axis.y, axis.z)));
}

Quat Quat::Look(Vec3 forward, Vec3 up) {
  const Vec3 z = forward.Normalized();
  if (z == Vec3()) return {};
  // If `forward` runs along `up` the cross product is zero and x is chosen instead.
  Vec3 x = Cross(up, z).Normalized();
  if (x == Vec3()) x = {1, 0, 0};
  return From(glm::quat_cast(glm::mat3(To(x), To(Cross(z, x)), To(z))));
}

Quat Quat::Slerp(Quat a, Quat b, float t) { return From(glm::slerp(To(a), To(b), t)); }

Vec3 Quat::Angles() const {
  const glm::mat3 r = glm::mat3_cast(To(*this));   // r[column][row]
  const float sine = -r[2][1];
  if (std::abs(sine) > 0.99999f)   // looking straight up or down: y and z turn about one line, y takes all of it
    return {sine > 0 ? 90.0f : 270.0f, Turn360(Degrees(std::atan2(-r[0][2], r[0][0]))), 0};
  // asin gives x within 90 degrees of level, so other angles may come back than Euler was given:
  // 100, 0, 0 returns as 80, 180, 180, the same turn.
  return {Turn360(Degrees(std::asin(sine))), Turn360(Degrees(std::atan2(r[2][0], r[2][2]))), Turn360(Degrees(std::atan2(r[0][1], r[1][1])))};
}

Quat operator*(Quat a, Quat b) { return From(To(a) * To(b)); }
Vec3 operator*(Quat q, Vec3 v) { return From(To(q) * To(v)); }

// Scales first, then turns, then moves.
Mat4 Mat4::Place(Vec3 position, Quat turn, Vec3 scale) {
  const Vec3 x = turn * Vec3(scale.x, 0, 0), y = turn * Vec3(0, scale.y, 0), z = turn * Vec3(0, 0, scale.z);
  return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}

// Depth runs from -1 at `near` to 1 at `far`.
Mat4 Mat4::Ortho(float left, float right, float bottom, float top, float near, float far) {
  const float w = right - left, h = top - bottom, d = far - near;
  return {{2 / w, 0, 0, 0, 0, 2 / h, 0, 0, 0, 0, 2 / d, 0, -(right + left) / w, -(top + bottom) / h, -(far + near) / d, 1}};
}

// The lone 1 copies z into w for the later division. With near 1 and far 3, z = 3 gives 2 * 3 - 3
// = 3, and divided by w = 3 that is 1.
Mat4 Mat4::Perspective(float verticalDegrees, float aspect, float near, float far) {
  const float f = 1 / std::tan(Radians(verticalDegrees) / 2), d = far - near;
  return {{f / aspect, 0, 0, 0, 0, f, 0, 0, 0, 0, (far + near) / d, 1, 0, 0, -2 * far * near / d, 0}};
}

Mat4 operator*(const Mat4& a, const Mat4& b) {
  Mat4 out;
  for (int column = 0; column < 4; column++)
    for (int row = 0; row < 4; row++) {
      float sum = 0;
      for (int k = 0; k < 4; k++) sum += a.m[k * 4 + row] * b.m[column * 4 + k];
      out.m[column * 4 + row] = sum;
    }
  return out;
}

Vec4 Mat4::operator*(Vec4 v) const {
  const auto row = [&](int r) { return m[r] * v.x + m[4 + r] * v.y + m[8 + r] * v.z + m[12 + r] * v.w; };
  return {row(0), row(1), row(2), row(3)};
}

Vec3 Mat4::Point(Vec3 p) const {
  const Vec4 v = *this * Vec4{p.x, p.y, p.z, 1};
  // With w at 0 there is nothing to divide by, so the point stays undivided.
  return v.w == 1 || v.w == 0 ? Vec3(v.x, v.y, v.z) : Vec3(v.x / v.w, v.y / v.w, v.z / v.w);
}

Vec3 Mat4::Direction(Vec3 d) const {
  const Vec4 v = *this * Vec4{d.x, d.y, d.z, 0};
  return {v.x, v.y, v.z};
}

Mat4 Mat4::Inverse() const {
  const glm::mat4 inverse = glm::inverse(glm::make_mat4(m));
  Mat4 out;
  std::copy_n(glm::value_ptr(inverse), 16, out.m);
  return out;
}
