/*
 * Parks a reward cell unseen at a start point, then shows it and tweens it into its layout place.
 */
#include "game/app/rewards_display/reward_flight.h"

#include "engine/ui/graphics/graphic.h"

void FlyToItsPlace(const Ref<Component>& cell, std::vector<Ref<Graphic>> visible, Vec3 start, float delay) {
  // Read before SetPosition moves the cell, or the target would be lost.
  const Vec2 end = cell->GetNode()->AnchoredPosition();
  cell->GetNode()->SetPosition(start);
  for (const Ref<Graphic>& graphic : visible) graphic->SetAlpha(0);
  cell->Later(delay, [cell, visible, end] {
    for (const Ref<Graphic>& graphic : visible) graphic->SetAlpha(1);
    tween::MoveAnchored(cell, end, 0.5f).Ease(Ease::OutBack);
    tween::Scale(cell, 1, 0.5f).Ease(Ease::OutBack);
  });
}
