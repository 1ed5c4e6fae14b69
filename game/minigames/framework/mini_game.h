#pragma once

#include "game/minigames/framework/i_mini_game.h"
#include "game/minigames/framework/mini_game_asset_data.h"

// A side game: the component of its template's root. The host loads it, and takes it away when the player leaves.
//
// To write one: derive from it, name the template in assets/scenes/main/MiniGames.xml, and report the end once through Delegate().
// The quiz in game/minigames/quiz is a whole game in its shortest form.
class MiniGame : public Component {
  COMPONENT(MiniGame, Component)

 public:
  virtual void Load(const ValueMap& map);   // "level" counts from 1; "canvas_sort_order"
  virtual void ResumeGame() {}
  virtual void ReviveGame() {}
  virtual void RestartGame() {}
  virtual void ExitGame() {}   // gives back what it took from the main game
  virtual Ref<Node> GetTemplate(const std::string& name) const;

  const Ref<IMiniGame>& Delegate() const { return _delegate; }
  void SetDelegate(Ref<IMiniGame> next) { _delegate = next; }

 protected:
  int _canvasSortOrder = 15;
  Shared<MiniGameAssetData> _miniGameAssetData;

 private:
  Ref<IMiniGame> _delegate;
};

// The screens that all side games share: pause, won, lost.
class MiniGameUI : public Component {
  COMPONENT(MiniGameUI, Component)

 public:
  virtual void Load(const ValueMap& /*map*/) {}
  virtual void EndGame(bool /*isComplete*/) {}
  virtual void PauseGame() {}
  virtual void SetActiveLoading(bool /*isActive*/) {}

  const Ref<IMiniGameUI>& Delegate() const { return _delegate; }
  void SetDelegate(Ref<IMiniGameUI> next) { _delegate = next; }

 private:
  Ref<IMiniGameUI> _delegate;
};
