#include "game/app/adaptation/safe_area_panel.h"

#include "engine/device/screen.h"
#include "engine/ui/canvas.h"

DESCRIBE(SafeAreaPanel, FIELDS(m_panel) INTERFACE)

const Ref<Canvas>& SafeAreaPanel::GetCanvas() {
  if (!canvas) canvas = m_panel->TryGetAbove<Canvas>();
  return canvas;
}

void SafeAreaPanel::OnStart() {
  const Rect safe = Screen::SafeArea();
  const Vec2 whole = GetCanvas()->PixelRect().Size();
  if (safe.Size() != whole) m_panel->SetAnchors(safe.Min() / whole, safe.Max() / whole);
}

float SafeAreaPanel::GetBottomOffset() {
  const float offset = m_panel->LocalPosition().y, height = m_panel->Size().y, halfOfCanvas = GetCanvas()->GetNode()->Size().y / 2;
  Log::Info("offset: " + ToText(offset));
  Log::Info("safeAreaHeight: " + ToText(height));
  Log::Info("halfHeightSafeArea: " + ToText(height / 2));
  Log::Info("halfHeightCanvas: " + ToText(halfOfCanvas));
  return halfOfCanvas - height / 2 + offset;
}
