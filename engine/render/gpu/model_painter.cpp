#include "engine/render/gpu/model_painter.h"

#include <epoxy/gl.h>
#include <meshoptimizer.h>

#include <algorithm>
#include <cmath>

#include "engine/render/gpu/sketch.h"
#include "engine/render/gpu/texture.h"

namespace gpu {
namespace {

constexpr int kShadowMap = 1024;
constexpr int kTapsOnModels[] = {4, 1}, kTapsOnGround[] = {12, 4};       // coarse ones second
constexpr int kHeapRows = 256, kHeapRowsBetween = 128;                   // of the map that tells how high things lie, and while it is blurred
constexpr float kHeapLayer = 0.8f;                                       // world units for one of its four colours
constexpr float kSoftOnModels = 0.05f, kSoftOnGround = 0.1f;             // world units
enum { kShadow, kHalo, kHeight, kBlur, kModel, kGround, kCoarse = 2 };   // with kCoarse added, the last two are coarse

const char* kHead = R"(#version 300 es
precision highp float;
precision highp sampler2DShadow;
)";

const char* kInstance = R"(
layout(location = 0) in vec3 corner;
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
uniform mat4 camera;
vec3 Place(vec4 p) { return vec3(dot(row0, p), dot(row1, p), dot(row2, p)); }
)";

const char* kModelVertex = R"(
layout(location = 1) in float open;
layout(location = 2) in uint paint;
layout(location = 3) in vec4 direction;
layout(location = 7) in vec4 tint;
layout(location = 8) in vec4 look;
uniform vec4 paints[16];
uniform mat4 toShadow;
uniform vec4 level;             // a place's height: along xyz, from w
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
const char* kHeightFragment = R"(
in float high;
out vec4 result;
void main() { result = clamp(high - vec4(0, 1, 2, 3), 0., 1.); })";

const char* kBlurVertex = R"(
layout(location = 0) in vec2 corner;
out vec2 place;
void main() { place = corner + .5; gl_Position = vec4(corner * 2., 0, 1); })";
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

Vec3 Linear(Colour c) { return {std::pow(c.r, 2.2f), std::pow(c.g, 2.2f), std::pow(c.b, 2.2f)}; }

int At(unsigned program, const char* name) { return glGetUniformLocation(program, name); }
void Set(unsigned program, const char* name, Vec3 v) { glUniform3f(At(program, name), v.x, v.y, v.z); }
void Set(unsigned program, const char* name, const Mat4& m) { glUniformMatrix4fv(At(program, name), 1, GL_FALSE, m.m); }

// Where the viewer is; one without perspective is a direction.
void SetEye(unsigned program, const Mat4& camera) {
  const Vec4 eye = camera.Inverse() * Vec4{0, 0, 1, 0};
  const bool near = std::abs(eye.w) > 1e-6f;
  const float side = near ? 1 / eye.w : -1;
  glUniform4f(At(program, "eye"), eye.x * side, eye.y * side, eye.z * side, near ? 1 : 0);
}

void SetDisc(unsigned program, int taps, float radius) {
  std::vector<Vec2> disc;
  for (int i = 0; i < taps; i++) {
    const float far = radius * std::sqrt((static_cast<float>(i) + 0.5f) / static_cast<float>(taps)), angle = static_cast<float>(i) * 2.4f;
    disc.push_back({far * std::cos(angle), far * std::sin(angle)});
  }
  glUniform2fv(At(program, "disc"), taps, &disc[0].x);
}

std::string Taps(int count) { return "#define TAPS " + std::to_string(count) + "\n"; }

}   // namespace

