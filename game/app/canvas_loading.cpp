#include "game/app/canvas_loading.h"

#include "engine/scene/scene.h"

DESCRIBE(CanvasLoading)

void CanvasLoading::OnCreate() {
  instance = Ref<CanvasLoading>(this);
  Scene::Keep(GetNode());
}

Ref<CanvasLoading> CanvasLoading::Instance() { return *instance ? *instance : Scene::FindFirst<CanvasLoading>(); }

void CanvasLoading::Hide() {
  if (const Ref<CanvasLoading> canvas = Instance()) Destroy(canvas->GetNode());
}
