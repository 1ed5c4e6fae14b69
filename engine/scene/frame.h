#pragma once

// One frame, always in this order:
//   answers and posted work, touches, OnStart, fixed steps (OnFixedUpdate, physics, waits for the step), OnUpdate, tweens,
//   routines, OnStart of what was made meanwhile, OnLateUpdate, layout, waits for the end of the frame, drawing,
//   destruction, one commit of the store.
namespace Frame {

// Where the engine's modules do their part. The game has hooks and routines instead.
enum class Stage { Answers, Touches, PhysicsStep, Late, Layout, Drawing, Commit };
void Add(Stage stage, void (*step)());   // once, from a static initialiser: static const bool added = (Frame::Add(...), true);

void Run(double seconds, bool draw = false);   // `seconds` since the last one

// The app's life, as the system tells it.
void Pause();                           // leaving: OnFocus(false), OnPause(true), and everything is stored
void Resume();                          // once for each Pause: who left during an advertisement comes back to that, not to the game
void OnAway(void (*step)(bool away));   // for the engine's modules, after the game's hooks
void Quit();                            // OnQuit, then the end of all objects

// Back to the first moment, as if the process had just started. Only stores, files and services remember.
void Restart();
void OnRestart(void (*step)());   // for modules that keep something else than Static<T>

}   // namespace Frame
