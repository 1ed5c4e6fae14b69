#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/core/singletons.h"
#include "game/offers/endless_offer/hooks/endless_offer_sync_io.h"

struct RewardItemInSlot;

// The pictures of the slots.
class EndlessResourceManager : public SceneSingleton<EndlessResourceManager> {
  COMPONENT(EndlessResourceManager, Component)

 public:
  Shared<Sprite> GetBackground(PackFormat format, int index) const;
  Shared<Sprite> GetChest(int rewards) const;                            // none below 4
  static Shared<Sprite> GetItemSprite(const RewardItemInSlot& reward);   // an event's own object looks as in the event's phase

 private:
  std::vector<Shared<Sprite>> slotBgSixForm, slotBgThreeForm, chests;   // chests: for 4, 5, 6, 7 and more rewards
};
