#pragma once

#include "game/core/singletons.h"

// The board's walls, placed by the screen's edges and the tray. x runs across the screen, z up, away from the tray; y is height.
class WallManager : public SceneSingleton<WallManager> {
  COMPONENT(WallManager, Component)

 public:
  static float RatioScale();   // 1 on a screen of 9:16, less on a taller one
  void UpdateBoundsObject();
  float TopLimit() const;
  float BotLimit() const;
  float LeftLimit() const { return leftOffset - screenBounds.x; }
  float RightLimit() const { return screenBounds.x - rightOffset; }
  Vec3 ScreenBounds() const { return screenBounds; }
  Vec3 GetRandomPosInBound(int index) const;   // the index only lifts it
  bool IsOutSizeOfBoard(const Ref<Node>& object) const;
  bool IsNearWall(const Ref<Node>& object) const;
  static float GetDistance(const Ref<Node>& a, const Ref<Node>& b, float offset, bool checkVertical);

  Ref<Node> RoofBoundary;   // off, but for while boosters shake the board
  Vec3 screenBounds;        // under the upper right corner of the screen

 protected:
  void OnCreate() override;

 private:
  Ref<Node> TopBoundary, BotBoundary, RightBoundary, LeftBoundary;
  float leftOffset = -2, rightOffset = -2, topOffset = 0.5f;
};
