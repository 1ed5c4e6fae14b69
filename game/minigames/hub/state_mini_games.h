#pragma once

#include <array>

#include "game/app/game_state.h"
#include "game/minigames/hub/mini_game_item.h"

class Button;
class MiniGameManager;

// The popup "PopupMiniGame": the side games, each with what a play costs today. A game's index is its place in all lists here.
class StateMiniGames : public GameState, public IMiniGameItem {
  COMPONENT(StateMiniGames, GameState)

 public:
  static constexpr std::array MiniGameIds = {"tap_on_move_board", "goods_sort"};
  static constexpr std::array MiniGameTrackingIds = {"matching_race", "goods_sort"};
  static constexpr std::array MiniGameNames = {"MATCHING RACE", "GOODS SORT"};
  static constexpr int CoinReward = 50;   // for a won game
  static constexpr const char* KeyUserDataAutoShow = "UserDataAutoShowMiniGame";
  inline static Static<std::string> CurrentGameId;   // the key of the game that is played
  inline static Static<int> CurrentGameIndex{-1};

  // ---------------------------------------------------------------- turns and levels, by a game's key
  static std::string GetStoreKey(const std::string& id) { return "mini_game_" + id; }
  static int GetCurrentLevel(const std::string& key);   // the next one to play, from 1
  static void SetCurrentLevel(const std::string& key, int level);
  static constexpr const char* KeyOwedCoins = "mini_game_owed_coins";   // of a won game, until the player takes them
  static bool AnyPlayTurnForAllMiniGames();
  static void CheckToResetRemainingTurnForAllMiniGames();   // on a new day
  static void AddRemainingTurnForAllMiniGames();
  static void MakeANewDay();

  // ---------------------------------------------------------------- the popup
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnKeyBack() override { OnCloseClicked(); }
  void OnCloseClicked();
  void OnClick(Ref<MiniGameItem> item) override;   // plays: a VIP at will, then free turns, then a film a turn
  void TrackStartGame(int gameIndex);

 protected:
  void OnCreate() override;
  void SetPanelMessageStartPosition(Ref<Node> rect) override;
  Ref<Node> GetParentTransformForMessage() override;
  Vec2 GetMessageStartPosition() override { return {0, 0}; }
  Vec2 GetMessageEndPosition() override { return {0, 68}; }

 private:
  void InitUI();
  void StartGame(int gameIndex, bool spendsTurn);

  Ref<MiniGameManager> _miniGameManager;
  std::vector<Ref<MiniGameItem>> _miniGameItems;
  Ref<MiniGameItem> _itemTemplate, selectedItem;
  Ref<Node> _scrollViewContainer;
  Ref<Button> _button;
  std::vector<std::string> _previews;   // a living picture of each game: the path of its template
};

// The full screen while a side game runs.
class StateMiniGame : public GameState {
  COMPONENT(StateMiniGame, GameState)
};
