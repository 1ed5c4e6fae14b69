/*
 * Lets the game run without a person at the screen. The command line is read into Options, a
 * repeatable world is prepared with a fixed clock, time zone and seeds, and then a script goes
 * line by line to Steps::Run, or the window's own loop takes over when there is no script. A
 * failing step is caught in Play, which names the script, line number and cause and stops there.
 * Other failures travel as exceptions to main, which tidies up and answers with the exit code.
 */
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "engine/base/random.h"
#include "engine/device/files.h"
#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/device/window.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "engine/time/time.h"
#include "services/service.h"
#include "tools/drive/player.h"
#include "tools/drive/steps.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kUsage =
    "drive [--data DIR] [--window] [--seed N] [--open NAME] FILE   plays by a script; - reads standard input\n"
    "drive --open NAME                                            shows one template alone, in a window\n"
    "drive --cheats                                               plays by hand, with a button for the testers' panel\n\n"
    "Without --data each run begins as a new player. Time is simulated. A script has a step a line, arguments with blanks in double\n"
    "quotes, and # before a comment:\n";

struct Options {
  std::string data, open, file;
  uint64_t seed = 1;
  bool window = false, help = false, cheats = false;
};

Options Read(int argc, char** argv) {
  Options options;
  for (int i = 1; i < argc; i++) {
    const std::string word = argv[i];
    // Moves i on, so that the value is not read as an option in the next round. As the last word,
    // --data has nothing after it and fails here.
    const auto next = [&]() -> std::string {
      if (++i == argc) throw Steps::Failure(word + " needs a value");
      return argv[i];
    };
    // A single - does not start with --, so it falls through to the last branch and becomes the
    // file.
    if (word == "--data")
      options.data = next();
    else if (word == "--open")
      options.open = next();
    else if (word == "--cheats")
      options.cheats = true;
    else if (word == "--window")
      options.window = true;
    else if (word == "--help" || word == "-h")
      options.help = true;
    else if (word == "--seed") {
      const auto seed = ParseLong(next());
      if (!seed) throw Steps::Failure("--seed takes a number");
      options.seed = static_cast<uint64_t>(*seed);
    } else if (word.starts_with("--"))
      throw Steps::Failure("there is no option " + word);
    else if (!options.file.empty())
      throw Steps::Failure("one script at a time: " + options.file + " or " + word);
    else
      options.file = word;
  }
  return options;
}

void Prepare(const Options& options) {
  Log::SetPrinting(false);
  SetTimeZone("UTC0");
  // With the zone at UTC, local and universal time agree, and a script meets the same dates on
  // each machine.
  Time::Simulate(DateTime(2026, 10, 20, 10, 0, 0, DateKind::Universal));
  GameRandom().Seed(options.seed);
  LooksRandom().Seed(options.seed);
  Services::SetScript("Consent.UpdateInformation", {.values = {{"status", "Obtained"}}});   // scripts play for somebody who answered long ago
  if (!options.open.empty()) Steps::Open(options.open);
  if (options.cheats) Steps::OfferCheats();
  if (!options.window) return;
  std::string why;
  if (!Window::Open({.title = "Quinberry"}, why)) throw Steps::Failure("no window: " + why);
  Player::SetFrame([] {
    if (!Window::TakeEvents()) throw Steps::Failure("the window was closed");
    Frame::Run(Player::kFrame, true);
  });
}

bool Play(std::istream& script, const std::string& name) {
  std::string line;
  for (int number = 1; std::getline(script, line); number++) {
    try {
      Steps::Run(line);
      Steps::CollectLog();
    } catch (const std::exception& e) {
      Steps::CollectLog();
      // What the steps printed goes out before the error, or the two could appear in the wrong
      // order where both streams share a terminal.
      std::fflush(stdout);
      std::fprintf(stderr, "%s:%d: %s\n  %s\n", name.c_str(), number, line.c_str(), e.what());
      return false;
    }
  }
  return true;
}

bool PlayAll(const Options& options) {
  Prepare(options);
  Steps::Start();
  Player::Frames(2);
  Steps::CollectLog();
  if (options.file.empty()) return Window::Run(), true;
  if (options.file == "-") return Play(std::cin, "standard input");
  std::ifstream file(options.file);
  if (!file) throw Steps::Failure(options.file + " can't be read");
  return Play(file, options.file);
}

}   // namespace

int main(int argc, char** argv) {
  // The process number keeps runs that go on side by side out of each other's data.
  const std::string ownData = (fs::temp_directory_path() / ("quinberry-drive-" + std::to_string(getpid()))).string();
  bool worked = false;
  try {
    Options options = Read(argc, argv);
    if (options.help || (options.file.empty() && options.open.empty() && !options.cheats)) {
      std::printf("%s%s", kUsage, Steps::Help().c_str());
      return options.help ? 0 : 2;
    }
    // Without a script somebody has to play by hand, and that takes a window.
    options.window |= options.file.empty();
    Assets::SetFolders(Assets::FoldersOfProgram());
    Files::SetFolder(options.data.empty() ? ownData : options.data);
    worked = PlayAll(options);
    // Quitting comes before the last look at the log, so that what is logged on the way out is
    // still collected.
    Frame::Quit();
    Steps::CollectLog();
  } catch (const std::exception& e) {
    std::fprintf(stderr, "%s\n", e.what());
  }
  Window::Close();
  Store::Close();
  std::error_code error;
  // Only the run's own folder goes; one given with --data stays. The error code keeps a failed
  // removal from throwing.
  fs::remove_all(ownData, error);
  return worked ? 0 : 1;
}
