/*
 * Fills the small race banner and plays the effects for a leader who has reached the last step.
 * Init builds one row per racer, SetData refreshes the rows and remembers whose is first, and
 * ShowTitles reads from that row whether the stage is finished. OnShowMiniBottomBanner then picks
 * the invitation or the race and can start the win effect, which OnResetBannerFx takes back. The
 * effect components below run endless tweens and loops, so each clears the old ones before they
 * could pile up.
 */
#include "game/meta/space_mission/home/sm_mini_banner_manager.h"

#include "engine/time/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/meta/space_mission/race/racer_controller.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(MiniRacerController, FIELDS(OnDoWinFx, OnResetFx, firstMedalImg, racerAvaBgImg, racerAvaIconImg, racerName, currentStepTMP))
DESCRIBE(SM_MiniBannerManager, FIELDS(finishStageAdditionText, nameTitleTMP, planetTitleTMP, bannerBg, bannerBgList, StartPnl,
                                      miniBannerRacerContainer, RacingPnl, miniRacerTemplate))
DESCRIBE(SM_MiniRacerWinFx, FIELDS(lightRotate, startFxPosition, shinyFx) OPERATIONS(OnPlayFx, PlayShinyFx, OnResetFxParam))
DESCRIBE(SMBannerSwingRocketFx, FIELDS(rocketRect, bounds, swingTime))

void MiniRacerController::SetData(const std::string& name, const Shared<Sprite>& avatar, int totalStepInStage, bool isUser) {
  racerName->SetText(name);
  racerAvaIconImg->SetSprite(avatar);
  racerAvaBgImg->SetColour(isUser ? SpaceMissionManager::kUserColour : Colour());
  // UpdateData compares with this total, so SetData has to come first for a row.
  _totalStepOfStage = totalStepInStage;
}
void MiniRacerController::UpdateData(int currentStep, bool isFirstRacer) {
  firstMedalImg->SetActive(isFirstRacer);
  currentStepTMP->SetText(Format("{0}/{1}", currentStep, _totalStepOfStage));
  IsWin = currentStep == _totalStepOfStage;
}

void SM_MiniBannerManager::Init(int totalStepInStage, Ref<RacerController> userRacer, const List<Ref<RacerController>>& aiRacerList) {
  _totalStageStep = totalStepInStage;
  // Init may run again for another stage, so the old rows go first.
  for (const auto& row : miniBannerRacerContainer->Children()) Destroy(row);
  _miniRacerList = {};
  _userInfo = SpaceMissionManager::I()->UserInfo();
  const auto add = [this](const Ref<RacerController>& racer, const std::string& name, bool isUser) {
    const auto row = Clone(miniRacerTemplate, miniBannerRacerContainer);
    row->SetActive(true);
    row->SetData(name, racer->Avatar(), _totalStageStep, isUser);
    _miniRacerList.Add(row);
  };
  // The player must be added first: SetData takes row 0 for him and row i for the rival at i - 1.
  add(userRacer, _userInfo.userInfo.racerName, true);
  for (const auto& racer : aiRacerList) add(racer, racer->Username, false);
  // Must precede ShowTitles, which asks for the leader found here.
  SetData(userRacer, aiRacerList);
  ShowTitles();
  OnCloseBottomBanner();
}

void SM_MiniBannerManager::SetData(Ref<RacerController> userRacer, const List<Ref<RacerController>>& aiRacerList) {
  if (!_miniRacerList.Empty()) _miniRacerList[0]->SetData(userRacer->Username, userRacer->Avatar(), _totalStageStep, true);   // it may have changed
  for (int i = 0; i < _miniRacerList.Count(); i++) {
    // Stops when there are more rows than racers. With 3 rivals, rows 0 to 3 are filled and row 4
    // would need a fourth.
    if (i > aiRacerList.Count()) return;
    const auto racer = i == 0 ? userRacer : aiRacerList[i - 1];
    _miniRacerList[i]->UpdateData(racer->TargetStepPos, racer->IsFirstRank);
    if (racer->IsFirstRank) _firstMiniRacer = _miniRacerList[i];
  }
}

bool SM_MiniBannerManager::HasLeaderWon() const { return _firstMiniRacer && _firstMiniRacer->IsWin; }

