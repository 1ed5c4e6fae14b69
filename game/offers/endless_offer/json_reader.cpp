/*
 * Reads the shipped table into a new config at each call, and gives none when reading or parsing
 * fails.
 */
#include "game/offers/endless_offer/json_reader.h"

#include "engine/scene/assets.h"

Shared<EndlessOfferEventConfig> EndlessOfferPlugin::JsonReader::EndlessOfferEventConfig() {
  const auto text = Assets::ReadFile("tables/endless_offer", {".json"});
  const auto config = New<::EndlessOfferEventConfig>();
  return text && FromJson(*text, *config) ? config : nullptr;
}
