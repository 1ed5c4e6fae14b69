/*
 * Runs the mission pass on sample remote values, with stand-alone answers to what it asks of its
 * host. The remote part sets defaults, fetches, and raises a static flag at the end; the demo
 * waits for that flag before it looks up its pass and checks whether it is available. On creation
 * the demo fills the host's static actions, through which clicks and popups come back to it. The
 * tester drives the same pass by raising levels, counting items and activating the paid part.
 */
#include "game/devtools/mission_pass_demo.h"

#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/text.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/app/support_lib/sound_list.h"
#include "game/core/constant.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/mission_pass/ladder/mission_pass_popup.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/meta/mission_pass/mission_pass_utilities.h"
#include "game/meta/mission_pass/popups/mission_pass_claim_all_reward.h"
#include "game/meta/mission_pass/popups/mission_pass_panels.h"
#include "services/remote_config/remote_config.h"

DESCRIBE(DemoFirebaseRemoteConfigMgr)
DESCRIBE(DemoScript, FIELDS(EventConfigKey, _missionPassManager, missionPassClaimAllReward) OPERATIONS(OnEnter, OnExit))
DESCRIBE(MissionPassTester, FIELDS(step, _textCurrentLevel) OPERATIONS(IncreaseLevel, CollectItem, ActivatePass))

using namespace MetaLayer::MissionPass;
using Host = MissionPassActionsRequired;

const std::vector<std::string>& TestCase::Cases() {
  static Static<std::vector<std::string>> cases;
  // A missing file counts as an empty list. Since emptiness is the test for loading, an empty
  // result is read again on the next call, while a filled list is kept and returned by reference.
  if (cases->empty())
    for (const Value& text : Json::Parse(Assets::ReadFile("DevTools/mission_pass_cases", {".json"}).value_or("[]")).Get<ValueList>())
      cases->push_back(text.Text());
  return *cases;
}

// ---------------------------------------------------------------- remote values

Routine DemoFirebaseRemoteConfigMgr::FetchRemoteConfig() {
  // Builds one checkpoint from its missions and two reward lists. The free list is left out when
  // empty, as in the fifth stage below, while the vip list is written in any case.
  const auto stage = [](const ValueList& missions, const ValueList& free, const ValueList& vip) {
    ValueMap rewards{{"missions", missions}};
    if (!free.Empty()) rewards.Set("free", free);
    rewards.Set("vip", vip);
    return ValueMap{{"checkpoint", rewards}};
  };
  const ValueList stages{stage({"L,0"}, {"C,20"}, {"C,300"}), stage({"L,1"}, {"H,1"}, {"M,4"}), stage({"L,1"}, {"F,100"}, {"F,1"}),
                         stage({"L,2"}, {"M,1"}, {"E,150"}),  stage({"L,3"}, {}, {"M,1"}),      stage({"L,3"}, {"F,1", "E,1"}, {"H,1", "F,1"})};
  const ValueMap pass{{"startDate", "2023-04-01"},
                      {"loop", ValueMap{{"type", "day"}, {"value", 7}, {"delay", 1}}},
                      {"levelRequired", 30},
                      {"checkpoints", ValueList{stages}}};
  auto& remote = Service<RemoteConfig>();
  Log::Warning("FirebaseRemoteConfigMgr - Start");
  Log::Warning("FetchRemoteConfig");
  // Defaults go in before the fetch, so the keys have a value even when the server gives none. The
  // event list names the key MissionPass, and the second default holds the definition under that
  // same key.
  co_await remote.SetDefaultsAsync({{"GameEvent", R"({"events":[{"key":"MissionPass","type":"missionpass"}]})"}, {"MissionPass", Json::Write(pass)}});
  Log::Warning("FetchRemoteConfig1");
  co_await remote.SetConfigSettingsAsync(0, 0);
  Log::Warning("FetchRemoteConfig2");
  co_await remote.FetchAndActivateAsync();
  Log::Warning("FetchRemoteConfig3");
  // MissionPass2 has no default here, so its line shows only what the service itself returns for
  // it.
  for (const char* key : {"GameEvent", "MissionPass", "MissionPass2"}) Log::Info(std::string(key) + ": " + remote.GetString(key));
  // Set last, after the values are activated, because DemoScript starts its work as soon as it
  // sees this.
  Initialized = true;
}

// ---------------------------------------------------------------- the demo

Ref<MissionPassManager> DemoScript::Pass() {
  // A manager is kept once found. While there is none, each call asks the controller again, so a
  // pass that appears later is still picked up.
  if (!_missionPassManager) _missionPassManager = MissionPassMainController::I()->GetManager(EventConfigKey);
  return _missionPassManager;
}

