#pragma once

#include "engine/time/routine.h"
#include "engine/ui/graphics/graphic_effect.h"

namespace gpu {
struct EffectUse;
}

// A band of light that crosses its graphic: where it stands, how wide, how soft, how bright and at which angle.
class ShinyEffectForUGUICustom : public GraphicEffect {
  COMPONENT(ShinyEffectForUGUICustom, GraphicEffect)

 public:
  enum class UpdateMode { Normal, UnscaledTime };

  float location() const { return m_Location; }   // 0 to 1: from one end to the other
  void SetLocation(float value) { m_Location = std::clamp(value, 0.0f, 1.0f); }
  void SetWidth(float value) { m_Width = std::clamp(value, 0.0f, 1.0f); }
  void SetSoftness(float value) { m_Softness = std::clamp(value, 0.01f, 1.0f); }
  void SetBrightness(float value) { m_Brightness = std::clamp(value, 0.0f, 1.0f); }
  void SetHighlight(float value) { m_Highlight = std::clamp(value, 0.0f, 1.0f); }   // 1: in the graphic's own colours
  void SetRotation(float degrees) { m_Rotation = degrees; }

  void Play(float duration = 1, UpdateMode updateMode = UpdateMode::Normal);
  Vec2 Direction(Vec2 size) const;   // across the graphic
  void Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const override;

 private:
  Routine Cross(float duration, bool isUnscaled);

  float m_Location = 0, m_Width = 0.25f, m_Softness = 1, m_Brightness = 1, m_Rotation = 0, m_Highlight = 1;
  RoutineHandle playing;
  mutable std::shared_ptr<gpu::EffectUse> use;   // the painter reads it until the frame is drawn
};

// Lets a band of light cross its parent every three seconds.
class GemButtonEffect : public Component {
  COMPONENT(GemButtonEffect, Component)

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnUpdate() override;
  void OnDisable() override;
  void OnDestroy() override;

 private:
  Ref<ShinyEffectForUGUICustom> shine;
  float clock = 0;
};
