#pragma once

#include "engine/time/time.h"
#include "engine/time/tween.h"

class Image;
class Sprite;
class Text;

// A racer's rocket in its lane. All heights count from where the rocket stood when it got its racer.
class RacerController : public Component {
  COMPONENT(RacerController, Component)

 public:
  void SetData(const std::string& username, const Shared<Sprite>& avatar, int artId, bool isUser);
  void SetPreMoving(float yDistanceToTravelNext, float yDistanceForWinner, int stepPos, bool isWinner);
  void SetPreMovingBackToOrigin();
  // Near `finalStepPos`, if one is given, it calls `callbackReachFinalPos` and flies on.
  void MoveToNext(float duration, Action<> completeCallback = nullptr, Action<> startCallback = nullptr, Ref<Node> finalStepPos = nullptr,
                  Action<> callbackReachFinalPos = nullptr);
  void ResetRank();
  void SetFirstRank() { IsFirstRank = true; }
  Ref<Node> GetLineUIRect() const { return lineUi; }
  Shared<Sprite> Avatar() const;

  std::string Username;
  int CurrentStepPos = 0, TargetStepPos = 0, CurrentArtId = 0;
  DateTime TimeMoved;   // to a new step; who moved earlier ranks higher
  float YDistanceToTravelNext = 0, YDistanceForWinner = 0;
  bool IsWinner = false, IsFirstRank = false, IsNeedMoving = false;

 protected:
  void OnCreate() override;

 private:
  void ShowStep(int step);
  float Height() const { return ownRect->AnchoredPosition().y; }

  Ref<Node> ownRect, lineUi;
  Ref<Text> racerNameTMP, racerCurrentStepTMP;
  Ref<Image> racerAvaBgImg, racerAvaIconImg, racerRocketImg;
  Event<float> triggerMoveAnim;
  Colour ownLaneColour = Colour::Hex(0xFFF0B4, 0.36f);   // of the player's lane
  float bufferDistance = 100, distanceToCheckIfFar = 300, additionBufferDistanceIfFar = 120;

  bool _isNeedBackToOrigin = false, _isTriggeredWinFx = false;
  Tween _seq;
  std::optional<float> _originPos;
};
