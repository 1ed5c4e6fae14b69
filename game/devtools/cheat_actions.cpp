/*
 * Builds the list of labelled actions for the testers' panel. All() adds most of them itself and
 * appends those of ListActions() at the end. Building the list only makes labels and closures; the
 * work, and most checks for an object that may be absent, happen when a button is pressed. Many
 * actions therefore do nothing outside the screen they belong to. The helpers above hold the
 * actions that need several steps.
 */
#include "engine/device/store.h"
#include "engine/render/frame_drawing.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/ads/ads_monitor.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/counters/combo_bar.h"
#include "game/core/connectivity_manager.h"
#include "game/core/constant.h"
#include "game/devtools/cheat_editor.h"
#include "game/flow/game_manager.h"
#include "game/flow/save_load_manager.h"
#include "game/home/panel_button_container.h"
#include "game/home/state_home.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/meta/chests/button_chest.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"
#include "game/meta/weekly_challenge/progress/weekly_challenge_player_prefs.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/minigames/goods_sort/alert_manager.h"
#include "game/minigames/hub/state_mini_games.h"
#include "game/offers/piggy_bank/piggy_bank_controller.h"
#include "game/offers/shop/free_coin_packs.h"
#include "game/offers/shop/state_shop.h"
#include "game/online/user_manager.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/tutorial_data.h"
#include "game/social/kit/popups/social_pop_up_manager.h"

// What the buttons of the testers' panel do, feature by feature.
namespace {

// Each entry becomes one button that spawns this object on the board, so a new type needs only a
// new entry here.
constexpr SSObjectType kBoardBoosters[] = {SSObjectType::Hint,       SSObjectType::Freeze,     SSObjectType::Lightning, SSObjectType::Magnet1,
                                           SSObjectType::Magnet2,    SSObjectType::Magnet3,    SSObjectType::Shuffle,   SSObjectType::Undo,
                                           SSObjectType::ExtraTime1, SSObjectType::ExtraTime2, SSObjectType::ExtraTime3};
// Drives four loops in All(): adding one, adding unlimited time, and the two that set to 0. A new
// entry shows up in each, in the unlimited time loop only if the type allows it.
constexpr BoosterType kBoosters[] = {BoosterType::Freeze, BoosterType::Hint,    BoosterType::Magnet,  BoosterType::ExtraTime,
                                     BoosterType::Undo,   BoosterType::Shuffle, BoosterType::ExtraBox};

// Also refreshes the text on the home screen, if there is one. The text counts from 1:
// SetLevel(29) stores 29 and shows LEVEL 30.
void SetLevel(int level) {   // counted from 0
  GameData::SetCurrentLevel(level);
  if (const Ref<StateHome> home = StateManager::I()->StateHome; home && home->TextLevel) home->TextLevel->SetText("LEVEL " + ToText(level + 1));
}

void AddCoins(int amount) {
  GameData::IncreaseCoin(amount, "Unknown");
  // Raised after the change, so that listeners who read the coins then find the new amount.
  StateShop::OnUpdateCoin->Raise();
}

// Changes several saved values together. The level is counted from 0, so 95 is the one shown as
// LEVEL 96. It goes straight to GameData and not through SetLevel, so this function doesn't set
// the home screen's text.
void PretendOldVersion() {
  Store::Delete("coin");
  GameData::SetCurrentLevel(95);
  GameData::SetOldCoin(125);
  GameData::SetVersion("3.19.1");
  GameData::ResetDidChangeCoinValue();
}

void ToggleInternet() {
  ConnectivityManager::CheatEnableInternet = !ConnectivityManager::CheatEnableInternet;
  // Writes the flag after the flip, as 1 or 0, so the store agrees with the flag in memory.
  Store::SetInt("QBX_CheatEnableInternet", ConnectivityManager::CheatEnableInternet);
}

// Flips the flag in memory only; unlike ToggleInternet it writes nothing to the store.
void ToggleNewPack() {
  NewPackController::CheatNewPack = !NewPackController::CheatNewPack;
  Log::Info(std::string("Cheat unlock new pack ") + (NewPackController::CheatNewPack ? "Enabled" : "Disabled"));
}

// Gathers the whole panel into one log entry, a line for each button; the first follows the title
// directly. For layoutElement, false can mean two things: the button has no such element, or it
// has one that doesn't ignore the layout.
void PrintPanel(const std::string& title, const Ref<Node>& panel) {
  std::string text = title;
  for (const Ref<Node>& button : panel->Children()) {
    const auto element = button->TryGet<LayoutElement>();   // few of them need one
    text += Format("Name: {0}, active: {1}, layoutElement: {2}\n", button->Name(), button->IsActive(), element && element->ignoreLayout);
  }
  Log::Info(text);
}

void AddMissionPassPoints() {
  constexpr int kPoints = 10;
  const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass);
  // With no pass, or one whose condition isn't met, there is nothing to add points to.
  if (!pass || !pass->IsMatchCondition()) return;
  // The order matters: a pass with all its checkpoints complete puts the points in the bonus bank,
  // and the level is no longer asked about. Only an incomplete pass can be turned away for its
  // level.
  if (pass->IsCompleteAllCheckPoint())
    pass->IncreaseBonusBankLevel(kPoints);
  else if (pass->IsNotEnoughLevel())
    return;
  else
    pass->CountTempData(MissionType::Level, kPoints, "");
  // Reached only when the points were counted in one of the two ways, so the home button's value
  // rises by the same 10.
  DelegateButtonManager::IncreaseValue("mission_pass", kPoints);
}

