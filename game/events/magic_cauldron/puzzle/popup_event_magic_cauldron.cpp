/*
 * Opens, refreshes and closes the cauldron's popup and answers its buttons. OnCreate takes the
 * logic from the game event, InitWithGameEvent hands it the record, and OnShow redraws the popup
 * and then makes up for what was cut off, which flags have remembered since. The logic belongs to
 * the event, not to the popup, so the two are tied by handlers that are bound in OnCreate and
 * cleared in OnDestroy.
 */
#include "game/events/magic_cauldron/puzzle/popup_event_magic_cauldron.h"

#include "engine/render/particles.h"
#include "engine/time/animator.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/graphics/icon.h"
#include "engine/ui/graphics/text.h"
#include "game/analytics/events/game_event_log.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/popups/magic_cauldron_reward_ui_one.h"
#include "game/events/magic_cauldron/puzzle/cauldron_anim_ctrl.h"
#include "game/events/magic_cauldron/puzzle/item_magic_cauldron.h"
#include "game/events/magic_cauldron/puzzle/magic_cauldron_logic.h"
#include "game/events/magic_cauldron/puzzle/magic_cauldron_tut_ctrl.h"
#include "game/events/magic_cauldron/puzzle/tray_magic_cauldron.h"
#include "game/events/rewards/game_event_tool_tip.h"
#include "game/events/schedule/event_season.h"

// Opening, closing and the controls. The rows and what is won have files of their own.

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(PopupEventMagicCauldron,
         FIELDS(scrollView, _parentTray, _parentItem, flightLayer, hint, play, mouth, centre, cauldronAnimCtrl, curtain, rewardUIOne, rewardReviewOne,
                rewardFxHolder, starFx, smokeFx, hitFx, grandHitFx, endOverlay, endTitle, endText, endRewards, fireworks, stageText, countDownText,
                elixirText, _sliderProgress, _btnGrandReward, grandRewardIcon, chestOpenSprite, IconKey, trophy, _tutCtrl, developerPanel, rowHeight,
                depthOfPit) OPERATIONS(OnClickClose, OnClickInfo, OnClickRewardInfo, ShowElixirCountMessage, ShowCauldronMessage, ShowGrandRewardInfo,
                                       OnClickSkipLevel, OnClickIncreaseCurrency))

static constexpr const char* kMusic = "Cauldron_Music_BGR";

// ---------------------------------------------------------------- its life

void PopupEventMagicCauldron::OnCreate() {
  _gameEvent = MagicCauldronGameEvent::Instance();
  _mainLogic = &_gameEvent->MainLogic();
  // The resting place of the play area and the look of the closed chest are kept before anything
  // moves or swaps them.
  placeOfPlay = play->AnchoredPosition();
  closedChest = grandRewardIcon->Model();
  cauldronAnimCtrl->OnRewardFxComplete = {this, &PopupEventMagicCauldron::OnRewardFxFinal};
  _gameEvent->ShowCount = std::max(_gameEvent->ShowCount, 1);
  BindLogic();
}

void PopupEventMagicCauldron::OnStart() {
  if (!_mainLogic->IsLastLevel()) endOverlay->SetActive(false);
  developerPanel->SetActive(false);
}

void PopupEventMagicCauldron::OnDisable() {
  isUIActive = false;
  CutOff();
}

// What was under way is made up for when it shows again.
void PopupEventMagicCauldron::CutOff() {
  // Noted before the kill, while the handle still shows that a transition was running; OnShow then
  // finishes it.
  if (nextStateTransitionCtrl) _OnNextStateTransition = true;
  nextStateTransitionCtrl.Kill();
  rewardTransitionCtrl.Kill();
  cauldronAnimCtrl->ResetAll();
}

void PopupEventMagicCauldron::OnDestroy() {
  if (!_gameEvent) return;
  // The event's logic could otherwise go on calling into a destroyed popup.
  _mainLogic->ClearHandlers();
  _gameEvent->Save();
}

void PopupEventMagicCauldron::InitWithGameEvent(Ref<GameEvent> event) {
  CauldronPopup::InitWithGameEvent(event);   // first: the tutorial opens its popup above
  _data = _gameEvent->Data();
  _mainLogic->Init(_gameEvent->ConfigAsset(), _data);
  _sliderProgress->UpdateProgress(_data->CurrentLevel, _gameEvent->ConfigAsset()->Stages());
}

void PopupEventMagicCauldron::OnShow() {
  // Has to come before the flags are read below, as CutOff may set one of them.
  if (_OnRewardAnimationProgress || nextStateTransitionCtrl) CutOff();   // it was opened again before it had gone
  rewardFxHolder->SetActive(false);
  fireworks->SetActive(false);
  curtain->Play("Opening");
  UpdateCurrencyUI();
  UpdateCauldronUI();
  CauldronPopup::OnShow();
  // Each flag is swapped to false as it is read, so the work is made up for once.
  if (std::exchange(_OnNextStateTransition, false)) SetBackCauldronLayer();
  if (std::exchange(_OnRewardAnimationProgress, false)) NextStage(false);
  canCloseUI = true;
  _gameEvent->ShowCount++;
  ShowTimer();
  // The popup may be shown again without being destroyed, and two routines must not move the same
  // elixirs.
  movesOnShelf.Stop();
  movesOnShelf = StartRoutine(MoveElixirs());
  currentShowingLevel = _data->CurrentLevel;
  // All stages are solved, but the grand reward is not taken yet: it comes up again at each
  // opening until then.
  if (_data->HasAllStages() && !_data->ClaimGrandReward) OnClaimGrandReward();
  _gameEvent->PlaySound(kMusic, true);
  GameEventLog::TrackShowMysticCauldron("manual");
}

