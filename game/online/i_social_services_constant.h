#pragma once

#include "engine/base/base.h"
#include "engine/scene/component.h"

// How accounts, teams and leaderboards read and change the game's data.
struct ISocialServicesConstant {
  virtual ~ISocialServicesConstant() = default;
  virtual int UserLevel() = 0;   // as players count
  virtual int UserGold() = 0;
  virtual void SetUserGold(int amount) = 0;
  virtual int MaxDonate() = 0;   // that a request for help collects
  virtual int LeaderboardScore(const std::string& leaderboardID) = 0;
  virtual void TrackEvent(const std::string& eventName, const ValueMap& parameters) = 0;
  virtual void DeleteDeviceData() = 0;
  virtual void DeleteDeviceDataForAccountDeletion() = 0;
  virtual void PullPlayerDataFromServer(const ValueMap& gameData) = 0;
  virtual ValueMap PlayerDataToPushToServer() = 0;   // none unless a provider is linked
  virtual void SyncDataWithServerData(const ValueMap& gameData) = 0;
  virtual bool CanClaimMail(const Value& mail) = 0;
};

struct ISocialServicesData {
  inline static Static<Ref<ISocialServicesConstant>> Delegate;   // the settings screen
};
