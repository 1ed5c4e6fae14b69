/*
 * Takes an answered sheet off the screen. It loses its name and its touches first, then the veil
 * fades while the panel slides down by its own height, and the whole node is destroyed when the
 * slide ends.
 */
#include "services/system_sheet.h"

#include "engine/time/animator.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/tweens.h"

void LetSheetGo(const Ref<Node>& sheet) {
  constexpr float kSeconds = 0.25f;
  sheet->SetName("Leaving");   // the next one may come already
  sheet->Get<GraphicRaycaster>()->SetEnabled(false);
  if (const Ref<Animator> coming = sheet->TryGet<Animator>()) coming->SetEnabled(false);
  if (const Ref<Node> veil = sheet->TryFind("Veil")) tween::Fade(veil->Get<Graphic>(), 0, kSeconds).Unscaled();
  const Ref<Node> panel = sheet->Find("Sheet");
  tween::MoveAnchored(panel, panel->AnchoredPosition() - Vec2(0, panel->Size().y), kSeconds)
      .Unscaled()
      .Ease(Ease::InCubic)
      .OnComplete([sheet] { Destroy(sheet); });
}
