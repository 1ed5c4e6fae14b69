#pragma once

// The player's ears.
namespace AudioListener {

// While the pause is on every sound stands still, also those that begin meanwhile. The game reads it too: it is on while a
// provider's screen covers the game, and then the level's clock stands still.
bool IsPaused();
void SetPause(bool on);

}   // namespace AudioListener
