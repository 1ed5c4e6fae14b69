#pragma once

#include "bench/heap.h"
#include "engine/render/camera.h"
#include "engine/render/sun.h"

// The heap as a player sees it: from above, in the light of a level.
class HeapView {
 public:
  HeapView() {
    camera = Node::Make("Camera");
    camera->SetPose({0, 34, 0.2f}, Quat::Look({0, -1, 0}, {0, 0, 1}));
    camera->Add<Camera>()->SetFieldOfView(31);
    sun = Node::Make("Sun");
    sun->SetTurn(Quat::Look({0.55f, -0.62f, -0.56f}));
    sun->Add<Sun>();
    floor = Node::Make("Floor");
    floor->Add<ShadowFloor>();
  }
  ~HeapView() {
    for (const Ref<Node>& node : {camera, sun, floor}) DestroyNow(node);
  }

  // Kinds of one size, from all over the library.
  static std::vector<std::string> Models(size_t kinds) {
    std::vector<std::string> names;
    const std::vector<ModelFile::Model>& all = ModelRenderer::Models().Models();
    for (size_t i = 0; names.size() < kinds && i < all.size() * 3; i++) {
      const ModelFile::Model& model = all[i * 23 % all.size()];
      const float radius = ModelRenderer::Models().ShapeOf(model).radius;
      if (radius > 0.8f && radius < 1.1f && std::find(names.begin(), names.end(), model.name) == names.end()) names.emplace_back(model.name);
    }
    return names;
  }

  Ref<Node> camera, sun, floor;
};
