#pragma once

#include "services/purchasing/purchased_product.h"

ENUM(Payment, Now, Later, Never)

// Shows the sheet on which the player pays. It belongs to the shop, not to the game.
void AskForPayment(const PurchasedProduct& product, std::function<void(Payment)> answer);
