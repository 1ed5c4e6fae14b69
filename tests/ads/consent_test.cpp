/*
 * Starts the game from its first scene and checks whether the main scene is reached while the
 * consent form is open, broken or late. A form that stays open is scripted as an answer that never
 * comes.
 */
#include "engine/scene/scene.h"
#include "services/service.h"
#include "tests/rig/rig.h"

namespace {
class ConsentTest : public Rig {
 protected:
  // Whether the main scene is there after so many seconds.
  bool IsInGame(double seconds) {
    Scene::Load(0);
    Run(seconds);
    return Scene::IsLoaded(2);
  }
};
}   // namespace

TEST_F(ConsentTest, TheFirstStartWaitsForTheAnswerAndNoOtherDoes) {
  // For one call only, so the form of the next start is answered.
  Services::SetScript("Consent.LoadAndShowForm", {.silent = true, .calls = 1});
  EXPECT_FALSE(IsInGame(30)) << "the form is still open";
  Restart();
  EXPECT_TRUE(IsInGame(10));
  Restart();
  // Forgets the second start, so the loop sees only the third one's calls.
  Services::TakeCalls();
  EXPECT_TRUE(IsInGame(10));
  for (const Services::Call& call : Services::TakeCalls()) {
    if (call.name == "Consent.LoadAndShowForm") EXPECT_FALSE(call.arguments.Get("required").Get<bool>());
  }
}

TEST_F(ConsentTest, AFormThatFailsHoldsNobody) {
  Services::SetScript("Consent.LoadAndShowForm", {.failure = "broken"});
  EXPECT_TRUE(IsInGame(10));
}

TEST_F(ConsentTest, ASlowConnectionStillBringsTheForm) {
  Services::SetScript("Consent.UpdateInformation", {.delay = 2.5, .calls = 1});
  Services::SetScript("Consent.LoadAndShowForm", {.silent = true, .calls = 1});
  EXPECT_FALSE(IsInGame(30)) << "the form is open";
}
