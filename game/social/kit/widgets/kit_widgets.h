#pragma once

#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/grid_layout.h"
#include "engine/ui/pointer_events.h"
#include "game/app/notices/notification_dot.h"

// Small things of the social screens that data puts together.

// Shrinks a little while it is held.
class ButtonAnim : public Component, public PointerDownHandler, public PointerUpHandler {
  COMPONENT(ButtonAnim, Component)

 public:
  void DoScale(float scale);
  void OnPointerDown(const PointerEvent&) override { DoScale(scalePercent); }
  void OnPointerUp(const PointerEvent&) override { DoScale(1); }

 private:
  float scalePercent = 0.95f, duration = 0.1f;
  Ref<Node> graphic;
};

// Panels that are as high as their text needs.
class AutoScaleCanvasText : public Component {
  COMPONENT(AutoScaleCanvasText, Component)

 public:
  void RefreshCanvas();

 protected:
  void OnStart() override { RefreshCanvas(); }

 private:
  float _defaultHeightCanvas = 0;   // without the text
  std::vector<Ref<Node>> _canvases;
  Ref<Text> _text;
  bool isPivot01 = false;   // they hang from their upper edge
};

// How large the cells of a grid are when it has so many lines.
struct LineData {
  int Line = 0, Spacing = 0, CellSize = 0, ConstraintCount = 1;
  RECORD(LineData)
};
class LayoutHelper : public Component {
  COMPONENT(LayoutHelper, Component)

 public:
  virtual void UpdateLayout(int line);   // one without an entry changes nothing
  virtual std::optional<LineData> GetLineData(int line) const;

 private:
  Ref<GridLayout> LayoutGroup;
  List<LineData> ListLineDataLayout;
};

namespace Advance {

// A dot of home that also remembers whether the player has seen the news of the leaderboards, the team and the profile.
class NotificationDot : public Quinberry::NotificationDot {
  COMPONENT(NotificationDot, Quinberry::NotificationDot)

 public:
  void SetNotificationStatus(bool enable);
  static void SetNotificationStatus(Quinberry::NotificationType kind, bool enable);

 protected:
  void OnCreate() override;
};

}   // namespace Advance
