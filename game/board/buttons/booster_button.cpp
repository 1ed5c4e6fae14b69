/*
 * Runs the booster buttons used during play. UpdateUI derives the look from level, lesson and
 * stock, and the state setters also decide whether the button can be pressed. A press goes through
 * CanUse, and then either Use pays for the booster and Act hands it to BoosterManager, or
 * OfferShop may open the shop. The level is saved after a use and after the shop has opened.
 */
#include "game/board/buttons/booster_button.h"

#include "game/analytics/events/game_event_log.h"
#include "game/app/buttons/g_button.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/counters/combo_bar.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"
#include "game/flow/save_load_manager.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

DESCRIBE(BoosterButton)

using Booster = BoosterTypeExtensions;

// ---------------------------------------------------------------- what it shows

void BoosterButton::UpdateUI() {
  // Must come before UpdateState, since the lock without a level text moves itself to 0 there.
  PlaceLock(16.4f);
  if (!Booster::MeetLevelRequired(boosterType)) return UpdateState(Locked);
  // Asked before the stock, so a player who owns none still sees the lesson and not the sold-out
  // look.
  if (WillEnableTutorial()) return UpdateState(IsTutorialOfThisLevel() ? Tutorial : LockedWithoutLevelRequired);
  UpdateState(Booster::GetTotal(boosterType) < 1 ? OutOfBooster : HasBooster);
}

void BoosterButton::SetStateLocked() {
  BaseBoosterButton::SetStateLocked();
  Enable(false);
}
void BoosterButton::SetStateLockedWithoutLevelRequired() {
  BaseBoosterButton::SetStateLockedWithoutLevelRequired();
  PlaceLock(0);
  Enable(false);
}
void BoosterButton::SetStateTutorial() {
  BaseBoosterButton::SetStateTutorial();
  // The lesson needs a press, so the button is on here without asking CanEnableButton.
  Enable(true);
}
void BoosterButton::SetStateHasBooster() {
  BaseBoosterButton::SetStateHasBooster();
  Enable(CanEnableButton());
}
void BoosterButton::SetStateOutOfBooster() {
  BaseBoosterButton::SetStateOutOfBooster();
  Enable(CanEnableButton());
}

void BoosterButton::Enable(bool on) {
  if (Button) Button->SetInteractable(on);
}

void BoosterButton::SetInteractable(bool interactable) {
  // A booster that is neither taught yet nor the subject of this level stays off, even when the
  // caller asks for on.
  const bool isTaught = TutorialData::DidShow(Booster::GetTutorialItemEnum(boosterType)) || IsTutorialOfThisLevel();
  Enable(isTaught && interactable);
}

// Decides whether the button lights up. For Hint and Undo it asks other questions than CanUse
// does, so a lit button and an accepted press aren't the same thing.
bool BoosterButton::CanEnableButton() {
  const auto boosters = BoosterManager::I();
  const auto can = [&] {
    switch (boosterType) {
      case BoosterType::Freeze: return !GameManager::I()->ClockController->IsFreeze() && boosters->CanUseBooster();
      case BoosterType::Hint: return boosters->CanHint() && boosters->CanUseBooster();
      case BoosterType::Undo: return boosters->CanUndo();
      case BoosterType::Shuffle: return boosters->CanShuffle();
      default: return false;
    }
  }();
  Log::Info(Format("CanEnableButton({0}): {1}", boosterType, can));
  return can;
}

// ---------------------------------------------------------------- a press

void BoosterButton::OnClicked() {
  if (GameManager::I()->disableTouch || BoosterManager::InMagnetAnimProgress) return;
  if (CanUse())
    Use();
  else
    OfferShop();
}

// Only tells a use from a visit to the shop. Undo passes on CanUseBooster alone here; Use asks
// CanUndo afterwards.
bool BoosterButton::CanUse() const {
  if (Booster::GetTotal(boosterType) < 1) return false;
  const auto boosters = BoosterManager::I();
  switch (boosterType) {
    case BoosterType::Freeze: return !GameManager::I()->ClockController->IsFreeze() && boosters->CanUseBooster();
    case BoosterType::Hint:
    case BoosterType::Undo: return boosters->CanUseBooster();
    case BoosterType::Shuffle: return boosters->CanShuffle();
    default: return false;
  }
}

void BoosterButton::Use() {
  // Undo with nothing to take back ends here, before any stock is spent or a lesson is closed.
  if (boosterType == BoosterType::Undo && !CanEnableButton()) {
    Enable(false);
    return UpdateUI();
  }
  if (WillEnableTutorial()) {
    // Undo and Shuffle can finish their lesson only on its own level, and elsewhere the press does
    // nothing. Hint and Freeze finish theirs on whichever level they are used.
    const bool isStrict = boosterType == BoosterType::Undo || boosterType == BoosterType::Shuffle;
    if (isStrict && !IsTutorialOfThisLevel()) return;
    EndTutorial();
    SetDidShowTutorial();
  } else {
    // A use during the lesson skips this and takes nothing from the stock. It comes before
    // UpdateUI, so the last one used, from 1 to 0, shows the button as sold out at once.
    Booster::Increase(boosterType, -1);
    GameEventLog::TrackResourceSpend("spend_booster", "play_spend_booster", 1, Booster::GetCurrencyString(boosterType),
                                     GameData::GetCurrentLevel() + 1, "");
  }
  Act();
  UpdateUI();
  Later(1, &SaveLoadManager::CheckAndSaveGame);   // what it did must outlive a crash, as its loss does
}

void BoosterButton::Act() const {
  const auto boosters = BoosterManager::I();
  switch (boosterType) {
    case BoosterType::Freeze: return boosters->OnFreeze();
    case BoosterType::Hint: return boosters->OnHint();
    case BoosterType::Undo: return boosters->OnUndo();
    // Only Shuffle gets here, as CanUse refuses other kinds.
    default: boosters->OnShuffle();
  }
}

// Only while nothing is under way on the board, as the level stands still meanwhile.
void BoosterButton::OfferShop() {
  const auto board = GameLogicController::I();
  const bool isCalm = !board->IsSpawning() && !GameManager::disablePause && !board->dragableObjects.empty();
  // CanUse can also fail with stock left, for example when the clock is already frozen. Such a
  // press does nothing and opens no shop.
  if (!isCalm || Booster::GetTotal(boosterType) > 0) return;
  // The combo stops before the popup loads and resumes if none appeared. The game itself is paused
  // only once a popup is really showing, so a failed load needs no unpausing.
  ComboBar::PauseComboBar();
  StateManager::I()->LoadPopup(Booster::GetShopName(boosterType));
  if (!StateManager::I()->AnyShowingPopup()) return ComboBar::ResumeCombo();   // a shop that can't open stops no level
  GameManager::I()->OnPause_();
  SaveLoadManager::CheckAndSaveGame();
}
