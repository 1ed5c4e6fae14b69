/*
 * Plays the part of a finger and a pair of eyes. It works out at which pixel an object is seen,
 * asks Touches::At what would take a touch there, reports the pointer and lets frames pass so that
 * the game can respond. Time passes only through runFrame, so taps, drags and waits are the same
 * code with a window or without. Shot and Series draw the current state into a target of their own
 * and save it as a picture.
 */
#include "tools/drive/player.h"

#include <cmath>
#include <cstdlib>
#include <filesystem>

#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/render/frame_drawing.h"
#include "engine/render/gpu/screen.h"
#include "engine/render/model_renderer.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/touches.h"
#include "engine/ui/world_view.h"
#include "game/ads/button_rewarded_ad.h"

static void (*runFrame)() = [] { Frame::Run(Player::kFrame); };

void Player::SetFrame(void (*run)()) { runFrame = run; }

void Player::Frames(int count) {
  while (count-- > 0) runFrame();
}

// Rounds up to whole frames, so 0.01 s still runs one. The small amount taken off absorbs
// rounding: 3 s may come out a hair above 180 frames and must not become 181.
void Player::Run(double seconds) { Frames(static_cast<int>(std::ceil(seconds / kFrame - 1e-6))); }

// Where its middle is seen: canvases may stand in the world.
static Vec2 MiddleOf(const Ref<Node>& node) {
  const Ref<Canvas> canvas = node->TryGetAbove<Canvas>();
  // On a screen canvas the rectangle is already in pixels; a canvas in the world has to be
  // projected first.
  if (!canvas || canvas->RootCanvas()->Space() == CanvasSpace::Screen) return node->WorldRect().Centre();
  const auto corners = node->Corners();
  for (const WorldView& view : WorldView::All()) {
    if (!view.Sees(*node)) continue;
    const Vec2 seen = view.matrix.Point((corners[0] + corners[2]) / 2).XY();
    // The view's matrix gives -1 to 1 on both axes. On a screen of 1000 by 2000, (0, 0.5) becomes
    // the pixel (500, 1500).
    return (seen + Vec2{1, 1}) / 2 * Vec2{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  }
  // No view sees the node, so the answer is a point off the screen.
  return {-1, -1};
}

std::string Player::Tap(const std::string& path) {
  const Ref<Node> node = Scene::TryFind(path);
  if (!node) return "the scene has no '" + path + "' to tap";
  if (!node->IsActive()) return "'" + path + "' is hidden";
  const Vec2 middle = MiddleOf(node);
  const Ref<Node> hit = Touches::At(middle);
  // A text on a button is pressed by pressing the button.
  if (!hit || !(hit->IsBelow(node) || node->IsBelow(hit))) return "a tap on '" + path + "' reaches " + (hit ? "'" + hit->Path() + "'" : "nothing");
  TapAt(middle);
  return "";
}

std::string Player::Uncover() {
  // Heights count from the lower edge, so this is a little above the middle.
  const Ref<Node> hit = Touches::At({static_cast<float>(Screen::Width()) / 2, static_cast<float>(Screen::Height()) * 0.55f});
  if (!hit) return "";
  const Ref<Canvas> canvas = hit->TryGetAbove<Canvas>();
  const Ref<Node> cover = canvas ? canvas->GetNode() : hit;
  const std::string path = cover->Path();   // closing may destroy it
  // The words are the outer loop: a close button anywhere on the cover is tried before a continue
  // button. Tap is part of the condition and does the pressing; a button that something else
  // covers gives a reason back, and the search goes on.
  for (const char* name : {"close", "continue", "skip", "claim", "tap"}) {
    for (const Ref<Button>& button : cover->AllBelow<Button>()) {
      const Ref<Node> node = button->GetNode();
      if (!node->IsActive() || !Contains(ToLower(node->Name()), name) || !Tap(node->Path()).empty()) continue;
      return path;
    }
  }
  // Nothing could be pressed, yet the name is returned just the same. A caller that repeats this
  // until it is empty needs a limit of its own.
  return path;
}

// In this order: what is given without a video, what goes on, the next level, what can be closed.
std::string Player::Onward() {
  static const std::vector<std::string> kWords = {"collect", "claim", "ok",    "got it",    "hooray", "continue", "next",      "buttonhome", "open!",
                                                  "play",    "free!", "close", "no thanks", "later",  "skip",     "try again", "tap"};
  Ref<Node> best;
  size_t rank = kWords.size();
  for (const Ref<Button>& button : Scene::FindAll<Button>()) {
    const Ref<Node> node = button->GetNode();
    if (!node->IsActive() || !button->Interactable() || node->TryGet<ButtonRewardedAd>()) continue;
    const Ref<Node> hit = Touches::At(MiddleOf(node));
    if (!hit || !(hit->IsBelow(node) || node->IsBelow(hit))) continue;
    const Ref<Text> text = node->TryGetBelow<Text>();
    // Name and text are searched together, so that a button with only an icon can be found too.
    const std::string label = ToLower(node->Name() + " " + (text ? text->GetText() : ""));
    // Only words before the best one so far are tried. With next (6) found, a button saying ok (2)
    // replaces it, but a second next does not. The two exclusions are there because both words
    // contain play.
    for (size_t i = 0; i < rank; i++)
      if (Contains(label, kWords[i]) && !Contains(label, "playground") && !Contains(label, "replay")) best = node, rank = i;
  }
  if (best) {
    const std::string path = best->Path();
    TapAt(MiddleOf(best));
    return path;
  }
  const Ref<Node> lesson = Scene::TryFind("PanelTutorial(Clone)/Glow"), hand = Scene::TryFind("PanelTutorial(Clone)/Hand");
  if (!lesson || !lesson->IsActive() || !hand || !hand->IsActive()) {   // the glow lies under the hand
    TapAt({static_cast<float>(Screen::Width()) / 2, static_cast<float>(Screen::Height()) / 2});
    return "anywhere";
  }
  TapAt(MiddleOf(lesson));
  return "what the lesson shows";
}

namespace {

struct Seen {
  Vec2 pixel;
  float distance = 1e9f;   // from the camera
};

// The nearest point of the model that neither another object nor the interface covers.
Seen Look(const Camera& camera, const ModelRenderer& model) {
  Seen best;
  const Bounds bounds = model.WorldBounds();
  constexpr int kSteps = 9;   // points tried from side to side
  for (int i = 0; i < kSteps * kSteps; i++) {
    // Nine steps give 0.1 to 0.9 of the width and depth, at half the height, so the edges are left
    // out. Point 40 is step 4 both ways, which is 0.5: the middle.
    const auto part = [](int step) { return static_cast<float>(step + 1) / (kSteps + 1); };
    const Vec3 size = bounds.Size(), across = {size.x * part(i % kSteps), size.y / 2, size.z * part(i / kSteps)};
    const Vec2 pixel = camera.WorldToScreen(bounds.low + across).XY();
    const Ray ray = camera.ScreenRay(pixel);
    const auto hit = Physics::Raycast(ray.from, ray.direction, 1000, camera.Layers().bits);
    // The ray stops at the first thing it meets, so an object in front hides the model here. A
    // point where the interface would take the touch is of no use either.
    if (!hit || hit->distance >= best.distance || Touches::At(pixel)) continue;
    const Ref<Node>& node = hit->collider->GetNode();   // the model's own, or the object that wears it
    if (node->IsBelow(model.GetNode()) || model.GetNode()->IsBelow(node)) best = {pixel, hit->distance};
  }
  return best;
}

}   // namespace

std::string Player::TapModel(const std::string& id) {
  const std::vector<Ref<ModelRenderer>> models = Scene::FindAll<ModelRenderer>();
  Seen best;
  int count = 0;
  for (const Ref<ModelRenderer>& model : models) {
    // Cuts off what cloning appends: 4_apple(Clone) is called 4_apple. Without that ending the
    // whole name is compared.
    const auto isCalled = [&](const Ref<Node>& node) { return node && node->Name().substr(0, node->Name().find("(Clone)")) == id; };
    if (model->Model() != id && !isCalled(model->GetNode()) && !isCalled(model->GetNode()->Parent())) continue;   // the object wears its model
    count++;
    for (const Camera* camera : Camera::InOrder()) {
      const Seen seen = Look(*camera, *model);
      // A camera that draws into a texture is passed over, for its pixels are not those of the
      // screen.
      if (!camera->Texture() && seen.distance < best.distance) best = seen;
    }
  }
  // Rays reach 1000 at most, so a distance this large means that no point was found. The count
  // tells a missing object from covered ones.
  if (best.distance > 1e8f) return count == 0 ? "there is no object '" + id + "'" : "all " + ToText(count) + " objects '" + id + "' are covered";
  TapAt(best.pixel);
  return "";
}

void Player::TapAt(Vec2 pixels) {
  Input::ReportPointer(pixels, true);
  // The finger rests for 3 frames, and one more runs after it is lifted, so that the game has
  // dealt with the release when the caller goes on.
  Frames(3);
  Input::ReportPointer(pixels, false);
  Frames();
}

void Player::Drag(Vec2 from, Vec2 to, double seconds) {
  Input::ReportPointer(from, true);
  Frames();
  // 0.5 s makes 30 steps. With 0 s there is still one, which jumps straight to the end; the last
  // step lands exactly on it, so the finger is lifted where it already is.
  const int steps = std::max(1, static_cast<int>(seconds / kFrame));
  for (int i = 1; i <= steps; i++) {
    Input::ReportPointer(Lerp(from, to, static_cast<float>(i) / static_cast<float>(steps)), true);
    Frames();
  }
  Input::ReportPointer(to, false);
  Frames();
}

void Player::Back() {
  Input::ReportBack();
  Frames();
}

std::string Player::OpenEyes() {
  std::string why;
  if (Window::Graphics()) return why;
  // The last argument 0 leaves a value alone that the environment already has.
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_NO_SIGNAL_HANDLERS", "1", 0);   // nobody reads the window's events: a script could not be ended
  if (Window::Open({.visible = false}, why)) why.clear();
  return why;
}

namespace {

std::string Draw(gpu::Bitmap& picture) {
  if (const std::string why = Player::OpenEyes(); !why.empty()) return why;
  gpu::Target target(Screen::Width(), Screen::Height(), {.samples = 4, .depth = true});
  FrameDrawing::DrawTo(target);
  picture = target.Read();
  return "";
}

std::string Save(const gpu::Bitmap& picture, const std::string& file) {
  std::error_code error;
  // A bare file name has no parent folder until it is made absolute. An error here is not looked
  // at, since saving then fails and reports it.
  std::filesystem::create_directories(std::filesystem::absolute(file).parent_path(), error);
  return gpu::SavePng(picture, file) ? "" : file + " can't be written";
}

void Paste(gpu::Bitmap& sheet, const gpu::Bitmap& picture, int left, int top) {
  // Row by row, 4 bytes a pixel, because the sheet's rows are longer than the picture's. The
  // picture must fit at that place; nothing here checks it.
  for (int y = 0; y < picture.height; y++) std::copy_n(picture.At(0, y), static_cast<size_t>(picture.width) * 4, sheet.At(left, top + y));
}

}   // namespace

std::string Player::Shot(const std::string& file) {
  gpu::Bitmap picture;
  const std::string why = Draw(picture);
  return why.empty() ? Save(picture, file) : why;
}

std::string Player::Series(const std::string& file, double seconds, int count, const std::string& path) {
  constexpr int kMostWidth = 2000, kGap = 6;
  if (count < 1 || count > 100) return "a series has 1 to 100 pictures";
  Rect area{0, 0, static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  if (!path.empty()) {
    const Ref<Node> node = Scene::TryFind(path);
    if (!node) return "the scene has no '" + path + "'";
    // Read once, before the first picture: the place stays fixed even if the object moves, and the
    // cuts are all of one size.
    area = node->WorldRect();
  }
  // Wide pictures stand 4 in a row, others 6, and the rows are rounded up: 8 upright ones need 2
  // rows.
  const int columns = std::min(count, area.width > area.height ? 4 : 6), rows = (count + columns - 1) / columns;
  gpu::Bitmap sheet;
  for (int i = 0; i < count; i++) {
    // The time is shared among the gaps between pictures: 3 s and 4 pictures make one a second. A
    // single picture never gets here, so nothing is divided by 0.
    if (i > 0) Run(seconds / (count - 1));
    gpu::Bitmap picture;
    if (const std::string why = Draw(picture); !why.empty()) return why;
    // Bitmaps count from the top, the interface from below. An area that reaches up to 300 on a
    // screen 2000 high begins at row 1700.
    const int top = Screen::Height() - static_cast<int>(area.Max().y);
    picture = picture.Cut(static_cast<int>(area.x), top, static_cast<int>(area.width), static_cast<int>(area.height));
    // Pictures only shrink, never grow: with 6 columns each may be 333 pixels wide.
    const float scale = std::min(1.0f, static_cast<float>(kMostWidth / columns) / static_cast<float>(picture.width));
    picture =
        picture.Scaled(static_cast<int>(static_cast<float>(picture.width) * scale), static_cast<int>(static_cast<float>(picture.height) * scale));
    if (i == 0) sheet = gpu::Bitmap(columns * (picture.width + kGap), rows * (picture.height + kGap));
    Paste(sheet, picture, i % columns * (picture.width + kGap), i / columns * (picture.height + kGap));
  }
  return Save(sheet, file);
}
