/*
 * Shows one shared bubble with a chest's contents over the slot whose sign was touched.
 * OnShowInfoPanel fills the items, sizes the bubble, places it and lets it grow, while a panel
 * behind it catches touches beside it. shownFor remembers the slot and is what turns a second
 * touch on the same sign into a close; ResetPopup clears it and hides both panels.
 */
#include "game/offers/endless_offer/row/chest_info_popup_manager.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/layout/grid_layout.h"
#include "engine/ui/touches.h"
#include "engine/ui/tweens.h"
#include "game/offers/endless_offer/row/slot_reward_panels.h"

DESCRIBE(ChestInfoPopupManager,
         FIELDS(ownImg, checkOutSideClickPnl, popupInfoPnl, tail, gridLayoutGroup, chestInfoItemList) OPERATIONS(OnCloseInfoPanel))

DESCRIBE(ChestInfoOutClickDetect)

void ChestInfoOutClickDetect::OnPointerClick(const PointerEvent& event) {
  const auto info = ChestInfoPopupManager::I();
  // Kept as a copy, because ResetPopup clears shownFor. The reset must also come before the
  // search, as it hides this panel, which would otherwise lie over the sign being looked for.
  const Ref<Node> shown = info->ShownFor();
  info->ResetPopup();
  const Ref<Node> behind = Touches::At(event.position);
  const Ref<Button> sign = behind && behind->TryGetAbove<ChestItemPnl>() ? behind->TryGetAbove<Button>() : nullptr;
  // The sign of the slot just closed is left alone; raising its click would open the bubble again
  // at once.
  if (sign && behind->TryGetAbove<EndlessPackSlot>()->GetNode() != shown) sign->onClick.Raise();
}

void ChestInfoPopupManager::OnCreate() {
  SetInstance(this);
  ResetPopup();
}

void ChestInfoPopupManager::SetSpriteForInfoPnl(const Shared<Sprite>& sprite) { ownImg->SetOverrideSprite(sprite); }

void ChestInfoPopupManager::OnShowInfoPanel(const List<RewardItemInSlot>& rewards, const Ref<Node>& slot) {
  if (shownFor == slot) return ResetPopup();
  shownFor = slot;
  checkOutSideClickPnl->SetActive(true);
  // The items are a fixed set from the scene: unused ones are hidden, and rewards beyond their
  // number are not shown.
  for (size_t i = 0; i < chestInfoItemList.size(); i++) {
    const bool isUsed = static_cast<int>(i) < rewards.Count();
    if (isUsed) chestInfoItemList[i]->SetData(rewards[static_cast<int>(i)]);
    chestInfoItemList[i]->SetActive(isUsed);
  }
  // Arrange sets the bubble's size, which Place needs to keep it on the screen, so it goes first.
  Arrange(rewards.Count());
  Place(slot);
  popupInfoPnl->SetActive(true);
  popupInfoPnl->SetLocalScale({0, 0, 0});
  tween::Of(popupInfoPnl).Kill();
  tween::Scale(popupInfoPnl, 1.0f, 0.2f).Ease(Ease::OutBack);
}

// Rows of four, unless the last one would hold only one or two.
void ChestInfoPopupManager::Arrange(int count) {
  // Five rewards give 3 columns and rows of 3 and 2; seven give 4 columns and rows of 4 and 3. The
  // row count is rounded up: (7 + 4 - 1) / 4 = 2.
  const int columns = count % 4 == 1 || count % 4 == 2 ? 3 : 4;
  const int rows = (count + columns - 1) / columns;
  gridLayoutGroup->constraint = GridCount::Columns;
  gridLayoutGroup->count = columns;
  const Vec2 cell = gridLayoutGroup->cellSize + gridLayoutGroup->spacing;
  popupInfoPnl->SetSize({cell.x * static_cast<float>(columns) + 60, cell.y * static_cast<float>(rows) + 50});
}

// Above the slot, with its tail over the chest, and never beyond the screen's sides.
void ChestInfoPopupManager::Place(const Ref<Node>& slot) {
  const Ref<Node> field = popupInfoPnl->Parent();
  const Vec3 at = field->ToLocal(slot->Position());
  const float half = popupInfoPnl->Size().x / 2, side = field->Size().x / 2 - 20;
  // In a field 1000 wide, side is 480; a bubble 400 wide may then stand from -280 to 280. For a
  // slot at 350 it stops at 280 and the tail moves 70 to the right. The bubble must be at least 40
  // narrower than the field, since clamp needs its lower bound not above the upper one.
  const float x = std::clamp(at.x, -side + half, side - half);
  popupInfoPnl->SetLocalPosition({x, at.y + slot->Size().y * 0.36f, 0});
  tail->SetAnchoredPosition({at.x - x, tail->AnchoredPosition().y});
}

void ChestInfoPopupManager::ResetPopup() {
  shownFor = nullptr;
  tween::Of(popupInfoPnl).Kill();
  checkOutSideClickPnl->SetActive(false);
  popupInfoPnl->SetActive(false);
}
