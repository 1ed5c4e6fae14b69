/*
 * Finds the tutorial that is due, looks up its target and puts the overlay on it. The overload
 * with isRestoreGame chooses the item and passes it to the overload with a ValueMap, which knows
 * where each target is. ShowOn raises IsRunningTutorial and shows the overlay, while GoOn lowers
 * the flag if no overlay is up. As the flag holds the level's clock, a new path that raises it
 * must also end in one of these two.
 */
#include "engine/ui/controls/button.h"
#include "game/app/state_manager.h"
#include "game/board/box_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/counters/combo_bar.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"
#include "game/flow/state_game.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/flow/tutorial/panel_tutorial_extension.h"
#include "game/meta/win_streak/panel_ufo.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

namespace {

// The flag may be up already, as the board expects a tutorial. When none comes the clock must not stand for good.
void GoOn() {
  if (!PanelTutorial::Shown()) PanelTutorial::IsRunningTutorial = false;
}

void ShowOn(const Ref<Node>& target, TutorialItem item) {
  if (!target) return GoOn();
  PanelTutorial::IsRunningTutorial = true;
  if (const Ref<PanelTutorial> overlay = PanelTutorial::Instance()) overlay->Show(target, item);
}

// Later, unless the player has learned it meanwhile.
void ShowLater(std::function<Ref<Node>()> target, TutorialItem item, const ValueMap& data) {
  // Raised before the delay, so the clock already stands while the overlay is awaited.
  PanelTutorial::IsRunningTutorial = true;
  const float delay = data && data.Has("delayTime") ? static_cast<float>(data.Get("delayTime").Number()) : 0.05f;
  // The target comes as a function and is looked up only when the delay is over, so it may be
  // created or replaced in the meantime.
  tween::Call(delay, [=] { TutorialData::DidShow(item) ? GoOn() : ShowOn(target(), item); }).Id("tutorial.start.delay");
}

void ShowBooster(TutorialItem item) {
  // Runs through the booster types to find the one whose tutorial this is; the booster's own
  // manager then does the showing. GoOn follows in either case and changes nothing if an overlay
  // came up.
  for (const BoosterType type : ValuesOf<BoosterType>())
    if (BoosterTypeExtensions::GetTutorialItemEnum(type) == item) BoosterButtonManager::CheckToShowTutorial(type);
  GoOn();
}

void ShowHiddenObject() {
  Log::Info("HiddenObject - CheckToShowTutorial");
  if (!TutorialData::WillEnableTutorial(TutorialItem::HiddenObject)) return;
  Log::Info("HiddenObject - CheckToShowTutorial1");
  const Ref<GameLogicController> board = GameLogicController::I();
  Ref<DragableObject> target;
  // Keeps the hidden toy with the greatest z, comparing the best so far with each further one.
  for (const Ref<DragableObject>& object : board->dragableObjects)
    if (object->ObjectType == GameLogicController::Role::Hidden) target = target ? TutorialData::CompareFunction(target, object) : object;
  if (!target) return GoOn();
  Log::Info("HiddenObject - CheckToShowTutorial2");
  Log::Info("HiddenObject - CheckToShowTutorial3");
  board->StayAwayMyTarget(target, GameLogicController::Role::Hidden);
  // Lifted by 3 before ShowOn, so that the overlay finds the toy at its new height.
  target->GetNode()->SetPosition(target->GetNode()->Position() + Vec3(0, 3, 0));
  ShowOn(target->GetNode(), TutorialItem::HiddenObject);
}

}   // namespace

Ref<DragableObject> TutorialData::CompareFunction(const Ref<DragableObject>& t1, const Ref<DragableObject>& t2) {
  // On equal z the second argument wins: for toys at 1, 3 and 3, the search above ends with the
  // last.
  return t1->GetNode()->Position().z > t2->GetNode()->Position().z ? t1 : t2;
}

void TutorialData::CheckToShowTutorial(TutorialItem item, const ValueMap& data) {
  // For targets that only the caller knows. A missing map or key, or a tutorial that is not due,
  // ends quietly and leaves the flag as it was.
  const auto given = [&](const char* key) {
    if (!data || !data.Has(key) || !WillEnableTutorial(item)) return;
    ShowOn(data.Get(key).Get<Ref<Node>>(), item);
  };
  switch (item) {
    case TutorialItem::HiddenObject: return ShowHiddenObject();
    case TutorialItem::Hint:
    case TutorialItem::Freeze:
    case TutorialItem::ExtraBox:
    case TutorialItem::Magnet:
    case TutorialItem::ExtraTime:
    case TutorialItem::Shuffle:
    case TutorialItem::Undo: return ShowBooster(item);
    // Not checked with WillEnableTutorial here; DidShow, asked after the delay, decides.
    case TutorialItem::Theme: return ShowLater([] { return StateManager::I()->StateGame->ButtonTheme->GetNode(); }, item, data);
    case TutorialItem::Timer:
      if (WillEnableTutorial(item)) ShowLater([] { return GameManager::I()->ClockController->GetNode(); }, item, data);
      return;
    case TutorialItem::WarningTray:
      // The parent of the first box stands for the whole tray. The list must hold a box by the
      // time the delay is over.
      if (WillEnableTutorial(item)) ShowLater([] { return GameLogicController::I()->GetBoxManager()->ListBoxes.front()->Parent(); }, item, data);
      return;
    case TutorialItem::Ufo:
      if (const auto panel = VormelLibs::UFO::PanelUFO::I(); panel && WillEnableTutorial(item)) {
        panel->SetActiveOutline(true);
        ShowOn(panel->GetNode(), item);
      }
      return;
    case TutorialItem::Main:
      if (!WillEnableTutorial(item)) return;
      PanelTutorial::IsRunningTutorial = true;
      return PanelTutorialExtension::SpawnTutorial(PanelTutorial::Instance());
    case TutorialItem::FirstTimeContinue: return given("buttonContinue");
    case TutorialItem::ComboBooster: return given("comboBar");
    case TutorialItem::TagHardLevel: return given("tagUI");
    case TutorialItem::None_: return;
  }
}

void TutorialData::CheckToShowTutorial(bool isRestoreGame, const Action<>& callBack) {
  const auto due = WillEnableTutorial(isRestoreGame);
  const BoosterTutorial pending = CurrentTutorialBooster();
  if (due)
    Log::Info("TutorialData - CheckToShowTutorial: " + ToText(*due) + "\nTutorialData - CurrentTutorialBooster: " + ToText(pending.item) + "|" +
              ToText(pending.level));
  // A booster tutorial noted for this level passes the exclusion list. With GetCurrentLevel() at
  // 7, a pending entry for level 8 and the same item matches; an entry for level 9 does not, and
  // the list applies.
  const bool isPending = due && pending == BoosterTutorial{*due, GameData::GetCurrentLevel() + 1};
  if (!due || (!isPending && std::find(ExcludeTutorial.begin(), ExcludeTutorial.end(), *due) != ExcludeTutorial.end())) {
    GoOn();
    // The callback runs only when no tutorial is started; otherwise it is dropped.
    if (callBack) callBack();
    return;
  }
  ValueMap data;
  if (due == TutorialItem::ComboBooster) data.Set("comboBar", ComboBar::I()->GetNode());
  // A restored level gets one second first. ShowLater then adds its default 0.05, as no delayTime
  // is set here.
  if (due == TutorialItem::Timer && isRestoreGame)
    tween::Call(1, [=] { CheckToShowTutorial(*due, data); }).Id("restore.tutorial.timer.delay");
  else
    CheckToShowTutorial(*due, data);
}