void PopupEventMagicCauldron::OnDismiss() {
  CauldronPopup::OnDismiss();
  if (_data->HasAllStages() && !_data->ClaimGrandReward) {   // its button will be gone
    // Paying comes before the flight, so the reward does not hang on an animation.
    PayGrandReward();
    FlyGrandReward();
  }
  _gameEvent->OnCloseMagicCauldronPopup();
  _routine.Stop();
  tween::WithId("FinishTimer").Kill();
  _gameEvent->StopSound(kMusic);
}

// A step is not sure to run: if the popup is destroyed or not active when its time comes, it is
// dropped, not put off.
void PopupEventMagicCauldron::After(float seconds, const Action<>& step) {
  tween::Call(seconds, [self = Ref<PopupEventMagicCauldron>(this), step] {
    if (self && self->isUIActive) step();
  });
}

// ---------------------------------------------------------------- how long it lasts

void PopupEventMagicCauldron::ShowTimer() {
  _routine.Stop();
  if (_gameEvent->HasEvent()) {
    _routine = StartRoutine(ShowTimeLeft(countDownText, _data->SeasonData.SeasonEndDate));
    return;
  }
  // With no event running, the text gets an empty time, the last chance is told, and the popup is
  // marked to be destroyed on closing.
  countDownText->SetText(SeasonTimeText({}));
  _routine = StartRoutine(TellLastChance());
  _gameEvent->SetLastChanceUsingResources();
  destroyOnClosePopup = true;
  waitingForDestroyTime = 0.5f;
  // One round swells, shakes and shrinks in 0.3 + 0.75 + 0.25 = 1.3 seconds. It loops without end,
  // and OnDismiss kills it by its id.
  Sequence()
      .Append(tween::Scale(countDownText, 1.2f, 0.3f))
      .Append(tween::PunchTurn(countDownText, {0, 0, 3}, 0.75f, 8))
      .Append(tween::Scale(countDownText, 1.0f, 0.25f))
      .Play()
      .Delay(3)
      .Loops(-1)
      .Id("FinishTimer")
      .Target(countDownText.TryGet());
}

// A new player reads the rules first.
Routine PopupEventMagicCauldron::TellLastChance() {
  // Waits until no newer popup lies above this one, or the tip would come while the player looks
  // at something else.
  co_await Until([this] { return GameEventPopupManager::I()->IsNewest(this); });
  GameEventToolTip::Instance()->Show(GameEventToolTipPosition::UpCenter, countDownText->GetNode()->Position(),   // hangs below it
                                     "This is your last chance to use Elixirs!", true, 1);
}

// ---------------------------------------------------------------- what it shows

void PopupEventMagicCauldron::UpdateCurrencyUI() { elixirText->SetText(_gameEvent->Data()->CountCurrency); }

void PopupEventMagicCauldron::UpdateCauldronUI() {
  const int stage = _data->CurrentLevel;
  grandRewardIcon->SetModel(_data->ClaimGrandReward ? chestOpenSprite : closedChest);
  // Once all stages are solved there is no next reward, and the winner's view comes instead.
  // Stages count from 0, so stage 0 reads as Reward 1 below.
  if (_mainLogic->IsLastLevel()) return ShowWinner();
  stageText->SetText(Format("Reward {0}", stage + 1));
  if (const auto* rewards = _data->SeasonData.RewardDict.Find(stage)) rewardReviewOne->InitUIData(*rewards, false);
}

// ---------------------------------------------------------------- controls

void PopupEventMagicCauldron::OnClickClose() {
  // During the tutorial the popup does not close on a tap; MagicCauldronTutCtrl clears IsTutorial
  // at its last step.
  if (canCloseUI && !_gameEvent->IsTutorial) _gameEvent->HidePopup(this);
}
void PopupEventMagicCauldron::OnClickInfo() { _gameEvent->ShowInfo(); }
void PopupEventMagicCauldron::OnClickRewardInfo() { _gameEvent->ShowReward(); }
void PopupEventMagicCauldron::ShowElixirCountMessage() {
  if (!_gameEvent->IsTutorial) _gameEvent->ShowPurchasePopup();
}
void PopupEventMagicCauldron::ShowCauldronMessage() {
  GameEventToolTip::Instance()->Show(GameEventToolTipPosition::DownCenter, mouth->Position(), "Complete the formula to win amazing rewards!", true,
                                     1);
}
void PopupEventMagicCauldron::ShowGrandRewardInfo() {
  if (!_gameEvent->IsTutorial)
    GameEventToolTip::Instance()->Show(GameEventToolTipPosition::DownRight, _btnGrandReward->GetNode()->Position(), _data->SeasonData.GrandReward,
                                       0.8f, false);
}

void PopupEventMagicCauldron::SetUpLastGuide() {
  // The guide needs a row to point at; the front one is taken, and _parentTray is where it goes
  // back to.
  if (!_listTray.empty()) _tutCtrl->LastGuideAfterTutorial(_listTray.front(), _parentTray, _sliderProgress->GetNode());
}

void PopupEventMagicCauldron::OnClickSkipLevel() {
  // Old tries belong to the order of the stage that is left. Kept in the list, they would be
  // refused in the new stage, too.
  _mainLogic->OnReloadInterruptLevel();
  _data->CurrentLevel++;
  NextStage(true);
}
void PopupEventMagicCauldron::OnClickIncreaseCurrency() {
  _gameEvent->IncreaseCurrency(New<MagicCauldronCurrencyParam>(MagicCauldronCurrencyParam{.LevelType = 2, .MultiplyCount = 10}));
  UpdateCurrencyUI();
  _gameEvent->ShowMessage("Add Currency");
}

}   // namespace KVTGameEvent::MagicCauldron
