/*
 * Holds a player's record of one season and writes it as JSON under its own playerPrefsKey. The
 * operations change the fields in memory and then store the whole record, so code that sets a
 * field directly has to call SaveData itself. What was won waits in tempData: CountTempData adds
 * to it, and SubtractMissionData takes away what is used.
 */
#include "game/meta/mission_pass/season/mission_pass_user_progress.h"

#include "engine/device/store.h"

namespace MetaLayer::MissionPass {

namespace Data {
DESCRIBE(RewardData, FIELDS(isUnlocked, isClaimed))
DESCRIBE(CheckPoint, FIELDS(rewardDataFree, rewardDataVip, progresses, isTracked))
}   // namespace Data
DESCRIBE(CountableMissionData, FIELDS(missionType, quantity, customItemName))
DESCRIBE(MissionPassUserProgress, FIELDS(rawData, currentSeason, checkPoints, tempData, bonusBankLevel, bonusBankTempData, isActivePass,
                                         currentCheckPoint, isCompleteAllCheckPoint, levelNeedPassToClaimBonusBank, playerPrefsKey, eventKey))

using Progress = MissionPassUserProgress;

// ---------------------------------------------------------------- the store

Shared<Progress> Progress::Read(const std::string& text) {
  auto record = New<Progress>();
  if (!FromJson(text, *record)) return nullptr;
  // A record may come without its lists. Empty ones take their place, so the methods below can
  // count and search them without a test for null.
  if (!record->checkPoints) record->checkPoints = List<Data::CheckPoint>();
  if (!record->tempData) record->tempData = List<CountableMissionData>();
  return record;
}

// The key is a field of the record itself, so it must be set before the first save.
void Progress::SaveData() const {
  const std::string text = ToJson(*this);
  Store::SetText(playerPrefsKey, text);
  Log::Info("user progress save data with key [" + playerPrefsKey + "]: " + text);
}
std::string Progress::GetData() const { return Store::GetText(playerPrefsKey); }
// Replaces only the stored text. The fields of this object stay as they were, and its next
// SaveData would write them over the new text; LoadData gives a fresh record instead.
void Progress::SetData(const std::string& text) const { Store::SetText(playerPrefsKey, text); }
void Progress::DeleteData() const { Store::Delete(playerPrefsKey); }

// ---------------------------------------------------------------- the ladder

Data::CheckPoint* Progress::GetCheckPoint(int index) const { return index >= 0 && index < checkPoints.Count() ? &checkPoints[index] : nullptr; }

bool Progress::AnyUnclaimReward() const {
  const auto isTaken = [](const Data::RewardData& reward) { return reward.isUnlocked && reward.isClaimed; };
  return checkPoints.FindIndex([&](const Data::CheckPoint& c) { return isTaken(c.rewardDataFree) || isTaken(c.rewardDataVip); }) >= 0;
}

void Progress::SetCurrentCheckPoint(int index) {
  currentCheckPoint = index;
  SaveData();
}
void Progress::SetActivePass(bool isActive) {
  isActivePass = isActive;
  SaveData();
}

// The bank never rises above levelNeedPassToClaimBonusBank: at 13 of 15, adding 5 gives 15, and
// the other 3 are dropped. While that limit is still 0, nothing can be gathered.
void Progress::IncreaseBonusBankLevel(int levelToAdd) {
  if (!isActivePass) return;
  bonusBankLevel = std::min(AddSaturated(bonusBankLevel, levelToAdd), levelNeedPassToClaimBonusBank);
  SaveData();
}
void Progress::ResetBonusBankLevel() {
  if (!isActivePass) return;
  bonusBankLevel = 0;
  SaveData();
}
void Progress::SetBonusBankTempData(int value) {
  bonusBankTempData = value;
  SaveData();
}

// ---------------------------------------------------------------- what is pending

static bool IsCounted(MissionType type) { return type == MissionType::Level || type == MissionType::Collect; }

// Type and name must both match, so each collected item has a counter of its own. The pointer
// leads into tempData, and a write through it changes the record.
CountableMissionData* Progress::Find(MissionType type, const std::string& customItemName) const {
  const int index = tempData.FindIndex([&](const CountableMissionData& c) { return c.missionType == type && c.customItemName == customItemName; });
  return index < 0 ? nullptr : &tempData[index];
}

// The first win of a kind adds a counter and later ones raise it: 3 and then 4 of the same item
// make 7. The sum is saturated, so a huge amount can't wrap around to a negative one.
void Progress::CountTempData(MissionType type, int quantity, const std::string& customItemName) {
  if (CountableMissionData* counter = Find(type, customItemName)) {
    if (IsCounted(type)) counter->quantity = AddSaturated(counter->quantity, quantity);
  } else {
    tempData.Add({type, quantity, customItemName});
  }
  SaveData();
}

// With 5 pending, taking 3 returns 2, and taking 8 returns -3 while the counter stops at 0.
// kNothingPending is the lowest int, which keeps "there is no counter" apart from such a
// shortfall; callers must test for it before they reckon with the result.
int Progress::SubtractMissionData(MissionType type, int quantity, const std::string& customItemName) {
  CountableMissionData* counter = Find(type, customItemName);
  if (!counter) return kNothingPending;
  int left = kNothingPending;
  if (IsCounted(type)) {
    left = counter->quantity - quantity;
    counter->quantity = std::max(left, 0);
  }
  SaveData();
  return left;
}

// Gives 0 for a missing counter, not kNothingPending, so the result can be compared or added
// directly.
int Progress::GetTempMissionData(MissionType type, const std::string& customItemName) const {
  const CountableMissionData* counter = IsCounted(type) ? Find(type, customItemName) : nullptr;
  return counter ? counter->quantity : 0;
}
bool Progress::AnyTempMissionData() const {
  // Used-up counters stay in the list with 0, so its length alone doesn't tell whether something
  // is pending.
  return tempData.FindIndex([](const CountableMissionData& counter) { return counter.quantity > 0; }) >= 0;
}

}   // namespace MetaLayer::MissionPass
