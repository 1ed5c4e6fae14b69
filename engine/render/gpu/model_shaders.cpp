/*
 * Joins pieces of shader text into eight programs and writes their uniforms. Each source starts
 * with kHead; the instanced vertex shaders add kInstance, and the fragment shaders of models and
 * ground add a count of taps, kShadeOf and kHeap. CompileModelPrograms fills the caller's array.
 * The helpers after it look a uniform up by name and write into the program in use, so
 * glUseProgram has to come first.
 */
#include "engine/render/gpu/model_shaders.h"

#include <epoxy/gl.h>

#include <cmath>
#include <string>
#include <vector>

#include "engine/render/gpu/texture.h"

namespace gpu {
namespace {

// GLSL ES wants the version before anything else, so the text starts right behind its bracket and
// goes first into each source.
const char* kHead = R"(#version 300 es
precision highp float;
precision highp sampler2DShadow;
)";

// row0 to row2 are the rows of a matrix of three by four. Place with 1 as the last part adds the
// move kept in each row's w; with 0 it leaves the move out, as a direction needs.
const char* kInstance = R"(
layout(location = 0) in vec3 corner;
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
uniform mat4 camera;
vec3 Place(vec4 p) { return vec3(dot(row0, p), dot(row1, p), dot(row2, p)); }
)";

// The w of normal carries two values: a grey of 0.3 with shadows on (look.z of 1) leaves as 2.3,
// and the fragment shader takes anything above 1.5 apart again. The place for the shadow map is
// pushed 0.03 along the normal, so that a face does not shade itself.
const char* kModelVertex = R"(
layout(location = 1) in float open;
layout(location = 2) in uint paint;
layout(location = 3) in vec4 direction;
layout(location = 7) in vec4 tint;
layout(location = 8) in vec4 look;
uniform vec4 paints[16];
uniform mat4 toShadow;
uniform vec4 level;            // a place's height: along xyz, from w
out vec4 normal, colour, at;   // with: grey, and 2 more when it takes shadows; gloss; and the height
out vec2 faded;                // alpha; whether a heap takes its light
void main() {
  vec3 place = Place(vec4(corner * 2., 1)), n = Place(vec4(direction.xyz, 0));
  normal = vec4(n, look.x + look.z * 2.);
  colour = vec4(paints[paint].rgb * tint.rgb * mix(.5, 1., open), min(paints[paint].a * look.y, 1.));
  at = vec4((toShadow * vec4(place + normalize(n) * .03, 1)).xyz, dot(level.xyz, place) + level.w);
  faded = vec2(tint.a, look.w);
  gl_Position = camera * vec4(place, 1);
})";

// How much of the sun arrives. Taps on a disc blur the edge of a shadow; the chip itself mixes the four nearest dots of each.
const char* kShadeOf = R"(
uniform sampler2DShadow shadowMap;
uniform vec2 disc[TAPS];
float Sun(vec3 p) {
  p.z = min(p.z, 1.) - .004;
  float sum = 0.;
  for (int i = 0; i < TAPS; i++) sum += texture(shadowMap, p + vec3(disc[i], 0));
  return sum / float(TAPS);
}
)";

// How much of the sky a heap keeps away from a place in it, from a blurred map of what stands above each of four heights.
const char* kHeap = R"(
uniform sampler2D heights;
uniform vec3 heap;   // one over the size of the target; whether there is one
vec4 Above() { return texture(heights, gl_FragCoord.xy * heap.xy) * heap.z; }
float Closed(float high) {
  float part = fract(high);
  vec4 above = Above(), near = max(1. - abs(high - vec4(0, 1, 2, 3)), 0.);
  float s = 10. * max(dot(above, near) - part * (1. - part) - .02, 0.) + above.x * max(1. - high * .5, 0.);
  return s / (s + 1.);
}
)";

