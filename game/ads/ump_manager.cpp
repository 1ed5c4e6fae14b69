/*
 * Obtains the user's consent for ads at the start and limits how long the game waits for it.
 * OnStart updates the consent information and, if that works, goes on to the form; meanwhile a
 * caller polls WaitForConsent, whose first call starts the clock.
 */
#include "game/ads/ump_manager.h"

#include "engine/scene/scene.h"
#include "engine/time/time.h"
#include "game/ads/post_bid/utilities.h"
#include "services/consent/user_messaging_platform.h"
#include "services/google_mobile_ads/google_mobile_ads.h"

DESCRIBE(UmpManager, FIELDS(timeOutDuration, testDevices))

static UserMessagingPlatform& Platform() { return Service<UserMessagingPlatform>(); }

void UmpManager::OnCreate() {
  instance = this;
  Scene::Keep(GetNode());
}

void UmpManager::OnStart() {
  Platform().UpdateConsentInformation({false, true, testDevices}).Then(this, [this](const Task<>& task) {
    // Set on failure too: it ends the wait in CheckAndLoadConsentFormByRoutine and shortens the
    // time limit.
    _consentInfoUpdated = true;
    if (task.Succeeded()) return CheckAndLoadConsentForm();
    _popupLoaded = _consentDone = true;   // offline, for example: nobody waits for a form
    Log::Error("Consent information: " + task.Error());
  });
  Service<GoogleMobileAds>().RaiseAdEventsOnMainThread(true);
}

void UmpManager::CheckAndLoadConsentForm() {
  // Once the waiting is over, a late answer must not bring up a form any more.
  if (_isTimeOut) return;
  _consentDone = false;
  _popupLoaded = true;
  Platform().LoadAndShowConsentFormIfRequired().Then(this, [this](const Task<>& task) {
    _consentDone = task.Succeeded();
    if (_consentDone) return;
    _popupLoaded = false;   // the game begins without an answer, and asks again next time
    Log::Warning("Consent form: " + task.Error());
  });
}

void UmpManager::CheckAndLoadConsentFormByRoutine() {
  StartRoutine([this]() -> Routine {
    co_await Until([this] { return _consentInfoUpdated; });
    CheckAndLoadConsentForm();
  });
}

bool UmpManager::WaitForConsent() {
  // The exchange lets only the first call start the clock, so this can be polled.
  if (!std::exchange(_isTimeOutTrackerRunning, true)) StartRoutine(TrackTimeOut());
  return !_isTimeOut;
}

Routine UmpManager::TrackTimeOut() {
  constexpr float kOnceKnown = 1;   // seconds: nobody waits longer for a form that isn't needed
  // The limit is chosen anew each frame: information arriving after 0.4 s ends the wait at 1 s,
  // arriving after 3 s it ends it at once.
  for (float time = 0; time < (_consentInfoUpdated ? kOnceKnown : timeOutDuration); time += Time::SmoothDelta())
    co_await Wait(YieldInstructionCaching::GetEndOfFrame());
  _isTimeOut = true;
}

bool UmpManager::IsConsentLoaded() { return Platform().IsConsentFormAvailable() && Platform().ConsentStatus() == ConsentStatus::Required; }
void UmpManager::ResetConsent() { Platform().Reset(); }