ModelPainter::ModelPainter(const ModelFile& file) : file(file) {
  const std::string head = kHead, instance = head + kInstance;
  for (const int coarse : {0, 1}) {
    const std::string model = head + Taps(kTapsOnModels[coarse]) + kShadeOf + kHeap, ground = head + Taps(kTapsOnGround[coarse]) + kShadeOf + kHeap;
    programs[kModel + kCoarse * coarse] = CompileProgram("model", instance + kModelVertex, model + kModelFragment);
    programs[kGround + kCoarse * coarse] = CompileProgram("ground", head + kGroundVertex, ground + kGroundFragment);
  }
  programs[kShadow] = CompileProgram("shadow", instance + kShadowVertex, head + kNothing);
  programs[kHalo] = CompileProgram("halo", instance + kHaloVertex, head + kPlain);
  programs[kHeight] = CompileProgram("height", instance + kHeightVertex, head + kHeightFragment);
  programs[kBlur] = CompileProgram("blur", head + kBlurVertex, head + kBlurFragment);
  glGenFramebuffers(2, heapFrames);
  glGenBuffers(1, &instances);

  glGenTextures(1, &shadowMap);
  glBindTexture(GL_TEXTURE_2D, shadowMap);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT24, kShadowMap, kShadowMap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glGenFramebuffers(1, &shadowFrame);
  glBindFramebuffer(GL_FRAMEBUFFER, shadowFrame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, shadowMap, 0);

  const float square[] = {-0.5f, -0.5f, 0.5f, -0.5f, -0.5f, 0.5f, 0.5f, 0.5f};
  glGenVertexArrays(1, &ground);
  glBindVertexArray(ground);
  glGenBuffers(1, &groundBuffer);
  glBindBuffer(GL_ARRAY_BUFFER, groundBuffer);
  glBufferData(GL_ARRAY_BUFFER, sizeof square, square, GL_STATIC_DRAW);
  glEnableVertexAttribArray(0);
  glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, 0, nullptr);
  glBindVertexArray(0);
}

ModelPainter::~ModelPainter() {
  for (const unsigned program : programs) glDeleteProgram(program);
  for (auto& [shape, mesh] : meshes) {
    glDeleteVertexArrays(1, &mesh.array);
    glDeleteVertexArrays(1, &mesh.shadowArray);
    glDeleteBuffers(4, mesh.buffers);
  }
  glDeleteVertexArrays(1, &ground);
  glDeleteBuffers(1, &groundBuffer);
  glDeleteBuffers(1, &instances);
  glDeleteFramebuffers(2, heapFrames);
  glDeleteTextures(2, heapMaps);
  glDeleteFramebuffers(1, &shadowFrame);
  glDeleteTextures(1, &shadowMap);
}

ModelPainter::Mesh& ModelPainter::MeshOf(const ModelFile::Model& model) {
  const auto [entry, fresh] = meshes.try_emplace(model.shape);
  Mesh& mesh = entry->second;
  if (!fresh) return mesh;
  const ModelFile::Shape& shape = file.ShapeOf(model);
  mesh.shape = &shape;
  mesh.indices = static_cast<int>(shape.indices.size()), mesh.shadowIndices = static_cast<int>(shape.shadowIndices.size());
  glGenBuffers(4, mesh.buffers);
  const auto fill = [&](unsigned& array, int first, auto vertices, auto indices) {
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, mesh.buffers[first]);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.buffers[first + 1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size_bytes()), indices.data(), GL_STATIC_DRAW);
    for (unsigned slot = 4; slot < 9; slot++) glEnableVertexAttribArray(slot), glVertexAttribDivisor(slot, 1);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 3, GL_SHORT, GL_TRUE, sizeof vertices[0], nullptr);
  };
  fill(mesh.array, 0, shape.vertices, shape.indices);
  constexpr int kStride = sizeof(ModelFile::Vertex);
  const auto offset = [](size_t bytes) { return reinterpret_cast<const void*>(bytes); };
  for (unsigned slot : {1u, 2u, 3u}) glEnableVertexAttribArray(slot);
  glVertexAttribPointer(1, 1, GL_UNSIGNED_BYTE, GL_TRUE, kStride, offset(offsetof(ModelFile::Vertex, occlusion)));
  glVertexAttribIPointer(2, 1, GL_UNSIGNED_BYTE, kStride, offset(offsetof(ModelFile::Vertex, paint)));
  glVertexAttribPointer(3, 4, GL_INT_2_10_10_10_REV, GL_TRUE, kStride, offset(offsetof(ModelFile::Vertex, normal)));
  fill(mesh.shadowArray, 2, shape.shadowVertices, shape.shadowIndices);
  glBindVertexArray(0);
  return mesh;
}

