/*
 * Anchors a panel to the safe area, as shares of the canvas's pixel size. After the start, Fit
 * runs only when the area differs from the last one fitted.
 */
#include "game/app/adaptation/safe_area_panel.h"

#include "engine/device/screen.h"
#include "engine/ui/canvas.h"

DESCRIBE(SafeAreaPanel, FIELDS(m_panel) INTERFACE)
DESCRIBE(SafeAreaFromTop)

const Ref<Canvas>& SafeAreaPanel::GetCanvas() {
  if (!canvas) canvas = m_panel->TryGetAbove<Canvas>();
  return canvas;
}

void SafeAreaPanel::OnStart() { Fit(); }
void SafeAreaPanel::OnUpdate() {   // a phone is turned, a window is pulled
  if (Screen::SafeArea() != fitted) Fit();
}

void SafeAreaPanel::Fit() {
  const Rect safe = fitted = Screen::SafeArea();
  const Vec2 whole = GetCanvas()->PixelRect().Size();
  // The exchange yields the old state: a panel that has just lost its inset still goes on, to get
  // its full anchors back.
  if (!std::exchange(isInset, safe.Size() != whole) && !isInset) return;   // as its template has it
  const Vec2 low = safe.Min() / whole;
  m_panel->SetAnchors({low.x, KeepsLowerEdge() ? 0 : low.y}, safe.Max() / whole);
}

float SafeAreaPanel::GetBottomOffset() {
  const float offset = m_panel->LocalPosition().y, height = m_panel->Size().y, halfOfCanvas = GetCanvas()->GetNode()->Size().y / 2;
  Log::Info("offset: " + ToText(offset));
  Log::Info("safeAreaHeight: " + ToText(height));
  Log::Info("halfHeightSafeArea: " + ToText(height / 2));
  Log::Info("halfHeightCanvas: " + ToText(halfOfCanvas));
  // A canvas 2000 high and a panel 1800 high at offset 0 give 1000 - 900 + 0 = 100.
  return halfOfCanvas - height / 2 + offset;
}
