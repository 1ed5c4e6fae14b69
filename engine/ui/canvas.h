#pragma once

#include "engine/scene/component.h"

class InterfaceList;
struct WorldView;

ENUM(CanvasSpace, Screen, Camera, World)

// What a branch of the interface is drawn on. One with no other above it covers the screen: its node measures at least
// 1080 x 1920 units, and world positions below it are screen pixels. Higher orders lie in front. A canvas inside another keeps its
// place among its siblings unless it overrides the sorting.
// In Camera space it covers the screen, too, but stands in the world, planeDistance before the first camera that sees its layer: models
// in front of it hide it, also an element that was moved away from its plane. In World space it lies where its node stands. With an order
// below 0 it is a background: behind all models, wherever it stands.
// Switched off (SetEnabled) it draws nothing and takes no touches, nor does anything below it, while its objects live on and are
// laid out. It takes touches only with a GraphicRaycaster beside it.
class Canvas : public Component {
  COMPONENT(Canvas, Component)

 public:
  int SortingOrder() const { return sortingOrder; }
  void SetSortingOrder(int order) { sortingOrder = order; }
  bool OverridesSorting() const { return overrideSorting; }
  void SetOverrideSorting(bool on);
  CanvasSpace Space() const { return space; }
  void SetPlaneDistance(float next) { planeDistance = next; }

  bool IsRoot() const;         // no other canvas above it
  Ref<Canvas> RootCanvas();    // may be itself
  float ScaleFactor() const;   // screen pixels for one unit
  Rect PixelRect() const;      // the part of the screen it covers

  // ---- for the engine
  void CoverScreen();                      // whenever the screen changes
  void CoverView(const WorldView& view);   // whenever the camera moves
  InterfaceList& Contents() const { return *contents; }

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  CanvasSpace space = CanvasSpace::Screen;
  float planeDistance = 100;
  int sortingOrder = 0;
  bool overrideSorting = false;
  std::shared_ptr<InterfaceList> contents;
};
