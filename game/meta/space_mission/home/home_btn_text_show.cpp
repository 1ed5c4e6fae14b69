/*
 * Holds back a player's new rank and step until the effect on the home button has shown them.
 * PreUpdateUserRankData stores the values, TriggerUpdateUserRankBtn sends out the gain, and
 * OnDoneFXUpdateUserRankBtn writes them to the button. The gain still to be shown is _currStep
 * minus _prevStep.
 */
#include "game/meta/space_mission/home/home_btn_text_show.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(HomeBtnTextShow, FIELDS(userRank, openTMP, timeBarBgImg, timeUIBarOpen, timeUIBarNormal, timeTMPObj, rankBadge, textOpen, isIgnoreDefaultFx,
                                 triggerFXUpdateHomeBtnStep) OPERATIONS(OnDoneFXUpdateUserRankBtn))

void HomeBtnTextShow::OnCreate() { SpaceMissionManager::OnCloseSpaceMissionPopup->Add(this, &HomeBtnTextShow::OnDoneFXUpdateUserRankBtn); }

void HomeBtnTextShow::OnDoneFXUpdateUserRankBtn() {
  userRank->SetText(_currRank == -1 ? "" : ToText(_currRank));
  _prevStep = _currStep;
  if (rankBadge) rankBadge->SetActive(_currRank > 0);
  openTMP->SetText(textOpen);
  ShowTime(_isUserWin);
}

void HomeBtnTextShow::ShowTime(bool isOpen) {
  const auto& bar = isOpen ? timeUIBarOpen : timeUIBarNormal;
  timeBarBgImg->SetSprite(bar);
  timeBarBgImg->SetActive(static_cast<bool>(bar));
  openTMP->SetActive(isOpen);
  timeTMPObj->SetActive(!isOpen);
}

void HomeBtnTextShow::PreUpdateUserRankData(int userRankNum, int currentStep, bool hasInitBtnValue, bool isUserWin) {
  // The flush below sets _prevStep to _currStep, so the step last shown is kept here. Shown 3,
  // pending 4, new 6: putting 3 back makes the later gain 3, not 2.
  const int shown = _prevStep;
  OnDoneFXUpdateUserRankBtn();
  _currRank = userRankNum;
  _currStep = currentStep;
  _isUserWin = isUserWin;
  if (!hasInitBtnValue)
    _prevStep = currentStep;
  else if (isIgnoreDefaultFx)
    return void(_prevStep = shown);   // several steps of one absence fly in together
  OnDoneFXUpdateUserRankBtn();
}

void HomeBtnTextShow::TriggerUpdateUserRankBtn() {
  const int gain = _currStep - _prevStep;
  if (gain != 0) triggerFXUpdateHomeBtnStep.Raise(gain);
  if (gain <= 0) OnDoneFXUpdateUserRankBtn();   // nothing flies that would show it in the end
}

// _isUserWin stays untouched, so the open state returns with the connection.
void HomeBtnTextShow::ShowNoInternet(bool isNoInternet) { ShowTime(!isNoInternet && _isUserWin); }
