/*
 * Each request is noted as text before SDL is asked, and SDL is asked only once its video part
 * runs.
 */
#include "engine/device/system.h"

#include <SDL.h>

#include "engine/base/base.h"

namespace {
Static<std::vector<std::string>> calls;
}

void System::CopyToClipboard(const std::string& text) {
  calls->push_back("CopyToClipboard " + text);
  if (SDL_WasInit(SDL_INIT_VIDEO) && SDL_SetClipboardText(text.c_str()) != 0)
    Log::Warning(std::string("The text can't be copied: ") + SDL_GetError());
}

void System::MoveToBackground() {
  calls->push_back("MoveToBackground");
  // Without a window that has the keyboard focus, nothing is minimised and the call is only noted.
  if (SDL_Window* window = SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GetKeyboardFocus() : nullptr) SDL_MinimizeWindow(window);
}

std::vector<std::string> System::TakeCalls() { return std::exchange(*calls, {}); }
