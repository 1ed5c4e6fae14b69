/*
 * Runs a level's time from Init to its end. _Update takes each frame off the remainder unless the
 * sound is paused, time is being added or the clock is frozen. At zero it starts a routine that
 * waits for moves under way before the level is lost, while OnClear counts what is left into
 * stars. Added time arrives by a tween or by a routine, and both write the same remainder, so
 * isAddingTime holds the countdown back meanwhile. EndAddition settles both at once and has to run
 * before the remainder is replaced or counted.
 */
#include "game/board/counters/clock_controller.h"

#include "engine/audio/audio_listener.h"
#include "engine/render/particles.h"
#include "engine/time/animator.h"
#include "engine/time/time.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/buttons/g_button.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_end/state_time_up.h"
#include "game/flow/save_load_manager.h"
#include "game/flow/state_game.h"

DESCRIBE(ClockController, FIELDS(TimeText, freezeImages, ClockIcon, Freeze, FreezeEffects, hurryAnimator, hurryLooks))

namespace {

constexpr float kFreezeSeconds = 10, kHurrySeconds = 10, kTickSeconds = 6;
constexpr Colour kWhite, kFrozen{101 / 255.0f, 202 / 255.0f, 249 / 255.0f};

// Fractions are cut off, so 125.9 seconds show as 02:05. Minutes wrap at sixty: 3600 seconds show
// as 00:00 again.
std::string ClockText(float seconds) {
  const int whole = static_cast<int>(seconds);
  const auto two = [](int number) { return (number < 10 ? "0" : "") + ToText(number); };
  return two(whole / 60 % 60) + ":" + two(whole % 60);
}

Ref<StateGame> Display() { return StateManager::I()->StateGame; }

}   // namespace

// ---------------------------------------------------------------- a level's time

void ClockController::Init(float current, float max) {
  runningOut.Stop();
  // Comes before the new time is set, or an addition left from the level before would land on top
  // of it.
  EndAddition();
  isFreeze = false;
  SetActiveFreeze(false, false);
  Display()->UpdateBoosterUI();
  isTimeUp = isCounted = false;
  remainTime = current;
  maxTime = max;
  ShowHurry(false);
  ShowTime(current);
}

void ClockController::_Reset() { ShowTime(0); }

void ClockController::_Update(float deltaTime) {
  // The freeze counter stands still here as well, so time that is being added does not shorten a
  // freeze.
  if (AudioListener::IsPaused() || isAddingTime) return;
  if (isFreeze) {
    freezeTimeCounter += deltaTime;
    if (freezeTimeCounter > kFreezeSeconds) EndFreeze();
    return;
  }
  remainTime = std::max(remainTime - deltaTime, 0.0f);
  const std::string before = TimeText->GetText();
  ShowTime(remainTime);
  // The text changes once a second, which makes one tick a second: going from 6.01 to 5.99 turns
  // 00:06 into 00:05 and ticks. The last tick comes with the change to 00:00, while a fraction is
  // still left.
  if (TimeText->GetText() != before && remainTime > 0 && remainTime < kTickSeconds) AudioSystem::playEffect("Clock", 1);
  ShowHurry(remainTime > 0 && remainTime < kHurrySeconds);
  // The remainder stays 0 for many frames while the routine waits; the handle keeps a second one
  // from starting.
  if (remainTime == 0 && !runningOut) runningOut = StartRoutine(RunOut());
}

// What was tapped in time still counts: merges and effects that are under way may win the level.
Routine ClockController::RunOut() {
  const auto game = GameManager::I();
  const auto board = GameLogicController::I();
  // Checked again and again, so touch is taken away anew each time. While a popup shows, the wait
  // goes on without touching that flag.
  co_await Until([=] {
    if (StateManager::I()->AnyShowingPopup()) return false;
    game->disableTouch = true;   // hints and shuffles give it back when they end
    return !board->IsUnderWay();
  });
  // The moves that were waited for may have won or lost the level, or it may have been left; then
  // time up no longer applies.
  if (game->isStarted && !board->IsComplete() && !board->IsOutOfBox()) OnTimeUp();
}

