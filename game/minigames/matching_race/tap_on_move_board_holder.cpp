/*
 * Finds places in the holder, ends the race when a toy touches the line, and makes the warning
 * sign beat. The line reports a loss to the board once, then stays quiet until Init arms it again.
 */
#include "game/minigames/matching_race/tap_on_move_board_holder.h"

#include "engine/physics/collider.h"
#include "engine/time/tween.h"
#include "game/minigames/matching_race/tap_on_move_board.h"
#include "game/minigames/matching_race/tap_on_move_board_constant.h"
#include "game/minigames/matching_race/tap_on_move_board_object.h"

namespace MiniGames::M01MR {

DESCRIBE(TapOnMoveBoardHolder, FIELDS(_holders))
DESCRIBE(TapToMoveOnBoardDeadZone)
DESCRIBE(TapOnMoveBoardWarningSign)

void TapOnMoveBoardHolder::OnCreate() { GetNode()->SetLocalScale(GetNode()->LocalScale() * (TapOnMoveBoardConstant::Narrowing() * 1.2f)); }

Vec3 TapOnMoveBoardHolder::GetHolderPosition(int index) const {
  if (index < static_cast<int>(_holders.size())) return _holders.at(static_cast<size_t>(index))->Position();
  const Vec3 first = _holders.at(0)->Position();
  // Past the last place the step from the first to the second is repeated: with those at x 0 and
  // 1.2, index 7 gives 8.4. This needs at least two places.
  return first + (_holders.at(1)->Position() - first) * static_cast<float>(index);
}

void TapToMoveOnBoardDeadZone::OnTriggerEnter(Ref<Collider> other) {
  const auto object = other->GetNode()->TryGetAbove<TapOnMoveBoardObject>();
  // A toy bound for the holder or its merge point may cross the line without ending the race.
  if (_isEndGame || !_miniGame || !_miniGame->IsPlaying() || !object || object->WillDestroy || object->OnTray) return;
  _isEndGame = true;
  _miniGame->EndGame(false);
}

void TapOnMoveBoardWarningSign::PlayAnimation() {
  // A beat cut short can leave the scale above 1, so the old tween goes and the size is set back
  // first.
  StopAnimation();
  GetNode()->SetLocalScale({1, 1, 1});
  tween::Scale(GetNode(), 1.2f, 0.5f).Loops(-1, LoopKind::Yoyo);
}
void TapOnMoveBoardWarningSign::StopAnimation() { tween::Of(GetNode()).Kill(); }

}   // namespace MiniGames::M01MR
