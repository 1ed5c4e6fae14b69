/*
 * Shows a picture with a pooled frame, and a panel that pops up at a point until the next pointer
 * press. UpdateFrame takes a template and returns the previous copy to the pool before spawning
 * another.
 */
#include "game/social/profiles/profile_views.h"

#include "engine/device/input.h"
#include "engine/time/tween.h"
#include "game/core/pools/g_pool_manager.h"

DESCRIBE(MainProfileManager, FIELDS(imgAvatar, transFrame))
DESCRIBE(SSViewProfile, FIELDS(Panel, durationAnim) OPERATIONS(Hide))

void MainProfileManager::UpdateUI(const Shared<Sprite>& avatar, const Ref<Node>& frame) {
  UpdateAvatar(avatar);
  UpdateFrame(frame);
}
void MainProfileManager::UpdateFrame(const Ref<Node>& frame) {
  if (frameObj) GPoolManager::I()->Despawn(std::exchange(frameObj, nullptr));
  frameObj = GPoolManager::I()->Spawn(frame, transFrame);
  frameObj->SetLocalScale({1, 1, 1});
}

void SSViewProfile::Show(const std::string& id, Vec3 position) {
  ID = id;
  // Only x and y follow the caller; the panel keeps its own depth.
  Panel->SetPosition({position.x, position.y, Panel->Position().z});
  Panel->SetActive(true);
  // A tween left from an earlier Show would go on scaling the same panel.
  tween::Of(Panel).Kill();
  Panel->SetLocalScale({0.8f, 0.8f, 0.8f});
  tween::Scale(Panel, 1, durationAnim);
}
void SSViewProfile::OnUpdate() {
  if (Input::PointerWentDown()) Hide();
}
