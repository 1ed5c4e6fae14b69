#include "game/meta/chests/claim_chest_animation.h"

#include "engine/ui/canvas.h"

DESCRIBE(ClaimChestAnimation, FIELDS(canvas))

void ClaimChestAnimation::InitRewards(const List<DailyReward::RewardData>&) {}
void ClaimChestAnimation::InitRewards(const Map<std::string, int>&) {}
void ClaimChestAnimation::Show() {}
void ClaimChestAnimation::Hide() {
  if (canvas) canvas->SetEnabled(false);
}
