/*
 * Turns reward lines into texts and pictures, and fills the shop sections that hold them. A
 * section passes its purchase id and its items to InAppPurchaseValueManager; an item shows its
 * line either as a count or as a time, depending on TimeConfig. A pack can also switch between two
 * arrangements, by trading places with the nodes kept under "AsRow".
 */
#include "game/offers/shop/shop_items.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_group.h"
#include "game/events/rewards/game_event_reward_type_list.h"
#include "game/store/restore_panel.h"

namespace Quinberry::Screen::Shop {

DESCRIBE(CoinItem)
DESCRIBE(DoubleCollectItem)
DESCRIBE(BaseBoosterItem, FIELDS(boosterType))
DESCRIBE(BoosterItem)
DESCRIBE(PreBoosterItem, FIELDS(imageInfinityIcon))
DESCRIBE(PanelPreBoosterItem, FIELDS(verticalLayoutGroup, panel, panelTimeReward, rewardTransforms))
DESCRIBE(ItemList, FIELDS(BaseItems))
DESCRIBE(ShopItem, FIELDS(ItemList) OPERATIONS(OnPurchaseFail))
DESCRIBE(ShopBundle, FIELDS(Transform, onUpdateUI))
DESCRIBE(ShopPack, FIELDS(Transform))

void CoinItem::SetQuantity(int quantity, bool) {
  if (textQuantity) textQuantity->SetText(quantity);
}
void DoubleCollectItem::SetQuantity(int quantity, bool) { textQuantity->SetText("+" + GetFormatTime(quantity)); }

void BaseBoosterItem::OnCreate() {
  SetIcon(KVTGameEvent::DynamicReward::GameEventRewardTypeList::OfGame()->GetSpriteByName(BoosterTypeExtensions::GetCurrencyString(boosterType)));
}

void PreBoosterItem::UpdateUI(const InAppPurchaseConfig::RewardData& line) {
  BaseItem::UpdateUI(line);
  imageInfinityIcon->SetActive(line.TimeConfig);
}
void PreBoosterItem::SetQuantity(int quantity, bool isTime) {
  textQuantity->SetText(GetAmount(quantity, isTime));
  // A timed reward hides its own amount and shows the infinity icon instead.
  textQuantity->SetActive(!isTime);
}

void PanelPreBoosterItem::SetQuantity(int quantity, bool isTime) { textQuantity->SetText(GetAmount(quantity, isTime)); }

void PanelPreBoosterItem::UpdateUI(const InAppPurchaseConfig::RewardData& line) {
  // BaseItem::UpdateUI isn't called here, so the quantity has to be set by hand.
  SetQuantity(line.Quantity, line.TimeConfig);
  panelTimeReward->SetActive(line.TimeConfig);
  verticalLayoutGroup->padding = line.TimeConfig ? Vec4{-20, 0, -25, 0} : Vec4{0, -14, 0, 0};
  panel->SetSizeDelta({100, line.TimeConfig ? 122.86f : 149.5f});
  struct Slot {
    Vec2 anchor, position;
  };
  // Two pictures stand on the bottom edge, 47.4 to either side of the middle, and the third hangs
  // from the top edge. Tied to the edges, they keep their places at both panel heights.
  constexpr Slot slots[] = {{{0.5f, 0}, {-47.4f, 32.89f}}, {{0.5f, 0}, {47.4f, 32.89f}}, {{0.5f, 1}, {0, -38.6f}}};
  for (size_t i = 0; i < std::min(rewardTransforms.size(), std::size(slots)); i++) {
    if (!rewardTransforms[i]) continue;
    rewardTransforms[i]->SetAnchors(slots[i].anchor, slots[i].anchor);
    rewardTransforms[i]->SetAnchoredPosition(slots[i].position);
  }
}

void ShopItem::OnPurchaseFail() { VormelLibs::RestorePanel::Hide("PURCHASE FAILED"); }

void ShopBundle::UpdateUI(const std::string& purchaseId) {
  onUpdateUI.Raise();
  // The listeners have been told by now; the weekly offer gets no texts from here.
  if (purchaseId != "WeeklyOffer") InAppPurchaseConfig::InAppPurchaseValueManager::SetTextValues(purchaseId, ItemList.BaseItems);
}
void ShopPack::UpdateUI(const std::string& purchaseId) {
  InAppPurchaseConfig::InAppPurchaseValueManager::SetTextValues(purchaseId, ItemList.BaseItems);
}

void ShopPack::LieDown(bool asRow) {
  const Ref<Node> card = GetNode(), other = card->TryFind("AsRow");
  // The swap below is its own inverse, so a repeated call must not reach it: the first
  // LieDown(true) swaps, a second one finds isRow already true and returns.
  if (!other || std::exchange(isRow, asRow) == asRow) return;
  const auto swap = [](const Ref<Node>& one, const Ref<Node>& two) {
    const Anchoring kept = one->Anchors();
    one->SetAnchoring(two->Anchors());
    two->SetAnchoring(kept);
  };
  // Parts are matched by name: a node under "AsRow" needs a namesake on the card.
  for (const Ref<Node>& place : other->Children()) swap(card->Find(place->Name()), place);
  // The sizes are traded as well, so "AsRow" keeps the measures for the way back.
  const Vec2 size = card->Size();
  card->SetSize(other->Size());
  other->SetSize(size);
}

}   // namespace Quinberry::Screen::Shop
