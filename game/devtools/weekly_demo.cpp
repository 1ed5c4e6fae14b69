/*
 * Plays the part of home and of a level around the weekly challenge. DemoManager installs the
 * callbacks that the challenge asks or notifies, then enters home. Play hands over to
 * FakeGamePlay::InitData, which starts a level and clones a button for each object to collect.
 * Completing and exiting both end in Leave, which returns home and destroys the clones. The
 * tempList holds one level's clones, and whether a clone is active tells whether it is still to be
 * collected.
 */
#include "game/devtools/weekly_demo.h"

#include "engine/time/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "game/app/state_manager.h"
#include "game/meta/weekly_challenge/popups/state_weekly_offer.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"

DESCRIBE(FakeGamePlay, FIELDS(holder, Object, ExitPop, btnExit, btnComplete, btnConfirmExit) OPERATIONS(OnClickShowNoti))
DESCRIBE(DemoManager, FIELDS(FakeMainScreen, FakeGameScreen, GamePlayDemo, PlayButton, _inputField))

using Host = WeeklyChallengeActionImplement;

// ---------------------------------------------------------------- home

void DemoManager::OnStart() {
  PlayButton->onClick.Add(this, &DemoManager::OnClickBtnPlay);
  // Comes before home is entered, because the challenge may ask for the level through these
  // callbacks.
  AssignActionFromWeeklyChallenge();
  EnterHomeScreen();
}

// It lies over the screen, but the challenge's popups and rewards are what it is for.
void DemoManager::OnUpdate() {
  const auto challenge = WeeklyChallengeManager::I();
  // Disables the canvas and not the node, so that OnUpdate keeps running and can turn it on again.
  Get<Canvas>()->SetEnabled(!StateManager::I()->AnyShowingPopup() && !(challenge && challenge->Animating()));
}
int DemoManager::GetLevel() const { return ParseInt(_inputField->GetText()).value_or(11); }

void DemoManager::AssignActionFromWeeklyChallenge() {
  // The callback is static and can outlive this component, hence the Ref and the same fallback of
  // 11 that GetLevel uses.
  Host::GetCurrentLevel = Func<int>([self = Ref<DemoManager>(this)] { return self ? self->GetLevel() : 11; });
  // This callback and the next are given empty actions, as the demo has nothing to do for them.
  Host::OnWeeklyButtonShow = Action<bool>([](bool) {});
  Host::OnTrackEventNewCheckpointProgress = Action<int>([](int) {});
  Host::OnTogglePreventTouch = Action<bool>([](bool prevents) {
    const auto navigator = StateManager::I();
    prevents ? navigator->EnableShield() : navigator->DisableShield();
  });
  Host::OnBoughtWeeklyOffer->Set([] {
    // The popup handles the purchase first; the reward's listeners are told after that.
    WeeklyChallengeManager::I()->popupWeeklyOffer->OnBoughtWeeklyOffer();
    Host::NotifyGetReward->Raise();
  });
}

void DemoManager::EnterHomeScreen() {
  FakeMainScreen->SetActive(true);
  // The work is delayed, so the challenge is looked up when the call runs and may be missing by
  // then.
  tween::Call(1, [] {
    const auto challenge = WeeklyChallengeManager::I();
    if (!challenge) return;
    challenge->TryToUpdate();
    challenge->EnterHomeScreen(true);
    // One thing at a time, in order of rank: a pending animation, else the notification, and the
    // offer just when no notification was shown.
    if (challenge->CheckIfAnimationPending())
      challenge->StartAnimation();   // home would queue it
    else if (!challenge->AutoShowPopupNotification())
      challenge->AutoShowWeeklyOffer();
  });
}

void DemoManager::OnClickBtnPlay() {
  GamePlayDemo->InitData();
  FakeMainScreen->SetActive(false);
}

// ---------------------------------------------------------------- a level

void FakeGamePlay::OnStart() {
  btnComplete->onClick.Add(this, &FakeGamePlay::OnCompleteLevel);
  btnExit->onClick.Add([popup = ExitPop] { popup->SetActive(true); });
  btnConfirmExit->onClick.Add(this, &FakeGamePlay::OnConfirmExit);
  // Object is the template for the clones and stays hidden itself.
  for (const Ref<Node>& hidden : {Object, ExitPop}) hidden->SetActive(false);
  // If InitData has already filled the list, a level is being played and must stay visible.
  if (tempList.empty()) SetActive(false);
}

void FakeGamePlay::InitData() {
  SetActive(true);
  const auto challenge = WeeklyChallengeManager::I();
  challenge->EnterHomeScreen(false);
  challenge->OnStartLevel();
  // Without objects the list stays empty, and the level can be completed at once.
  if (!challenge->CanSpawnWeeklyObject()) return;
  for (int left = challenge->GetObjectCountToSpawn(); left > 0; left--) {
    const Ref<Node> object = Clone(Object, holder);
    // The clone comes from a hidden template, so it has to be switched on. If there is no icon, it
    // keeps the template's sprite.
    object->SetActive(true);
    if (const auto icon = challenge->GetObjectIcon()) object->Get<Image>()->SetSprite(icon);
    object->Get<Button>()->onClick.Add([object] {
      // Hiding the button marks the object as collected and keeps it from being clicked again.
      // With 3 objects and 2 clicked, one is still active and OnCompleteLevel refuses.
      object->SetActive(false);
      WeeklyChallengeManager::I()->IncreaseCollected(1);
      if (const auto counter = WeeklyCollectUI::I()) counter->IncreaseCollect(), counter->UpdateUI();
    });
    tempList.push_back(object);
  }
}

void FakeGamePlay::OnCompleteLevel() {
  if (std::any_of(tempList.begin(), tempList.end(), [](const Ref<Node>& object) { return object->ActiveSelf(); })) return;
  WeeklyChallengeManager::I()->OnCompleteLevel();
  Leave();
}

// Goes home without OnCompleteLevel, so the challenge isn't told that the level was completed.
void FakeGamePlay::OnConfirmExit() {
  ExitPop->SetActive(false);
  Leave();
}

void FakeGamePlay::Leave() {
  SetActive(false);
  DemoManager::I()->EnterHomeScreen();
  // The list is emptied before its nodes are destroyed, so the next level starts with no old
  // entries.
  for (const Ref<Node>& object : std::exchange(tempList, {})) Destroy(object);
}

void FakeGamePlay::OnClickShowNoti() { WeeklyChallengeManager::I()->OnOpenPopupWeeklyNotification(nullptr); }
