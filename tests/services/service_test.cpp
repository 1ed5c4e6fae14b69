#include "services/service.h"

#include "engine/device/files.h"
#include "tests/rig/rig.h"

namespace {

class Oracle {
 public:
  virtual ~Oracle() = default;
  virtual Task<std::string> Ask(std::string question) = 0;
};

class LocalOracle : public Oracle {
  Task<std::string> Ask(std::string question) override {
    return Answer<std::string>("Oracle.Ask", {{"question", question}, {"length", int64_t(question.size())}}, [=] {
      if (question == "why") throw std::runtime_error("no reason");
      return "yes to " + question;
    });
  }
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
  Services::SetScript("Oracle.Ask", {.delay = 2, .calls = 2});
  EXPECT_EQ(Ask("e", 1.9), "nothing");
  EXPECT_EQ(Ask("e", 2.1), "yes to e");
  Device::SetConnected(false);
  EXPECT_EQ(Ask("f"), "failed: offline");
}

TEST_F(ServiceTest, CallsAreOnRecordWithTheirTypes) {
  Ask("a \"b\"");
  const auto calls = Services::TakeCalls();
  ASSERT_EQ(calls.size(), 1u);
  EXPECT_EQ(calls[0].arguments.Get("length").Get<int64_t>(), 5);
  EXPECT_EQ(*Files::Read("calls.log"), "Oracle.Ask question=\"a \\\"b\\\"\" length=5L\n");
}
