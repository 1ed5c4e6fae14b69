#pragma once

#include <functional>

#include "engine/time/routine.h"

// Hands work from any thread to the main one, where it runs in order at the start of the next frame; what is posted meanwhile
// still runs in the same frame. When an entry fails, the rest follows in the next frame.
void Post(std::function<void()> work);
void PostRoutine(std::function<Routine()> work);

// ---- for the engine
void RunPosted();
void ForgetPosted();
