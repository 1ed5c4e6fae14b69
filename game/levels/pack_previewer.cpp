/*
 * Keeps the preview camera off from creation and, on entering, looks up the pack's objects;
 * updating and leaving do nothing.
 */
#include "game/levels/pack_previewer.h"

#include "game/levels/local_model_manager.h"

DESCRIBE(PackPreviewer, FIELDS(NewObjectsParent, CameraPreview, ParticlePos, ParticleTemplate))

void PackPreviewer::OnCreate() {
  if (CameraPreview) CameraPreview->SetActive(false);
}

void PackPreviewer::OnEnter(const std::string& packId) {
  PreviewObjects = LocalModelManager::Instance()->ObjectDataModel->GetObjectsByPackedName(packId);
}

void PackPreviewer::OnUpdate_() {}
void PackPreviewer::OnExit() {}
