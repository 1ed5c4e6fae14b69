#pragma once

#include "engine/scene/clone.h"

// A branch of nodes built from an XML text, kept for cloning; its hooks never run.
//
// One element is one node with the component it is named after; <Node> has none. Attributes are that component's fields, or:
//   name tag layer active   with="Button GButton" (more components; their fields are written GButton.sound="...")
//   enabled="no" (the component that the element is named after starts switched off; GButton.enabled="no" another one)
//   rect="top 0 -40 700 190" (anchor, place of its middle, size), rect="fill 10 20 10 20" (insets: left top right bottom),
//   rect="bottom-fill 0 80 0 160" (left, place, right, height); pivot="0 .5" (the rectangle stays);
//   anchors="0 0 1 1" anchoredPosition="x y" sizeDelta="w h" say the same in full
//   position angles scale   if="" (leaves the element out when empty or "no")
// <Use template="button" .../> places a part: a <Template> in a file below assets/parts/, or any other template by its path.
// What a part takes stands with its default on its <Template> element and inside as {name}. A part with one element becomes
// that element; one with several gets a node around them. Elements inside <Use> are added to it. Paths written on <Use> are looked for in the
// part first, then in the template around it.
class Template {
 public:
  explicit Template(const Element& root);
  Ref<Node> Root() const { return root.get(); }
  static bool HasPart(const std::string& name);

 private:
  std::vector<std::unique_ptr<SceneLink>> links;
  std::unique_ptr<Node> root;
};
