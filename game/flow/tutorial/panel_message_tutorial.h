#pragma once

#include "engine/scene/component.h"

class ComponentHolder;
class Text;

// What a tutorial says, and the button that ends it where nothing else does.
class PanelMessageTutorial : public Component {
  COMPONENT(PanelMessageTutorial, Component)

 public:
  void SetText(const std::string& text,
               float fontSize);   // a size of 0 or less keeps the one it has
  void Show(bool showButtonContinue);
  void Hide();
  void SetPosition(Vec3 position, bool animation);
  void OnContinueClicked();

 private:
  Ref<ComponentHolder> panel;
  Ref<Text> textMessage;
  Ref<Node> buttonContinue;
};
