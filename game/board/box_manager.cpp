/*
 * Fits a row of tray cells to the screen and tells where each cell lies. The original scale and
 * place are recorded at creation, and each later fit is worked out from them. The eight-cell
 * layout adds a flash over the whole tray.
 */
#include "game/board/box_manager.h"

#include "engine/render/particles.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "game/board/board_view.h"
#include "game/board/wall_manager.h"

DESCRIBE(BoxManager, FIELDS(transformBooster, ListBoxes, onUpdateUI, updateScale, updatePosition))
DESCRIBE(BoxManager7)
DESCRIBE(BoxManager8, FIELDS(effectMeshRenderer, particleExplosion))

void BoxManager::OnCreate() {
  // Recorded before the first fit, so repeated calls to UpdateScale don't pile up.
  originScale = GetNode()->LocalScale();
  originPosition = GetNode()->LocalPosition() + Vec3(0, 0, 1.6f);
  UpdateScale();
}

void BoxManager::OnStart() { onUpdateUI.Raise(); }

void BoxManager::UpdateScale() {
  // Capped at 1, so the tray shrinks but never grows. At 0.8 the scale falls to 0.8 of the
  // original, while a z of 4 moves out to 5.
  const float ratio = std::min(1.0f, WallManager::RatioScale());
  Log::Info(Format("ratioScale: {0}", WallManager::RatioScale()));
  if (updateScale) GetNode()->SetLocalScale(originScale * ratio);
  if (updatePosition) GetNode()->SetLocalPosition({originPosition.x, originPosition.y, originPosition.z / ratio});
}

Vec3 BoxManager::GetPosition(int i) const {
  const auto view = BoardView::I();
  const bool onBoard = view && view->IsInTray(GetNode());   // else it is part of a picture
  const auto place = [&](int cell) {
    const Vec3 middle = ListBoxes.at(static_cast<size_t>(cell))->Position();
    return onBoard ? view->GroundOfCell(middle) : middle;
  };
  // Past the last cell the row goes on in steps of the gap between the first two: with these at 0
  // and 2, index 9 lands at 18. This needs at least two boxes and even spacing.
  return i < static_cast<int>(ListBoxes.size()) ? place(i) : place(0) + (place(1) - place(0)) * static_cast<float>(i);
}

void BoxManager7::OnStart() {
  Log::Info("BoxManager7");
  // The base call must stay, as it raises onUpdateUI.
  BoxManager::OnStart();
}
void BoxManager8::OnStart() {
  Log::Info("BoxManager8");
  BoxManager::OnStart();
}

// The whole tray flashes, and sparks fly.
void BoxManager8::PlayEffect() {
  if (!effectMeshRenderer) return;
  // Ends a fade that is still running, so a new flash starts from fully clear.
  tween::Of(effectMeshRenderer).Kill();
  effectMeshRenderer->SetColour({1, 1, 1, 0});
  effectMeshRenderer->SetActive(true);
  tween::Call(0.2f, [self = Ref<BoxManager8>(this)] {
    if (!self) return;
    if (self->particleExplosion) self->particleExplosion->Clear(), self->particleExplosion->SetActive(true), self->particleExplosion->Play();
    // Two yoyo loops make one flash: up to 0.6, back to 0, then off.
    tween::Fade(self->effectMeshRenderer, 0.6f, 0.3f).Ease(Ease::InOutQuad).Loops(2, LoopKind::Yoyo).OnComplete([self] {
      if (self) self->effectMeshRenderer->SetActive(false);
    });
  });
}
