/*
 * Runs the display around the board during a level. SetUp notes where the side panels rest;
 * OnEnter slides them in and OnExit takes them out, both by those notes. A new level resets stars
 * and combo, and the update methods redraw from GameData, StarCount and the remote settings. Pause
 * and shop go through Interrupt, which pauses and saves once the popup really shows.
 */
#include "game/flow/state_game.h"

#include "engine/render/camera.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ad_break_noti.h"
#include "game/ads/ads_manager.h"
#include "game/ads/audio_ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/effects/coin_part.h"
#include "game/app/effects/light_effect_no_loop.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/counters/combo_bar.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/game_manager.h"
#include "game/flow/save_load_manager.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"
#include "game/store/restore_panel.h"

DESCRIBE(StateGame, FIELDS(_coinPart, StarQuanlity, TextLevel, TextLevelOnClock, ImagePause, BoosterCanvasGroup, TransformUpLeftSide,
                           TransformTimeProgress, LightEffectNoLoops, PreboosterTimeImage, MagicPos, Clock, RectStart, RectStart01, RectTo, Star,
                           ButtonTheme) OPERATIONS(OnPauseClicked, OnOpenShop, OnChangeTheme, OnBoughtNoAds, OnClickRemoveAdsBreak))

constexpr float kSlide = 1;

void StateGame::OnStart() { StartRoutine(SetUp()); }

Routine StateGame::SetUp() {
  for (const auto& effect : LightEffectNoLoops) effect->SetActive(false);
  const auto rest = [](const Ref<Node>& panel) { return Rest{panel->Anchors().min, panel->Anchors().max}; };
  // Has to be read before anything slides, since every later Show and Hide works from these
  // anchors.
  upLeftSide = rest(TransformUpLeftSide);
  timeProgress = rest(TransformTimeProgress);
  BoosterCanvasGroup->SetAlpha(1);
  BoosterCanvasGroup->SetBlocksTouches(false);
  CameraMain = GameManager::I()->CameraMain;
  ComboBar = ComboBar::I();
  if (ComboBar) ComboBar->SetActive(false);
  co_await NextFrame();
}

// ---------------------------------------------------------------- it comes and goes

void StateGame::OnEnter(bool) {
  SpaceMissionSyncToMain::ShowMiniBottomBanner(false, false);
  _popupShowCount = 0;

  _coinPart->UpdateCoinText();
  ShowLevel();
  // A fade to 0 left over from OnExit would otherwise go on after the alpha is set to 1.
  tween::Of(BoosterCanvasGroup).Kill();
  BoosterCanvasGroup->SetAlpha(1);
  boosterTouches.Kill();
  // Boosters answer only 0.8 seconds after entering. The handle lets OnExit cancel the call, so
  // that leaving early doesn't switch touches back on.
  boosterTouches = tween::Call(0.8f, [group = BoosterCanvasGroup] { group->SetBlocksTouches(true); });
  tween::Of(ImagePause).Kill();
  ImagePause->SetAlpha(0);
  tween::Fade(ImagePause, 1, 0.3f);
  ExtensionMethods::Show(TransformUpLeftSide, eDirection::Left, upLeftSide.min, upLeftSide.max, nullptr, {}, Ease::OutCirc, kSlide);
  TransformUpLeftSide->SetLocalScale(Vec3::All(0.8f));
  // Level 0 has no clock even when the remote setting shows it; the plain level label stands in.
  const bool hasClock = GameData::GetCurrentLevel() != 0 && FirebaseRemoteConfigMgr::showTime;
  TextLevel->GetNode()->Parent()->SetActive(!hasClock);
  if (hasClock)
    ShowTimeProgress();
  else
    ExtensionMethods::HideNoAnim(TransformTimeProgress, eDirection::Top, timeProgress.min, timeProgress.max);
  UpdateUIComboBar();
  UpdateBoosterUI();
}

void StateGame::OnExit(bool) {
  AudioAdsManager::RemoveIconAd();
  GameManager::I()->ClockController->SetActiveFreeze(false, false);
  boosterTouches.Kill();
  BoosterCanvasGroup->SetBlocksTouches(false);
  tween::Of(BoosterCanvasGroup).Kill();
  tween::Fade(BoosterCanvasGroup, 0, 0.1f);
  if (ComboBar) ComboBar->SetActive(false);
  tween::Of(ImagePause).Kill();
  tween::Fade(ImagePause, 0, 0.3f);
  ExtensionMethods::Hide(TransformUpLeftSide, eDirection::Left, upLeftSide.min, upLeftSide.max, nullptr, Ease::InCirc, {}, 0, durationIn);
  if (GameManager::I()->currentLevel != 0)
    ExtensionMethods::Hide(TransformTimeProgress, eDirection::Top, timeProgress.min, timeProgress.max, nullptr, Ease::InCirc, {}, 0, durationIn);
  if (const auto counter = WeeklyCollectUI::I()) counter->Hide();
}

void StateGame::OnAppear() {
  GameState::OnAppear();
  // Coins may have changed while a popup lay above, so each return refreshes them.
  _coinPart->UpdateCoinText();
}

// ---------------------------------------------------------------- what it shows

void StateGame::OnStartNewLevel() {
  level++;
  UpdateUIComboBar();
  // RestoreGame relies on this coming early: it puts the stored count in afterwards.
  StarCount = 0;
  UpdateStarQuanlityText();
}

