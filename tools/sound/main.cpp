// Renders sounds and music written as text: a WAV file for each, levelled, measured and checked.
// README.md beside it says what the elements mean. Instruments come from a soundfont, the rest is synthesised here.

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <stdexcept>
#include <thread>
#include <tuple>

#include "sound.h"

struct Task {
  std::string name;
  xml_node node;
  int take;   // 0 is the plain one, the others climb
  fs::path path;
  fs::file_time_type changed;
  std::string report, refusal;
};

fs::path FileName(const fs::path& folder, const std::string& name, int take) {
  return folder / (name + (take ? "~" + std::to_string(take + 1) : "") + ".wav");
}

// What is not up to date, loops first: they take longest. Takes that a sound no longer has are removed, or they would still be played.
std::vector<Task> Plan(const fs::path& folder, const std::string& only, fs::file_time_type program) {
  std::vector<Task> tasks;
  for (const auto& [name, node] : Sounds()) {
    if (!Holder(node, "group") || (!only.empty() && name != only)) continue;   // without a group it only lends itself to others
    const fs::file_time_type changed = std::max(Changed(node), program);
    const int takes = static_cast<int>(Number(Holder(node, "takes"), "takes", 1));
    for (int take = 0; take < takes; take++) {
      const fs::path path = FileName(folder, name, take);
      if (!only.empty() || !fs::exists(path) || fs::last_write_time(path) < changed) tasks.push_back({name, node, take, path, changed, "", ""});
    }
    for (int take = takes; fs::remove(FileName(folder, name, take)); take++) continue;
  }
  if (!only.empty() && tasks.empty()) throw std::runtime_error("no sound is called '" + only + "'");
  std::stable_partition(tasks.begin(), tasks.end(), [](const Task& t) { return Holder(t.node, "loop"); });
  return tasks;
}

void Render(std::vector<Task>& tasks, size_t jobs) {
  std::atomic<size_t> next = 0;
  const auto work = [&] {
    for (size_t i; (i = next++) < tasks.size();) {
      Task& t = tasks[i];
      try {
        Orchestra orchestra;
        const Sound sound(t.node, t.take, orchestra);
        t.report = sound.Report(t.path.stem().string());
        sound.Check();
        sound.Save(t.path, t.changed);
      } catch (const std::exception& e) {
        t.refusal = e.what();
      }
    }
  };
  std::vector<std::jthread> threads;
  for (size_t i = 0; i < std::min(jobs, tasks.size()); i++) threads.emplace_back(work);
}

// The list holds a name a line: every sound that the game asks for. Returns how many of them are missing.
// A file alone proves nothing: it may be left from a sound that is gone.
int CountMissing(const std::string& list, const fs::path& folder) {
  std::ifstream in(list);
  if (!in) throw std::runtime_error(list + ": no such file");
  int line = 0, missing = 0;
  for (std::string name; std::getline(in, name);) {
    line++;
    const auto sound = Sounds().find(name);
    if (name.empty() || (sound != Sounds().end() && Holder(sound->second, "group") && fs::exists(FileName(folder, name, 0)))) continue;
    std::fprintf(stderr, "%s:%d: the sound '%s' was not rendered\n", list.c_str(), line, name.c_str());
    missing++;
  }
  if (line == 0) throw std::runtime_error(list + ": is empty");
  return missing;
}

int main(int argc, char** argv) try {
  std::string folder = ".", only, names;
  bool quiet = false;
  const char* limit = std::getenv("JOBS");   // what a build on a shared machine may take
  int jobs = limit ? std::atoi(limit) : static_cast<int>(std::thread::hardware_concurrency());
  for (int i = 1; i < argc; i++) {
    const std::string a = argv[i];
    const bool more = i + 1 < argc;
    if (a == "--quiet")
      quiet = true;
    else if (a == "-o" && more)
      folder = argv[++i];
    else if (a == "--only" && more)
      only = argv[++i];
    else if (a == "--names" && more)
      names = argv[++i];
    else if (a == "--jobs" && more)
      jobs = std::atoi(argv[++i]);
    else
      Load(a);
  }
  if (Sounds().empty()) throw std::runtime_error("usage: sound [-o FOLDER] [--only NAME] [--jobs N] [--names LIST] [--quiet] FILE.xml ...");
  fs::create_directories(folder);
  Orchestra::Quieten();

  std::error_code unknown;
  std::vector<Task> tasks = Plan(folder, only, fs::last_write_time(argv[0], unknown));
  Render(tasks, std::max(jobs, 1));

  std::sort(tasks.begin(), tasks.end(), [](const Task& a, const Task& b) { return std::tie(a.name, a.take) < std::tie(b.name, b.take); });
  int wrong = 0;
  for (const Task& t : tasks) {
    if (!quiet) std::fputs(t.report.c_str(), stdout);
    if (!t.refusal.empty()) std::fprintf(stderr, "%s\n", t.refusal.c_str()), wrong++;
  }
  if (!names.empty()) wrong += CountMissing(names, folder);
  return wrong > 0;
} catch (const std::exception& e) {
  std::fprintf(stderr, "%s\n", e.what());
  return 1;
}
