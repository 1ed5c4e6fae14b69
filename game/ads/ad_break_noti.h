#pragma once

#include "engine/time/tween.h"
#include "game/core/helpers/timer.h"
#include "game/core/singletons.h"

class Text;

// During play: the seconds until the next ad may come, and afterwards the offer to be rid of them.
class AdBreakNoti : public SceneSingleton<AdBreakNoti> {
  COMPONENT(AdBreakNoti, Component)

 public:
  static constexpr const char *TextFormat = "Ad will appear in {0}s", *TextTakeABreak = "Take a break";

  void OnUpdate() override;   // the game root calls it, on each frame in which play runs
  bool CanShowAdBreak();
  void OnShow();
  void OnHide();
  void OnShowNoAds();
  void OnHideNoAds();
  void HideAll();

  float timeShowNoAdsRemain = 0;   // seconds that the offer still stays

 protected:
  void OnCreate() override;

 private:
  void Countdown();

  Ref<Node> _rtNoti, _rtNoAds;
  Ref<Text> _textNoti;
  Vec3 _showPosition, _hidePosition;
  Vec2 _noAdsShowPos, _noAdsHidePos;
  Ease curve = Ease::OutElastic;   // of the nudge that the offer gives itself
  float timeShowNoAds = 11.2f;
  int timeAdBreakInt = -1;   // the whole second that was written last
  Tween noAdsSequence;
  VormelLibs::Timer _timer{0.5f};
};
