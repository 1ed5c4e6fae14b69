#pragma once

#include "engine/render/camera.h"
#include "game/core/singletons.h"

class Canvas;

// How the board is seen. The heap is seen from above, the tray by a camera that has gone round the tray's row to the front, so that toys
// stand upright there and turn as on a turntable. What is tapped or returned is carried from one space to the other: it looks the same
// before and after.
class BoardView : public SceneSingleton<BoardView> {
  COMPONENT(BoardView, Component)

 public:
  void Fit();   // to the screen

  void TakeToTray(const Ref<Node>& node) const;
  void TakeToBoard(const Ref<Node>& node) const;   // and in front of the tray, until it has its own layer again
  Vec3 WayToTray(Vec3 from, Vec3 cell) const;      // the highest point of the flight there
  Vec3 OnBoard(Vec3 inTray) const { return row + tilt.Inverse() * (inTray - row) / nearer; }   // seen at the same place
  Vec3 InTray(Vec3 onBoard) const { return row + tilt * (onBoard - row) * nearer; }
  Vec3 GroundOfCell(Vec3 middle) const;         // what stands above it is seen in the middle of the cell
  bool IsInTray(const Ref<Node>& node) const;   // by its layer
  Vec3 Row() const { return row; }              // where the tray lies; its camera has turned about that line

 protected:
  void OnCreate() override { Fit(); }
  void OnUpdate() override;

 private:
  float LiftOfBanner() const;
  Routine FollowTray();
  void Carry(const Ref<Node>& node, Quat by, float scale) const;

  Ref<Camera> heap, tray, flight;   // flight: what falls back from the tray, in front of it
  Ref<Canvas> trayCanvas;
  Ref<Node> traySun;
  Vec3 sunAngles;
  float height = 33.4f, fieldOfView = 31;   // on a screen of 9:16; a taller one sees more, not smaller toys
  float rowHeight = 515;                    // interface units above the lower edge
  float bannerRoom = 150;                   // so many of them are left to the banner ad; all that is AboveBanner gives way to a higher one
  float turned = 65, closer = 0.86f;

  Vec3 row;
  Quat tilt;
  float nearer = 1, lift = 0;
  Vec2 screen;
  Rect safe;
};
