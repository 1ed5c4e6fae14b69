/*
 * Turns the rules' callbacks into rows and elixirs on the board, and rebuilds them from the saved
 * record. The rules decide; handlers such as OnBroken and OnFixed find the elixir by its kind and
 * change it. _listAllItem serves the clean-up, _listCurrentItem holds what the player can still
 * move, and _dictItem finds the newest elixir of a kind. PositionIndex is a shelf place while an
 * elixir waits and a slot once it is in a row, so it has to change together with the move.
 */
#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/tweens.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/puzzle/base_item_mc_animation.h"
#include "game/events/magic_cauldron/puzzle/item_magic_cauldron.h"
#include "game/events/magic_cauldron/puzzle/magic_cauldron_logic.h"
#include "game/events/magic_cauldron/puzzle/magic_cauldron_tut_ctrl.h"
#include "game/events/magic_cauldron/puzzle/popup_event_magic_cauldron.h"
#include "game/events/magic_cauldron/puzzle/tray_magic_cauldron.h"

// Rows and elixirs, as the rules move them.

namespace KVTGameEvent::MagicCauldron {

static constexpr float kGap = 20;

void PopupEventMagicCauldron::BindLogic() {
  using Self = PopupEventMagicCauldron;
  // Plain assignment, so binding again replaces the handlers and does not make them run twice.
  _mainLogic->OnBegin = {this, &Self::OnBeginNewStage};
  _mainLogic->OnNewTray = {this, &Self::OnNewTray};
  _mainLogic->OnMoveToTray = {this, &Self::OnMoveToTray};
  _mainLogic->OnBackToLand = {this, &Self::OnBackToLand};
  _mainLogic->OnBroken = {this, &Self::OnBroken};
  _mainLogic->OnFixed = {this, &Self::OnFixed};
  _mainLogic->OnChoseOldOrder = {this, &Self::OnChoseOldOrder};
  _mainLogic->OnMatched = {this, &Self::OnMatched};
  _mainLogic->OnReloadLastOpen = {this, &Self::OnReloadLastOpen};
  _mainLogic->OnNoCurrencyLeft = {this, &Self::OnNoCurrencyLeft};
  _mainLogic->OnClaimGrandReward = {this, &Self::OnClaimGrandReward};
}

// An unknown kind is added with an empty elixir, so even a lookup can grow the list. That growth
// may leave earlier references dangling; use the result at once.
Ref<ItemMagicCauldron>& PopupEventMagicCauldron::Of(EItemType kind) {
  for (auto& [known, elixir] : _dictItem)
    if (known == kind) return elixir;
  return _dictItem.emplace_back(kind, nullptr).second;
}

// ---------------------------------------------------------------- rows

Ref<TrayMagicCauldron> PopupEventMagicCauldron::AddRow(float seconds) {
  if (!_listTray.empty()) _listTray.back()->SetOld(true);
  const Row row = Clone(_gameEvent->ConfigAsset()->TemplateTrayMC(), _parentTray);
  row->Init(static_cast<int>(_mainLogic->ListCurrentType().size()));
  row->GetNode()->SetAnchors({0.5f, 0}, {0.5f, 0});
  row->GetNode()->SetAnchoredPosition({0, -rowHeight / 2});
  _listTray.push_back(row);
  ArrangeRows(seconds);
  return row;
}

// The newest one stands on the shelf; all others move up.
void PopupEventMagicCauldron::ArrangeRows(float seconds) {
  hint->SetActive(_listTray.size() < 2);
  const auto count = static_cast<float>(_listTray.size());
  _parentTray->SetSize({_parentTray->Size().x, std::max(count * rowHeight, scrollView->View()->Size().y)});
  for (size_t i = 0; i < _listTray.size(); i++) {
    // An earlier move may still run and would pull the row to its old height.
    tween::Of(_listTray[i]->GetNode()).Kill();
    // With three rows of 220 the oldest goes to 2.5 * 220 = 550 and the newest to 110, measured
    // from the bottom.
    tween::MoveAnchored(_listTray[i], {0, (count - 0.5f - static_cast<float>(i)) * rowHeight}, seconds);
  }
}

// Returns how long the scroll takes, for the caller to wait, and 0 if the bottom is near or the
// rows fit the view. One row takes 0.1 seconds: halfway up 1320 with rows of 220 is 3 rows, so
// 0.3.
float PopupEventMagicCauldron::ScrollToNewest() {
  const float position = scrollView->NormalisedPosition().y, height = _parentTray->Size().y;
  if (position < 0.15f || height <= scrollView->View()->Size().y + 1) return 0;
  const float seconds = position * height / rowHeight * 0.1f;
  scrollView->StopMovement();
  tween::Scroll(scrollView, {0, 0}, seconds);
  return seconds;
}

// ---------------------------------------------------------------- elixirs

Ref<ItemMagicCauldron> PopupEventMagicCauldron::MakeElixir(EItemType kind) {
  const Elixir elixir = Clone(_gameEvent->ConfigAsset()->MapTypeWithObject().at(kind), _parentItem);
  _listAllItem.push_back(elixir);
  return elixir;
}

// Sends clicks to the rules and records the elixir under its kind; without the record, later
// callbacks would not reach this one.
void PopupEventMagicCauldron::AddMovable(const Elixir& elixir) {
  elixir->OnClick.Add([this](Elixir clicked) { _mainLogic->ClickItem(clicked); });
  _listCurrentItem.push_back(elixir);
  Of(elixir->ItemType()) = elixir;
}

// Not added to _listCurrentItem and given no click handler, so the player cannot move it, yet it
// is in _dictItem, which lets OnMatched send it to the cauldron.
void PopupEventMagicCauldron::PutFixed(const Row& row, EItemType kind, int slot) {
  const Elixir elixir = MakeElixir(kind);
  elixir->PutInto(row->GetNode(), row->GetPositionByIndex(slot));
  elixir->PositionIndex = slot;
  elixir->Fixed(row->FxHighlight(slot, true), true);
  Of(kind) = elixir;
}

std::vector<Vec2> PopupEventMagicCauldron::LandPositions(size_t count) const {
  std::vector<Vec2> positions;
  const float width = _listCurrentItem.empty() ? 0 : _listCurrentItem.front()->Width(), n = static_cast<float>(count);
  // Centres the row on 0: three elixirs 100 wide with gaps of 20 take 340, so they stand at -120,
  // 0 and 120. The first elixir's width counts for the whole row.
  for (size_t i = 0; i < count; i++) positions.push_back({width / 2 - (n * width + kGap * (n - 1)) / 2 + (width + kGap) * static_cast<float>(i), 0});
  return positions;
}

void PopupEventMagicCauldron::LayOutLand(bool withAppearance) {
  const auto places = LandPositions(_listCurrentItem.size());
  for (const Elixir& elixir : _listCurrentItem) {
    // One that is in a row holds a slot number, which may lie beyond the shelf places and make
    // at() throw.
    if (elixir->ItemState != EItemState::IN_LAND) continue;
    const Vec2 place = places.at(static_cast<size_t>(elixir->PositionIndex));
    elixir->PutInto(_parentItem, withAppearance ? place + Vec2{1000, 0} : place);
    if (withAppearance) elixir->AppearInLand(place, _parentItem, 0.5f + 0.1f * static_cast<float>(elixir->PositionIndex));
  }
  if (withAppearance && !_listCurrentItem.empty()) _gameEvent->PlaySound("Bottle_appear");
}

void PopupEventMagicCauldron::ClearStage() {
  for (const Row& row : _listTray) Destroy(row->GetNode());
  // Includes the judged elixirs of old rows, which the other lists no longer hold; some may
  // already be gone.
  for (const Elixir& elixir : _listAllItem)
    if (elixir) Destroy(elixir->GetNode());
  _listTray.clear();
  _listAllItem.clear();
  _listCurrentItem.clear();
  _dictItem.clear();
}

void PopupEventMagicCauldron::ForceReloadUIData() {
  ClearStage();
  // An unfinished show belonged to the former record and must not go on with this one.
  _OnRewardAnimationProgress = _OnNextStateTransition = false;
  endOverlay->SetActive(false);
}

// ---------------------------------------------------------------- what the rules tell

void PopupEventMagicCauldron::OnBeginNewStage() {
  _data = _gameEvent->Data();
  _gameEvent->OnSetupTutorialState();
  ClearStage();
  const Elixirs& kinds = _mainLogic->ListCurrentType();
  if (kinds.empty()) return;
  AddRow(0.2f);
  for (size_t i = 0; i < kinds.size(); i++) {
    const Elixir elixir = MakeElixir(kinds[i]);
    elixir->PositionIndex = static_cast<int>(i);
    AddMovable(elixir);
  }
  LayOutLand(true);
  if (!_gameEvent->IsTutorial) return;
  UpdateCurrencyUI();
  for (const Elixir& elixir : _listCurrentItem) elixir->OnClick.Add([this](Elixir clicked) { _tutCtrl->OnSelectItem(clicked); });
  tween::Call(0.75f, [this, self = Ref<PopupEventMagicCauldron>(this)] {
    if (self) _tutCtrl->CreatePointingArrows(_listCurrentItem);
  });
}

float PopupEventMagicCauldron::OnMoveToTray(EItemType kind, int slot) {
  const float delay = ScrollToNewest();
  // Elixir and row are picked now, since after the scroll another row could be the newest. The
  // delay also goes back to the rules as the result.
  const auto fly = [this, self = Ref<PopupEventMagicCauldron>(this), elixir = Of(kind), row = _listTray.back(), slot] {
    if (!self || !elixir || !row) return;
    elixir->PositionIndex = slot;
    elixir->FlytoTray(row->GetPositionByIndex(slot), row->GetNode(), flightLayer);
    UpdateCurrencyUI();
  };
  delay > 0 ? void(tween::Call(delay, fly)) : fly();
  return delay;
}

void PopupEventMagicCauldron::OnBackToLand(EItemType kind, int landSlot) {
  const Elixir elixir = Of(kind);
  elixir->PositionIndex = landSlot;
  // The count includes elixirs that are in the row, so shelf places do not shift as others leave.
  elixir->BackToLand(LandPositions(_listCurrentItem.size()).at(static_cast<size_t>(landSlot)), _parentItem, true);
  UpdateCurrencyUI();
}

void PopupEventMagicCauldron::OnBroken(EItemType kind) { Of(kind)->Broken(false); }

void PopupEventMagicCauldron::OnFixed(EItemType kind) {
  const Elixir elixir = Of(kind);
  elixir->Fixed(_listTray.back()->FxHighlight(elixir->PositionIndex, false), false);
}

// Right ones are in the new row, too; a new elixir comes for each of the others. The old row stays as it was judged.
void PopupEventMagicCauldron::OnNewTray() {
  // A copy, because PutFixed and AddMovable replace entries in _dictItem during the loop. If the
  // second of four is right, it keeps slot 1 and the others get shelf places 0, 1 and 2.
  const auto before = _dictItem;
  const Row row = AddRow(0.5f);
  _listCurrentItem.clear();
  Elixirs movable;
  for (const auto& [kind, elixir] : before) {
    if (elixir->ItemState == EItemState::IN_TRAY_FIXED) {
      PutFixed(row, kind, elixir->PositionIndex);
      continue;
    }
    const Elixir next = MakeElixir(kind);
    next->PositionIndex = static_cast<int>(movable.size());
    AddMovable(next);
    movable.push_back(kind);
  }
  // The rules get the kinds in the order of the new PositionIndex values, so both sides mean the
  // same shelf place.
  _mainLogic->RefreshListOnLand(movable);
  LayOutLand(true);
  _gameEvent->Save();
}

void PopupEventMagicCauldron::OnChoseOldOrder() {
  const auto places = LandPositions(_listCurrentItem.size());
  Elixirs movable;
  for (const Elixir& elixir : _listCurrentItem) {
    elixir->PositionIndex = static_cast<int>(movable.size());
    elixir->BackToLand(places[movable.size()], _parentItem, false);
    // Gives back the price of each elixir returned; fixed ones are not in this list and bring
    // nothing.
    _data->CountCurrency += _gameEvent->ConfigAsset()->Cost();
    movable.push_back(elixir->ItemType());
  }
  _gameEvent->PlaySound("Bottle_return");
  _mainLogic->RefreshListOnLand(movable);
  UpdateCurrencyUI();
  _gameEvent->ShowMessage("You already try this order!!!");
}

void PopupEventMagicCauldron::OnNoCurrencyLeft() {
  // The first click warns, the second offers the purchase and starts the count again.
  if (nclClickCount++ == 0) {
    _gameEvent->ShowMessage("No currency left");
    return _gameEvent->PlaySound("Error_Noti");
  }
  nclClickCount = 0;
  _gameEvent->ShowPurchasePopup();
}

// ---------------------------------------------------------------- a stage that was under way

void PopupEventMagicCauldron::RebuildRow(const Elixirs& tried) {
  const Row row = AddRow(0);
  for (size_t i = 0; i < tried.size(); i++) {
    const int slot = static_cast<int>(i);
    const Elixir elixir = MakeElixir(tried[i]);
    elixir->PutInto(row->GetNode(), row->GetPositionByIndex(slot));
    // Judged again against the solution, slot by slot, so tried must not be longer than it. These
    // elixirs enter neither _listCurrentItem nor _dictItem.
    if (tried[i] == _data->ListItemResult[i])
      elixir->Fixed(row->FxHighlight(slot, true), true);
    else
      elixir->Broken(true);
  }
}

void PopupEventMagicCauldron::OnReloadLastOpen() {
  _data = _gameEvent->Data();
  ClearStage();
  if (_mainLogic->IsLastLevel()) return EndEvent();
  // Without the test for empty, three empty lists would be equal and pass for a solved stage.
  if (!_data->ListItemResult.empty() && _data->ListOnTray == _data->ListItemResult && _data->ListFixed == _data->ListOnTray) {
    _mainLogic->OnReloadInterruptLevel();   // it was solved and paid, but the next one not drawn
    return _mainLogic->NextStage();
  }
  if (_data->ListOldOrder)
    for (const Elixirs& tried : _data->ListOldOrder) RebuildRow(tried);

  // Added after the old ones, as AddRow marks the previous row old and later moves go to the last
  // row.
  const Row row = AddRow(0);
  for (size_t i = 0; i < _data->ListOnTray.size(); i++) {
    const int slot = static_cast<int>(i);
    const EItemType placed = _data->ListOnTray[i], waiting = _data->ListOnLand[i];
    if (_data->ListFixed[i] != EItemType::EMPTY) {
      PutFixed(row, placed, slot);
    } else if (placed != EItemType::EMPTY) {
      const Elixir elixir = MakeElixir(placed);
      elixir->PutInto(row->GetNode(), row->GetPositionByIndex(slot));
      elixir->PositionIndex = slot;
      // This state makes LayOutLand leave the elixir in its row.
      elixir->ItemState = EItemState::IN_TRAY;
      AddMovable(elixir);
    }
    if (waiting != EItemType::EMPTY) {
      const Elixir elixir = MakeElixir(waiting);
      elixir->PositionIndex = slot;
      AddMovable(elixir);
    }
  }
  LayOutLand(false);
}

}   // namespace KVTGameEvent::MagicCauldron
