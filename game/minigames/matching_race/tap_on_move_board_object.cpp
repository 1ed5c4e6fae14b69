/*
 * Turns a borrowed toy into a piece of the race and gives it back at the end. Init borrows it,
 * evens out its size and places it on the board; GoToTray takes it out of reach of the pointer;
 * ResetProperties removes this component and returns the toy.
 */
#include "game/minigames/matching_race/tap_on_move_board_object.h"

#include "engine/physics/collider.h"
#include "engine/render/model_renderer.h"
#include "game/minigames/framework/borrowed_toy.h"
#include "game/minigames/matching_race/tap_on_move_board_constant.h"

namespace MiniGames::M01MR {

DESCRIBE(TapOnMoveBoardObject)

// Models are baked into a ball two units wide, which counts as one.
float TapOnMoveBoardObject::SizeOfMesh() const {
  const auto model = GetNode()->TryGetBelow<ModelRenderer>(Node::Hidden::Included);
  if (!model) return 1;
  // Starting inside out lets the first corner set both bounds. With no corners the size comes out
  // negative, and Init then leaves the scale alone.
  Vec3 low(1e9f, 1e9f, 1e9f), high = -low;
  for (const Vec3& corner : model->Hull()) {
    low = {std::min(low.x, corner.x), std::min(low.y, corner.y), std::min(low.z, corner.z)};
    high = {std::max(high.x, corner.x), std::max(high.y, corner.y), std::max(high.z, corner.z)};
  }
  const Vec3 size = high - low;
  return std::max({size.x, size.y, size.z}) / 2;
}

void TapOnMoveBoardObject::Init(int objectIndex, Vec3 position, Vec3 localScale, Vec3 originEulerAngles) {
  const int layer = LayerOf("MiniGame");
  toy = GetNode()->Ensure<BorrowedToy>();
  toy->Borrow(layer);
  const float size = SizeOfMesh();
  // A hull 4 units across has size 2 and is halved. Sizes below 1 or above 5 keep the given scale.
  _originScale = localScale * (TapOnMoveBoardConstant::Narrowing() * (size >= 1 && size <= 5 ? 1 / size : 1));
  _originEulerAngles = originEulerAngles;
  Index = objectIndex;
  Column = position.x;
  const Ref<Node>& node = GetNode();
  node->SetLocalPosition(position);
  node->SetLocalScale(GetScale(0.85f));
  node->SetLocalAngles({originEulerAngles.x, 190, originEulerAngles.z});
  WillDestroy = OnTray = false;
}

void TapOnMoveBoardObject::GoToTray(int layer) {
  OnTray = true;
  GetNode()->SetLayerOfAll(layer);
  if (toy->Shape()) toy->Shape()->SetEnabled(false);   // what lies below it on the board stays within reach
}

void TapOnMoveBoardObject::ResetProperties() {
  // DestroyNow ends this component and its fields, so the toy must be held in a local to be given
  // back afterwards.
  const Ref<BorrowedToy> borrowed = toy;
  DestroyNow(Ref<Component>(this));
  borrowed->GiveBack();
}

}   // namespace MiniGames::M01MR
