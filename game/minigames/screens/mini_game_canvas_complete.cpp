/*
 * Pays the reward of a won side game, once by the first button or twice by the second after a
 * film. A press sets _claimed, goes through ClaimReward to Grant, which logs, adds and displays
 * the reward, and ends in Leave, which refreshes the coin text and closes the screen. Both buttons
 * share _claimed, so one claim shuts out the other until it fails or the screen is shown again.
 * _release is the timer that gives the buttons back when a film brings no answer.
 */
#include "engine/device/store.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/effects/coin_part.h"
#include "game/minigames/hub/state_mini_games.h"
#include "game/minigames/screens/mini_game_canvas.h"
#include "game/offers/shop/state_shop.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_data.h"
#include "game/player/rewards/show_rewards.h"
#include "game/store/restore_panel.h"

DESCRIBE(MiniGameCanvasComplete, FIELDS(_textCoin))

using VormelLibs::RestorePanel;

void MiniGameCanvasComplete::Show() {
  // A timer left from an earlier showing could clear _claimed after a claim in this one, and the
  // reward could be taken twice.
  _release.Kill();
  _claimed = false;
  UpdateCoins();
  MiniGameCanvas::Show();
}

void MiniGameCanvasComplete::InitUI(const ValueMap& map) {
  MiniGameCanvas::InitUI(map);
  if (map.Has("coin_reward")) _textMessage->SetText(Format("+{0} Coins", map.Get("coin_reward").Get<int>()));
  UpdateCoins();
}

void MiniGameCanvasComplete::UpdateCoins() { _textCoin->SetText(CoinPart::Shown(GameData::GetCoin())); }

MiniGameCanvasComplete::Rewards MiniGameCanvasComplete::WonRewards() { return {{"C", StateMiniGames::CoinReward}}; }

Vec3 MiniGameCanvasComplete::PlaceOf(const Ref<Button>& button) const {
  const Ref<Node>& node = button->GetNode();
  // The result is in the local space of the node that Ancestor(3) gives, so moving a button to
  // another depth of the tree changes where its reward appears.
  return node->Ancestor(3)->ToLocal(node->Position());
}

// Counted from the call, the coin text is refreshed after 0.7 s, the screen is told to hide after
// 2 s, and the game is left 0.2 s later.
void MiniGameCanvasComplete::Leave() {
  tween::Call(0.7f, [self = Ref<MiniGameCanvasComplete>(this)] {
    if (self) self->UpdateCoins();
  });
  tween::Call(2, [self = Ref<MiniGameCanvasComplete>(this)] {
    if (!self) return;
    self->_delegate->HideCanvas();
    self->ExitGame(0.2f);
  });
}

void MiniGameCanvasComplete::OnButton1Clicked() {
  // exchange sets the flag and returns its old value, so a second press on either button ends
  // here.
  if (std::exchange(_claimed, true)) return;
  ClaimReward(WonRewards(), PlaceOf(_buttons.at(0)), 1, nullptr);
  Leave();
}

void MiniGameCanvasComplete::OnButton2Clicked() {
  if (std::exchange(_claimed, true)) return;
  // Offline, ClaimReward returns without calling back, and this timer is then what makes the
  // buttons work again after 3 s.
  _release = tween::Call(3, [self = Ref<MiniGameCanvasComplete>(this)] {   // an answer may never come
    if (self) self->_claimed = false;
  });
  ClaimReward(WonRewards(), PlaceOf(_buttons.at(1)), 2, [self = Ref<MiniGameCanvasComplete>(this)](bool watched) {
    self->_release.Kill();   // films are longer: what was paid is not to be had again
    // An unwatched film clears the flag, so that the player may choose again at once.
    self->_claimed = watched;
    if (watched) self->Leave();
  });
}

void MiniGameCanvasComplete::ClaimReward(const Rewards& rewards, Vec3 position, int bonus, const Action<bool>& callback) {
  // The plain reward is granted on the spot and the callback is not called, which is why
  // OnButton1Clicked calls Leave itself.
  if (bonus == 1) return Grant(rewards, position, bonus);
  if (!NoInternetController::HasInternet()) return RestorePanel::ShowNoInternet();
  // The lambda copies the rewards, the position and the callback: the references given to this
  // method may be gone when the film ends.
  AdsManager::I()->ShowRewardVideo(
      [=](bool watched) {
        if (watched) Grant(rewards, position, bonus);
        if (callback) callback(watched);
      },
      "MiniGame");
}

void MiniGameCanvasComplete::Grant(const Rewards& rewards, Vec3 position, int bonus) {
  static const std::map<std::string, BoosterType> boosters = {
      {"H", BoosterType::Hint}, {"F", BoosterType::Freeze}, {"M", BoosterType::Magnet}, {"E", BoosterType::ExtraTime}};
  Store::Delete(StateMiniGames::KeyOwedCoins);
  List<DailyReward::RewardData> granted;
  for (const auto& [code, quantity] : rewards) {
    // With a quantity of 50 and a bonus of 2, 100 is logged and added, while the list for
    // ShowRewards holds 50 and gets the bonus as an argument of its own.
    const int amount = bonus * quantity;
    GameEventLog::TrackResourceEarn("reward", bonus == 1 ? "minigame_complete" : "minigame_complete_x2", amount, code,
                                    GameData::GetCurrentLevel() + 1, "");
    if (code == "C") GameData::IncreaseCoin(amount, "Unknown");
    // "C" has no entry in the table, so coins pass by here. A code that is neither "C" nor in the
    // table is logged and displayed but adds nothing.
    if (const auto booster = boosters.find(code); booster != boosters.end()) BoosterTypeExtensions::Increase(booster->second, amount);
    granted.Add({New<DailyReward::RewardType>("", code), quantity});
  }
  if (*ShowRewards) (*ShowRewards)(granted, position, std::nullopt, false, bonus, true, FloatingRewardLayout::Circle);
  // Raised after the loop, so that listeners find the new sum of coins.
  StateShop::OnUpdateCoin->Raise();
}