void ClockController::OnTimeUp() {
  isTimeUp = true;
  SaveLoadManager::ClearSaveGame(true);
  StateTimeUp::IsTimeUp = true;
  StateManager::I()->LoadPopup("TimeUp");
  GameManager::I()->OnTimeUp();
}

void ClockController::OnClear() { StartRoutine(RunClear()); }

Routine ClockController::RunClear() {
  constexpr float kStep = 10, kForOneStar = 30;
  isFreeze = false;
  SetActiveFreeze(false, false);
  ShowHurry(false);
  if (GameManager::I()->currentLevel != 0) co_await Seconds(0.5);
  // Time that was tapped before the last three may still be on its way. It counts, but never while the rest is counted down.
  const double patience = Time::Real() + 2;
  // Measured in real time, so the wait ends after two seconds even if game time stands still.
  // EndAddition then books whatever has not arrived.
  co_await While([=, this] { return isAddingTime && Time::Real() < patience; });
  EndAddition();
  // From here on AddTimeWithColor turns away further time, which would otherwise feed the loop
  // below.
  isCounted = true;
  float counted = 0;
  while (remainTime > 0) {
    remainTime -= kStep;
    counted += kStep;
    ShowTime(std::max(remainTime, 0.0f));
    // A star for every 30 seconds and one for a rest that is smaller: 65 seconds give stars at 35,
    // at 5 and at the end, three in all. With nothing left the loop is skipped and gives none.
    if (counted >= kForOneStar || remainTime <= 0) {
      counted = 0;
      Display()->AddStarOnClear();
    }
    co_await Seconds(0.01);
  }
  remainTime = 0;
  ShowTime(0);
  GameManager::I()->PlayParticleWin();
  AudioSystem::playEffect("create_blaster", 1);
  tween::Call(0.9f, [] { GameLogicController::I()->AfterClockAddStar(); });
}

void ClockController::ShowTime(float seconds) { TimeText->SetText(ClockText(seconds)); }

void ClockController::ShowHurry(bool on) {
  // Called every frame, so it acts only when the state changes; the animator and the looks are
  // left alone otherwise.
  if (std::exchange(isHurrying, on) == on) return;
  if (hurryAnimator) hurryAnimator->SetFlag("hurry", on);
  for (const auto& look : hurryLooks) look->SetActive(on);
}

Ref<Node> ClockController::IconClockTf() const { return ClockIcon->GetNode(); }

// ---------------------------------------------------------------- frozen

void ClockController::StartFreeze() {
  if (Freeze) Freeze->SetInteractable(false);
  AudioSystem::playEffect("activate_bonus", 0.8f);
  isFreeze = true;
  // Starting again during a freeze begins the full time anew instead of adding to it.
  freezeTimeCounter = 0;
  SetActiveFreeze(true, true);
  // _Update returns early while frozen and would leave the hurry look on until the freeze ends.
  ShowHurry(false);
}

void ClockController::EndFreeze() {
  isFreeze = false;
  Display()->UpdateBoosterUI();
  SetActiveFreeze(false, true);
}

void ClockController::SetActiveFreeze(bool isActive, bool anim) {
  const Colour colour = isActive ? kFrozen : kWhite;
  tween::Of(TimeText).Kill();
  if (anim)
    tween::Colour(TimeText, colour, 0.3f);
  else
    TimeText->SetColour(colour);

  for (const auto& image : freezeImages) {
    // A fade-out still running would hide the image at its end, even though it has just been shown
    // again.
    tween::Of(image).Kill();
    if (isActive) image->SetActive(true);
    // Animated, "ClockFreeze" becomes opaque and the others half so; without animation all of them
    // stand at 0.5 at once.
    const float alpha = !isActive ? 0 : anim && image->Name() == "ClockFreeze" ? 1 : 0.5f;
    if (!anim) {
      image->SetAlpha(alpha);
      image->SetActive(isActive);
      continue;
    }
    if (isActive) image->SetAlpha(0);
    // When fading out, the image is hidden only once it has become transparent.
    tween::Fade(image, alpha, 0.3f).OnComplete([=] { image->SetActive(isActive); });
  }
  for (const auto& effect : FreezeEffects) {
    effect->SetActive(isActive);
    if (isActive) {
      effect->Play();
    } else {
      effect->Clear();
      effect->Stop();
    }
  }
}

