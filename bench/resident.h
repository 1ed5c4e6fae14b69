#pragma once

#include <cstdlib>
#include <fstream>
#include <string>

// Of this process. Without a graphics chip it includes what would lie there, and the software in its place.
inline double ResidentMegabytes() {
  std::ifstream status("/proc/self/status");
  for (std::string line; std::getline(status, line);)
    if (line.starts_with("VmRSS:")) return std::atof(line.c_str() + 6) / 1024;
  return 0;
}
