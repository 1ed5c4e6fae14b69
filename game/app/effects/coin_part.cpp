/*
 * Shows the coin balance and lets it run up or down after a change. Balance events only mark the
 * text as stale, and the late update redraws it unless a count is running. Both counting routines
 * share Count, which works back from the present balance, so the change must already have been
 * made.
 */
#include "game/app/effects/coin_part.h"

#include "engine/time/time.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/offers/shop/state_shop.h"
#include "game/player/game_data.h"

DESCRIBE(CoinPart, FIELDS(Coin, CoinValue) OPERATIONS(DoAnimIncreaseGem, OpenShop) INTERFACE)

void CoinPart::OnCreate() {
  GameData::OnCoinChanged->Add(this, &CoinPart::OnBalanceChanged);
  StateShop::OnUpdateCoin->Add(this, &CoinPart::OnBalanceChanged);
  UpdateCoinText();
}

void CoinPart::OnLateUpdate() {
  // Waiting for the late update gives a feature time to start its count in the same frame. The
  // mark stays set during a count and is dealt with afterwards.
  if (!isStale || counts > 0) return;
  isStale = false;
  UpdateCoinText();
}

void CoinPart::OpenShop() { StateManager::I()->LoadPopup("Shop"); }

void CoinPart::UpdateCoinText() { UpdateCoinText(GameData::DidChangeCoinValue() ? GameData::GetCoin() : GameData::GetOldCoin()); }
void CoinPart::UpdateCoinText(int value) {
  if (CoinValue) CoinValue->SetText(Shown(value));
}
// The sign is ignored when choosing the form, so -10000 is grouped like 10000.
std::string CoinPart::Shown(int coins) { return std::abs(coins) < 10000 ? ToText(coins) : ToText(coins, "#,0"); }

// They belong to nobody: a counter that closes meanwhile must not leave the shield up or swallow the action.
void CoinPart::DoAnimIncreaseGem(int volume) { StartRoutineOn(nullptr, CountSlowly(this, volume)); }
void CoinPart::IncreaseGemAndCallAction(int volume, Action<> action) { StartRoutineOn(nullptr, CountQuickly(this, volume, std::move(action))); }

Routine CoinPart::CountSlowly(Ref<CoinPart> part, int volume) {
  part->counts++;
  part->UpdateCoinText(GameData::GetCoin() - volume);   // the change may have shown already
  co_await Seconds(0.7);
  co_await Count(part, volume, 1.1f);
}

Routine CoinPart::CountQuickly(Ref<CoinPart> part, int volume, Action<> action) {
  part->counts++;
  StateManager::I()->EnableShield();
  co_await Count(part, volume, 0.3f);
  StateManager::I()->DisableShield();
  co_await Seconds(0.1);
  if (action) action();
}

Routine CoinPart::Count(Ref<CoinPart> part, int volume, float seconds) {
  // With a balance of 150 after a gain of 50 it starts at 100 and shows 125 halfway. For a spend
  // the volume is negative and the number falls.
  const int from = GameData::GetCoin() - volume;
  for (float time = 0; time < seconds && part; time += Time::UnscaledDelta()) {
    part->UpdateCoinText(from + static_cast<int>(time / seconds * static_cast<float>(volume)));
    co_await NextFrame();
  }
  // Only the count ends here; CountQuickly goes on to lower the shield and call the action.
  if (!part) co_return;
  part->counts--;
  // The loop stops short of the full volume, so the exact balance is written last.
  part->UpdateCoinText();
}
