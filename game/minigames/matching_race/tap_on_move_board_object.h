#pragma once

#include "engine/scene/component.h"

class BorrowedToy;

namespace MiniGames::M01MR {

// A toy of the race, on the board, in the holder or on its way out.
class TapOnMoveBoardObject : public Component {
  COMPONENT(TapOnMoveBoardObject, Component)

 public:
  void Init(int objectIndex, Vec3 position, Vec3 localScale, Vec3 originEulerAngles);
  void GoToTray(int layer);
  void ResetProperties();   // goes back to the main game

  int Index = 0;              // its kind
  bool WillDestroy = false;   // matched, it flies to its merge point
  bool OnTray = false;
  float Column = 0;   // the x that it has on the board

  Vec3 GetScale(float size) const { return _originScale * size; }
  Vec3 OriginScale() const { return _originScale; }
  Vec3 OriginEulerAngles() const { return _originEulerAngles; }

 private:
  float SizeOfMesh() const;

  Ref<BorrowedToy> toy;
  Vec3 _originScale, _originEulerAngles;
};

}   // namespace MiniGames::M01MR
