/*
 * Runs the ladder screen of the season: its rows, its opening and closing, the countdown, the
 * offer of the pass and the question of what can be claimed. Init builds the rows, so it has to
 * come after Constructor has stored the delegates and before OnEnter. OnEnter either starts the
 * climb of won levels or opens the shop first, in which case _willOpenPopupBuy holds the climb
 * back until CheckProgress is called. While the popup shows, ShowTimeLeft refreshes the countdown
 * and closes everything once the saved season is over.
 */
#include "game/meta/mission_pass/ladder/mission_pass_popup.h"

#include "engine/ui/graphics/text.h"
#include "game/core/time_from_event_helper.h"
#include "game/core/update_manager.h"
#include "game/events/schedule/event_season.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/mission_pass/hooks/mission_pass_audio_system.h"
#include "game/meta/mission_pass/ladder/small_effects.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassPopup, FIELDS(textTimeLeft, _templateCheckPoint, _transformScrollParent, _parenPreventTouch, particle, rectTransformNeedle)
                               OPERATIONS(OnCloseClicked, OnInfoClicked))

using Host = MissionPassActionsRequired;

void MissionPassPopup::Constructor(Ref<IButton> delegateButtonActive, Ref<IBonusBank> delegateBonusBank, Ref<IProgress> progressLevelDelegate,
                                   Ref<IRewardViewDelegate> manager, Ref<IMainManager> main, Ref<IScrollView> scrollViewDelegate,
                                   Ref<IButton> delegateButtonMissionPass, Ref<IPopupShop> delegatePopupShop) {
  // The main manager is used without a null check by the info button, the offer and the shop, so
  // it must be given. The buttons, bank, bar, scroll view and shop may be null.
  buttonActive = delegateButtonActive;
  bonusBank = delegateBonusBank;
  progressBar = progressLevelDelegate;
  rewardViewDelegate = manager;
  mainManager = main;
  scrollView = scrollViewDelegate;
  buttonAtHome = delegateButtonMissionPass;
  popupShop = delegatePopupShop;
}

// ---------------------------------------------------------------- the rows

void MissionPassPopup::Init() {
  // The rows must exist first, as UpdateCheckPoints walks the list that GenerateCheckPoint fills.
  GenerateCheckPoint();
  InitCheckPointProgress();
  UpdateCheckPoints(false);
}

void MissionPassPopup::GenerateCheckPoint() {
  // Spawned rows are kept and used again. If a ladder of 30 stages gives way to one of 20, the
  // first 20 clones are bound anew and the other 10 are hidden; the active list holds just those
  // 20.
  missionPassCheckPointMonos.clear();
  const auto checkPoints = GetLadder() ? GetLadder()->GetCheckPoints() : nullptr;
  const int count = checkPoints ? checkPoints.Count() : 0;
  for (int i = 0; i < count; i++) {
    if (i >= static_cast<int>(spawnedTemplates.size())) spawnedTemplates.push_back(Clone(_templateCheckPoint, _transformScrollParent));
    const Ref<MissionPassCheckPointRow>& row = spawnedTemplates[static_cast<size_t>(i)];
    row->SetActive(true);
    row->InitData(checkPoints[i], i);
    row->Constructor(rewardViewDelegate);
    missionPassCheckPointMonos.push_back(row);
  }
  for (size_t i = missionPassCheckPointMonos.size(); i < spawnedTemplates.size(); i++) spawnedTemplates[i]->SetActive(false);
}

void MissionPassPopup::UpdateCheckPoints(bool hasAnimation) {
  for (const auto& row : missionPassCheckPointMonos) row->UpdateUI(hasAnimation);
}
void MissionPassPopup::InitCheckPointProgress() {
  const auto current = GetLadder() ? GetLadder()->GetCurrentCheckPoint() : nullptr;
  if (current && progressBar) progressBar->InitData(current->GetMission(), EventConfigKey());
}
int MissionPassPopup::GetCheckPointCount() const {
  // No rows give -1 and not 0, so code that computes an index from the count must rule out an
  // empty list first, as CheckPointProgress does through HasLadder.
  return missionPassCheckPointMonos.empty() ? -1 : static_cast<int>(missionPassCheckPointMonos.size());
}

// ---------------------------------------------------------------- opening and closing

void MissionPassPopup::OnEnter() {
  // OnExit must unregister the same action. A tick that comes before OnEnter is through does
  // nothing, because _isShowing is still false.
  UpdateManager::I()->RegisterAction(ScreenEnum::Global, Action<>(this, &MissionPassPopup::ShowTimeLeft));
  _willOpenPopupBuy = false;
  if (const std::string today = Manager()->GetKeyAutoShow(); TimeFromEventHelper::MeetConditionToExecuteNextEvent(today))
    TimeFromEventHelper::OnEventExecute(today);   // it needn't open by itself any more
  InitCheckPointProgress();
  for (const auto& row : missionPassCheckPointMonos) row->GetRewardVip()->PlayAnimation();
  if (bonusBank) bonusBank->PlayAnimation();
  particle->SetActive(true);
  MissionPassAudioSystem::PlaySound("open_popup", 0.6f, false);
  if (buttonActive) buttonActive->UpdateUI();
  // Counted before WillOfferPass looks at it, so the second opening sees 2 and is the first that
  // may offer the pass.
  _openCount++;
  if (WillOfferPass()) OpenShop();
  // OpenShop leaves the flag unset for a player who already holds the pass, and then the climb
  // starts right here.
  if (!_willOpenPopupBuy) CheckPointProgress();
  Host::Tell(Host::OnHideBannerAds, "If you want to hide ads banner please set action OnHideBannerAds");
  rectTransformNeedle->Play();
  _isShowing = true;
  ShowTimeLeft();
}

