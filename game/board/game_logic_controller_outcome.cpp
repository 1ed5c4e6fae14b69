/*
 * Merges three of a kind and decides how the level ends. TakeThree removes the three from the
 * lists at once, and Match joins them a moment later and calls OnDragableObjectsRemove, which
 * recounts the triples and goes on to CheckWon when none is left. A win sweeps up leftover
 * boosters before GameClear; a full tray leads to CheckOutOfSpace. The flags _isComplete and
 * _isOutOfBox keep the two ends apart: each check gives way once the other has been decided.
 */
#include "engine/audio/audio_clip.h"
#include "engine/render/particles.h"
#include "engine/scene/assets.h"
#include "engine/time/animator.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/ads/state_adbreak.h"
#include "game/app/state_manager.h"
#include "game/board/board_view.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/boosters/butterfly.h"
#include "game/board/box_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/counters/combo_bar.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/constant.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/pools/particle_despawner.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/core/sound/vibrate_manager.h"
#include "game/flow/game_manager.h"
#include "game/flow/general_config.h"
#include "game/flow/level_end/state_time_up.h"
#include "game/flow/save_load_manager.h"
#include "game/flow/state_game.h"
#include "game/levels/objects/object_loader.h"
#include "game/player/game_data.h"

// ---------------------------------------------------------------- three of a kind

GameLogicController::Objects GameLogicController::Check(int index) const {
  // Keeps the order of the tray, so the second of three is the one in the middle.
  Objects alike;
  std::copy_if(holdObjects.begin(), holdObjects.end(), std::back_inserter(alike), [=](const auto& held) { return held->index == index; });
  return alike;
}

void GameLogicController::TakeThree(const Objects& three, bool isHint) {
  GameManager::disablePause = true;
  // Gone from both lists before anything moves, so neither the tray nor the count of triples
  // includes them during the wait.
  for (const Ref<DragableObject>& object : three) std::erase(dragableObjects, object), std::erase(holdObjects, object);
  leaving.insert(leaving.end(), three.begin(), three.end());
  // The wait counts as under way, so a full tray isn't judged until the three have merged.
  AfterAWhile(tween::Call(0.2f, nullptr), [=, this] {
    for (const Ref<DragableObject>& object : three) std::erase(leaving, object);
    Match(three);
    GameManager::disablePause = false;
    // The debt is cleared along with giving touch back, so that it isn't paid twice.
    if (isHint) owesTouch = false, GameManager::I()->GiveTouchBack();
  });
}

void GameLogicController::Match(const Objects& three) {
  const Ref<DragableObject> middle = three.at(1);
  for (const Ref<DragableObject>& object : three) {
    // Running moves end before the place is read below, so the three meet where the middle one
    // comes to rest.
    tween::Of(object->GetNode()).Complete();
    object->PrepareToDespawn();
  }
  const Vec3 place = middle->GetNode()->Position();
  const bool isButterfly = Contains(ToLower(middle->UniqueID), "packbutterflies");
  const bool withEffect = GeneralConfig::Instance()->EnableMatchEffect;
  if (withEffect) PlayEffectMatch(place, isButterfly);

  // As long as the move below takes, so the sound falls on the moment they meet. With the effect
  // enabled, the sound has been played already.
  Later(0.2f, [=, this] {
    if (!withEffect) {
      PlaySoundOfMatch(isButterfly);
      if (MatchParticle)
        MatchParticle->GetNode()->SetPosition(place), MatchParticle->GetNode()->SetLayerOfAll(GetBoxManager()->GetNode()->Layer()),
            MatchParticle->Play();
    }
    // The place on the board is worked out now and handed to the screen a little later.
    tween::Call(0.05f, [seen = BoardView::I()->OnBoard(place)] {
      if (const auto screen = StateManager::I()->StateGame) screen->OnMatch(seen);
    });
  });
  // Of butterflies the middle one flies away, and just the other two are drawn together.
  const auto butterfly = isButterfly ? middle->GetNode()->Ensure<Butterfly>() : nullptr;
  if (butterfly)
    tween::Call(0.2f, [=] {
      middle->HideOutline();
      const auto animator = middle->TryGet<Animator>();
      if (animator) animator->SetFlag("isFlying", true);
      butterfly->FlyAway([animator] {
        if (animator) animator->SetFlag("isFlying", false);
      });
    });
  for (const Ref<DragableObject>& object : three)
    if (!butterfly || object != middle)
      tween::Move(object, place, 0.2f).Ease(Ease::InBack).OnComplete([=, this] {
        object->HideOutline();
        GPoolManager::I()->Despawn(object->GetNode());
        OganizeHoldObjects();
      });
  // Doesn't wait for the animation: the lists lost the three in TakeThree, so the count is right
  // already and the win can be decided while they move.
  OnDragableObjectsRemove(true);
}

