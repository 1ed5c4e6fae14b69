#pragma once

#include "engine/ui/pointer_events.h"

class Text;

// Stands in for a phone's keyboard: what was typed so far, a key to end it and one to drop it. Touching it ends no edit.
class KeyboardPanel : public Component, public SelectionKeeper {
  COMPONENT(KeyboardPanel, Component)

 public:
  void OnClickedDone();
  void OnClickedCancel();

 protected:
  void OnLateUpdate() override;

 private:
  Ref<Text> typed;
};
