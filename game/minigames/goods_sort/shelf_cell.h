#pragma once

#include "engine/render/material.h"
#include "engine/render/particles.h"

class BorrowedToy;
class BoxCollider;
class ModelRenderer;

namespace MiniGames::M02GS {

// A box of the shelf, with three places side by side.
class ShelfCell : public Component {
  COMPONENT(ShelfCell, Component)

 public:
  static constexpr int kSlots = 3;

  int row = 0, col = 0;   // row 0 is the lowest ring
  std::array<Ref<Node>, kSlots> itemsInCell;
  std::array<Vec3, kSlots> posOfItems;    // in the world, while the shelf isn't turned
  std::array<float, kSlots> rotOfItems;   // degrees
  Ref<Node> bottomPos;                    // the floor

  bool CheckTrippleMatch() const;
  bool IsFree(int slot) const { return !itemsInCell.at(static_cast<size_t>(slot)); }
  void AddItemInPosition(const Ref<Node>& item, int slot) { itemsInCell.at(static_cast<size_t>(slot)) = item; }
  int GetIndexOfItemInCell(const Ref<Node>& item) const;   // 3 when it isn't here
};

struct ShelfManager {
  std::vector<std::vector<Ref<ShelfCell>>> cellMatrix;   // [row][col]
};

// Beside a toy while it is one of the goods.
class DragAndDrop : public Component {
  COMPONENT(DragAndDrop, Component)

 public:
  int id = 0;                 // its kind
  float BottomOffset = 0;     // from its lowest point up to its middle
  bool WillDestroy = false;   // its box is closing

  void Init(int kind, const Shared<::Material>& material);
  static void AdjustMaterialLight(const Shared<::Material>& material);
  void CalculateOriginPosition();   // sets it down
  float GetBottomOffset() const;
  void ResetState();   // goes back to the main game

 private:
  Ref<BorrowedToy> toy;
  Ref<BoxCollider> box;
  Ref<ModelRenderer> renderer;
  Shared<::Material> ownMaterial;
};

// Beside the dust of a closing box.
class DespawnEffect : public Component, public ParticlesHandler {
  COMPONENT(DespawnEffect, Component)

 public:
  void OnParticlesStopped() override;
};

}   // namespace MiniGames::M02GS
