#include "engine/device/window.h"

#include <SDL.h>
#include <SDL_image.h>

#include <csignal>
#include <memory>

#include "engine/base/base.h"
#include "engine/device/input.h"
#include "engine/device/links.h"
#include "engine/device/screen.h"
#include "engine/render/frame_drawing.h"
#include "engine/render/gpu/screen.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"

namespace {

std::unique_ptr<gpu::Screen> graphics;
bool away = false;   // minimised or behind the home screen

SDL_Window* Handle() { return static_cast<SDL_Window*>(graphics->Window()); }

// A desktop's own density would make the window a tablet with tiny buttons: it stands for a phone with as many pixels.
void TellSize() {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(Handle(), &width, &height);
  Screen::Set(width, height, 420 * static_cast<float>(std::min(width, height)) / 1080);
}

void TellPointer(int x, int y, bool down) {
  int width = 1, height = 1;
  SDL_GetWindowSize(Handle(), &width, &height);   // not in pixels on fine displays
  Input::ReportPointer({(static_cast<float>(x) + 0.5f) * static_cast<float>(Screen::Width()) / static_cast<float>(std::max(width, 1)),
                        static_cast<float>(Screen::Height()) -
                            (static_cast<float>(y) + 0.5f) * static_cast<float>(Screen::Height()) / static_cast<float>(std::max(height, 1))},
                       down);
}

void Paste() {
  char* const copied = SDL_GetClipboardText();
  std::string text = copied ? copied : "";
  SDL_free(copied);
  std::replace_if(
      text.begin(), text.end(), [](char c) { return c >= 0 && c < ' '; }, ' ');   // no key types a new line either
  Input::ReportText(text);
}

void TellKey(const SDL_KeyboardEvent& key) {
  if (key.keysym.sym == SDLK_v && key.keysym.mod & (KMOD_CTRL | KMOD_GUI)) return Paste();
  const bool isBack = key.keysym.sym == SDLK_ESCAPE || key.keysym.sym == SDLK_AC_BACK;
  if (!isBack)
    Input::ReportKey(ToLower(SDL_GetKeyName(key.keysym.sym)));
  else if (!key.repeat)
    Input::ReportBack();
}

void ShowIcon() {
  SDL_Surface* icon = IMG_Load(Assets::FindFile("pictures/icon", {".svg"}).value_or("").c_str());
  if (icon) SDL_SetWindowIcon(Handle(), icon);
  SDL_FreeSurface(icon);
}

// SDL takes Ctrl+C and the end of a session for a closed window, but not the end of the terminal: the level would be lost.
void EndWithTerminal() {
#ifdef SIGHUP
  if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);   // started to outlive it
#endif
}

// X ends the program when the display goes away, amid a frame. Tidying up would then wait for that display for ever; saving would use what
// is destroyed already.
void LeaveLostDisplay() {
  if (graphics) std::_Exit(1);
}

void SetAway(bool now) {
  if (away == now) return;
  away = now;
  away ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();   // a forgotten game must not keep the desktop unlocked
  away ? Frame::Pause() : Frame::Resume();
}

// On a phone the app may be frozen as soon as this returns, before the next look at the events.
int OnLifeChanged(void*, SDL_Event* event) {
  if (event->type == SDL_APP_WILLENTERBACKGROUND) SetAway(true);
  return 1;
}

bool Take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT: return false;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) TellPointer(event.button.x, event.button.y, event.type == SDL_MOUSEBUTTONDOWN);
      break;
    case SDL_MOUSEMOTION: TellPointer(event.motion.x, event.motion.y, event.motion.state & SDL_BUTTON_LMASK); break;
    case SDL_MOUSEWHEEL: Input::ReportWheel(event.wheel.preciseY); break;
    case SDL_KEYDOWN: TellKey(event.key); break;
    case SDL_TEXTINPUT: Input::ReportText(event.text.text); break;
    case SDL_DROPFILE:   // how phones hand over a link
    case SDL_DROPTEXT:
      Links::Arrive(event.drop.file);
      SDL_free(event.drop.file);
      break;
    case SDL_APP_DIDENTERFOREGROUND: SetAway(false); break;
    case SDL_WINDOWEVENT:
      switch (event.window.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED: TellSize(); break;
        case SDL_WINDOWEVENT_EXPOSED: FrameDrawing::ForgetWindow(); break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN: SetAway(true); break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN: SetAway(false); break;
      }
  }
  return true;
}

// In the frame's order, so that what waits for the end of the frame is done before.
void Draw() {
  if (!graphics) return;
  if (FrameDrawing::DrawWindow(graphics->Face())) graphics->Show();
}
const bool step = (Frame::Add(Frame::Stage::Drawing, &Draw), true);

}   // namespace

bool Window::Open(const Options& options, std::string& why) {
  SDL_SetHint(SDL_HINT_ORIENTATIONS, "Portrait PortraitUpsideDown");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");   // the first click counts, as in other programs
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "0");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");   // else some desktops drop their effects for all windows
  graphics = gpu::Screen::Open(
      {.title = options.title, .width = options.width, .height = options.height, .samples = options.visible ? 4 : 1, .visible = options.visible},
      why);
  if (!graphics) return false;
  away = false;
  if (!options.visible) return true;   // tools say themselves how large the screen is
  SDL_SetWindowMinimumSize(Handle(), 270, 480);
  ShowIcon();
  EndWithTerminal();
  SDL_AddEventWatch(OnLifeChanged, nullptr);
  std::atexit(LeaveLostDisplay);
  TellSize();
  return true;
}

void Window::Close() {
  SDL_DelEventWatch(OnLifeChanged, nullptr);
  FrameDrawing::Forget();
  graphics.reset();
  SDL_FlushEvent(SDL_WINDOWEVENT);   // that it is hidden doesn't matter to the next one
}

gpu::Screen* Window::Graphics() { return graphics.get(); }

void Window::AskToClose() {
  SDL_Event quit{};
  quit.type = SDL_QUIT;
  SDL_PushEvent(&quit);
}

bool Window::TakeEvents() {
  SDL_Event event;
  bool open = true;
  while (SDL_PollEvent(&event)) open &= Take(event);
  return open;
}

void Window::Run() {
  constexpr double kFrame = 1.0 / 60;
  const auto seconds = [] { return static_cast<double>(SDL_GetPerformanceCounter()) / static_cast<double>(SDL_GetPerformanceFrequency()); };
  for (double last = seconds(); TakeEvents();) {
    if (away) {
      SDL_WaitEventTimeout(nullptr, 500);
      continue;
    }
    // Faster displays, and those that don't wait for their own rhythm, are slowed down.
    if (const double early = kFrame - (seconds() - last); early > 0) SDL_Delay(static_cast<Uint32>(early * 1000));
    const double now = seconds();
    Frame::Run(now - last, true);
    last = now;
  }
  SetAway(true);   // as on a phone, where no app ends on the screen: what is saved on leaving would be lost
  Frame::Quit();
}
