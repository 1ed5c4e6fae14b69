/*
 * Declares the bubble that the extra box drives through its hooks and that can pass a press back
 * to it.
 */
#pragma once

#include "engine/scene/component.h"

class CanvasGroup;
class Image;
class Text;

// The bubble over the extra box.
class ExtraBoxMessage : public Component {
  COMPONENT(ExtraBoxMessage, Component)

 public:
  static Ref<ExtraBoxMessage> I();   // hidden or not

  void ShowMessage(std::string msg, bool hasOverlay);
  void HideMessage() { FadeMessage(false); }
  // Stays true during the 0.2 seconds of a fade-out, because the node is switched off only at its
  // end.
  bool IsShowingMessage() { return IsActive(); }
  void OnClick();
  void SetUIPosition(const Ref<Node>& rect, const Ref<Node>& world);

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  void FadeMessage(bool isFadeIn);

  Ref<CanvasGroup> canvasGroup;
  Ref<Text> textMessage;
  Ref<Node> panelMessage, rectButton, worldAnchor;
  Ref<Image> overlay;
};
