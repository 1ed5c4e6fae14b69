#pragma once

#include "engine/ui/pointer_events.h"

// Moves its content, which may be larger, under the finger. Put a Mask beside it or on the view.
class ScrollRect : public Component, public PotentialDragHandler, public BeginDragHandler, public DragHandler, public EndDragHandler {
  COMPONENT(ScrollRect, Component)

 public:
  Event<Vec2> onValueChanged;   // the normalised position, whoever moved it

  const Ref<Node>& Content() const { return content; }
  void SetContent(Ref<Node> next) { content = std::move(next); }
  Ref<Node> View() const;   // as set, else its own node
  bool Horizontal() const { return horizontal; }
  void SetHorizontal(bool on) { horizontal = on; }
  bool Vertical() const { return vertical; }
  void SetVertical(bool on) { vertical = on; }

  Vec2 NormalisedPosition() const;   // 0: left, bottom; 1: right, top; beyond while it is pulled past an end
  void SetNormalisedPosition(Vec2 next);
  Vec2 Velocity() const { return velocity; }   // units a second
  void SetVelocity(Vec2 next) { velocity = next; }
  void StopMovement() { velocity = {}; }

  // Derived views may pass a drag on to another one.
  void OnPotentialDrag(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  void OnLateUpdate() override;
  void OnDisable() override;

 private:
  Rect ContentRect() const;   // in the view
  Vec2 Overhang() const;      // how far it would have to move back to leave no gap
  void Move(Vec2 by);

  Ref<Node> content, view;
  bool horizontal = false, vertical = true;
  bool elastic = true;   // else it stops at its ends
  bool isDragged = false;
  Vec2 velocity, told = {-1e9f, 0};
};
