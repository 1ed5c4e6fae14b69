/*
 * Collects the models of a frame and draws them with OpenGL, one instanced call for each kind. Add
 * sorts them into solid, faded and shadow-casting lists by model, and keeps those with halos in a
 * list of their own. Draw, DrawOver and DrawHalos each join their lists in `upload`, send that to
 * the one instance buffer and point the vertex arrays at the right stretch of it, so each must
 * upload again before it draws. Meshes and kinds outlive the frame; only their lists are emptied.
 * All of it needs a current OpenGL context, the destructor too.
 */
#include "engine/render/gpu/model_painter.h"

#include <epoxy/gl.h>
#include <meshoptimizer.h>

#include <algorithm>
#include <cmath>

#include "engine/render/gpu/model_shaders.h"
#include "engine/render/gpu/sketch.h"

namespace gpu {
namespace {

constexpr float kSoftOnModels = 0.05f;   // world units, for the edges of shadows

// From screen values to amounts of light, which can be added and multiplied: 0.5 becomes about
// 0.22. Alpha is left out.
Vec3 Linear(Colour c) { return {std::pow(c.r, 2.2f), std::pow(c.g, 2.2f), std::pow(c.b, 2.2f)}; }

}   // namespace

// Keeps a reference to the file, and meshes point into its shapes: it must outlive the painter.
ModelPainter::ModelPainter(const ModelFile& file) : file(file) {
  CompileModelPrograms(programs);
  glGenFramebuffers(2, heapFrames);
  glGenBuffers(1, &instances);
  MakeShadowMap();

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

// Uploads a shape once, however many models share it. The map never moves its entries, so a Kind
// can hold on to the pointer.
ModelPainter::Mesh& ModelPainter::MeshOf(const ModelFile::Model& model) {
  const auto [entry, fresh] = meshes.try_emplace(model.shape);
  Mesh& mesh = entry->second;
  if (!fresh) return mesh;
  const ModelFile::Shape& shape = file.ShapeOf(model);
  mesh.shape = &shape;
  mesh.indices = static_cast<int>(shape.indices.size()), mesh.shadowIndices = static_cast<int>(shape.shadowIndices.size());
  glGenBuffers(4, mesh.buffers);
  // Fills buffers `first` and `first + 1` with vertices and indices. The array object remembers
  // its index buffer, which is why it is bound before that.
  const auto fill = [&](unsigned& array, int first, auto vertices, auto indices) {
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, mesh.buffers[first]);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.buffers[first + 1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size_bytes()), indices.data(), GL_STATIC_DRAW);
    // Slots 4 to 8 move on once for each instance instead of each vertex. PointTo says where they
    // read from.
    for (unsigned slot = 4; slot < 9; slot++) glEnableVertexAttribArray(slot), glVertexAttribDivisor(slot, 1);
    glEnableVertexAttribArray(0);
    // Shorts arrive in the shader as -1 to 1. Offset 0 serves both kinds of vertices, so the
    // position has to come first in each.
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

// Puts the simplified triangles behind the full ones. The mesh's array must be bound, since the
// last call writes to whatever index buffer belongs to the bound array.
void ModelPainter::AddCoarse(Mesh& mesh) {
  constexpr float kMostError = 0.05f;   // of the model's size
  std::vector<uint16_t> indices(mesh.shape->indices.begin(), mesh.shape->indices.end());
  std::vector<Vec3> places;
  for (const ModelFile::Vertex& vertex : mesh.shape->vertices) places.push_back(vertex.Position());
  const size_t count = indices.size();
  // The simplifier may need room for as many indices as it was given.
  indices.resize(count * 2);
  // Aims at half the triangles, rounded down to whole ones: 33 indices are 11 triangles, and 33 /
  // 6 * 3 = 15 leaves 5. The limit on the error can stop it earlier, with more of them left.
  const size_t coarse =
      meshopt_simplify(&indices[count], indices.data(), count, &places[0].x, places.size(), sizeof(Vec3), count / 6 * 3, kMostError, 0, nullptr);
  mesh.coarseIndices = static_cast<int>(coarse);
  // Replaces the whole buffer, so the full triangles are sent again along with the coarse ones.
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
  // The wrong way round on purpose: the first model that casts a shadow sets both corners.
  low = Vec3::All(1e9f), high = Vec3::All(-1e9f);
  hasHeap = false;
  drawCalls = 0;
}

// Reads the strength of the light, so Begin must have set it. Models are told apart by address and
// must stay where they are.
void ModelPainter::Add(const ModelFile::Model& model, const Mat4& place, const ModelLook& look) {
  if (look.tint.a <= 0) return;
  const bool hasHalo = look.halo.outline > 0 || look.halo.glow > 0;
  // While a Sketch runs, it gets all that shapes the picture, and the lists stay empty.
  if (Sketch::Runs()) {
    Sketch::Add(&model), Sketch::Add(place), Sketch::Add(look.tint), Sketch::Add(look.grey), Sketch::Add(look.gloss);
    Sketch::Add(look.casts), Sketch::Add(look.takes), Sketch::Add(look.halo.outline > 0);
    if (hasHalo) Sketch::AddHalo(look.halo);
    return;
  }
  const auto [entry, fresh] = kinds.try_emplace(&model);
  Kind& kind = entry->second;
  if (fresh) {
    kind.mesh = &MeshOf(model);
    // Worked out once for each model: later changes to its paints do not show. There may be at
    // most ModelFile::kMaxPaints of them, the size of the array.
    for (size_t i = 0; i < model.paints.size(); i++) {
      const ModelFile::Paint& paint = model.paints[i];
      const Vec3 colour = Linear({paint.r / 255.0f, paint.g / 255.0f, paint.b / 255.0f});
      kind.paints[i] = {colour.x, colour.y, colour.z, paint.gloss / 255.0f};
    }
  }
  const float* m = place.m;
  const Vec3 tint = Linear(look.tint);
  // The matrix lies in columns, with the move in m[12] to m[14]. The shader gets its three upper
  // rows, so each row's w holds one part of the move. In `look`, a model with an outline takes no
  // shadows of a heap.
  const Instance instance = {{{m[0], m[4], m[8], m[12]}, {m[1], m[5], m[9], m[13]}, {m[2], m[6], m[10], m[14]}},
                             {tint.x, tint.y, tint.z, look.tint.a},
                             {look.grey, look.gloss, look.takes && light.strength > 0 ? 1.0f : 0.0f, look.halo.outline > 0 ? 0.0f : 1.0f}};
  (look.tint.a < 1 ? kind.faded : kind.solid).push_back(instance);
  if (hasHalo) halos.push_back({&kind, instance, look.halo});
  // A model of alpha 0.6 is drawn as faded and still casts a shadow; below 0.5 it casts none.
  if (!look.casts || look.tint.a < 0.5f) return;
  kind.casting.push_back(instance);
  // The longest axis makes the sphere large enough for uneven scales: radius 2 scaled by 1, 3 and
  // 1 reaches 6 to each side.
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

// Starts the instance attributes at `first`, so that a draw call counting from 0 finds its own
// kind. The array to change must be bound already.
void ModelPainter::PointTo(size_t first) const {
  glBindBuffer(GL_ARRAY_BUFFER, instances);
  for (unsigned i = 0; i < 5; i++)
    glVertexAttribPointer(4 + i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), reinterpret_cast<const void*>(first * sizeof(Instance) + i * sizeof(Vec4)));
}

void ModelPainter::UseModelProgram(const Target& target, const Mat4& camera) const {
  const unsigned program = programs[kModel + kCoarse * isCoarse];
  glUseProgram(program);
  Set(program, "camera", camera);
  Set(program, "toShadow", toShadow);
  SetDisc(program, kTapsOnModels[isCoarse], kSoftOnModels / shadowWidth);
  const Mat4 back = camera.Inverse();
  // From the middle of the picture towards the near side. One direction serves all pixels, even
  // with perspective.
  const Vec3 toViewer = (back.Point({0, 0, -1}) - back.Point({0, 0, 0})).Normalized();
  Set(program, "toViewer", toViewer);
  Set(program, "toSun", light.toSun);
  // Halfway between sun and viewer: a surface facing this way mirrors the sun into the eye.
  Set(program, "between", (light.toSun + toViewer).Normalized());
  Set(program, "sun", Vec3(light.sun.r, light.sun.g, light.sun.b) * light.strength);
  Set(program, "sky", Vec3(light.sky.r, light.sky.g, light.sky.b));
  Set(program, "earth", Vec3(light.ground.r, light.ground.g, light.ground.b));
  Set(program, "up", light.up);
  UseHeap(program, target);
  glBindTexture(GL_TEXTURE_2D, shadowMap);
  glEnable(GL_DEPTH_TEST);
  // DrawOver comes through here as well, so faded models also write depth, and DrawHalos has to
  // put back what it changes.
  glDepthMask(GL_TRUE);
  glDepthFunc(GL_LEQUAL);
  glEnable(GL_CULL_FACE);
}

// Needs UseModelProgram and Upload first. The array is bound before PointTo and AddCoarse, as both
// change what is bound.
void ModelPainter::DrawKind(const Kind& kind, size_t first, size_t count) {
  if (count == 0) return;
  glBindVertexArray(kind.mesh->array);
  PointTo(first);
  glUniform4fv(At(programs[kModel + kCoarse * isCoarse], "paints"), ModelFile::kMaxPaints, &kind.paints[0].x);
  Mesh& mesh = *kind.mesh;
  if (isCoarse && !mesh.coarseIndices) AddCoarse(mesh);
  // Counted in bytes: after 3000 full indices the coarse ones start at 6000.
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
  // Depth of the model's origin, not divided by w: enough for an order, and nothing else uses it.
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
    // Kinds of 5 and 3 models start at 0 and 5.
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

// Faded models come in the order of the map and of Add, not by depth.
void ModelPainter::DrawOver(Target& target, const Mat4& camera) {
  target.Use();
  upload.clear();
  for (auto& [model, kind] : kinds) {
    kind.first = upload.size();
    upload.insert(upload.end(), kind.faded.begin(), kind.faded.end());
  }
  if (!upload.empty()) {
    Upload(upload);
    UseModelProgram(target, camera);
    glEnable(GL_BLEND);
    // Colours are taken as already multiplied by alpha, so the source counts in full.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (const auto& [model, kind] : kinds) DrawKind(kind, kind.first, kind.faded.size());
  }
  glBindVertexArray(0);
}

// Each pixel gets one colour. The stencil keeps rings off all models that have some, so that models lying together share one outline, and
// off the rings further inside.
void ModelPainter::DrawHalos(Target& target, const Mat4& camera) {
  constexpr int kRings = 7;     // of a glow, at most
  constexpr int kModel = 255;   // in the stencil; rings count from 1
  if (halos.empty()) return;
  target.Use();
  const unsigned program = programs[kHalo];
  glUseProgram(program);
  Set(program, "camera", camera);
  SetEye(program, camera);
  // The picture runs from -1 to 1, so one pixel of 1000 is 0.002 wide.
  glUniform2f(At(program, "pixel"), 2.0f / target.Width(), 2.0f / target.Height());
  glEnable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glDepthMask(GL_FALSE);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glEnable(GL_STENCIL_TEST);
  // Only pixels that pass both the stencil and the depth test leave a mark.
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  upload.clear();
  for (const Haloed& h : halos) upload.push_back(h.instance);
  Upload(upload);
  // Instance i belongs to halo i. Width 0 gives the model itself, and always the full triangles
  // are drawn, in coarse frames too.
  const auto draw = [&](size_t i, float width, float alpha) {
    const Halo& halo = halos[i].halo;
    glBindVertexArray(halos[i].kind->mesh->array);
    PointTo(i);
    glUniform1f(At(program, "width"), width);
    glUniform4f(At(program, "plain"), halo.colour.r * alpha, halo.colour.g * alpha, halo.colour.b * alpha, alpha);
    glDrawElementsInstanced(GL_TRIANGLES, halos[i].kind->mesh->indices, GL_UNSIGNED_SHORT, nullptr, 1);
    drawCalls++;
  };
  for (size_t i = 0; i < halos.size(); i++) {
    // Marks run from 1 to 254 and then start again, since 255 means a model: halo 254 gets mark 1.
    const int mark = static_cast<int>(i % (kModel - 1)) + 1;
    // Before the first halo, and whenever marks start again, old ones are wiped and all models
    // with halos are stamped anew, without touching the colours.
    if (mark == 1) {
      glClear(GL_STENCIL_BUFFER_BIT);
      glStencilFunc(GL_ALWAYS, kModel, 255);
      glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
      for (size_t k = 0; k < halos.size(); k++) draw(k, 0, 0);
      glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    }
    // Passes where the mark is larger than what is stored: mark 3 draws over 0, 1 and 2, but not
    // over its own rings or a 255.
    glStencilFunc(GL_GREATER, mark, 255);
    const Halo& halo = halos[i].halo;
    if (halo.outline > 0) draw(i, halo.outline, halo.colour.a);
    const int rings = std::min(static_cast<int>(std::ceil(halo.glow)), kRings);   // none thinner than a pixel
    // From the inside out, because the first ring to reach a pixel keeps the rest of this halo off
    // it.
    for (int k = 0; k < rings; k++) {
      // Taken at the middle of the ring and squared for a soft end: of 4 rings the first has
      // 0.875, thus 0.61 of the colour's alpha, and the last 0.125, thus 0.0125.
      const float left = 1 - (k + 0.5f) / rings;
      draw(i, halo.outline + halo.glow * (k + 1) / rings, halo.colour.a * 0.8f * left * left);
    }
  }
  // Blending stays on; Draw turns it off for itself.
  glDisable(GL_STENCIL_TEST);
  glEnable(GL_CULL_FACE);
  glDepthMask(GL_TRUE);
}

}   // namespace gpu
