#include "services/screens/system_sheet.h"

#include "engine/time/animator.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/tweens.h"

bool LetSheetGo(const Ref<Node>& sheet) {
  constexpr float kSeconds = 0.25f;
  constexpr const char* kLeaving = "Leaving";   // the next one may come already, and is found by its own name
  if (!sheet || sheet->Name() == kLeaving) return false;
  sheet->SetName(kLeaving);
  sheet->Get<GraphicRaycaster>()->SetEnabled(false);
  if (const Ref<Animator> coming = sheet->TryGet<Animator>()) coming->SetEnabled(false);
  if (const Ref<Node> veil = sheet->TryFind("Veil")) tween::Fade(veil->Get<Graphic>(), 0, kSeconds).Unscaled();
  const Ref<Node> panel = sheet->Find("Sheet");
  tween::MoveAnchored(panel, panel->AnchoredPosition() - Vec2(0, panel->Size().y), kSeconds).Unscaled().Ease(Ease::InCubic).OnComplete([sheet] {
    Destroy(sheet);
  });
  return true;
}
