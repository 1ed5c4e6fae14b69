#pragma once

// What each theme's popups sound like.
struct ThemeSounds {
  enum class Of { Challenge, Notification, Offer };
  static void Play(Of popup);
  static void Stop(Of popup);
};
