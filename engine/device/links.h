#pragma once

#include <string>
#include <vector>

#include "engine/base/signal.h"

// Web and mail addresses that the system opens in its own programs, and links that open the game.
namespace Links {

void Open(const std::string& address);   // only https, http and mailto; without a window it is only remembered
std::vector<std::string> TakeOpened();   // since the last call, for tests and tools

const std::string& AtLaunch();        // the link that started the game, or came before anybody listened; or empty
Signal<const std::string&>& Came();   // one came while it runs

// ---- for whoever drives the game
void SetAtLaunch(std::string link);
void Arrive(const std::string& link);

}   // namespace Links
