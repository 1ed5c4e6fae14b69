/*
 * Runs the two shop cards that give coins without payment: one waits six hours between claims, the
 * other counts rewarded videos up to ten a day. Their state lies under fixed keys, not in the
 * cards, so static functions can answer for a card that is hidden. Filling a card ends in
 * OnUpdate_, which the shop repeats while it is open. A claim is recorded before its reward
 * starts, goes out through StateShop::PlayAnimationBuy, and ends by letting the shop choose
 * between the two cards again.
 */
#include "game/offers/shop/free_coin_packs.h"

#include "engine/device/store.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/ads/ads_manager.h"
#include "game/app/state_manager.h"
#include "game/core/time_from_event_helper.h"
#include "game/home/state_home.h"
#include "game/offers/shop/state_shop.h"

DESCRIBE(FreeCoinPack, FIELDS(button, text, transformRedDot))
DESCRIBE(FreeCoinVideoPack, FIELDS(videoCoinCount, videoTimeText, countPanel, videoImage, button))

namespace {

constexpr const char *FreeCoinKey = "FreeCoin", *VideoCoinKey = "VideoCoin", *VideoCoinCount = "VideoCoinCount";
constexpr float kWait = 6;   // hours

// A claim can change which of the two cards belongs in the shop, so the choice is made again.
// Without a shop there is nothing to lay out.
void LayAnew() {
  if (const auto shop = StateManager::I()->StateShop) shop->RefreshFreePacks();
}

}   // namespace

// ---------------------------------------------------------------- every six hours

void FreeCoinPack::ResetFreeCoin() { TimeFromEventHelper::DeleteKey(FreeCoinKey); }
bool FreeCoinPack::AbleToClaim() { return TimeFromEventHelper::MeetConditionToExecuteNextEvent(FreeCoinKey, kWait); }

void FreeCoinPack::OnCreate() {
  transformRedDot->SetActive(false);
  button->onClick.Add(this, &FreeCoinPack::OnClick);
}
void FreeCoinPack::OnDisable() { SetNotifyFreeCoin(false); }

void FreeCoinPack::UpdateUI(const std::string& purchaseId) {
  ShopPack::UpdateUI(purchaseId);
  OnUpdate_();
}

void FreeCoinPack::OnUpdate_() {
  const bool isReady = AbleToClaim();
  button->SetInteractable(isReady);
  // With 2.5 hours gone since the claim, 6 - 2.5 leaves 3.5 hours on the countdown.
  text->SetText(isReady ? "GET" : CountdownText(TimeSpan::FromHours(kWait) - TimeFromEventHelper::TimeFromEvent(FreeCoinKey)));
  SetNotifyFreeCoin(isReady);
}

void FreeCoinPack::OnClick() {
  if (!AbleToClaim()) return;
  // Stamped before the reward starts: a second click then fails AbleToClaim, and OnUpdate_ below
  // already finds the new wait.
  TimeFromEventHelper::OnEventExecute(FreeCoinKey);
  StateShop::PlayAnimationBuy("FreePack", Transform->Position());
  if (const auto home = StateHome::Find()) home->OnCollectFreeCoin();
  SetNotifyFreeCoin(false);
  OnUpdate_();
  LayAnew();
}

void FreeCoinPack::SetNotifyFreeCoin(bool active) {
  // OnUpdate_ comes here twice a second; without this return the wobble would start over at each
  // tick.
  if (transformRedDot->ActiveSelf() == active) return;
  transformRedDot->SetActive(active);
  // The loop has no end of its own, so it is killed on hiding too, and before the angle is reset
  // for a new one.
  _redDotThemeSequence.Kill();
  if (!active) return;
  transformRedDot->SetLocalScale({1, 1, 1});
  transformRedDot->SetLocalAngles({});
  Sequence wobble;
  // The first turn covers 28 degrees and the second 56, hence half the time. The turns take 0.0875
  // + 4 * 0.175 = 0.7875 seconds.
  for (const auto& [angle, seconds] :
       {std::pair(-28.f, 0.0875f), std::pair(28.f, 0.175f), std::pair(-24.f, 0.175f), std::pair(15.f, 0.175f), std::pair(0.f, 0.175f)})
    wobble.Append(tween::TurnLocal(transformRedDot, {0, 0, angle}, seconds).Ease(Ease::InOutSine));
  wobble.Pause(1);
  _redDotThemeSequence = wobble.Play().Loops(-1);
}

// ---------------------------------------------------------------- ten times a day

int FreeCoinVideoPack::GetUseCount() { return Store::GetInt(VideoCoinCount); }
void FreeCoinVideoPack::SetUseCount(int count) { Store::SetInt(VideoCoinCount, count); }
void FreeCoinVideoPack::ResetUseCount() { Store::Delete(VideoCoinCount); }
void FreeCoinVideoPack::CheckToResetUseCount() {
  if (TimeFromEventHelper::MeetConditionToExecuteNextEvent(VideoCoinKey)) ResetUseCount();
}
TimeSpan FreeCoinVideoPack::GetTimeToNewDay() { return TimeFromEventHelper::TimeToNewDay(VideoCoinKey); }
void FreeCoinVideoPack::OnUse() {
  CheckToResetUseCount();   // midnight may have passed during the film
  // Stamped after the check: the stamp makes today the last day of use, and yesterday's ten would
  // then stay. So the first video of a day deletes the count and stores 1.
  TimeFromEventHelper::OnEventExecute(VideoCoinKey);
  SetUseCount(GetUseCount() + 1);
}

void FreeCoinVideoPack::OnCreate() { button->onClick.Add(this, &FreeCoinVideoPack::OnClick); }
void FreeCoinVideoPack::OnEnable() { sinceShown.Restart(); }

void FreeCoinVideoPack::UpdateUI(const std::string& purchaseId) {
  ShopPack::UpdateUI(purchaseId);
  OnUpdate_();
}

void FreeCoinVideoPack::OnUpdate_() {
  CheckToResetUseCount();
  const int left = GetAvailableCount();
  // Whether a video is ready can change at any moment, so it is asked at each tick along with the
  // count.
  button->SetInteractable(left > 0 && AdsManager::I()->IsRewardAvailable());
  videoCoinCount->SetText(left);
  countPanel->SetActive(left > 0);
  videoImage->SetActive(left > 0);
  videoTimeText->SetActive(left <= 0);
  videoTimeText->SetText(CountdownText(GetTimeToNewDay()));
}

void FreeCoinVideoPack::OnClick() {
  if (sinceShown.Seconds() < 0.6) return;   // it comes up below a finger that still taps for the free coins
  AdsManager::I()->ShowRewardVideo(
      [self = Ref<FreeCoinVideoPack>(this)](bool isRewarded) {
        // Without a reward, or with the card gone, nothing is counted and nothing is paid.
        if (!isRewarded || !self) return;
        OnUse();
        StateShop::PlayAnimationBuy("VideoAds", self->Transform->Position());
        self->OnUpdate_();
        LayAnew();
      },
      "FreeCoinShop");
}
