/*
 * Moves the booster bar to the canvas height of a point in the world, each time OnUpdateUI is
 * called.
 */
#include "game/board/buttons/button_booster_reposition.h"

#include "game/core/helpers/extension_methods.h"
#include "game/flow/game_manager.h"

DESCRIBE(ButtonBoosterReposition, FIELDS(RectBooster, ParentTransform, WorldTransformBooster) OPERATIONS(OnUpdateUI))

void ButtonBoosterReposition::OnUpdateUI() {
  // Starts from the present place, so x and z stay and only the height is replaced.
  Vec3 place = RectBooster->LocalPosition();
  place.y = WorldToCanvasPosition(ParentTransform, GameManager::I()->CameraMain, WorldTransformBooster->Position()).y;
  RectBooster->SetLocalPosition(place);
}

Vec2 ButtonBoosterReposition::WorldToCanvasPosition(const Ref<Node>& canvas, const Ref<Camera>& camera, Vec3 point) {
  return ExtensionMethods::WorldToCanvasPosition(point, canvas, camera);
}
