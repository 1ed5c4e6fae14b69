#pragma once

#include "game/app/adaptation/base_render_object.h"

class DragableObject;

// A picture of the tray as it is, for those who offer to go on.
class UITray3D : public BaseRenderObject {
  COMPONENT(UITray3D, BaseRenderObject)

 public:
  void UpdateUI(const ValueMap& data) override;
  void Release() override;
  static void SetLayerRecursively(const Ref<Node>& obj, int newLayer) { obj->SetLayerOfAll(newLayer); }

 private:
  std::vector<Ref<class BoxManager>> trays;   // with 7 cells, with 8
  std::vector<Ref<DragableObject>> dragableObjects;
};
