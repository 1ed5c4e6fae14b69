#pragma once

#include <string>

namespace gpu {
class Screen;
}

// The window on a desktop, the whole display on a phone. It tells Screen its size, Input what the player does, and the game when
// it leaves the display and comes back.
namespace Window {

struct Options {
  std::string title;
  int width = 540, height = 960;   // of a visible one only the shape: it takes most of the display's height at first
  bool visible = true;             // unseen ones serve tools and tests
};

[[nodiscard]] bool Open(const Options& options, std::string& why);   // when false, `why` tells what is missing and what helps
void Close();
gpu::Screen* Graphics();   // none while it is closed

void Run();          // the main loop: drawn frames in real time until the player closes the window
void AskToClose();   // the game's own wish; Run ends as if the player had closed the window
bool TakeEvents();   // for tools that pace frames themselves; false when the window was closed

}   // namespace Window
