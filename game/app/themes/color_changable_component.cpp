#include "game/app/themes/color_changable_component.h"

#include "engine/render/model_renderer.h"
#include "engine/ui/text.h"
#include "game/player/game_data.h"

DESCRIBE(ColorChangableComponent, FIELDS(_componentType, originColor, changedColor, originTexture, changedTexture, _spriteOrigin, _spriteChanged,
                                         autoUpdateTheme) OPERATIONS(SetDark, SetLight))

void ColorChangableComponent::OnCreate() {
  switch (_componentType) {
    case ComponentType::ImageGrayScale: _imageGrayScale = TryGet<Graphic>(); break;
    case ComponentType::ImageColor: _maskableGraphic = TryGet<Image>(); break;
    case ComponentType::MeshRendererGrayScale: _meshRendererGrayScale = TryGet<ModelRenderer>(); break;
    case ComponentType::TextColor: _maskableGraphic = TryGet<Text>(); break;
    case ComponentType::ImageTexture: _image = TryGet<Image>(); break;
  }
  if (autoUpdateTheme) Show(GameData::IsDarkTheme());
}

void ColorChangableComponent::Show(bool dark) {
  if (_imageGrayScale) _imageGrayScale->SetGrey(dark ? 0.7f : 0);
  if (_meshRendererGrayScale) _meshRendererGrayScale->SetModel(dark ? changedTexture : originTexture);
  if (_maskableGraphic) _maskableGraphic->SetColour(dark ? changedColor : originColor);
  if (_image) _image->SetSprite(dark ? _spriteChanged : _spriteOrigin);
}
