/*
 * Holds what the scene sets for the race: where its home button stands, the button template of
 * each stage, the event type and the default texts. Other code reads them through the getters and
 * gets a stage's button from SpawnSpaceMissionBtn, which places it under the position node.
 */
#pragma once

#include "engine/scene/component.h"

// The race's settings in the scene.
class SpaceMissionSyncIO : public Component {
  COMPONENT(SpaceMissionSyncIO, Component)

 public:
  Ref<Node> SpawnSpaceMissionBtn(int stageId);   // hidden; from 1
  // Acts on the parent node, so the button spawned there is hidden or shown along with it.
  void SetActiveEventBtnParentRect(bool isActive);

  const std::string& EventType() const { return eventType; }
  const std::string& DefaultTextForLose() const { return defaultTextForLose; }
  const std::string& DefaultTextForWin() const { return defaultTextForWin; }
  const std::string& DefaultTextForWinWithLoop() const { return defaultTextForWinWithLoop; }
  const Ref<Node>& SpaceMissionButtonPosRect() const { return spaceMissionButtonPosRect; }   // carries the game's own button
  bool IsIgnoreAutoResetScale() const { return isIgnoreAutoResetScale; }

 protected:
  void OnStart() override;

 private:
  Ref<Node> spaceMissionButtonPosRect;
  std::string eventType;
  std::string defaultTextForLose = "You're failed stage. Try again!", defaultTextForWin = "Mission completed! Claim your reward!",
              defaultTextForWinWithLoop = "Mission completed! Claim your reward to start the next mission!";
  bool isIgnoreAutoResetScale = false;
  std::string firstStageHomeBtnTemplate, secondStageHomeBtnTemplate, thirdStageHomeBtnTemplate;   // paths
};
