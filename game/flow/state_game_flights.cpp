/*
 * Flies rewards and praise over the board and lets them take effect when they arrive. A star
 * follows a curve in its own routine and is counted at its end; booster icons run in tween
 * sequences whose callbacks add the time or play the tray's effect. Praise waits, shows its text,
 * removes it and then calls back. Stars remember the level they started in, so a late one can't
 * count for the next.
 */
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/time/time.h"
#include "engine/ui/tweens.h"
#include "game/app/effects/light_effect_no_loop.h"
#include "game/board/box_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/counters/combo_bar.h"
#include "game/board/game_logic_controller.h"
#include "game/core/asset_loader.h"
#include "game/core/constant.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/game_manager.h"
#include "game/flow/state_game.h"

// ---------------------------------------------------------------- stars

Vec3 StateGame::CalculateQuadraticBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2) {
  // The weights add up to 1: at t = 0.5 they are 0.25, 0.5 and 0.25. The curve begins at p0 and
  // ends at p2, but is merely pulled towards p1.
  const float u = 1 - t;
  return p0 * (u * u) + p1 * (2 * u * t) + p2 * (t * t);
}

void StateGame::OnMatch(Vec3 position) {
  // A combo of 5 gives 4 stars, 0.1 s apart: one now, the others after 0.1, 0.2 and 0.3 s. Combos
  // of 1 and 2 give one star. Without a combo bar the combo counts as 1.
  const int combo = ComboBar ? ComboBar->ComboIndex() : 1;
  const int stars = std::max(combo - 1, 1);
  const float step = 0.5f / static_cast<float>(std::max(combo, 1));
  StartRoutine(IAddStar(true, position));
  for (int i = 1; i < stars; i++)
    tween::Call(static_cast<float>(i) * step, [self = Ref<StateGame>(this), position, itsLevel = level] {
      // By now the screen may be gone or another level begun; then the star isn't launched.
      if (self && self->level == itsLevel) self->StartRoutine(self->IAddStar(true, position));
    });
}

void StateGame::AddStarOnClear() { StartRoutine(IAddStar(false, {})); }

Routine StateGame::IAddStar(bool fromMatching, Vec3 startPos) {
  const int itsLevel = level;
  const float duration = fromMatching ? 1 : 0.5f;
  const Ref<Node> star = GPoolManager::I()->Spawn(Star);
  star->SetActive(true);
  // The node comes from a pool, so tweens of an earlier flight must not pull at it.
  tween::Of(star).Kill();
  star->SetParent(GetNode());
  star->SetLocalScale(Vec3::All(fromMatching ? 1.5f : 2.5f));
  if (fromMatching) {
    // The match is on the board but the star flies over the screen, so its start is converted
    // once, with no depth.
    startPos = Vec3(CameraMain->WorldToScreen(startPos).XY(), 0);
    // RectStart is the point that bends the curve. It moves further left as the ratio grows, and
    // is at least 400 out.
    RectStart->SetAnchoredPosition({-400 * std::max(1.0f, Constant::RatioScale()), RectStart->AnchoredPosition().y});
  } else {
    AudioSystem::playEffect("Counter_one_shot");
  }
  tween::Scale(star, duration, 1);

  const Vec3 dip = {0, -200 * Screen::Unit(), 0};
  // Unscaled time keeps the star flying when game time is slowed or stopped. The end point is read
  // again in each frame, so the star still meets a panel that slides.
  for (float elapsed = 0; elapsed < duration; elapsed += Time::UnscaledDelta()) {
    const Vec3 from = fromMatching ? startPos : RectStart01->Position(), by = fromMatching ? RectStart->Position() : from + dip;
    star->SetPosition(CalculateQuadraticBezierPoint(elapsed / duration, from, by, RectTo->Position()));
    co_await NextFrame();
  }
  GPoolManager::I()->Despawn(star);
  // Stars can land in quick succession. Finishing the last punch first brings the counter back to
  // its resting scale, so punches don't build on each other.
  tween::Of(RectTo).Complete();
  tween::PunchScale(RectTo, {0, 0.1f, 0}, 0.1f, 10, 1);
  // The star is back in the pool before this check, so one from an old level is cleaned up too and
  // just not counted.
  if (itsLevel != level) co_return;
  StarCount++;
  UpdateStarQuanlityText();
}

