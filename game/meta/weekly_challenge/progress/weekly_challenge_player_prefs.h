#pragma once

#include "game/core/singletons.h"

// The keys under which the weekly challenge stores things. Nothing of it reaches the cloud.
class WeeklyChallengePlayerPrefs : public SceneSingleton<WeeklyChallengePlayerPrefs> {
  COMPONENT(WeeklyChallengePlayerPrefs, Component)

 public:
  std::string GetPrefix() const { return prefix; }
  std::string GetUserProgressDataPref() const { return prefix + "current_progress_data"; }
  std::string GetSavedConfigPref() const { return prefix + "saved_config_data"; }   // and "_" with the configuration's place
  std::string GetCacheConfigPref() const { return prefix + "config_cache"; }
  std::string GetAutoShowNotificationPref() const { return prefix + "auto_show_notification"; }
  std::string GetAutoShowNotificationStartLevelPref() const;   // 1 once this challenge was announced
  std::string GetAutoShowWeeklyChallengePref() const { return prefix + "auto_show_weekly_challenge"; }
  std::string GetAutoShowWeeklyOfferPref() const { return prefix + "auto_show_weekly_offer"; }

 protected:
  void OnCreate() override { Scene::Keep(GetNode()); }

 private:
  std::string prefix;
};
