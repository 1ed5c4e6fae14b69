/*
 * Helps side games to place things on a canvas, shoot effects, wait, log and remember a played
 * tutorial. The tutorial mark is stored under a key made from the current game id, so the id has
 * to be set before it is read or written.
 */
#include "game/minigames/framework/mini_game_utilities.h"

#include "engine/device/store.h"
#include "engine/render/camera.h"
#include "engine/render/particles.h"
#include "game/minigames/framework/mini_game_services.h"

namespace {
constexpr const char* kLog = "MINIGAME - {0}";
// After SetGameId(7) the id is "mini_007" and the key "mini_game_mini_007_played_tutorial".
std::string TutorialKey() { return MiniGameUtilities::GetStoreKeyPrefix() + "_played_tutorial"; }
}   // namespace

Vec2 MiniGameUtilities::WorldToCanvasPosition(const Ref<Node>& canvasRect, const Ref<Camera>& camera, Vec3 point) {
  const Vec2 size = canvasRect->Size();
  // The result counts from the pivot: on a canvas 1000 wide with pivot 0.5, a viewport x of 0.75
  // gives 750 - 500 = 250.
  return camera->WorldToViewport(point).XY() * size - size * canvasRect->Anchors().pivot;
}

void MiniGameUtilities::ShootEffect(const Ref<Node>& original, Vec3 position, Vec3 angles, float scale) {
  const Ref<Node> effect = MiniGameObjectPoolManager::Spawn(original);
  // The angles are first made into a forward direction, then y is turned onto it.
  effect->SetPose(position, Quat::Between({0, 1, 0}, Quat::Euler(angles) * Vec3(0, 0, 1)));   // particles leave along y
  effect->SetLocalScale(Vec3::All(scale));
  effect->SetLayerOfAll(LayerOf("MiniGame"));
  // Comes last, so the particles start with the right place, size and layer.
  for (const Ref<Particles>& particles : effect->AllBelow<Particles>()) particles->Play();
}

void MiniGameUtilities::SetGameId(int number) { _currentGameId = Format("mini_{0:000}", number); }
bool MiniGameUtilities::DidPlayedTutorial() { return Store::GetInt(TutorialKey()) == 1; }
void MiniGameUtilities::SetPlayedTutorial() { Store::SetInt(TutorialKey(), 1); }

Routine MiniGameUtilities::WaitUntilSomeThingInitialized(Func<Ref<Node>> object, Action<> callback) {
  co_await Until([object] { return static_cast<bool>(object()); });
  callback();
}
Routine MiniGameUtilities::WaitForPhysicsSteps(int count, Action<> callback) {
  // A count of zero or less waits for no step and calls back at once.
  for (; count > 0; count--) co_await PhysicsStep();
  callback();
}

void MiniGameUtilities::Log(const std::string& message) { ::Log::Info(Format(kLog, message)); }
void MiniGameUtilities::LogError(const std::string& message) { ::Log::Error(Format(kLog, message)); }
void MiniGameUtilities::LogWarning(const std::string& message) { ::Log::Warning(Format(kLog, message)); }
