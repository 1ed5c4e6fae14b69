/*
 * Draws a graphic with the effects on its node wrapped around it. Show mixes the paint and hands
 * it to the outermost running effect; that one draws its own part and calls DrawInside, which goes
 * on to the next one inward until the bare Draw is reached. Effects enter the list by themselves
 * when they are created. Between these steps the painter's matrix is the node's, so an effect that
 * moves it must put it back.
 */
#include "engine/ui/graphics/graphic.h"

#include "engine/render/gpu/painter.h"
#include "engine/render/material.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/gradient.h"
#include "engine/ui/graphics/hole.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/outline.h"
#include "engine/ui/graphics/shadow.h"

DESCRIBE(Graphic, FIELDS(colour, takesTouches, grey, shine, material) INTERFACE)
DESCRIBE(GraphicEffect, INTERFACE)
DESCRIBE(Shadow, FIELDS(colour, distance))
DESCRIBE(Outline, FIELDS(colour, width))
DESCRIBE(Hole, FIELDS(shape))
DESCRIBE(Gradient, FIELDS(top, bottom))

Ref<Canvas> Graphic::GetCanvas() const { return GetNode()->TryGetAbove<Canvas>(); }

void Graphic::Show(gpu::Painter& painter, float alpha) const {
  gpu::Paint paint;
  paint.colour = colour * tint;
  paint.colour.a *= alpha;
  paint.grey = grey;
  paint.shine = shine;
  if (material) {
    paint.colour = paint.colour * material->Colour("_Color");
    paint.grey = std::max(grey, Clamp01(material->Number("_EffectAmount")));
  }
  if (paint.colour.a <= 0) return;
  DrawWith(effects.size(), painter, paint);
}

// Effects that are switched off are passed over here, so they need not leave the list.
void Graphic::DrawWith(size_t number, gpu::Painter& painter, const gpu::Paint& paint) const {
  while (number-- > 0)
    if (const Ref<GraphicEffect>& effect = effects[number]; effect && effect->IsRunning()) return effect->Draw(*this, painter, paint);
  Draw(painter, paint);
}

size_t Graphic::CountInside(const GraphicEffect& effect) const {
  const auto found = std::find_if(effects.begin(), effects.end(), [&](const Ref<GraphicEffect>& e) { return e.TryGet() == &effect; });
  return static_cast<size_t>(found - effects.begin());
}

void Graphic::DrawInside(const GraphicEffect& effect, gpu::Painter& painter, const gpu::Paint& paint) const {
  DrawWith(CountInside(effect), painter, paint);
}

float Graphic::ReachInside(const GraphicEffect& effect) const {
  float reach = 0;
  for (size_t i = CountInside(effect); i-- > 0;)
    if (effects[i] && effects[i]->IsRunning()) reach += effects[i]->Reach();
  return reach;
}

void Graphic::Draw(gpu::Painter&, const gpu::Paint&) const {}

void Graphic::AddEffect(Ref<GraphicEffect> effect) {
  // Dead ones go first, because the comparison below reads the layer of those left. The new one
  // stands before the first of a higher layer, so among equals the later comes further out.
  std::erase_if(effects, [](const Ref<GraphicEffect>& e) { return !e; });
  const auto behind = [&](const Ref<GraphicEffect>& e) { return e->GetLayer() > effect->GetLayer(); };
  effects.insert(std::find_if(effects.begin(), effects.end(), behind), effect);
}

void GraphicEffect::OnCreate() { Get<Graphic>()->AddEffect(this); }
void GraphicEffect::Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const { graphic.DrawInside(*this, painter, paint); }

namespace {

// The graphic's own shape in one colour, moved by some units.
void DrawShape(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint, Colour colour, Vec2 by) {
  gpu::Paint flat;
  flat.colour = colour.WithAlpha(colour.a * paint.colour.a);
  flat.flat = 1;
  const Mat4& world = graphic.GetNode()->World();
  // The shift stands to the right of the node's matrix, so it is in the node's own units and turns
  // and scales with it.
  painter.SetMatrix(world * Mat4::Place(by, {}, {1, 1, 1}));
  graphic.Draw(painter, flat);
  painter.SetMatrix(world);
}

}   // namespace

// With the default distance of 0, -6 and an outline of 5 inside, the shape is drawn at 0, -11,
// which leaves 6 units of shadow below the line.
void Shadow::Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const {
  // Below an outline the bare shape lies as much further off: drawn with its outline, a see-through shadow would be blotched.
  DrawShape(graphic, painter, paint, colour, distance + distance.Normalized() * graphic.ReachInside(*this));
  graphic.DrawInside(*this, painter, paint);
}

void Outline::Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const {
  EachPlace(width, [&](Vec2 by) { DrawShape(graphic, painter, paint, colour, by); });
  graphic.DrawInside(*this, painter, paint);
}

void Hole::Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const {
  const bool open = shape && shape->IsRunning() && shape->ShownSprite() && shape->GetNode()->Size() != Vec2();
  if (!open) return graphic.DrawInside(*this, painter, paint);
  shape->SetTint(::Colour(1, 1, 1, 0));   // it only lends its outline
  gpu::ImageShape look;
  look.mode = gpu::ImageShape::Mode::Sliced;
  look.borderScale = shape->BorderScale();
  // The mask lies where the shape's node is, the graphic where its own node is, hence the two
  // matrices.
  painter.SetMatrix(shape->GetNode()->World());
  painter.PushMask(shape->ShownSprite()->Picture(), shape->GetNode()->Rect(), look, gpu::Painter::MaskKind::Outside);
  painter.SetMatrix(graphic.GetNode()->World());
  graphic.DrawInside(*this, painter, paint);
  painter.PopMask();
}

void Gradient::Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const {
  static const auto effect = std::make_shared<const gpu::Effect>("gradient", "return colour * mix(numbers[1], numbers[0], place.y);");
  if (!use) use = std::make_shared<gpu::EffectUse>();
  use->effect = effect;
  // Multiplied by alpha before the mixing, so that a clear end doesn't stain the middle: halfway
  // from opaque white to clear black is 0.5 in all four parts, which is white at half strength,
  // not grey.
  const auto part = [](::Colour c) { return Vec4{c.r * c.a, c.g * c.a, c.b * c.a, c.a}; };
  use->numbers[0] = part(top), use->numbers[1] = part(bottom);
  painter.SetEffect(use.get());
  graphic.DrawInside(*this, painter, paint);
  painter.SetEffect(nullptr);
}
