#pragma once

#include "engine/time/ease.h"
#include "engine/ui/layout/layout_element.h"
#include "game/social/kit/popups/social_pop_up_manager.h"

struct ToolTipData {
  Vec3 Position;   // of the arrow's tip, in the world
  std::string Message;
  int FontSize = 0;   // 0: the usual one
};

// A bubble that stays inside the screen while its arrow points at something. It closes with the next press anywhere.
class SSToolTip : public Component {
  COMPONENT(SSToolTip, Component)

 public:
  void SetData(const ToolTipData& toolTipData);
  void Hide();

 protected:
  void OnUpdate() override;

 private:
  Routine Show(ToolTipData data);

  float durationIn = 0.2f;
  Ease easeIn = Ease::OutBack;
  int defaultSize = 48;
  Ref<Node> rectTransformFullScreen, rectTransformMessage, rectTransformArrow;
  Ref<LayoutElement> layoutElementPanelMessage;
  Ref<Text> textMessage, textSubMessage;   // the second lies over the pictures of the first, and is made when there is none
  Vec2 panelMessageOffset;                 // of the bubble from the arrow; only x counts
  Vec2 arrowOffset;                        // of the arrow from the place it is given
};

class SocialPopUpToolTip : public SocialPopUp {
  COMPONENT(SocialPopUpToolTip, SocialPopUp)

 public:
  SocialPopUpType PopUpType() const override { return SocialPopUpType::ToolTip; }
  void ReceiveData(const Value& data) override;
  void OnEnter() override {}   // it neither dims what lies below nor counts as showing

 private:
  Ref<SSToolTip> sSToolTip;
};
