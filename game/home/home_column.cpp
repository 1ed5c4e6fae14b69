/*
 * Gathers the feature buttons that can be seen, ranks them and lays them out again on every late
 * update. Up to four stand in the column; with five or more the first three stay there, the drawer
 * button takes the fourth slot and the rest go into the drawer. Opening and closing only change
 * _isOpen and _isClosing, the fade and the screen cover; it is Arrange that moves buttons between
 * inside and places, by reading _isOpen. Each way of ending an open drawer leads through PutAway,
 * which alone clears both flags.
 */
#include "game/home/home_column.h"

#include "engine/time/animator.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/layout/layout_element.h"
#include "engine/ui/tweens.h"
#include "game/app/screen_cover.h"
#include "game/app/state_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/home/state_home.h"
#include "game/player/game_data.h"

DESCRIBE(HomeColumn, FIELDS(order, drawerButton, inside, badge, drawer, tray, places) OPERATIONS(OpenDrawer, CloseDrawer) INTERFACE)

static constexpr size_t kPlaces = 4;
static constexpr float kHeight = 150, kSpacing = 38;

// ---------------------------------------------------------------- which buttons there are

// Features hide their buttons in ways of their own: the object, its contents, its place in a layout, its alpha.
static bool IsSeen(const Ref<Node>& button) {
  if (!button->ActiveSelf()) return false;
  if (const auto layout = button->TryGet<LayoutElement>(); layout && layout->ignoreLayout) return false;
  if (const auto group = button->TryGet<CanvasGroup>(); group && group->Alpha() == 0) return false;
  const auto& parts = button->ChildList();
  // A button without children counts as unseen too.
  return std::any_of(parts.begin(), parts.end(), [](const auto& part) { return part->ActiveSelf(); });
}

// Lower ranks come first, and each level still missing weighs more than the whole order list while
// that has fewer than 100 names. With 10 required at stored level 5, which players see as 6, four
// are missing: 400 plus the place in the list. Names that aren't listed come after the listed
// ones.
int HomeColumn::RankOf(const Ref<Node>& button) const {
  const auto feature = button->TryGetBelow<CoreLogic::IButton>(Node::Hidden::Included);
  const int locked = feature ? std::max(0, feature->GetLevelRequired() - GameData::GetCurrentLevel() - 1) : 0;
  const int place = order.FindIndex([&](const std::string& name) { return Contains(button->Name(), name); });
  return locked * 100 + (place < 0 ? order.Count() : place);
}

