/*
 * Gives each test a game of its own: SetUp makes an empty folder and fixes time, screen and
 * services, and TearDown ends the game and judges its log. Collect moves entries from the engine's
 * Log into the rig's list, where ExpectLogged strikes out what a test foresaw. An error that is
 * still listed at the end fails the test.
 */
#include "tests/rig/rig.h"

#include <filesystem>
#include <fstream>

#include "engine/device/files.h"
#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/device/window.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "services/backend/backend.h"

namespace fs = std::filesystem;

void Rig::SetUp() {
  // The process number keeps apart test programs that run at the same time.
  folder = (fs::temp_directory_path() / ("quinberry-test-" + std::to_string(getpid()))).string();
  fs::remove_all(folder);
  fs::create_directories(folder + "/assets");
  std::vector<std::string> assets = Assets::FoldersOfProgram();
  assets.insert(assets.begin(), folder + "/assets");
  Assets::SetFolders(assets);
  Store::Close();
  Files::SetFolder(folder + "/data");
  SetTimeZone("UTC0");
  Time::Simulate(DateTime(2026, 10, 20, 10, 0, 0, DateKind::Universal));
  Screen::Set(1080, 1920);
  Screen::SetInsets(0, 0, 0, 0);
  Log::SetPrinting(false);
  Frame::Restart();
  Services::Forget();
  Services::SetAttended(false);
  Backend::SetHasJobs(false);
  // Drops what the set-up itself has logged.
  Log::Take();
}

void Rig::TearDown() {
  for (const std::string& name : Services::UnusedScripts()) ADD_FAILURE() << "no service was asked for " << name;
  Frame::Restart();
  Window::Close();   // a drawn test left it
  Store::Close();
  // Comes after the restart, so that errors from taking the scene down count too.
  Collect();
  for (const LogEntry& entry : log) {
    if (entry.level == LogLevel::Error) ADD_FAILURE() << "unexpected in the log: " << entry.text;
  }
  Assets::SetFolders(Assets::FoldersOfProgram());
  fs::remove_all(folder);
}

void Rig::Run(double seconds) {
  // Without the small deduction, 0.5 s could come out a hair above 30 frames and be rounded up to
  // 31.
  for (int frames = static_cast<int>(std::ceil(seconds / kFrame - 1e-6)); frames > 0; frames--) Frame::Run(kFrame);
}

void Rig::Frames(int count) {
  while (count-- > 0) Frame::Run(kFrame);
}

void Rig::Restart() {
  Frame::Restart();
  Store::Close();
}

void Rig::WriteAsset(const std::string& path, const std::string& text) {
  const fs::path file = fs::path(folder) / "assets" / path;
  fs::create_directories(file.parent_path());
  std::ofstream(file) << text;
  // Otherwise a second text under the same path might not be read.
  Assets::Forget();
}

void Rig::Collect() {
  for (LogEntry& entry : Log::Take()) log.push_back(std::move(entry));
}

std::vector<std::string> Rig::Logged() {
  Collect();
  std::vector<std::string> texts;
  for (LogEntry& entry : log) texts.push_back(std::move(entry.text));
  // Errors handed out here no longer fail the test in TearDown.
  log.clear();
  return texts;
}

void Rig::ExpectLogged(std::string_view part) {
  Collect();
  const auto found = std::find_if(log.begin(), log.end(), [&](const LogEntry& e) { return Contains(e.text, part); });
  // Strikes out one entry, so an error logged twice has to be expected twice.
  if (found != log.end()) return void(log.erase(found));
  std::string all;
  for (const LogEntry& entry : log) all += "\n  " + entry.text;
  ADD_FAILURE() << "not in the log: " << part << "\nbut:" << all;
}
