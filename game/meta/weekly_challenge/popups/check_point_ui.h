#pragma once

#include "engine/scene/component.h"
#include "game/meta/weekly_challenge/progress/check_point.h"

class Image;
class RewardIconHandler;
class Text;

// A row of the ladder: done, the one being climbed, or a later one.
class CheckPointUI : public Component {
  COMPONENT(CheckPointUI, Component)

 public:
  void Init(int checkPointIndex, bool isCurrentMission, bool isCompleted, const WeeklyReward& reward, const CheckPointLook& look, int target);
  void SetAdditiveColor(Colour colour);
  Ref<Node> RectTransform() const { return GetNode(); }

 private:
  Ref<Image> button;   // the plate
  Ref<Node> doneTick, lockIcon;
  Ref<Text> textCheckPoint, textTarget;
  Ref<Image> numBackImg, objectIcon;
  Ref<RewardIconHandler> monoRewardIconHandler;
  Shared<Sprite> normalNumBack, doneNumBack;
  Ref<Node> aura, light, numBackLight;   // light is for rows that aren't climbed now, the others for the one that is
  std::optional<Vec2> badgePlace;
  Ref<Image> checkPointNumberDecoration, imagePanelAdditive, imageLadder;
};
