/*
 * Checks who is called when a signal is raised, in which order, and what happens when listeners
 * leave, join, fail or vanish on the way. Listeners write their name and the number into one text,
 * so a single comparison shows both calls and order. The last tests cover references to objects
 * that are gone and statics that return to their first value.
 */
#include <gtest/gtest.h>

#include "engine/base/base.h"

namespace {

struct Ear : Object {
  std::string* heard;
  std::string name;
  Signal<int>* signal = nullptr;

  Ear(std::string* heard, std::string name) : heard(heard), name(std::move(name)) {}
  void Hear(int i) { *heard += name + std::to_string(i) + " "; }
  // Removes itself while the signal is still walking its listeners.
  void HearAndLeave(int i) {
    Hear(i);
    signal->Remove(this, &Ear::HearAndLeave);
  }
  void Fail(int) { throw std::runtime_error("no"); }
};

}   // namespace

TEST(SignalTest, ListenersAreCalledInOrderAndTheGoneAreSkipped) {
  std::string heard;
  Signal<int> signal;
  Ear a(&heard, "a");
  auto b = std::make_unique<Ear>(&heard, "b");
  signal.Add(&a, &Ear::Hear);
  signal.Add(b.get(), &Ear::Hear);
  // The same listener may be added twice and is then called twice.
  signal.Add(&a, &Ear::Hear);
  signal.Raise(1);
  // The object goes without being removed from the signal first, and the next raise has to skip
  // it.
  b.reset();
  // Takes away only one of the two entries, so "a2" is heard once.
  signal.Remove(&a, &Ear::Hear);
  signal.Raise(2);
  EXPECT_EQ(heard, "a1 b1 a1 a2 ");
  EXPECT_TRUE(signal.Has({&a, &Ear::Hear}));
  EXPECT_FALSE(signal.Has({&a, &Ear::Fail}));
}

TEST(SignalTest, ARaiseWalksTheListAsItWas) {
  std::string heard;
  Signal<int> signal;
  Ear a(&heard, "a"), b(&heard, "b");
  a.signal = &signal;
  signal.Add(&a, &Ear::HearAndLeave);
  signal.Add([&](int i) {
    if (i == 1) signal.Add(&b, &Ear::Hear);
  });
  // The second ear joins during this raise and hears nothing of it. By the next one the first ear
  // has left, so only "b2" follows.
  signal.Raise(1);
  signal.Raise(2);
  EXPECT_EQ(heard, "a1 b2 ");
}

TEST(SignalTest, OneFailureStopsOnlyAStrictRaise) {
  std::string heard;
  Signal<int> signal;
  Ear a(&heard, "a");
  signal.Add(&a, &Ear::Fail);
  signal.Add(&a, &Ear::Hear);
  Log::SetPrinting(false);
  // The failure goes to the log and the listener after it is still called.
  signal.Raise(1);
  EXPECT_EQ(heard, "a1 ");
  EXPECT_TRUE(Contains(Log::Take().back().text, "no"));
  // Here the exception comes out, and the listener behind the failing one isn't reached, so the
  // text stays as it was.
  EXPECT_THROW(signal.RaiseStrictly(2), std::runtime_error);
  EXPECT_EQ(heard, "a1 ");
}

TEST(RefTest, SaysWhenItsObjectIsGone) {
  std::string heard;
  auto ear = std::make_unique<Ear>(&heard, "a");
  const Ref<Ear> ref = ear.get();
  const Ref<Object> same = ref;
  EXPECT_TRUE(ref);
  EXPECT_EQ(ref, same);
  EXPECT_EQ(same.As<Ear>(), ref);
  const uint64_t id = ref.Id();
  ear.reset();
  EXPECT_FALSE(ref);
  EXPECT_EQ(ref, nullptr);
  // The id outlives the object, although the reference already equals null.
  EXPECT_EQ(ref.Id(), id);
  EXPECT_THROW(ref->Hear(1), MissingObject);
}

TEST(StaticTest, OneCallBringsBackTheFirstMoment) {
  static Static<int> count{5};
  static Static<List<int>> all{}, two{List<int>{1, 2}};
  count = 8;
  all->Add(1);
  two->Add(3);
  // A list taken before the reset keeps its item; the reset must not empty what others still hold.
  const List<int> held = all;
  ResetStatics();
  EXPECT_EQ(count, 5);
  EXPECT_EQ(all->Count(), 0);
  EXPECT_EQ(two->Count(), 2);
  EXPECT_EQ(held.Count(), 1);
}
