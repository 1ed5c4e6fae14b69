#pragma once

#include "game/minigames/framework/mini_game.h"

struct MiniGamePath {
  std::string Path;   // of the game's template
  int GameId = 0;     // forms the prefix of what it stores
  RECORD(MiniGamePath)
};

// Runs one side game at a time, and stands between it and the shared screens: neither knows the other.
class MiniGameManager : public Component, public IMiniGame, public IMiniGameUI {
  COMPONENT(MiniGameManager, Component)

 public:
  virtual void Load(const ValueMap& map);   // "game_index": the place in the list of paths
  bool HasGame() const { return static_cast<bool>(_miniGame); }
  const Ref<MiniGame>& Game() const { return _miniGame; }

  void IMiniGame_EndGame(bool isComplete) override;
  void IMiniGame_PauseGame() override;
  void IMiniGame_SetActiveLoading(bool isActive) override;
  virtual void FinishLoadGame() {}
  void IMiniGameUI_ResumeGame() override;
  void IMiniGameUI_ReviveGame() override;
  void IMiniGameUI_ExitGame() override;
  void IMiniGameUI_RestartGame() override;

  void SetMiniGameUI(Ref<MiniGameUI> ui);
  void SetMiniGame(Ref<MiniGame> game);
  const std::vector<MiniGamePath>& miniGamePaths() const { return _miniGamePaths; }

 protected:
  void OnStart() override;

 private:
  std::vector<MiniGamePath> _miniGamePaths;
  Ref<MiniGameUI> _miniGameUI;
  Ref<MiniGame> _miniGame;
};
