#include "game/board/dragable_object.h"

#include "engine/render/model_renderer.h"

DESCRIBE(DragableObject)

void DragableObject::OnFirstSpawn(const std::string& uniqueID) {
  UniqueID = uniqueID;
  if (tempOriginScale == Vec3()) tempOriginScale = GetNode()->LocalScale() * 1.1f;
  originScale = tempOriginScale;
  originRot = GetNode()->LocalAngles();
}
void DragableObject::OnFirstSpawn2(bool, bool, bool) {}
void DragableObject::InitStep1(int i) {
  isPrepareToDespawn = willAbduction = false;
  index = i;
  GetNode()->SetActive(false);
}
void DragableObject::InitStep2(Vec3 pos, Vec3 rot, const Ref<Node>&, bool setRotaion) {
  GetNode()->SetActive(true);
  GetNode()->SetPosition(pos);
  if (setRotaion) GetNode()->SetAngles(rot);
}

void DragableObject::OnSelected(bool, bool) {}
void DragableObject::OnDeselected() {}
void DragableObject::OnReveal(bool) {}
void DragableObject::HideOutline() {}
void DragableObject::SetHighlightProfile(bool) {}
void DragableObject::SetHighlighted(bool) {}
void DragableObject::SetOutlineEnabled(bool) {}
void DragableObject::SetOutlineWidth(float) {}
Tween DragableObject::DoAnimationOutline(float, float, float, const Action<>&) { return {}; }
void DragableObject::StartNormalizeSizeEffect(float time, Vec3 startSize) {
  GetNode()->SetLocalScale(startSize);
  tween::Scale(GetNode(), originScale, time);
}
Ref<ModelRenderer> DragableObject::Renderer() {
  return renderer ? renderer : renderer = GetNode()->TryGetBelow<ModelRenderer>(Node::Hidden::Included);
}

void DragableObject::OnDropToTarget(Vec3 targetPos) { GetNode()->SetPosition(targetPos); }
void DragableObject::SetPosition(Vec3 targetPos) { GetNode()->SetPosition(targetPos); }
void DragableObject::_Update() {}
void DragableObject::ResetRotation() {}
float DragableObject::GetScale() { return 1; }

void DragableObject::OnContinue() {}
void DragableObject::OnReturnToBoard() {}
void DragableObject::EnablePhysic() {}
void DragableObject::DisablePhysic() {}
bool DragableObject::IsOut() const { return false; }
bool DragableObject::IsNearWall() const { return false; }
void DragableObject::Relocate() {}

void DragableObject::OnUseForMagnet() {}
void DragableObject::OnUseForUFO(Vec3) {}

void DragableObject::SetLayerRecursively(const Ref<Node>& obj, int newLayer) {
  if (obj) obj->SetLayerOfAll(newLayer);
}
void DragableObject::OnContactEnter(Ref<Collider>) {}
void DragableObject::OnTriggerEnter(Ref<Collider>) {}
