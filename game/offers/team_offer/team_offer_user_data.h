#pragma once

#include "game/offers/team_offer/team_offer_configs.h"

struct TeamOfferBundleBuyCount {
  std::string bundleName;
  int buyCount = 0;
  RECORD(TeamOfferBundleBuyCount)
};

// How often the player bought each bundle in a season, and the schedule that the season belongs to.
struct TeamOfferUserData {
  Shared<TeamOfferEventConfig> config;
  TeamOfferBundleBuyCount bundleBronzeBuyCount, bundleSilverBuyCount, bundleGoldBuyCount;
  int currentSeason = 0;
  RECORD(TeamOfferUserData)

  static Shared<TeamOfferUserData> GetData();   // as stored, or none
  static Shared<TeamOfferUserData> CreateNewTeamOfferUserData(Shared<TeamOfferEventConfig> config);
  // The stored one while its season lasts, else one of the schedule that came from afar, if any did.
  static Shared<TeamOfferUserData> KeepOrReset(const Shared<TeamOfferEventConfig>& fetched);

  void SaveData() const;
  static void ClearData();
  void IncreaseBundleBuyCount(const std::string& bundleName);
  int GetBundleBuyCount(const std::string& bundleName) const;
  bool IsCurrent() const;   // its season runs now
};
