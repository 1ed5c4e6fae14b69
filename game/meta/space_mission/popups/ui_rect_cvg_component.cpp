/*
 * Describes the four fields of UIRectCvgComponent, a plain record without behaviour of its own.
 */
#include "game/meta/space_mission/popups/ui_rect_cvg_component.h"

#include "engine/ui/canvas_group.h"
#include "game/meta/space_mission/popups/ui_reward_item.h"

namespace SpaceMissionPlugin {

DESCRIBE(UIRectCvgComponent, FIELDS(rect, canvasGroup, sceneObject, TemplateRewardItem))

}   // namespace SpaceMissionPlugin
