#pragma once

#include "engine/scene/component.h"

// Keeps something at the bottom of the screen above the strip of the banner ad.
class BotBannerPositionByAdsBanner : public Component {
  COMPONENT(BotBannerPositionByAdsBanner, Component)

 public:
  void CheckBotBannerPosition();
  const Ref<Node>& OwnRect() const { return ownRect; }

 protected:
  void OnStart() override;

 private:
  Ref<Node> ownRect;
  Vec3 _originPos;
};
