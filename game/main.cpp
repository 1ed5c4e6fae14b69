/*
 * Starts the game: it seeds the random generators, opens the window, loads the first scene and
 * runs until the window is done, or prints the reason and returns 1.
 */
#include <cstdio>
#include <exception>
#include <random>

#include "engine/base/random.h"
#include "engine/device/links.h"
#include "engine/device/store.h"
#include "engine/device/window.h"
#include "engine/scene/assets.h"
#include "engine/scene/scene.h"

int main(int count, char** arguments) try {
  Assets::SetFolders(Assets::FoldersOfProgram());
  std::random_device chance;   // only tests and scripts want the same game twice
  GameRandom().Seed(chance());
  LooksRandom().Seed(chance());
  std::string why;
  if (!Window::Open({.title = "Quinberry"}, why)) {
    std::fprintf(stderr, "Quinberry can't open its window: %s\n", why.c_str());
    return 1;
  }
  // The first argument is by convention the program itself, so a link can only be the second one.
  if (count > 1) Links::SetAtLaunch(arguments[1]);   // how desktops open a link with its program
  Scene::Load(Store::IsReachable() ? 0 : 3);
  Window::Run();
  Window::Close();
  return 0;
} catch (const std::exception& e) {
  std::fprintf(stderr, "Quinberry can't start: %s\n", e.what());
  return 1;
}
