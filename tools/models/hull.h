#pragma once

#include <glm/glm.hpp>
#include <vector>

namespace clay {

// A convex body with at most so many corners that fits the points closely: what sticks out of it and what it adds is about the same.
std::vector<glm::vec3> Hull(std::vector<glm::vec3> points, size_t corners);

}   // namespace clay
