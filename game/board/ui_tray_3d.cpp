/*
 * Shows the tray's content by cloning the held objects into the layout that fits
 * ExtraBoxActivated, so the real ones stay untouched. Release destroys the clones and then its own
 * node.
 */
#include "game/board/ui_tray_3d.h"

#include "game/board/box_manager.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"

DESCRIBE(UITray3D, FIELDS(trays))

void UITray3D::UpdateUI(const ValueMap& data) {
  BaseRenderObject::UpdateUI(data);
  Log::Info("UITray3D - UpdateUI");
  const auto board = GameLogicController::I();
  for (const Ref<BoxManager>& tray : trays) tray->SetActive(false);
  const Ref<BoxManager> tray = trays.at(board->ExtraBoxActivated);
  tray->SetActive(true);
  for (size_t i = 0; i < board->HoldObjects().size(); i++) {
    const Ref<DragableObject>& held = board->HoldObjects()[i];
    const Ref<DragableObject> copy = Clone(held, GetNode());
    copy->tempOriginScale = held->tempOriginScale;
    copy->originScale = held->originScale;
    copy->originRot = held->originRot;
    copy->SetPosition(tray->GetPosition(static_cast<int>(i)) + Vec3(0, 0.2f, 0.1f));
    copy->HideOutline();
    // The clones come from the board, so they are moved to this node's layer to be drawn with it.
    SetLayerRecursively(copy->GetNode(), GetNode()->Layer());
    dragableObjects.push_back(copy);
  }
}

void UITray3D::Release() {
  BaseRenderObject::Release();
  // The list is emptied before the clones are destroyed.
  for (const Ref<DragableObject>& copy : std::exchange(dragableObjects, {})) Destroy(copy->GetNode());
  Destroy(GetNode());
}
