#include "game/offers/shop/shop_items.h"

#include "engine/ui/text.h"
#include "game/store/restore_panel.h"

namespace Quinberry::Screen::Shop {

DESCRIBE(CoinItem)
DESCRIBE(DoubleCollectItem)
DESCRIBE(BoosterItem)
DESCRIBE(PreBoosterItem, FIELDS(imageInfinityIcon))
DESCRIBE(ItemList, FIELDS(BaseItems))
DESCRIBE(ShopItem, FIELDS(ItemList) OPERATIONS(OnPurchaseFail))
DESCRIBE(ShopBundle, FIELDS(Transform, onUpdateUI))
DESCRIBE(ShopPack, FIELDS(Transform))

void CoinItem::SetQuantity(int quantity, bool) {
  if (textQuantity) textQuantity->SetText(quantity);
}
void DoubleCollectItem::SetQuantity(int quantity, bool) { textQuantity->SetText("+" + GetFormatTime(quantity)); }

void PreBoosterItem::UpdateUI(const InAppPurchaseConfig::RewardData& line) {
  BaseItem::UpdateUI(line);
  if (imageInfinityIcon) imageInfinityIcon->SetActive(line.TimeConfig);
}
void PreBoosterItem::SetQuantity(int quantity, bool isTime) {
  textQuantity->SetText(isTime ? "+" + GetFormatTime(quantity) : Format("x{0}", quantity));
}

void ShopItem::OnPurchaseFail() { VormelLibs::RestorePanel::Hide("PURCHASE FAILED"); }

void ShopBundle::UpdateUI(const std::string& purchaseId) {
  onUpdateUI.Raise();
  if (purchaseId != "WeeklyOffer") InAppPurchaseConfig::InAppPurchaseValueManager::SetTextValues(purchaseId, ItemList.BaseItems);
}
void ShopPack::UpdateUI(const std::string& purchaseId) {
  InAppPurchaseConfig::InAppPurchaseValueManager::SetTextValues(purchaseId, ItemList.BaseItems);
}

void ShopPack::LieDown(bool asRow) {
  const Ref<Node> card = GetNode(), other = card->TryFind("AsRow");
  if (!other || std::exchange(isRow, asRow) == asRow) return;
  const auto swap = [](const Ref<Node>& one, const Ref<Node>& two) {
    const Anchoring kept = one->Anchors();
    one->SetAnchoring(two->Anchors());
    two->SetAnchoring(kept);
  };
  for (const Ref<Node>& place : other->Children()) swap(card->Find(place->Name()), place);
  const Vec2 size = card->Size();
  card->SetSize(other->Size());
  other->SetSize(size);
}

}   // namespace Quinberry::Screen::Shop
