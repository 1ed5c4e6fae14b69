/*
 * Shows the shared screens of the side games and settles what follows a win or a loss. Load makes
 * the canvases once and hands them their values; ShowCanvas and HideCanvas then work as a stack. A
 * win saves the new level and the owed coins before an advertisement may run, and only then leads
 * to the end screen. Coins still owed at the next start are paid in OnStart.
 */
#include "game/minigames/screens/demo_mini_game_ui.h"

#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/state_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/minigames/hub/state_mini_games.h"
#include "game/player/game_data.h"
#include "game/store/restore_panel.h"

DESCRIBE(DemoMiniGameUI)

using VormelLibs::RestorePanel;

// The game ended after a win, before the player took what it gave.
void DemoMiniGameUI::OnStart() {
  const int owed = Store::GetInt(StateMiniGames::KeyOwedCoins);
  if (owed <= 0) return;
  // The debt is deleted before the coins are added, so a later start doesn't pay it again.
  Store::Delete(StateMiniGames::KeyOwedCoins);
  GameData::IncreaseCoin(owed, "Unknown");
  GameEventLog::TrackResourceEarn("reward", "minigame_complete", owed, "C", GameData::GetCurrentLevel() + 1, "");
}

void DemoMiniGameUI::Load(const ValueMap&) {
  LoadCanvases();
  const Value ui = Ref<MiniGameUI>(this);
  // Runs on each Load, also for canvases that already exist, so they get their values and delegate
  // again.
  InitCanvas("Pause", {{"mini_game_ui", ui}});
  InitCanvas("GameOver", {{"coin_reward", StateMiniGames::CoinReward}, {"mini_game_ui", ui}});
  InitCanvas("Complete", {{"coin_reward", StateMiniGames::CoinReward}, {"mini_game_ui", ui}});
}

void DemoMiniGameUI::LoadCanvases() {
  Log::Info("LoadCanvas");
  for (const char* name : {"Pause", "Complete", "GameOver"})
    if (!_canvasMiniGames.contains(name)) SpawnCanvasByPath(name, std::string("MiniGames/UI/Canvas") + name);
}

void DemoMiniGameUI::SpawnCanvasByPath(const std::string& name, const std::string& path) {
  _canvasMiniGames[name] = Clone(Assets::Load<Node>(path), GetNode())->Get<MiniGameCanvas>();
}

void DemoMiniGameUI::InitCanvas(const std::string& name, const ValueMap& map) {
  const auto found = _canvasMiniGames.find(name);
  if (found == _canvasMiniGames.end()) return;
  found->second->InitUI(map);
  found->second->SetDelegate(this);
}

void DemoMiniGameUI::UpdateCanvas(const std::string& name, const ValueMap& map) {
  if (const auto found = _canvasMiniGames.find(name); found != _canvasMiniGames.end()) found->second->UpdateUI(map);
}

void DemoMiniGameUI::ShowCanvas(const std::string& name) {
  const auto found = _canvasMiniGames.find(name);
  if (found == _canvasMiniGames.end()) return Log::Error("No canvas found");
  found->second->Show();
  // The order of showing is kept, because HideCanvas closes the last one first.
  _showingCanvases.push_back(found->second);
}

void DemoMiniGameUI::HideCanvas() {
  if (_showingCanvases.empty()) return;
  _showingCanvases.back()->Hide();
  _showingCanvases.pop_back();
}

void DemoMiniGameUI::SetActiveLoading(bool isActive) {
  if (isActive)
    RestorePanel::Show("Loading...");
  else
    RestorePanel::InstantHide();
}

void DemoMiniGameUI::ShowInter(const Action<bool>& callback) {
  const auto ads = AdsManager::I();
  // With no advertisement to show, the callback is called at once with false, so the caller's next
  // step still runs.
  if (!AdsLimiter::CanShowInter(AdsLimitType::Normal) || !ads->IsInterstitialAvailabie()) return callback(false);
  ads->ShowInterstitial(callback, "MiniGame", true, false);
}

void DemoMiniGameUI::EndGame(bool isComplete) {
  // A loss changes neither level nor debt and shows no advertisement.
  if (!isComplete) return ShowEnd(false);
  const std::string& game = StateMiniGames::CurrentGameId;   // before the advertisement, in which the app may end
  StateMiniGames::SetCurrentLevel(game, StateMiniGames::GetCurrentLevel(game) + 1);
  Store::SetInt(StateMiniGames::KeyOwedCoins, StateMiniGames::CoinReward);
  ShowInter([self = Ref<DemoMiniGameUI>(this)](bool shown) {
    // The end screen comes a moment after the callback, and is skipped if this object is gone by
    // then.
    tween::Call(shown ? 0.15f : 0.1f, [self] {
      if (self) self->ShowEnd(true);
    });
  });
}

void DemoMiniGameUI::ShowEnd(bool isComplete) {
  if (isComplete) {
    // Without an advertisement the "Complete" screen thus appears about 0.6 seconds after the win:
    // 0.1 from EndGame and 0.5 here.
    tween::Call(0.5f, [self = Ref<DemoMiniGameUI>(this)] {
      AudioSystem::playEffect("Win Orchestral", 1);
      if (self) self->ShowCanvas("Complete");
    });
  } else {
    // After a loss it is the other way round: the screen comes at once and the sound follows.
    tween::Call(0.1f, [] { AudioSystem::playEffect("Lose Orchestral", 0.7f); });
    ShowCanvas("GameOver");
  }
  GameEventLog::TrackEndMiniGame(StateMiniGames::CurrentGameIndex, isComplete);
}

void DemoMiniGameUI::ExitGame() {
  // The running game is told to leave before the popup is loaded.
  Delegate()->IMiniGameUI_ExitGame();
  StateManager::I()->LoadPopup("PopupMiniGame");
}
