/*
 * Tests a box for three of a kind and manages a toy's time as goods. Init borrows the toy, adds a
 * collider and swaps the material, and ResetState takes these back in reverse before the toy is
 * returned.
 */
#include "game/minigames/goods_sort/shelf_cell.h"

#include "engine/physics/box_collider.h"
#include "engine/render/model_renderer.h"
#include "game/minigames/framework/borrowed_toy.h"
#include "game/minigames/framework/mini_game_services.h"

namespace MiniGames::M02GS {

DESCRIBE(ShelfCell, FIELDS(bottomPos))
DESCRIBE(DragAndDrop)
DESCRIBE(DespawnEffect)

bool ShelfCell::CheckTrippleMatch() const {
  const auto same = [](const Ref<Node>& a, const Ref<Node>& b) {
    const auto first = a->TryGet<DragAndDrop>(), second = b->TryGet<DragAndDrop>();
    return !first || !second || first->id == second->id;
  };
  const auto& [left, middle, right] = itemsInCell;
  // The empty slots are ruled out first, because same looks into both nodes.
  return left && middle && right && same(left, middle) && same(middle, right);
}

int ShelfCell::GetIndexOfItemInCell(const Ref<Node>& item) const {
  return static_cast<int>(std::find(itemsInCell.begin(), itemsInCell.end(), item) - itemsInCell.begin());
}

void DragAndDrop::Init(int kind, const Shared<::Material>& material) {
  id = kind;
  toy = GetNode()->Ensure<BorrowedToy>();
  toy->Borrow(LayerOf("MiniGameTouch"));
  box = GetNode()->Add<BoxCollider>();   // easier to touch than what it encloses
  renderer = GetNode()->TryGetBelow<ModelRenderer>(Node::Hidden::Included);
  if (!renderer) return;
  // Kept so that ResetState can put the toy's own look back.
  ownMaterial = renderer->GetMaterial();
  AdjustMaterialLight(material);
  renderer->SetMaterial(material);
}
void DragAndDrop::AdjustMaterialLight(const Shared<::Material>& material) {
  material->SetNumber("_Metallic", 0.25f);
  material->SetNumber("_Glossiness", 0.15f);
}

float DragAndDrop::GetBottomOffset() const { return toy->Shape() ? GetNode()->Position().y - toy->Shape()->WorldBounds().low.y : 0; }

void DragAndDrop::CalculateOriginPosition() {
  BottomOffset = GetBottomOffset();
  GetNode()->SetPosition(GetNode()->Position() + Vec3(0, BottomOffset, 0));
}

void DragAndDrop::ResetState() {
  if (renderer) renderer->SetMaterial(ownMaterial);
  DestroyNow(Ref<Component>(box));
  // Copied to a local, since the member must not be read once this component is destroyed.
  const Ref<BorrowedToy> borrowed = toy;
  DestroyNow(Ref<Component>(this));
  borrowed->GiveBack();
}

void DespawnEffect::OnParticlesStopped() {
  Log::Info("In despawn: " + Name());
  MiniGameObjectPoolManager::Despawn(GetNode());
}

}   // namespace MiniGames::M02GS
