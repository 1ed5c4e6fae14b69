#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite_set.h"
#include "game/flow/continues/button_continue_data.h"

class Button;
class GButton;
class Image;
class Text;

namespace Quinberry::UI::Continue {

// One way to go on, and what it costs. It has a face for each.
class UIButtonContinue : public Component {
  COMPONENT(UIButtonContinue, Component)

 public:
  void Init(const ButtonContinueData& data);
  void SetAction(Action<> action) { _callback = std::move(action); }
  void OnClick();
  void SetDailyFree(bool isFree);
  void SetTextDescription(const std::string& text);
  void StopRoutineCheckReward() { _routineCheckRewardedVideo.Stop(); }

  Ref<::GButton> GButton();
  Continue::ContinueType ContinueType() const { return continueType; }

 protected:
  void OnCreate() override;

 private:
  void UpdateUI();
  void StartRoutineCheckReward();
  Routine CheckRewardedVideo();   // greys the button while no video is ready

  Continue::ContinueType continueType = Continue::ContinueType::Video;
  ButtonContinueData buttonContinueData;
  Ref<Button> button;
  Ref<Image> buttonImage;
  Ref<Text> textCoin, textVipContinueCount, textBenefitVideo, textBenefitCoin, textBenefitVip, textBenefitFree, textDescription;
  Ref<Node> imageClock, panelVideo, panelCoin, panelVip, panelFree, panelDailyFree;
  std::vector<Shared<Sprite>> buttonSprites;   // for what is free, and for what costs coins
  Ref<::GButton> gButton;
  Action<> _callback;
  RoutineHandle _routineCheckRewardedVideo;
};

}   // namespace Quinberry::UI::Continue