void GameLogicController::PlaySoundOfMatch(bool isButterfly) {
  if (isButterfly) AudioSystem::playEffect("Magic Christmas Chimes_02", 0.5f);
  const auto chime = Assets::Load<AudioClip>("Sounds/Appear_01");
  // The chime is set to the combo's step before it is played below.
  if (const auto combo = ComboBar::I(); combo && chime) chime->ClimbTo(static_cast<size_t>(combo->ComboIndex() - 1));
  AudioSystem::playEffect("Appear_01", 0.45f);
  VibrateManager::I()->Haptic(HapticKind::MediumImpact);
}

void GameLogicController::PlayEffectMatch(Vec3 position, bool isButterfly) {
  PlaySoundOfMatch(isButterfly);
  SpawnEffectMatch(position);
}

void GameLogicController::SpawnEffectMatch(Vec3 position) {
  const Ref<Node> effect = GPoolManager::I()->Spawn(Assets::Load<Node>("Effects/Play/match_object"));
  if (!effect) return;
  effect->Ensure<ParticleDespawner>();
  // Takes the layer of the tray layout in use.
  effect->SetLayerOfAll(GetBoxManager()->GetNode()->Layer());
  effect->SetPosition(position + Vec3(0.1f, 0, 0.1f));
  effect->SetLocalScale(Vec3::All(1.77f));
}

// ---------------------------------------------------------------- what is left

int GameLogicController::CheckSameIndexObjects() const {
  // Whole threes are counted for each kind: 6, 3 and 2 objects make 2 + 1 + 0 = 3 triples.
  // Boosters and weekly objects are left out, so they can't hold up a win.
  std::map<int, int> kinds;
  for (const Ref<DragableObject>& object : dragableObjects)
    if (object && !object->IsBoosterObject() && !ObjectLoader::IsWeeklyChallengeTemplate(object->UniqueID)) kinds[object->index]++;
  int triples = 0;
  for (const auto& [kind, count] : kinds) triples += count / 3;
  return triples;
}

void GameLogicController::UpdatePairCount() { pairCount = CheckSameIndexObjects(); }

// Objects outside are fetched in any case. Those near a wall are fetched only when at most six are
// in play, a number that includes the tray.
void GameLogicController::FetchStrays() {
  constexpr size_t kFew = 6;
  for (const Ref<DragableObject>& object : dragableObjects)
    if (!IsObjectOnTray(object) && (object->IsOut() || (dragableObjects.size() <= kFew && object->IsNearWall()))) object->Relocate();
}

// Expects the objects to be out of dragableObjects already, or they would still be counted.
// Without a match there is neither combo nor ad break, but the level can still be won.
void GameLogicController::OnDragableObjectsRemove(bool isMatch) {
  FetchStrays();
  UpdatePairCount();
  if (const auto boosters = BoosterManager::I()) {   // some may have left the tray
    BoosterButtonManager::SetInteractable(BoosterType::Hint, boosters->CanHint());
    BoosterButtonManager::SetInteractable(BoosterType::Undo, boosters->CanUndo());
  }
  if (pairCount > 0) {
    if (isMatch && GameManager::I()->currentLevel >= 2 && FirebaseRemoteConfigMgr::EnableCombo)
      if (const auto combo = ComboBar::I()) combo->IncreaseCombo();
    if (isMatch) CheckAdBreak();
  } else {
    CheckWon();
  }
}

// The one place that decides about a win. While a loss is offered nothing is won: a continue asks again.
void GameLogicController::CheckWon() {
  if (_isComplete || IsLossOffered() || pairCount > 0) return;
  // A hint or a box may end beneath the pause: the win follows it, or goes with the level that is left.
  if (StateManager::I()->AnyShowingPopup()) return AfterAWhile(tween::Call(0.1f, nullptr), [this] { CheckWon(); });
  // Set before the sweep, which takes a while, so that a second call can't win the level again.
  _isComplete = true;
  GameManager::I()->OnPause_();
  if (std::any_of(dragableObjects.begin(), dragableObjects.end(), [](const auto& object) { return object->IsBoosterObject(); })) {
    BoosterManager::I()->StopAllPendingBooster();
    // The handle is kept so that ClearBeforeTheAppEnds can cut the sweep short.
    sweeping = StartRoutine(ClearAllBoosterObjectBeforeEnd());
  } else {
    GameClear();
  }
}

