#pragma once

#include "engine/scene/component.h"

// Before the first ad: asks whether a consent form is required, and shows it. The boot screen waits for it, but not for ever.
class UmpManager : public Component {
  COMPONENT(UmpManager, Component)

 public:
  static bool WaitForConsentIfNeeded() { return instance && (*instance)->WaitForConsent(); }
  static bool IsConsentLoaded();                                                // there is a form that must be answered
  static bool PopupLoaded() { return instance && (*instance)->_popupLoaded; }   // the form began to load
  static bool ConsentDone() { return instance && (*instance)->_consentDone; }   // it was answered
  static void ResetConsent();

  bool WaitForConsent();   // true for a few seconds after the first call
  void CheckAndLoadConsentForm();
  void CheckAndLoadConsentFormByRoutine();

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  Routine TrackTimeOut();

  inline static Static<Ref<UmpManager>> instance;
  float timeOutDuration = 4;
  std::vector<std::string> testDevices;
  bool _popupLoaded = false, _consentInfoUpdated = false, _consentDone = false, _isTimeOutTrackerRunning = false, _isTimeOut = false;
};
