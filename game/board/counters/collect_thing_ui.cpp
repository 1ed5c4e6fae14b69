/*
 * Sends icons from a place on the board to a counter on the canvas. PlayEffect, also reached
 * through the static OnPlayEffect, slides the weekly panel in if needed and launches a weekly
 * object; the booster and coin flights go straight to Fly with their own target and look. Fly
 * takes a pooled node along a curve, gives it back on arrival and only then runs the caller's
 * action, so counters change when the icon lands. The panel's slides follow one another: arriving
 * starts the wait for leaving.
 */
#include "game/board/counters/collect_thing_ui.h"

#include "engine/time/tween.h"
#include "engine/ui/graphics/image.h"
#include "game/app/effects/bezier.h"
#include "game/app/effects/coin_burst.h"
#include "game/app/effects/coin_part.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/game_manager.h"
#include "game/flow/state_game.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"

DESCRIBE(CollectThingUI, FIELDS(rectTransform, templateWeeklyObject, templateWeeklyParticle, targetTransform, transformPanelCollect, weeklyCollectUI,
                                coinIcon, easeType) INTERFACE)

void CollectThingUI::OnCreate() { OnPlayEffect = Action<Vec3>(this, &CollectThingUI::PlayEffect); }

void CollectThingUI::OnStart() {
  if (!transformPanelCollect) return;   // while there is no weekly challenge
  tween::Call(0.1f, [this] {
    // The resting place has to be read before Init moves the panel off the screen, since every
    // slide is worked out from it.
    _originAnchoredPosition = transformPanelCollect->AnchoredPosition();
    _targetPosition = InArea(targetTransform);
    Init();
  }).Target(this);
}

// ---------------------------------------------------------------- the weekly counter

void CollectThingUI::Init() {
  DidShow = false;
  if (transformPanelCollect) transformPanelCollect->SetAnchoredPosition({Outside(), _originAnchoredPosition.y});
}

// A panel 200 wide that rests at -20 on the right edge goes to 180; one that rests at 20 on the
// left goes to -180.
float CollectThingUI::Outside() const {   // beyond the edge of the screen that it stands at
  const float width = transformPanelCollect->Size().x;
  return _originAnchoredPosition.x + (transformPanelCollect->Anchors().min.x > 0.5f ? width : -width);
}

void CollectThingUI::SlidePanel(float x, Ease ease, float delay) {
  tween::Of(transformPanelCollect).Kill();
  // An exact comparison is enough, because the way in is always asked for with the stored value
  // itself. Only that slide starts the hiding afterwards.
  const bool comes = x == _originAnchoredPosition.x;
  tween::MoveAnchoredAlong(transformPanelCollect, tween::Axis::X, x, 0.3f).Ease(ease).Delay(delay).OnComplete([this, comes] {
    if (comes) PlayAnimHide();
  });
}

void CollectThingUI::PlayEffect(Vec3 worldPosition) {
  // While the panel slides in, more objects leave it alone. Once it waits to leave, the flag is
  // already down, so the next object cancels the leaving and its two seconds start over.
  if (!DidShow && transformPanelCollect) {
    weeklyCollectUI->Show();
    DidShow = true;
    SlidePanel(_originAnchoredPosition.x, Ease::OutBack, 0);
  }
  PlayAnimCollectThing(worldPosition);
}

void CollectThingUI::PlayAnimHide() {
  DidShow = false;
  SlidePanel(Outside(), Ease::InBack, _timeToHide);
}

// ---------------------------------------------------------------- flights

void CollectThingUI::PlayAnimCollectThing(Vec3 worldPosition) {
  const auto challenge = WeeklyChallengeManager::I();
  // Without a challenge the object still flies, with no icon given. The counter is refreshed on
  // landing, not at pick-up.
  Fly(worldPosition, _targetPosition, {challenge ? challenge->GetObjectIcon() : nullptr, 1.3f, 1.7f, 1}, [this] {
    if (weeklyCollectUI) weeklyCollectUI->UpdateUI();
  });
}

void CollectThingUI::PlayAnimCollectBooster(Vec3 worldPosition, Shared<Sprite> boosterIcon, Action<> onMovingComplete) {
  Fly(worldPosition, InArea(GameManager::I()->ClockController->IconClockTf()), {std::move(boosterIcon), 1.3f, 1.7f, 1}, std::move(onMovingComplete));
}

void CollectThingUI::PlayAnimCollectRemainBooster(Vec3 worldPosition, Action<> onMovingComplete) {
  // The coin node is held by the arrival action too, so the spray ends where the flight was aimed.
  const Ref<Node> coins = StateManager::I()->StateGame->CoinPart()->Coin;
  Fly(worldPosition, InArea(coins), {coinIcon, 0.5f, 1, 0.5f}, [this, coins, onMovingComplete] {
    SprayCoins(GetNode(), coins->Position(), 5);
    if (onMovingComplete) onMovingComplete();
  });
}

// Positions are worked out inside rectTransform, so the target must already be given in its space,
// as InArea does.
void CollectThingUI::Fly(Vec3 worldPosition, Vec3 target, const Look& look, Action<> onArrival) {
  const Vec2 from = GameManager::I()->WorldToCanvasPosition(rectTransform, worldPosition);
  const Vec3 start(from.x, from.y), across = target - start;
  // The curve first dips a little: from (0, 0) to (100, 400) its control point is (70, -28).
  const Vec3 bend(start.x + across.x * 0.7f, start.y - 0.07f * std::abs(across.y));

  const Ref<Node> flier = GPoolManager::I()->Spawn(templateWeeklyObject);
  // A pooled node may come with the turn, size and picture of its last flight, so all of them are
  // set anew.
  flier->SetParent(rectTransform, Node::Keep::LocalPlace);
  flier->SetLocalTurn({});
  flier->SetLocalScale(Vec3::All(look.startScale));
  if (const auto image = flier->TryGet<Image>()) image->SetSprite(look.icon);
  flier->SetLocalPosition(start);
  SpawnParticle(start.x, start.y, 0);

  // Time grows with distance, so all icons are about equally fast: 572 units take half a second,
  // 1144 a whole one.
  const float seconds = Vec2{across.x, across.y}.Length() * 0.5f / 572;
  tween::Scale(flier, look.popScale, 0.2f).Ease(Ease::OutBack, 3);
  // The pop takes 0.2 seconds and _delay is as long, so shrinking and flying begin when the pop is
  // over; a shorter delay would make the two scale tweens overlap.
  tween::Scale(flier, 0.8f, seconds).Ease(easeType).Delay(_delay);
  tween::Number(0, 1, seconds, [=](float t) { flier->SetLocalPosition(QuadraticBezier(t, start, bend, target)); })
      .Ease(easeType)
      .Delay(_delay)
      .Target(flier.Get())
      .OnComplete([flier, onArrival, volume = look.volume] {
        AudioSystem::playEffect("Play_CollectObject", volume);
        // The node is back in the pool before the caller's action runs, so that action must not
        // rely on it.
        GPoolManager::I()->Despawn(flier);
        if (onArrival) onArrival();
      });
}

void CollectThingUI::SpawnParticle(float x, float y, float z) {
  if (!templateWeeklyParticle) return;
  const Ref<Node> burst = GPoolManager::I()->Spawn(templateWeeklyParticle);
  burst->SetParent(rectTransform, Node::Keep::LocalPlace);
  burst->SetLocalScale({1, 1, 1});
  burst->SetLocalPosition({x, y, z});
}
