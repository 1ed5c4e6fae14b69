/*
 * Keeps how often the player bought the three bundles of a season, as one JSON text in the player
 * data, with the schedule and season number that the counts belong to. GetData parses a fresh copy
 * on each call, so a change to a copy lasts only once SaveData has written it. KeepOrReset decides
 * whether the stored record goes on, takes over a fetched schedule, gives way to a new record or
 * is deleted.
 */
#include "game/offers/team_offer/team_offer_user_data.h"

#include "game/player/player_data_manager.h"

DESCRIBE(TeamOfferBundleBuyCount, FIELDS(bundleName, buyCount))
DESCRIBE(TeamOfferUserData, FIELDS(config, bundleBronzeBuyCount, bundleSilverBuyCount, bundleGoldBuyCount, currentSeason))

static constexpr PlayerDataEnum kEntry = PlayerDataEnum::TeamOfferData;

Shared<TeamOfferUserData> TeamOfferUserData::GetData() {
  const Shared<TeamOfferUserData> data = New<TeamOfferUserData>();
  // A missing entry and a text that can't be parsed both give null, so KeepOrReset treats an
  // unreadable record like a first start.
  return PlayerDataManager::HasValue(kEntry) && FromJson(PlayerDataManager::GetValue<std::string>(kEntry), *data) ? data : nullptr;
}
void TeamOfferUserData::SaveData() const { PlayerDataManager::SetValue<std::string>(kEntry, ToJson(*this)); }
void TeamOfferUserData::ClearData() { PlayerDataManager::DeleteValue(kEntry); }

Shared<TeamOfferUserData> TeamOfferUserData::CreateNewTeamOfferUserData(Shared<TeamOfferEventConfig> config) {
  const Shared<TeamOfferUserData> data = New<TeamOfferUserData>();
  const auto& offers = TeamOfferConfigs::Instance()->ListTeamOfferData;
  // The bundles are told apart by position, so the list needs at least three offers, in the order
  // bronze, silver, gold.
  data->bundleBronzeBuyCount.bundleName = offers[0]->OfferName;
  data->bundleSilverBuyCount.bundleName = offers[1]->OfferName;
  data->bundleGoldBuyCount.bundleName = offers[2]->OfferName;
  // The season has to be read before the next line moves config away.
  data->currentSeason = config->GetSeason();
  data->config = std::move(config);
  data->SaveData();
  return data;
}

bool TeamOfferUserData::IsCurrent() const { return config && config->IsInSeason() && currentSeason == config->GetSeason(); }

Shared<TeamOfferUserData> TeamOfferUserData::KeepOrReset(const Shared<TeamOfferEventConfig>& fetched) {
  const Shared<TeamOfferUserData> stored = GetData();
  if (!stored) return fetched ? CreateNewTeamOfferUserData(fetched) : nullptr;
  if (!stored->config) return stored;
  // A schedule that was only switched on or off replaces the stored one but keeps the buy counts.
  // This comes before the season check, so it also applies when the stored season is over.
  if (fetched && *fetched == *stored->config && fetched->enable != stored->config->enable) {
    stored->config = fetched;
    stored->SaveData();
    return stored;
  }
  if (stored->IsCurrent()) return stored;
  if (fetched) return CreateNewTeamOfferUserData(fetched);
  ClearData();
  return nullptr;
}

void TeamOfferUserData::IncreaseBundleBuyCount(const std::string& bundleName) {
  for (TeamOfferBundleBuyCount* bundle : {&bundleBronzeBuyCount, &bundleSilverBuyCount, &bundleGoldBuyCount})
    if (bundle->bundleName == bundleName) bundle->buyCount++;
  SaveData();
}
int TeamOfferUserData::GetBundleBuyCount(const std::string& bundleName) const {
  for (const TeamOfferBundleBuyCount* bundle : {&bundleBronzeBuyCount, &bundleSilverBuyCount, &bundleGoldBuyCount})
    if (bundle->bundleName == bundleName) return bundle->buyCount;
  return 0;
}
