/*
 * Holds the time of a level as two plain numbers: Init sets both, and either way of adding time
 * raises the remainder at once, without touching the shown text.
 */
#include "game/board/clock_controller.h"

#include "engine/render/particles.h"
#include "engine/ui/image.h"

DESCRIBE(ClockController, FIELDS(TimeText, freezeImages, ClockIcon, Freeze, FreezeEffects))

void ClockController::OnCreate() { SetActiveFreeze(false, false); }

void ClockController::Init(float current, float max) {
  isTimeUp = false;
  remainTime = current;
  maxTime = max;
}

void ClockController::_Reset() {
  // The text is optional here: with none set, there is nothing to write to and the call passes.
  if (TimeText) TimeText->SetText("00:00");
}

void ClockController::_Update(float) {}
void ClockController::OnTimeUp() {}
void ClockController::OnClear() {}
void ClockController::StartFreeze() {}
void ClockController::EndFreeze() {}
void ClockController::SetActiveFreeze(bool, bool) {}
void ClockController::PrepareAddTime() {}
void ClockController::AddTime(float amount) { remainTime += amount; }
void ClockController::AddTimeWithColor(float amount, Colour) { remainTime += amount; }

Ref<Node> ClockController::IconClockTf() const { return ClockIcon->GetNode(); }
