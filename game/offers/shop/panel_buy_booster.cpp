#include "game/offers/shop/panel_buy_booster.h"

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/offers/shop/shop_booster_data.h"

DESCRIBE(PanelBuyBooster, FIELDS(imageBoosterIcon, heap, textQuantity, textPrice, textLabelSale, buttonBuyBooster, labelSale))

void PanelBuyBooster::Init(const Shared<Sprite>& spriteIcon, BoosterType, const ShopBoosterData& shopBoosterData, int index, Action<> action) {
  const BoosterPriceData& tier = shopBoosterData.BoosterPriceData.at(static_cast<size_t>(index));
  imageBoosterIcon->SetOverrideSprite(spriteIcon);
  for (const auto& picture : heap) picture->SetOverrideSprite(spriteIcon);
  textQuantity->SetText("x" + ToText(tier.Quantity));
  textPrice->SetText(tier.Price);
  buttonBuyBooster->onClick.Set(action);
  textLabelSale->SetText(tier.SaleMessage);
  labelSale->SetActive(!tier.SaleMessage.empty());
}