void ModelPainter::AddCoarse(Mesh& mesh) {
  constexpr float kMostError = 0.05f;   // of the model's size
  std::vector<uint16_t> indices(mesh.shape->indices.begin(), mesh.shape->indices.end());
  std::vector<Vec3> places;
  for (const ModelFile::Vertex& vertex : mesh.shape->vertices) places.push_back(vertex.Position());
  const size_t count = indices.size();
  indices.resize(count * 2);
  const size_t coarse =
      meshopt_simplify(&indices[count], indices.data(), count, &places[0].x, places.size(), sizeof(Vec3), count / 6 * 3, kMostError, 0, nullptr);
  mesh.coarseIndices = static_cast<int>(coarse);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>((count + coarse) * sizeof indices[0]), indices.data(), GL_STATIC_DRAW);
}

void ModelPainter::Begin(const Light& newLight, bool coarse) {
  isCoarse = coarse;
  if (isCoarse) isShadowsTurn = !isShadowsTurn;
  light = newLight;
  light.toSun = light.toSun.Normalized();
  if (Sketch::Runs()) Sketch::Add(light);
  for (auto& [model, kind] : kinds) kind.solid.clear(), kind.faded.clear(), kind.casting.clear();
  halos.clear();
  low = Vec3::All(1e9f), high = Vec3::All(-1e9f);
  hasHeap = false;
  drawCalls = 0;
}

void ModelPainter::Add(const ModelFile::Model& model, const Mat4& place, const ModelLook& look) {
  if (look.tint.a <= 0) return;
  if (Sketch::Runs()) {
    Sketch::Add(&model), Sketch::Add(place), Sketch::Add(look.tint), Sketch::Add(look.grey), Sketch::Add(look.gloss);
    Sketch::Add(look.casts), Sketch::Add(look.takes), Sketch::Add(look.halo);
    return;
  }
  const auto [entry, fresh] = kinds.try_emplace(&model);
  Kind& kind = entry->second;
  if (fresh) {
    kind.mesh = &MeshOf(model);
    for (size_t i = 0; i < model.paints.size(); i++) {
      const ModelFile::Paint& paint = model.paints[i];
      const Vec3 colour = Linear({paint.r / 255.0f, paint.g / 255.0f, paint.b / 255.0f});
      kind.paints[i] = {colour.x, colour.y, colour.z, paint.gloss / 255.0f};
    }
  }
  const float* m = place.m;
  const Vec3 tint = Linear(look.tint);
  const Instance instance = {{{m[0], m[4], m[8], m[12]}, {m[1], m[5], m[9], m[13]}, {m[2], m[6], m[10], m[14]}},
                             {tint.x, tint.y, tint.z, look.tint.a},
                             {look.grey, look.gloss, look.takes && light.strength > 0 ? 1.0f : 0.0f, look.halo.outline > 0 ? 0.0f : 1.0f}};
  (look.tint.a < 1 ? kind.faded : kind.solid).push_back(instance);
  if (look.halo.outline > 0 || look.halo.glow > 0) halos.push_back({&kind, instance, look.halo});
  if (!look.casts || look.tint.a < 0.5f) return;
  kind.casting.push_back(instance);
  const float scale = std::max({Vec3(m[0], m[1], m[2]).Length(), Vec3(m[4], m[5], m[6]).Length(), Vec3(m[8], m[9], m[10]).Length()});
  const Vec3 middle(m[12], m[13], m[14]), reach = Vec3::All(file.ShapeOf(model).radius * scale);
  const Vec3 a = middle - reach, b = middle + reach;
  low = {std::min(low.x, a.x), std::min(low.y, a.y), std::min(low.z, a.z)};
  high = {std::max(high.x, b.x), std::max(high.y, b.y), std::max(high.z, b.z)};
}