// ---------------------------------------------------------------- more time

void ClockController::PrepareAddTime() { isAddingTime = true; }

// Counts up to the sum within a second. PrepareAddTime must have been called before, or _Update
// would go on subtracting from the value that the tween writes.
void ClockController::AddTime(float amount) {
  afterAddition = remainTime + amount;
  addition = tween::Value(
                 this, [this] { return remainTime; },
                 [this](float now) {
                   remainTime = now;
                   ShowTime(now);
                 },
                 afterAddition, 1)
                 .OnComplete([this] { isAddingTime = false; });
}

// Several in quick succession become one longer run to the sum of them all.
void ClockController::AddTimeWithColor(float amount, Colour color) {
  if (isCounted) return;
  isAddingTime = true;
  _remainingTimeToAdd += amount;
  tween::Colour(TimeText, color, 0.2f);
  const Ref<Node>& text = TimeText->GetNode();
  tween::Of(text).Kill();
  // A punch that was killed halfway leaves the text enlarged, and the next one would build on
  // that.
  text->SetLocalScale({1, 1, 1});
  tween::PunchScale(text, {0.2f, 0.2f, 0.2f}, 0.25f, 1, 1).Ease(Ease::OutQuad);
  // Each addition lengthens the run by half a second. With 40 left and +10 twice, the clock runs
  // from 40 to 60 in one second; 0.25 seconds in it shows 45 with one addition or with two, so it
  // does not jump.
  _totalTimeRunRoutineAddTime += 0.5f;
  // A run under way picks up the new sum and length by itself; only the first addition notes the
  // starting time and starts the routine.
  if (std::exchange(_isRunningRoutineAddtime, true)) return;
  _currentRemainingTime = remainTime;
  StartRoutine(RunAddTime());
}

Routine ClockController::RunAddTime() {
  // Unscaled time lets the run finish even when game time is slowed or stopped.
  for (float timer = 0; timer < _totalTimeRunRoutineAddTime; timer += Time::UnscaledDelta()) {
    remainTime = _currentRemainingTime + timer / _totalTimeRunRoutineAddTime * _remainingTimeToAdd;
    ShowTime(remainTime);
    co_await NextFrame();
  }
  EndAddition();
  tween::Colour(TimeText, isFreeze ? kFrozen : kWhite, 0.2f);
}

float ClockController::RemainTimeSoon() const {
  if (_isRunningRoutineAddtime) return _currentRemainingTime + _remainingTimeToAdd;
  return addition.Running() ? afterAddition : remainTime;
}

// Whatever is still on its way arrives now: a level must never begin with a clock that stands still.
void ClockController::EndAddition() {
  // Completing the tween writes its final value and shows it; a routine's sum is worked out from
  // its own starting time instead.
  addition.Complete();
  if (_isRunningRoutineAddtime) remainTime = _currentRemainingTime + _remainingTimeToAdd;
  ShowTime(remainTime);
  isAddingTime = _isRunningRoutineAddtime = false;
  // A total of zero also makes a RunAddTime that is still waiting leave its loop at its next
  // frame.
  _currentRemainingTime = _remainingTimeToAdd = _totalTimeRunRoutineAddTime = 0;
}

void ClockController::OnDisable() {   // its routines end with it
  if (_isRunningRoutineAddtime) EndAddition();
}
