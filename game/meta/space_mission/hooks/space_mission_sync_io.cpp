/*
 * Checks the race's scene settings at the start and creates the home button of a stage from them.
 * Missing settings are logged as errors but stop nothing.
 */
#include "game/meta/space_mission/hooks/space_mission_sync_io.h"

#include "engine/scene/assets.h"

DESCRIBE(SpaceMissionSyncIO, FIELDS(spaceMissionButtonPosRect, eventType, defaultTextForLose, defaultTextForWin, defaultTextForWinWithLoop,
                                    isIgnoreAutoResetScale, firstStageHomeBtnTemplate, secondStageHomeBtnTemplate, thirdStageHomeBtnTemplate))

void SpaceMissionSyncIO::OnStart() {
  const auto check = [](bool isThere, const char* what) {
    if (!isThere) Log::Error(Format("Missing Ref! Please {0} into field in Hierarchy: SpaceMission/Managers/SpaceMissionSyncIO", what));
  };
  // One path of the three is enough to pass; which stages have a button isn't checked.
  check(!firstStageHomeBtnTemplate.empty() || !secondStageHomeBtnTemplate.empty() || !thirdStageHomeBtnTemplate.empty(),
        "drag your <color=red>Space Mission home button</color>");
  check(static_cast<bool>(spaceMissionButtonPosRect), "drag your <color=red>Space Mission button position RectTransform</color>");
  check(!eventType.empty(), "insert your <color=red>Firebase Event type name</color>");
}

Ref<Node> SpaceMissionSyncIO::SpawnSpaceMissionBtn(int stageId) {
  // Ids other than 1 and 2 all take the third template.
  const std::string& path = stageId == 1 ? firstStageHomeBtnTemplate : stageId == 2 ? secondStageHomeBtnTemplate : thirdStageHomeBtnTemplate;
  const auto button = Clone(Assets::Load<Node>(path), spaceMissionButtonPosRect);
  // Position, turn and scale are set anew, so those saved in the template don't count.
  button->SetPosition(spaceMissionButtonPosRect->Position());
  button->SetLocalTurn({});
  button->SetLocalScale({1.2f, 1.2f, 1.2f});
  // Whoever spawns the button has to show it.
  button->SetActive(false);
  return button;
}

void SpaceMissionSyncIO::SetActiveEventBtnParentRect(bool isActive) { spaceMissionButtonPosRect->SetActive(isActive); }
