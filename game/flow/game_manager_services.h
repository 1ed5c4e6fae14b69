#pragma once

// Ties advertising, purchases and subscriptions to the game. The game root does it once, as the first of all.
class GameManagerServices {
 public:
  static void Connect();
  static void OnFirstFrame();   // what was left over when the app ended, and older sign-ins

 private:
  static void InitVormelSDK();
  static void InitAdsListener();
  static void InitPostBidSDK();
};
