/*
 * Spends the chosen boosters when a level starts and can return them if the app ends before the
 * level is saved. TakeAlong notes what was spent, Arrive clears the note and saves the game, and
 * GiveBack returns whatever is still noted.
 */
#include "game/flow/level_start/pre_boosters.h"

#include "engine/ui/graphics/text.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/core/constant.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/save_load_manager.h"
#include "game/player/player_data_manager.h"

DESCRIBE(PreBoosterTitle, FIELDS(tooEarly))

static constexpr PlayerDataEnum kOnTheWay = PlayerDataEnum::PreBoostersOnTheWay;   // a bit for each kind, in the order of All

// Runs until its handle is stopped, so whoever starts it must stop it on leaving.
void PreBoosters::UpdateUI() {
  for (const BoosterType type : All) BoosterButtonManager::UpdateUI(type);
}

Routine PreBoosters::KeepUpToDate() {
  for (;;) {
    UpdateUI();
    co_await Constant::wait500ms;
  }
}

// The totals before and after are compared because using a booster need not cost one. If Magnet
// and ExtraBox each went down, bits 0 and 2 give 5, and GiveBack returns one of each. The note
// outlives the app, so a new order of All would misread an old one.
void PreBoosters::TakeAlong() {
  int spent = 0;
  for (size_t i = 0; i < All.size(); i++) {
    const int before = BoosterTypeExtensions::GetTotal(All[i]);
    BoosterTypeExtensions::CheckUsingBooster(All[i]);
    if (BoosterTypeExtensions::GetTotal(All[i]) < before) spent |= 1 << i;
  }
  PlayerDataManager::SetValue(kOnTheWay, spent);
  const auto board = GameLogicController::I();
  board->ExtraBoxActivated = BoosterTypeExtensions::IsActive(BoosterType::ExtraBox);
  board->MagnetActivated = BoosterTypeExtensions::IsActive(BoosterType::Magnet);
  board->ExtraTimeActivated = BoosterTypeExtensions::IsActive(BoosterType::ExtraTime);
}

void PreBoosters::Arrive() {
  if (PlayerDataManager::IsValue(kOnTheWay, 0)) return;
  PlayerDataManager::SetValue(kOnTheWay, 0);
  SaveLoadManager::CheckAndSaveGame();
}

void PreBoosters::GiveBack() {
  const int spent = PlayerDataManager::GetValue<int>(kOnTheWay);
  for (size_t i = 0; i < All.size(); i++)
    if (spent >> i & 1) BoosterTypeExtensions::Increase(All[i], 1);
  // Cleared after the return, so a second call gives nothing.
  if (spent != 0) PlayerDataManager::SetValue(kOnTheWay, 0);
}

void PreBoosters::Drop(std::span<const BoosterType> kinds) {
  if (!FirebaseRemoteConfigMgr::ResetSelectPrebooster) return;
  for (const BoosterType type : kinds)
    if (BoosterTypeExtensions::IsActive(type)) BoosterTypeExtensions::SetActive(type, false, true);
}

// One kind within reach is enough to keep the usual text.
void PreBoosterTitle::OnEnable() {
  if (std::ranges::none_of(PreBoosters::All, BoosterTypeExtensions::MeetLevelRequired)) Get<Text>()->SetText(tooEarly);
}
