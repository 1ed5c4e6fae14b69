/*
 * Fills a shop item's icon and quantity, and formats amounts as "x5" or as a time with a plus.
 */
#include "game/offers/shop/base_item.h"

#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Quinberry::Screen::Shop {

DESCRIBE(BaseItem, FIELDS(imageIcon, textQuantity))

void BaseItem::SetIcon(Shared<Sprite> sprite) {
  if (imageIcon) imageIcon->SetSprite(std::move(sprite));
}
// The flag is ignored here, so the quantity is written as a plain count.
void BaseItem::SetQuantity(int quantity, bool) {
  if (textQuantity) textQuantity->SetText(GetAmount(quantity, false));
}

std::string BaseItem::GetAmount(int quantity, bool isTime) { return isTime ? "+" + GetFormatTime(quantity) : Format("x{0}", quantity); }

std::string BaseItem::GetFormatTime(int minutes) {
  if (minutes <= 0) return "";
  // Whole days are written in hours: 2880 minutes give "48h".
  if (minutes % 1440 == 0) return Format("{0}h", minutes / 60);
  std::string text;
  // Parts that are zero are left out, so 1500 minutes give "1d1h" and 90 give "1h30m".
  for (const auto& [value, unit] : {std::pair(minutes / 1440, "d"), std::pair(minutes / 60 % 24, "h"), std::pair(minutes % 60, "m")})
    if (value >= 1) text += Format("{0}{1}", value, unit);
  return text;
}

}   // namespace Quinberry::Screen::Shop
