/*
 * Keeps one shared record in memory, loaded from player data at first use, and writes it back as
 * JSON after an addition. Adding, saving and asking all reach it through I().
 */
#include "game/app/links/cache_opened_feature_by_deep_link.h"

#include "game/player/player_data_manager.h"

DESCRIBE(CacheOpenedFeatureByDeepLink, FIELDS(OpenedFeatures))

Shared<CacheOpenedFeatureByDeepLink> CacheOpenedFeatureByDeepLink::I() {
  // A stored record wins; a new, empty one is made only when none can be read.
  if (!*instance) instance = GetData();
  if (!*instance) instance = New<CacheOpenedFeatureByDeepLink>();
  return instance;
}

Shared<CacheOpenedFeatureByDeepLink> CacheOpenedFeatureByDeepLink::GetData() {
  const auto stored = New<CacheOpenedFeatureByDeepLink>();
  const bool isRecord = FromJson(PlayerDataManager::GetValue<std::string>(PlayerDataEnum::OpenedFeaturesByDeepLink), *stored);
  return isRecord && stored->OpenedFeatures ? stored : nullptr;
}

void CacheOpenedFeatureByDeepLink::AddFeature(const std::string& id) {
  // Keeps the ids unique and spares a write for a known one.
  if (DidOpenFeature(id)) return;
  I()->OpenedFeatures.Add(id);
  SaveData();
}
void CacheOpenedFeatureByDeepLink::SaveData() { PlayerDataManager::SetValue(PlayerDataEnum::OpenedFeaturesByDeepLink, ToJson(*I())); }
bool CacheOpenedFeatureByDeepLink::DidOpenFeature(const std::string& id) { return I()->OpenedFeatures.Contains(id); }
