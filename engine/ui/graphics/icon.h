#pragma once

#include "engine/ui/graphics/image.h"

// The picture of a clay model, trimmed to what is visible: what the player wins looks like what lies on the board.
// It fits into the rectangle and keeps its shape. Without a model it shows its sprite in the same way.
class Icon : public Image {
  COMPONENT(Icon, Image)

 public:
  Icon() { keepsShape = true; }
  const std::string& Model() const { return model; }
  void SetModel(std::string next) { model = std::move(next); }

  const Shared<::Sprite>& ShownSprite() const override;
  void Draw(gpu::Painter& painter, const gpu::Paint& paint) const override;

 private:
  std::string model;
  mutable std::string shownModel;
  mutable Shared<::Sprite> shown;
};
