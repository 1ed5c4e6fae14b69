/*
 * Clears the mark of the weekly counter for a new or resumed level, and answers booster pickups by
 * calling their completion action at once, if there is one.
 */
#include "game/app/effects/collect_thing_ui.h"

DESCRIBE(CollectThingUI, INTERFACE)

void CollectThingUI::Init() { DidShow = false; }
void CollectThingUI::Resume(bool) { Init(); }
void CollectThingUI::PlayEffect(Vec3 worldPosition) { PlayAnimCollectThing(worldPosition); }
void CollectThingUI::PlayAnimCollectThing(Vec3) {}
void CollectThingUI::PlayAnimCollectBooster(Vec3, Shared<Sprite>, Action<> onMovingComplete) {
  if (onMovingComplete) onMovingComplete();
}
void CollectThingUI::PlayAnimCollectRemainBooster(Vec3, Action<> onMovingComplete) {
  if (onMovingComplete) onMovingComplete();
}
