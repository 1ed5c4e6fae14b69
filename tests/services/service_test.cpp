/*
 * Puts a small question-and-answer service through the layer that scripts and records calls.
 * LocalOracle hands its arguments and a closure to Answer. The fixture's own Ask lets time run
 * after the question and turns the outcome into one string: the answer, "cancelled", "failed: ..."
 * or "nothing". A script bends a given number of coming calls, so it is set just before the
 * question it is meant for. Other tests look at the call record, at callbacks bound to a destroyed
 * component and at references copied on several threads.
 */
#include "services/service.h"

#include <thread>

#include "engine/device/files.h"
#include "tests/rig/rig.h"

namespace {

class Oracle {
 public:
  virtual ~Oracle() = default;
  virtual Task<std::string> Ask(std::string question) = 0;
  virtual int Answered() const = 0;
};

class Asker : public Component {
  COMPONENT(Asker, Component)
};
DESCRIBE(Asker)

class LocalOracle : public Oracle {
  Task<std::string> Ask(std::string question) override {
    // What the closure throws becomes the failure of the task, so "why" ends as "failed: no
    // reason". Values of a script reach it as the map, which lets "answer" replace the usual
    // reply.
    return Answer<std::string>("Oracle.Ask", {{"question", question}, {"length", int64_t(question.size())}}, [=, this](const ValueMap& values) {
      if (question == "why") throw std::runtime_error("no reason");
      answered++;
      return values.Get("answer").Get<std::string>("yes to " + question);
    });
  }
  int Answered() const override { return answered; }
  int answered = 0;
};
SERVICE(Oracle, LocalOracle, "local")

class ServiceTest : public Rig {
 public:
  std::string Ask(const std::string& question, double seconds = 0.1) {
    const Task<std::string> task = Service<Oracle>().Ask(question);
    const auto heard = std::make_shared<std::string>("nothing");   // the answer may come after this call
    task.Then([heard](const Task<std::string>& t) { *heard = t.Succeeded() ? t.Result() : t.Cancelled() ? "cancelled" : "failed: " + t.Error(); });
    EXPECT_EQ(*heard, "nothing") << "an answer never comes inside the call";
    Run(seconds);
    return *heard;
  }
};

}   // namespace

TEST_F(ServiceTest, AnswersComeLaterAndAsScripted) {
  EXPECT_EQ(Ask("a"), "yes to a");
  EXPECT_EQ(Ask("why"), "failed: no reason");
  Services::SetScript("Oracle.Ask", {.failure = "busy", .calls = 1});
  EXPECT_EQ(Ask("b"), "failed: busy");
  Services::SetScript("Oracle.Ask", {.cancelled = true, .calls = 1});
  EXPECT_EQ(Ask("c"), "cancelled");
  Services::SetScript("Oracle.Ask", {.silent = true, .calls = 1});
  EXPECT_EQ(Ask("d", 100), "nothing");
  // Both calls take two seconds: 1.9 is too short, 2.1 is enough. Each call has its own string, so
  // the late answer to the first can't pass for the second's.
  Services::SetScript("Oracle.Ask", {.delay = 2, .calls = 2});
  EXPECT_EQ(Ask("e", 1.9), "nothing");
  EXPECT_EQ(Ask("e", 2.1), "yes to e");
  Services::SetScript("Oracle.Ask", {.calls = 1, .values = {{"answer", "perhaps"}}});
  EXPECT_EQ(Ask("f"), "perhaps");

  const int before = Service<Oracle>().Answered();
  Services::SetScript("Oracle.Ask", {.silent = true, .done = true, .calls = 1});
  EXPECT_EQ(Ask("g"), "nothing");
  EXPECT_EQ(Service<Oracle>().Answered(), before + 1) << "done, but the answer was lost";
  Device::SetConnected(false);
  EXPECT_EQ(Ask("f"), "failed: offline");
}

TEST_F(ServiceTest, CallsAreOnRecordWithTheirTypes) {
  Ask("a \"b\"");
  const auto calls = Services::TakeCalls();
  ASSERT_EQ(calls.size(), 1u);
  // The text a "b" has five characters with its blank and quotes.
  EXPECT_EQ(calls[0].arguments.Get("length").Get<int64_t>(), 5);
  EXPECT_EQ(*Files::Read("calls.log"), "Oracle.Ask question=\"a \\\"b\\\"\" length=5L\n");
}

TEST_F(ServiceTest, NobodyIsCalledWhoHasGone) {
  int calls = 0;
  const Ref<Asker> stays = Node::Make("stays")->Add<Asker>(), goes = Node::Make("goes")->Add<Asker>();
  for (const Ref<Asker>& asker : {stays, goes}) {
    Service<Oracle>().Ask("a").Then(asker.Get(), [&](const Task<std::string>&) { calls++; });
    asker->Later(0.05f, [&] { calls++; });
  }
  // Nothing has run yet. Of the four callbacks, the two bound to this asker must fall away.
  DestroyNow(goes->GetNode());
  Run(0.2);
  EXPECT_EQ(calls, 2);
}

TEST_F(ServiceTest, ReferencesMayBeCopiedOnOtherThreads) {
  const Ref<Asker> asker = Node::Make("asker")->Add<Asker>();
  const Action<> call = [asker] {};
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; i++)
    threads.emplace_back([=] {
      for (int n = 0; n < 20'000; n++) [[maybe_unused]] const Action<> copy = call.With(asker.TryGet());
    });
  // The main thread copies along with the other four. The last check waits for the join.
  for (int n = 0; n < 20'000; n++) [[maybe_unused]] const Ref<Asker> copy = asker;
  for (std::thread& thread : threads) thread.join();
  EXPECT_TRUE(asker);
}
