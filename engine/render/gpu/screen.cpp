/*
 * Opens the window with its OpenGL ES context and offers it, like any texture off screen, as a
 * Target to draw onto. Screen::Open has to succeed before a Target is made, because each one calls
 * into the current context. Drawing goes to `drawn`; when that has several samples a pixel, Finish
 * mixes them into `frame`, whose texture is what Shown and Read give out. For the window both are
 * 0, the default framebuffer.
 */
#include "engine/render/gpu/screen.h"

#include <SDL.h>
#include <epoxy/gl.h>

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <cstring>
#include <string_view>

#include "engine/render/gpu/texture.h"

namespace gpu {

// With 4 samples there are two framebuffers: `drawn` with multisampled buffers, and `frame` with
// the texture. With 1 sample they are the same, and drawing goes straight into the texture.
Target::Target(int width, int height, Options options) : width(width), height(height), samples(options.samples) {
  auto texture = std::make_shared<Texture>(width, height);
  glGenFramebuffers(1, &frame);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, texture->Id(), 0, 0);
  drawn = frame;
  // A count of 0 asks for ordinary storage, which the depth buffer below needs when it joins the
  // plain texture: all attachments of a framebuffer must have equal sample counts.
  const int several = samples > 1 ? samples : 0;
  if (several) {
    glGenFramebuffers(1, &drawn);
    glBindFramebuffer(GL_FRAMEBUFFER, drawn);
    glGenRenderbuffers(1, &buffers[0]);
    glBindRenderbuffer(GL_RENDERBUFFER, buffers[0]);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, several, GL_RGBA8, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, buffers[0]);
  }
  if (options.depth) {
    glGenRenderbuffers(1, &buffers[1]);
    glBindRenderbuffer(GL_RENDERBUFFER, buffers[1]);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, several, GL_DEPTH24_STENCIL8, width, height);
    // Attaches to the framebuffer bound last, which is `drawn` in both cases.
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, buffers[1]);
  }
  shown = std::make_shared<Picture>("target", std::move(texture));
}

Target::~Target() {
  if (!frame) return;   // the window's own
  if (drawn != frame) glDeleteFramebuffers(1, &drawn);
  glDeleteFramebuffers(1, &frame);
  // A buffer that was never made is 0, and GL ignores zeros here.
  glDeleteRenderbuffers(2, buffers);
}

void Target::Use() {
  glBindFramebuffer(GL_FRAMEBUFFER, drawn);
  glViewport(0, 0, width, height);
  // A scissor left on would also cut off what glClear reaches.
  glDisable(GL_SCISSOR_TEST);
}

void Target::Clear(Colour c) {
  Use();
  // Colours are stored multiplied by their alpha: (1, 0.5, 0) at alpha 0.5 clears to (0.5, 0.25,
  // 0, 0.5).
  glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
  // glClear leaves depth alone while the depth mask is off, as drawing see-through things may have
  // left it.
  glDepthMask(GL_TRUE);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void Target::ClearDepth() {
  Use();
  glDepthMask(GL_TRUE);
  glClear(GL_DEPTH_BUFFER_BIT);
}

void Target::ClearColours() {
  Use();
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
}

void Target::Finish() {
  if (drawn == frame) return;
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, drawn);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame);
  // Mixing samples demands equal rectangles on both sides, so nothing can be scaled here.
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  // Puts `drawn` back, so that drawing can go on after a look at the picture.
  glBindFramebuffer(GL_FRAMEBUFFER, drawn);
}

const PictureRef& Target::Shown() {
  Finish();
  return shown;
}

Bitmap Target::Read() {
  Finish();
  // Pixels cannot be read from a multisampled framebuffer, hence from `frame`, once Finish has
  // filled it.
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  Bitmap upsideDown(width, height), bitmap(width, height);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.pixels.data());
  // GL gives the lowest row first, a Bitmap wants the top one: at height 3, row 0 comes from row
  // 2.
  for (int y = 0; y < height; y++) std::memcpy(bitmap.At(0, y), upsideDown.At(0, height - 1 - y), width * 4ul);
  return bitmap;
}

