#pragma once

#include "engine/base/base.h"

// What becomes of ads, for everybody who reports or waits for it.
struct AdsListener {
  struct AdRewarded {
    inline static Static<Signal<>> OnAdClicked, OnAdDisplayed;
    inline static Static<Signal<bool, std::string>> OnAdClosed;   // whether it paid out, and the placement
  };
  struct AdInterstitial {
    inline static Static<Signal<>> OnAdClicked, OnAdDisplayed;
    inline static Static<Signal<std::string>> OnAdClosed;   // the placement
  };
  struct AdBanner {
    inline static Static<Signal<>> OnAdClicked, OnAdLoaded;
  };
  struct AdSDK {
    inline static Static<Signal<>> OnSDKRetryInit;   // home raises it at every entry
  };
};

// Whether the next return to the app may show an interstitial. Who sends the player out of the app clears it before.
struct SessionFlag {
  inline static Static<bool> Enable{true};
};

// How a removal of ads that the player bought is kept outside of the advertising; the game root fills both.
struct RemoveAdChecker {
  inline static Static<Action<>> OnRemoveAd;
  inline static Static<Func<bool>> IsRemovedAd;
};
