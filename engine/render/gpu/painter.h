#pragma once

#include <span>

#include "engine/render/gpu/batches.h"
#include "engine/render/gpu/text_layout.h"

namespace gpu {

// How pictures, meshes and texts are coloured.
struct Paint {
  Colour colour;                     // multiplies; its alpha fades all
  std::optional<Colour> foot = {};   // another colour at the lower edge, with a smooth way between
  float flat = 0;                    // at 1 the shape of the picture in `colour` alone: shadows, silhouettes
  float grey = 0;                    // at 1 no colour is left
  float light = 0;                   // at 1 it adds its light to what is below
  float shine = -1;                  // where a band of light stands that crosses the picture from 0 to 1; at both ends it is out of sight
};

struct ImageShape {
  enum class Mode { Simple, Sliced, Tiled };
  enum class Fill { Whole, Horizontal, Vertical, Radial };

  Mode mode = Mode::Simple;
  float borderScale = 1;
  Fill fill = Fill::Whole;   // a sliced picture keeps its round end while it grows
  float amount = 1;
  bool reversed = false;   // from the right, from the top, counter-clockwise
  float start = 0;         // radial: degrees clockwise from the top
};

// A corner of a mesh. `picture` runs from the lower left corner (0, 0) to the upper right one (1, 1).
struct MeshPoint {
  Vec3 at;
  Vec2 picture;
  Colour colour;
};

struct Particle {
  Vec3 at;
  float size = 1;
  float turn = 0;   // degrees
  Colour colour;
};

// A change of colour written in GLSL, for one kind of picture or mesh. The text is the body of
//   vec4 Effect(vec4 colour, vec2 place)
// where `colour` is multiplied by its alpha, `place` runs from 0 to 1 over the picture, and there are `uniform vec4 numbers[4]`
// and, for a second picture, `vec4 Second(vec2 place)`.
class Effect {
 public:
  Effect(std::string name, std::string body) : name(std::move(name)), body(std::move(body)) {}

  const std::string name, body;
};

// What an effect is given. Belongs to who draws: copy it to change one picture alone.
struct EffectUse {
  std::shared_ptr<const Effect> effect;
  Vec4 numbers[4];
  PictureRef second;
};

// Draws pictures, texts and meshes in the order of the calls, in as few draw calls as their states allow.
class Painter {
 public:
  explicit Painter(const Fonts& fonts) : fonts(fonts) {}

  // For the interface: places are pixels of the target, y up. `unit` is the size of an interface unit in pixels; what stands
  // still at that scale is drawn pixel by pixel.
  void Begin(Target& target, float unit);
  // For signs, texts and particles in the world, which models hide.
  void Begin(Target& target, const Mat4& camera);
  void End();

  // From where the following calls draw to Begin's space.
  void SetMatrix(const Mat4& matrix);
  const Mat4& Matrix() const { return matrix; }

  // Rectangles are those of the current matrix. Clips intersect.
  void PushClip(Rect rect);
  void PopClip();
  // Shows the following only where `shape` is, or where it isn't: a hole in a dark veil. The two innermost masks are soft, those
  // around them clip to their rectangle.
  enum class MaskKind { Inside, Outside };
  void PushMask(const PictureRef& shape, Rect rect, const ImageShape& look = {}, MaskKind kind = MaskKind::Inside);
  void PopMask();
  // What is drawn in between fades as one picture. Only the interface does, outside of clips and masks: else false, and nothing began.
  [[nodiscard]] bool BeginLayer();
  void EndLayer(float alpha);
  void SetEffect(const EffectUse* effect);   // none: as usual. Must live until End

  void Image(const PictureRef& picture, Rect rect, const Paint& paint = {}, const ImageShape& shape = {});
  void Text(const TextLayout& text, const Paint& paint = {});
  void Mesh(std::span<const MeshPoint> points, std::span<const uint16_t> triangles, const PictureRef& picture, const Paint& paint = {});
  void Particles(std::span<const Particle> particles, const PictureRef& picture, const Paint& paint = {});   // always face the viewer

  void NextFrame();                             // once a frame, outside Begin and End
  int DrawCalls() const { return drawCalls; }   // since NextFrame

 private:
  struct GlyphPlace {   // pixels, from the pen
    int left, top, width, height;
  };
  void Start(Target& target, const Mat4& camera, float unit);
  void Use(const Texture* texture, float shine = -1);
  float PixelsAt(Vec3 place) const;   // how many a unit of Begin's space takes there
  Spot Find(const Picture& picture, Vec2 size);
  Clip ClipOf(Rect rect) const;
  Vec3 Exactly(Vec2 local) const;
  Vec3 Place(Vec2 local) const;   // on whole pixels when all stands still
  void StartAt(Vec2 local);
  void Quad(const Spot& spot, Rect at, Rect part, Rect whole, const Paint& paint);
  void Sliced(const Picture& picture, Rect rect, Rect shown, const Paint& paint, float borderScale);
  void Tiled(const Picture& picture, Rect rect, const Paint& paint);
  void Radial(const Picture& picture, Rect rect, const Paint& paint, const ImageShape& shape);
  void Glyph(const TextLayout::Glyph& glyph, const Paint& paint, bool edge, float from = -1e9f, float to = 1e9f);

  const Fonts& fonts;
  Atlas atlas;
  Batches batches;
  std::unordered_map<Atlas::Key, GlyphPlace, Atlas::Hash> glyphs;

  Target* target = nullptr;
  Mat4 camera, matrix;
  Vec3 right, up;               // of the viewer, in Begin's space
  bool flat = true;             // the interface, not the world
  float unit = 1, detail = 1;   // pixels for a unit: as said at Begin, and right for the current matrix
  float scale = 1;              // of the current matrix
  bool still = false;           // the current matrix neither turns nor swells, so that whole pixels can be met
  Vec3 start, snapped;          // the corner of what is being drawn, before and after it was moved to a whole pixel
  std::vector<Clip> clips;
  std::vector<int> masks;
  const EffectUse* effect = nullptr;
  std::vector<std::unique_ptr<Target>> layers;
  std::vector<Target*> below;   // where the layers that have begun go, the innermost last
  size_t layersInUse = 0;       // since NextFrame
  int drawCalls = 0;
};

}   // namespace gpu
