#include <benchmark/benchmark.h>
#include <btBulletDynamicsCommon.h>

#include "bench/heap.h"
#include "engine/scene/frame.h"
#include "engine/time/time.h"

// The heap of a large level: a step of the engine against the same bodies in Bullet alone, how long it takes to fall asleep,
// and what a frame costs from then on.

namespace {

constexpr int kKinds = 60, kRest = 100;   // steps after the last one was thrown

void Start() {
  Log::SetPrinting(false);
  Frame::Restart();
  Time::Simulate(DateTime(2026, 10, 20, 10, 0, 0, DateKind::Universal));
}

void PrintStep(benchmark::State& state) {
  state.counters["a step"] = benchmark::Counter(kKinds * 3 + kRest, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}

// Bullet, the same hulls, throws and settings, and nothing else.
class BareHeap {
 public:
  BareHeap() {
    gDeactivationTime = 0.5f;
    world.setForceUpdateAllAabbs(false);
    for (const auto& [centre, size] : Heap::Walls()) {
      const Vec3 half = size * 0.5f;
      shapes.push_back(std::make_unique<btBoxShape>(btVector3(half.x, half.y, half.z)));
      Add(0, {centre.x, centre.y, centre.z});
    }
  }
  ~BareHeap() {
    for (const auto& body : bodies) world.removeRigidBody(body.get());
  }
  void PourOne(int kind) {
    auto hull = std::make_unique<btConvexHullShape>();
    for (const Vec3& corner : Heap::Corners(kind)) hull->addPoint(btVector3(corner.x, corner.y, corner.z) * 0.93f, false);
    hull->recalcLocalAabb();
    shapes.push_back(std::move(hull));
    Add(1, {Heap::kSource.x, Heap::kSource.y, Heap::kSource.z});
    const Vec3 velocity = Heap::Throw(bodies.size() - 5);
    bodies.back()->setLinearVelocity({velocity.x, velocity.y, velocity.z});
  }
  void Step() {
    for (size_t i = 5; i < bodies.size(); i++) {
      const float age = static_cast<float>(bodies.size() - i) * Time::kFixedStep / Heap::kGrowing;
      if (age > 1.1f || !growing) continue;
      const float left = 1 - std::min(age, 1.0f), scale = Lerp(0.3f, 1.0f, 1 - left * left);
      bodies[i]->getCollisionShape()->setLocalScaling({scale, scale, scale});
    }
    world.stepSimulation(Time::kFixedStep, 0);
  }
  bool growing = true;

 private:
  void Add(float mass, btVector3 at) {
    btVector3 inertia(0, 0, 0);
    if (mass > 0) shapes.back()->calculateLocalInertia(mass, inertia);
    btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, shapes.back().get(), inertia);
    info.m_startWorldTransform.setIdentity();
    info.m_startWorldTransform.setOrigin(at);
    info.m_friction = 0.77f;
    info.m_linearDamping = 1 - std::pow(0.98f, 50.0f);
    info.m_angularDamping = 1 - std::pow(0.8f, 50.0f);
    bodies.push_back(std::make_unique<btRigidBody>(info));
    bodies.back()->setFlags(0);
    world.addRigidBody(bodies.back().get());
  }

  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  btSequentialImpulseConstraintSolver solver;
  btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
  std::vector<std::unique_ptr<btCollisionShape>> shapes;
  std::vector<std::unique_ptr<btRigidBody>> bodies;
};

void HeapStepBareBullet(benchmark::State& state) {
  Start();
  std::vector<int> kinds;
  const Heap same(kKinds);
  for (const Ref<Node>& thing : same.things) kinds.push_back(std::stoi(thing->Name()));
  for (auto _ : state) {
    BareHeap heap;
    for (const int kind : kinds) {
      heap.PourOne(kind);
      heap.Step();
    }
    heap.growing = false;
    for (int i = 0; i < kRest; i++) heap.Step();
  }
  PrintStep(state);
}
BENCHMARK(HeapStepBareBullet)->Unit(benchmark::kMillisecond);

void HeapStep(benchmark::State& state) {
  Start();
  for (auto _ : state) {
    Heap heap(kKinds);
    while (!heap.Poured()) {
      heap.PourOne();
      Frame::Run(Time::kFixedStep);
    }
    for (int i = 0; i < kRest; i++) Frame::Run(Time::kFixedStep);
  }
  PrintStep(state);
}
BENCHMARK(HeapStep)->Unit(benchmark::kMillisecond);

void SleepingHeapFrame(benchmark::State& state) {
  Start();
  Heap heap(kKinds);
  while (!heap.Poured()) {
    heap.PourOne();
    Frame::Run(Time::kFixedStep);
  }
  float seconds = 0, landed = 0;   // the last one often rolls off the heap long after it was thrown
  for (; !Physics::IsSleeping() && seconds < 60; seconds += Time::kFixedStep) {
    Frame::Run(Time::kFixedStep);
    if (heap.HighestSpeed() > 1) landed = seconds;
  }
  for (auto _ : state) Frame::Run(Time::kFixedStep);
  state.counters["slept after the last landing, s"] = seconds - landed;
  state.counters["after the last throw, s"] = seconds;
}
BENCHMARK(SleepingHeapFrame)->Unit(benchmark::kMillisecond);

}   // namespace
