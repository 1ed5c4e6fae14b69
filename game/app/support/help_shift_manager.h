#pragma once

#include "game/core/singletons.h"

struct PlatformConfig {
  std::string API_KEY, DOMAIN_NAME, APP_ID;
  RECORD(PlatformConfig)
};

struct HelpShiftAppConfig {
  PlatformConfig Android, iOS;
  RECORD(HelpShiftAppConfig)
};

// The way to the makers' support. Coming back from it shows no advertisement.
class HelpShiftManager : public SingletonComponent<HelpShiftManager> {
  COMPONENT(HelpShiftManager, Component)

 public:
  void ShowFAQs(const std::string& UserID, const std::string& UserName, const std::string& Email);   // empty: not told
  void ShowFAQs();
  void ShowConversation();
  void AuthenticationFailedForUser(const std::string& reason);

 protected:
  void OnCreate() override;
  void OnFocus(bool hasFocus) override;

 private:
  void Init();

  ValueMap configMap;
  Shared<HelpShiftAppConfig> _Config;
  bool isInstalled = false, isShowingHelpShift = false;
  bool _isFailToLogin = false;   // one login a run is enough, unless it failed
};
