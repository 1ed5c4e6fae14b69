/*
 * Turns a frame's textured triangles into as few OpenGL draw calls as their order allows. Begin
 * empties the lists, Use opens a batch whenever the state changes, Add and AddTriangle fill it,
 * and Draw uploads the lists and walks through the batches. Shader programs are put together from
 * one pair of sources when a kind of state first needs them, and stay until the destructor. Plain
 * pictures get a short program, without the work for masks, shine and effects. While a sketch
 * runs, Draw hands over the data and draws nothing.
 */
#include "engine/render/gpu/batches.h"

#include <epoxy/gl.h>

#include <cstddef>

#include "engine/render/gpu/painter.h"
#include "engine/render/gpu/sketch.h"

namespace gpu {
namespace {

// A special program also gets the position as it was before the camera, since toPlace maps those
// coordinates into a mask. ProgramFor replaces the first line, so nothing else may stand on it.
const char* kVertex = R"(#version 300 es
layout(location = 0) in vec3 at;
layout(location = 1) in vec3 uvAt;
layout(location = 2) in vec4 tintAt;
layout(location = 3) in vec4 shadeAt;
layout(location = 4) in vec2 placeAt;
uniform mat4 camera;
out vec3 uv;
out vec4 tint, shade;
#ifdef SPECIAL
out vec2 place, pixel;
#endif
void main() {
  gl_Position = camera * vec4(at, 1);
  uv = uvAt, tint = tintAt, shade = shadeAt;
#ifdef SPECIAL
  place = placeAt, pixel = at.xy;
#endif
})";

const char* kFragment = R"(#version 300 es
precision highp float;
precision highp sampler2DArray;
uniform sampler2DArray picture;
in vec3 uv;
in vec4 tint, shade;
out vec4 result;

#ifdef SPECIAL
in vec2 place, pixel;
uniform float shine;
uniform int masks;             // 0 to 2, and 4 or 8 when the first or second one shows its outside
uniform vec3 toPlace[4];
uniform vec4 borders[2], cuts[2], maskUv[2];
uniform float maskLayer[2];
uniform sampler2DArray mask0, mask1;

float Along(float at, float low, float high, float lowCut, float highCut) {
  if (at < low) return at / low * lowCut;
  if (at > 1. - high) return 1. - (1. - at) / high * highCut;
  return mix(lowCut, 1. - highCut, (at - low) / max(1. - low - high, 1e-5));
}
float Seen(int i) {
  vec2 p = vec2(dot(toPlace[i * 2], vec3(pixel, 1)), dot(toPlace[i * 2 + 1], vec3(pixel, 1)));
  bool outside = (masks & (4 << i)) != 0;
  if (p != clamp(p, 0., 1.)) return outside ? 1. : 0.;
  vec2 in01 = vec2(Along(p.x, borders[i].x, borders[i].z, cuts[i].x, cuts[i].z), Along(p.y, borders[i].y, borders[i].w, cuts[i].y, cuts[i].w));
  vec3 where = vec3(mix(maskUv[i].xy, maskUv[i].zw, in01), maskLayer[i]);
  float a = i == 0 ? texture(mask0, where).a : texture(mask1, where).a;
  return outside ? 1. - a : a;
}
#endif

#ifdef EFFECT
uniform vec4 numbers[4];
uniform sampler2DArray second;
uniform vec4 secondUv;
uniform float secondLayer;
vec4 Second(vec2 at) { return texture(second, vec3(mix(secondUv.xy, secondUv.zw, at), secondLayer)); }
vec4 Effect(vec4 colour, vec2 place) {
  BODY
}
#endif

void main() {
  vec4 p = texture(picture, uv);
  vec4 c = vec4(p.rgb * tint.rgb + p.a * shade.rgb, p.a * tint.a);
  c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(.3, .59, .11))), shade.a);
#ifdef EFFECT
  c = Effect(c, place);
#endif
#ifdef SPECIAL
  if (shine >= 0.) {
    float from = place.x + place.y * .35 - mix(-.25, 1.6, shine);
    c.rgb += c.a * smoothstep(.15, .03, abs(from)) * (c.rgb + .12) * (1. - c.rgb);   // lighter in its own colour, not grey
  }
  int count = masks & 3;
  if (count > 0) c *= Seen(0);
  if (count > 1) c *= Seen(1);
#endif
  result = c;
})";

}   // namespace

