/*
 * Slides two things in and out: the notice that counts down to an ad break and the offer to remove
 * ads. OnUpdate acts once per period of `_timer`, where it runs down the offer's time and lets
 * Countdown compare the waiting times of AdsLimiter with the second written last. The offer has
 * its own tweens, which must be killed before it turns round.
 */
#include "game/ads/ad_break_noti.h"

#include "engine/ui/graphics/text.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/game_logic_controller.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/game_manager.h"
#include "game/player/game_data.h"

DESCRIBE(AdBreakNoti, FIELDS(_rtNoti, _rtNoAds, _textNoti, _showPosition, _hidePosition, _noAdsShowPos, _noAdsHidePos, curve, timeShowNoAds))

void AdBreakNoti::OnCreate() {
  SetEnabled(false);   // so that only the game root updates it
  _rtNoti->SetActive(false);
  _rtNoti->SetLocalPosition(_hidePosition);
  _rtNoAds->SetActive(false);
  _rtNoAds->SetAnchoredPosition(_noAdsHidePos);
}

void AdBreakNoti::OnUpdate() {
  _timer.Update();
  if (!_timer.IsReachLimitTime()) return;
  _timer.Reset();
  // The 0.5 must match the period of `_timer`. From 11.2 the offer goes at the 23rd tick, after
  // about 11.5 seconds.
  if (timeShowNoAdsRemain > 0 && (timeShowNoAdsRemain -= 0.5f) <= 0) OnHideNoAds();
  Countdown();
}

void AdBreakNoti::Countdown() {
  // Each wait is cut off at zero, so one that is long due can't shorten the other: 4 and -10 give
  // 4, not -6.
  const float remaining = std::max(0.0f, AdsLimiter::GetRemainingTimeToShowAdBreak()) + std::max(0.0f, AdsLimiter::GetRemainingTimeToShowAdInter());
  if (remaining > 6) return;
  const int seconds = static_cast<int>(remaining);
  if (seconds == timeAdBreakInt) {
    // At zero each further tick asks again, so the notice comes or goes as the conditions change.
    // The tick that first reaches zero only changes the text.
    if (seconds == 0) CanShowAdBreak() ? OnShow() : OnHide();
    return;
  }
  timeAdBreakInt = seconds;
  _textNoti->SetText(seconds == 0 ? TextTakeABreak : Format(TextFormat, seconds));
  Log::Info(ToText(seconds));
  // OnShow also needs the Normal limit to be met, so at this point the notice comes only if the
  // remaining seconds are those of the ad break timer.
  if (seconds == 5) OnShow();
}

bool AdBreakNoti::CanShowAdBreak() {
  const Ref<GameLogicController> board = GameLogicController::I();
  const Ref<GameManager> game = GameManager::I();
  // The AdBreak limit isn't asked, because the notice must be able to show while that one still
  // runs down. `board` is tested before its objects are counted.
  return AdsLimiter::CanShowInter(AdsLimitType::Normal) && AdsLimiter::CanShowInter(AdsLimitType::Level) && board &&
         board->dragableObjects.size() > 6 && game->ClockController && game->ClockController->RemainTime() > 30 && !game->DisableTouch() &&
         !AdsManager::I()->IsAdsRemoved() && AdsManager::I()->IsInterstitialAvailabie() &&
         GameData::GetCurrentLevel() + 1 >= FirebaseRemoteConfigMgr::LevelStartShowAdBreak;
}

void AdBreakNoti::OnShow() {
  if (!CanShowAdBreak()) return;
  _rtNoti->SetActive(true);
  tween::MoveLocal(_rtNoti, _showPosition, 0.2f).Ease(Ease::OutBack);
}
void AdBreakNoti::OnHide() {
  // Holds the node rather than `this`, and deactivates it only once the slide is over.
  tween::MoveLocal(_rtNoti, _hidePosition, 0.2f).Ease(Ease::InBack).OnComplete([noti = _rtNoti] { noti->SetActive(false); });
}

void AdBreakNoti::OnShowNoAds() {
  _rtNoAds->SetActive(true);
  // Ends a slide that may still be under way, whose completion would otherwise hide the offer
  // again.
  tween::Of(_rtNoAds).Kill();
  noAdsSequence.Kill();
  tween::MoveAnchored(_rtNoAds, _noAdsShowPos, 0.5f).Ease(Ease::OutBack).OnComplete([this] {
    // One round is half a second of movement and 2.5 of rest, repeated without end;
    // `noAdsSequence` keeps it so that hiding can kill it.
    Sequence nudge;
    nudge.Append(tween::MoveAnchoredAlong(_rtNoAds, tween::Axis::X, _noAdsShowPos.x - 25, 0.5f).Ease(curve)).Pause(2.5f);
    noAdsSequence = nudge.Play().Loops(-1).Delay(2).Target(_rtNoAds.Get());
  });
  timeShowNoAdsRemain = timeShowNoAds;
}
void AdBreakNoti::OnHideNoAds() {
  // An offer already put away would otherwise be animated again.
  if (!_rtNoAds->ActiveSelf()) return;
  tween::Of(_rtNoAds).Kill();
  noAdsSequence.Kill();
  tween::MoveAnchored(_rtNoAds, _noAdsHidePos, 0.5f).Ease(Ease::InBack).OnComplete([offer = _rtNoAds] { offer->SetActive(false); });
}

void AdBreakNoti::HideAll() {
  OnHide();
  OnHideNoAds();
  // Keeps OnUpdate from hiding the offer a second time when its seconds run out.
  timeShowNoAdsRemain = 0;
}
