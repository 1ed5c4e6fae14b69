/*
 * Fills the reward badge for the level to be played next and lets it wobble while it is visible.
 * Init first decides which variant shows, then takes sprite, colours and value from the reward
 * utilities, and hides the badge if there is nothing extra to win.
 */
#include "game/levels/difficulty/level_difficulty_tag_ui.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/levels/level_manager.h"
#include "game/player/game_data.h"

DESCRIBE(LevelDifficultyTagUI,
         FIELDS(tagImage, bannerImage, firstTryTf, usualRewardTf, fTryFailTf, multiplyValueTxt, descriptionTxt, stringRewardTxt, playAnimation))

namespace {

void Show(const Ref<Node>& part, bool on) {
  if (part) part->SetActive(on);
}

}   // namespace

bool LevelDifficultyTagUI::WillShowTagUI() { return LevelDifficultyRewardUtils::WillShowTag(); }

void LevelDifficultyTagUI::Init(bool onlyFirstTry, bool tagFail) {
  // Switched on first, since an earlier call may have hidden it; the early returns below hide it
  // again.
  SetActive(true);
  const int level = GameData::GetCurrentLevel() + 1;
  const bool isFirstTry = LevelDifficultyRewardUtils::IsFirstTry(level);
  if (onlyFirstTry && !isFirstTry) return SetActive(false);
  if (bannerImage) bannerImage->SetActive(!tagFail);
  // Exactly one of the three variants is chosen. The fail variant goes before the others, whatever
  // the first try says.
  Show(fTryFailTf, tagFail);
  Show(firstTryTf, !tagFail && isFirstTry);
  Show(usualRewardTf, !tagFail && !isFirstTry);

  const auto data = LevelManager::I()->DifficultyRewardUtils->GetTagDataByLevel(level, tagFail);
  Log::Info("FirstTryRewardValue: " + ToText(data.MultiplyValue));
  if (data.MultiplyValue <= 1) return SetActive(false);
  if (bannerImage) bannerImage->SetColour(data.ColorData.bannerColor);
  if (tagImage) tagImage->SetSprite(data.TagSprite);
  // Labels that are inactive at this moment keep their old text, so the variants have to be
  // switched before this.
  for (const auto& label : multiplyValueTxt)
    if (label && label->IsActive()) label->SetText(Format("x{0}", data.MultiplyValue));
  if (stringRewardTxt) stringRewardTxt->SetColour(data.ColorData.stringRewardColor);
  for (const auto& label : descriptionTxt) {
    if (!label || !label->IsActive()) continue;
    label->SetText(isFirstTry ? "1st TRY" : "Reward");
    label->SetColour(data.ColorData.descriptionTxtColor);
  }
}

void LevelDifficultyTagUI::PlayAnimation() {
  if (!IsActive()) return;
  // Ends the running wobble first, or two sequences would turn the same node.
  StopAnimation();
  if (!playAnimation) return;
  const Ref<Node> node = GetNode();
  // A wobble that was stopped midway can leave the node tilted, so each start begins upright and
  // at full size.
  node->SetLocalScale({1, 1, 1});
  node->SetLocalAngles({});
  Sequence wobble;
  // The first swing starts from the middle and gets half the time of the swings from side to side.
  // They shrink to 0, so a round of 3.25 seconds, its pause of 1 included, ends upright and
  // repeats without a jump.
  wobble.Append(tween::TurnLocal(node, {0, 0, -24}, 0.15f).Ease(Ease::InOutSine));
  for (const float angle : {24.0f, -20.0f, 16.0f, -11.0f, 6.0f, -2.0f, 0.0f})
    wobble.Append(tween::TurnLocal(node, {0, 0, angle}, 0.3f).Ease(Ease::InOutSine));
  wobble.Pause(1);
  labelSequence = wobble.Play().Loops(-1).Delay(0.5f).Target(node.Get());
}
