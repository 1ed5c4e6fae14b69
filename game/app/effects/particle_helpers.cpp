/*
 * Starts and stops particle effects, and moves nodes along with a drag.
 */
#include "game/app/effects/particle_helpers.h"

#include "engine/ui/canvas.h"

DESCRIBE(UIParicleManager, FIELDS(_particle))
DESCRIBE(PortableParticlePlayer, FIELDS(particleSystem) OPERATIONS(PlayParticle))
DESCRIBE(UIElementParticlesDragger, FIELDS(m_Target, m_CustomTarget, m_UseCanvasScale) INTERFACE)

void PortableParticlePlayer::PlayParticle() {
  if (!particleSystem) return;
  // Stop alone may leave living particles on screen; Clear removes them, so Play begins with an
  // empty effect.
  particleSystem->Stop();
  particleSystem->Clear();
  particleSystem->Play();
}

void UIElementParticlesDragger::OnDrag(const PointerEvent& event) {
  const Ref<Node> own = GetNode();
  // Subtracting the converted origin leaves only the direction and length of the drag in own's
  // local space, without own's position.
  const Vec3 finger(event.delta.x, event.delta.y), move = own->ToLocal(finger) - own->ToLocal({});
  const auto shift = [](const Ref<Node>& node, Vec3 by) { node->SetLocalPosition(node->LocalPosition() + Vec3(by.x, by.y)); };
  shift(m_Target == DragTarget::Parent ? own->Parent() : own, move);
  if (m_Target == DragTarget::Custom && m_CustomTarget)
    shift(m_CustomTarget, m_UseCanvasScale ? move * own->TryGetAbove<Canvas>()->RootCanvas()->ScaleFactor() : move);
}
