#pragma once

#include "engine/audio/audio_listener.h"
#include "game/ads/ads_manager.h"
#include "services/service.h"
#include "tests/rig/rig.h"

// Advertising alone, without the game's screens. Ads answer by script.
class AdsRig : public Rig {
 public:
  void Start(const std::string& postBid = "");   // the remote value "Postbid"; without it there is no auction

  std::vector<Services::Call> Calls(const std::string& name);   // since the last time, by the beginning of their name
  int Count(const std::string& name) { return static_cast<int>(Calls(name).size()); }

  // Shows one, and tells what the callback heard: "true", "false", "nothing".
  std::string Reward(double seconds = 1);
  std::string Interstitial(double seconds = 1, const std::string& placement = "WinHome");

 protected:
  void SetUp() override;
  void Connect();   // what the game root does, after each start
  std::string heard;

 private:
  std::vector<Services::Call> calls;
};
