/*
 * Shows the popup list of side games and starts the one that is tapped. Entering first refills the
 * turns if a new day is due, then builds one row per game from the stored counts. A tap comes back
 * through OnClick, which decides how the play is paid for and hands over to StartGame; that loads
 * the game, spends the turn and switches to the full screen state. Turns and levels sit in the
 * store under a key made from the game's id, so the static functions work without an open popup.
 */
#include "game/minigames/hub/state_mini_games.h"

#include "engine/device/store.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/state_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/core/time_from_event_helper.h"
#include "game/minigames/framework/mini_game_manager.h"
#include "game/minigames/hub/mini_game_play_turn.h"
#include "game/offers/vip_subscription/state_vip_subscription.h"
#include "game/store/restore_panel.h"

DESCRIBE(StateMiniGames, FIELDS(_itemTemplate, _scrollViewContainer, _button, _previews) OPERATIONS(OnCloseClicked))
DESCRIBE(StateMiniGame)

using Turn = MiniGamePlayTurn::PlayTurnType;
using VormelLibs::RestorePanel;

namespace {

// Indexed by game index in StartGame, so it needs an entry for each id in MiniGameIds, in the same
// order.
constexpr const char* kAudioAdPlacements[] = {"MiniGameMatchingRace", "MiniGameGoodSort"};
constexpr int kGoodsSort = 1;    // it loads longer, and ends the waiting itself
constexpr int kOverGames = 29;   // the list hides the game's buttons until it goes

template <class F>
void ForEachGame(F&& visit) {
  for (const char* id : StateMiniGames::MiniGameIds) visit(StateMiniGames::GetStoreKey(id));
}

// Index 1 gives "mini_game_goods_sort". An index outside the list throws, because at() checks its
// range.
std::string KeyOf(int gameIndex) { return StateMiniGames::GetStoreKey(StateMiniGames::MiniGameIds.at(static_cast<size_t>(gameIndex))); }

}   // namespace

// ---------------------------------------------------------------- turns and levels

int StateMiniGames::GetCurrentLevel(const std::string& key) { return Store::GetInt(key + "_current_level", 1); }
// The key gets the suffix "_current_level"; a game without an entry reads as level 1.
void StateMiniGames::SetCurrentLevel(const std::string& key, int level) { Store::SetInt(key + "_current_level", level); }

bool StateMiniGames::AnyPlayTurnForAllMiniGames() {
  bool any = false;
  ForEachGame([&](const std::string& key) {
    // Either kind of turn in any one game is enough for true.
    any |= MiniGamePlayTurn::GetRemainingTurn(Turn::Free, key) > 0 || MiniGamePlayTurn::GetRemainingTurn(Turn::Ad, key) > 0;
  });
  return any;
}

void StateMiniGames::CheckToResetRemainingTurnForAllMiniGames() {
  if (TimeFromEventHelper::MeetConditionToExecuteNextEvent(KeyUserDataAutoShow)) MakeANewDay();
}

// Adds one turn of each kind on top of what is left, without an upper limit. A game with no
// entries yet goes from 3 free and 1 ad to 4 and 2.
void StateMiniGames::AddRemainingTurnForAllMiniGames() {
  ForEachGame([](const std::string& key) {
    for (const Turn type : {Turn::Free, Turn::Ad}) MiniGamePlayTurn::AddPlayingTurn(type, key);
  });
}

// Deletes the counts instead of writing numbers, so the next read falls back to 3 free turns and 1
// ad turn. Levels keep their own entries and are not touched.
void StateMiniGames::MakeANewDay() {
  ForEachGame([](const std::string& key) {
    for (const Turn type : {Turn::Free, Turn::Ad}) MiniGamePlayTurn::ResetRemainingTurn(type, key);
  });
}

// ---------------------------------------------------------------- the popup

void StateMiniGames::OnCreate() { _button->onClick.Add(this, &StateMiniGames::OnCloseClicked); }

void StateMiniGames::OnEnter(bool isAnim) {
  if (!_miniGameManager) _miniGameManager = Scene::FindFirst<MiniGameManager>();
  // Must run before InitUI, which copies the counts into the rows, and before OnEventExecute
  // reports this showing under the same key that the check asks about.
  CheckToResetRemainingTurnForAllMiniGames();
  GameEventLog::TrackShowMiniGame();
  TimeFromEventHelper::OnEventExecute(KeyUserDataAutoShow);
  tween::Fade(_canvasGroup, 1, durationIn);
  InitUI();
  GameState::OnEnter(isAnim);
}

void StateMiniGames::OnExit(bool isAnim) {
  tween::Fade(_canvasGroup, 0, durationOut);
  GameState::OnExit(isAnim);
}

void StateMiniGames::OnCloseClicked() {
  // The back key comes early, when there is no way home yet and an empty screen would stay, and late, when the list closes already.
  if (StateManager::I()->IsBusy() || StateStatus != ::StateStatus::DidEnter) return;
  Close();
  StateManager::I()->LoadState("Home");
}

