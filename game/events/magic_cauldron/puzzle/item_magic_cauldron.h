#pragma once

#include "engine/scene/component.h"
#include "game/events/magic_cauldron/puzzle/elixir_kinds.h"

namespace KVTGameEvent::MagicCauldron {

class BaseItemMCAnimation;

// An elixir: it waits on the shelf (the land), stands in the row, or lies there as the record of an earlier try.
class ItemMagicCauldron : public Component {
  COMPONENT(ItemMagicCauldron, Component)

 public:
  Signal<Ref<ItemMagicCauldron>> OnClick;   // nobody listens to those of old rows
  EItemState ItemState = EItemState::IN_LAND;
  int PositionIndex = 0;   // its place on the land, or in the row

  EItemType ItemType() const { return _itemType; }
  float Width() const { return width; }
  const Ref<BaseItemMCAnimation>& Anim() const { return _anim; }

  void ItemOnClick();
  void TellThatItIsRight() const;

  void FlytoTray(Vec2 position, const Ref<Node>& row, const Ref<Node>& above);
  void BackToLand(Vec2 position, const Ref<Node>& land, bool withSound);
  void AppearInLand(Vec2 position, const Ref<Node>& land, float delay);
  void PutInto(const Ref<Node>& parent, Vec2 position);   // at once
  void Broken(bool silent);
  void Fixed(float syncTime, bool silent);
  void MatchAnimation(const Ref<Node>& root, const Ref<Node>& mouth, int total, const Func<bool>& isActive, const Action<>& poured);

 private:
  Ref<BaseItemMCAnimation> _anim;
  EItemType _itemType = EItemType::EMPTY;
  float width = 128;   // on the shelf
};

}   // namespace KVTGameEvent::MagicCauldron