void MissionPassPopup::OnExit() {
  const auto event = Manager() ? Manager()->GetEventConfig() : nullptr;
  // The home button goes once the event is over and nothing is owed: no full bank, no stage that
  // pending values would finish, and no unclaimed reward on the ladder.
  if (buttonAtHome && event && !event->IsInEvent() && !AnyClaimableGift(3) && !GetLadder()->HasRewardToClaim()) buttonAtHome->SetActiveButton(false);
  for (const auto& row : missionPassCheckPointMonos) row->GetRewardVip()->StopAnimation();
  if (bonusBank) bonusBank->StopAnimation();
  MissionPassAudioSystem::StopSound("open_popup");
  particle->SetActive(false);
  Host::Tell(Host::OnShowBannerAds, "If you want to show ads banner please set action OnShowBannerAds");
  if (buttonAtHome) buttonAtHome->UpdateUI();
  _isShowing = false;
  if (const auto progress = UserProgress()) progress->SaveData();
  rectTransformNeedle->Stop();
  UpdateManager::I()->UnRegisterAction(ScreenEnum::Global, Action<>(this, &MissionPassPopup::ShowTimeLeft));
}

// Nobody should buy anything of a season that is over. What it still owes is shown at home.
void MissionPassPopup::CloseWithItsSeason() {
  // Cleared before the shop closes, so that a CheckProgress call on the way out finds no climb to
  // start.
  _willOpenPopupBuy = false;
  if (popupShop) popupShop->OnExit();
  OnCloseClicked();
}

void MissionPassPopup::ShowTimeLeft() {
  if (!_isShowing) return;
  // Checked ahead of the text, so a season that ends while the popup is open closes it at the next
  // tick.
  if (!Manager()->IsInSavedSeason()) return CloseWithItsSeason();
  const auto event = Manager()->GetEventConfig();
  const std::string text = KVTGameEvent::SeasonTimeText(TimeLeft(event, event ? event->GetSeason() : -1));
  textTimeLeft->SetText(text);
  if (popupShop) popupShop->UpdateTimer(text);
}

void MissionPassPopup::OnCloseClicked() {
  Host::Need(Host::OnClosePopupMissionPass, "You must set action OnClosePopupQuinPass if you want to close popup Quin Pass");
}
void MissionPassPopup::OnInfoClicked() { mainManager->OpenInfo(); }

// ---------------------------------------------------------------- the pass itself

// Once a day, to those who came a little way; not when the pass opens for the first time.
bool MissionPassPopup::WillOfferPass() {
  const auto progress = UserProgress();
  // The player must stand at checkpoint 4 or beyond. Whether the pass is already held is left to
  // OpenShop.
  if (_openCount < 2 || !progress || progress->currentCheckPoint <= 3 || !mainManager->IsInEvent() ||
      !TimeFromEventHelper::MeetConditionToExecuteNextEvent(AutoShowPopupBuy))
    return false;
  // A true answer also records the offer, so calling this merely to ask would use it up.
  TimeFromEventHelper::OnEventExecute(AutoShowPopupBuy);
  return true;
}

void MissionPassPopup::OpenShop() {
  // The flag is set after this check; otherwise a holder of the pass would wait for a shop that
  // doesn't open.
  if (!UserProgress() || IsActivePass()) return;
  _willOpenPopupBuy = true;
  mainManager->OpenShop();
}

void MissionPassPopup::CheckProgress() {
  // The flag is cleared as it is read, so a second call doesn't start the climb again.
  if (std::exchange(_willOpenPopupBuy, false)) CheckPointProgress();
}

// ---------------------------------------------------------------- what can be claimed

bool MissionPassPopup::AnyClaimableGift(int type) const {
  const auto& rows = missionPassCheckPointMonos;
  const bool isBankFull = bonusBank && bonusBank->ClaimBonusBankReady();
  const bool isAnyReady = std::any_of(rows.begin(), rows.end(), [](const auto& row) { return row->IsReadyToClaim(); });
  switch (type) {
    case 1: return rows.empty() ? IsCompleteAllCheckPoint() && isBankFull : isAnyReady;
    // Stepping past the first row is valid here: isAnyReady is true just when there is at least
    // one row, and && stops before begin() + 1 otherwise.
    case 2: return isAnyReady && std::any_of(rows.begin() + 1, rows.end(), [](const auto& row) { return row->IsClaimOrReadyClaim(); });
    case 3: return isBankFull || WillCompleteCheckPoint();
    default: return false;
  }
}

bool MissionPassPopup::WillCompleteCheckPoint() const {
  const auto progress = UserProgress();
  if (!progress || !progress->AnyTempMissionData() || !GetLadder() || GetLadder()->IsCompleteAllCheckPoint()) return false;
  const auto current = GetLadder()->GetCheckPointByIndex(progress->currentCheckPoint);
  if (!current) return false;
  const auto& missions = current->GetMission()->GetMissionList();
  // Looks for a mission that the pending values would not finish. With 5 remaining, 5 pending
  // leave 0 and the mission passes; 4 pending leave 1, it is found, and the answer is false. An
  // empty mission list counts as complete.
  return missions.FindIndex([&](const Shared<Mission>& mission) {
    return mission->GetRemainingValue() - progress->GetTempMissionData(mission->Type(), mission->GetItemType()) >= 1;
  }) < 0;
}

}   // namespace MetaLayer::MissionPass