void StateMiniGames::InitUI() {
  // The rows are built once for each popup object; a later entry keeps the rows it has.
  if (!_miniGameItems.empty()) return;
  const bool isVip = StateVipSubscription::IsSubscribed();
  // Starting at true for a subscriber means that no row gets "calls". Otherwise the first row in
  // loop order with a free turn sets it and blocks the rest.
  bool calls = isVip;   // one green button a view: the first game with a free turn has it
  // Runs backwards, so the last id becomes "Item1". If goods_sort has 0 free turns and
  // tap_on_move_board has 2, index 1 is built first without "calls" and index 0 gets it.
  for (int index = static_cast<int>(MiniGameIds.size()) - 1; index >= 0; index--) {
    const ValueMap map = {{"game_index", index},
                          {"coin_reward", CoinReward},
                          {"remaining_turn", MiniGamePlayTurn::GetRemainingTurn(Turn::Free, KeyOf(index))},
                          {"preview_image", _previews.at(static_cast<size_t>(index))}};
    if (isVip) map.Set("vip_sub", true);
    if (!calls && MiniGamePlayTurn::GetRemainingTurn(Turn::Free, KeyOf(index)) > 0) map.Set("calls", calls = true);
    const Ref<MiniGameItem> item = Clone(_itemTemplate, _scrollViewContainer);
    item->GetNode()->SetName("Item" + ToText(_miniGameItems.size() + 1));
    item->Init(map);
    item->GetNode()->SetLocalScale({0, 0, 1});   // one after the other they spring into place
    // Each row waits 0.1 seconds longer than the one before: the first starts after 0.15, the
    // second after 0.25. The size is read before push_back, so it counts only the earlier rows.
    tween::Scale(item, 1, 0.35f).Delay(0.15f + 0.1f * static_cast<float>(_miniGameItems.size())).Ease(Ease::OutBack).Unscaled();
    item->SetDelegate(this);
    _miniGameItems.push_back(item);
  }
}

void StateMiniGames::SetPanelMessageStartPosition(Ref<Node> rect) {
  rect->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  rect->SetAnchoredPosition(GetMessageStartPosition());
}

Ref<Node> StateMiniGames::GetParentTransformForMessage() { return selectedItem ? selectedItem->GetNode() : GetNode(); }

// ---------------------------------------------------------------- playing

void StateMiniGames::OnClick(Ref<MiniGameItem> item) {
  const int index = item->GameIndex();
  // The ways to pay are tried in order: a subscriber plays without spending anything, then a free
  // turn is used, then a rewarded video is offered. Only the free turn passes true, so only it
  // lowers the free count.
  if (StateVipSubscription::IsSubscribed()) return StartGame(index, false);
  if (MiniGamePlayTurn::GetRemainingTurn(Turn::Free, KeyOf(index)) > 0) return StartGame(index, true);
  if (AdsManager::I()->IsRewardAvailable())
    return AdsManager::I()->ShowRewardVideo(
        [self = Ref<StateMiniGames>(this), index](bool watched) {
          // The video can outlast the popup, so the reference is tested first. A video that was
          // not watched starts nothing.
          if (self && watched) self->StartGame(index, false);
        },
        "MiniGameFreeTurn");
  // Set before ShowMessage because GetParentTransformForMessage hangs the message on this row;
  // without a selected row it uses the popup itself.
  selectedItem = item;
  ShowMessage(NoInternetController::HasInternet() ? "No Ads Available!" : "No Internet!");
}

void StateMiniGames::TrackStartGame(int gameIndex) { GameEventLog::TrackStartMiniGame(gameIndex); }

void StateMiniGames::StartGame(int gameIndex, bool spendsTurn) {
  if (_miniGameManager->HasGame()) return;   // a second tap
  RestorePanel::Show("Loading...");
  if (gameIndex != kGoodsSort) RestorePanel::HideWithDelayTime("LOADING...", nullptr, 0.9f);
  const std::string key = KeyOf(gameIndex);
  const int level = GetCurrentLevel(key);
  Canvas()->SetSortingOrder(kOverGames);
  _miniGameManager->Load({{"level", level}, {"game_index", gameIndex}});
  // Load reports nothing back, so HasGame tells whether it worked. Tracking, CurrentGameId and the
  // spent turn all come after this test.
  if (!_miniGameManager->HasGame()) {   // nothing is spent, and the player stays here
    _miniGameManager->IMiniGameUI_ExitGame();
    RestorePanel::InstantHide();
    return Log::Error(Format("The mini game {0} did not load", MiniGameIds.at(static_cast<size_t>(gameIndex))));
  }
  TrackStartGame(gameIndex);
  CurrentGameId = key;
  if (spendsTurn) MiniGamePlayTurn::SubtractPlayingTurn(Turn::Free, key);
  StateManager::I()->LoadState("MiniGame");
  // The popup closes 0.6 seconds after the state change was asked for. Index and level are
  // captured by value, so the part after Close still runs if the popup has gone by then.
  tween::Call(0.6f, [=, self = Ref<StateMiniGames>(this)] {
    if (self) self->Close();
    // A player still on level 1 of this game gets no audio ad. The level was read before loading,
    // so it is the one now being played.
    if (level < 2) return;
    Log::Info(Format("Load game miniGameItem.GameIndex: {0}", gameIndex));
    GameLogicController::CheckAndShowAudioAds(kAudioAdPlacements[gameIndex], true);
  });
  CurrentGameIndex = gameIndex;
}
