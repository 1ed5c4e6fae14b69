/*
 * Builds a panel of test buttons and holds two static actions that change stored or running state.
 * Opening clones the panel, keeps its node and makes one button for each entry of the cheat list;
 * closing destroys the node, so the next opening builds it afresh. The daily gift action rewrites
 * two stored times. The restart action sets static flags, loads the booster popup and finishes the
 * work in a delayed call.
 */
#include "game/devtools/cheat_editor.h"

#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/time/tween.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_start/state_booster_selection.h"
#include "game/flow/state_game.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "game/meta/daily_reward/time_from_event_helper.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/player/game_data.h"

DESCRIBE(CheatEditor, FIELDS(content) OPERATIONS(Close))
DESCRIBE(CheatPanelOpener, OPERATIONS(OpenPanel))

namespace {
constexpr Vec2 kButtonSize{200, 70};
}

Ref<CheatEditor> CheatEditor::Open() {
  // Returning here also keeps InitListAction from running again on an open panel, which would add
  // its buttons a second time.
  if (const Ref<CheatEditor> open = Scene::FindFirst<CheatEditor>()) return open;
  const Ref<CheatEditor> panel = Clone(Assets::Load<Node>("DevTools/CheatPanel"))->Get<CheatEditor>();
  Scene::Keep(panel->GetNode());   // the main scene may still be on its way
  panel->InitListAction();
  return panel;
}

void CheatEditor::Close() { Destroy(GetNode()); }

void CheatEditor::InitListAction() {
  for (const Cheat& cheat : All()) CreateButton(cheat.label, cheat.run);
}

Ref<Button> CheatEditor::CreateButton(const std::string& label, const Action<>& action) {
  const Ref<Node> node = Node::Make("Button " + label, content);
  node->SetLocalScale({1, 1, 1});
  node->SetSizeDelta(kButtonSize);
  node->Add<Image>()->SetColour({0.45f, 0.22f, 0.57f, 1});
  const Ref<Button> button = node->Add<Button>();
  // The action is captured by value because the list it comes from is a temporary that ends with
  // the loop in InitListAction. An empty action leaves a button that does nothing.
  button->onClick.Add([action] {
    if (action) action();
  });

  const Ref<Node> text = Node::Make("Text " + label, node);
  text->SetAnchoring({.min = {0, 0}, .max = {1, 1}});
  const Ref<Text> shown = text->Add<Text>();
  shown->SetStyle("system-button");
  shown->SetFontSize(30);
  shown->SetMinSize(1);
  shown->SetMargins({10, 10, 10, 10});
  shown->SetText(label);
  shown->SetTakesTouches(false);
  return button;
}

void CheatPanelOpener::OnCreate() { Scene::Keep(GetNode()); }

bool CheatEditor::CheatDayForDailyGift(int day) {
  using DailyReward::DailyRewardConstant;
  using Stamps = DailyReward::TimeFromEventHelper;
  StateManager::I()->ExitPopUp();
  Log::Info(Format("Cheat for {0} day passed", day));
  const auto first = DateTime::FromBinaryText(Store::GetText(DailyRewardConstant::KeyUserDataFirstDayClaim));
  if (!first) return false;
  // The first claim moves back from its stored value, so calls add up, while the last claim
  // becomes one day before now whatever the count. Two calls with 1 move the first claim back two
  // days and leave the last one day back.
  Store::SetText(DailyRewardConstant::KeyUserDataFirstDayClaim, (*first - TimeSpan::FromDays(day)).ToBinaryText());
  Store::SetText(DailyRewardConstant::KeyUserDataLastTimeClaim, (Stamps::Now() - TimeSpan::FromDays(1)).ToBinaryText());
  return true;
}

void CheatEditor::RestartLevel(bool withUFO) {
  using VormelLibs::UFO::UFOData;
  if (!StateManager::Initialized) return;   // there is no level yet
  StateBoosterSelection::OpenWhenRestart = true;
  StateBoosterSelection::LastScreen = std::string("Pause");
  // Without the UFO its level is reset; with it, three raises are added to the level it already
  // has.
  if (!withUFO) UFOData::ResetUFOLevel();
  for (int i = 0; withUFO && i < 3; i++) UFOData::IncreaseUFOLevel();
  StateManager::I()->LoadPopup("StateBoosterSelect");
  tween::Call(0.2f, [] {
    const Ref<StateManager> navigator = StateManager::I();
    navigator->ExitPopUpAll();
    GameManager::I()->ClockController->_Reset();
    // The flag must be read before the next line clears it; swapped, the level would start with
    // false.
    GameManager::I()->StartNewLevel(StateBoosterSelection::OpenWhenRestart);
    StateBoosterSelection::OpenWhenRestart = StateBoosterSelection::IsSkipLevel = StateBoosterSelection::IsFromHome = false;
    StateBoosterSelection::LastScreen = std::string();
    navigator->LoadState("Game");
    if (GameData::GetCurrentLevel() > 0) navigator->StateGame->ShowTimeProgress();
    navigator->StateGame->UpdateLevelText();
  });
}
