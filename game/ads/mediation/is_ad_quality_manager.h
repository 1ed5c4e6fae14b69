#pragma once

#include "game/core/singletons.h"

struct IronSourceAdapterConfig;

namespace AFramework::ISAdQuality {

// Starts the service that watches what the ads show, and tells it who the player is to analytics.
class ISAdQualityManager : public SingletonComponent<ISAdQualityManager> {
  COMPONENT(ISAdQualityManager, Component)

 public:
  void Init();   // once
  void adQualitySdkInitSuccess();
  void adQualitySdkInitFailed(int adQualityInitError, const std::string& errorMessage);
  void SetExtraUserID();   // once the player's analytics id is known
  static void SetUserID(const std::string& userId);

 protected:
  void OnStart() override;

 private:
  Shared<IronSourceAdapterConfig> currentConfig;
  bool TestMode = false, _DidInitCall = false;
  inline static Static<bool> _didInit{false};
};

}   // namespace AFramework::ISAdQuality
