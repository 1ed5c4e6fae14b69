/*
 * Runs the puzzle on the saved record: draws a stage, moves elixirs between land and tray for a
 * price, and judges a full row. Init either resumes the record or begins a stage. The move that
 * fills the row locks input and plans CheckMatch, which walks the places by CheckStepByStep and
 * ends in Finish. The board hears of it through handlers that may be unset. Waiting steps go
 * through After, which drops them once the counter `check` has moved on.
 */
#include "game/events/magic_cauldron/puzzle/magic_cauldron_logic.h"

#include "engine/time/tween.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/puzzle/item_magic_cauldron.h"
#include "game/events/magic_cauldron/puzzle/list_extension.h"
#include "game/events/magic_cauldron/season/magic_cauldron_config_asset.h"

namespace KVTGameEvent::MagicCauldron {

namespace {

constexpr float kBeforeCheck = 0.4f, kBetweenPlaces = 0.1f, kAfterCheck = 1, kBeforeOldCheck = 1.5f;

int FirstFree(const Elixirs& places) {
  const auto found = std::find(places.begin(), places.end(), EItemType::EMPTY);
  if (found == places.end()) throw std::logic_error("no place is free for the elixir");
  return static_cast<int>(found - places.begin());
}
EItemType& At(Elixirs& places, int slot) { return places.at(static_cast<size_t>(slot)); }

template <class... Args>
void Tell(const Action<Args...>& handler, std::type_identity_t<Args>... args) {
  if (handler) handler(args...);
}

}   // namespace

void MagicCauldronLogic::ClearHandlers() {
  OnMoveToTray = nullptr;
  OnBackToLand = nullptr;
  OnBroken = OnFixed = nullptr;
  OnChoseOldOrder = OnMatched = OnNoCurrencyLeft = OnClaimGrandReward = OnBegin = OnNewTray = OnReloadLastOpen = nullptr;
}

// The step remembers the counter of now. Begin and CleanCachedData raise it, so a step planned for
// an earlier stage or record finds another number and does nothing.
void MagicCauldronLogic::After(float seconds, Action<> step) {
  tween::Call(seconds, [self = Ref<MagicCauldronLogic>(this), step = std::move(step), now = check] {
    if (self && self->check == now) step();
  });
}

// ---------------------------------------------------------------- stages

void MagicCauldronLogic::Init(const Shared<MagicCauldronConfigAsset>& config, const Shared<MagicCauldronData>& data) {
  _config = config;
  if (_data) return;
  _data = data;
  // Once all stages are solved the board no longer matters, so it need not be sound. Otherwise a
  // new or unsound record starts its current stage afresh.
  if (_data->IsInitialized && (IsLastLevel() || _data->IsBoardSound())) return Resume();
  _data->IsInitialized = true;
  _data->ListOldOrder = List<Elixirs>();
  Begin();
}

void MagicCauldronLogic::Resume() {
  _currentType = _data->ListItemResult;
  const auto isThere = [](EItemType kind) { return kind != EItemType::EMPTY; };
  _countItemOnTray = static_cast<int>(std::count_if(_data->ListOnTray.begin(), _data->ListOnTray.end(), isThere));

  // The app ended while a full row was judged: it is judged again, as if its last elixir had just been placed.
  const bool isFull = !_currentType.empty() && _countItemOnTray == static_cast<int>(_currentType.size());
  // Finish empties ListOldOrder after a match, so a full row with every place fixed and no old
  // tries was already matched and must not be judged twice.
  const bool wasPaid = _data->ListFixed == _data->ListOnTray && (!_data->ListOldOrder || _data->ListOldOrder.Empty());
  const bool isOpen = isFull && !IsLastLevel() && !wasPaid;
  if (isOpen) {
    // CheckMatch would refuse the row as an old one if its own entry stayed in the list.
    if (_data->ListOldOrder && !_data->ListOldOrder.Empty() && _data->ListOldOrder.Last() == _data->ListOnTray)
      _data->ListOldOrder.RemoveAt(_data->ListOldOrder.Count() - 1);
    // With one place open again, the last elixir counts as news and OnFixed is told for it.
    if (_data->ListFixed == _data->ListOnTray) _data->ListFixed.back() = EItemType::EMPTY;
  }
  Tell(OnReloadLastOpen);
  if (isOpen) CheckSoon(kBeforeOldCheck);
}

int MagicCauldronLogic::CountOfKinds() const {
  const int* told = _data->SeasonData.StageDict.Find(_data->CurrentLevel);
  if (!told) return 0;
  // A count outside 1 to 7 gives way to the config's default: 5 is taken, 9 is not. A stage
  // without an entry gets no elixirs at all.
  return *told >= 1 && *told <= kElixirKinds ? *told : _config->GetDefaultTotalType(_data->CurrentLevel);
}

void MagicCauldronLogic::Begin() {
  const auto kinds = static_cast<size_t>(CountOfKinds());
  std::vector<int> numbers = {0, 1, 2, 3, 4, 5, 6};
  numbers = ListExtension::Shuffle(numbers);
  Elixirs drawn;
  // Each kind is a bit of its own: number 3 gives 1 << 3 = 8, TYPE_4. The numbers do not repeat,
  // so a kind occurs once in a stage, which RefreshListOnLand relies on.
  for (size_t i = 0; i < kinds; i++) drawn.push_back(static_cast<EItemType>(1 << numbers[i]));
  _data->ListItemResult = drawn;
  _data->ListOnTray = _data->ListFixed = Elixirs(kinds, EItemType::EMPTY);
  _data->ListOnLand = _currentType = ListExtension::Shuffle(drawn);
  _countItemOnTray = 0;
  _disableInputBehavior = false;
  check++;
  Tell(OnBegin);
}

bool MagicCauldronLogic::IsLastLevel() const { return _data && _data->CurrentLevel >= _config->Stages(); }
void MagicCauldronLogic::GiveGrandReward() { Tell(OnClaimGrandReward); }

void MagicCauldronLogic::OnReloadInterruptLevel() {
  _countItemOnTray = 0;
  if (_data->ListOldOrder) _data->ListOldOrder.Clear();
}

void MagicCauldronLogic::CleanCachedData() {
  _data = nullptr;
  _countItemOnTray = 0;
  _disableInputBehavior = false;
  check++;
}

// ---------------------------------------------------------------- moves

void MagicCauldronLogic::ClickItem(const Ref<ItemMagicCauldron>& elixir) {
  if (_disableInputBehavior || !_data) return;
  // Only the way into the row costs; taking back works without currency, too, and returns the
  // price.
  if (elixir->ItemState == EItemState::IN_LAND && _data->CountCurrency < _config->Cost()) return Tell(OnNoCurrencyLeft);
  switch (elixir->ItemState) {
    case EItemState::IN_TRAY_FIXED: return elixir->TellThatItIsRight();
    case EItemState::IN_TRAY: return ClickStateOnTray(elixir->PositionIndex);
    case EItemState::IN_LAND: return ClickStateOnLand(elixir->PositionIndex);
    case EItemState::NONE: return;
  }
}

// The free place is found before anything changes, so a throw there leaves lists and currency as
// they were.
void MagicCauldronLogic::ClickStateOnLand(int landSlot) {
  if (At(_data->ListOnLand, landSlot) == EItemType::EMPTY) return;   // tapped again before the rows had scrolled and it flew
  const int place = FirstFree(_data->ListOnTray);                    // what is fixed lies in the row, too
  const EItemType kind = std::exchange(At(_data->ListOnLand, landSlot), EItemType::EMPTY);
  At(_data->ListOnTray, place) = kind;
  _data->CountCurrency -= _config->Cost();
  const float delay = OnMoveToTray ? OnMoveToTray(kind, place) : 0;
  if (++_countItemOnTray == static_cast<int>(_data->ListOnTray.size())) CheckSoon(delay + kBeforeCheck);
}

void MagicCauldronLogic::ClickStateOnTray(int traySlot) {
  if (At(_data->ListOnTray, traySlot) == EItemType::EMPTY) return;
  const int place = FirstFree(_data->ListOnLand);
  const EItemType kind = std::exchange(At(_data->ListOnTray, traySlot), EItemType::EMPTY);
  At(_data->ListOnLand, place) = kind;
  _data->CountCurrency += _config->Cost();
  Tell(OnBackToLand, kind, place);
  _countItemOnTray--;
}

// `movable` must not hold more than the row has places. Of a row of 5 with 3 movable, 2 stay; the
// 3 are cleared from the row by kind, not by place.
void MagicCauldronLogic::RefreshListOnLand(const Elixirs& movable) {
  _data->ListOnLand.assign(_data->ListOnTray.size(), EItemType::EMPTY);
  std::copy(movable.begin(), movable.end(), _data->ListOnLand.begin());
  _countItemOnTray = static_cast<int>(_data->ListOnTray.size() - movable.size());
  for (EItemType& kind : _data->ListOnTray)
    if (std::find(movable.begin(), movable.end(), kind) != movable.end()) kind = EItemType::EMPTY;
}

// ---------------------------------------------------------------- a full row

void MagicCauldronLogic::CheckSoon(float seconds) {
  // Locked from now on, not from the check, so taps cannot change the row while it waits.
  _disableInputBehavior = true;
  After(seconds, {this, &MagicCauldronLogic::CheckMatch});
}

void MagicCauldronLogic::CheckMatch() {
  if (!_data->ListOldOrder) _data->ListOldOrder = List<Elixirs>();
  if (_data->ListOldOrder.Contains(_data->ListOnTray)) {
    Tell(OnChoseOldOrder);
    _disableInputBehavior = false;
    return;
  }
  _data->ListOldOrder.Add(_data->ListOnTray);
  CheckStepByStep(0, false);
}

void MagicCauldronLogic::CheckStepByStep(int slot, bool anyWrong) {
  for (const int last = static_cast<int>(_data->ListOnTray.size()) - 1;; slot++) {
    ArrangeTutorial();
    const EItemType kind = At(_data->ListOnTray, slot);
    bool isNews = true;
    if (kind != At(_data->ListItemResult, slot)) {
      anyWrong = true;
      Tell(OnBroken, kind);
    } else if (std::exchange(At(_data->ListFixed, slot), kind) != kind) {
      Tell(OnFixed, kind);
    } else {
      isNews = false;
    }
    if (slot == last) return After(kAfterCheck, [this, anyWrong] { Finish(anyWrong); });
    if (isNews) return After(kBetweenPlaces, [this, next = slot + 1, anyWrong] { CheckStepByStep(next, anyWrong); });
  }
}

// The first row ever has its first elixir right and the next two wrong, whatever the player placed.
void MagicCauldronLogic::ArrangeTutorial() {
  const auto cauldron = MagicCauldronGameEvent::IsInstanceValid() ? MagicCauldronGameEvent::Instance() : nullptr;
  // CheckMatch has already added this row, so a count of 1 still means the first. A, B, C makes
  // the answer A, C, B, which takes at least three places.
  if (!cauldron || !cauldron->IsTutorial || _data->ListOldOrder.Count() > 1) return;
  Elixirs arranged = _data->ListOnTray;
  std::swap(arranged.at(1), arranged.at(2));
  _data->ListItemResult = arranged;
  cauldron->OnCompleteTutorialState();
}

void MagicCauldronLogic::Finish(bool anyWrong) {
  if (anyWrong) {
    Tell(OnNewTray);
  } else {
    _data->ListOldOrder.Clear();
    Tell(OnMatched);
    _countItemOnTray = 0;
  }
  _disableInputBehavior = false;
}

}   // namespace KVTGameEvent::MagicCauldron
