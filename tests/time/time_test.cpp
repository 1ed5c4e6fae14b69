/*
 * Checks game time, the wall clock, routines, posted work and tweens against exact frame counts
 * and positions. The rig steps time at 60 frames a second, so 0.4 seconds are 24 frames and a
 * linear move of 10 in one second can be worked out by hand. Idler keeps a log of what ran and in
 * which order, which is how most routine and callback tests see their result.
 */
#include "engine/time/time.h"

#include "engine/scene/frame.h"
#include "engine/time/post.h"
#include "engine/time/tween.h"
#include "tests/rig/rig.h"

namespace {

class Idler : public Component {
  COMPONENT(Idler, Component)
 public:
  std::string log;
  void Note(const std::string& what) { log += what + " "; }
};
DESCRIBE(Idler)

class TimeTest : public Rig {
 public:
  Ref<Idler> Make(Ref<Node> parent = nullptr) { return Node::Make("idler", parent)->Add<Idler>(); }
  // Tests the condition before each frame, so it returns 0 if that already holds. The cap ends a
  // wait that would go on for good, and the count then fails the comparison.
  int FramesUntil(const std::function<bool()>& over) {
    int frames = 0;
    while (!over() && frames < 10'000) Frames(), frames++;
    return frames;
  }
};

// Both parameters are taken by value because the routine outlives the call that made it. The same
// wait is used twice and must count from the start each time.
Routine Steps(Ref<Idler> idler, Wait wait) {
  idler->Note("first");
  co_await wait;
  idler->Note("second");
  co_await wait;
  idler->Note("third");
}

}   // namespace

TEST_F(TimeTest, FixedStepsFollowGameTime) {
  class Counter;
  static int steps = 0;
  steps = 0;
  const Ref<Idler> idler = Make();
  idler->StartRoutine([]() -> Routine {
    while (true) {
      co_await PhysicsStep();
      steps++;
    }
  });
  Run(10);
  EXPECT_EQ(steps, 500);
  Time::SetScale(0);
  Run(1);
  EXPECT_EQ(steps, 500);
  Time::SetScale(1);
  // At 0.02 seconds a step, a minute would need 3000 steps. Only 16 are made, so one long frame
  // cannot flood the game with physics.
  Frame::Run(60);   // the window was dragged for a minute
  EXPECT_EQ(steps, 516);
}

TEST_F(TimeTest, ARunningWallClockNeverShowsOneInstantTwice) {
  const DateTime first = Time::Now(), second = Time::Now();
  EXPECT_LT(first, second);
  Time::Freeze(true);
  EXPECT_EQ(Time::Now(), Time::Now());
  Time::SetNow(DateTime(2027, 1, 1, 0, 0, 0, DateKind::Universal));
  Run(1);
  EXPECT_EQ(Time::UtcNow(), DateTime(2027, 1, 1));
  Time::Freeze(false);
  Run(1);
  EXPECT_NEAR((Time::UtcNow() - DateTime(2027, 1, 1)).TotalSeconds(), 1, 1e-4);
}

TEST_F(TimeTest, RoutinesRunToTheirFirstWaitAtOnce) {
  const Ref<Idler> idler = Make();
  const RoutineHandle handle = idler->StartRoutine(Steps(idler, Seconds(0.4)));
  EXPECT_EQ(idler->log, "first ");
  EXPECT_EQ(FramesUntil([&] { return idler->log != "first "; }), 24);
  EXPECT_EQ(FramesUntil([&] { return !handle.Running(); }), 24);
  EXPECT_EQ(idler->log, "first second third ");
}

TEST_F(TimeTest, RoutinesEndWithTheirObject) {
  const Ref<Node> parent = Node::Make("parent");
  const Ref<Idler> hidden = Make(parent), disabled = Make();
  hidden->StartRoutine(Steps(hidden, NextFrame()));
  disabled->StartRoutine(Steps(disabled, NextFrame()));
  // Switching the node off ends its routines for good, even if it comes back in the same frame.
  // Disabling only the component leaves them running.
  parent->SetActive(false);
  parent->SetActive(true);
  disabled->SetEnabled(false);
  Frames(5);
  EXPECT_EQ(hidden->log, "first ");
  EXPECT_EQ(disabled->log, "first second third ");
}

TEST_F(TimeTest, ARoutineMaySwitchOffItsOwnObject) {
  const Ref<Idler> idler = Make();
  idler->StartRoutine([idler]() -> Routine {
    const std::string local = "the running step ends";
    co_await NextFrame();
    // The routine is ended while it is still running, so its locals must live until the next wait.
    // Nothing after that wait may run.
    idler->SetActive(false);
    idler->Note(local);
    co_await NextFrame();
    idler->Note("never");
  });
  Frames(5);
  EXPECT_EQ(idler->log, "the running step ends ");
}

TEST_F(TimeTest, WhoeverWaitsForAFailedRoutineGoesOn) {
  const Ref<Idler> idler = Make();
  const auto fails = []() -> Routine {
    co_await NextFrame();
    throw std::runtime_error("on purpose");
  };
  idler->StartRoutine([idler, fails]() -> Routine {
    co_await fails();
    idler->Note("on");
    Tween tween = tween::Scale(idler, 2, 100);
    // The copied handle still steers the same tween. Killing it must release the routine, which
    // would otherwise wait 100 seconds.
    tween::Call(0.1f, [tween]() mutable { tween.Kill(); });
    co_await tween;
    idler->Note("and on");
  });
  Run(0.2);
  EXPECT_EQ(idler->log, "on and on ");
  ExpectLogged("on purpose");
}

TEST_F(TimeTest, PostedWorkKeepsItsOrder) {
  std::string order;
  Post([&] {
    order += "a";
    // Work posted from posted work joins the end of the same frame's queue, after b.
    Post([&] { order += "c"; });
  });
  Post([&] { order += "b"; });
  Frames();
  EXPECT_EQ(order, "abc");
  // The fault ends the posted work of this frame, but d is kept for the next one.
  Post([] { throw std::runtime_error("on purpose"); });
  Post([&] { order += "d"; });
  Frames();
  EXPECT_EQ(order, "abc");
  Frames();
  EXPECT_EQ(order, "abcd");
  ExpectLogged("on purpose");
}

TEST_F(TimeTest, ATweenEndsBeforeAWaitOfItsLength) {
  const Ref<Idler> idler = Make();
  tween::Scale(idler, 2, 0.4f).OnComplete([=] { idler->Note("tween"); });
  idler->StartRoutine([idler]() -> Routine {
    co_await Seconds(0.4f);
    idler->Note("wait");
  });
  // The log must match in this exact order. If the wait came first, the condition would never
  // hold.
  EXPECT_EQ(FramesUntil([&] { return idler->log == "tween wait "; }), 24);
  EXPECT_EQ(idler->GetNode()->LocalScale(), Vec3::All(2));
}

TEST_F(TimeTest, TweensReadTheirStartWhenMotionBegins) {
  const Ref<Node> n = Node::Make("n");
  tween::MoveLocal(n, {10, 0, 0}, 1).Ease(Ease::Linear).Delay(0.5f);
  // The node moves during the delay, so the tween starts from 4: halfway to 10 is 7, where a start
  // read too early would give 5.
  n->SetLocalPosition({4, 0, 0});
  Run(1);
  EXPECT_NEAR(n->LocalPosition().x, 7, 1e-3);
  Run(0.5);
  EXPECT_EQ(n->LocalPosition().x, 10);
}

TEST_F(TimeTest, KillingNeverCompletesAndCompletingDoes) {
  const Ref<Idler> idler = Make();
  const Ref<Node> n = idler->GetNode();
  tween::Scale(n, 2, 1).OnComplete([=] { idler->Note("scale"); });
  tween::MoveLocal(n, {1, 0, 0}, 1).Id("x").OnComplete([=] { idler->Note("move"); });
  tween::WithId("x").Complete();
  // Only the scale tween is left to kill. It never reports completion, and the scale stays at 1
  // because no frame has passed.
  tween::Of(n).Kill();
  Run(2);
  EXPECT_EQ(idler->log, "move ");
  EXPECT_EQ(n->LocalScale(), Vec3::All(1));
  tween::Scale(n, 3, 0).OnComplete([=] { idler->Note("at once"); });
  EXPECT_EQ(idler->log, "move at once ");
  tween::Scale(n, 4, 1);
  Destroy(n);
  Run(2);
  EXPECT_EQ(tween::Count(), 0u);
}

TEST_F(TimeTest, PausedTweensGoOnWhereTheyWere) {
  const Ref<Node> n = Node::Make("n");
  Tween t = tween::MoveLocal(n, {10, 0, 0}, 1).Ease(Ease::Linear);
  Run(0.5);
  t.Pause();
  Run(3);
  t.Resume();
  Run(0.25);
  EXPECT_NEAR(n->LocalPosition().x, 7.5, 0.01);
  t.SetSpeed(0.5f);
  Run(0.25);
  EXPECT_NEAR(n->LocalPosition().x, 8.75, 0.01);
  // Restart goes back to the beginning but keeps the half speed: 0.4 seconds cover 2, not 4.
  t.Restart();
  Run(0.4);
  EXPECT_NEAR(n->LocalPosition().x, 2, 0.01);
}

TEST_F(TimeTest, LoopsRestartReturnAndAddUp) {
  const Ref<Node> n = Node::Make("n");
  int loops = 0;
  // Starts afresh from the origin with each call, loops included, so the later check of loops
  // speaks for the call just before it.
  const auto at = [&](LoopKind kind, double seconds) {
    tween::All().Kill();
    n->SetLocalPosition({});
    loops = 0;
    tween::MoveLocal(n, {10, 0, 0}, 1).Ease(Ease::Linear).Loops(3, kind).OnLoop([&] { loops++; });
    Run(seconds);
    return std::round(n->LocalPosition().x * 10) / 10;
  };
  EXPECT_EQ(at(LoopKind::Restart, 1.5), 5);
  EXPECT_EQ(at(LoopKind::Yoyo, 1.25), 7.5);
  EXPECT_EQ(at(LoopKind::Incremental, 1.5), 15);
  EXPECT_EQ(at(LoopKind::Incremental, 5), 30);
  EXPECT_EQ(loops, 3);
  EXPECT_EQ(at(LoopKind::Yoyo, 5), 10);
}

TEST_F(TimeTest, DelayedCallsBelongToNobody) {
  int calls = 0;
  Time::SetScale(0);
  // These calls run although game time stands still, but even a delay of 0 waits for the next
  // frame.
  tween::Call(0, [&] { calls++; });
  EXPECT_EQ(calls, 0);
  Frames();
  EXPECT_EQ(calls, 1);
  tween::Call(0.5f, [&] { calls++; }).Loops(-1).Id("every");
  Run(1.6);
  EXPECT_EQ(calls, 4);
  tween::WithId("every").Kill();
  Run(2);
  EXPECT_EQ(calls, 4);
}

TEST_F(TimeTest, SequencesKeepTheirTimeline) {
  const Ref<Idler> idler = Make();
  const Ref<Node> n = idler->GetNode();
  // One pass takes 3 seconds: the move with the scaling beside it, the call at 1, a pause until 2,
  // then the way back.
  Sequence s;
  s.Append(tween::MoveLocal(n, {10, 0, 0}, 1).Ease(Ease::Linear)).Join(tween::Scale(n, 2, 0.5f)).Call([=] { idler->Note("moved"); });
  s.Pause(1).Append(tween::MoveLocal(n, {0, 0, 0}, 1).Ease(Ease::Linear));
  s.Play().Loops(2, LoopKind::Yoyo).OnComplete([=] { idler->Note("done"); });
  Run(0.5);
  EXPECT_NEAR(n->LocalPosition().x, 5, 1e-3);
  EXPECT_EQ(n->LocalScale().x, 2);
  Run(2);
  EXPECT_NEAR(n->LocalPosition().x, 5, 1e-3);
  EXPECT_EQ(idler->log, "moved ");
  Run(1);
  EXPECT_NEAR(n->LocalPosition().x, 5, 1e-3);
  // Now at 5.75 of 6 seconds, the second pass runs backwards and stands at 0.25 of the timeline,
  // so x is 2.5. It crossed the call again at second 5.
  Run(2.25);
  EXPECT_NEAR(n->LocalPosition().x, 2.5, 0.01);
  EXPECT_EQ(idler->log, "moved moved ");
  Run(0.5);
  EXPECT_EQ(idler->log, "moved moved done ");
  EXPECT_EQ(n->LocalPosition().x, 0);
}

TEST_F(TimeTest, PathsAreWalkedAtEvenSpeed) {
  const Ref<Node> n = Node::Make("n");
  tween::Along(n, Path::Through({{10, 0, 0}, {10, 10, 0}}).LookAhead(0.01f), 1).Ease(Ease::Linear);
  Vec3 last;
  float least = 100, most = 0;
  for (int i = 0; i < 61; i++) {
    Frames();
    // The first frame has no earlier position and the last may be a shorter step, so neither is
    // measured.
    if (i > 0 && i < 60) least = std::min(least, Distance(last, n->Position())), most = std::max(most, Distance(last, n->Position()));
    last = n->Position();
  }
  EXPECT_EQ(last, Vec3(10, 10, 0));
  EXPECT_LT(most / least, 1.1f);
}