void ModelPainter::Upload(const std::vector<Instance>& all) {
  glBindBuffer(GL_ARRAY_BUFFER, instances);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(all.size() * sizeof(Instance)), all.data(), GL_STREAM_DRAW);
}

void ModelPainter::PointTo(size_t first) const {
  glBindBuffer(GL_ARRAY_BUFFER, instances);
  for (unsigned i = 0; i < 5; i++)
    glVertexAttribPointer(4 + i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), reinterpret_cast<const void*>(first * sizeof(Instance) + i * sizeof(Vec4)));
}

// ---------------------------------------------------------------- shadows

void ModelPainter::CastShadows() {
  upload.clear();
  for (auto& [model, kind] : kinds) {
    kind.first = upload.size();
    upload.insert(upload.end(), kind.casting.begin(), kind.casting.end());
  }
  Upload(upload);
  if (isCoarse && keepsShadows && !isShadowsTurn) return;
  keepsShadows = isCoarse;
  glBindFramebuffer(GL_FRAMEBUFFER, shadowFrame);
  const int dots = kShadowMap >> isCoarse;   // a corner of it may do
  glViewport(0, 0, dots, dots);
  glDisable(GL_SCISSOR_TEST);
  glDisable(GL_BLEND);
  glEnable(GL_DEPTH_TEST);
  glDepthMask(GL_TRUE);
  glClear(GL_DEPTH_BUFFER_BIT);
  if (low.x > high.x || light.strength <= 0) return;

  // A square around everything, in steps, so that the edges of the shadows stand still while models move.
  const Quat look = Quat::Look(-light.toSun, std::abs(light.toSun.y) < 0.99f ? Vec3(0, 1, 0) : Vec3(0, 0, 1));
  const Vec3 middle = (low + high) / 2;
  shadowWidth = 2 * std::ceil((high - low).Length() / 2 * 1.1f);
  const float radius = shadowWidth / 2, dot = shadowWidth / static_cast<float>(dots);
  const Vec3 seen = look.Inverse() * middle, steady = {std::round(seen.x / dot) * dot, std::round(seen.y / dot) * dot, seen.z};
  const Mat4 camera = Mat4::Ortho(steady.x - radius, steady.x + radius, steady.y - radius, steady.y + radius, steady.z - radius, steady.z + radius) *
                      Mat4::Place({}, look.Inverse(), {1, 1, 1});
  const float half = 0.5f * static_cast<float>(dots) / kShadowMap;
  toShadow = Mat4::Place({half, half, 0.5f}, {}, {half, half, 0.5f}) * camera;
  shadowWidth /= 2 * half;

  glUseProgram(programs[kShadow]);
  Set(programs[kShadow], "camera", camera);
  glEnable(GL_CULL_FACE);
  glCullFace(GL_FRONT);   // far sides alone: the near ones would speckle themselves
  DrawCasting();
  glCullFace(GL_BACK);
}

