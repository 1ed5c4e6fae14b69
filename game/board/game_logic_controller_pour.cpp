/*
 * Runs the start of a level: the piles slide in, the objects drop one by one from the pile's head,
 * the piles slide out and the chosen boosters act. ShowPiles, SpawnObjectToBoard and HidePiles are
 * routines that share the piles, dragableObjects and _isSpawning, which stays set until the
 * boosters are done. Tutorials change the order of the pour and can put one object into the tray
 * beforehand. The pushing of objects aside and the audio ad icon stand apart from that sequence.
 */
#include "engine/device/window.h"
#include "engine/physics/rigid_body.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/ads/audio_ads_manager.h"
#include "game/app/embrace_manager.h"
#include "game/app/state_manager.h"
#include "game/board/audio_ads_ui_helper.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/box_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/constant.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/core/sound/vibrate_manager.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_start/pre_boosters.h"
#include "game/flow/state_game.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

namespace {

// Starts at -1, so the first IncreaseSessionCount gives 0 and CheckAndShowAudioAds still refuses
// unless forced. The second gives 1 and lets it through.
Static<int> playCountOnThisSession{-1};

// GetCurrentLevel counts from 0 and the tutorial's level from 1: an index of 9 matches a tutorial
// set for level 10.
bool IsHiddenObjectTaughtNow() {
  return TutorialData::WillEnableTutorial(TutorialItem::HiddenObject) &&
         TutorialData::CurrentTutorialBooster() == TutorialData::BoosterTutorial{TutorialItem::HiddenObject, GameData::GetCurrentLevel() + 1};
}

}   // namespace

void GameLogicController::SetActivePileParent(bool isActive) { PileParent->SetActive(isActive); }

Routine GameLogicController::ShowPiles() {
  co_await Constant::wait100ms;
  for (size_t i = 0; i < Piles.size(); i++) {
    // Leftover motion and turn from an earlier pour are cleared while the parent is still to be
    // activated. The first pile keeps its place here, and pile i ends i units below it.
    Piles[i]->SetVelocity({});
    Piles[i]->SetAngularVelocity({});
    Piles[i]->GetNode()->SetTurn({});
    if (i > 0) Piles[i]->GetNode()->SetPosition(Piles[i - 1]->GetNode()->Position() - Vec3(0, 1, 0));
  }
  co_await Constant::wait100ms;
  SetActivePileParent(true);
  if (!Piles.empty()) {
    Piles[0]->GetNode()->SetPosition(OriginalPilePos);
    co_await tween::Move(Piles[0], ToPilePos, 0.5f);
  }
  co_await Constant::wait300ms;
}

Routine GameLogicController::SpawnObjectToBoard() {
  AudioSystem::playEffectLoop("icon_drop_1");
  co_await NextFrame();
  const bool boxesLast = !WillEnableTutorial() && IsHiddenObjectTaughtNow();
  // The shuffle must come before the sort below, which would otherwise be undone by it.
  GameRandom().Shuffle(dragableObjects);
  if (boxesLast) {   // on top of the heap, where the tutorial can point at them
    // Linked and booster objects get -1, normal ones 0 and hidden boxes 1, so Hidden, Normal,
    // Booster, Normal becomes Booster, Normal, Normal, Hidden. The sort is stable to keep the
    // shuffled order within each group.
    const auto place = [](const auto& object) { return object->ObjectType == Role::Normal ? 0 : object->ObjectType == Role::Hidden ? 1 : -1; };
    std::stable_sort(dragableObjects.begin(), dragableObjects.end(), [&](const auto& a, const auto& b) { return place(a) < place(b); });
    WillEnableTutorialSpecialObject = true;
  }
  co_await NextFrame();

  Ref<DragableObject> toUndo;
  // The undo tutorial needs something in the tray to take back, so one normal object goes there
  // before the pour. If none is found or the tray refuses it, toUndo becomes null and every object
  // is poured as usual.
  if (TutorialData::WillEnableTutorial(false) == TutorialItem::Undo && TutorialData::CurrentTutorialBooster().item == TutorialItem::Undo) {
    toUndo = GetRandomNormalObject();
    if (toUndo && AddObjectToHolder(toUndo, false, false)) {
      Spawn2(toUndo);
      toUndo->GetNode()->SetPosition(GetBoxManager()->GetPosition(0));
      // AddObjectToHolder has already sent the object to its cell, but Spawn2 then placed it at
      // the pile's head, so the cells are handed out again.
      OganizeHoldObjects();
    } else {
      toUndo = nullptr;
    }
  }

  constexpr size_t kStraight = 10;
  float angle = 0;
  // The loop gives up control after each object it spawns, so it walks a copy: changes to
  // dragableObjects in the meantime can't shift its indexes.
  const Objects order = dragableObjects;
  for (size_t i = 0; i < order.size(); i++) {
    if (order[i] == toUndo) continue;
    Spawn2(order[i]);
    co_await NextFrame();
    // The first ten objects fall without a push. From i = 10 the angle goes -0.1, -0.2 and so on,
    // so the push on the head turns in a circle, once round in about 63 objects, and spreads the
    // heap.
    angle = i < kStraight ? 0 : angle - 0.1f;
    if (i >= kStraight) PileHead->AddForce(Vec3(std::sin(angle), 0, -std::cos(angle)) * FORCE);
    VibrateManager::I()->Haptic(HapticKind::LightImpact);
  }
  AudioSystem::StopSound("icon_drop_1");
}

