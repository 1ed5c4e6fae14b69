/*
 * Shows one of two looks on whatever its node carries. OnCreate fills only the reference that the
 * component type calls for, and Show writes to those that are filled, so it never asks for the
 * type again. Without autoUpdateTheme the node keeps its own look until SetDark or SetLight is
 * called.
 */
#include "game/app/themes/color_changable_component.h"

#include "engine/render/model_renderer.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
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

constexpr float kChange = 0.25f;

// The new picture is there at once, the old one fades away above it.
static void FadeAway(const Image& image) {
  const Ref<Node> before = Node::Make("Before", image.GetNode());
  before->SetAsFirst();
  before->SetAnchors({0, 0}, {1, 1});
  before->SetSizeDelta({0, 0});
  const Ref<Image> old = before->Add<Image>();
  old->SetSprite(image.Sprite());
  old->SetColour(image.Colour());
  old->SetTakesTouches(false);
  tween::Fade(old, 0, kChange).OnComplete([before] { Destroy(before); });
}

void ColorChangableComponent::Show(bool dark) {
  // An empty shown equals neither true nor false, so the first call is no change and nothing is
  // animated; the same holds when a look is repeated.
  const bool isChange = std::exchange(shown, dark) == !dark && IsRunning();   // else it takes its first look
  if (_imageGrayScale) _imageGrayScale->SetGrey(dark ? 0.7f : 0);
  if (_meshRendererGrayScale) _meshRendererGrayScale->SetModel(dark ? changedTexture : originTexture);
  if (_maskableGraphic) {
    // A tween still under way would go on writing its colour against the new one.
    change.Kill();
    change = tween::Colour(_maskableGraphic, dark ? changedColor : originColor, isChange ? kChange : 0);
  }
  if (_image) {
    // Must come before the new sprite is set, since the copy takes the picture that is still
    // shown.
    if (isChange) FadeAway(*_image);
    _image->SetSprite(dark ? _spriteChanged : _spriteOrigin);
  }
}
