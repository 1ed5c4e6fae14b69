#pragma once

#include "game/meta/mission_pass/ladder/mission_pass_reward_view.h"

namespace MetaLayer::MissionPass {

// One stage of the ladder on the screen: its number on the rail, and a gift at each side. The first row is where the ladder stands.
class MissionPassCheckPointRow : public Component, public PassScreen {
  COMPONENT(MissionPassCheckPointRow, Component)

 public:
  void InitData(const Shared<MissionPassCheckPoint>& checkPoint, int index);
  void Constructor(Ref<IRewardViewDelegate> manager);
  void UpdateUI(bool hasAnimation);   // as the missions and the progress say
  void PlayAnimationFill(float delay);

  // Half of the line that marks where the player stands: at the lower edge of the row before, or at the upper one of the row itself.
  // It comes in from its side of the screen, and leaves there.
  void ShowLineYellow(bool isLeft, bool hasAnimation);
  void HideLineYellow(bool isLeft, bool hasAnimation);
  void HideLines();

  bool IsReadyToClaim() const;
  bool IsClaimOrReadyClaim() const;
  const Shared<MissionPassCheckPoint>& GetCheckPointData() const { return missionPassCheckPoint; }
  const Ref<MissionPassRewardView>& GetRewardFree() const { return _rewardFree; }
  const Ref<MissionPassRewardView>& GetRewardVip() const { return _rewardVIP; }

 private:
  void SetComplete(bool isComplete);
  const Ref<Node>& Line(bool isLeft) const { return isLeft ? lineLeft : lineRight; }

  Ref<Text> _textCheckPoint;
  Ref<Node> _gameObjectStar;
  Ref<MissionPassRewardView> _rewardFree, _rewardVIP;
  Ref<Image> _imageCheckPoint;   // fills once the stage is done
  Ref<Node> _imageTag;           // and so does the rail
  Ref<Node> lineLeft, lineRight;

  Shared<MissionPassCheckPoint> missionPassCheckPoint;
  int _checkPointIndex = 0;
};

}   // namespace MetaLayer::MissionPass
