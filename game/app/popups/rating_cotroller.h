#pragma once

// Sends the player to the game's page in the store, and remembers that.
class RatingCotroller {
 public:
  static bool isRated();
  static void RedirectRate();
  static void Rate();
};
