#pragma once

#include "game/core/singletons.h"

// Where the icon of a sound advertisement stands.
class AudioAdsUIHelper : public SceneSingleton<AudioAdsUIHelper> {
  COMPONENT(AudioAdsUIHelper, Component)

 public:
  void UpdateUI(Vec2 anchoredPosition);

 private:
  Ref<Node> audioAdsPanel;
};
