/*
 * Declares the entries for stars and the hard-level badge, each a BaseLoseItem whose target is a
 * node or a text.
 */
#pragma once

#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/flow/lose_items/base_lose_item.h"

class LevelDifficultyTagUI;

// What every level puts at stake: its stars, and the badge of a hard one.
class LoseStarPanel : public BaseLoseItem<Node> {
  COMPONENT(LoseStarPanel, Component)

 public:
  void UpdateUI() override;

 protected:
  // OnCreate calls this only while targetItem is unset. Where the scene wires the target, it must
  // wire layoutElement too, or the layout isn't adjusted.
  void Reset() override;

 private:
  Ref<LayoutElement> layoutElement;
};

class LoseStarText : public BaseLoseItem<Text> {
  COMPONENT(LoseStarText, Component)

 public:
  void UpdateUI() override;
};

class LoseTagHardLevel : public BaseLoseItem<Node> {
  COMPONENT(LoseTagHardLevel, Component)

 public:
  void UpdateUI() override;

 protected:
  void Reset() override;

 private:
  Ref<LayoutElement> layoutElement;
  Ref<LevelDifficultyTagUI> difficultyTagUI;
};
