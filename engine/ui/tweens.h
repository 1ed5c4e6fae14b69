#pragma once

#include "engine/time/tween.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"

class ScrollRect;
class Slider;

// Tweens of what the interface shows. Their target is the component, so killing those of a panel's node spares them.
namespace tween {

TweenMaker Fade(Ref<Graphic> graphic, float alpha, float seconds);
TweenMaker Fade(Ref<CanvasGroup> group, float alpha, float seconds);
// A node with all that it holds. While it goes, touches already reach what lies behind it.
TweenMaker FadeIn(const Ref<Node>& node, bool fromNothing, float seconds);
TweenMaker FadeOut(const Ref<Node>& node, float seconds);
TweenMaker Colour(Ref<Graphic> graphic, ::Colour to, float seconds);   // with its alpha
TweenMaker Fill(Ref<Image> image, float amount, float seconds);
TweenMaker Scroll(Ref<ScrollRect> view, Vec2 normalisedPosition, float seconds);
TweenMaker Slide(Ref<Slider> slider, float value, float seconds);

}   // namespace tween
