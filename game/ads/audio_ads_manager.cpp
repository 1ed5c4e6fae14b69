/*
 * Plays audio ads through the Odeeo SDK and decides when one may be heard. Start initialises the
 * SDK, and success creates the icon placement and subscribes to its events. A ticking counter
 * measures the time in which sound was not paused, and a request must pass the checks on level,
 * purchase, pacing and availability. The SDK's events then carry the outcome to the caller's
 * callback, the counter and analytics. Callback and reason sit in single members, which the next
 * accepted request overwrites.
 */
#include "game/ads/audio_ads_manager.h"

#include "engine/audio/audio_listener.h"
#include "engine/ui/canvas.h"
#include "game/ads/ads_listener.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/firebase_analytics.h"
#include "game/analytics/tracking_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/update_manager.h"
#include "game/flow/game_manager.h"
#include "game/player/game_data.h"
#include "services/appsflyer/appsflyer_sdk.h"

using Remote = FirebaseRemoteConfigMgr;

DESCRIBE(AudioAdsManager, FIELDS(APP_KEY, GameCanvas, AudioIconRect))

static OdeeoSdk& Sdk() { return Service<OdeeoSdk>(); }

// ---------------------------------------------------------------- start

void AudioAdsManager::OnStart() {
  // Lets OnInitialized do its work once more for this start, even if the SDK is already
  // initialised.
  _didCAllInitialized = false;
  Initialize();
}

void AudioAdsManager::Initialize() {
  if (Sdk().IsInitialized()) {
    OnInitialized();
  } else if (!std::exchange(_isInitializationInProgress, true)) {
    // The exchange above lets only the first call of an attempt in, so repeated calls add no
    // second pair of handlers.
    Sdk().OnInitializationFinished.Add(this, &AudioAdsManager::OnInitialized);
    Sdk().OnInitializationFailed.Add(this, &AudioAdsManager::OnInitializationFailed);
  }
  Sdk().SetLogLevelNone();
  Sdk().Initialize(APP_KEY);
}

void AudioAdsManager::OnInitialized() {
  // Both the finish event and a direct call from Initialize lead here, and home entries repeat the
  // latter. The first one wins, so the events are subscribed once per start.
  if (std::exchange(_didCAllInitialized, true)) return;
  _isInitializationInProgress = false;
  Sdk().OnInitializationFinished.Remove(this, &AudioAdsManager::OnInitialized);
  Sdk().OnInitializationFailed.Remove(this, &AudioAdsManager::OnInitializationFailed);
  Sdk().CreateAudioIconAd(ICON_PLACEMENT_ID);
  OdeeoAdUnitCallbacks& events = Sdk().AdUnitCallbacks(ICON_PLACEMENT_ID);
  events.OnAvailabilityChanged.Add([](bool on) { Log::Info("Odeeo - AdOnAvailabilityChanged " + ToText(on)); });
  events.OnReward.Add([](float) { Log::Info("Odeeo - AdOnReward "); });
  events.OnShow.Add(this, &AudioAdsManager::OnShow);
  events.OnShowFailed.Add(this, &AudioAdsManager::OnShowFailed);
  events.OnClick.Add(this, &AudioAdsManager::OnClick);
  events.OnClose.Add(this, &AudioAdsManager::OnClose);
  events.OnImpression.Add(this, &AudioAdsManager::OnImpression);
  Log::Info("Odeeo - Initialized");
}

void AudioAdsManager::OnInitializationFailed(int, std::string message) {
  // With the mark and both handlers cleared, a later Initialize can subscribe afresh.
  _isInitializationInProgress = false;
  Sdk().OnInitializationFinished.Remove(this, &AudioAdsManager::OnInitialized);
  Sdk().OnInitializationFailed.Remove(this, &AudioAdsManager::OnInitializationFailed);
  Log::Info("Odeeo - Initialization Failed: " + message);
}

void AudioAdsManager::OnPause(bool paused) { Sdk().OnApplicationPause(paused); }

// ---------------------------------------------------------------- pacing

void AudioAdsManager::OnEnable() {
  UpdateManager::I()->RegisterUpdateInterval(ScreenEnum::Global, {.Interval = 0.5f});   // unless the boot scene has
  UpdateManager::I()->RegisterAction(ScreenEnum::Global, Action<>(this, &AudioAdsManager::Tick));
}
void AudioAdsManager::OnDisable() {
  // The manager may already be gone when a scene is torn down, so that is checked before use. The
  // action is built anew and must name the same object and method as the registered one.
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->UnRegisterAction(ScreenEnum::Global, Action<>(this, &AudioAdsManager::Tick));
}
void AudioAdsManager::Tick() {
  // Read once, at the first tick, because the interval in force may differ from the 0.5 asked for
  // in OnEnable. At 0.5, ten ticks add 5 seconds; ticks while the listener is paused add none.
  if (interval < 0) interval = UpdateManager::I()->GetInterval(ScreenEnum::Global);
  if (!AudioListener::IsPaused()) timeCounter += interval;
}

// ---------------------------------------------------------------- showing

void AudioAdsManager::ShowIconAd(Action<bool> callback, const std::string& reason) {
  if (const auto manager = I())
    manager->Show(callback, reason);
  else if (callback)
    callback(false);
}