void ModelPainter::MeasureHeap(const Mat4& camera, float aspect, Vec3 up, float floor) {
  if (low.x > high.x || light.strength <= 0) return;
  hasHeap = true;
  level = {up.x / kHeapLayer, up.y / kHeapLayer, up.z / kHeapLayer, -floor / kHeapLayer};
  const int columns = static_cast<int>(std::round(kHeapRows * aspect));
  if (columns != heapColumns) {
    heapColumns = columns;
    glDeleteTextures(2, heapMaps);
    glGenTextures(2, heapMaps);
    for (int i = 0; i < 2; i++) {
      const int rows = i ? kHeapRowsBetween : kHeapRows;
      glBindTexture(GL_TEXTURE_2D, heapMaps[i]);
      glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, columns * rows / kHeapRows, rows);
      for (const unsigned filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
      for (const unsigned wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
      glBindFramebuffer(GL_FRAMEBUFFER, heapFrames[i]);
      glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, heapMaps[i], 0);
    }
    keepsHeap = false;
  }
  if (isCoarse && keepsHeap && isShadowsTurn) return;
  keepsHeap = isCoarse;

  glBindFramebuffer(GL_FRAMEBUFFER, heapFrames[0]);
  glViewport(0, 0, columns, kHeapRows);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  glDisable(GL_DEPTH_TEST);
  glEnable(GL_BLEND);
  glBlendEquation(GL_MAX);
  glEnable(GL_CULL_FACE);
  glUseProgram(programs[kHeight]);
  Set(programs[kHeight], "camera", camera);
  glUniform4f(At(programs[kHeight], "level"), level.x, level.y, level.z, level.w);
  DrawCasting();
  glBlendEquation(GL_FUNC_ADD);
  glDisable(GL_BLEND);
  glDisable(GL_CULL_FACE);

  constexpr float kStep = 0.0067f;   // of the target's height
  glUseProgram(programs[kBlur]);
  glActiveTexture(GL_TEXTURE0);
  glBindVertexArray(ground);
  for (const int i : {0, 1}) {   // across into the smaller one, then down and back
    glBindFramebuffer(GL_FRAMEBUFFER, heapFrames[1 - i]);
    const int rows = i ? kHeapRows : kHeapRowsBetween;
    glViewport(0, 0, columns * rows / kHeapRows, rows);
    glBindTexture(GL_TEXTURE_2D, heapMaps[i]);
    glUniform2f(At(programs[kBlur], "way"), i ? 0 : kStep / aspect, i ? kStep : 0);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    drawCalls++;
  }
  glBindVertexArray(0);
}

void ModelPainter::UseHeap(unsigned program, const Target& target) const {
  glUniform1i(At(program, "heights"), 1);
  glUniform4f(At(program, "level"), level.x, level.y, level.z, level.w);
  glUniform3f(At(program, "heap"), 1.0f / static_cast<float>(target.Width()), 1.0f / static_cast<float>(target.Height()), hasHeap ? 1.0f : 0.0f);
  glActiveTexture(GL_TEXTURE1);
  glBindTexture(GL_TEXTURE_2D, heapMaps[0]);
  glActiveTexture(GL_TEXTURE0);
}

void ModelPainter::DrawCasting() {   // as CastShadows has uploaded them
  for (auto& [model, kind] : kinds) {
    if (kind.casting.empty()) continue;
    glBindVertexArray(kind.mesh->shadowArray);
    PointTo(kind.first);
    glDrawElementsInstanced(GL_TRIANGLES, kind.mesh->shadowIndices, GL_UNSIGNED_SHORT, nullptr, static_cast<GLsizei>(kind.casting.size()));
    drawCalls++;
  }
  glBindVertexArray(0);
}

bool ModelPainter::Scissor(const Target& target, const Mat4& camera, const Mat4& ground) const {
  constexpr float kSoft = 0.04f;   // of the target's height: so far reaches what is blurred
  const Vec3 up = ground.Direction({0, 1, 0}).Normalized(), on = ground.Point({0, 0, 0});
  const float fall = Dot(up, light.toSun);
  if (fall < 0.1f) return false;
  Vec2 least = {1, 1}, most = {-1, -1};
  for (int i = 0; i < 16; i++) {   // the corners around all that casts, and the places of their shadows
    Vec3 at = {i & 1 ? low.x : high.x, i & 2 ? low.y : high.y, i & 4 ? low.z : high.z};
    if (i & 8) at = at - light.toSun * (Dot(up, at - on) / fall);
    const Vec4 seen = camera * Vec4{at.x, at.y, at.z, 1};
    if (seen.w <= 0) return false;
    least = {std::min(least.x, seen.x / seen.w), std::min(least.y, seen.y / seen.w)};
    most = {std::max(most.x, seen.x / seen.w), std::max(most.y, seen.y / seen.w)};
  }
  const auto height = static_cast<float>(target.Height()), width = static_cast<float>(target.Width());
  const auto pixel = [&](float part, float size, float more) { return static_cast<int>(std::clamp((part + 1) / 2 * size + more, 0.0f, size)); };
  const int left = pixel(least.x, width, -kSoft * height), bottom = pixel(least.y, height, -kSoft * height);
  glScissor(left, bottom, std::max(pixel(most.x, width, kSoft * height) - left, 0), std::max(pixel(most.y, height, kSoft * height) - bottom, 0));
  return true;
}