// Most of the time of a drawing without a graphics chip goes by here. So the viewer is far away, and powers are near enough.
const char* kModelFragment = R"(
in vec4 normal, colour, at;
in vec2 faded;
uniform vec3 toViewer, toSun, between, sun, sky, earth, up;
out vec4 result;
void main() {
  vec3 n = normalize(normal.xyz);
  float facing = dot(n, toSun), seen = max(facing, 0.);
  if (normal.w > 1.5 && seen > 0.) seen *= Sun(at.xyz);
  vec3 ambient = mix(earth, sky, dot(n, up) * .5 + .5);
  float x = max(dot(n, between), 0.), x4 = x * x * x * x, x16 = x4 * x4 * x4 * x4;
  float shine = mix(x16, x16 * x16 * x16 * x16, colour.a) * colour.a * mix(.25, 1., min(seen * 4., 1.));
  float away = 1. - max(dot(n, toViewer), 0.), rim = away * away * away * .22;
  vec3 lit = colour.rgb * (ambient * .78 + sun * (seen * .92 + max(facing * .5 + .5, 0.) * .10)) + shine * sun + rim * vec3(.8, .9, 1.) * (.3 + .7 * colour.rgb);
  lit *= mix(vec3(1), vec3(.02, 0, .01) + .3 * colour.rgb, Closed(at.w) * faded.y);   // its own colour, darker: never grey
  lit = min(lit, 1.667);
  lit *= 1.2 - .36 * lit;
  lit = sqrt(lit) * (1.1 - .1 * lit);   // to the power of 1 / 2.2
  float grey = normal.w > 1.5 ? normal.w - 2. : normal.w;
  result = vec4(mix(lit, vec3(dot(lit, vec3(.3, .59, .11))), grey), 1) * faded.x;
})";

const char* kShadowVertex = R"(
void main() { gl_Position = camera * vec4(Place(vec4(corner * 2., 1)), 1); })";
const char* kNothing = R"(
void main() {})";

// The model, swollen by some pixels. It comes a little nearer, so that what touches it does not cut into its halo.
const char* kHaloVertex = R"(
layout(location = 3) in vec4 direction;
uniform vec4 eye;
uniform vec2 pixel;
uniform float width;
void main() {
  vec3 at = Place(vec4(corner * 2., 1)), n = Place(vec4(direction.xyz, 0));
  gl_Position = camera * vec4(at, 1);
  vec4 beside = camera * vec4(at + n * .01, 1), closer = camera * vec4(at + normalize(eye.xyz - at * eye.w) * .2, 1);
  vec2 way = (beside.xy / beside.w - gl_Position.xy / gl_Position.w) / pixel;
  gl_Position.xy += way / max(length(way), 1e-6) * width * pixel * gl_Position.w;
  gl_Position.z = closer.z / closer.w * gl_Position.w;
})";
const char* kPlain = R"(
uniform vec4 plain;
out vec4 result;
void main() { result = plain; })";

// The corners run from -0.5 to 0.5, so the rectangle lies around the origin of place, in its plane
// y = 0, with size.y along z.
const char* kGroundVertex = R"(
layout(location = 0) in vec2 corner;
uniform mat4 camera, place, toShadow;
uniform vec2 size;
out vec3 shade;
void main() {
  vec4 at = place * vec4(corner.x * size.x, 0, corner.y * size.y, 1);
  shade = (toShadow * at).xyz;
  gl_Position = camera * at;
})";
// Colours are premultiplied, so plain must come in that way too. A full lowest layer gives s = 1 *
// (2 - 1) * 0.55 = 0.55, and the sun's shadow darkens just what s leaves over.
const char* kGroundFragment = R"(
in vec3 shade;
uniform vec4 plain;
out vec4 result;
void main() {
  float s = Above().x;
  s *= (2. - s) * .55;
  result = vec4(vec3(.07, .13, .36) * s, s) + plain * (1. - Sun(shade)) * (1. - s);
})";

// How high things lie, seen from the camera. What still falls fades in as it lands.
const char* kHeightVertex = R"(
uniform vec4 level;
out float high;
void main() {
  vec3 at = Place(vec4(corner * 2., 1));
  float middle = dot(level.xyz, vec3(row0.w, row1.w, row2.w)) + level.w;
  high = (dot(level.xyz, at) + level.w) * clamp((4.8 - middle) * 1.3, 0., 1.);
  gl_Position = camera * vec4(at, 1);
})";
// A height of 2.3 becomes 1, 1, 0.3, 0: each channel tells how full its own layer is, and from 4
// on all are full.
const char* kHeightFragment = R"(
in float high;
out vec4 result;
void main() { result = clamp(high - vec4(0, 1, 2, 3), 0., 1.); })";

