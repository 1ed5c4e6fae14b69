#include "game/board/box_manager.h"

#include "engine/render/model_renderer.h"
#include "engine/render/particles.h"

DESCRIBE(BoxManager, FIELDS(transformBooster, ListBoxes, onUpdateUI, updateScale, updatePosition))
DESCRIBE(BoxManager7)
DESCRIBE(BoxManager8, FIELDS(effectMeshRenderer, particleExplosion))

void BoxManager::OnCreate() {}
void BoxManager::OnStart() { onUpdateUI.Raise(); }
void BoxManager::UpdateScale() {}

Vec3 BoxManager::GetPosition(int i) const {
  if (i < static_cast<int>(ListBoxes.size())) return ListBoxes[static_cast<size_t>(i)]->Position();
  const Vec3 first = ListBoxes.at(0)->Position();
  return first + (ListBoxes.at(1)->Position() - first) * static_cast<float>(i);
}

void BoxManager7::OnStart() { BoxManager::OnStart(); }
void BoxManager8::OnStart() { BoxManager::OnStart(); }
void BoxManager8::PlayEffect() {}
