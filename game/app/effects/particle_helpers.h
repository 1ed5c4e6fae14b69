#pragma once

#include "engine/render/particles.h"
#include "engine/ui/pointer_events.h"

// Plays an effect while this object shows.
class UIParicleManager : public Component {
  COMPONENT(UIParicleManager, Component)

 protected:
  void OnEnable() override {
    if (_particle) _particle->Play();
  }
  void OnDisable() override {
    if (_particle) _particle->Stop();
  }

 private:
  Ref<Particles> _particle;
};

// Lets events of templates play an effect from its start.
class PortableParticlePlayer : public Component {
  COMPONENT(PortableParticlePlayer, Component)

 public:
  void PlayParticle();

 private:
  Ref<Particles> particleSystem;
};

ENUM(DragTarget, Self, Parent, Custom)

// Moves an effect with the finger.
class UIElementParticlesDragger : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
  COMPONENT(UIElementParticlesDragger, Component)

 public:
  void OnBeginDrag(const PointerEvent&) override {}
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override {}

 private:
  DragTarget m_Target = DragTarget::Self;
  Ref<Node> m_CustomTarget;
  bool m_UseCanvasScale = false;
};