void SM_MiniBannerManager::ShowTitles() {
  const auto manager = SpaceMissionManager::I();
  const auto stage = static_cast<size_t>(manager->GetStageManager()->StageIndex());
  // A stage beyond the list keeps the previous picture; the name below is handled the same way.
  if (stage < bannerBgList.size()) bannerBg->SetSprite(bannerBgList[stage]);
  nameTitleTMP->SetText(Format("{0} {1}", manager->StartPnlTitlePrefix(), manager->GetStageManager()->CurrentStageInfo.currentStageDisplay));
  if (stage < manager->StageNameList().size()) _stageTitleName = manager->StageNameList()[stage];
  planetTitleTMP->SetText(_stageTitleName + (HasLeaderWon() ? finishStageAdditionText : ""));
}

void SM_MiniBannerManager::OnShowMiniBottomBanner(bool isShowWinFx) {
  // Hides both forms first, so the invitation and the race can't show together.
  OnCloseBottomBanner();
  if (!SpaceMissionManager::I()->HasJoinedSpaceMission()) return StartPnl->SetActive(true);
  for (const auto& panel : RacingPnl) panel->SetActive(true);
  if (!isShowWinFx || !HasLeaderWon()) return;
  _firstMiniRacer->OnTriggerWinFx();
  // The leader may have finished since ShowTitles wrote the title, so the addition is set again.
  planetTitleTMP->SetText(_stageTitleName + finishStageAdditionText);
}

void SM_MiniBannerManager::OnCloseBottomBanner() {
  StartPnl->SetActive(false);
  for (const auto& panel : RacingPnl) panel->SetActive(false);
}

// The popup before a level leads to the shop, which has buttons where this stands.
void SM_MiniBannerManager::OnUpdate() {
  // Only the canvas is switched off. The node stays active, or this update would no longer run to
  // bring the banner back.
  if (StateManager::IsInstanceValid()) Get<Canvas>()->SetEnabled(!StateManager::I()->IsPopupShowing("Shop"));
}

void SM_MiniBannerManager::OnResetBannerFx() {
  if (_firstMiniRacer) {
    // Cleared before ShowTitles, which would otherwise add the finish text again. The next
    // UpdateData works it out anew.
    _firstMiniRacer->IsWin = false;
    _firstMiniRacer->OnTriggerResetWinFx();
  }
  ShowTitles();
}

// ---------------------------------------------------------------- effects

void SM_MiniRacerWinFx::OnPlayFx() {
  // One start until OnResetFxParam; a second would add another shine loop.
  if (_isPlayedAnim || !IsActive()) return;
  if (lightRotate) {
    lightRotate->SetActive(true);
    lightRotate->SetPosition(startFxPosition->Position());
    // Grows from the zero scale that OnResetFxParam leaves behind.
    tween::Scale(lightRotate, 1, 0.5f).Ease(Ease::OutBack);
    tween::TurnBy(lightRotate, {0, 0, -360}, 8).Ease(Ease::Linear).Loops(-1);
  }
  _shine = StartRoutine(Shine());
  _isPlayedAnim = true;
}
Routine SM_MiniRacerWinFx::Shine() {
  co_await Seconds(0.5);
  while (true) {
    PlayShinyFx();
    co_await Seconds(4);
  }
}
void SM_MiniRacerWinFx::PlayShinyFx() {
  // Each sweep takes 0.9 s, well within the 4 s between two sweeps of the loop.
  if (IsActive()) tween::Number(0, 1, 0.9f, [shine = shinyFx](float place) { shine->SetShine(place); }).Target(shinyFx.TryGet());
}
void SM_MiniRacerWinFx::OnResetFxParam() {
  if (lightRotate) {
    // The turning never ends by itself and has to be killed before angle and scale are put back.
    tween::Of(lightRotate).Kill();
    lightRotate->SetLocalAngles({});
    lightRotate->SetLocalScale({0, 0, 0});
  }
  _shine.Stop();
  _isPlayedAnim = false;
}

void SMBannerSwingRocketFx::OnEnable() {
  // The swing loops forever, so the one from an earlier enabling must go before a new one starts.
  tween::Of(rocketRect).Kill();
  rocketRect->SetLocalPosition(bounds.at(0)->LocalPosition());
  // The random delay keeps several rockets from swinging in step. With a swingTime of 1, out and
  // back take 2 s.
  tween::MoveLocal(rocketRect, bounds.at(1)->LocalPosition(), swingTime)
      .Ease(Ease::InOutSine)
      .Delay(LooksRandom().Range(0.0f, 1.2f))
      .Loops(-1, LoopKind::Yoyo);
}