// Draws at random until a normal object turns up, at most 500 times. Null is possible even when a
// normal object exists, so callers must check. The empty list is refused first because index 0
// would be out of range.
Ref<DragableObject> GameLogicController::GetRandomNormalObject() const {
  if (dragableObjects.empty()) return nullptr;
  for (int draw = 0; draw < 500; draw++) {
    const auto& object = dragableObjects[static_cast<size_t>(GameRandom().Range(0, static_cast<int>(dragableObjects.size())))];
    if (object->ObjectType == Role::Normal) return object;
  }
  return nullptr;
}

// Reads the head's position at each call, so an object starts from wherever the head has been
// pushed to by then.
void GameLogicController::Spawn2(const Ref<DragableObject>& obj) {
  const Ref<Node>& head = PileHead->GetNode();
  obj->InitStep2(head->Position(), {}, head, false);
}

Routine GameLogicController::HidePiles() {
  // Set before the first wait, so that MayTap already limits taps to the tutorial's own objects
  // while the piles leave.
  if (WillEnableTutorial() || IsHiddenObjectTaughtNow()) PanelTutorial::IsRunningTutorial = true;
  co_await Constant::wait300ms;
  if (!Piles.empty()) co_await tween::Move(Piles[0], OriginalPilePos, 0.5f);
  SetActivePileParent(false);
  if (ScreenshotMode) {
    // This branch skips CheckUsingBoosters, which otherwise clears the flag, and the wait further
    // down would not end without it.
    _isSpawning = false;
    // ScreenshotLevels waits for this flag. Level index 1000 is still photographed, as level 1001;
    // at index 1001 the window is asked to close instead.
    _readyToScreenshot = GameData::GetCurrentLevel() <= 1000;   // so many are enough
    if (!_readyToScreenshot) Window::AskToClose();
  } else {
    co_await CheckUsingBoosters();
    TutorialData::CheckToShowTutorial(false);
  }
  UpdatePairCount();
  EmbraceManager::EndMoment("start_spawn_object");
  co_await While([this] { return _isSpawning; });
  if (const auto screen = StateManager::I()->StateGame) screen->UpdateBoosterUI();
  PreBoosters::Drop(PreBoosters::AllButBox);
}

// Plays the boosters one after another, each with a pause before the next begins: 3 s for the UFO,
// 1.75 s for the magnet, 1 s for the time and 1.5 s for the box. With all four that makes 7.25 s
// before _isSpawning is cleared.
Routine GameLogicController::CheckUsingBoosters() {
  const auto screen = StateManager::I()->StateGame;
  const auto boosters = BoosterManager::I();
  // The configured level can raise the threshold but not lower it below 30: a setting of 20 still
  // means 30, and 50 means 50.
  if (GameData::GetCurrentLevel() + 1 >= std::max<int>(FirebaseRemoteConfigMgr::levelShowUFO, 30) && VormelLibs::UFO::UFOData::GetUFOLevel() > 0) {
    boosters->DoAnimationUFO();
    for (int i = 0; i < 3; i++) co_await Constant::wait1000ms;
  }
  if (MagnetActivated) {
    boosters->DoMagnetThing(0);
    co_await Constant::wait1000ms;
    co_await Constant::wait750ms;
  }
  if (ExtraTimeActivated) {
    GameManager::I()->ClockController->PrepareAddTime();
    if (screen) screen->OnUsePreboosterTime();
    for (int i = 0; i < 2; i++) co_await Constant::wait500ms;
  }
  if (ExtraBoxActivated) {
    if (screen) screen->OnUsePreboosterExtraBox();
    for (int i = 0; i < 3; i++) co_await Constant::wait500ms;
  }
  _isSpawning = false;
  PreBoosters::Arrive();
}

// Throws objects of the given role that lie within 2 units of the target up and towards the middle
// of the board, at speed 20. One at x = 3, z = -4 gets about (-7, 16.3, 9.3). The fixed 7 keeps
// the direction from being zero for an object at the very middle.
void GameLogicController::StayAwayMyTarget(const Ref<DragableObject>& target, Role filter) {
  const Vec3 middle = target->GetNode()->Position();
  for (const Ref<DragableObject>& object : dragableObjects) {
    const Vec3 at = object->GetNode()->Position();
    if (object == target || object->ObjectType != filter || (at - middle).Length() >= 2) continue;
    object->Body()->SetVelocity(Vec3(-at.x, 7, -at.z).Normalized() * 20);
  }
}

void GameLogicController::IncreaseSessionCount() { playCountOnThisSession++; }

void GameLogicController::CheckAndShowAudioAds(const std::string& showLocation, bool force) {
  if (AdsManager::I()->IsAdsRemoved() || (playCountOnThisSession <= 0 && !force)) return;
  struct Place {
    Vec2 at;
    std::string reason;
  };
  static const std::map<std::string, Place> places = {{"MainGame", {{-53.5f, -150}, "play"}},
                                                      {"MiniGameMatchingRace", {{-160, -55}, "mini_matching_race"}},
                                                      {"MiniGameGoodSort", {{-53.5f, -150}, "mini_goods_sort"}}};
  // An unknown location doesn't stop the ad: the icon just isn't moved and the reason passed on is
  // empty.
  const auto place = places.find(showLocation);
  if (const auto icon = AudioAdsUIHelper::I(); icon && place != places.end()) icon->UpdateUI(place->second.at);
  AudioAdsManager::ShowIconAd(
      [](bool shown) {
        // The two limits are reset only when the ad was really shown, so a failed attempt leaves
        // them as they were.
        if (!shown) return;
        AdsLimiter::ResetLimitInter(AdsLimitType::AdBreak);
        AdsLimiter::ResetLimitInter(AdsLimitType::Normal);
      },
      place == places.end() ? "" : place->second.reason);
}
