/*
 * Drives shared services with frames and seconds: actions repeated for a screen, work handed over
 * by other threads, pools, asset loading and the lookup of components. The pool tests mostly go by
 * identity: a reused object is the same reference as before, a new one is not. Run and Frames move
 * the time, so the counts follow from the seconds given.
 */
#include <thread>

#include "game/core/asset_caching.h"
#include "game/core/helpers/component_holder.h"
#include "game/core/main_thread_dispatcher.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/pools/object_pool_manager.h"
#include "game/core/pools/particle_despawner.h"
#include "game/core/pools/particle_pooling.h"
#include "game/core/pools/sound_pool.h"
#include "game/core/update_manager.h"
#include "tests/rig/rig.h"

namespace {

class CoreServicesTest : public Rig {
 protected:
  int ticks = 0;
  Action<> count = [this] { ticks++; };
};

// An Apple can be held as a Fruit, which lets the tests tell the declared type from the real one.
class Fruit : public Component {
  COMPONENT(Fruit, Component)
};
DESCRIBE(Fruit)
class Apple : public Fruit {
  COMPONENT(Apple, Fruit)
};
DESCRIBE(Apple)

}   // namespace

TEST_F(CoreServicesTest, ActionsOfAScreenRunAtItsInterval) {
  const Ref<UpdateManager> updates = UpdateManager::I();
  updates->RegisterUpdateInterval(ScreenEnum::Home, {.Interval = 0.5f});
  // The first interval of a screen stays; this 9 is ignored.
  updates->RegisterUpdateInterval(ScreenEnum::Home, {.Interval = 9});
  updates->RegisterAction(ScreenEnum::Home, [this] {
    // Fails in the first round, when ticks is still 0, and must not keep the action behind it from
    // running.
    if (ticks == 0) throw std::runtime_error("broken feature");
  });
  updates->RegisterAction(ScreenEnum::Home, count);
  // The same action twice counts once, or the first round would give 2 ticks.
  updates->RegisterAction(ScreenEnum::Home, count);
  EXPECT_EQ(updates->GetInterval(ScreenEnum::Home), 0.5f);
  // A screen without an interval of its own answers 1.
  EXPECT_EQ(updates->GetInterval(ScreenEnum::Play), 1);

  updates->Run(ScreenEnum::Home);
  // A screen that already runs is left alone: no extra tick now, and no second loop later.
  updates->Run(ScreenEnum::Home);
  EXPECT_EQ(ticks, 1);
  // Rounds fall at 0.5 and 1.0 seconds, so 1 tick becomes 3. At time scale 0 none follow, because
  // the interval counts game time.
  Run(1.1);
  EXPECT_EQ(ticks, 3);
  Time::SetScale(0);
  Run(2);
  EXPECT_EQ(ticks, 3);
  Time::SetScale(1);

  updates->Stop(ScreenEnum::Home);
  Run(2);
  EXPECT_EQ(ticks, 3);
  // Running a stopped screen again gives a tick at once, without waiting for the interval.
  updates->Run(ScreenEnum::Home);
  EXPECT_EQ(ticks, 4);
  ExpectLogged("broken feature");

  updates->RegisterAction(ScreenEnum::Play, count);
  ExpectLogged("No update interval for Play");
}

TEST_F(CoreServicesTest, OtherThreadsHandTheirWorkToTheMainOne) {
  std::string order;
  const auto main = std::this_thread::get_id();
  std::thread([&] {
    // The thread has ended before the first check, so the empty text shows that queued work waits
    // for a frame. "c" is queued while "a" runs and therefore lands behind "b", which was already
    // waiting.
    MainThreadDispatcher::Enqueue([&] {
      order += std::this_thread::get_id() == main ? "a" : "?";
      MainThreadDispatcher::Enqueue([&] { order += "c"; });
    });
    MainThreadDispatcher::Enqueue(MainThreadDispatcher::ActionWrapper([&] { order += "b"; }));
  }).join();
  EXPECT_EQ(order, "");
  Frames();
  EXPECT_EQ(order, "abc");
}

TEST_F(CoreServicesTest, DespawnedObjectsAreHandedOutAgain) {
  const Ref<Node> original = Node::Make("apple"), shelf = Node::Make("shelf");
  const Ref<GPoolManager> pool = GPoolManager::I();
  const Ref<Node> first = pool->Spawn(original);
  // Gives the object a foreign parent, which the next spawn has to have removed.
  first->SetParent(shelf);
  EXPECT_EQ(pool->GetTemplate(first), original);
  pool->Despawn(first);
  EXPECT_FALSE(first->IsActive());
  EXPECT_FALSE(pool->IsSpawned(first));

  EXPECT_EQ(pool->Spawn(original), first);
  EXPECT_TRUE(first->IsActive());
  EXPECT_FALSE(first->Parent());
  // The first one is out again, so the pool has to make another.
  const Ref<Node> second = pool->Spawn(original);
  EXPECT_NE(second, first);

  pool->DespawnAll(original);
  // Destroyed behind the pool's back while parked; a spawn must pass over such dead entries and
  // make a new object.
  DestroyNow(first);
  DestroyNow(second);
  EXPECT_TRUE(pool->Spawn(original)) << "although the parked ones were destroyed";

  // The shelf did not come from the pool, so it is logged and left active.
  pool->Despawn(shelf);
  ExpectLogged("Unknown Despawn Object");
  EXPECT_TRUE(shelf->IsActive());
  pool->Spawn(Ref<Node>());
  ExpectLogged("Error Unable Spawn null Object");
}

