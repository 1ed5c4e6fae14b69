/*
 * Fits small widgets to their data: a text's default, the height of panels, the cells of a grid,
 * the dot of a notification. Panel heights are taken at the start, so RefreshCanvas must be called
 * again when the text changes.
 */
#include "game/social/kit/widgets/kit_widgets.h"

#include "engine/time/tween.h"
#include "game/social/kit/widgets/ss_text.h"

DESCRIBE(SSText, FIELDS(_defaultValue, _text))
DESCRIBE(ButtonAnim, FIELDS(scalePercent, duration, graphic))
DESCRIBE(AutoScaleCanvasText, FIELDS(_defaultHeightCanvas, _canvases, _text, isPivot01))
DESCRIBE(LineData, FIELDS(Line, Spacing, CellSize, ConstraintCount))
DESCRIBE(LayoutHelper, FIELDS(LayoutGroup, ListLineDataLayout))

const Ref<Text>& SSText::Text() {
  if (!_text) _text = Get<::Text>();
  return _text;
}
void SSText::UpdateValue(const std::string& value) { Text()->SetText(value.empty() ? _defaultValue : value); }

void ButtonAnim::DoScale(float scale) { tween::Scale(graphic, scale, duration); }

void AutoScaleCanvasText::RefreshCanvas() {
  // A default of 100 with a text 40 high makes each panel 140 high, and with isPivot01 its y
  // becomes -140.
  const float height = _defaultHeightCanvas + _text->GetNode()->Size().y;
  for (const auto& panel : _canvases) {
    panel->SetSize({panel->Size().x, height});
    if (isPivot01) panel->SetAnchoredPosition({panel->AnchoredPosition().x, -height});
  }
}

std::optional<LineData> LayoutHelper::GetLineData(int line) const {
  if (!ListLineDataLayout.Empty() && line > ListLineDataLayout.Count()) return ListLineDataLayout.Last();
  for (const LineData& data : ListLineDataLayout)
    if (data.Line == line) return data;
  return {};
}

void LayoutHelper::UpdateLayout(int line) {
  const auto data = GetLineData(line);
  if (!data) return;
  LayoutGroup->cellSize = Vec2(1, 1) * static_cast<float>(data->CellSize);
  LayoutGroup->spacing.x = static_cast<float>(data->Spacing);
  LayoutGroup->count = data->ConstraintCount;
}

namespace Advance {

using Quinberry::NotificationType;

DESCRIBE(NotificationDot)

void NotificationDot::OnCreate() {
  Quinberry::NotificationDot::OnCreate();
  RefreshNotificationStatus();
}

void NotificationDot::SetNotificationStatus(bool enable) {
  // Only the custom kind goes to the base class; the others go to the overload below, which saves
  // the status under the kind's text and then refreshes its dots.
  Kind() == NotificationType::Custom ? Quinberry::NotificationDot::SetNotificationStatus(enable) : SetNotificationStatus(Kind(), enable);
}

void NotificationDot::SetNotificationStatus(NotificationType kind, bool enable) {
  if (kind == NotificationType::Custom || kind == NotificationType::Nope) return;
  SaveNotificationStatusOnPlayerPrefs(NotificationRootKey + ToText(kind), enable);
  RefreshNotificationDots(kind);
}

}   // namespace Advance
