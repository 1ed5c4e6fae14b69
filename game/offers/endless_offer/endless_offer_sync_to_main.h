#pragma once

// The endless row of packs, as the rest of the game sees it. There is none yet.
class EndlessOfferSyncToMain {
 public:
  static void InitEndlessOffer() {}
  static bool AbleToShowAutoPopup() { return false; }   // opens it if it is due
};