void AudioAdsManager::Show(const Action<bool>& callback, const std::string& reason) {
  // A refusal answers false at once and leaves the stored callback and reason alone, so an ad
  // already playing keeps its own.
  const auto refuse = [&](const std::string& why) {
    Log::Info("Odeeo - " + why);
    if (callback) callback(false);
  };
  Log::Info("Odeeo - timeCounter " + ToText(timeCounter));
  // The stored level is raised by one before the comparison: with a start level of 5, a stored 3
  // becomes 4 and is refused, while a stored 4 becomes 5 and passes.
  const int level = GameData::GetCurrentLevel() + 1;
  if (!Remote::audioAdEnable) return refuse("audioAdEnable false)");
  if (level < Remote::audioAdStartLevel) return refuse(Format("Not enough Level {0}/{1})", level, *Remote::audioAdStartLevel));
  if (AdsManager::I()->IsAdsRemoved()) return refuse("Now is Removed Ads");
  // The counter starts at 500, so unless it was reset, a first request meets a pacing of up to 500
  // without waiting.
  if (timeCounter < static_cast<float>(Remote::audioAdPacing)) return refuse(Format("Not enough pacing ({0})", *Remote::audioAdPacing));
  if (!Sdk().IsAdAvailable(ICON_PLACEMENT_ID)) return refuse(std::string("Not IsAdAvailable (") + ICON_PLACEMENT_ID + ")");
  UpdateSettings(AudioIconRect, GameCanvas);
  // Stored ahead of ShowAd, so that an event raised during the call already finds them.
  _iconAdEndCallback = callback;
  _reason = reason;
  _isAdPlaying = true;
  Sdk().ShowAd(ICON_PLACEMENT_ID);
}

// Needs no component, as it touches only the SDK, and removes the placement whether or not it
// plays; RemoveAd acts only during playback.
void AudioAdsManager::RemoveIconAd() {
  Guard(nullptr, "an audio ad", [] {
    if (Sdk().IsPlacementExist(ICON_PLACEMENT_ID)) Sdk().RemoveAd(ICON_PLACEMENT_ID);
  });
}
bool AudioAdsManager::IsAdPlaying() const { return Sdk().IsAdPlaying(ICON_PLACEMENT_ID); }
void AudioAdsManager::RemoveAd() {
  if (Sdk().IsAnyAdPlaying() && Sdk().IsPlacementExist(ICON_PLACEMENT_ID) && IsAdPlaying()) Sdk().RemoveAd(ICON_PLACEMENT_ID);
}
void AudioAdsManager::UpdateSettings(int xOffset, int yOffset) {
  Sdk().SetIconPosition(ICON_PLACEMENT_ID, xOffset, yOffset);
  Sdk().SetIconSize(ICON_PLACEMENT_ID, 70);
}
void AudioAdsManager::UpdateSettings(Ref<Node> rect, Ref<Canvas> canvas) { Sdk().LinkIconToRectTransform(ICON_PLACEMENT_ID, rect, canvas); }
// Keeps x and sets y four units above the given value: 100 becomes 104.
void AudioAdsManager::UpdateAudioIconRect(float y) { AudioIconRect->SetAnchoredPosition({AudioIconRect->AnchoredPosition().x, y + 4}); }

// ---------------------------------------------------------------- what becomes of it

void AudioAdsManager::OnShow() {
  Log::Info("Odeeo - AdOnShow ");
  TrackingManager::I()->TrackEvent("ADS_AUDIO_ICON_SHOW");
}
void AudioAdsManager::OnShowFailed(std::string description) {
  Log::Info("Odeeo - AdOnShowFailed " + description);
  _isAdPlaying = false;
  if (_iconAdEndCallback) _iconAdEndCallback(false);
}
void AudioAdsManager::OnClick() {
  Log::Info("Odeeo - AdOnClick ");
  SessionFlag::Enable = false;
  TrackingManager::I()->TrackEvent("ADS_AUDIO_ICON_CLICK");
}
void AudioAdsManager::OnClose(OdeeoCloseReason reason) {
  Log::Info("Odeeo - AdOnClose " + ToText(reason));
  const bool isCompleted = reason == OdeeoCloseReason::AdCompleted;
  // Reset before the callback runs, so a request made inside it already has to wait out a positive
  // pacing. An ad that was cut short resets it too.
  timeCounter = 0;
  _isAdPlaying = false;
  if (const Action<bool> callback = _iconAdEndCallback) {
    callback(isCompleted);
    Later(0.2f, [this, callback] {
      // If a new request has stored a different callback within the 0.2 seconds, the comparison
      // fails and the newer one survives.
      if (_iconAdEndCallback == callback) _iconAdEndCallback = nullptr;
    });
  }
  if (isCompleted) TrackingManager::I()->TrackEvent("ADS_AUDIO_ICON_COMPLETE", "location", _reason);
}

void AudioAdsManager::OnImpression(std::optional<OdeeoImpressionData> impression) {
  if (!impression) return;
  const double amount = impression->PayableAmount;
  // The amount goes out both in units and in millionths: 0.0125 gives a value of 0.0125 and
  // valuemicros of 12500. AppsFlyer gets it as text with at most six decimals.
  AFramework::Analytics::FirebaseAnalytics::Track("ad_revenue_addition", {{"mediation_type", "ironSource"},
                                                                          {"ad_unit", impression->PlacementType},
                                                                          {"ad_network", "odeeo"},
                                                                          {"adFormat", "audio"},
                                                                          {"country", impression->Country},
                                                                          {"instance_id", impression->PlacementId},
                                                                          {"valuemicros", amount * 1e6},
                                                                          {"value", amount},
                                                                          {"currency", "USD"},
                                                                          {"level_name", ToText(GameManager::I()->CurrentLevel() + 1)},
                                                                          {"param_coin", GameData::GetCoin()}});
  Service<AppsFlyerSdk>().SendEvent("af_ad_revenue_audio",
                                    {{"af_currency", "USD"}, {"af_revenue", ToText(amount, "0.######")}, {"af_quantity", "1"}});
}