std::vector<Ref<Node>> HomeColumn::Buttons() const {
  std::vector<std::pair<int, Ref<Node>>> ranked;
  const auto take = [&](const Ref<Node>& from) {
    for (const Ref<Node>& button : from->Children())
      if (button != drawerButton && IsSeen(button)) ranked.emplace_back(RankOf(button), button);
  };
  // Arrange may have left a button in any of these three, so all must be searched or it would drop
  // out of the ranking.
  take(GetNode());
  take(inside);
  for (const Ref<Node>& place : places) take(place);
  std::stable_sort(ranked.begin(), ranked.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
  std::vector<Ref<Node>> buttons;
  for (auto& [rank, button] : ranked) buttons.push_back(std::move(button));
  return buttons;
}

// ---------------------------------------------------------------- where they stand

void HomeColumn::Place(const Ref<Node>& button, const Ref<Node>& parent, Vec2 anchor, Vec2 position) const {
  // This runs for each button every frame, so it writes only what differs.
  if (button->Parent() != parent) {
    button->SetParent(parent, Node::Keep::LocalPlace);
    button->SetLocalScale({1, 1, 1});
  }
  const Anchoring& now = button->Anchors();
  if (now.min != anchor || now.max != anchor) button->SetAnchors(anchor, anchor);
  if (now.position != position) button->SetAnchoredPosition(position);
}

void HomeColumn::OnLateUpdate() {
  if (_isOpen && !_isClosing && (StateManager::I()->TopPopup() || !ScreenCover::IsTop(drawer))) PutAway();   // one of them was tapped
  Arrange();
}

void HomeColumn::Arrange() {
  const std::vector<Ref<Node>> buttons = Buttons();
  const bool hasDrawer = buttons.size() > kPlaces;
  // The first slot's centre lies at -75, and each further one 188 lower: -263, -451, -639.
  const auto inColumn = [](size_t place) { return Vec2(0, -kHeight / 2 - static_cast<float>(place) * (kHeight + kSpacing)); };
  if (hasDrawer) drawerButton->SetActive(true);   // before they move in and after they left: what goes off loses its routines
  // Six buttons leave three in the column, so places 0 to 2 go on for buttons 3 to 5.
  for (size_t place = 0; place < places.size(); place++) places[place]->SetActive(hasDrawer && place + kPlaces - 1 < buttons.size());
  bool isAwaited = false;
  for (size_t i = 0; i < buttons.size(); i++) {
    const Ref<Node>& button = buttons[i];
    if (!hasDrawer || i + 1 < kPlaces) {
      Place(button, GetNode(), {0.5f, 1}, inColumn(i));
      continue;
    }
    const size_t place = i + 1 - kPlaces;
    // While the drawer is shut, or when places run out, a button lies inside.
    Place(button, _isOpen && place < places.size() ? places[place] : inside, {0.5f, 0.5f}, {});
    const Ref<Node> dot = button->TryFindBelow("Badge");
    isAwaited |= dot && dot->IsActive();
  }
  if (!hasDrawer)   // what lies hidden in it would stay off when its feature shows it again
    for (const Ref<Node>& hidden : inside->Children()) Place(hidden, GetNode(), {0.5f, 1}, inColumn(kPlaces - 1));
  drawerButton->SetActive(hasDrawer);
  if (hasDrawer) Place(drawerButton, GetNode(), {0.5f, 1}, inColumn(kPlaces - 1));
  badge->SetActive(isAwaited);
  // PutAway calls Arrange again, but clears _isOpen first, so this ends after one round.
  if (_isOpen && !hasDrawer) PutAway();
}

// ---------------------------------------------------------------- the drawer

void HomeColumn::OpenDrawer() {
  if (_isOpen) return;
  StateHome::ShouldCheckAutoShow = false;   // what the player looks for comes first
  _isOpen = true;
  AudioSystem::playEffect("Box_Slide");
  const Ref<Node> room = tray->Parent();
  tray->SetLocalPosition({tray->LocalPosition().x, room->ToLocal(drawerButton->Position()).y, 0});
  drawer->SetActive(true);
  drawer->SetInteractable(true);
  tween::Of(drawer).Kill();
  drawer->SetAlpha(0);
  tween::Fade(drawer, 1, 0.15f);
  ScreenCover::Show(drawer, {this, &HomeColumn::CloseDrawer});
  tray->Get<Animator>()->Rebind();
}

void HomeColumn::CloseDrawer() {
  // On a shut drawer the exchange isn't reached, so _isClosing can't stay set with nothing to
  // clear it.
  if (!_isOpen || std::exchange(_isClosing, true)) return;
  drawer->SetInteractable(false);
  tween::Of(drawer).Kill();
  tween::Fade(drawer, 0, 0.2f).OnComplete([this] { PutAway(); });
}

void HomeColumn::PutAway() {
  _isOpen = _isClosing = false;
  ScreenCover::Hide(drawer);
  tween::Of(drawer).Kill();
  // With _isOpen cleared this takes the buttons out of places. It must come before the drawer goes
  // off, or they would lose their routines with it.
  if (IsActive()) Arrange();
  drawer->SetActive(false);
}
// Otherwise _isOpen would stay set and OpenDrawer would refuse from then on.
void HomeColumn::OnDisable() {
  if (_isOpen && drawer) PutAway();
}
