/*
 * Shows models in the interface by way of a texture: their camera draws into it and the image
 * displays it. UpdateUI loads the template named in the data, Show clones it, connects the texture
 * and fades the image in, and Release undoes the connection so that a later UpdateUI loads again.
 */
#include "game/app/adaptation/spatial_image.h"

#include "engine/render/camera.h"
#include "engine/ui/tweens.h"
#include "game/app/adaptation/screen_scale.h"
#include "game/core/asset_loader.h"

DESCRIBE(BaseRenderObject, FIELDS(camera, pictureSize))
DESCRIBE(SpatialImage, FIELDS(image, rectTransform) OPERATIONS(Test))

void BaseRenderObject::OnCreate() {
  renderTexture = New<RenderTexture>(static_cast<int>(pictureSize.x), static_cast<int>(pictureSize.y));
  camera->SetTexture(renderTexture);
}

void SpatialImage::OnCreate() {
  if (!image) image = TryGet<RawImage>();
  // Widened to make up for a narrow screen: 800 at ratio 0.8 becomes 1000, the height stays.
  rectTransform->SetSize({rectTransform->Size().x / ScreenScale::ScreenRatio(), rectTransform->Size().y});
}

void SpatialImage::UpdateUI(const ValueMap& data) {
  image->SetColour(Colour().WithAlpha(0));
  if (renderObject) return;
  const Value* path = data.Find(SpatialImageEnumExtension::GetString(SpatialImageEnum::RenderObjectPath));
  if (!path) return;
  AssetLoader::Loader().LoadAsync<Node>(path->Text(), [self = Ref<SpatialImage>(this), data](const Ref<Node>& original) {
    // By the time the load ends this component may be gone, or another load may have filled the
    // window first.
    if (self && original && !self->renderObject) self->Show(original, data);
  });
}

void SpatialImage::Show(const Ref<Node>& original, const ValueMap& data) {
  renderObject = Clone(original)->Get<BaseRenderObject>();
  if (image) image->SetTexture(renderObject->renderTexture->Picture());
  renderObject->UpdateUI(data);
  if (image) tween::Fade(image, 1, 0.1f);
}

void SpatialImage::Release() {
  if (!renderObject) return;
  if (image && image->Texture()) {
    // The image lets go of the picture before the texture is released.
    image->SetTexture(nullptr);
    renderObject->renderTexture->Release();
  }
  renderObject->Release();
  renderObject = nullptr;
}

void SpatialImage::Test() {
  ValueMap data;
  data.Set("RenderObjectPath", "States/Play/Object3DTray");
  UpdateUI(data);
}