TEST_F(CoreServicesTest, PoolsOfComponentsKnowTheirOwn) {
  const Ref<Fruit> original = Node::Make("apple")->Add<Apple>();
  const Ref<ObjectPoolManager> pool = ObjectPoolManager::I();
  const Ref<Fruit> first = pool->Spawn(original);
  pool->Despawn(first);
  pool->Despawn(first);
  EXPECT_FALSE(first->IsActive());
  EXPECT_EQ(pool->Spawn(original), first);
  EXPECT_NE(pool->Spawn(original), first) << "released twice, handed out once";
  // The template is inactive now, just like a parked object, but despawning it must not move it
  // under a parent.
  original->SetActive(false);
  pool->Despawn(original);
  EXPECT_FALSE(original->GetNode()->Parent()) << "it is none of the pool's";
}

TEST_F(CoreServicesTest, ASourceIsReusedOnceItsSoundHasEnded) {
  const Ref<AudioSource> original = Node::Make("source")->Add<AudioSource>();
  original->SetClip(Assets::Load<AudioClip>("Sounds/Collect Item 2"));
  SoundPool pool(original);
  const auto play = [&] {
    const Ref<AudioSource> source = pool.Spawn();
    source->Play();
    return source;
  };
  const Ref<AudioSource> first = play(), second = play();
  EXPECT_NE(first, second);
  // A frame later both sounds still play, so a third source is needed.
  Frames();
  const Ref<AudioSource> third = play();
  EXPECT_TRUE(third != first && third != second);
  // Long enough for all three to end. They are then reused in the order in which they were first
  // handed out.
  Run(10);
  EXPECT_EQ(play(), first);
  EXPECT_EQ(play(), second);
}

TEST_F(CoreServicesTest, AnEffectGoesBackToItsPoolWhenItHasEnded) {
  // The five particles start at 0 and live 0.3 seconds, longer than the duration of 0.2. At 0.25
  // the effect is therefore still active, and at 0.5 it is back in the pool.
  WriteAsset("Sparks.xml", R"(
    <Particles duration="0.2" bursts="0 5" life="0.3 0.3" with="ParticleDespawner" ParticleDespawner.objectPoolType="ObjectPoolManager">
      <Node name="inside"/>
    </Particles>)");
  const Ref<Particles> original = Assets::Load<Node>("Sparks")->Get<Particles>();
  const Ref<Particles> sparks = ObjectPoolManager::I()->Spawn(original);
  // Changes the layer of the child as well; on its return the whole tree has to get its old layers
  // back.
  sparks->GetNode()->SetLayerOfAll(5);
  Run(0.25);
  EXPECT_TRUE(sparks->IsActive());
  Run(0.25);
  EXPECT_FALSE(sparks->IsActive());
  EXPECT_EQ(sparks->GetNode()->Child(0)->Layer(), LayerOf("Default"));
  EXPECT_EQ(ObjectPoolManager::I()->Spawn(original), sparks);
  Frames(2);
  EXPECT_EQ(sparks->Count(), 5) << "it plays again";
}

TEST_F(CoreServicesTest, AFullPoolDestroysWhatComesBack) {
  int made = 0;
  std::vector<int> destroyed;
  // The last number is how many values may be parked, here one.
  ObjectPool<int> pool({.create = [&] { return ++made; }, .onDestroy = [&](int& i) { destroyed.push_back(i); }}, 10, 1);
  int first = 0;
  {
    // This handle gives its 1 back at the end of the block. By then the 2 released below is parked
    // and fills the pool, so the 1 is destroyed and the next Get yields 2.
    const auto held = pool.Get(first);
    pool.Release(pool.Get());
  }
  EXPECT_EQ(destroyed, std::vector{1});
  EXPECT_EQ(pool.Get(), 2);
  EXPECT_EQ(pool.CountActive(), 2);
  // A pool that could park nothing is refused when it is made.
  EXPECT_THROW(ObjectPool<int>({.create = [] { return 0; }}, 10, 0), std::invalid_argument);
}

TEST_F(CoreServicesTest, AssetsAreLoadedByPathAtOnceOrLater) {
  WriteAsset("States/Notify.xml", "<Node name='Notify'/>");
  const Ref<Node> notify = AssetCaching::Instance().Get<Node>("States/Notify");
  ASSERT_TRUE(notify);
  EXPECT_EQ(AssetCaching::Instance().Get<Node>("States/Notify"), notify);
  EXPECT_FALSE(AssetCaching::Instance().Get<Node>("States/Missing"));

  std::vector<Ref<Node>> answers;
  const auto answer = [&](Ref<Node> loaded) { answers.push_back(loaded); };
  // The answer does not come within the call, even for an asset that is cached already. Both
  // arrive in the order asked, and a missing asset answers with null and a log entry.
  AssetLoader::Loader().LoadAsync<Node>("States/Notify", answer);
  AssetLoader::Loader().LoadAsync<Node>("States/Missing", answer);
  EXPECT_TRUE(answers.empty());
  Frames(2);
  EXPECT_EQ(answers, (std::vector<Ref<Node>>{notify, nullptr}));
  ExpectLogged("LoadAsync error: Failed to load asset at 'States/Missing' as type Node.");
}

TEST_F(CoreServicesTest, AHolderFindsExactTypes) {
  const Ref<Node> node = Node::Make("basket");
  const Ref<Apple> apple = node->Add<Apple>();
  const Ref<ComponentHolder> holder = node->Add<ComponentHolder>();
  EXPECT_EQ(holder->GetCachedComponent<Apple>(), apple);
  // An Apple is a Fruit, but the holder looks for the exact type and finds none.
  EXPECT_FALSE(holder->GetCachedComponent<Fruit>());
}
