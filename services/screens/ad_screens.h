#pragma once

#include "engine/scene/component.h"
#include "services/service.h"

// Advertisements as a device shows them, for the local services of all networks: made-up brands over the whole window, and a strip
// below the game. A click leads nowhere.
//
// Unattended they are over at once. A test's script for the call that shows one, or for "Ads.Show", may say more in its values:
//   {"reward": false}   closed too early;   {"late": 1.5}   the reward comes so long after the end;   {"seconds": 12}   it lasts so long
struct AdFilm {
  bool hasReward = false;
  Action<> OnShown, OnRewarded, OnClicked, OnClosed;
  Action<std::string> OnFailed;   // instead of all others
};
void PlayAdFilm(const std::string& call, AdFilm film);

// One strip; nothing is seen until Show.
class AdStrip {
 public:
  explicit AdStrip(Action<> onClicked) : onClicked(std::move(onClicked)) {}
  ~AdStrip() { Hide(); }
  void Show();
  void Hide();
  bool IsShown() const { return static_cast<bool>(node); }

 private:
  Action<> onClicked;
  Ref<Node> node;
};

// What a made-up network pays and how long it takes; assets/settings/ad_networks.xml.
struct AdNetworkSample {
  float loadSeconds = 0;                               // attended only
  double rewarded = 0, interstitial = 0, banner = 0;   // dollars for one showing
  RECORD(AdNetworkSample)
};
const AdNetworkSample& SampleOf(const std::string& network);