void ModelPainter::DrawShadowsOn(Target& target, const Mat4& camera, const Mat4& place, Vec2 size, Colour shadow) {
  if (low.x > high.x || light.strength <= 0) return;
  target.Use();
  glEnable(GL_DEPTH_TEST);
  glDepthMask(GL_FALSE);
  glDisable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  const unsigned program = programs[kGround + kCoarse * isCoarse];
  glUseProgram(program);
  Set(program, "camera", camera);
  Set(program, "place", place);
  Set(program, "toShadow", toShadow);
  glUniform2f(At(program, "size"), size.x, size.y);
  SetDisc(program, kTapsOnGround[isCoarse], kSoftOnGround / shadowWidth);
  const float alpha = shadow.a * std::min(light.strength, 1.0f);
  glUniform4f(At(program, "plain"), shadow.r * alpha, shadow.g * alpha, shadow.b * alpha, alpha);
  UseHeap(program, target);
  glBindTexture(GL_TEXTURE_2D, shadowMap);
  glBindVertexArray(ground);
  if (Scissor(target, camera, place)) glEnable(GL_SCISSOR_TEST);
  glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
  glDisable(GL_SCISSOR_TEST);
  glBindVertexArray(0);
  drawCalls++;
}

// ---------------------------------------------------------------- models

void ModelPainter::UseModelProgram(const Target& target, const Mat4& camera) const {
  const unsigned program = programs[kModel + kCoarse * isCoarse];
  glUseProgram(program);
  Set(program, "camera", camera);
  Set(program, "toShadow", toShadow);
  SetDisc(program, kTapsOnModels[isCoarse], kSoftOnModels / shadowWidth);
  const Mat4 back = camera.Inverse();
  const Vec3 toViewer = (back.Point({0, 0, -1}) - back.Point({0, 0, 0})).Normalized();
  Set(program, "toViewer", toViewer);
  Set(program, "toSun", light.toSun);
  Set(program, "between", (light.toSun + toViewer).Normalized());
  Set(program, "sun", Vec3(light.sun.r, light.sun.g, light.sun.b) * light.strength);
  Set(program, "sky", Vec3(light.sky.r, light.sky.g, light.sky.b));
  Set(program, "earth", Vec3(light.ground.r, light.ground.g, light.ground.b));
  Set(program, "up", light.up);
  UseHeap(program, target);
  glBindTexture(GL_TEXTURE_2D, shadowMap);
  glEnable(GL_DEPTH_TEST);
  glDepthMask(GL_TRUE);
  glDepthFunc(GL_LEQUAL);
  glEnable(GL_CULL_FACE);
}

void ModelPainter::DrawKind(const Kind& kind, size_t first, size_t count) {
  if (count == 0) return;
  glBindVertexArray(kind.mesh->array);
  PointTo(first);
  glUniform4fv(At(programs[kModel + kCoarse * isCoarse], "paints"), ModelFile::kMaxPaints, &kind.paints[0].x);
  Mesh& mesh = *kind.mesh;
  if (isCoarse && !mesh.coarseIndices) AddCoarse(mesh);
  const void* from = reinterpret_cast<const void*>(isCoarse ? mesh.indices * sizeof(uint16_t) : 0);
  glDrawElementsInstanced(GL_TRIANGLES, isCoarse ? mesh.coarseIndices : mesh.indices, GL_UNSIGNED_SHORT, from, static_cast<GLsizei>(count));
  drawCalls++;
}

