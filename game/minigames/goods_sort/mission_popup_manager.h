#pragma once

#include "engine/scene/component.h"

class Button;
class CanvasGroup;
class Text;

namespace MiniGames::M02GS {

// Says how many boxes are to be closed. Finger and clock wait until the player has read it.
class MissionPopupManager : public Component {
  COMPONENT(MissionPopupManager, Component)

 public:
  inline static Static<Ref<MissionPopupManager>> Instance;

  void OpenPopup(int boxes);
  void ClosePopup();
  void ClosePopupManually();
  void SetMissionPopupText(const std::string& text);

 protected:
  void OnCreate() override;

 private:
  Ref<Text> missionText, titleText;
  Ref<Button> closeButton;
  Ref<Node> levelMission;
  Vec3 originPos;
  Ref<CanvasGroup> canvasGroup;
};

// A hidden control for testers.
class CheatGameController : public Component {
  COMPONENT(CheatGameController, Component)

 public:
  void FinishGame();

 protected:
  void OnCreate() override { SetActive(false); }
};

}   // namespace MiniGames::M02GS
