#pragma once

#include "engine/scene/component.h"

struct AdsMonitorListener {
  inline static Static<Func<std::string>> GetMediationName;
};

// What the ad services are doing, for developers.
class AdsMonitor : public Component {
  COMPONENT(AdsMonitor, Component)

 public:
  static void Init();
  static void Show();
  void Hide();
};
