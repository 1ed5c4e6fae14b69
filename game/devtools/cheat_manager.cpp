/*
 * Holds the level switch and the daily reward panel, two classes of the same name kept apart by a
 * namespace. The first publishes its setting in a static flag at start, then changes the
 * background or starts levels with a fixed size and count. The second edits stored reward keys and
 * leaves the shifting of claim times to CheatEditor.
 */
#include "game/devtools/cheat_manager.h"

#include "engine/device/store.h"
#include "engine/render/model_renderer.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/text.h"
#include "game/devtools/cheat_editor.h"
#include "game/flow/game_manager.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"

DESCRIBE(CheatManager, FIELDS(objectCount, originScale, _enableCheat, bg, objectsNeedToHide, cheatObjectList, objectsToEnable, _colors)
                           OPERATIONS(ChangeBackground, SpawnObject1, SpawnObject2))

void CheatManager::HideObjects() {
  for (const Ref<Node>& object : objectsNeedToHide) object->Ensure<CanvasGroup>()->SetAlpha(0);
}

void CheatManager::OnStart() {
  // The static flag takes this object's setting even when that is false, and the listed objects
  // are hidden in both cases.
  EnableCheat = _enableCheat;
  HideObjects();
  if (!EnableCheat) return;
  if (bg) {
    // A copy is coloured later, so the material that the background came with keeps its own
    // values.
    mat = bg->GetMaterial() ? bg->GetMaterial()->Copy() : New<Material>();
    mat->SetNumber("_Metallic", 1);
  }
  for (const Ref<Node>& object : objectsToEnable) object->SetActive(true);
  // Hides again after the activation, so that objects just switched on cannot leave a listed one
  // visible.
  HideObjects();
}

void CheatManager::ChangeBackground() {
  if (!bg || !mat) return;
  bg->SetMaterial(mat);
  // The index wraps by remainder: three colours give 0, 1, 2, then 0 again.
  if (!_colors.empty()) mat->SetColour("_Color", _colors[static_cast<size_t>(idx++) % _colors.size()]);
}

void CheatManager::StartLevel(float scale, int count) {
  // Both values must be in place before the level starts, since they describe that level.
  originScale = scale;
  objectCount = count;
  GameManager::I()->StartNewLevel(false);
}
void CheatManager::SpawnObject1() { StartLevel(1, 22); }
void CheatManager::SpawnObject2() { StartLevel(1.2f, 20); }

namespace DailyReward {

DESCRIBE(CheatManager, FIELDS(textEnableTimeServer) OPERATIONS(CheatEnableTimeServer, ClearDailyRewardData, CheatFor1DayPassed, CheatFor14DayCount))

void CheatManager::ShowChoice() {   // what a press changes to
  textEnableTimeServer->SetText(Store::GetInt(KeyUserDataUseTimeServer, 1) == 1 ? "Use local time" : "Use server time");
}

void CheatManager::CheatEnableTimeServer() {
  // An unset key counts as 1, so the first press stores 0 and the label then offers server time.
  Store::SetInt(KeyUserDataUseTimeServer, Store::GetInt(KeyUserDataUseTimeServer, 1) == 1 ? 0 : 1);
  ShowChoice();
}

void CheatManager::ClearDailyRewardData() {
  Log::Info("Cleared all Daily Reward data");
  for (const std::string& key : {DailyRewardConstant::KeyUserDataFirstDayClaim, DailyRewardConstant::KeyUserDataLastTimeClaim,
                                 DailyRewardConstant::KeyUserDataDailyRewardClaimCount, std::string("DailyRewardAutoShow")})
    Store::Delete(key);
}

void CheatManager::CheatFor1DayPassed() { CheatEditor::CheatDayForDailyGift(1); }
void CheatManager::CheatFor14DayCount() {
  Log::Info("Cheat for 14 day count");
  // Thirteen steps back make the first claim day 1 and today day 14.
  for (int i = 0; i < 13; i++) CheatFor1DayPassed();
}

}   // namespace DailyReward