// The vertex array remembers the attributes and the index buffer, so Draw gets both back by
// binding it. It does not remember the GL_ARRAY_BUFFER binding, which Draw has to set again before
// it uploads.
Batches::Batches() {
  glGenVertexArrays(1, &array);
  glGenBuffers(2, buffers);
  glBindVertexArray(array);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
  // Bytes are normalised, so 255 in a tint or shade arrives in the shader as 1; floats arrive as
  // they are.
  const auto attribute = [](unsigned slot, int size, GLenum type, size_t offset) {
    glEnableVertexAttribArray(slot);
    glVertexAttribPointer(slot, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex), reinterpret_cast<const void*>(offset));
  };
  attribute(0, 3, GL_FLOAT, offsetof(Vertex, at));
  // Three floats from uv on: the third is layer, which must stay right behind uv in Vertex.
  attribute(1, 3, GL_FLOAT, offsetof(Vertex, uv));
  attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, tint));
  attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, shade));
  attribute(4, 2, GL_FLOAT, offsetof(Vertex, place));
  glBindVertexArray(0);
}

// Needs the OpenGL context to be current still, as the constructor did.
Batches::~Batches() {
  for (const auto& [name, program] : programs) glDeleteProgram(program.id);
  glDeleteBuffers(2, buffers);
  glDeleteVertexArrays(1, &array);
}

// Mask numbers start again at 0, so a BatchState with masks from an earlier round must not be used
// again. Programs and buffers stay.
void Batches::Begin(const Mat4& newCamera, bool behind) {
  camera = newCamera, behindModels = behind;
  vertices.clear(), indices.clear(), masks.clear(), batches.clear();
}

// The number returned goes into BatchState::masks. Adding an equal mask twice gives two numbers,
// hence two states and two draw calls.
int Batches::AddMask(const Mask& mask) {
  masks.push_back(mask);
  return static_cast<int>(masks.size()) - 1;
}

// Must come before the first triangle, since triangles added earlier belong to no batch. The new
// batch has no valid end until the next change of state or Draw sets it. Effects are compared by
// address, and what they point to must live until Draw is done.
void Batches::Use(const BatchState& state) {
  if (!batches.empty()) {
    if (batches.back().state == state) return;
    batches.back().end = indices.size();
  }
  batches.push_back({state, indices.size(), 0});
}

// Indices count through the whole vertex list, not from the start of a batch, so triangles may
// share corners across a change of state.
uint32_t Batches::Add(const Vertex& vertex) {
  vertices.push_back(vertex);
  return static_cast<uint32_t>(vertices.size()) - 1;
}

// The name is the key: effects of the same name share the program built from the first one's body.
// References stay valid when others are added, as a std::map does not move its entries.
const Batches::Program& Batches::ProgramFor(const BatchState& state) {
  // Only the first mask is looked at, so a single mask has to be in place 0. The shader counts on
  // that too: with a count of one it asks for Seen(0).
  const bool special = state.effect || state.shine >= 0 || state.masks[0] >= 0;
  const std::string name = state.effect ? "effect " + state.effect->effect->name : special ? "special picture" : "picture";
  const auto [entry, fresh] = programs.try_emplace(name);
  if (!fresh) return entry->second;
  const std::string head = std::string("#version 300 es\n") + (special ? "#define SPECIAL\n" : "") + (state.effect ? "#define EFFECT\n" : "");
  const auto source = [&](std::string text) {
    // GLSL wants #version before anything else, so the defines can't simply be put in front: the
    // old first line makes way for the version and the defines together.
    text.replace(0, text.find('\n') + 1, head);
    if (const size_t body = text.find("BODY"); body != std::string::npos)
      text.replace(body, 4, state.effect ? state.effect->effect->body : "return colour;");
    return text;
  };
  const unsigned id = CompileProgram(name, source(kVertex), source(kFragment));
  const auto at = [&](const char* uniform) { return glGetUniformLocation(id, uniform); };
  entry->second = {id,         at("camera"), at("shine"),     at("masks"),   at("toPlace"),  at("borders"),
                   at("cuts"), at("maskUv"), at("maskLayer"), at("numbers"), at("secondUv"), at("secondLayer")};
  // Samplers belong to the program in use. Their units never change, so setting them once is
  // enough: 0 for the picture, 1 and 2 for the masks, 3 for the effect's second picture.
  glUseProgram(id);
  const char* samplers[] = {"picture", "mask0", "mask1", "second"};
  for (int i = 0; i < 4; i++) glUniform1i(at(samplers[i]), i);
  return entry->second;
}

