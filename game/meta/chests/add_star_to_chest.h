#pragma once

#include "game/core/singletons.h"

class Image;
class Text;

// Lets stars fly into any text and bar that show the star chest. Scenes call it.
class AddStarToChest : public SceneSingleton<AddStarToChest> {
  COMPONENT(AddStarToChest, Component)

 public:
  void SetStarValue(int value, int oldStars);
  void ResetStarValue() { SetStarValue(0, 0); }
  void PlayAnimation(Ref<Text> textProgress, Ref<Image> imageProgress);

 protected:
  void OnCreate() override;

 private:
  void ShowProgress(int stars);
  void SpawnStar(int index);
  void PlayLabel();

  Ref<Text> textStarQuantity, _textProgress;
  Ref<Image> _imageProgress;
  Ref<Node> starTemplate;
  int starToSpawn = 5, starToAdd = 0, oldStarCount = 0;
};
