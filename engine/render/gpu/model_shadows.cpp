/*
 * Draws the casting models into two maps, depth as the sun sees them and height as the camera sees
 * them, and lays both over the ground as darkness. CastShadows has to run first, since it uploads
 * the instances that DrawCasting draws for either map; MeasureHeap follows, and DrawShadowsOn
 * reads what both left behind. low and high are the box around all that casts, empty when low.x is
 * greater than high.x. In coarse mode the maps take turns by isShadowsTurn, each kept while the
 * other is drawn.
 */
#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>

#include "engine/render/gpu/model_painter.h"
#include "engine/render/gpu/model_shaders.h"

// The shadows of models: what the sun leaves dark, and what a heap keeps away from the sky.
namespace gpu {
namespace {

constexpr int kShadowMap = 1024;
constexpr int kHeapRows = 256, kHeapRowsBetween = 128;   // of the map that tells how high things lie, and while it is blurred
constexpr float kHeapLayer = 0.8f;                       // world units for one of its four colours
constexpr float kSoftOnGround = 0.1f;                    // world units

}   // namespace

void ModelPainter::MakeShadowMap() {
  glGenTextures(1, &shadowMap);
  glBindTexture(GL_TEXTURE_2D, shadowMap);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT24, kShadowMap, kShadowMap);
  // With this a lookup gives the outcome of a comparison, 1 where the place is no deeper than the
  // map, and with linear filters a mix of such outcomes. The sampler2DShadow in kShadeOf needs it.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glGenFramebuffers(1, &shadowFrame);
  glBindFramebuffer(GL_FRAMEBUFFER, shadowFrame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, shadowMap, 0);
}

void ModelPainter::CastShadows() {
  upload.clear();
  for (auto& [model, kind] : kinds) {
    kind.first = upload.size();
    upload.insert(upload.end(), kind.casting.begin(), kind.casting.end());
  }
  // Uploaded even when the map is kept, because MeasureHeap draws from the same instances. Two
  // kinds with 3 and 5 of them start at 0 and 3.
  Upload(upload);
  if (isCoarse && keepsShadows && !isShadowsTurn) return;
  keepsShadows = isCoarse;
  glBindFramebuffer(GL_FRAMEBUFFER, shadowFrame);
  const int dots = kShadowMap >> isCoarse;   // a corner of it may do
  glViewport(0, 0, dots, dots);
  // The clear is bound by scissor and depth mask, not by the viewport, so with these settings it
  // wipes the whole map, also beyond the coarse corner of 512 dots.
  glDisable(GL_SCISSOR_TEST);
  glDisable(GL_BLEND);
  glEnable(GL_DEPTH_TEST);
  glDepthMask(GL_TRUE);
  glClear(GL_DEPTH_BUFFER_BIT);
  // Left only after the clear: an empty map lets the sun through everywhere, since Sun holds its
  // depth below 1.
  if (low.x > high.x || light.strength <= 0) return;

  // A square around everything, in steps, so that the edges of the shadows stand still while models move.
  const Quat look = Quat::Look(-light.toSun, std::abs(light.toSun.y) < 0.99f ? Vec3(0, 1, 0) : Vec3(0, 0, 1));
  const Vec3 middle = (low + high) / 2;
  // Half the diagonal and a tenth more, rounded up: a diagonal of 5 gives 2.75, then 3, so a width
  // of 6, which stays while the box grows a little.
  shadowWidth = 2 * std::ceil((high - low).Length() / 2 * 1.1f);
  const float radius = shadowWidth / 2, dot = shadowWidth / static_cast<float>(dots);
  // The middle moves by whole dots; otherwise each small move would sample the edges anew and make
  // them crawl.
  const Vec3 seen = look.Inverse() * middle, steady = {std::round(seen.x / dot) * dot, std::round(seen.y / dot) * dot, seen.z};
  const Mat4 camera = Mat4::Ortho(steady.x - radius, steady.x + radius, steady.y - radius, steady.y + radius, steady.z - radius, steady.z + radius) *
                      Mat4::Place({}, look.Inverse(), {1, 1, 1});
  // This is 0.5 in fine mode and 0.25 in coarse, so toShadow takes -1 to 1 into 0 to 1, or into 0
  // to 0.5, the corner that was drawn.
  const float half = 0.5f * static_cast<float>(dots) / kShadowMap;
  toShadow = Mat4::Place({half, half, 0.5f}, {}, {half, half, 0.5f}) * camera;
  // From here on it is the width of the whole texture: 6 units over half of it make 12. Lengths
  // divided by it become texture parts.
  shadowWidth /= 2 * half;

  glUseProgram(programs[kShadow]);
  Set(programs[kShadow], "camera", camera);
  glEnable(GL_CULL_FACE);
  glCullFace(GL_FRONT);   // far sides alone: the near ones would speckle themselves
  DrawCasting();
  // Must be back before MeasureHeap, which turns culling on without choosing a side.
  glCullFace(GL_BACK);
}

