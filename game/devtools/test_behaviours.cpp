/*
 * Independent experiments, each started by its own OnCreate, OnStart or OnUpdate, with no state
 * shared between the classes. One plays through daily reward claims, others place objects in the
 * scene, and the rest load test events or show the time. TestClass writes to the store and can
 * reset the daily reward data, so running it changes what is saved on the device.
 */
#include "game/devtools/test_behaviours.h"

#include "engine/device/input.h"
#include "engine/device/store.h"
#include "engine/physics/collider.h"
#include "engine/time/time.h"
#include "engine/ui/graphics/text.h"
#include "game/board/dragable_object.h"
#include "game/events/game_event_manager.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "services/remote_config/remote_config.h"

namespace DailyReward {

DESCRIBE(TestClass)

void TestClass::OnCreate() {
  const std::string& key = DailyRewardConstant::KeyUserDataFirstDayClaim;
  // Reads the store anew on each call, because the loop itself writes this key.
  const auto first = [&] { return DateTime::FromBinaryText(Store::GetText(key)); };
  // The offset is static and moves along with i: the first run covers offsets 0 to 999, and
  // another instance in the same run would go on from 1000.
  for (int i = 0; i < 1000; i++, offset = offset + 1) {
    const DateTime day = Time::Now().AddDays(offset);
    // Compares dates without the time of day. If the first claim is stored as tomorrow, today
    // gives -1 and the data is reset; the same day gives 0 and keeps it.
    if (first() && (day.Date() - first()->Date()).Days() < 0) {
      DailyRewardUtilities::ResetData();
      Log::Error("ClearData");
    }
    DailyRewardUtilities::SetLastTimeClaimDailyReward(day);
    // A known first day means this claim just adds to the count. From an empty store, offset 0
    // sets the count to 1 and stores its day, and the other 999 days come through here.
    if (first()) {
      DailyRewardUtilities::AddDailyRewardCount();
      continue;
    }
    DailyRewardUtilities::SetDailyRewardCount(1);
    Log::Info("GetDailyRewardCount: " + ToText(DailyRewardUtilities::GetDailyRewardCount()));
    Store::SetText(key, day.ToBinaryText());
  }
}

}   // namespace DailyReward

DESCRIBE(RotationChecker, FIELDS(index, ObjectHolders))
DESCRIBE(TestScript, FIELDS(meshFilter, cube))
DESCRIBE(TestFunction)
DESCRIBE(TestMove, FIELDS(posStart, posEnd))
DESCRIBE(TestTimeServer, FIELDS(_textTimeUnity))

// ---------------------------------------------------------------- toys

void RotationChecker::OnStart() {
  // A copy, so that the pack put in front doesn't get into the controller's own list.
  std::vector<std::string> packs = NewPackController::packNames;
  packs.insert(packs.begin(), "Pack00");
  for (const std::string& pack : packs)
    for (const Ref<Node>& original :
         ObjectLoader::LoadSceneObjectsTemplate(LocalModelManager::Instance()->ObjectDataModel->GetObjectsByPackedName(pack)))
      templates.push_back(original);
  Arrange();
}

void RotationChecker::OnUpdate() {
  // Right alone gives 1, left alone -1, and both in the same frame cancel out to 0.
  const int step = Input::KeyWentDown("right") - Input::KeyWentDown("left");
  if (step == 0) return;
  index = std::max(0, index + step);
  Arrange();
}

void RotationChecker::Arrange() {
  // The sort is stable, so objects with the same index keep their order and don't swap holders
  // between two calls.
  std::stable_sort(holdObjects.begin(), holdObjects.end(), [](const auto& a, const auto& b) { return a->index < b->index; });
  // Stops at the shorter of the two lists; what is left over in the other isn't touched.
  for (size_t i = 0; i < holdObjects.size() && i < ObjectHolders.size(); i++) {
    holdObjects[i]->ResetRotation();
    holdObjects[i]->GetNode()->SetPosition(ObjectHolders[i]->Position() + Vec3(0, 0.5f, 0.1f));
  }
}

void TestScript::OnStart() {
  Time::SetScale(1);
  Log::Info("Start DelayCall");
  StartRoutine(Repeat());
}

Routine TestScript::Repeat() {
  while (true) {
    const Vec3 low = meshFilter->WorldBounds().low;
    Log::Info(Format("{0} {1} {2}", low.x, low.y, low.z));
    const Ref<Node>& node = meshFilter->GetNode();
    // Scaled before the bounds are read below, since the scale changes how far the shape reaches
    // under its node.
    node->SetLocalScale(Vec3::All(3));
    const Vec3 at = cube->Position();
    // Takes out the distance from the node to the shape's lowest point, then adds half a unit.
    // With the node at y 2, its lowest point at 1.4 and the cube at 1, the node goes to 1 + 0.6 +
    // 0.5 = 2.1, which puts the lowest point at 1.5.
    node->SetPosition({at.x, at.y - (meshFilter->WorldBounds().low.y - node->Position().y) + 0.5f, at.z});
    co_await Seconds(0.5);
  }
}

// ---------------------------------------------------------------- events and time

void TestFunction::OnUpdate() {
  if (Input::KeyWentDown("1")) {
    // The key inside the GameEvent list, magic-cauldron, is also the name of the second default,
    // which holds that event's schedule.
    Service<RemoteConfig>().SetDefaultsAsync(
        {{"GameEvent", R"({"events":[{"key":"magic-cauldron","type":"magiccauldron"}]})"},
         {"magic-cauldron", R"({"startDate":"2026-01-04","loop":{"type":"day","value":5,"delay":2},"levelRequired":22})"}});
    // The events are read in the continuation, so that they see the values the fetch has
    // activated.
    Service<RemoteConfig>().FetchAndActivateAsync().Then(this, [](const auto&) { KVTGameEvent::GameEventManager::FetchConfig(); });
  }
  if (!Input::KeyWentDown("2")) return;
  KVTGameEvent::GameEventManager::OnEnterHome(true);
  if (const auto cauldron = KVTGameEvent::GameEventManager::GetGameEvent(KVTGameEvent::GameEventConstant::MAGIC_CAULDRON)) cauldron->Show();
}

// Copied once at the start, so a later move of posStart isn't followed.
void TestMove::OnStart() { GetNode()->SetAnchoredPosition(posStart->AnchoredPosition()); }
void TestTimeServer::OnUpdate() { _textTimeUnity->SetText(Time::Now().ToText("MM/dd/yyyy HH:mm:ss")); }
