#pragma once

#include "services/service.h"

class Canvas;

ENUM(OdeeoCloseReason, AdCompleted, AdExpired, UserClose, VolumeChanged, UserCancel, AdRemovedByDev, Other)

struct OdeeoImpressionData {
  std::string PlacementType, PlacementId, Country;
  double PayableAmount = 0;   // US dollars
};

// What happens to the ads of one placement.
struct OdeeoAdUnitCallbacks {
  Signal<bool> OnAvailabilityChanged;
  Signal<> OnShow, OnClick;
  Signal<std::string> OnShowFailed;   // why
  Signal<OdeeoCloseReason> OnClose;
  Signal<float> OnReward;
  Signal<std::optional<OdeeoImpressionData>> OnImpression;
};

// Advertisements that are heard while the game goes on; an icon stands for them.
class OdeeoSdk {
 public:
  virtual ~OdeeoSdk() = default;
  virtual bool IsInitialized() const = 0;
  virtual void SetLogLevelNone() = 0;
  virtual void Initialize(const std::string& appKey) = 0;
  virtual void OnApplicationPause(bool paused) = 0;
  Signal<> OnInitializationFinished;
  Signal<int, std::string> OnInitializationFailed;

  virtual void CreateAudioIconAd(const std::string& placement) = 0;
  virtual bool IsPlacementExist(const std::string& placement) const = 0;
  virtual OdeeoAdUnitCallbacks& AdUnitCallbacks(const std::string& placement) = 0;
  virtual bool IsAdAvailable(const std::string& placement) const = 0;
  virtual void ShowAd(const std::string& placement) = 0;
  virtual void RemoveAd(const std::string& placement) = 0;
  virtual bool IsAdPlaying(const std::string& placement) const = 0;
  virtual bool IsAnyAdPlaying() const = 0;
  virtual void SetIconPosition(const std::string& placement, int x, int y) = 0;   // from the lower left corner
  virtual void SetIconSize(const std::string& placement, int size) = 0;
  virtual void LinkIconToRectTransform(const std::string& placement, Ref<Node> rect, Ref<Canvas> canvas) = 0;   // its upper right corner
};
