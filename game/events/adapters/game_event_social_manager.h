#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"

namespace KVTGameEvent {

// How scheduled events reach other players. A player is a map with "displayName" and "country".
struct IGameEventSocialManager {
  using Users = std::vector<ValueMap>;

  virtual ~IGameEventSocialManager() = default;
  virtual ValueMap GetCurrentUser() = 0;
  virtual void GetAroundUsers(const std::string& LeaderboardID, int numberOfUser, Action<Users> callBack) = 0;
  virtual Shared<Sprite> GetFlagSprite(const std::string& countryCode) = 0;   // or none
};

struct GameEventLeaderboardData {
  std::string LeaderboardID, LeaderboardName;
};

// Answers with players made of code. All features draw theirs from it, so that a name met in one of them is known in the others.
class GESocial_Adapter : public Component, public IGameEventSocialManager {
  COMPONENT(GESocial_Adapter, Component)

 public:
  virtual Ref<IGameEventSocialManager> InitDelegate() { return this; }
  virtual std::vector<GameEventLeaderboardData> GetLeaderboardIDs();
  ValueMap GetCurrentUser() override;
  void GetAroundUsers(const std::string& LeaderboardID, int numberOfUser, Action<Users> callBack) override;
  Shared<Sprite> GetFlagSprite(const std::string& countryCode) override;

  static ValueMap GetFakeCurrentUser();          // "You", with the device's language as country
  static Users GetFakeUsers(int numberOfUser);   // each name once, so at most 4,945; nearly all names end in a blank

  // The lists themselves, for who makes players that last: the same number gives the same name.
  static const std::vector<std::string>& FakeNames();
  static const std::vector<std::string>& FakeCountries();
};

struct GECountry {
  std::string Code, Name;
  Shared<Sprite> Flag;
  RECORD(GECountry)
};

struct GESocial_CountriesConfig {
  List<GECountry> Countries;
  RECORD(GESocial_CountriesConfig)

  static Shared<GESocial_CountriesConfig> Instance();                    // needs the host of the events
  static Shared<Sprite> GetFlagSprite(const std::string& countryCode);   // an unknown country has the last one's
};

struct GameEventSocialManager {
  inline static Static<Ref<IGameEventSocialManager>> Delegate;
  static Ref<GESocial_Adapter> InitWithAdapter(Ref<GESocial_Adapter> adapter, Ref<Node> atTransform, bool isRunTime);

  static ValueMap GetCurrentUser();
  static void GetAroundUsers(const std::string& LeaderboardID, int numberOfUser, Action<IGameEventSocialManager::Users> callBack);
  static Shared<Sprite> GetFlagSprite(const std::string& countryCode);
};

}   // namespace KVTGameEvent
