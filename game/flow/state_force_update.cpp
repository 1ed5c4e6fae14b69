/*
 * Shapes the popup by the remote setting: 1 allows "Later", 2 leaves only the download. The layout
 * is set before the base class enters, so the popup comes in with its final shape.
 */
#include "game/flow/state_force_update.h"

#include "game/app/force_update_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"

DESCRIBE(StateForceUpdate, FIELDS(board, btnDownload, btnLater, fullSize, notFullSize, btnDownloadPos) OPERATIONS(OnClickDownload, OnClickLater))

void StateForceUpdate::OnEnter(bool isAnim) {
  const int kind = FirebaseRemoteConfigMgr::ForceUpdate;
  constexpr int kOptional = 1, kMandatory = 2;
  // Other values leave everything as the scene has it.
  if (kind == kOptional || kind == kMandatory) {
    btnLater->SetActive(kind == kOptional);
    board->SetSize(kind == kOptional ? fullSize : notFullSize);
    // Needs two positions, the one with "Later" first.
    btnDownload->SetAnchoredPosition(btnDownloadPos.at(kind == kOptional ? 0 : 1));
  }
  GameState::OnEnter(isAnim);
}

void StateForceUpdate::OnClickDownload() { ForceUpdateManager::ForceUpdate(); }
void StateForceUpdate::OnClickLater() { Close(); }
