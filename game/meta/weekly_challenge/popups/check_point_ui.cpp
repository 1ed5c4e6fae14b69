/*
 * Dresses one step of the ladder as completed, being climbed or locked. Init first takes over what
 * the look brings, where a missing entry leaves the present sprite, colour or style, and then sets
 * the parts that depend on the state. It may run again on the same step, so each state also undoes
 * what another one set.
 */
#include "game/meta/weekly_challenge/popups/check_point_ui.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/meta/weekly_challenge/effects/collect_object_utilities.h"
#include "game/meta/weekly_challenge/popups/reward_icon_handler.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(CheckPointUI, FIELDS(button, doneTick, lockIcon, textCheckPoint, textTarget, numBackImg, objectIcon, monoRewardIconHandler, normalNumBack,
                              doneNumBack, aura, light, numBackLight, checkPointNumberDecoration, imagePanelAdditive, imageLadder) INTERFACE)

void CheckPointUI::SetAdditiveColor(Colour colour) {
  if (imagePanelAdditive) CollectObjectUtilities::SetAdditiveColor(imagePanelAdditive, colour, 0.667f, 0.85f);
}

void CheckPointUI::Init(int checkPointIndex, bool isCurrentMission, bool isCompleted, const WeeklyReward& reward, const CheckPointLook& look,
                        int target) {
  // The index starts at 0, the number shown at 1.
  textCheckPoint->SetText(checkPointIndex + 1);
  textCheckPoint->SetActive(true);
  if (textTarget) textTarget->SetText(target);
  if (const auto challenge = WeeklyChallengeManager::I(); challenge && objectIcon) objectIcon->SetSprite(challenge->GetObjectIcon());
  if (checkPointNumberDecoration) {
    checkPointNumberDecoration->SetEnabled(static_cast<bool>(look.decoration));
    checkPointNumberDecoration->SetSprite(look.decoration);
  }
  const auto sprite = [&](const char* key) { return look.data.Get(key).Get<Shared<Sprite>>(); };
  // This replaces the step's own sprite, so it has to happen before numBackImg chooses between the
  // two below.
  if (const auto given = sprite("checkpoint_num_normal")) normalNumBack = given;
  if (const auto given = sprite("checkpoint_num_complete")) doneNumBack = given;
  if (const auto colour = look.data.Get("checkpoint_num_colour").Get<std::optional<Colour>>()) numBackImg->SetColour(*colour);
  if (const auto style = look.data.Get("checkpoint_num_style").Get<std::string>(); !style.empty()) textCheckPoint->SetStyle(style);
  if (imageLadder) {
    // The first step has no ladder piece; those from index 1 on do.
    imageLadder->SetActive(checkPointIndex > 0);
    if (const auto given = sprite("spriteCheckPointLadder")) imageLadder->SetSprite(given);
    if (const auto type = look.data.Get("imageTypeCheckPointLadder").Get<std::optional<ImageType>>()) imageLadder->SetMode(*type);
  }

  // Completed wins: a current step that is done gets the tick and neither aura nor lock.
  const bool isClimbed = isCurrentMission && !isCompleted;
  if (const auto& colour = isClimbed ? look.current : look.normal) {
    button->SetColour(*colour);
    SetAdditiveColor(*colour);
  }
  doneTick->SetActive(isCompleted);
  lockIcon->SetActive(!isCompleted && !isClimbed);
  monoRewardIconHandler->RewardIcon()->SetActive(!isCompleted);
  // A completed step shows neither the reward's icon nor its quantity.
  isCompleted ? monoRewardIconHandler->HideQuantity() : monoRewardIconHandler->HandleForCheckPoint(reward);
  numBackImg->SetSprite(isCompleted ? doneNumBack : normalNumBack);
  aura->SetActive(isClimbed);
  if (const auto plate = aura->TryGet<Image>(); plate && look.current) plate->SetColour(*look.current);
  const Ref<Node> badge = monoRewardIconHandler->GetNode();
  // The place is remembered once, before the first shift. Measured anew each time, a badge at x =
  // 100 would go to 136 and at the next Init to 172; this way it stays at 136 and returns to 100
  // when the step is no longer climbed.
  if (!badgePlace) badgePlace = badge->AnchoredPosition();
  badge->SetAnchoredPosition(*badgePlace + (isClimbed ? Vec2{36, 0} : Vec2()));   // the step that is climbed needs no lock beside it
  badge->SetLocalScale(Vec3::All(isClimbed ? 1.22f : 1));
  light->SetActive(!isClimbed);
  numBackLight->SetActive(isClimbed);
}
