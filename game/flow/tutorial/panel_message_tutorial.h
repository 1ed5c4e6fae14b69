#pragma once

#include "engine/scene/component.h"

class BaseAdditionalTutorialIItemLoader;
class CanvasGroup;
class Text;

// What a tutorial says, and the button that ends it where nothing else does.
class PanelMessageTutorial : public Component {
  COMPONENT(PanelMessageTutorial, Component)

 public:
  void SetText(const std::string& text, float fontSize);   // a size of 0 or less keeps the one it has
  void Show(bool showButtonContinue);
  void Hide();
  void SetPosition(Vec2 position, bool animation);   // screen pixels
  Vec2 InsideScreen(Vec2 position) const;            // as near to it as nothing is cut off
  void OnContinueClicked();

 private:
  Ref<CanvasGroup> panel;
  Ref<Text> textMessage;
  Ref<Node> buttonContinue;
  Ref<BaseAdditionalTutorialIItemLoader> loader;   // more than words, for some tutorials
};
