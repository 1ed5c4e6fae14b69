#pragma once

#include "engine/ui/graphics/raw_image.h"
#include "game/app/adaptation/base_render_object.h"

ENUM(SpatialImageEnum, RenderObjectPath, RenderTexturePath)

class SpatialImageEnumExtension {
 public:
  static std::string GetString(SpatialImageEnum key) { return IsNamed(key) ? ToText(key) : ""; }
};

// A window in the interface behind which models stand. They are loaded when it is first updated.
class SpatialImage : public Component {
  COMPONENT(SpatialImage, Component)

 public:
  void UpdateUI(const ValueMap& data);   // RenderObjectPath names the template; the models get all of it
  void Release();
  void Test();

 protected:
  void OnCreate() override;

 private:
  void Show(const Ref<Node>& original, const ValueMap& data);

  Ref<RawImage> image;   // not set: that of its own node
  Ref<Node> rectTransform;
  Ref<BaseRenderObject> renderObject;
};
