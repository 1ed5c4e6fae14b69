#pragma once

#include "game/minigames/framework/mini_game.h"
#include "game/minigames/screens/mini_game_canvas.h"

// The screens that all side games share: "Pause", "Complete" and "GameOver". They are made with the first game and stay.
class DemoMiniGameUI : public MiniGameUI, public IMiniGameCanvas {
  COMPONENT(DemoMiniGameUI, MiniGameUI)

 public:
  inline static Static<Ref<DemoMiniGameUI>> Instance;

  void Load(const ValueMap& map) override;
  void EndGame(bool isComplete) override;   // a win also raises the game's level, whatever the player does then
  void PauseGame() override { ShowCanvas("Pause"); }
  void SetActiveLoading(bool isActive) override;
  void HideCanvas() override;   // the one that was shown last

  void LoadCanvases();
  void SpawnCanvasByPath(const std::string& name, const std::string& path);
  void InitCanvas(const std::string& name, const ValueMap& map);
  void UpdateCanvas(const std::string& name, const ValueMap& map);
  void ShowCanvas(const std::string& name);
  static void ShowInter(const Action<bool>& callback);   // an advertisement if one is due; the callback always comes

  void ResumeGame() { Delegate()->IMiniGameUI_ResumeGame(); }
  void RestartGame() { Delegate()->IMiniGameUI_RestartGame(); }
  void ExitGame();

 protected:
  void OnCreate() override { Instance = Ref<DemoMiniGameUI>(this); }
  void OnStart() override;

 private:
  void ShowEnd(bool isComplete);

  std::map<std::string, Ref<MiniGameCanvas>> _canvasMiniGames;
  std::vector<Ref<MiniGameCanvas>> _showingCanvases;
};
