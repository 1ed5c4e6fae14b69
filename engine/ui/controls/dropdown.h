#pragma once

#include "engine/ui/controls/control.h"
#include "engine/ui/graphics/text.h"

// One of several texts. Tapped it shows its list, a node that is hidden else, until something else is touched; the list's first child is the pattern
// of a row, with a Button, a Text below it and, if it likes, a node "On" for the chosen one. Rows that scroll have a node of their own, below the
// list.
class Dropdown : public Control, public PointerClickHandler, public SelectHandler, public DeselectHandler {
  COMPONENT(Dropdown, Control)

 public:
  Event<int> onValueChanged;   // when the player chose another one

  int Value() const { return value; }
  void SetValue(int next);   // tells nobody
  const List<std::string>& Options() const { return options; }
  void SetOptions(List<std::string> next);
  void Open();
  void Hide();

  void OnPointerClick(const PointerEvent& event) override;
  void OnSelect() override {}
  void OnDeselect() override { Hide(); }

 protected:
  void OnEnable() override;

 private:
  void Choose(int index);

  int value = 0;
  List<std::string> options;
  Ref<Text> caption;
  Ref<Node> list, rows;
};
