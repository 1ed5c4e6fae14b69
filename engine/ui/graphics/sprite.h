#pragma once

#include <memory>

#include "engine/base/base.h"

namespace gpu {
class Picture;
}

// A flat picture of the interface. Data and code name it by its file below assets/pictures/: "panel", "icons/apple";
// Assets::Load<Sprite>("panel"). It knows its size and borders without a screen.
class Sprite {
 public:
  explicit Sprite(std::shared_ptr<const gpu::Picture> picture, Vec2 pivot = {0.5f, 0.5f}) : picture(std::move(picture)), pivot(pivot) {}

  const std::string& Name() const;
  Vec2 Size() const;      // in interface units
  Vec4 Borders() const;   // left, top, right, bottom: what keeps its size when it is stretched
  Vec2 Pivot() const { return pivot; }
  const std::shared_ptr<const gpu::Picture>& Picture() const { return picture; }

  // For targets of videos: all who show this sprite see the other's picture from now on.
  void ShowLike(const Sprite& other) { picture = other.picture; }

  // From a download or a photo. None when the bytes are no picture.
  static Shared<Sprite> FromBytes(std::string name, std::string_view bytes);
  // A rectangle of it, as far as the picture reaches. None when nothing is left, and of pictures that a camera draws.
  Shared<Sprite> Cut(Rect pixels, Vec2 newPivot = {0.5f, 0.5f}) const;
  Shared<Sprite> Scaled(int width, int height) const;
  std::string Png() const;   // its bytes as a file; empty for what a camera draws

 private:
  std::shared_ptr<const gpu::Picture> picture;
  Vec2 pivot;
};
