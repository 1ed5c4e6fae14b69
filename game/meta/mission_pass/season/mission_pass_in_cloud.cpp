/*
 * Ties the classic pass to the cloud save through the entry registered at the end. Its functions
 * look the pass up anew at each call instead of keeping a reference, and hand the progress over as
 * one text.
 */
#include "game/core/constant.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/online/cloud_save/cloud_part.h"

static Ref<MissionPassManager> ClassicPass() { return MissionPassMainController::I()->GetManager(Constant::KeyMissionPass); }

static std::string Push() { return ClassicPass() ? ClassicPass()->UserProgressData() : ""; }
static void Pull(const std::string& state) {
  if (const auto pass = ClassicPass()) pass->CheckMissionPassData(state);
}
static void Forget() {
  if (const auto pass = ClassicPass()) pass->RefreshData();
}
static std::string Season() {
  // The saved season is asked for again after CheckAvailable, which may have changed it. The
  // result joins event key and season number, so season 3 of "abc" gives "abc/3", and another
  // season gives another text.
  const auto pass = ClassicPass();
  if (pass && pass->UserProgress() && !pass->IsInSavedSeason()) pass->CheckAvailable();   // on with the season that runs
  return pass && pass->IsInSavedSeason() ? pass->UserProgress()->eventKey + "/" + ToText(pass->UserProgress()->currentSeason) : "";
}
static int Passes() { return ClassicPass()->UserProgress()->isActivePass ? 1 : 0; }
static void Activate(int) { ClassicPass()->ActivatePass(); }
static const Registry<CloudPart>::Entry kCloud(
    "missionPassData", {.Push = &Push, .Pull = &Pull, .Delete = &Forget, .Season = &Season, .Count = &Passes, .Add = &Activate});
