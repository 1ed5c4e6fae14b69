#include "game/offers/shop/state_shop.h"

DESCRIBE(StateShop)
