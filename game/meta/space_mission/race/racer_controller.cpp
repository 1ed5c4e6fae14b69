/*
 * Moves one racer's mark up its lane and keeps its step, rank and name. A move has two parts:
 * SetPreMoving or SetPreMovingBackToOrigin stores the target, then MoveToNext plays it, the fall
 * to the origin first if one is due. Heights are counted from the origin, which the first SetData
 * stores, so that has to come before a move.
 */
#include "game/meta/space_mission/race/racer_controller.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/meta/space_mission/hooks/sound_manager.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(RacerController, FIELDS(ownRect, lineUi, racerNameTMP, racerCurrentStepTMP, racerAvaBgImg, racerAvaIconImg, racerRocketImg, triggerMoveAnim,
                                 ownLaneColour, bufferDistance, distanceToCheckIfFar, additionBufferDistanceIfFar))

using Sounds = SpaceMissionPlugin::SoundManager;

void RacerController::OnCreate() { ShowStep(CurrentStepPos); }

void RacerController::ShowStep(int step) { racerCurrentStepTMP->SetText(step); }

Shared<Sprite> RacerController::Avatar() const { return racerAvaIconImg->Sprite(); }

void RacerController::SetData(const std::string& username, const Shared<Sprite>& avatar, int artId, bool isUser) {
  if (!_originPos) _originPos = Height();   // a new name comes while the rocket is under way
  Username = username;
  racerNameTMP->SetText(username);
  racerAvaIconImg->SetSprite(avatar);
  CurrentArtId = artId;
  // The number has to be a valid index of the art list; it isn't checked here.
  const StageArt& art = SpaceMissionManager::I()->BgArtInStageSO()->ArtList[artId];
  racerRocketImg->SetSprite(isUser ? art.UserRocket : art.AiRocket);
  racerAvaBgImg->SetColour(isUser ? SpaceMissionManager::kUserColour : Colour());
  if (isUser && lineUi) lineUi->Get<Image>()->SetColour(ownLaneColour);
}

void RacerController::SetPreMoving(float yDistanceToTravelNext, float yDistanceForWinner, int stepPos, bool isWinner) {
  YDistanceToTravelNext = yDistanceToTravelNext;
  YDistanceForWinner = yDistanceForWinner;
  TargetStepPos = stepPos;
  // A refresh with the same step must leave TimeMoved alone, because it settles the rank between
  // racers on equal steps.
  if (stepPos == CurrentStepPos) return;
  IsNeedMoving = true;
  IsWinner = isWinner;
  TimeMoved = Time::Now();
}

void RacerController::SetPreMovingBackToOrigin() {
  // Both are 0 at once, so the ranking sees the fall before it is played, and MoveToNext adds no
  // climb after it.
  CurrentStepPos = TargetStepPos = 0;
  _isNeedBackToOrigin = true;
}

void RacerController::MoveToNext(float duration, Action<> completeCallback, Action<> startCallback, Ref<Node> finalStepPos,
                                 Action<> callbackReachFinalPos) {
  // An earlier move still under way would pull at the same height.
  _seq.Kill();
  Sequence moves;
  if (_isNeedBackToOrigin)
    moves.Append(tween::MoveAnchoredAlong(ownRect, tween::Axis::Y, *_originPos, 1)
                     .OnStart([this] {
                       if (Sounds::Exists()) Sounds::I()->downStepSound.Raise();
                       ShowStep(0);
                     })
                     .OnComplete([this] { _isNeedBackToOrigin = false; }));
  if (CurrentStepPos != TargetStepPos) {
    // From an origin of 20 with 50 a step, step 4 ends at 220, wherever the racer stands now.
    const float target = *_originPos + (IsWinner ? YDistanceForWinner : YDistanceToTravelNext);
    // The gap to the finish in the racer's own units: 300 at a scale of 0.5 counts as 600. The
    // lower limit prevents a division by zero.
    const auto below = [this, finalStepPos] { return (finalStepPos->Position().y - ownRect->Position().y) / std::max(ownRect->Scale().y, 1e-6f); };
    // Measured once, before the start, so a racer who begins far below keeps the additional buffer
    // for the whole move.
    const float buffer = bufferDistance + (finalStepPos && below() > distanceToCheckIfFar ? additionBufferDistanceIfFar : 0);
    moves.Append(tween::MoveAnchoredAlong(ownRect, tween::Axis::Y, target, duration)
                     .OnStart([=, this] {
                       if (Sounds::Exists()) Sounds::I()->increaseStepSound.Raise();
                       CurrentStepPos = TargetStepPos;
                       ShowStep(CurrentStepPos);
                       if (startCallback) startCallback();
                       triggerMoveAnim.Raise(duration);
                     })
                     .OnStep([=, this] {
                       // This is asked again and again during the move, so the flag lets the win
                       // effect through once; ResetRank takes it down for the next ranking.
                       if (!finalStepPos || _isTriggeredWinFx || below() > buffer) return;
                       if (Sounds::Exists()) Sounds::I()->winFlySound.Raise();
                       _isTriggeredWinFx = true;
                       if (callbackReachFinalPos) callbackReachFinalPos();
                     })
                     .OnComplete([=, this] {
                       IsNeedMoving = false;
                       if (completeCallback) completeCallback();
                     }));
  }
  if (moves.Length() > 0) _seq = moves.Play().Ease(Ease::InQuad).Target(this);
}

// The ranking calls this for each racer before it names the new first one, so two can't hold the
// first rank.
void RacerController::ResetRank() { IsFirstRank = _isTriggeredWinFx = false; }
