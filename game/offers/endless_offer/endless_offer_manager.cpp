#include "game/offers/endless_offer/endless_offer_manager.h"

#include "game/offers/endless_offer/endless_pack_slot.h"

DESCRIBE(EndlessOfferManager)
DESCRIBE(EndlessPackSlot)