void DeleteAccount() {
  UserManager::DeleteAccount();
  // The deletion has already been asked for; without a popup manager only the loading message is
  // left out.
  if (const auto popups = *SocialPopUpManager::Instance) popups->ShowLoading("Deleting your account...", 35);
}

}   // namespace

CheatEditor::Cheats CheatEditor::ListActions() {
  return {
      {"Clear Team Offer Data", [] { PlayerDataManager::DeleteValue(PlayerDataEnum::TeamOfferData); }},
      {"Add 10 point Mission Pass", AddMissionPassPoints},
      {"Reset free coin pack", [] { FreeCoinPack::ResetFreeCoin(), FreeCoinVideoPack::ResetUseCount(); }},
      {"Delete Account", DeleteAccount},
      {"Cheat Chest",
       [] {
         // Hidden chests are included, so those on a closed panel are unlocked too.
         for (const auto& chest : Scene::FindAll<Chest::ButtonChest>(Node::Hidden::Included)) chest->SetUnlocked(true);
       }},
      {"Print panel button",
       [] {
         const auto home = StateHome::Find();
         // The panels belong to the home screen; anywhere else there is nothing to print.
         if (!home) return;
         const Ref<PanelButtonContainer> panels = home->PanelButtonContainer();
         PrintPanel("PanelButtonLeft: ", panels->LeftButtonPanel());
         PrintPanel("PanelButtonRight: ", panels->RightButtonPanel());
       }},
      {"Show notify purchase vip sub", [] { StateManager::I()->LoadPopup("VipSubscriptionRenewNotification", false); }},
      {"Show Ads Monitor", [] { AdsMonitor::Init(), AdsMonitor::Show(); }},
  };
}

