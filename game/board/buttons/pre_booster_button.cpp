/*
 * Runs the buttons that choose boosters before a level starts or restarts. A press doesn't use the
 * booster: it only sets an active flag, which UpdateUI reads back to pick the look. Lessons come
 * before unlimited time and stock, both when drawing and when pressed. A routine refreshes the
 * time text each second and redraws the button when the unlimited time is over.
 */
#include "game/board/buttons/pre_booster_button.h"

#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/offers/shop/state_shop_booster.h"
#include "game/player/game_data.h"

DESCRIBE(PreBoosterButton, FIELDS(UnlimitedPart, ActivePart, UnlimitedTime) OPERATIONS(UpdatePerSecond))

using Booster = BoosterTypeExtensions;

namespace {

bool IsRestarting() { return StateManager::I()->IsPopupShowing("ConfirmRestart"); }
// The popup these buttons stand in now. The answer changes once the restart popup closes, so it
// must be read before closing.
std::string Host() { return IsRestarting() ? "ConfirmRestart" : "StateBoosterSelect"; }

}   // namespace

void PreBoosterButton::OnStart() {
  StartRoutine([this]() -> Routine {
    for (;;) {
      // Unscaled time keeps the countdown going while game time is slowed or stopped.
      co_await UnscaledSeconds(1);
      UpdatePerSecond();
    }
  });
}

void PreBoosterButton::UpdatePerSecond() {
  UnlimitedTime->SetText(Booster::GetUnlimitedTime(boosterType));
  // Redraws once when the time has run out: each state that can follow hides UnlimitedPart, so the
  // next second finds nothing to do.
  if (!Booster::isUnlimitedTime(boosterType) && UnlimitedPart->ActiveSelf()) UpdateUI();
}

// ---------------------------------------------------------------- what it shows

void PreBoosterButton::Init() {
  // The exchange returns the old flag, so the rest runs on the first call only. It clears a choice
  // kept from before, so that a waiting lesson starts with the booster not chosen.
  if (std::exchange(_initialized, true)) return;
  if (Booster::MeetLevelRequired(boosterType) && WillEnableTutorial()) Choose(false);
}

void PreBoosterButton::UpdateUI() {
  Init();
  PlaceLock(23);
  if (!Booster::MeetLevelRequired(boosterType)) return UpdateState(Locked);
  // True while the lesson is still to come. Then unlimited time and stock are passed over: with
  // none owned the button shows the lesson, or the active look once chosen.
  const bool isTaught = WillEnableTutorial();
  if (isTaught && !IsTutorialOfThisLevel()) return UpdateState(LockedWithoutLevelRequired);
  if (!isTaught && Booster::isUnlimitedTime(boosterType)) return UpdateState(UnlimitBooster);
  if (!isTaught && Booster::GetTotal(boosterType) < 1) return UpdateState(OutOfBooster);
  UpdateState(Booster::IsActive(boosterType) ? ActiveBooster : isTaught ? Tutorial : HasBooster);
}

// The state setters here all set both parts, so nothing of the former state stays visible.
void PreBoosterButton::ShowChoice(bool isActive, bool isUnlimited) {
  ActivePart->SetActive(isActive);
  UnlimitedPart->SetActive(isUnlimited);
}

void PreBoosterButton::SetStateActiveBooster() {
  BaseBoosterButton::SetStateActiveBooster();
  ShowChoice(true, false);
}
void PreBoosterButton::SetStateUnlimitBooster() {
  BaseBoosterButton::SetStateUnlimitBooster();
  ShowChoice(false, true);
  UnlimitedTime->SetText(Booster::GetUnlimitedTime(boosterType));
}
void PreBoosterButton::SetStateOutOfBooster() {
  BaseBoosterButton::SetStateOutOfBooster();
  ShowChoice(false, false);
  // Drops the choice, or a booster with none left would stay marked as active.
  Choose(false);
}
void PreBoosterButton::SetStateHasBooster() {
  BaseBoosterButton::SetStateHasBooster();
  ShowChoice(false, false);
}
void PreBoosterButton::SetStateTutorial() {
  BaseBoosterButton::SetStateTutorial();
  ShowChoice(false, false);
}
void PreBoosterButton::SetStateLocked() {
  BaseBoosterButton::SetStateLocked();
  ShowChoice(false, false);
}
void PreBoosterButton::SetStateLockedWithoutLevelRequired() {
  BaseBoosterButton::SetStateLockedWithoutLevelRequired();
  ShowChoice(false, false);
  // Overrides the height that UpdateUI set before the state, since no level text is shown.
  PlaceLock(0);
}

// ---------------------------------------------------------------- a press

void PreBoosterButton::Choose(bool on) { Booster::SetActive(boosterType, on, false); }

void PreBoosterButton::OnClicked() {
  if (!Booster::MeetLevelRequired(boosterType)) {
    UpdateState(Locked);
    if (const auto host = StateManager::I()->FindPopupByName(Host()))
      host->ShowMessage("Unlock at level " + ToText(Booster::GetLevelRequired(boosterType)));
    return;
  }
  if (WillEnableTutorial()) {
    // On the lesson's own level the press ends the lesson and chooses the booster; on another
    // level it shows the lock and clears the choice.
    const bool isItsLevel = IsTutorialOfThisLevel();
    if (isItsLevel) EndTutorial();
    UpdateState(isItsLevel ? ActiveBooster : LockedWithoutLevelRequired);
    return Choose(isItsLevel);
  }
  if (Booster::isUnlimitedTime(boosterType)) {
    UpdateState(UnlimitBooster);
    // No toggle here: while the time runs, each press leaves the booster chosen.
    return Choose(true);
  }
  if (Booster::GetTotal(boosterType) < 1) {
    // Stored before the popup closes. Afterwards Host would no longer name ConfirmRestart.
    StateShopBooster::LastScreenType = Host();
    StateManager::I()->ClosePopUp(Host());
    return StateManager::I()->LoadPopup(Booster::GetShopName(boosterType));
  }
  // The new value is kept in a local, since the look is set before Choose stores the flag.
  // Pressing an active booster therefore shows HasBooster and clears the choice.
  const bool isActive = !Booster::IsActive(boosterType);
  UpdateState(isActive ? ActiveBooster : HasBooster);
  Choose(isActive);
  Log::Info(Format("Button {0} isActive: {1}", boosterType, isActive));
}
