#pragma once

#include <string>

#include "engine/render/gpu/bitmap.h"

namespace gpu {

// Pixels on the graphics chip, one or more layers of one size. Everything 2D is drawn from such layers, so that one draw call
// reaches all of them. Needs a screen.
class Texture {
 public:
  Texture(int width, int height, int layers = 1);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  Vec2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
  int Layers() const { return layers; }
  unsigned Id() const { return id; }

  void Write(int x, int y, int layer, const Bitmap& bitmap);   // where nothing was yet
  void AddLayers(int count);                                   // keeps what is there

 private:
  int width, height, layers;
  unsigned id = 0;
};

// Throws with the compiler's own words. For this folder's files.
unsigned CompileProgram(const std::string& name, const std::string& vertex, const std::string& fragment);

}   // namespace gpu
