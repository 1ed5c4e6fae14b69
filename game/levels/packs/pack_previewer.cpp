/*
 * Shows the eight objects of a pack turning in front of a camera of their own. OnEnter switches
 * the camera on, borrows the objects from the shared pool and hangs one in each slot; OnUpdate_
 * turns the slots, not the objects. OnExit must follow, because it gives back what ShowingObjects
 * holds, with the physics and shadows that were switched off for the preview.
 */
#include "game/levels/packs/pack_previewer.h"

#include "engine/render/camera.h"
#include "engine/render/model_renderer.h"
#include "engine/time/time.h"
#include "game/board/dragable_object.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"

DESCRIBE(PackPreviewer, FIELDS(NewObjectsParent, CameraPreview, ParticlePos, ParticleTemplate, angle))

namespace {

constexpr float kTurnSpeed = 50;   // degrees a second

// Reaches one renderer, also on a hidden node; an object without one is left alone.
void SetShadows(const Ref<Node>& object, bool on) {
  const auto renderer = object->TryGetBelow<ModelRenderer>(Node::Hidden::Included);
  if (!renderer) return;
  renderer->SetCastsShadow(on);
  renderer->SetTakesShadows(on);
}

// On the board it is a body of its own; here its place turns it.
void SetPhysics(const Ref<Node>& object, bool on) {
  if (const auto body = object->TryGet<RigidBody>()) body->SetEnabled(on);
  if (const auto shape = object->TryGet<Collider>()) shape->SetEnabled(on);
}

}   // namespace

void PackPreviewer::OnCreate() { CameraPreview->SetActive(false); }

void PackPreviewer::ShowOn(Shared<RenderTexture> texture) { CameraPreview->Get<Camera>()->SetTexture(std::move(texture)); }

void PackPreviewer::OnEnter(const std::string& packId) {
  CameraPreview->SetActive(true);
  PreviewObjects = LocalModelManager::Instance()->ObjectDataModel->GetObjectsByPackedName(packId);
  for (const Ref<Node>& slot : NewObjectsParent) slot->SetLocalScale(Vec3::All(1));
  SpawnObjects();
  // The objects keep their own scale below the slot, so they appear at 0.9 of their original size.
  for (const Ref<Node>& slot : NewObjectsParent) slot->SetLocalScale(Vec3::All(0.9f));
  for (const Ref<Node>& place : ParticlePos) {
    const Ref<Node> particles = Clone(ParticleTemplate, place);
    particles->SetLocalPosition({});
    particles->SetLocalScale(Vec3::All(1));
    SceneObjectExtensions::SetLayerRecursively(particles, LayerOf("Dragable"));
    particles->SetActive(true);
  }
}

void PackPreviewer::SpawnObjects() {
  // With another number of objects the slots stay empty, while the camera and particles still run.
  if (PreviewObjects.Count() != 8) return;
  for (int i = 0; i < 8; i++) {
    const Shared<ObjectData> record = PreviewObjects[i];
    const Ref<Node> object = GPoolManager::I()->Spawn(ObjectLoader::LoadSceneObjectTemplate(record));
    const Ref<DragableObject> dragable = object->Ensure<DragableObject>();
    // A zero scale marks an object that has not been set up yet. This has to come before the next
    // line, which reads that scale; an object reused from the pool skips it.
    if (dragable->tempOriginScale == Vec3()) dragable->OnFirstSpawn(record->UniqueID());
    object->SetLocalScale(dragable->tempOriginScale);   // the board may have left it at another size
    SetPhysics(object, false);
    dragable->HideOutline();
    dragable->ObjectType = SpecialObject::SpecialObjectType::Normal;
    SetShadows(object, false);
    SceneObjectExtensions::SetLayerRecursively(object, LayerOf("Dragable"));
    object->SetParent(NewObjectsParent.at(static_cast<size_t>(i)), Node::Keep::LocalPlace);
    object->SetLocalPosition({});
    object->SetLocalTurn({});
    ShowingObjects.push_back(object);
  }
}

void PackPreviewer::OnUpdate_() {
  // Scaled by the frame time, so a full turn takes 7.2 seconds at any frame rate. The angle is not
  // reset on entering, so the next preview turns on from where the last one stopped.
  angle += Vec3(0, 1, 0) * Time::Delta() * kTurnSpeed;
  for (const Ref<Node>& slot : NewObjectsParent) slot->SetLocalAngles(angle);
}

void PackPreviewer::OnExit() {
  CameraPreview->SetActive(false);
  for (const Ref<Node>& place : ParticlePos) TranformExtensions::DestroyChildren(place);
  for (const Ref<Node>& slot : NewObjectsParent) slot->SetLocalScale(Vec3::All(1));
  // The exchange empties the list first, so a second OnExit returns nothing twice. Shadows and
  // physics come back on before Despawn, since the pool may hand the object to the board next.
  for (const Ref<Node>& object : std::exchange(ShowingObjects, {})) {
    SetShadows(object, true);
    SetPhysics(object, true);
    GPoolManager::I()->Despawn(object);
  }
}
