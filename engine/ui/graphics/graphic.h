#pragma once

#include "engine/scene/component.h"

class Canvas;
class GraphicEffect;
class Material;
namespace gpu {
class Painter;
struct Paint;
}   // namespace gpu

// Something visible in the rectangle of its node: an image, a text, an icon. Its node's place among its siblings is also the order
// of drawing, children lie over their parent.
// The topmost graphic that takes touches gets the touch, also when it is transparent or draws nothing.
class Graphic : public Component {
  COMPONENT(Graphic, Component)

 public:
  ::Colour Colour() const { return colour; }   // multiplies what is drawn
  void SetColour(::Colour next) { colour = next; }
  float Alpha() const { return colour.a; }
  void SetAlpha(float alpha) { colour.a = alpha; }
  bool TakesTouches() const { return takesTouches; }
  void SetTakesTouches(bool on) { takesTouches = on; }

  float Grey() const { return grey; }
  void SetGrey(float amount) { grey = amount; }   // at 1 no colour is left
  float Shine() const { return shine; }
  void SetShine(float place) { shine = place; }   // a band of light that crosses from 0 to 1; at both ends it is out of sight

  const Shared<::Material>& Material() const { return material; }
  void SetMaterial(Shared<::Material> next) { material = std::move(next); }   // adds to the above; all who have it change with it

  Ref<Canvas> GetCanvas() const;   // the nearest one above

  // ---- for the engine and for graphics of other kinds
  ::Colour Tint() const { return tint; }
  void SetTint(::Colour next) { tint = next; }           // a control's own, beside the colour that others set
  void Show(gpu::Painter& painter, float alpha) const;   // with its effects; the matrix is the node's
  virtual void Draw(gpu::Painter& painter, const gpu::Paint& paint) const;
  void DrawInside(const GraphicEffect& effect, gpu::Painter& painter, const gpu::Paint& paint) const;
  float ReachInside(const GraphicEffect& effect) const;   // how far that goes beyond the graphic's shape
  void AddEffect(Ref<GraphicEffect> effect);

 protected:
  // For fields that the graphic's size depends on: layouts learn of the change.
  template <class T>
  void SetSizing(T& field, std::type_identity_t<T> next) {
    if (field == next) return;
    field = std::move(next);
    if (GetNode()) GetNode()->MarkChange();
  }

  ::Colour colour;
  bool takesTouches = true;
  float grey = 0, shine = -1;
  Shared<::Material> material;

 private:
  void DrawWith(size_t number, gpu::Painter& painter, const gpu::Paint& paint) const;   // with the `number` innermost effects
  size_t CountInside(const GraphicEffect& effect) const;                                // how many lie inside it

  ::Colour tint;
  std::vector<Ref<GraphicEffect>> effects;   // inner ones first
};
