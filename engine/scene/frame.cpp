/*
 * Runs the game's frames and its pauses, end and restart. Other code adds its steps to a stage,
 * and Run calls them between the components' hooks in a fixed order: input, fixed steps, updates,
 * layout, drawing, commit. Each added step runs in its own Guard.
 */
#include "engine/scene/frame.h"

#include "engine/scene/hooks.h"
#include "engine/scene/scene.h"
#include "engine/time/post.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"

namespace {

using Steps = std::vector<void (*)()>;

Steps& StepsOf(Frame::Stage stage) {
  // Made on first use, so that steps can be added while other files' statics are still being set
  // up. Stages must number at most 7.
  static std::array<Steps, 7> steps;
  return steps[static_cast<size_t>(stage)];
}

Steps& RestartSteps() {
  static Steps steps;
  return steps;
}

using AwaySteps = std::vector<void (*)(bool)>;

AwaySteps& StepsWhenAway() {
  static AwaySteps steps;
  return steps;
}

void TellAway(bool away) {
  for (const auto step : StepsWhenAway()) Guard(nullptr, "a step of the app's life", [=] { step(away); });
}

void RunStage(Frame::Stage stage) {
  for (const auto step : StepsOf(stage)) Guard(nullptr, "a step of the frame", step);
}

Static<int> covers{0};   // what lies over the game: another app, an advertisement, or both

}   // namespace

void Frame::Add(Stage stage, void (*step)()) { StepsOf(stage).push_back(step); }
void Frame::OnAway(void (*step)(bool)) { StepsWhenAway().push_back(step); }
void Frame::OnRestart(void (*step)()) { RestartSteps().push_back(step); }

void Frame::Run(double seconds, bool draw) {
  Time::BeginFrame(seconds);
  RunStage(Stage::Answers);
  RunPosted();
  Scene::AdvanceLoads();
  RunStage(Stage::Touches);
  Hooks::RunStarts();
  // Runs as often as game time asks, which may be several times in one frame or not at all.
  while (Time::TakeFixedStep()) {
    Hooks::RunFixedUpdates();
    RunStage(Stage::PhysicsStep);
    RunRoutinesAt(Wait::Kind::PhysicsStep);
  }
  Hooks::RunUpdates();
  tween::Run();
  RunRoutines();
  // Again, for components that the updates, tweens or routines have just made: they start before
  // the late updates and drawing.
  Hooks::RunStarts();
  Hooks::RunLateUpdates();
  RunStage(Stage::Late);
  RunStage(Stage::Layout);
  RunRoutinesAt(Wait::Kind::EndOfFrame);
  if (draw) RunStage(Stage::Drawing);
  Scene::Bury();
  RunStage(Stage::Commit);
}

void Frame::Pause() {
  (*covers)++;
  Hooks::TellFocus(false);
  Hooks::TellPause(true);
  TellAway(true);
  RunStage(Stage::Commit);
}

void Frame::Resume() {
  // With two covers the first Resume counts from 2 to 1 and returns; the second reaches 0 and
  // tells the game.
  if (*covers > 0 && --*covers > 0) return;
  Hooks::TellPause(false);
  Hooks::TellFocus(true);
  TellAway(false);
}

void Frame::Quit() {
  Hooks::TellQuit();
  RunStage(Stage::Commit);
  Scene::Clear();
  // Clearing the scene comes after the first commit, so a second one follows it.
  RunStage(Stage::Commit);
}

void Frame::Restart() {
  Quit();
  StopAllRoutines();
  tween::All().Kill();
  tween::Run();
  ForgetPosted();
  for (const auto step : RestartSteps()) step();
  ResetStatics();
  Time::Reset();
}
