#pragma once

#include "engine/base/signal.h"
#include "engine/base/static.h"
#include "engine/ui/graphics/sprite.h"

// What the weekly challenge needs of the game, and tells it. Signals that nobody listens to cost nothing; the actions must be set
// before the feature runs, which WeeklyChallengeActionInitializer does.
class WeeklyChallengeActionImplement {
 public:
  inline static Static<Signal<>> NotifyGetReward;   // a checkpoint was claimed or the offer bought
  inline static Static<Signal<>> OnClickOnButtonWeeklyChallenge, OnClickOnButtonContinueNotification, OnClickOnButtonWeeklyOffer;
  inline static Static<Signal<>> OnClickCloseWeeklyNotification, OnClickCloseWeeklyChallenge, OnClickCloseWeeklyOffer, OnClickCloseWeeklyOfferReward;
  inline static Static<Func<int>> GetCurrentLevel;                       // from 0
  inline static Static<Action<int>> OnTrackEventNewCheckpointProgress;   // its number, from 1
  inline static Static<Signal<>> OnAutoShowPopupWeeklyOffer, OnShowBannerAds, OnHideBannerAds;
  inline static Static<Signal<Shared<Sprite>>> SetWillLoseObjectIcon;   // none without a challenge
  inline static Static<Signal<int>> NotifyWillLoseObject;               // how many were collected in this level
  inline static Static<Action<bool>> OnWeeklyButtonShow;
  inline static Static<Action<bool>> OnTogglePreventTouch;   // while something plays at home
  inline static Static<Signal<>> OnDoneSpawnObject;
  inline static Static<bool> OnDoneFetchRemoteConfig{false};
  inline static Static<Action<>> FetchRemoteConfig;
  inline static Static<Signal<>> OnBoughtWeeklyOffer;
  inline static Static<Signal<>> PlayMusicOnShowPopupWeeklyOfferReward, PlayMusicOnShowPopupWeeklyChallenge, PlayMusicOnShowPopupWeeklyNotification;
  inline static Static<Signal<>> PlayMusicOnPreRewardMoveToCenterScreen, PlayMusicOnPreClaimReward, PlayMusicOnClaimReward, PlayMusicOnEndEvent,
      PlayMusicOnShowLastReward, TapButtonSound;
};

class WeeklyChallengeActionInitializer {
 public:
  static void Init();
};
