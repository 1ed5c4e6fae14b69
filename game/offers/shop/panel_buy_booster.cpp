/*
 * Fills one row of the booster shop from the price tier at its index and leaves the click to the
 * caller's action.
 */
#include "game/offers/shop/panel_buy_booster.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/offers/shop/shop_booster_data.h"

DESCRIBE(PanelBuyBooster, FIELDS(imageBoosterIcon, heap, textQuantity, textPrice, textLabelSale, buttonBuyBooster, labelSale))

void PanelBuyBooster::Init(const Shared<Sprite>& spriteIcon, BoosterType, const ShopBoosterData& shopBoosterData, int index, Action<> action) {
  // The index counts from 0. Past the end at() throws, and a negative index becomes a huge size_t
  // and throws as well.
  const BoosterPriceData& tier = shopBoosterData.BoosterPriceData.at(static_cast<size_t>(index));
  imageBoosterIcon->SetOverrideSprite(spriteIcon);
  for (const auto& picture : heap) picture->SetOverrideSprite(spriteIcon);
  textQuantity->SetText("x" + ToText(tier.Quantity));
  textPrice->SetText(tier.Price);
  buttonBuyBooster->onClick.Set(action);
  textLabelSale->SetText(tier.SaleMessage);
  labelSale->SetActive(!tier.SaleMessage.empty());
}