void Batches::SetSpecials(const Program& program, const BatchState& state, Atlas& atlas) {
  const auto bind = [](unsigned unit, const Texture* texture) {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture->Id());
  };
  // Units without a picture of their own get the batch's texture, so that each sampler has a valid
  // one.
  bind(3, state.texture);
  if (state.effect) {   // first: its picture may be new and move all others
    glUniform4fv(program.numbers, 4, &state.effect->numbers[0].x);
    if (const PictureRef& second = state.effect->second) {
      const Spot spot = atlas.Find(*second, static_cast<int>(second->Size().x), static_cast<int>(second->Size().y));
      // The draw call that follows needs these pixels at once, and the Finish in Draw came before
      // this picture was asked for.
      atlas.Finish();
      bind(3, spot.texture);
      glUniform4f(program.secondUv, spot.low.x, spot.low.y, spot.high.x, spot.high.y);
      glUniform1f(program.secondLayer, spot.layer);
    }
  }
  glUniform1f(program.shine, state.shine);
  int flags = 0;
  for (int i = 0; i < 2; i++) {
    const unsigned unit = 1 + static_cast<unsigned>(i);
    bind(unit, state.texture);
    if (state.masks[i] < 0) continue;
    const Mask& mask = masks[static_cast<size_t>(state.masks[i])];
    // The lowest two bits count the masks, the next two mark those that show their outside. Two
    // masks with the second one reversed give 1 + (1 + 8) = 10: 10 & 3 is 2, and 10 & 8 is set.
    flags += 1 + (mask.outside ? 4 << i : 0);
    bind(unit, mask.spot.texture);
    // Each mask takes two of the four rows: 0 and 1, or 2 and 3.
    glUniform3fv(program.toPlace + i * 2, 2, mask.toPlace);
    glUniform4fv(program.borders + i, 1, &mask.borders.x);
    glUniform4fv(program.cuts + i, 1, &mask.cuts.x);
    glUniform4f(program.uv + i, mask.spot.low.x, mask.spot.low.y, mask.spot.high.x, mask.spot.high.y);
    glUniform1f(program.layers + i, mask.spot.layer);
  }
  glUniform1i(program.masks, flags);
}

// Start of a batch is left out because it is the end of the one before. Texture numbers, effect
// addresses and mask contents stand for what the batches refer to.
void Batches::AddToSketch() const {
  Sketch::Add(vertices.data(), vertices.size() * sizeof(Vertex));
  Sketch::Add(camera);
  for (const Batch& batch : batches) {
    const BatchState& state = batch.state;
    Sketch::Add(state.texture ? state.texture->Id() : 0u);
    Sketch::Add(state.clip);
    Sketch::Add(state.masks);
    Sketch::Add(state.shine);
    Sketch::Add(batch.end);
    if (!state.effect) continue;
    Sketch::Add(state.effect->effect.get());
    Sketch::Add(state.effect->numbers);
    Sketch::Add(state.effect->second.get());
  }
  for (const Mask& mask : masks) {
    Sketch::Add(mask.spot.low), Sketch::Add(mask.spot.high), Sketch::Add(mask.spot.layer);
    Sketch::Add(mask.toPlace), Sketch::Add(mask.borders), Sketch::Add(mask.cuts), Sketch::Add(mask.outside);
  }
}

int Batches::Draw(Target& target, Atlas& atlas) {
  if (batches.empty()) return 0;
  // Use closes a batch only when another follows, so the last one is closed here.
  batches.back().end = indices.size();
  if (Sketch::Runs()) {
    AddToSketch();
    return 0;
  }
  atlas.Finish();
  target.Use();
  glDisable(GL_CULL_FACE);
  // Pictures are tested against the depth of models when asked, but leave no depth themselves;
  // among each other their order decides.
  glDepthMask(GL_FALSE);
  if (behindModels)
    glEnable(GL_DEPTH_TEST);
  else
    glDisable(GL_DEPTH_TEST);
  glEnable(GL_BLEND);
  // The source is not multiplied by its alpha again, as its colours already contain it.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glEnable(GL_SCISSOR_TEST);
  glBindVertexArray(array);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * 4), indices.data(), GL_STREAM_DRAW);

  int calls = 0;
  for (const Batch& batch : batches) {
    const Clip& clip = batch.state.clip;
    // Nothing could be seen of these, and glScissor refuses negative sizes.
    if (batch.end == batch.first || clip.right <= clip.left || clip.top <= clip.bottom) continue;
    const Program& program = ProgramFor(batch.state);
    glUseProgram(program.id);
    glUniformMatrix4fv(program.camera, 1, GL_FALSE, camera.m);
    // Plain programs have no uniform called masks, so its location is -1. This has to precede the
    // binding of unit 0, since it may add to the atlas and leaves another unit active.
    if (program.masks >= 0) SetSpecials(program, batch.state, atlas);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D_ARRAY, batch.state.texture->Id());
    glScissor(clip.left, clip.bottom, clip.right - clip.left, clip.top - clip.bottom);
    // With an index buffer bound, the last argument is an offset in bytes: a batch that starts at
    // index 6 starts at byte 24.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.end - batch.first), GL_UNSIGNED_INT, reinterpret_cast<const void*>(batch.first * 4));
    calls++;
  }
  glDisable(GL_SCISSOR_TEST);
  glBindVertexArray(0);
  return calls;
}

}   // namespace gpu
