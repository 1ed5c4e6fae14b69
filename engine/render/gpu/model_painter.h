#pragma once

#include <unordered_map>
#include <vector>

#include "engine/render/gpu/screen.h"
#include "engine/render/model_file.h"

namespace gpu {

// The sun and what the sky and the ground send back. Models look round when the sun stands some 55 degrees beside the viewer, and
// flat when it stands behind him.
struct Light {
  Vec3 toSun = {-0.45f, 1, -0.55f};
  Colour sun = {1, 0.96f, 0.88f};
  float strength = 1;   // 0: no sun, no shadows
  Colour sky = {0.62f, 0.70f, 0.80f}, ground = {0.46f, 0.36f, 0.38f};
  Vec3 up = {0, 1, 0};   // where the sky is: a heap seen from above has it towards the viewer
};

// Light around a model that calls. Widths are pixels.
struct Halo {
  Colour colour;
  float outline = 0;   // solid
  float glow = 0;      // fades out beyond it
};

struct ModelLook {
  Colour tint;         // multiplies; alpha below 1 lets the rest shine through
  float grey = 0;      // at 1 no colour is left
  float gloss = 1;     // times the model's own
  bool casts = true;   // a shadow
  bool takes = true;   // the shadows of others
  Halo halo;
};

// Draws many models: two draw calls for each kind, one for its shadows and one for itself. In each frame Begin, Add for every
// model, CastShadows, Draw, DrawShadowsOn for the grounds, so that hidden ground costs nothing, DrawHalos and DrawOver.
class ModelPainter {
 public:
  explicit ModelPainter(const ModelFile& file);
  ~ModelPainter();
  ModelPainter(const ModelPainter&) = delete;
  ModelPainter& operator=(const ModelPainter&) = delete;

  // Forgets the models of the last frame. Coarse ones have half the triangles and harder shadows, which follow
  // a frame late, and take little more than half of the time.
  void Begin(const Light& light, bool isCoarse = false);
  void Add(const ModelFile::Model& model, const Mat4& place, const ModelLook& look = {});

  // Prepares the shadows that Draw and DrawShadowsOn need. Once, before them. (model_shadows.cpp has all about shadows.)
  void CastShadows();
  // For a camera that looks down on a heap: things shade what lies close below them. After CastShadows. `up` points to the viewer, the
  // floor lies at `floor` along it.
  void MeasureHeap(const Mat4& camera, float aspect, Vec3 up, float floor);
  void Draw(Target& target, const Mat4& camera);
  void DrawHalos(Target& target, const Mat4& camera);   // needs only the depth of what Draw has drawn
  void DrawOver(Target& target, const Mat4& camera);    // models that let the rest shine through
  // Darkens a rectangle that lies flat in its own space, `size` wide and deep around the middle, where models keep the sun away.
  void DrawShadowsOn(Target& target, const Mat4& camera, const Mat4& place, Vec2 size, Colour shadow = Colour::Hex(0x3B2046, 0.3f));

  int DrawCalls() const { return drawCalls; }   // since Begin

 private:
  struct Instance {   // as the shaders read it
    Vec4 rows[3];
    Vec4 tint, look;   // look: grey, gloss, takes shadows, takes those of a heap
  };
  struct Mesh {
    unsigned array = 0, shadowArray = 0, buffers[4] = {0, 0, 0, 0};
    int indices = 0, shadowIndices = 0, coarseIndices = 0;   // the coarse ones follow the others in their buffer, once they are needed
    const ModelFile::Shape* shape = nullptr;
  };
  struct Kind {
    Mesh* mesh = nullptr;
    std::vector<Instance> solid, faded, casting;
    Vec4 paints[ModelFile::kMaxPaints];
    size_t first = 0;   // in the instance buffer
    float depth = 0;
  };
  struct Haloed {
    Kind* kind;
    Instance instance;
    Halo halo;
  };
  Mesh& MeshOf(const ModelFile::Model& model);
  void Upload(const std::vector<Instance>& instances);
  void PointTo(size_t first) const;   // instance attributes of the bound array
  void UseModelProgram(const Target& target, const Mat4& camera) const;
  static void AddCoarse(Mesh& mesh);
  void DrawKind(const Kind& kind, size_t first, size_t count);
  // model_shadows.cpp
  void MakeShadowMap();
  void DrawCasting();
  void UseHeap(unsigned program, const Target& target) const;
  bool Scissor(const Target& target, const Mat4& camera, const Mat4& ground) const;   // to where shadows may fall

  const ModelFile& file;
  std::unordered_map<uint32_t, Mesh> meshes;   // by shape
  std::unordered_map<const ModelFile::Model*, Kind> kinds;
  std::vector<Haloed> halos;
  std::vector<Instance> upload;
  Light light;
  Vec3 low, high;          // of all that casts shadows
  Mat4 toShadow;           // from the world to the shadow map, 0 to 1
  float shadowWidth = 1;   // of the shadow map, in the world
  bool hasHeap = false;
  bool isCoarse = false;
  bool isShadowsTurn = false, keepsShadows = false, keepsHeap = false;   // coarse frames renew only one of the two maps, in turns
  Vec4 level;                                                            // what a height is in it: along xyz, from w
  int heapColumns = 0;                                                   // of its map
  unsigned heapMaps[2] = {0, 0}, heapFrames[2] = {0, 0};
  unsigned programs[8] = {};   // by ModelProgram
  unsigned instances = 0, shadowMap = 0, shadowFrame = 0, ground = 0, groundBuffer = 0;
  int drawCalls = 0;
};

}   // namespace gpu
