/*
 * Points an arrow with a text bubble at a spot and keeps the bubble within the width of the
 * screen. SetData restarts the Show routine, which places the arrow at zero scale, waits for the
 * layout to measure the text, caps the width and waits again. Only then does it let the arrow grow
 * and shift the bubble sideways. The next press closes it through the popup manager.
 */
#include "game/social/kit/popups/ss_tool_tip.h"

#include "engine/device/input.h"
#include "engine/time/tween.h"
#include "game/social/kit/ss_setting.h"
#include "game/social/kit/widgets/layered_text.h"

DESCRIBE(SSToolTip, FIELDS(durationIn, easeIn, defaultSize, rectTransformFullScreen, rectTransformMessage, rectTransformArrow,
                           layoutElementPanelMessage, textMessage, panelMessageOffset, arrowOffset))
DESCRIBE(SocialPopUpToolTip, FIELDS(sSToolTip))

void SSToolTip::SetData(const ToolTipData& toolTipData) {
  LayeredText::Prepare(textMessage, textSubMessage, SSGiftSetting::I()->Sprites());
  for (const auto& layer : {textMessage, textSubMessage})
    layer->SetFontSize(static_cast<float>(toolTipData.FontSize >= 1 ? toolTipData.FontSize : defaultSize));
  // An earlier Show may still be waiting for a frame to end and would go on to move the new
  // bubble.
  StopRoutines();
  StartRoutine(Show(toolTipData));
}

Routine SSToolTip::Show(ToolTipData data) {
  // Lifts a cap left by an earlier message, so that this one is measured at its own width.
  layoutElementPanelMessage->preferredWidth = -1;
  tween::Of(rectTransformArrow).Kill();
  rectTransformArrow->SetActive(true);
  rectTransformArrow->SetLocalScale({});
  rectTransformArrow->SetPosition(data.Position);
  rectTransformArrow->SetAnchoredPosition(rectTransformArrow->AnchoredPosition() + arrowOffset);
  LayeredText::Show(textMessage, textSubMessage, data.Message);
  co_await EndOfFrame();   // by now the bubble is as wide as its text

  const float screen = rectTransformFullScreen->Size().x;
  const bool fillsScreen = rectTransformMessage->Size().x >= screen;
  if (fillsScreen) layoutElementPanelMessage->preferredWidth = screen;
  // The cap takes effect with the next layout, and half below needs the new width.
  co_await EndOfFrame();

  tween::Scale(rectTransformArrow, 1, durationIn).Ease(easeIn);
  const float half = rectTransformMessage->Size().x / 2, x = rectTransformArrow->AnchoredPosition().x;
  float offset = panelMessageOffset.x;
  // With both offsets at 0, a screen of 1000, half 200 and x 400, the right edge would lie at 600,
  // so offset becomes -100 and brings it back to 500.
  if (half + offset + arrowOffset.x + x > screen / 2) offset = screen / 2 - (half + x + offset);
  if (offset + arrowOffset.x + x - half < -screen / 2) offset = -screen / 2 - (x + offset - half);
  rectTransformMessage->SetAnchoredPosition({fillsScreen ? -x : offset, rectTransformMessage->AnchoredPosition().y});
}

void SSToolTip::Hide() {
  tween::Of(rectTransformArrow).Kill();
  rectTransformArrow->SetActive(false);
}

void SSToolTip::OnUpdate() {
  if (!Input::PointerWentDown()) return;
  SocialPopUpManager::Instance->Get()->HidePopUp(SocialPopUpType::ToolTip);
  Hide();
}

void SocialPopUpToolTip::ReceiveData(const Value& data) {
  if (!data.Is<ToolTipData>()) return OnClickClose();
  Panel->SetActive(true);
  sSToolTip->SetActive(true);
  sSToolTip->SetData(data.Get<ToolTipData>());
}
