/*
 * Runs an info popup that grows and fades in, marks the current step of the streak and destroys
 * itself on closing. OnCreate sets the small, transparent and inert state that ShowPanel tweens
 * away from and OnCloseClicked returns to. Input is accepted from the end of the opening until the
 * closing starts.
 */
#include "game/meta/win_streak/panel_ufo_info.h"

#include "engine/ui/controls/slider.h"
#include "engine/ui/tweens.h"
#include "game/meta/win_streak/ufo_data.h"

namespace VormelLibs::UFO {

DESCRIBE(UFOInfoCheckPointUI, FIELDS(pointNum, UFOIconNormal, UFOIconHighlight, UFOIconIMG, UFOActiveState, ShinyEffect) INTERFACE)
DESCRIBE(PanelUFOInfo, FIELDS(_rtMain, _canvasGroup, currentProgressZone, UFOProgress, ProgressPointer, checkPoints)
                           OPERATIONS(OnCloseClicked, OnPlayClicked) INTERFACE)

void UFOInfoCheckPointUI::SetCheckPointStatus(int level) {
  const bool isCurrent = level == pointNum;
  UFOIconIMG->SetSprite(isCurrent ? UFOIconHighlight : UFOIconNormal);
  for (const Ref<Node>& part : UFOActiveState) part->SetActive(isCurrent);
  if (ShinyEffect) ShinyEffect->SetActive(isCurrent);
}

void PanelUFOInfo::OnCreate() {
  _rtMain->SetLocalScale(Vec3::All(0.9f));
  _canvasGroup->SetAlpha(0);
  _canvasGroup->SetInteractable(false);
}

void PanelUFOInfo::ShowPanel(const ValueMap&) {
  // Both tables are indexed by streak and have entries for 0 to 3; GetUFOLevel caps the streak at
  // 3. Streak 2 puts the zone at x 0 and the slider at 0.5.
  static constexpr float kZones[] = {0, -230, 0, 230}, kValues[] = {0, 0.125f, 0.5f, 1};
  const int streak = UFOData::GetUFOLevel();
  for (const Ref<UFOInfoCheckPointUI>& point : checkPoints) point->SetCheckPointStatus(streak);
  currentProgressZone->SetActive(streak > 0);
  ProgressPointer->SetActive(streak > 0);
  currentProgressZone->SetLocalPosition({kZones[streak], 0, 0});
  UFOProgress->SetValueQuietly(kValues[streak]);
  // Read after the slider has its value, because the handle's place follows from it.
  ProgressPointer->SetPosition(UFOProgress->Handle()->Position());
  // At the far end the pointer moves back by an eighth of the slider's width: 50 units for a width
  // of 400.
  if (streak == 3) ProgressPointer->SetAnchoredPosition(ProgressPointer->AnchoredPosition() - Vec2{0.125f * UFOProgress->GetNode()->Size().x, 0});

  tween::Scale(_rtMain, 1.0f, 0.2f);
  tween::Fade(_canvasGroup, 1, 0.2f).OnComplete([group = _canvasGroup] { group->SetInteractable(true); });
}

void PanelUFOInfo::OnCloseClicked() {
  // Keeps a second click during the fade from starting another close.
  _canvasGroup->SetInteractable(false);
  tween::Scale(_rtMain, 0.9f, 0.2f);
  tween::Fade(_canvasGroup, 0, 0.2f).OnComplete([node = GetNode()] { Destroy(node); });
}

void PanelUFOInfo::OnPlayClicked() {
  if (_action) _action();
}

}   // namespace VormelLibs::UFO
