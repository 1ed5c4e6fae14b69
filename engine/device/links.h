#pragma once

#include <string>
#include <vector>

// Web and mail addresses that the system opens in its own programs.
namespace Links {

void Open(const std::string& address);   // only https, http and mailto; without a window it is only remembered
std::vector<std::string> TakeOpened();   // since the last call, for tests and tools

}   // namespace Links
