/*
 * Retries the device store on a click or when focus returns, and loads scene 0 once it is
 * reachable.
 */
#include "game/player/store_notice.h"

#include "engine/device/store.h"
#include "engine/scene/scene.h"

DESCRIBE(StoreNotice, OPERATIONS(OnTryAgainClicked))

void StoreNotice::OnTryAgainClicked() {
  Store::Close();
  if (Store::IsReachable()) Scene::Load(0);
}

void StoreNotice::OnFocus(bool on) {
  if (on) OnTryAgainClicked();
}
