#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <stdexcept>
#include <string>
#include <vector>

// Models as people write them: coloured parts, each made of solids that melt into each other like clay.
// x right, y up, z towards the viewer; a model fills a ball of radius 1.
namespace clay {

using glm::mat3, glm::vec2, glm::vec3;

enum class Form { Ball, Box, Rod, Cone, Disc, Ring, Plate, Lathe };

struct Solid {
  Form form;
  vec3 at{0}, size{0.5f};
  mat3 turn{1};
  float round = 0, blend = 0.05f, open = 0;   // open: degrees missing from a ring
  bool cut = false;
  std::vector<vec2> outline;   // of a plate or lathe
  float reach = 0;             // no clay of it is further from `at`
};

struct Paint {
  uint8_t r, g, b;
  float gloss;
};

struct Part {
  int paint = 0;   // place in Model::paints
  std::vector<Solid> solids;
};

struct Model {
  std::string name, like, category, colours;
  std::string place;       // "fruit.xml:12", for messages
  int picture = 256;       // pixels of its icon; more for what screens show large
  glm::vec3 iconTurn{0};   // degrees by which it is turned for its icon
  bool isFine = false;     // has the triangles to be seen large, but too many for a heap
  std::vector<Part> parts;
  std::vector<Paint> paints;   // variants of a model list them in the same order
};

// Everything wrong with the recipes, one line each: "fruit.xml:12: no solid is called 'bal' (did you mean 'ball'?)".
class RecipeError : public std::runtime_error {
  using std::runtime_error::runtime_error;
};

std::vector<Model> ReadRecipes(const std::vector<std::string>& files);

}   // namespace clay