// ---------------------------------------------------------------- what was taken along

void StateGame::OnUsePreboosterTime() {
  if (!PreboosterTimeImage) return;
  const Ref<Node> icon = PreboosterTimeImage;
  icon->SetActive(true);
  icon->SetAnchoredPosition({0, -714});
  icon->SetLocalScale({0, 0, 0});
  // The icon grows for 0.3 s, then shrinks while it flies to the clock for 0.5 s. The time is
  // added at the landing, 0.8 s after the start.
  Sequence()
      .Append(tween::Scale(icon, 5, 0.3f).Ease(Ease::OutBack))
      .Append(tween::Scale(icon, 1, 0.5f).Ease(Ease::InSine))
      .Join(tween::Along(icon, Path::Through({MagicPos->Position(), Clock->Position()}), 0.5f).Ease(Ease::InSine))
      .Play()
      .OnComplete([self = Ref<StateGame>(this), icon] {
        for (const auto& effect : self->LightEffectNoLoops) effect->DoAnim();
        AudioSystem::playEffect("blaster");
        GameManager::I()->ClockController->AddTime(60);
        tween::PunchScale(self->Clock, Vec3::All(0.2f), 0.3f, 10, 1);
        icon->SetActive(false);
      });
}

void StateGame::OnUsePreboosterExtraBox() {
  const Ref<Node> original = AssetLoader::Loader().Load<Node>("States/Play/Image Booster Extra Box");
  if (!original) return;
  const Ref<Node> image = Clone(original, GetNode());
  image->SetActive(true);
  image->SetAnchoredPosition({0, 300});
  image->SetLocalScale({0, 0, 0});
  const Ref<Node> tray = GameLogicController::I()->GetBoxManager()->GetNode();
  // Just the height is taken from the tray; the icon falls straight down the middle.
  const Vec3 target = {0, ExtensionMethods::WorldToCanvasPosition(tray->Position(), GetNode(), GameManager::I()->CameraMain).y - 10, 0};
  Log::Info("OnUsePreboosterExtraBox " + Format("({0}, {1}, {2})", target.x, target.y, target.z));
  // The sound and the tray's effect come at 0.3 + 0.75 = 1.05 s, a moment before the icon lands
  // and is destroyed at 1.1 s.
  constexpr float kGrow = 0.3f, kFall = 0.8f, kLand = 0.75f;
  Sequence()
      .Append(tween::Scale(image, 5, kGrow).Ease(Ease::OutBack))
      .Append(tween::Scale(image, 1, kFall).Ease(Ease::InSine))
      .Join(tween::MoveLocal(image, target, kFall).Ease(Ease::InBack).OnComplete([image] { Destroy(image); }))
      .CallAt(kGrow + kLand,
              [] {
                AudioSystem::playEffect("activate_bonus");
                GameLogicController::I()->PlayEffectChangeBox();
              })
      .Play();
}

// ---------------------------------------------------------------- praise

void StateGame::ShowComplimentText(Action<> callback) { StartRoutine(RunCompliment(callback)); }

Routine StateGame::RunCompliment(Action<> callback) {
  // If the template can't be loaded, the waits still run and the callback is still called, so
  // whoever waits for it goes on.
  if (!transformComplimentText)
    if (const Ref<Node> original = AssetLoader::Loader().Load<Node>("States/Play/TutorialCompliment")) {
      transformComplimentText = Clone(original, GetNode());
      transformComplimentText->SetActive(false);
    }
  co_await Constant::wait200ms;
  if (const Ref<Node>& text = transformComplimentText) {
    text->SetActive(true);
    text->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    text->SetAnchoredPosition({0, 420});
    text->SetLocalScale({0, 0, 0});
    tween::Scale(text, 1, 0.3f).Ease(Ease::OutBack);
    AudioSystem::playEffect("create_bonus");
  }
  co_await Constant::wait500ms;
  co_await Constant::wait500ms;
  // Tested again because the node may have gone during the waits. Clearing the reference
  // afterwards makes the next praise clone a new one.
  if (transformComplimentText) {
    co_await tween::Scale(transformComplimentText, 0, 0.3f).Ease(Ease::InBack);
    Destroy(transformComplimentText);
    transformComplimentText = nullptr;
  }
  if (callback) callback();
}
