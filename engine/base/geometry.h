/*
 * Provides the small value types for positions, turns, matrices, boxes and colours, with their
 * plain arithmetic inline. Operators work part by part and return new values; longer rotation and
 * matrix work is only declared here. Default values are neutral: vectors are zero, Quat and Mat4
 * change nothing, and Colour is opaque white. The float members of Vec2, Vec3 and Vec4 must stay
 * in order and without additions, since the data readers treat each as an array.
 */
#pragma once

#include <algorithm>
#include <cmath>

// Points, turns and colours. The 3D world is left-handed: x right, y up, z away from the viewer.
// Angles are degrees everywhere. The interface counts y up, too.

inline constexpr float kPi = 3.14159265358979f;

inline float Radians(float degrees) { return degrees * (kPi / 180); }
inline float Degrees(float radians) { return radians * (180 / kPi); }
inline float Clamp01(float t) { return std::clamp(t, 0.0f, 1.0f); }
// Works for whatever type has +, - and a product with a float, so numbers, vectors and Colour all
// do.
template <class T>
T Lerp(const T& a, const T& b, float t) {
  return a + (b - a) * t;
}   // t may lie outside 0 to 1

struct Vec2 {
  float x = 0, y = 0;

  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
  // Part by part, not a dot product: (2, 3) * (4, 5) is (8, 15). Dot gives the sum.
  friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
  friend Vec2 operator/(Vec2 a, Vec2 b) { return {a.x / b.x, a.y / b.y}; }
  friend Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }
  friend Vec2 operator*(float f, Vec2 a) { return a * f; }
  friend Vec2 operator/(Vec2 a, float f) { return {a.x / f, a.y / f}; }
  Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  Vec2& operator*=(float f) { return *this = *this * f; }
  // Compares exactly, so results that differ by rounding are not equal.
  bool operator==(const Vec2&) const = default;

  float LengthSquared() const { return x * x + y * y; }
  float Length() const { return std::sqrt(LengthSquared()); }
  // A vector of length 1e-5 or less gives zero instead of a division by almost nothing. Callers
  // can test for that, as Quat::Look does.
  Vec2 Normalized() const { return Length() > 1e-5f ? *this / Length() : Vec2(); }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;

  Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  // Not explicit, so a Vec2 can be passed wherever a Vec3 is wanted, with z at 0.
  constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
  static constexpr Vec3 All(float f) { return {f, f, f}; }
  Vec2 XY() const { return {x, y}; }

  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
  friend Vec3 operator*(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
  friend Vec3 operator/(Vec3 a, Vec3 b) { return {a.x / b.x, a.y / b.y, a.z / b.z}; }
  friend Vec3 operator*(Vec3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }
  friend Vec3 operator*(float f, Vec3 a) { return a * f; }
  friend Vec3 operator/(Vec3 a, float f) { return {a.x / f, a.y / f, a.z / f}; }
  Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  Vec3& operator-=(Vec3 b) { return *this = *this - b; }
  Vec3& operator*=(float f) { return *this = *this * f; }
  bool operator==(const Vec3&) const = default;

  float LengthSquared() const { return x * x + y * y + z * z; }
  float Length() const { return std::sqrt(LengthSquared()); }
  Vec3 Normalized() const { return Length() > 1e-5f ? *this / Length() : Vec3(); }
};

inline float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
inline float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// Cross of x and y is z, and swapping the arguments flips the sign. The formula is the same for
// either handedness.
inline Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
inline float Distance(Vec3 a, Vec3 b) { return (a - b).Length(); }

struct Vec4 {
  float x = 0, y = 0, z = 0, w = 0;