void DemoScript::SetUpMissionPass() {
  // The exchange sets the flag and tells whether it was set before, so a second call on this
  // object leaves the host's actions alone.
  if (std::exchange(isActionsInitialized, true)) return;
  Host::OnGetReward = [](List<RewardData> rewards, Vec3) {
    for (const RewardData& reward : rewards)
      Log::Info(Format("Claimed Reward type: {0}, quantity: {1}", reward.RewardType ? reward.RewardType->ToString() : "", reward.Quantity));
  };
  Host::OnShowNoInternet = [] { Log::Warning("No Internet"); };
  Host::OnShowPopupNotEnoughLevel = [](bool) { StateManager::I()->LoadPopup("PanelNotEnoughLevel"); };
  // These two are bound to this object, so the host's popup request and button click run its own
  // methods; most of the others need no object.
  Host::OnShowPopupMissionPass = Action<>(this, &DemoScript::ClaimOrShow);
  Host::OnClickOnButtonMissionPass = Action<>(this, &DemoScript::OnClickOnButton);
  Host::OnClosePopupMissionPass = [] { StateManager::I()->ClosePopUp("MissionPass"); };
  Host::OnClosePanelNotEnoughLevel = [] { StateManager::I()->ClosePopUp("PanelNotEnoughLevel"); };
  // The demo's level lives under its own stored key, and the next action raises that same key, so
  // reading and raising stay in step.
  Host::GetCurrentLevel = [] { return Store::GetInt("level"); };
  Host::OnIncreaseLevel = [] { Store::SetInt("level", Store::GetInt("level") + 1); };
  Host::OnPurchaseFailed = [] { Log::Warning("PURCHASE FAILED"); };
  Host::OnPurchaseSuccess = [] { Log::Info("OnPurchaseSuccess"); };
  Host::OnClickedOnButtonIAP = [] { Log::Info("OnClickedOnButtonIAP"); };
  MetaLayer::SupportLib::SoundList::IsMute = [] { return false; };
  MissionPassManager::RewardListType = MissionPassEnums::RewardListType::Both;
  MissionPassPopup::SkipAnimationProgress = false;
}

void DemoScript::OnStart() {
  StartRoutine([this]() -> Routine {
    // OnEnter must not run earlier, or it would look for the pass before the remote values are in
    // place.
    co_await Until([] { return *DemoFirebaseRemoteConfigMgr::Initialized; });
    OnEnter();
  });
}

void DemoScript::OnEnter() {
  const auto pass = Pass();
  if (!pass) return Log::Warning("There is no mission pass '" + EventConfigKey + "'");
  MissionPassEventConfigList::Make(pass->ConfigData().MissionPassName)->UpdateCurrentEvent(pass->ConfigData());
  pass->CheckAvailable();
  Log::Info("canShowQuinPass: " + ToText(pass->CheckToShowMissionPass(false)));
}
void DemoScript::OnExit() { DelegateButtonManager::SetActiveButton(false, "mission_pass"); }

void DemoScript::OnClickOnButton() {
  Log::Info("Has internet: " + ToText(MissionPassUtilities::HasInternetConnection()));
  if (!MissionPassUtilities::HasInternetConnection()) return Host::TellNoInternet();
  // The checks run in order: no connection ends with a message, and a sufficient level goes on to
  // claiming or showing. With too low a level the popup appears only during the event; outside it,
  // the click leaves just the log lines.
  if (!Pass()->IsNotEnoughLevel()) return ClaimOrShow();
  Log::Info("You not enough level");
  if (Pass()->IsInEvent()) Host::Tell(Host::OnShowPopupNotEnoughLevel, nullptr, true);
}

void DemoScript::ClaimOrShow() {
  const auto pass = Pass();
  const auto progress = pass->UserProgress();
  using Ladder = MissionPassManager::Ladder;
  // Neither running nor waiting to start means the event is over. The progress pointer is tested
  // before it is dereferenced, so a player without progress falls through to the show branch.
  if (!pass->IsInEvent() && !pass->IsPreStartEvent() && progress && Ladder::AnyClaimableReward(*progress, pass->ConfigData())) {
    Log::Info("Claim gift Mission Pass after end");
    // The panel gets its rewards before it is entered, so that it has them when it opens.
    missionPassClaimAllReward->SetRewardData(Ladder::GetRewardAfterEnd(*progress, pass->ConfigData()));
    return missionPassClaimAllReward->OnEnter();
  }
  Log::Info("Show Mission Pass");
  // After the end with nothing left to claim, this condition fails and no popup opens, though the
  // line above is logged.
  if (pass->IsInEvent()) StateManager::I()->LoadPopup("MissionPass");
}

// ---------------------------------------------------------------- the tester

void MissionPassTester::UpdateTextLevel() {
  const Func<int>& level = Host::GetCurrentLevel;
  // Stored levels count from zero and are shown from one: a stored 4 reads as level 5. Without a
  // host action the number stays blank.
  _textCurrentLevel->SetText(Format("Current level: {0}", level ? ToText(level() + 1) : ""));
}

void MissionPassTester::IncreaseLevel() {
  // The host action raises the level by one, so it is called once per step, while the pass takes
  // the whole step in one call below. A step of 3 means three calls here and a single increase of
  // 3 there.
  for (int i = 0; i < step; i++) Host::Need(Host::OnIncreaseLevel, "You must set action OnIncreaseLevel if you want to increase level");
  // The level has already gone up by now, so it rises even when no pass is found.
  if (const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass)) pass->IncreaseProgress(step);
  UpdateTextLevel();
}

void MissionPassTester::CollectItem() {
  if (const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass))
    pass->CountTempData(MissionType::Collect, step, "butterfly");
}

void MissionPassTester::ActivatePass() {
  const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass);
  if (!pass || !pass->UserProgress()) return;
  // The change is made on the player's progress, so nothing happens without a pass or progress.
  pass->UserProgress()->SetActivePass(true);
  // A popup that is already open has its checkpoints updated to match; without one there is
  // nothing to refresh.
  if (const auto popup = Scene::FindFirst<MissionPassPopup>()) popup->UpdateCheckPoints(false);
}
