/*
 * Outgoing addresses are checked by their beginning, noted in a list and handed to SDL if its
 * video part runs. Incoming links go to the signal's listeners, or are kept as the launch link.
 */
#include "engine/device/links.h"

#include <SDL.h>

#include "engine/base/base.h"

namespace {
Static<std::vector<std::string>> opened;
Static<std::string> atLaunch;
Static<Signal<const std::string&>> came;
}   // namespace

void Links::Open(const std::string& address) {
  if (!address.starts_with("https://") && !address.starts_with("http://") && !address.starts_with("mailto:"))
    return Log::Error("This address is not opened: it is neither web nor mail");
  opened->push_back(address);
  if (SDL_WasInit(SDL_INIT_VIDEO) && SDL_OpenURL(address.c_str()) != 0)
    Log::Warning(std::string("The system can't open the address: ") + SDL_GetError());
}

std::vector<std::string> Links::TakeOpened() { return std::exchange(*opened, {}); }

const std::string& Links::AtLaunch() { return *atLaunch; }
void Links::SetAtLaunch(std::string link) { atLaunch = std::move(link); }
Signal<const std::string&>& Links::Came() { return *came; }
// Only one link is kept: a second one without a listener replaces the first.
void Links::Arrive(const std::string& link) { *came ? came->Raise(link) : SetAtLaunch(link); }
