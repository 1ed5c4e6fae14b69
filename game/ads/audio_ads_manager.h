#pragma once

#include "game/core/singletons.h"

// Advertisements that are only heard, while a small icon stands on the screen of play.
class AudioAdsManager : public SceneSingleton<AudioAdsManager> {
  COMPONENT(AudioAdsManager, Component)

 public:
  static void ShowIconAd(Action<bool> callback, const std::string& reason);   // the callback tells whether it was heard to its end
  static void RemoveIconAd();                                                 // at any time
  void Initialize();                                                          // at every home entry
};
