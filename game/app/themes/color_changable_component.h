#pragma once

#include "engine/time/tween.h"
#include "engine/ui/graphics/image.h"

class ModelRenderer;

ENUM(ComponentType, ImageGrayScale, ImageColor, MeshRendererGrayScale, TextColor, ImageTexture)

// Has one look for the light theme and one for the dark.
class ColorChangableComponent : public Component {
  COMPONENT(ColorChangableComponent, Component)

 public:
  void SetDark() { Show(true); }
  void SetLight() { Show(false); }

 protected:
  void OnCreate() override;

 private:
  void Show(bool dark);

  ComponentType _componentType = ComponentType::ImageGrayScale;
  Colour originColor, changedColor;
  std::string originTexture, changedTexture;   // a model's colours belong to its recipe: these are models of the same shape
  Shared<Sprite> _spriteOrigin, _spriteChanged;
  bool autoUpdateTheme = false;   // for what comes after the theme was applied

  // Of its own node, by its type; the others stay empty.
  Ref<Graphic> _imageGrayScale, _maskableGraphic;
  Ref<Image> _image;
  Ref<ModelRenderer> _meshRendererGrayScale;
  Tween change;
  std::optional<bool> shown;   // dark or not
};
