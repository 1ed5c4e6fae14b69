#include "game/ads/state_adbreak.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "game/ads/ad_break_noti.h"
#include "game/ads/ads_manager.h"
#include "game/app/state_manager.h"

DESCRIBE(StateAdbreak, FIELDS(Fill))

void StateAdbreak::OnEnter(bool isAnim) {
  GameState::OnEnter(isAnim);
  tween::Of(Fill).Kill();
  Fill->SetFillAmount(0);
  tween::Fill(Fill, 1, 1).Delay(DurationIn()).OnComplete([this] {
    Close();
    ShowAd();
  });
}

// Play goes on once the popup has gone: an ad that can't be shown is over before that.
Routine StateAdbreak::EndBreak() {
  co_await While([] { return StateManager::I()->IsPopupShowing("StateAdbreak"); });
  if (*callback) (*callback)();
}

void StateAdbreak::ShowAd() {
  AdsManager::I()->ShowInterstitial(
      [](bool) {
        if (const auto notice = AdBreakNoti::I()) {
          notice->OnHide();
          notice->OnShowNoAds();
        }
        StateManager::I()->StartRoutine(EndBreak());
      },
      "Adbreak", false, false);
}