void StateGame::UpdateBoosterUI() {
  TutorialData::CheckCurrentTutorial({TutorialItem::Hint, TutorialItem::Undo, TutorialItem::Shuffle, TutorialItem::Freeze});
  for (const BoosterType type : {BoosterType::Hint, BoosterType::Freeze, BoosterType::Undo, BoosterType::Shuffle})
    BoosterButtonManager::UpdateUI(type);
}

void StateGame::ShowLevel() {
  // The stored level counts from 0, the label from 1: 4 shows as "LEVEL 5". A label that isn't set
  // is passed over.
  for (const auto& text : {TextLevel, TextLevelOnClock})
    if (text) text->SetText("LEVEL " + ToText(GameData::GetCurrentLevel() + 1));
}
void StateGame::UpdateLevelText() {
  ShowLevel();
  UpdateBoosterUI();
}
void StateGame::UpdateStarQuanlityText() { StarQuanlity->SetText(StarCount); }

void StateGame::ShowTimeProgress() {
  if (!FirebaseRemoteConfigMgr::showTime) return;
  // Holds the node itself, so the callback doesn't depend on this state when the slide ends.
  const Action<> hideLevel = [pill = TextLevel->GetNode()->Parent()] { pill->SetActive(false); };   // the clock has covered it
  ExtensionMethods::Show(TransformTimeProgress, eDirection::Top, timeProgress.min, timeProgress.max, hideLevel, {}, Ease::OutCirc, kSlide);
}

void StateGame::UpdateUIComboBar() {
  constexpr int kFirstLevel = 3;
  if (!ComboBar) return;
  ComboBar->SetActive(FirebaseRemoteConfigMgr::EnableCombo);
  if (!FirebaseRemoteConfigMgr::EnableCombo) return;
  // A current level of 2 is the third and opens the bar; with 1 it shows its lock.
  const bool isOpen = GameData::GetCurrentLevel() + 1 >= kFirstLevel;
  ComboBar->ResetCombo(true);
  ComboBar->SetActiveLockPart(!isOpen);
  ComboBar->ComboText->SetActive(isOpen);
}

// ---------------------------------------------------------------- buttons

void StateGame::Interrupt(const std::string& popup) {
  StateManager::I()->LoadPopup(popup);
  if (!StateManager::I()->IsPopupShowing(popup)) return;   // nothing opened that could give touches back
  // The save comes last, when combo bar and game have been told to pause.
  ComboBar::PauseComboBar();
  GameManager::I()->OnPause_();
  SaveLoadManager::CheckAndSaveGame();
}

void StateGame::OnPauseClicked() {
  const auto board = GameLogicController::I();
  // While objects are spawning or a booster effect runs, the click is dropped, not kept for later.
  if (board->IsSpawning() || GameManager::disablePause || BoosterManager::I()->IsRunningEffectObjectBooster()) return;
  // The notice that the device is offline asks for a pause, too. Under another popup the level waits already.
  if (StateManager::I()->AnyShowingPopup()) return;
  const auto& objects = board->dragableObjects;
  // At least one normal object must remain that isn't a weekly one. With only hidden boxes or
  // weekly objects left the click does nothing.
  const bool canGoOn = std::any_of(objects.begin(), objects.end(), [](const Ref<DragableObject>& object) {
    return object && object->ObjectType == SpecialObject::SpecialObjectType::Normal && !object->TryGet<WeeklyObject>();
  });
  if (canGoOn) Interrupt("Pause");
}

void StateGame::OnOpenShop() {
  const auto board = GameLogicController::I();
  // Unlike pause, this asks about disabled touches, and is content with an entry of whatever kind
  // on the board.
  if (board->IsSpawning() || GameManager::I()->DisableTouch() || GameManager::disablePause || board->dragableObjects.empty()) return;
  Interrupt("Shop");
}

void StateGame::OnChangeTheme() {
  // Matters only to a tutorial: with none running, a change of theme ends here.
  if (!PanelTutorial::IsRunningTutorial) return;
  PanelTutorial::Hide();
  TutorialData::SetDidShow(TutorialItem::Theme);
  PanelTutorial::IsRunningTutorial = false;
}

void StateGame::OnBoughtNoAds() {
  AdsManager::I()->PurchaseRemoveAds();
  VormelLibs::RestorePanel::InstantHide();
  if (const auto notice = AdBreakNoti::I()) notice->HideAll();
  GameEventLog::TrackBuyRemoveAds("In_Play");
}

void StateGame::OnShowRewardVideo(Action<bool> callback, const std::string& location) {
  // The callback isn't called in this case, so a caller must not wait for an answer.
  if (!AdsManager::I()->IsRewardAvailable()) return Log::Info("Ads is loading, please wait");
  // The lambda copies callback and location, because the video may end after this method has
  // returned, and location is only a reference.
  AdsManager::I()->ShowRewardVideo(
      [=](bool isRewarded) {
        if (isRewarded && location == "ExtraBox")
          GameEventLog::TrackResourceEarn("watch_video", "extra_box", 0, "ExtraBox", GameData::GetCurrentLevel() + 1);
        // Called without a reward as well, with false.
        if (callback) callback(isRewarded);
      },
      location);
}

void StateGame::OnEndGameCoinReward(int amountCoin) {
  // The coins are booked first, so that the counter is refreshed with the new sum.
  GameData::IncreaseCoin(amountCoin, "Unknown");
  _coinPart->UpdateCoinText();
}