void ModelPainter::Draw(Target& target, const Mat4& camera) {
  target.Use();
  UseModelProgram(target, camera);
  glDisable(GL_BLEND);

  // What is near comes first and hides the rest before it is lit.
  std::vector<Kind*> order;
  const auto depth = [&](const Instance& i) { return (camera * Vec4{i.rows[0].w, i.rows[1].w, i.rows[2].w, 1}).z; };
  for (auto& [model, kind] : kinds) {
    if (kind.solid.empty()) continue;
    std::sort(kind.solid.begin(), kind.solid.end(), [&](const Instance& a, const Instance& b) { return depth(a) < depth(b); });
    kind.depth = depth(kind.solid[0]);
    order.push_back(&kind);
  }
  std::sort(order.begin(), order.end(), [](const Kind* a, const Kind* b) { return a->depth < b->depth; });
  upload.clear();
  for (Kind* kind : order) {
    kind->first = upload.size();
    upload.insert(upload.end(), kind->solid.begin(), kind->solid.end());
  }
  Upload(upload);
  constexpr int kKindsAtOnce = 15;   // without a graphics chip, other processors light these while the next are placed
  int placed = 0;
  for (const Kind* kind : order) {
    DrawKind(*kind, kind->first, kind->solid.size());
    if (isCoarse && ++placed % kKindsAtOnce == 0) glFlush();
  }
  glBindVertexArray(0);
}

void ModelPainter::DrawOver(Target& target, const Mat4& camera) {
  target.Use();
  if (!halos.empty()) DrawHalos(target, camera);
  upload.clear();
  for (auto& [model, kind] : kinds) {
    kind.first = upload.size();
    upload.insert(upload.end(), kind.faded.begin(), kind.faded.end());
  }
  if (!upload.empty()) {
    Upload(upload);
    UseModelProgram(target, camera);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (const auto& [model, kind] : kinds) DrawKind(kind, kind.first, kind.faded.size());
  }
  glBindVertexArray(0);
}

// Each pixel gets one colour: the stencil keeps rings off the model itself and off the rings inside them.
void ModelPainter::DrawHalos(Target& target, const Mat4& camera) {
  constexpr int kRings = 7;   // of a glow
  const unsigned program = programs[kHalo];
  glUseProgram(program);
  Set(program, "camera", camera);
  SetEye(program, camera);
  glUniform2f(At(program, "pixel"), 2.0f / target.Width(), 2.0f / target.Height());
  glEnable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glDepthMask(GL_FALSE);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glEnable(GL_STENCIL_TEST);
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  upload.clear();
  for (const Haloed& h : halos) upload.push_back(h.instance);
  Upload(upload);
  for (size_t i = 0; i < halos.size(); i++) {
    const Halo& halo = halos[i].halo;
    const int mark = static_cast<int>(i % 255) + 1;
    if (mark == 1) glClear(GL_STENCIL_BUFFER_BIT);
    glStencilFunc(GL_NOTEQUAL, mark, 255);
    glBindVertexArray(halos[i].kind->mesh->array);
    PointTo(i);
    const auto ring = [&](float width, float alpha) {
      glUniform1f(At(program, "width"), width);
      glUniform4f(At(program, "plain"), halo.colour.r * alpha, halo.colour.g * alpha, halo.colour.b * alpha, alpha);
      glDrawElementsInstanced(GL_TRIANGLES, halos[i].kind->mesh->indices, GL_UNSIGNED_SHORT, nullptr, 1);
      drawCalls++;
    };
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    ring(0, 0);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    if (halo.outline > 0) ring(halo.outline, halo.colour.a);
    for (int k = 0; k < kRings && halo.glow > 0; k++) {
      const float left = 1 - (k + 0.5f) / kRings;
      ring(halo.outline + halo.glow * (k + 1) / kRings, halo.colour.a * 0.8f * left * left);
    }
  }
  glDisable(GL_STENCIL_TEST);
  glEnable(GL_CULL_FACE);
  glDepthMask(GL_TRUE);
}

}   // namespace gpu
