/*
 * Reports from outside pile up in one record, and once a frame, in the Answers stage, TakeReports
 * moves them into a second record that the queries read. What is reported during a frame therefore
 * can't change the answers until the next TakeReports. Pointer reports form a queue that may take
 * several frames to empty, while wheel, back, keys and text are handed over whole.
 */
#include "engine/device/input.h"

#include <set>
#include <vector>

#include "engine/scene/frame.h"

namespace {

struct Report {
  Vec2 position;
  bool down;
};

struct {
  std::vector<Report> pointer;
  std::set<std::string> keys;
  std::string text;
  float wheel = 0;
  bool back = false;
} reported;

struct {
  Vec2 position;
  bool wentDown = false, isDown = false, wentUp = false, back = false;
  float wheel = 0;
  std::set<std::string> keys;
  std::string text;
} now;

// Each press and each release gets a frame of its own, so that a quick tap is never lost, and counts where it was: a mouse is on its way to
// the next toy before the frame ends.
void TakeReports() {
  now.wentDown = now.wentUp = false;
  size_t used = 0;
  // Takes reports until one would follow a press or release already taken in this frame. Down at
  // A, up at A, move to B needs three frames: the up waits because wentDown is set, the move
  // because wentUp is set. Moves before a press don't stop the loop, so the press still counts at
  // its own place.
  for (; used < reported.pointer.size(); used++) {
    const Report& report = reported.pointer[used];
    const bool changes = report.down != now.isDown;
    if ((changes || report.position != now.position) && (now.wentDown || now.wentUp)) break;
    now.position = report.position;
    if (changes) (report.down ? now.wentDown : now.wentUp) = true;
    now.isDown = report.down;
  }
  // What the loop left stays at the front of the queue, in order, for the next frame.
  reported.pointer.erase(reported.pointer.begin(), reported.pointer.begin() + static_cast<std::ptrdiff_t>(used));
  now.wheel = std::exchange(reported.wheel, 0);
  now.back = std::exchange(reported.back, false);
  now.keys = std::exchange(reported.keys, {});
  now.text = std::exchange(reported.text, {});
}

// Initialising this constant does the registering. A restart clears both records, so no held
// button or waiting report gets into the new run.
const bool steps = (Frame::Add(Frame::Stage::Answers, &TakeReports), Frame::OnRestart([] { reported = {}, now = {}; }), true);

}   // namespace

bool Input::PointerWentDown() { return now.wentDown; }
bool Input::PointerIsDown() { return now.isDown; }
bool Input::PointerWentUp() { return now.wentUp; }
Vec2 Input::PointerPosition() { return now.position; }
float Input::WheelTurned() { return now.wheel; }
bool Input::BackWentDown() { return now.back; }
// Clears only the current frame's flag: whoever asks later in this frame gets false.
bool Input::TakeBack() { return std::exchange(now.back, false); }
bool Input::KeyWentDown(const std::string& key) { return now.keys.contains(key); }
std::string Input::TypedText() { return now.text; }

void Input::ReportPointer(Vec2 position, bool down) { reported.pointer.push_back({position, down}); }
void Input::ReportWheel(float notches) { reported.wheel += notches; }
void Input::ReportBack() { reported.back = true; }
void Input::ReportKey(const std::string& key) { reported.keys.insert(key); }
void Input::ReportText(const std::string& text) { reported.text += text; }
