/*
 * Limits how often a button's checks run, by remembering for each button the visit of its last
 * check and how many extra checks remain. CanCheck only reads this record and Count changes it, so
 * a caller has to ask first and count afterwards. Available and auto-show checks use the same two
 * functions, told apart by the member pointers passed in.
 */
#include "game/app/home_buttons/home_button_extensions.h"

#include "game/app/home_buttons/home_visit.h"

namespace {

constexpr int kFreeChecks = 2;   // after the first one

struct LogicCheckData {
  int CheckAvailableCount = 0, CheckAutoShowCount = 0;   // the visit of the last check
  int RemainingCheckAvailableCount = kFreeChecks, RemainingCheckAutoShowCount = kFreeChecks;
};
Static<std::map<Ref<CoreLogic::IButton>, LogicCheckData>> checks;

bool CanCheck(const Ref<CoreLogic::IButton>& button, int LogicCheckData::*visit, int LogicCheckData::*remaining) {
  if (!button) return false;
  const auto found = checks->find(button);
  // For the check that creates the entry, within one visit: the first call finds none and leaves
  // 2, the second leaves 1, the third 0, and the fourth is refused. A new visit allows one more,
  // whatever remains.
  return found == checks->end() || found->second.*visit != HomeButtonExtensions::GetShowHomeCount() || found->second.*remaining > 0;
}

void Count(const Ref<CoreLogic::IButton>& button, int LogicCheckData::*visit, int LogicCheckData::*remaining) {
  if (!button) return;
  const auto [entry, isNew] = checks->try_emplace(button);
  entry->second.*visit = HomeButtonExtensions::GetShowHomeCount();
  // May fall below 0 over later visits; CanCheck only asks whether it is above 0.
  if (!isNew) entry->second.*remaining -= 1;
}

}   // namespace

bool HomeButtonExtensions::CanCheckAvailable(Ref<CoreLogic::IButton> button) {
  return CanCheck(button, &LogicCheckData::CheckAvailableCount, &LogicCheckData::RemainingCheckAvailableCount);
}
void HomeButtonExtensions::UpdateCheckAvailableCount(Ref<CoreLogic::IButton> button) {
  Count(button, &LogicCheckData::CheckAvailableCount, &LogicCheckData::RemainingCheckAvailableCount);
}
bool HomeButtonExtensions::CanCheckAutoShow(Ref<CoreLogic::IButton> button) {
  return CanCheck(button, &LogicCheckData::CheckAutoShowCount, &LogicCheckData::RemainingCheckAutoShowCount);
}
void HomeButtonExtensions::UpdateCheckAutoShowCount(Ref<CoreLogic::IButton> button) {
  Count(button, &LogicCheckData::CheckAutoShowCount, &LogicCheckData::RemainingCheckAutoShowCount);
}
void HomeButtonExtensions::ForgetChecks() { checks->clear(); }
int HomeButtonExtensions::GetShowHomeCount() { return HomeVisit::Count; }
