#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/render/gpu/pictures.h"

namespace gpu {

// Something that can be drawn onto: the window, or a texture that is shown elsewhere afterwards.
class Target {
 public:
  struct Options {
    int samples = 1;      // 4 smooths the edges of models
    bool depth = false;   // models need it
  };
  Target(int width, int height, Options options);   // off screen
  ~Target();
  Target(const Target&) = delete;
  Target& operator=(const Target&) = delete;

  int Width() const { return width; }
  int Height() const { return height; }
  int Samples() const { return samples; }   // 1 also for the window, whatever the display makes of it

  // Everything drawn later goes here.
  void Use();
  void Clear(Colour colour);
  void ClearDepth();
  void ClearColours();   // to nothing; what was drawn still hides what lies behind it

  // The finished picture. Drawing onto the target again changes what holders of Shown() see.
  const PictureRef& Shown();   // none for the window
  Bitmap Read();

 private:
  friend class Screen;
  Target(int width, int height) : width(width), height(height) {}
  void Finish();   // mixes the samples

  int width, height;
  int samples = 1;
  unsigned frame = 0, drawn = 0, buffers[2] = {0, 0};   // `drawn` differs from `frame` when there are several samples a pixel
  PictureRef shown;
};

// The window and the graphics chip behind it. Only one at a time; all textures must be gone before it.
class Screen {
 public:
  struct Options {
    std::string title;
    int width = 540, height = 960;
    int samples = 1;
    bool visible = true;   // hidden ones serve tests and tools, also on a machine without a display
  };

  // None when there is no display or no graphics: `why` tells what to do then.
  [[nodiscard]] static std::unique_ptr<Screen> Open(const Options& options, std::string& why);
  ~Screen();

  void* Window() const { return window; }   // the SDL_Window that gets the touches
  bool Software() const { return software; }
  Target& Face();   // follows the size of the window
  void Show();      // waits for the display

 private:
  Screen() = default;

  void* window = nullptr;
  void* context = nullptr;
  bool software = false;
  std::unique_ptr<Target> face;
};

}   // namespace gpu