void ModelPainter::MeasureHeap(const Mat4& camera, float aspect, Vec3 up, float floor) {
  if (low.x > high.x || light.strength <= 0) return;
  hasHeap = true;
  // Heights are counted in layers above the floor: 1.2 units above it give 1.5. up has to be of
  // length 1 for that.
  level = {up.x / kHeapLayer, up.y / kHeapLayer, up.z / kHeapLayer, -floor / kHeapLayer};
  const int columns = static_cast<int>(std::round(kHeapRows * aspect));
  if (columns != heapColumns) {
    heapColumns = columns;
    // Storage made by glTexStorage2D cannot change its size, so another shape of target takes new
    // textures. keepsHeap falls with them, as they hold no picture yet.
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
  // Each channel keeps the greatest value drawn, so neither a depth test nor sorting is needed.
  glBlendEquation(GL_MAX);
  glEnable(GL_CULL_FACE);
  glUseProgram(programs[kHeight]);
  Set(programs[kHeight], "camera", camera);
  glUniform4f(At(programs[kHeight], "level"), level.x, level.y, level.z, level.w);
  DrawCasting();
  glBlendEquation(GL_FUNC_ADD);
  glDisable(GL_BLEND);
  glDisable(GL_CULL_FACE);

  // Four taps reach 0.0268 of the height, which has to stay below the kSoft of Scissor, or the
  // blur would be cut off.
  constexpr float kStep = 0.0067f;   // of the target's height
  glUseProgram(programs[kBlur]);
  glActiveTexture(GL_TEXTURE0);
  glBindVertexArray(ground);
  for (const int i : {0, 1}) {   // across into the smaller one, then down and back
    // A pass does not write to the texture it reads, and the second one ends in heapMaps[0], which
    // UseHeap binds.
    glBindFramebuffer(GL_FRAMEBUFFER, heapFrames[1 - i]);
    const int rows = i ? kHeapRows : kHeapRowsBetween;
    glViewport(0, 0, columns * rows / kHeapRows, rows);
    glBindTexture(GL_TEXTURE_2D, heapMaps[i]);
    // Divided by aspect because the step across is a part of the width: at an aspect of 2, 0.00335
    // across is as far as 0.0067 down.
    glUniform2f(At(programs[kBlur], "way"), i ? 0 : kStep / aspect, i ? kStep : 0);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    drawCalls++;
  }
  glBindVertexArray(0);
}

// The program must be in use. Heights are read by place on the screen, so target must show what
// the camera of MeasureHeap saw. Unit 0 is active again at the end, for the caller's own texture.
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
  // A sun nearly level with the ground, or under it, throws shadows too far to bound; the caller
  // then draws without a scissor.
  if (fall < 0.1f) return false;
  Vec2 least = {1, 1}, most = {-1, -1};
  for (int i = 0; i < 16; i++) {   // the corners around all that casts, and the places of their shadows
    Vec3 at = {i & 1 ? low.x : high.x, i & 2 ? low.y : high.y, i & 4 ? low.z : high.z};
    // Slides the corner down the sunbeam to the ground: from height 2 with a fall of 0.5 it goes 4
    // along, and 2 - 4 * 0.5 = 0.
    if (i & 8) at = at - light.toSun * (Dot(up, at - on) / fall);
    const Vec4 seen = camera * Vec4{at.x, at.y, at.z, 1};
    // At or behind the viewer the division below gives no usable place.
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
  // Goes to unit 0, which UseHeap left active and where a sampler reads until it is told another
  // unit.
  glBindTexture(GL_TEXTURE_2D, shadowMap);
  glBindVertexArray(ground);
  if (Scissor(target, camera, place)) glEnable(GL_SCISSOR_TEST);
  glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
  glDisable(GL_SCISSOR_TEST);
  glBindVertexArray(0);
  drawCalls++;
}

}   // namespace gpu