const char* kBlurVertex = R"(
layout(location = 0) in vec2 corner;
out vec2 place;
void main() { place = corner + .5; gl_Position = vec4(corner * 2., 0, 1); })";
// Weights fall from 1 in the middle to about 0.1 at the fourth step. Dividing by their sum keeps
// an even area as it is.
const char* kBlurFragment = R"(
in vec2 place;
uniform sampler2D heights;
uniform vec2 way;
out vec4 result;
void main() {
  vec4 sum = vec4(0);
  float all = 0.;
  for (int i = -4; i <= 4; i++) {
    float weight = exp(-float(i * i) / 7.);
    sum += weight * texture(heights, place + way * float(i));
    all += weight;
  }
  result = sum / all;
})";

// Belongs behind the version line and before kShadeOf, whose array and loop are sized by it.
std::string Taps(int count) { return "#define TAPS " + std::to_string(count) + "\n"; }

}   // namespace

void CompileModelPrograms(unsigned (&programs)[kModelPrograms]) {
  const std::string head = kHead, instance = head + kInstance;
  for (const int coarse : {0, 1}) {
    const std::string model = head + Taps(kTapsOnModels[coarse]) + kShadeOf + kHeap, ground = head + Taps(kTapsOnGround[coarse]) + kShadeOf + kHeap;
    // kModel is 4 and kGround 5, so the coarse pair, two further on, lands on 6 and 7.
    programs[kModel + kCoarse * coarse] = CompileProgram("model", instance + kModelVertex, model + kModelFragment);
    programs[kGround + kCoarse * coarse] = CompileProgram("ground", head + kGroundVertex, ground + kGroundFragment);
  }
  programs[kShadow] = CompileProgram("shadow", instance + kShadowVertex, head + kNothing);
  programs[kHalo] = CompileProgram("halo", instance + kHaloVertex, head + kPlain);
  programs[kHeight] = CompileProgram("height", instance + kHeightVertex, head + kHeightFragment);
  programs[kBlur] = CompileProgram("blur", head + kBlurVertex, head + kBlurFragment);
}

// Gives -1 for a name the program does not use, and GL ignores writes there. UseHeap counts on
// that when it sets level in the ground programs, which have none.
int At(unsigned program, const char* name) { return glGetUniformLocation(program, name); }
void Set(unsigned program, const char* name, Vec3 v) { glUniform3f(At(program, name), v.x, v.y, v.z); }
void Set(unsigned program, const char* name, const Mat4& m) { glUniformMatrix4fv(At(program, name), 1, GL_FALSE, m.m); }

void SetEye(unsigned program, const Mat4& camera) {
  // With perspective, the viewer is the point whose clip x, y and w are all 0, so turning (0, 0,
  // 1, 0) back finds it, up to a factor that the division by w takes out. Without perspective w
  // comes out near 0 and the rest is a direction, which -1 turns towards the viewer.
  const Vec4 eye = camera.Inverse() * Vec4{0, 0, 1, 0};
  const bool near = std::abs(eye.w) > 1e-6f;
  const float side = near ? 1 / eye.w : -1;
  glUniform4f(At(program, "eye"), eye.x * side, eye.y * side, eye.z * side, near ? 1 : 0);
}

// radius is in parts of the shadow map's width. taps has to be at least 1 and match the TAPS of
// the program.
void SetDisc(unsigned program, int taps, float radius) {
  std::vector<Vec2> disc;
  for (int i = 0; i < taps; i++) {
    // The root spreads the taps evenly over the area: four of them lie at 0.35, 0.61, 0.79 and
    // 0.94 of the radius. A single one sits at 0.71, off the middle.
    const float far = radius * std::sqrt((static_cast<float>(i) + 0.5f) / static_cast<float>(taps)), angle = static_cast<float>(i) * 2.4f;
    disc.push_back({far * std::cos(angle), far * std::sin(angle)});
  }
  glUniform2fv(At(program, "disc"), taps, &disc[0].x);
}

}   // namespace gpu
