/*
 * Gives scheduled events their other players, the current user and country flags. Calls come in
 * through the static functions of GameEventSocialManager and go on to Delegate, which
 * InitWithAdapter sets. Until then, users are made up here from the same lists that
 * GESocial_Adapter uses, and there are no flags. Flags come from a settings asset that is loaded
 * at the first request and then shared by all callers.
 */
#include "game/events/adapters/game_event_social_manager.h"

#include "engine/base/random.h"
#include "engine/device/device.h"
#include "engine/scene/assets.h"
#include "game/events/adapters/take_adapter.h"
#include "game/events/game_event_manager.h"

namespace KVTGameEvent {

DESCRIBE(GESocial_Adapter)
DESCRIBE(GECountry, FIELDS(Code, Name, Flag))
DESCRIBE(GESocial_CountriesConfig, FIELDS(Countries))

// ---------------------------------------------------------------- players made of code

extern const char* const kFakeNames;   // made by tools/names/make
// Split at single blanks, so each line but the last must end in one: without it, "CL" and "CN"
// would become one code, "CLCN". The order counts too, because callers may keep an index into this
// list.
static constexpr const char* kFakeCountries =
    "AF AL DZ AO AI AG AR AM AU AT AZ BS BH BD BB BY BE BZ BJ BM BT BO BA BW BR VG BN BG BF KH CM CA CV KY TD CL "
    "CN CO CG CR HR CZ DK DM DO CD EC EG SV EE SZ FJ FI FR GA GM GE DE GH GR GD GU GT GW GY HT HN HK HU IS IN ID "
    "IQ IE IL IT JM JP JO KZ KE KR XK KW KG LA LV LB LR LY LT LU MO MG MW MY MV ML MT MR MU MX FM MD MC MN ME MS "
    "MA MZ MM NA NR NP NL NZ NI NE NG MK NO OM PK PW PA PG PY PE PH PL PT QA RO RU RW ST SA SN RS SC SL SG SK SI "
    "SB ZA ES LK KN LC VC SR SE CH TW TJ TZ TH TL TO TT TN TR TM TC TV UG UA AE GB US UY UZ VU VE VN YE ZM ZW OTH";

const std::vector<std::string>& GESocial_Adapter::FakeNames() {
  // Built once, at the first call, and then handed out by reference. Who wants to change the list
  // has to copy it first, as GetFakeUsers does.
  static const std::vector<std::string> names = [] {
    std::vector<std::string> all = Split(kFakeNames, ",");
    // The last name gets no blank: "Ann,Bob,Cy" gives "Ann ", "Bob " and "Cy". Writing the bound
    // as i + 1 < size also keeps an empty list from wrapping below zero.
    for (size_t i = 0; i + 1 < all.size(); i++) all[i] += ' ';   // stored boards and chats know them with it
    return all;
  }();
  return names;
}
const std::vector<std::string>& GESocial_Adapter::FakeCountries() {
  static const std::vector<std::string> countries = Split(kFakeCountries, " ");
  return countries;
}

ValueMap GESocial_Adapter::GetFakeCurrentUser() { return {{"displayName", "You"}, {"country", Device::Facts().language}}; }

// Draws names without putting them back: each one taken is erased from a private copy of the list.
// Countries are drawn on their own from the full list, so they can repeat.
IGameEventSocialManager::Users GESocial_Adapter::GetFakeUsers(int numberOfUser) {
  std::vector<std::string> pool = FakeNames();
  const std::vector<std::string>& countries = FakeCountries();
  const std::string logged = "GetAroundUserName allUserNames: " + ToText(pool.size());
  Log::Info(logged);
  Users users;
  // Asking for more than the pool holds gives the whole pool in random order: 5 out of 3 names
  // gives 3 users. Zero or a negative number gives an empty list.
  for (int left = std::min(numberOfUser, static_cast<int>(pool.size())); left > 0; left--) {
    const auto name = pool.begin() + GameRandom().Range(0, static_cast<int>(pool.size()));
    const std::string& country = countries[static_cast<size_t>(GameRandom().Range(0, static_cast<int>(countries.size())))];
    users.push_back({{"displayName", *name}, {"country", country}});
    // Must come after push_back, which copies the name: erasing makes the iterator invalid.
    pool.erase(name);
  }
  Log::Info(logged);
  return users;
}

// ---------------------------------------------------------------- the adapter

std::vector<GameEventLeaderboardData> GESocial_Adapter::GetLeaderboardIDs() { return {{"Nope", "Nope from GESocial_Adapter"}}; }

ValueMap GESocial_Adapter::GetCurrentUser() {
  Log::Info("IGameEventSocialManager call GetCurrentUser from GESocial_Adapter");
  return GetFakeCurrentUser();
}
// The leaderboard makes no difference here. The callback runs before this returns, so callers must
// have their state ready beforehand.
void GESocial_Adapter::GetAroundUsers(const std::string&, int numberOfUser, Action<Users> callBack) {
  Log::Info("IGameEventSocialManager call GetAroundUsers from GESocial_Adapter");
  callBack(GetFakeUsers(numberOfUser));
}
Shared<Sprite> GESocial_Adapter::GetFlagSprite(const std::string& countryCode) {
  Log::Info("IGameEventSocialManager call GetFlagSprite from GESocial_Adapter");
  return GESocial_CountriesConfig::GetFlagSprite(countryCode);
}

Shared<GESocial_CountriesConfig> GESocial_CountriesConfig::Instance() {
  static Static<Shared<GESocial_CountriesConfig>> config;
  // A load that fails is not remembered, so the next call tries again and logs the error again.
  // Once loaded, the host is no longer needed.
  if (!config)
    config = Assets::Load<GESocial_CountriesConfig>(
        FolderPathExtensions::GetConfigFilePath(*GameEventManager::I()->GameEventElement(), "GESocial_CountriesConfig"));
  if (!config) Log::Error("GESocial_CountriesConfig File not found! Please create it in the settings folder of the events.");
  return config;
}
Shared<Sprite> GESocial_CountriesConfig::GetFlagSprite(const std::string& countryCode) {
  const auto config = Instance();
  // The check for an empty list also guards Last() below.
  if (!config || config->Countries.Empty()) return nullptr;
  // Codes must match exactly, including case, and the first match wins. With US, FR and OTH in the
  // list, "FR" gives the second flag and "fr" that of OTH.
  for (const GECountry& country : config->Countries)
    if (country.Code == countryCode) return country.Flag;
  return config->Countries.Last().Flag;
}

// ---------------------------------------------------------------- what events ask

Ref<GESocial_Adapter> GameEventSocialManager::InitWithAdapter(Ref<GESocial_Adapter> adapter, Ref<Node> atTransform, bool isRunTime) {
  // The order is the preference, with the plain adapter and its made-up players last. A name that
  // the program has no class for is passed over. At run time nothing is searched: without an
  // adapter from the scene, Delegate stays as it was.
  return TakeAdapter(adapter, atTransform, isRunTime,
                     {"KVTGameEvent.GESocial_SocialServiceAdapter", "KVTGameEvent.GESocial_ZandorLibsAdapter", "KVTGameEvent.GESocial_Adapter"},
                     [](Ref<IGameEventSocialManager> delegate) { Delegate = delegate; });
}

ValueMap GameEventSocialManager::GetCurrentUser() { return Delegate ? (*Delegate)->GetCurrentUser() : GESocial_Adapter::GetFakeCurrentUser(); }
void GameEventSocialManager::GetAroundUsers(const std::string& LeaderboardID, int numberOfUser, Action<IGameEventSocialManager::Users> callBack) {
  if (Delegate)
    (*Delegate)->GetAroundUsers(LeaderboardID, numberOfUser, callBack);
  else
    callBack(GESocial_Adapter::GetFakeUsers(numberOfUser));
}
// Unlike users, flags have no substitute without a delegate, so callers must cope with null.
Shared<Sprite> GameEventSocialManager::GetFlagSprite(const std::string& countryCode) {
  return Delegate ? (*Delegate)->GetFlagSprite(countryCode) : nullptr;
}

}   // namespace KVTGameEvent
