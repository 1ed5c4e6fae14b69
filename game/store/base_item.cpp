/*
 * Fills in a shop line's picture and amount, and writes amounts as counts or as times.
 */
#include "game/store/base_item.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/rewards_display/floating_reward.h"

namespace Quinberry::Screen::Shop {

DESCRIBE(BaseItem, FIELDS(imageIcon, textQuantity))

void BaseItem::SetIcon(Shared<Sprite> sprite) {
  if (imageIcon) imageIcon->SetSprite(std::move(sprite));
}
// Ignores the time flag: 60 gives "x60" here.
void BaseItem::SetQuantity(int quantity, bool) {
  if (textQuantity) textQuantity->SetText(GetAmount(quantity, false));
}

std::string BaseItem::GetAmount(int quantity, bool isTime) { return isTime ? "+" + GetFormatTime(quantity) : Format("x{0}", quantity); }

std::string BaseItem::GetFormatTime(int minutes) {
  // 2880 minutes are two whole days and give "48h"; 1500 goes to FloatingReward.
  return minutes > 0 && minutes % 1440 == 0 ? Format("{0}h", minutes / 60) : FloatingReward::GetFormatTime(minutes);
}

}   // namespace Quinberry::Screen::Shop
