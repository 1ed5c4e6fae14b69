/*
 * Holds what the booster buttons share: joining the lookup table, the lesson for a new booster,
 * and the looks of each state. A subclass picks a state in UpdateUI and passes it to UpdateState,
 * which calls the matching virtual setter. The setters here arrange the parts through ShowParts or
 * ShowLocked, and subclasses extend them with their own touches.
 */
#include "game/board/buttons/base_booster_button.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/buttons/g_button.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

DESCRIBE(BaseBoosterButton, FIELDS(boosterType, LockedPart, UnlockedPart, FreePart, OutOfStockPart, QuantityPart, TransformIcon, Quantity,
                                   TextLevelRequired, Button, ImageLockIcon) OPERATIONS(OnClicked, UpdateUI))

using Booster = BoosterTypeExtensions;

// Joins on each enabling but leaves only on destruction, so a button that is merely switched off
// can still be found.
void BaseBoosterButton::OnEnable() { BoosterButtonManager::Add(boosterType, this); }
void BaseBoosterButton::OnDestroy() { BoosterButtonManager::Remove(boosterType, this); }

// A lesson still to come hides the unlimited time. The question goes through the manager, so the
// button registered for this kind answers it, which may be another than this one.
bool BaseBoosterButton::IsUnlimitedTime() { return Booster::isUnlimitedTime(boosterType) && !BoosterButtonManager::WillEnableTutorial(boosterType); }

// ---------------------------------------------------------------- tutorial

bool BaseBoosterButton::WillEnableTutorial() {
  const TutorialItem item = Booster::GetTutorialItemEnum(boosterType);
  // A booster without a lesson answers no before TutorialData is asked.
  return item != TutorialItem::None_ && TutorialData::WillEnableTutorial(item);
}

void BaseBoosterButton::SetDidShowTutorial() { TutorialData::SetDidShow(Booster::GetTutorialItemEnum(boosterType)); }

void BaseBoosterButton::CheckToShowTutorial() {
  if (!BoosterButtonManager::WillEnableTutorial(boosterType) || !IsTutorialOfThisLevel())
    return;   // till then it is locked, and no tap would end the lesson
  // Raised before the panel shows; EndTutorial lowers it after the panel is hidden.
  PanelTutorial::IsRunningTutorial = true;
  PanelTutorial::Instance()->Show(GetNode(), Booster::GetTutorialItemEnum(boosterType), 0);
}

bool BaseBoosterButton::IsTutorialOfThisLevel() const {
  // Both the booster and the level must match. The stored level is one less than the number used
  // for lessons, so a stored 4 is compared as 5.
  return TutorialData::CurrentTutorialBooster() ==
         TutorialData::BoosterTutorial{Booster::GetTutorialItemEnum(boosterType), GameData::GetCurrentLevel() + 1};
}

void BaseBoosterButton::EndTutorial() {
  Booster::TrackResourcesEarn(boosterType, "booster", "tutorial", Booster::DefaultValue(boosterType), false);
  PanelTutorial::Hide();
  PanelTutorial::IsRunningTutorial = false;
}

// ---------------------------------------------------------------- looks

void BaseBoosterButton::UpdateState(int state) {
  switch (state) {
    case Tutorial: return SetStateTutorial();
    case HasBooster: return SetStateHasBooster();
    case OutOfBooster: return SetStateOutOfBooster();
    case UnlimitBooster: return SetStateUnlimitBooster();
    case ActiveBooster: return SetStateActiveBooster();
    case LockedWithoutLevelRequired: return SetStateLockedWithoutLevelRequired();
    // Takes Locked and any number that isn't in the enum.
    default: return SetStateLocked();
  }
}

void BaseBoosterButton::ShowParts(const Ref<Node>& badge, float iconY) {
  LockedPart->SetActive(false);
  UnlockedPart->SetActive(true);
  // With nullptr no part matches, so all three badges go off.
  for (const auto& part : {FreePart, OutOfStockPart, QuantityPart}) part->SetActive(part == badge);
  TransformIcon->SetAnchoredPosition({0, iconY});
}

void BaseBoosterButton::ShowLocked(bool withLevel) {
  // Must come first: it shows the unlocked part and hides the locked one, which the next two lines
  // turn round.
  ShowParts(nullptr, 0);
  LockedPart->SetActive(true);
  UnlockedPart->SetActive(false);
  TextLevelRequired->SetActive(withLevel);
}

void BaseBoosterButton::SetStateLocked() {
  ShowLocked(true);
  TextLevelRequired->SetText("LV " + ToText(Booster::GetLevelRequired(boosterType)));
}
void BaseBoosterButton::SetStateLockedWithoutLevelRequired() { ShowLocked(false); }
void BaseBoosterButton::SetStateTutorial() { ShowParts(FreePart, 20.8f); }
void BaseBoosterButton::SetStateHasBooster() {
  ShowParts(QuantityPart, 0);
  Quantity->SetText(Booster::GetTotal(boosterType));
}
void BaseBoosterButton::SetStateOutOfBooster() { ShowParts(OutOfStockPart, 0); }
// The icon is raised only while the booster is free for a time; otherwise it sits in the middle.
void BaseBoosterButton::SetStateActiveBooster() { ShowParts(nullptr, IsUnlimitedTime() ? 20.8f : 0); }
void BaseBoosterButton::SetStateUnlimitBooster() { ShowParts(nullptr, IsUnlimitedTime() ? 20.8f : 0); }

void BaseBoosterButton::PlaceLock(float y) { ImageLockIcon->GetNode()->SetAnchoredPosition({0, y}); }
