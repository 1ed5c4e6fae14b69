#pragma once

#include "game/core/singletons.h"
#include "services/odeeo/odeeo_sdk.h"

// Advertisements that are only heard, while a small icon stands on the screen of play.
class AudioAdsManager : public SceneSingleton<AudioAdsManager> {
  COMPONENT(AudioAdsManager, Component)

 public:
  static constexpr const char* ICON_PLACEMENT_ID = "157521464";

  static void ShowIconAd(Action<bool> callback, const std::string& reason);   // the callback tells whether it was heard to its end
  static void RemoveIconAd();                                                 // at any time
  void Initialize();                                                          // at every home entry

  bool IsAdPlaying() const;
  void RemoveAd();
  void ResetTimeCounter() { timeCounter = 0; }
  void UpdateSettings(int xOffset, int yOffset);
  void UpdateSettings(Ref<Node> rect, Ref<Canvas> canvas);
  void UpdateAudioIconRect(float y);

 protected:
  void OnStart() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnPause(bool paused) override;

 private:
  void Show(const Action<bool>& callback, const std::string& reason);
  void OnInitialized();
  void OnInitializationFailed(int code, std::string message);
  void OnShow();
  void OnShowFailed(std::string description);
  void OnClick();
  void OnClose(OdeeoCloseReason reason);
  void OnImpression(std::optional<OdeeoImpressionData> impression);
  void Tick();

  std::string APP_KEY;
  Ref<Canvas> GameCanvas;
  Ref<Node> AudioIconRect;
  bool _isInitializationInProgress = false, _didCAllInitialized = false, _isAdPlaying = false;
  Action<bool> _iconAdEndCallback;
  std::string _reason;
  float timeCounter = 500, interval = -1;   // since the last one ended; how much a tick adds
};