  friend Vec4 operator+(Vec4 a, Vec4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
  friend Vec4 operator-(Vec4 a, Vec4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
  friend Vec4 operator*(Vec4 a, float f) { return {a.x * f, a.y * f, a.z * f, a.w * f}; }
  bool operator==(const Vec4&) const = default;
};

// A turn. Written in data and read by people as three angles, which apply about z, then x, then y.
struct Quat {
  // The default is no turn at all.
  float x = 0, y = 0, z = 0, w = 1;

  static Quat Euler(Vec3 degrees);
  // The axis may have any length above Normalized's limit, since it is normalised first.
  static Quat About(Vec3 axis, float degrees);
  // The turn that takes the direction of `from` to that of `to`; their lengths do not matter.
  static Quat Between(Vec3 from, Vec3 to);
  static Quat Look(Vec3 forward, Vec3 up = {0, 1, 0});   // turns +z to `forward`
  // Gives `a` at t = 0 and `b` at t = 1.
  static Quat Slerp(Quat a, Quat b, float t);

  Vec3 Angles() const;   // each from 0 up to 360
  // Flipping the axis undoes the turn only while the quaternion has length 1.
  Quat Inverse() const { return {-x, -y, -z, w}; }
  // The right one applies first: (a * b) * v is a * (b * v).
  friend Quat operator*(Quat a, Quat b);
  friend Vec3 operator*(Quat q, Vec3 v);
  bool operator==(const Quat&) const = default;
};

// Column-major, as the graphics interface wants it; points are columns on the right.
struct Mat4 {
  // Row r of column c is m[c * 4 + r], so a move sits in m[12] to m[14].
  float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

  static Mat4 Place(Vec3 position, Quat turn, Vec3 scale);
  static Mat4 Ortho(float left, float right, float bottom, float top, float near, float far);
  static Mat4 Perspective(float verticalDegrees, float aspect, float near, float far);   // looks along +z
  friend Mat4 operator*(const Mat4& a, const Mat4& b);
  Vec4 operator*(Vec4 v) const;
  Vec3 Point(Vec3 p) const;       // with the perspective division
  Vec3 Direction(Vec3 d) const;   // turned and scaled, not moved
  Mat4 Inverse() const;
  bool operator==(const Mat4&) const = default;
};

// A box along the axes.
struct Bounds {
  // `low` must not exceed `high` on any axis, or Size turns negative.
  Vec3 low, high;

  Vec3 Centre() const { return (low + high) * 0.5f; }
  Vec3 Size() const { return high - low; }
  bool operator==(const Bounds&) const = default;
};

// Colour channels run from 0 to 1 and are sRGB, as people write them; alpha is not multiplied in.
struct Colour {
  float r = 1, g = 1, b = 1, a = 1;

  // Takes 0xRRGGBB: 0xFF8000 gives 1, 128 / 255 or about 0.502, and 0. Bits above these 24 are
  // masked away, so alpha comes separately.
  static constexpr Colour Hex(unsigned rgb, float alpha = 1) {
    return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255, static_cast<float>(rgb & 255) / 255, alpha};
  }
  Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  friend Colour operator+(Colour a, Colour b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
  // Channels are not clamped. Lerp depends on that, because the difference of two colours can be
  // negative.
  friend Colour operator-(Colour a, Colour b) { return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a}; }
  friend Colour operator*(Colour c, float f) { return {c.r * f, c.g * f, c.b * f, c.a * f}; }
  // Tints one colour with the other, alpha included; white changes nothing.
  friend Colour operator*(Colour a, Colour b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
  bool operator==(const Colour&) const = default;
};

// Lower left corner and size; y up.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  // The corners must come in this order, as swapped ones give a negative size and a Rect that
  // contains no point.
  static Rect Between(Vec2 low, Vec2 high) { return {low.x, low.y, high.x - low.x, high.y - low.y}; }
  Vec2 Min() const { return {x, y}; }
  Vec2 Max() const { return {x + width, y + height}; }
  Vec2 Size() const { return {width, height}; }
  Vec2 Centre() const { return {x + width / 2, y + height / 2}; }
  // The left and lower edges belong to the Rect, the right and upper ones do not. With x = 0 and
  // width = 10, 0 is inside and 10 is not, so a point on the border of two neighbours is in just
  // one.
  bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
  // Rects that only touch along an edge do not overlap.
  bool Overlaps(const Rect& o) const { return x < o.x + o.width && o.x < x + width && y < o.y + o.height && o.y < y + height; }
  bool operator==(const Rect&) const = default;
};
