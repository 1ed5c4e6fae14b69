/*
 * Turns the command line into options, reads the recipes from the given files, and then bakes them
 * into a folder, draws them as one PNG, or does both in that order. An exception on the way, also
 * one that InParallel gathers from its threads, ends in the handler of main, which prints it and
 * returns 1. A call that names no files or no target prints the help and returns 2.
 */
#include <charconv>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <thread>

#include "tools/models/bake.h"
#include "tools/models/jobs.h"
#include "tools/models/output.h"
#include "tools/models/picture.h"
#include "tools/models/skin.h"

namespace {

constexpr const char* kHelp =
    "models [-o FOLDER] [--jobs N] FILE.xml ...             bake everything the game loads: models.bin, models.txt, icons\n"
    "models --sheet OUT.png [--around] [--size N] FILE.xml ...   draw what was baked, with --around from eight sides\n"
    "models --sheet OUT.png --model NAME FILE.xml ...       one model as a picture without background\n";

int DefaultJobs() {   // JOBS limits the compilers of a build, too
  const char* jobs = std::getenv("JOBS");
  // atoi gives 0 for text that is no number, and hardware_concurrency may give 0 when it cannot
  // tell, so the result is raised to at least one thread.
  return std::max(1, jobs ? std::atoi(jobs) : static_cast<int>(std::thread::hardware_concurrency()));
}

struct Options {
  std::string folder, sheet, model;
  std::vector<std::string> files;
  int jobs = DefaultJobs(), size = 0;
  bool around = false;
};

int Count(const std::string& option, const std::string& text) {
  int n = 0;
  // from_chars stops at the first character that does not fit: '12x' parses as 12 and is refused
  // only because end is not the end of the text.
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), n);
  if (error != std::errc() || end != text.data() + text.size() || n < 1 || n > 4096)
    throw std::runtime_error(option + " takes a number from 1 to 4096");
  return n;
}

Options Read(const std::vector<std::string>& arguments) {
  Options o;
  for (size_t i = 0; i < arguments.size(); i++) {
    const std::string& a = arguments[i];
    // Moves the loop's own i on, so that the value is not read again as an option. a still refers
    // to the option itself, which the message names.
    const auto next = [&] {
      if (++i == arguments.size()) throw std::runtime_error(a + " needs a value");
      return arguments[i];
    };
    if (a == "-o")
      o.folder = next();
    else if (a == "--sheet")
      o.sheet = next();
    else if (a == "--model")
      o.model = next();
    else if (a == "--jobs")
      o.jobs = Count(a, next());
    else if (a == "--size")
      o.size = Count(a, next());
    else if (a == "--around")
      o.around = true;
    else if (a.starts_with("-"))
      throw std::runtime_error("there is no option " + a);
    else
      o.files.push_back(a);
  }
  return o;
}

void DrawSheet(const Options& o, std::vector<clay::Model> models) {
  using namespace clay;
  if (!o.model.empty()) std::erase_if(models, [&](const Model& m) { return m.name != o.model; });
  if (models.empty()) throw std::runtime_error(o.model.empty() ? "there is no model in these files" : "no model is called '" + o.model + "'");
  std::vector<vec3> turns = {vec3(0)};
  if (o.around) turns = {{0, 0, 0}, {60, 0, 0}, {0, 90, 0}, {0, 180, 0}, {0, -90, 0}, {-90, 0, 0}, {0, 0, 90}, {150, 40, 0}};
  const bool alone = !o.model.empty() && !o.around;
  const int size = o.size ? o.size : alone ? 256 : 170;

  // Has its full size before the threads start, so each job fills only its own slots and needs no
  // lock. With eight turns, view 3 of model 2 goes to slot 19.
  std::vector<Labelled> pictures(models.size() * turns.size());
  InParallel(o.jobs, models.size(), [&](size_t i) {
    const BakedShape baked = Bake(models[i], OuterSkin(models[i]));
    const Mesh mesh = MeshOf(baked.View(0));
    // In a sheet a picture takes nine tenths of its square, 153 of 170 pixels, which leaves a
    // margin.
    for (size_t t = 0; t < turns.size(); t++)
      pictures[i * turns.size() + t] = {models[i].name, DrawModel(mesh, models[i].paints, alone ? size : size * 9 / 10, turns[t])};
  });
  SavePng(alone ? pictures[0].picture : ContactSheet(pictures, size), o.sheet);
}

}   // namespace

int main(int argc, char** argv) try {
  const Options o = Read({argv + 1, argv + argc});
  if (o.files.empty() || (o.folder.empty() && o.sheet.empty())) return std::fputs(kHelp, stderr), 2;
  const auto start = std::chrono::steady_clock::now();
  const auto models = clay::ReadRecipes(o.files);
  if (!o.folder.empty()) {
    const clay::Baked b = clay::BakeInto(o.folder, models, o.jobs);
    std::printf("%zu models of %zu shapes, %zu triangles each, %zu in the shadow; baked %zu shapes and %zu icons in %.1f s\n", b.models, b.shapes,
                b.triangles, b.shadowTriangles, b.freshShapes, b.freshIcons,
                std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
  }
  if (!o.sheet.empty()) DrawSheet(o, models);
  return 0;
} catch (const std::exception& e) {
  return std::fprintf(stderr, "%s\n", e.what()), 1;
}
