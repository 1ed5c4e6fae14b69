/*
 * Draws a band of light over a graphic and moves it across. Draw passes the band's settings to a
 * shader through one EffectUse, while Play and GemButtonEffect move the band by changing its
 * location between 0 and 1. Play does so once, with a routine; GemButtonEffect adds a band to its
 * parent node and drives it from its own clock while it is enabled.
 */
#include "game/meta/weekly_challenge/effects/shiny_effect_for_ugui_custom.h"

#include "engine/render/gpu/painter.h"
#include "engine/time/time.h"
#include "engine/ui/graphics/graphic.h"

DESCRIBE(ShinyEffectForUGUICustom, FIELDS(m_Location, m_Width, m_Softness, m_Brightness, m_Rotation, m_Highlight))
DESCRIBE(GemButtonEffect, INTERFACE)

Vec2 ShinyEffectForUGUICustom::Direction(Vec2 size) const {
  const float angle = m_Rotation * std::numbers::pi_v<float> / 180;
  // The x part is scaled by height over width, so the angle takes the graphic's shape into
  // account. At 45 degrees on a 200 by 100 graphic, 0.707 becomes 0.354 before the length is made
  // 1.
  const Vec2 across{std::cos(angle) * size.y / size.x, std::sin(angle)};
  return across.Length() < 0.00001f ? Vec2() : across.Normalized();
}

void ShinyEffectForUGUICustom::Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const {
  // At both ends of its way the band is out of sight.
  static const auto effect = std::make_shared<const gpu::Effect>("shiny band", R"(
    float at = clamp(dot(place - 0.5, numbers[0].xy) + 0.5, 0.0, 1.0);
    float width = max(numbers[0].w, 0.001);
    float middle = mix(-width, 1.0 + width, numbers[0].z);
    float light = smoothstep(0.0, numbers[1].x, 1.0 - abs(at - middle) / width) * numbers[1].y;
    return vec4(colour.rgb + light * mix(vec3(colour.a) * 0.6, colour.rgb, numbers[1].z), colour.a);)");
  if (!use) use = std::make_shared<gpu::EffectUse>();
  use->effect = effect;
  const Vec2 across = Direction(graphic.GetNode()->Size());
  use->numbers[0] = {across.y, across.x, m_Location, m_Width};
  use->numbers[1] = {m_Softness, m_Brightness, m_Highlight, 0};
  painter.SetEffect(use.get());
  graphic.DrawInside(*this, painter, paint);
  painter.SetEffect(nullptr);
}

void ShinyEffectForUGUICustom::Play(float duration, UpdateMode updateMode) {
  // A crossing still under way would set the location too, so it ends before the new one starts.
  playing.Stop();
  playing = StartRoutine(Cross(duration, updateMode == UpdateMode::UnscaledTime));
}
Routine ShinyEffectForUGUICustom::Cross(float duration, bool isUnscaled) {
  for (float t = 0; t < duration; t += isUnscaled ? Time::UnscaledDelta() : Time::Delta()) {
    SetLocation(t / duration);
    co_await NextFrame();
  }
}

void GemButtonEffect::OnCreate() {
  shine = GetNode()->Parent()->Add<ShinyEffectForUGUICustom>();
  shine->SetLocation(0);
  shine->SetWidth(0.346f);
  shine->SetRotation(142);
  shine->SetEnabled(false);
}
void GemButtonEffect::OnEnable() { shine->SetEnabled(true); }
void GemButtonEffect::OnDisable() {
  if (shine) shine->SetEnabled(false);
}
void GemButtonEffect::OnDestroy() { Destroy(Ref<Component>(shine)); }
void GemButtonEffect::OnUpdate() {
  clock += Time::Delta();
  // The band crosses in the first second and then waits at 1, out of sight, until the clock passes
  // 3: at 0.4 it stands at 0.4, at 2 it is still at 1.
  if (clock > 3) clock = 0;
  shine->SetLocation(std::min(clock, 1.0f));
}
