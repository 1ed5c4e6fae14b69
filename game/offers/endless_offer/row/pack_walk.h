#pragma once

#include "game/offers/endless_offer/endless_offer_config.h"

// The way over all slots of a season, which never ends: the fixed packs once, then those of the loop for ever.
class PackWalk {
 public:
  PackWalk(Shared<EndlessOfferEventConfig> config, int backgrounds) : config(std::move(config)), backgrounds(backgrounds) {}

  PackStatusInfoDto First() const;
  PackStatusInfoDto Next(PackStatusInfoDto at) const;
  bool Fits(const PackStatusInfoDto& at) const;   // what was stored may belong to another configuration

 private:
  int PackAt(int order) const;   // the pack's id
  const EndlessPackDto& Pack(int id) const { return config->endlessList[id]; }
  int FirstSlotOf(int id) const { return Pack(id).HasBuySlot() ? 0 : 1; }

  Shared<EndlessOfferEventConfig> config;
  int backgrounds;   // after so many their counter begins anew
};
