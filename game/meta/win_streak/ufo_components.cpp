/*
 * Keeps small pieces of other screens in line with the stored streak and the player's level. The
 * UpdateUI methods read these afresh and apply them to targetItem, so what is shown is as old as
 * the last call.
 */
#include "game/meta/win_streak/ufo_components.h"

#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/player/game_data.h"

namespace VormelLibs::UFO {

DESCRIBE(UFOImage, FIELDS(targetItem, ufoSprites) INTERFACE)
DESCRIBE(UFOTextLevel, FIELDS(targetItem) INTERFACE)
DESCRIBE(UFOLayoutElement, FIELDS(targetItem) INTERFACE)
DESCRIBE(UFOLosePanel, FIELDS(targetItem, layoutElement, preventDisableChildren) INTERFACE)
DESCRIBE(TestUFO, OPERATIONS(TestAnimIncrease, TestAnimDecrease))

static bool IsTooEarly() { return GameData::GetCurrentLevel() + 1 < FirebaseRemoteConfigMgr::levelShowUFO; }

void UFOImage::UpdateUI() {
  const int streak = UFOData::GetUFOLevel();
  targetItem->SetSprite(streak > 0 ? ufoSprites.at(static_cast<size_t>(streak - 1)) : nullptr);
  targetItem->SetAlpha(streak > 0 ? 1 : 0);
}

void UFOTextLevel::UpdateUI() { targetItem->SetText(Format("{0}/{1}", UFOData::GetUFOLevel(), UFOConstant::SetsToTake.size())); }

void UFOLayoutElement::UpdateUI() {
  // With levelShowUFO at 10, a current level of 8 gives 9 < 10 and the element is left out; at 9
  // it joins the layout.
  if (targetItem) targetItem->ignoreLayout = IsTooEarly();
}

void UFOLosePanel::Reset() {
  BaseLoseItem::Reset();
  layoutElement = TryGet<LayoutElement>();
}
void UFOLosePanel::UpdateUI() {
  const bool isHidden = IsTooEarly() || UFOData::GetUFOLevel() < 1;
  // The flag spares only the children; the layout below is updated either way.
  if (!preventDisableChildren)
    for (const Ref<Node>& child : targetItem->Children()) child->SetActive(!isHidden);
  if (layoutElement) layoutElement->ignoreLayout = isHidden;
}

}   // namespace VormelLibs::UFO
