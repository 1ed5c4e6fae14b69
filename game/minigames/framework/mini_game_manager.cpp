/*
 * Loads a side game from its list of paths and passes calls both ways between it and the shared
 * screens. Load clones the template below this node, becomes the game's delegate, and then hands
 * the same map to game and screens. Reports from the game go to the screens, requests from the
 * screens go to the game, and either side may be absent. Leaving a game ends with the destruction
 * of its node.
 */
#include "game/minigames/framework/mini_game_manager.h"

#include "engine/scene/assets.h"
#include "game/minigames/framework/mini_game_utilities.h"

DESCRIBE(MiniGamePath, FIELDS(Path, GameId))
DESCRIBE(MiniGameManager, FIELDS(_miniGamePaths, _miniGameUI))

void MiniGameManager::OnStart() {
  // Screens set in the scene's data have no delegate yet; this gives them one.
  if (_miniGameUI) SetMiniGameUI(_miniGameUI);
}

void MiniGameManager::SetMiniGameUI(Ref<MiniGameUI> ui) {
  _miniGameUI = ui;
  _miniGameUI->SetDelegate(this);
}

void MiniGameManager::SetMiniGame(Ref<MiniGame> game) {
  _miniGame = game;
  _miniGame->SetDelegate(this);
}

void MiniGameManager::Load(const ValueMap& map) {
  if (!map) return;
  // Text that isn't a number becomes -1 and fails the range check: no game is loaded, but the
  // screens still get the map.
  const int index = ParseInt(map.Get("game_index").Text()).value_or(-1);
  map.Remove("game_index");
  if (index >= 0 && index < static_cast<int>(_miniGamePaths.size())) {
    const MiniGamePath& path = _miniGamePaths[static_cast<size_t>(index)];
    const Ref<Node> original = Assets::Load<Node>(path.Path);
    if (original && original->TryGet<MiniGame>()) {
      // The delegate is set before Load, so the game can already report slow loading from there.
      SetMiniGame(Clone(original, GetNode())->Get<MiniGame>());
      const bool loaded = Guard(_miniGame.TryGet(), "Load", [&] { _miniGame->Load(map); });
      MiniGameUtilities::SetGameId(path.GameId);              // what a game sets itself holds only while it loads
      if (!loaded) MiniGameManager::IMiniGameUI_ExitGame();   // half a game would hold the player in it
    }
  }
  if (_miniGameUI) _miniGameUI->Load(map);
}

// ---------------------------------------------------------------- from the game to the screens

void MiniGameManager::IMiniGame_EndGame(bool isComplete) {
  if (_miniGameUI) _miniGameUI->EndGame(isComplete);
}
void MiniGameManager::IMiniGame_PauseGame() {
  if (_miniGameUI) _miniGameUI->PauseGame();
}
void MiniGameManager::IMiniGame_SetActiveLoading(bool isActive) {
  if (_miniGameUI) _miniGameUI->SetActiveLoading(isActive);
}

// ---------------------------------------------------------------- and back

void MiniGameManager::IMiniGameUI_ResumeGame() {
  if (_miniGame) _miniGame->ResumeGame();
}
void MiniGameManager::IMiniGameUI_ReviveGame() {
  if (_miniGame) _miniGame->ReviveGame();
}
void MiniGameManager::IMiniGameUI_RestartGame() {
  if (_miniGame) _miniGame->RestartGame();
}
void MiniGameManager::IMiniGameUI_ExitGame() {
  if (!_miniGame) return;
  // The field is emptied first, so a second exit asked for during ExitGame returns at the check
  // above, and HasGame is false by then.
  const Ref<MiniGame> game = std::exchange(_miniGame, nullptr);
  Guard(game.TryGet(), "ExitGame", [&] { game->ExitGame(); });   // whatever fails there: the player gets out
  Destroy(game->GetNode());
}
