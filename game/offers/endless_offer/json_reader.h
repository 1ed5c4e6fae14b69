#pragma once

#include "game/offers/endless_offer/endless_offer_config.h"

namespace EndlessOfferPlugin {

// The offer as the game was shipped with it: what late purchases held.
class JsonReader {
 public:
  static Shared<::EndlessOfferEventConfig> EndlessOfferEventConfig();   // none when the file can't be read
};

}   // namespace EndlessOfferPlugin
