/*
 * Stands in for audio ads with a show that is only timed: ShowAd marks the placement as playing,
 * announces it a moment later and closes it after kSeconds, unless RemoveAd ends it sooner.
 * CreateAudioIconAd must come first, since the callbacks, the icon's place and ShowAd look the
 * placement up with at, which throws for an unknown id. End is shared by both ways of closing, so
 * each raises OnClose with its reason.
 */
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "engine/ui/pointer_events.h"
#include "services/odeeo/odeeo_sdk.h"

// The icon that stands for what is heard. A tap on it leads nowhere.
class AudioAdIcon : public Component, public PointerClickHandler {
  COMPONENT(AudioAdIcon, Component)

 public:
  void OnPointerClick(const PointerEvent&) override { Clicked.Raise(); }
  Signal<> Clicked;
};
DESCRIBE(AudioAdIcon)

namespace {

constexpr double kSeconds = 12;

// One made-up jingle for every placement. A script for "Odeeo.ShowAd" may name in its values how it ends as "reason".
class LocalOdeeoSdk : public OdeeoSdk {
  struct Placement {
    OdeeoAdUnitCallbacks callbacks;
    Ref<Node> rect, icon;
    // The number of the latest show; a delayed call that carries another one does nothing.
    int show = 0;
    bool isPlaying = false;
  };

  bool IsInitialized() const override { return isInitialized; }
  void SetLogLevelNone() override {}
  void Initialize(const std::string&) override {
    Answer("Odeeo.Initialize", {}, [] {}).Then([this](const Task<>& task) {
      if (!task.Succeeded()) return OnInitializationFailed.Raise(task.Code(), task.Error());
      if (!std::exchange(isInitialized, true)) OnInitializationFinished.Raise();
    });
  }
  void OnApplicationPause(bool) override {}

  // The index makes an empty placement for a new id and leaves a known one with its callbacks as
  // it is.
  void CreateAudioIconAd(const std::string& id) override { placements[id]; }
  bool IsPlacementExist(const std::string& id) const override { return placements.contains(id); }
  OdeeoAdUnitCallbacks& AdUnitCallbacks(const std::string& id) override { return placements.at(id).callbacks; }
  // One playing ad makes every placement unavailable. ShowAd leaves this question to its caller.
  bool IsAdAvailable(const std::string& id) const override { return Device::IsConnected() && placements.contains(id) && !IsAnyAdPlaying(); }
  bool IsAdPlaying(const std::string& id) const override { return placements.contains(id) && placements.at(id).isPlaying; }
  bool IsAnyAdPlaying() const override {
    return std::any_of(placements.begin(), placements.end(), [](const auto& entry) { return entry.second.isPlaying; });
  }

  void ShowAd(const std::string& id) override {
    Services::Record("Odeeo.ShowAd", {{"placement", id}});
    const Services::Script script = Services::TakeScript("Odeeo.ShowAd").value_or(Services::Script());
    // Without a script the ad ends as AdCompleted; a text that names no reason becomes Other
    // below.
    const auto reason = ParseEnum<OdeeoCloseReason>(script.values.Get("reason").Get<std::string>("AdCompleted"));
    Placement& placement = placements.at(id);
    // Set at once and not with OnShow, so that other placements count as unavailable from the call
    // on.
    placement.isPlaying = true;
    // If a placement is shown again within its 12 seconds, the first show's close compares 1 with
    // 2 and leaves the second one playing.
    const int show = ++placement.show;
    Services::Later(0, [=, this, &placement] {
      if (show != placement.show) return;
      // No OnClose follows a failed show, because the timer below finds isPlaying false.
      if (!script.failure.empty()) return placement.isPlaying = false, placement.callbacks.OnShowFailed.Raise(script.failure);
      ShowIcon(placement);
      placement.callbacks.OnShow.Raise();
      placement.callbacks.OnImpression.Raise(OdeeoImpressionData{"AudioIconAd", id, Device::Facts().region, 0.0065});
    });
    Services::Later(kSeconds, [=, &placement] {
      if (show == placement.show && placement.isPlaying) End(placement, reason.value_or(OdeeoCloseReason::Other));
    });
  }
  void RemoveAd(const std::string& id) override {
    if (IsAdPlaying(id)) End(placements.at(id), OdeeoCloseReason::AdRemovedByDev);
  }

  void ShowIcon(Placement& placement) {
    // Without an icon the ad still runs and raises its other signals; it just can't be tapped.
    if (!Services::IsAttended() || !placement.rect) return;
    placement.icon = Clone(Assets::Load<Node>("Ads/AudioIcon"), placement.rect);
    placement.icon->Get<AudioAdIcon>()->Clicked.Add([&placement] { placement.callbacks.OnClick.Raise(); });
  }
  static void End(Placement& placement, OdeeoCloseReason reason) {
    // Cleared before OnClose, so a listener that asks for the next ad there isn't told that this
    // one still plays.
    placement.isPlaying = false;
    Destroy(std::exchange(placement.icon, nullptr));
    placement.callbacks.OnClose.Raise(reason);
  }

  void SetIconPosition(const std::string&, int, int) override {}
  void SetIconSize(const std::string&, int) override {}
  void LinkIconToRectTransform(const std::string& id, Ref<Node> rect, Ref<Canvas>) override { placements.at(id).rect = rect; }

  // The delayed calls and the icon's click hold references to a Placement; a map keeps its
  // elements in place when others are added.
  std::map<std::string, Placement> placements;
  bool isInitialized = false;
};
SERVICE(OdeeoSdk, LocalOdeeoSdk, "local")

}   // namespace