// The order of the add calls is the order of the list. Labels are fixed when the list is built,
// while levels and counts are read at the press, so a button can be used again and works on the
// current state.
CheatEditor::Cheats CheatEditor::All() {
  using VormelLibs::UFO::UFOData;
  Cheats all;
  const auto add = [&](std::string label, Action<> run) { all.push_back({std::move(label), std::move(run)}); };

  add("Delete UFO Tutorial", [] { TutorialData::DeleteData(TutorialItem::Ufo); });
  // The closure holds its own copy of the type, since the loop variable is gone by the time a
  // button is pressed.
  for (const SSObjectType type : kBoardBoosters)
    add(Format("Add 1 {0} to board", ToText(type)), [type] {
      // The combo bar does the spawning, so without one the press has no effect.
      if (const Ref<ComboBar> bar = ComboBar::I()) bar->SpawnBooster(type);
    });
  add("Cheat unlock new pack", ToggleNewPack);
  add("Cheat 1 Daily Gift", [] { CheatDayForDailyGift(1); });
  add("Cheat 10 Daily Gift", [] {
    // The work is done in the condition: the loop ends after ten calls or at the first that
    // returns false. If the fourth call returns false, there is no fifth.
    for (int i = 0; i < 10 && CheatDayForDailyGift(1); i++) {
    }
  });

  // The first call raises the level. SetLevel then gets the raised value back, which brings the
  // home screen's text in line.
  add("Increase 1 level", [] { GameData::IncreaseLevel(), SetLevel(GameData::GetCurrentLevel()); });
  add("Restart level", [] { RestartLevel(false); });
  add("Restart level with UFO", [] { RestartLevel(true); });
  add("Decrease 1 level", [] { SetLevel(std::max(GameData::GetCurrentLevel() - 1, 1)); });
  add("Cheat progress new pack", [] {
    // The number of missing levels is read once, before the first step: with 3 missing it takes
    // three steps, with 0 none. Asking again in the condition would count a shrinking number
    // against the steps.
    for (int left = NewPackController::LevelsToUnlockNewPack(); left > 0; left--) NewPackController::IncreaseLevelProgressUnlockPack();
  });

  // The amount stands twice, in the label and in the action; change both together.
  add(Format("Increase {0} coin Piggy Bank", 500), [] { PiggyBankController::IncreaseProgress(500); });
  for (const BoosterType type : kBoosters) add(Format("Add {0} {1}", 1, ToText(type)), [type] { BoosterTypeExtensions::Increase(type, 1); });
  add("Increase UFO Level", UFOData::IncreaseUFOLevel);
  add("Increase Playground play ticket", StateMiniGames::AddRemainingTurnForAllMiniGames);
  // Makes two buttons, for 50 and 100 stars; label and action take the number from the same
  // variable.
  for (const int stars : {50, 100}) add(Format("Collect {0} star", stars), [stars] { ChestUtilities::IncreaseStarChestProgress(stars); });

  // The label counts from 1 and the stored level from 0, so 211 stores 210 and 30 stores 29. The
  // home screen's text isn't set here, as it is in SetLevel.
  for (const int level : {211, 30}) add(Format("Set level to {0}", level), [level] { GameData::SetCurrentLevel(level - 1); });
  add("Reset First Time Free Continue", [] { PlayerDataManager::ResetValue<int>(PlayerDataEnum::FreeFirstTimeContinue); });
  add("Clear Save Game", [] { SaveLoadManager::ClearSaveGame(false); });
  add("Cheat no internet", ToggleInternet);
  add("Add 100 coin", [] { AddCoins(100); });

  add("Cheat Space Mission Win", [] { SpaceMissionSyncToMain::SetWinLoseSpaceMissionAfterPlay(true); });
  add("Cheat Space Mission Lose", [] { SpaceMissionSyncToMain::SetWinLoseSpaceMissionAfterPlay(false); });
  add("Set Time Up", [] {
    // Needs a running game; the clock's remaining time is set directly.
    if (const auto game = Scene::FindFirst<GameManager>()) game->ClockController->remainTime = 0;
  });
  add("Set Low Quality", [] { FrameDrawing::SetQuality(1); });
  add("Set Medium Quality", [] { FrameDrawing::SetQuality(2); });
  add("Clear auto show WC", [] {
    // Deletes the key itself, while the reset further down writes 0 under the key of another
    // getter.
    if (const auto keys = WeeklyChallengePlayerPrefs::I()) Store::Delete(keys->GetAutoShowNotificationPref());
  });

  // The check runs while the list is built, so types that can't be unlimited get no button here.
  // Each press adds one minute.
  for (const BoosterType type : kBoosters)
    if (BoosterTypeExtensions::CanBeUnlimitableBooster(type))
      add(Format("Add {0} min {1}", 1, ToText(type)), [type] { BoosterTypeExtensions::IncreaseUnlimitedTime(type, TimeSpan::FromMinutes(1)); });
  for (const BoosterType type : kBoosters)
    add(Format("Set unlimit {0} to 0", ToText(type)), [type] { BoosterTypeExtensions::IncreaseUnlimitedTime(type, TimeSpan()); });
  // Sets the total outright, whatever it was, and for each type in the list.
  for (const BoosterType type : kBoosters) add(Format("Set {0} count to 0", ToText(type)), [type] { BoosterTypeExtensions::SetTotal(type, 0); });

  add("Cheat old version", PretendOldVersion);
  add("Show x10 Coin popup", [] { StateManager::I()->LoadPopup("ChangeCurrency"); });
  add("Reset tutorial hidden", [] { TutorialData::DeleteData(TutorialItem::HiddenObject); });
  // This covers the whole store, also the value that ToggleInternet saved. The flags that the
  // cheats keep in memory aren't changed by this button.
  add("Delete all PlayerPrefs", Store::DeleteAll);
  add("GS set timer 10s", [] {
    // Instance is empty while that mini game isn't there, and then the press does nothing.
    if (const auto clock = *MiniGames::M02GS::AlertManager::Instance) clock->CheatTime();
  });
  add("Reset WC popup auto show", [] {
    if (const auto keys = WeeklyChallengePlayerPrefs::I()) Store::SetInt(keys->GetAutoShowNotificationStartLevelPref(), 0);
  });

  // The entries are moved out of the returned list, which isn't used again, so labels and closures
  // needn't be copied.
  for (Cheat& cheat : ListActions()) all.push_back(std::move(cheat));
  return all;
}
