/*
 * Turns a node about its z axis on unscaled time, while its canvas is enabled or its parent
 * active; with neither set it stands still.
 */
#include "game/app/effects/rotater.h"

#include "engine/time/time.h"
#include "engine/ui/canvas.h"

DESCRIBE(Rotater, FIELDS(speed, _canvas, _parent, isWrongConfig))

void Rotater::OnUpdate() {
  if (isWrongConfig || !((_canvas && _canvas->IsEnabled()) || (_parent && _parent->IsActive()))) return;
  GetNode()->SetLocalTurn(Quat::About({0, 0, 1}, speed * Time::UnscaledDelta()) * GetNode()->LocalTurn());
}
