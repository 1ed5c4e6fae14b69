/*
 * Fades and recolours graphics, sorts canvases, maps world points onto a canvas and counts a
 * number up in a text. ShowByFade and HideByFade set their starting alpha themselves, while
 * DoAnimationFade stops a running animation and goes on from the alpha it finds.
 */
#include "engine/render/camera.h"
#include "engine/time/time.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/core/helpers/action_extension.h"
#include "game/core/helpers/extension_methods.h"

void ExtensionMethods::ShowByFade(Ref<Graphic> graphic, float delay) {
  graphic->SetActive(true);
  graphic->SetAlpha(0);
  tween::Fade(graphic, 1, 0.4f).Delay(delay).Unscaled();
}

void ExtensionMethods::HideByFade(Ref<Graphic> graphic, float delay) {
  graphic->SetAlpha(1);
  // The graphic is switched off only when the fade completes, so it stays active through the delay
  // too.
  tween::Fade(graphic, 0, 0.4f).Delay(delay).Unscaled().OnComplete([graphic] { graphic->SetActive(false); });
}

void ExtensionMethods::DoAnimationFade(Ref<Graphic> graphic, float alpha, float animationDuration, float delay, Ease ease, Action<> callback) {
  if (!graphic) return;
  StopAnimation(graphic);
  tween::Fade(graphic, alpha, animationDuration).Delay(delay).Ease(ease).OnComplete([callback] { ActionExtension::Execute(callback); });
}

void ExtensionMethods::SetAlpha(Ref<Graphic> graphic, float alpha) {
  if (graphic) graphic->SetAlpha(alpha);
}

// Only the new colour's red, green and blue count; the graphic keeps its own alpha.
void ExtensionMethods::SetColorWithOutAlpha(Ref<Graphic> graphic, Colour colour) { graphic->SetColour(colour.WithAlpha(graphic->Alpha())); }

Ref<Canvas> ExtensionMethods::AddCanvasComponent(Ref<Node> node) { return node->Ensure<Canvas>(); }
void ExtensionMethods::RemoveCanvasComponent(Ref<Node> node) { Destroy(node->TryGet<Canvas>()); }

void ExtensionMethods::SetOverrideSorting(Ref<Canvas> canvas, int order) {
  canvas->SetOverrideSorting(true);
  canvas->SetSortingOrder(order);
}

Vec2 ExtensionMethods::WorldToCanvasPosition(Vec3 position, Ref<Node> canvasRect, Ref<Camera> camera) {
  // The viewport runs from 0 to 1, so taking off the pivot measures from it. With pivot 0.5 and
  // width 1000, a point at 0.75 lands at 250.
  return (camera->WorldToViewport(position).XY() - canvasRect->Anchors().pivot) * canvasRect->Size();
}

float ExtensionMethods::PixelsPerUnit(Ref<Camera> camera) { return camera->PixelsPerUnit(0); }

RoutineHandle ExtensionMethods::DoAnimationIncreaseTextValue(Ref<Text> text, int startValue, int endValue, float duration) {
  return text->StartRoutine([=]() -> Routine {
    int shown = startValue;
    for (float passed = 0; passed < duration; passed += Time::UnscaledDelta()) {
      const int value = static_cast<int>(static_cast<float>(startValue) + passed / duration * static_cast<float>(endValue - startValue));
      // The text is written only when the whole number changes. From 100 to 200, half the duration
      // shows 150.
      if (value != shown) text->SetText(shown = value);
      co_await NextFrame();
    }
    // The loop ends before the full duration is worked out, so the exact end is set here. A
    // duration of 0 comes straight here, without the division.
    text->SetText(endValue);
  });
}
