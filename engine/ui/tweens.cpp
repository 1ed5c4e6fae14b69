/*
 * Makes tweens for interface components by tying a getter and a setter to tween::Value, and
 * registers the animated properties "colour", "alpha" and "fill". FadeIn and FadeOut both go
 * through FadeWhole, which works on a CanvasGroup that it adds to the node if needed.
 */
#include "engine/ui/tweens.h"

#include "engine/time/animator.h"

namespace {

// The tween ends with its component, so the plain pointer is good whenever one of the two functions runs.
template <class T, class V>
TweenMaker Change(const Ref<T>& component, V (T::*get)() const, void (T::*set)(V), V to, float seconds) {
  T* const c = component.Get();
  return tween::Value(
      c, [c, get] { return (c->*get)(); }, [c, set](V value) { (c->*set)(value); }, to, seconds);
}

template <class T, class F>
void Each(Node& node, F&& change) {
  // A node without such a component is left alone.
  if (const Ref<T> found = node.TryGet<T>()) change(*found);
}

// The comma expression makes all three registrations during static initialisation; `known` itself
// is only there to start them.
const bool known =
    (AnimatedProperty("colour", [](Node& node, Vec4 v) { Each<Graphic>(node, [&](Graphic& g) {
                                                           g.SetColour({v.x, v.y, v.z, v.w});
                                                         }); }),
     AnimatedProperty("alpha",
                      [](Node& node, Vec4 v) {
                        // The group comes first: if the node has one, its own graphic keeps its
                        // alpha. Single numbers arrive in v.x.
                        if (const Ref<CanvasGroup> group = node.TryGet<CanvasGroup>()) return group->SetAlpha(v.x);
                        Each<Graphic>(node, [&](Graphic& g) { g.SetAlpha(v.x); });
                      }),
     AnimatedProperty("fill", [](Node& node, Vec4 v) { Each<Image>(node, [&](Image& i) { i.SetFillAmount(v.x); }); }), true);

}   // namespace

namespace tween {

TweenMaker Fade(Ref<Graphic> graphic, float alpha, float seconds) { return Change(graphic, &Graphic::Alpha, &Graphic::SetAlpha, alpha, seconds); }
TweenMaker Fade(Ref<CanvasGroup> group, float alpha, float seconds) {
  return Change(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, seconds);
}
static TweenMaker FadeWhole(const Ref<Node>& node, bool comes, float seconds) {
  const Ref<CanvasGroup> whole = node->Ensure<CanvasGroup>();
  // An earlier fade of this group must end first, or both would write the same alpha.
  Of(whole).Kill();
  whole->SetBlocksTouches(comes);
  // `comes` is also the alpha to reach: true becomes 1, false 0.
  return Fade(whole, comes, seconds).Unscaled();
}
TweenMaker FadeIn(const Ref<Node>& node, bool fromNothing, float seconds) {
  // Otherwise the fade starts from the present alpha, so a FadeOut stopped at 0.4 turns back from
  // there.
  if (fromNothing) node->Ensure<CanvasGroup>()->SetAlpha(0);
  return FadeWhole(node, true, seconds);
}
TweenMaker FadeOut(const Ref<Node>& node, float seconds) { return FadeWhole(node, false, seconds); }
TweenMaker Colour(Ref<Graphic> graphic, ::Colour to, float seconds) { return Change(graphic, &Graphic::Colour, &Graphic::SetColour, to, seconds); }
TweenMaker Fill(Ref<Image> image, float amount, float seconds) { return Change(image, &Image::FillAmount, &Image::SetFillAmount, amount, seconds); }

}   // namespace tween
