#include "game/app/canvas_loading.h"

#include "engine/scene/scene.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"

DESCRIBE(CanvasLoading)

void CanvasLoading::OnCreate() {
  instance = Ref<CanvasLoading>(this);
  Scene::Keep(GetNode());
}

Ref<CanvasLoading> CanvasLoading::Instance() { return *instance ? *instance : Scene::FindFirst<CanvasLoading>(); }

void CanvasLoading::Hide() {
  const Ref<CanvasLoading> canvas = Instance();
  const Ref<CanvasGroup> whole = canvas ? canvas->GetNode()->Ensure<CanvasGroup>() : nullptr;
  if (!whole || !whole->BlocksTouches()) return;   // it goes already
  whole->SetBlocksTouches(false);
  tween::Fade(whole, 0, 0.3f).OnComplete([canvas] { Destroy(canvas->GetNode()); });
}