// Needs a current context, as glGetString gives null without one.
static bool DrawsInSoftware() {
  const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return std::ranges::any_of(std::array{"llvmpipe", "softpipe", "SwiftShader"},
                             [&](const char* name) { return renderer.find(name) != std::string_view::npos; });
}

// The same share of every display: a fixed size would hide the title bar on a small one, and be tiny on a fine one.
static SDL_Point SizeOnDisplay(const Screen::Options& options) {
  SDL_Rect room{};
  if (!options.visible || SDL_GetDisplayUsableBounds(0, &room) != 0) return {options.width, options.height};
  // The height may take 8/9 of the room, the width all of it, and the smaller factor wins. For 540
  // x 960 in a room of 3840 x 2160 that is min(1920 / 960, 3840 / 540) = 2, so 1080 x 1920.
  const float by = std::min(static_cast<float>(room.h) * 8 / 9 / static_cast<float>(options.height),
                            static_cast<float>(room.w) / static_cast<float>(options.width));
  return {static_cast<int>(static_cast<float>(options.width) * by), static_cast<int>(static_cast<float>(options.height) * by)};
}

std::unique_ptr<Screen> Screen::Open(const Options& options, std::string& why) {
  constexpr const char* kUnseen = "; with SDL_VIDEODRIVER=offscreen everything is drawn unseen";
  if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
    why = std::string("there is no display (") + SDL_GetError() + ")" + kUnseen;
    return nullptr;
  }
  // Without a display SDL itself may choose to draw unseen: a player would wait for a window for ever.
  if (options.visible && !SDL_getenv("SDL_VIDEODRIVER") && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") {
    why = std::string("there is no display") + kUnseen;
    return nullptr;
  }
  std::unique_ptr<Screen> screen(new Screen);
  // SDL reads these attributes when it makes the window and the context, so they come before both.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_LoadLibrary(nullptr);   // and never unload it: drivers leak then, and starting them anew is slow
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE | (options.visible ? SDL_WINDOW_SHOWN : SDL_WINDOW_HIDDEN);
  const SDL_Point size = SizeOnDisplay(options);
  SDL_Window* window = nullptr;
  for (int samples : {options.samples, 1}) {   // not every display mixes samples, and without a graphics chip they cost half the frames
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 1);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples > 1 ? samples : 0);
    window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
    screen->window = window;
    if (window) screen->context = SDL_GL_CreateContext(window);
    screen->software = screen->context && DrawsInSoftware();
    // Several samples are kept only with a graphics chip. A software renderer, or a failure, takes
    // the window down and goes round again with 1, since the samples belong to the window's pixel
    // format.
    if (screen->context && (samples == 1 || !screen->software)) break;
    // Both pointers are cleared, or ~Screen would free them a second time when the last try fails
    // too.
    if (screen->context) SDL_GL_DeleteContext(std::exchange(screen->context, nullptr));
    if (window) SDL_DestroyWindow(window);
    screen->window = nullptr;
  }
  if (!screen->context) {
    why = std::string("no OpenGL ES 3.0 here: ") + SDL_GetError();
    return nullptr;
  }
  // Hidden windows don't wait for the display, so tests and tools run at full speed.
  SDL_GL_SetSwapInterval(options.visible ? 1 : 0);
#ifdef __GLIBC__
  if (screen->software) {   // it takes and frees megabytes in every frame: fetched from the system each time, they would cost half of it
    // Blocks below 4 MiB now come from the heap, which keeps up to 64 MiB free at its top before
    // giving any back. This holds for the whole process.
    mallopt(M_MMAP_THRESHOLD, 4 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
  }
#endif
  return screen;
}

// The context goes before the window it was made for. Either may be null after a failed Open.
Screen::~Screen() {
  face.reset();
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(static_cast<SDL_Window*>(window));
}

Target& Screen::Face() {
  int width = 0, height = 0;
  // Asked at each call, in pixels, which on a fine display are more than the window's own units.
  SDL_GL_GetDrawableSize(static_cast<SDL_Window*>(window), &width, &height);
  if (!face) face.reset(new Target(width, height));
  // The same Target is changed in place, so references to it stay good while the window is
  // resized.
  face->width = width, face->height = height;
  return *face;
}

void Screen::Show() { SDL_GL_SwapWindow(static_cast<SDL_Window*>(window)); }

}   // namespace gpu
