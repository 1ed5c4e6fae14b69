/*
 * Plays what a won level did to the bank. OnEnter picks one of two shows by LastSaved: coins that
 * go in while the number counts up, or coins that bounce out of a full bank. Both lay out their
 * whole timeline at once with At, and its last entry, AfterAnimation, closes this state and loads
 * the stars. Timers, flights and pulses pass through Add, which keeps them in tweeners so that
 * OnClick can speed up all of them together.
 */
#include "game/offers/piggy_bank/state_piggy_bank_animation.h"

#include "engine/time/animator.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/state_manager.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/offers/piggy_bank/piggy_bank_controller.h"

DESCRIBE(StatePiggyBankAnimation, FIELDS(CoinTextHolder, Front, Back, Coin, CoinEffectParent, InsidePB, OutsidePB, RightBorder, LeftBorder, Waiting,
                                         Happy, Stuck, Gain, Landing, PiggyQuantity, ProgressImage, OpenCanBuy, OpenMax) OPERATIONS(OnClick))

namespace {
constexpr int kCoins = 10;
constexpr float kBetween = 0.2f;
}   // namespace

void StatePiggyBankAnimation::OnEnter(bool isAnim) {
  timeScale = 1;
  const bool isFull = PiggyBankController::LastSaved == 0;   // it was, before this win
  Stuck->SetActive(isFull);
  Gain->SetActive(!isFull);
  if (isFull) {
    ShowQuantity(PiggyBankController::MAX);
    PiggyQuantity->SetText("FULL");
    Laugh();
    PlayAnimCoinToPiggyAndOut();
  } else {
    // The progress already holds this win, so the count starts below it: with 1500 stored and 500
    // just saved it starts at 1000.
    quantityFrom = PiggyBankController::GetPiggyBankProgress() - PiggyBankController::LastSaved;
    ShowQuantity(quantityFrom);
    PlayAnimCoinToPiggy();
  }
  if (_canvasGroup) {
    _canvasGroup->SetAlpha(0);
    tween::Fade(_canvasGroup, 1, durationOut);
  }
  GameState::OnEnter(isAnim);
}

void StatePiggyBankAnimation::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut);
}

// Fly spawns from this template, so the pool has to let go of it when the state is destroyed.
void StatePiggyBankAnimation::OnDestroy() { GPoolManager::I()->RemoveTemplate(Coin); }

void StatePiggyBankAnimation::Add(TweenMaker&& maker) { tweeners.push_back(std::move(maker).Speed(timeScale)); }
// A delayed call made from an empty number tween. Being a tween it goes through Add and follows
// timeScale, so after a tap the calls stay in step with the flying coins.
void StatePiggyBankAnimation::At(float seconds, std::function<void()> call) {
  Add(tween::Number(0, 1, seconds, [](float) {}).Target(this).Unscaled().OnComplete(std::move(call)));
}

void StatePiggyBankAnimation::PlayAnimCoinToPiggy() {
  for (int i = 0; i < kCoins; i++) {
    const float at = static_cast<float>(i) * kBetween;
    At(at, [this] { Fly(RightBorder->Position(), InsidePB->Position(), Ease::OutSine, [](Ref<Node> coin) { GPoolManager::I()->Despawn(coin); }); });
    // The count changes 0.65 s after the start, a little before the 0.8 s flight ends.
    At(at + 0.65f, [this, i] {
      // Multiplying before dividing keeps the steps whole. From 1000, coin 0 shows 1050, coin 1
      // shows 1100 and coin 9 shows 1500.
      ShowQuantity(quantityFrom + (i + 1) * PiggyBankController::INCREASE_VALUE / kCoins);
      AudioSystem::playEffect("Pick Coin 3");
      if (i > 0) Laugh();
      Pulse();
    });
  }
  At(3.2f, [this] { AfterAnimation(); });
}

void StatePiggyBankAnimation::PlayAnimCoinToPiggyAndOut() {
  for (int i = 0; i < kCoins; i++) {
    const float at = static_cast<float>(i) * kBetween;
    At(at, [this] {
      // The first flight hands its coin to the second, so the same node flies on and returns to
      // the pool after both.
      Fly(RightBorder->Position(), OutsidePB->Position(), Ease::InSine, [this](Ref<Node> coin) {
        Fly(
            OutsidePB->Position(), LeftBorder->Position(), Ease::OutQuad, [](Ref<Node> gone) { GPoolManager::I()->Despawn(gone); }, coin);
      });
    });
    At(at + 0.8f, [this] {
      AudioSystem::playEffect("Button Click");
      Pulse();
    });
  }
  // Coin 9 starts at 1.8 s and flies twice for 0.8 s, which ends at 3.4 s. Change one of these
  // numbers and this one has to follow.
  At(3.4f, [this] { AfterAnimation(); });
}

void StatePiggyBankAnimation::ShowQuantity(int coins) {
  PiggyQuantity->SetText(coins);
  ProgressImage->SetFillAmount(static_cast<float>(coins) / PiggyBankController::MAX);
  OpenCanBuy->SetActive(coins >= PiggyBankController::CAN_BUY);
  OpenMax->SetActive(coins >= PiggyBankController::MAX);
}

void StatePiggyBankAnimation::Laugh() {
  for (const auto& face : Waiting) face->SetActive(false);
  for (const auto& face : Happy) face->SetActive(true);
}

void StatePiggyBankAnimation::Fly(Vec3 from, Vec3 to, Ease ease, std::function<void(Ref<Node>)> then, Ref<Node> coin) {
  if (!coin) {
    coin = GPoolManager::I()->Spawn(Coin);
    coin->SetParent(CoinEffectParent);
    // A coin from the pool may have been used before, so its scale is set anew.
    coin->SetLocalScale({1, 1, 1});
  }
  coin->SetPosition(from);
  // The arc's middle point is raised in proportion to the parent's scale: 250 at a scale of 1, 125
  // at 0.5.
  const float up = 250 * CoinEffectParent->Scale().y;
  Add(tween::Along(coin, Path::Through({from, (from + to) / 2 + Vec3(0, up), to}), 0.8f).Ease(ease).OnComplete([coin, then] {
    if (coin) then(coin);
  }));
}

void StatePiggyBankAnimation::Pulse() {
  for (const auto& part : {Front, Back, CoinTextHolder}) {
    // Finishing the old punch first puts the part back to its resting scale, so that pulses in
    // quick succession do not add up.
    tween::Of(part).Complete();
    Add(tween::PunchScale(part, {0.06f, 0.06f, 0.06f}, 0.15f, 1, 1));
  }
}

void StatePiggyBankAnimation::OnClick() {
  // Set before the loop because Add reads it too: tweens made after the tap start at double speed,
  // and the loop reaches those already stored.
  timeScale = 2;
  for (Tween& tweener : tweeners) tweener.SetSpeed(timeScale);
  for (const auto& moving : {Get<Animator>(), Landing}) moving->SetSpeed(timeScale);
}

void StatePiggyBankAnimation::AfterAnimation() {
  Close();
  StateManager::I()->LoadPopup("StarMultiple");
}
