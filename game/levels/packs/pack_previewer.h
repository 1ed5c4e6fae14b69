#pragma once

#include "game/core/singletons.h"
#include "game/levels/objects/object_data.h"

class Camera;
class RenderTexture;

// Eight objects of a pack that turn in space before a camera of their own. A popup shows its picture.
class PackPreviewer : public SceneSingleton<PackPreviewer> {
  COMPONENT(PackPreviewer, Component)

 public:
  void ShowOn(Shared<RenderTexture> texture);
  void OnEnter(const std::string& packId);   // shows nothing of a pack that hasn't exactly eight
  void OnUpdate_();                          // turns them on; whoever shows the picture calls it in every frame
  void OnExit();

 protected:
  void OnCreate() override;

 private:
  void SpawnObjects();

  std::vector<Ref<Node>> NewObjectsParent;   // the places of the eight
  Ref<Node> CameraPreview;
  Vec3 angle;
  std::vector<Ref<Node>> ParticlePos;
  Ref<Node> ParticleTemplate;
  List<Shared<ObjectData>> PreviewObjects;
  std::vector<Ref<Node>> ShowingObjects;
};
