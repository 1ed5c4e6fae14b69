/*
 * Carries an elixir between shelf and row and keeps its state beside its motion. The moves between
 * the two set ItemState at once and leave the flight to the animation, so the state tells where
 * the elixir belongs, not where it is seen. Taps go to the listeners of OnClick; the puzzle's
 * rules are not decided here.
 */
#include "game/events/magic_cauldron/puzzle/item_magic_cauldron.h"

#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/puzzle/base_item_mc_animation.h"
#include "game/events/rewards/game_event_tool_tip.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(ItemMagicCauldron, FIELDS(_anim, _itemType, width) OPERATIONS(ItemOnClick))

void ItemMagicCauldron::ItemOnClick() {
  // Without a listener only a fixed elixir answers, with its tool tip; the others stay silent.
  if (OnClick)
    OnClick.Raise(this);
  else if (ItemState == EItemState::IN_TRAY_FIXED)
    TellThatItIsRight();
}

void ItemMagicCauldron::TellThatItIsRight() const {
  GameEventToolTip::Instance()->Show(GameEventToolTipPosition::None_, GetNode()->Position(), "The elixir is in the correct place!", true, 1);
}

void ItemMagicCauldron::FlytoTray(Vec2 position, const Ref<Node>& row, const Ref<Node>& above) {
  ItemState = EItemState::IN_TRAY;
  _anim->Flyto(row, position, above);
}

void ItemMagicCauldron::BackToLand(Vec2 position, const Ref<Node>& land, bool withSound) {
  ItemState = EItemState::IN_LAND;
  GetNode()->SetParent(land);
  _anim->BackToLand(position, withSound);
}

void ItemMagicCauldron::AppearInLand(Vec2 position, const Ref<Node>& land, float delay) {
  GetNode()->SetParent(land, Node::Keep::LocalPlace);
  _anim->Appear(position, delay);
  ItemState = EItemState::IN_LAND;
}

void ItemMagicCauldron::PutInto(const Ref<Node>& parent, Vec2 position) {
  // Parent first, as the anchored position counts from it.
  GetNode()->SetParent(parent, Node::Keep::LocalPlace);
  GetNode()->SetAnchoredPosition(position);
}

void ItemMagicCauldron::Broken(bool silent) {
  ItemState = EItemState::NONE;
  _anim->Broken(silent);
}

void ItemMagicCauldron::Fixed(float syncTime, bool silent) {
  // The old state is swapped out first, so an elixir that is already fixed does not play its
  // motion again.
  if (std::exchange(ItemState, EItemState::IN_TRAY_FIXED) != EItemState::IN_TRAY_FIXED) _anim->Fixed(syncTime, silent);
}

void ItemMagicCauldron::MatchAnimation(const Ref<Node>& root, const Ref<Node>& mouth, int total, const Func<bool>& isActive, const Action<>& poured) {
  _anim->MatchedStep1(root);
  // A second later the elixir may be gone or isActive may say no, so both are asked then.
  // PositionIndex is read at that time, too, not now.
  tween::Call(1, [self = Ref<ItemMagicCauldron>(this), mouth, total, isActive, poured] {
    if (self && isActive()) self->_anim->MatchedStep2(mouth, self->PositionIndex, total, poured);
  });
}

}   // namespace KVTGameEvent::MagicCauldron
