#pragma once

// The way home from a level: first the screen changes, then the level ends. Both happen in the next frame.
void GoHome();
