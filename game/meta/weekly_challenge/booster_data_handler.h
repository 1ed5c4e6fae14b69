#pragma once

#include "game/core/singletons.h"
#include "game/meta/weekly_challenge/booster_data.h"

// Knows the reward kinds of the weekly challenge by their names, and how each is given.
class BoosterDataHandler : public SceneSingleton<BoosterDataHandler> {
  COMPONENT(BoosterDataHandler, Component)

 public:
  std::string GetRewardFromString(const std::string& abbreviation) const;   // its full name, or "none"
  WeeklyReward GetRewardFromAbbreviatedFormat(const std::string& abbreviation, int quantity) const;
  bool Exist(const std::string& abbreviation) const { return GetRewardFromString(abbreviation) != BoosterName::RewardTypeNone; }
  RewardQuantityType GetRewardQuantityType(const std::string& fullName) const;
  const BoosterData* GetBoosterData(const std::string& fullName) const;   // none when there is no such kind
  Shared<Sprite> GetRewardIcon(const std::string& fullName, IconType iconType) const;
  void ClaimReward(const WeeklyReward& reward) const;
  void GrantDoubleCollect(std::string fullName, int minutes);

 protected:
  void OnCreate() override;

 private:
  void AddKind(const BoosterName& name, RewardQuantityType counts, const GrantAction& action, const Shared<SORewardIcon>& icon);

  bool useHeart = false;   // the game has no hearts
  BoosterName coinName, heartName, heartMinuteName, doubleCollect;
  ActionIconBoosterData coinBooster, heartBooster, heartMinuteBooster;
  List<BoosterData> boosterData;
  std::map<std::string, int> _abbreviatedNameToBooster, _fullNameToBooster;   // places in boosterData
};