bool GameLogicController::IsLossOffered() const {
  const auto clock = GameManager::I()->ClockController;
  return _isOutOfBox || (clock && clock->IsTimeUp());
}

bool GameLogicController::IsUnderWay() const {
  const auto boosters = BoosterManager::I();
  return underWay > 0 || (boosters && boosters->IsRunningEffectObjectBooster());
}

void GameLogicController::CheckOutOfSpaceSoon() {
  // A check from an earlier level does nothing, as the session has changed by then.
  Later(0.2f, [this, now = session] {
    if (now == session) CheckOutOfSpace();
  });
}

void GameLogicController::CheckOutOfSpace() {
  if (!CheckFull() || _isComplete || IsLossOffered() || !GameManager::I()->isStarted) return;
  // What is under way may make room, and a popup's end would let touches through beneath the offer.
  if (IsUnderWay() || StateManager::I()->AnyShowingPopup()) return CheckOutOfSpaceSoon();
  // From here a loss is offered. The flag for time up is set to false, since the same popup opens
  // here for a full tray, and _isOutOfBox makes CheckWon hold back until a continue.
  AudioSystem::playEffect("ClockEnd");
  StateTimeUp::IsTimeUp = false;
  _isOutOfBox = true;
  SaveLoadManager::ClearSaveGame(true);
  StateManager::I()->LoadPopup("TimeUp");
  ComboBar::PauseComboBar();
}

void GameLogicController::CheckAdBreak() {
  const auto root = GameManager::I();
  // No break near the end of a level, with six objects or fewer or 30 or less on the clock, nor
  // while touch is off for another reason.
  if (!AdsLimiter::CanShowInter(AdsLimitType::AdBreak) || !AdsLimiter::CanShowInter(AdsLimitType::Normal) || dragableObjects.size() <= 6 ||
      root->ClockController->remainTime <= 30 || root->disableTouch ||
      GameData::GetCurrentLevel() + 1 < FirebaseRemoteConfigMgr::LevelStartShowAdBreak)
    return;
  // Touch goes off first and comes back through the popup's callback, or at once below if no ad
  // can be shown.
  root->disableTouch = true;
  StateAdbreak::callback = [] { GameManager::I()->GiveTouchBack(); };
  if (!AdsManager::I()->IsAdsRemoved() && AdsManager::I()->IsInterstitialAvailabie() && AdsLimiter::CanShowInter(AdsLimitType::Level)) {
    SaveLoadManager::UpdateGameData();
    StateManager::I()->LoadPopup("StateAdbreak");
  } else {
    root->disableTouch = false;
  }
}

// ---------------------------------------------------------------- the end of a won level

Routine GameLogicController::ClearAllBoosterObjectBeforeEnd() {
  toSweep.clear();
  std::copy_if(dragableObjects.begin(), dragableObjects.end(), std::back_inserter(toSweep),
               [](const auto& object) { return object->IsBoosterObject(); });
  // From left to right, by ascending x.
  std::sort(toSweep.begin(), toSweep.end(), [](const auto& a, const auto& b) { return a->GetNode()->Position().x < b->GetNode()->Position().x; });
  // SweepNext shortens the list at each step. Five boosters take half a second, and with the two
  // seconds below GameClear comes after about 2.5.
  while (!toSweep.empty()) {
    SweepNext();
    co_await Constant::wait100ms;
  }
  co_await Constant::wait1000ms;
  co_await Constant::wait1000ms;
  GameClear();
}

// The list must not be empty; both callers check that.
void GameLogicController::SweepNext() {
  const Ref<DragableObject> booster = toSweep.front();
  toSweep.erase(toSweep.begin());
  BoosterManager::I()->SpawnBoosterObjectSwipeEffect(booster);
}

void GameLogicController::ClearBeforeTheAppEnds() {
  if (!sweeping) return;
  // Stopped first, so that the routine's own GameClear can't follow the one below. The rest of the
  // boosters is then swept without pauses.
  sweeping.Stop();
  while (!toSweep.empty()) SweepNext();
  GameClear();
}

void GameLogicController::GameClear() {
  const auto root = GameManager::I();
  SaveLoadManager::ClearSaveGame(false);
  StateManager::I()->EnableShield();
  OnClear();
  // Without a visible clock, and in the first level, there is no time to turn into stars, so the
  // popups come next and the combo's end is skipped too.
  if (!FirebaseRemoteConfigMgr::showTime || root->currentLevel == 0) return AfterClockAddStar();
  root->ClockController->OnClear();
  if (root->currentLevel >= 2 && FirebaseRemoteConfigMgr::EnableCombo)
    if (const auto combo = ComboBar::I()) combo->OnLevelComplete();
}
