#pragma once

#include <string>
#include <vector>

// What the game asks of the device's own interface. Without a window it is only remembered, for tests and tools.
namespace System {

void CopyToClipboard(const std::string& text);
void MoveToBackground();   // the home screen's answer to the back key

std::vector<std::string> TakeCalls();   // since the last time: "CopyToClipboard 1234"

}   // namespace System
