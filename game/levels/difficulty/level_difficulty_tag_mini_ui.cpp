/*
 * Shows the multiplier of the level just won on a small badge and moves it along a curve to a
 * target. Init chooses the content and the side of the bend, FadeIn makes the badge appear, and
 * the flight begins as the fade ends.
 */
#include "game/levels/difficulty/level_difficulty_tag_mini_ui.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/levels/level_manager.h"
#include "game/player/game_data.h"

DESCRIBE(LevelDifficultyTagMiniUI, FIELDS(imageTag, textMultiplier))

void LevelDifficultyTagMiniUI::Init(int direction) {
  // Kept before the node is activated, because OnEnable starts FadeIn, which scales relative to
  // it.
  originScale = GetNode()->LocalScale();
  animationDirection = direction;
  SetActive(true);
  // The win has moved the player on, so this is the number of the level that
  // was won.
  const auto data = LevelManager::I()->DifficultyRewardUtils->GetTagDataByLevel(GameData::GetCurrentLevel(), false);
  Log::Info("FirstTryRewardValue: " + ToText(data.MultiplyValue));
  // A multiplier of 0 or 1 adds nothing to a win, so the badge is hidden again.
  if (data.MultiplyValue < 2) return SetActive(false);
  textMultiplier->SetText(Format("x{0}", data.MultiplyValue));
  textMultiplier->SetColour(Colour(1, 1, 1, 1));
  imageTag->SetSprite(data.TagSprite);
}

void LevelDifficultyTagMiniUI::Fade(float alpha, float seconds, Ease ease, const Action<>& callback) {
  for (const Ref<Graphic>& part : {Ref<Graphic>(imageTag), Ref<Graphic>(textMultiplier)})
    tween::Fade(part, alpha, seconds).Ease(ease).OnComplete([callback] {
      if (callback) callback();
    });
}

void LevelDifficultyTagMiniUI::FadeIn(Action<> callback) {
  const Ref<Node> node = GetNode();
  imageTag->SetAlpha(0);
  textMultiplier->SetAlpha(0);
  Fade(1, 0.3f, Ease::OutQuad, callback);
  node->SetLocalAngles({});
  tween::TurnLocal(node, {0, 0, 14.6f}, 0.3f).Ease(Ease::OutBack);
  // Two loops of 0.15 seconds shrink the badge to 70 percent and bring it back, which ends
  // together with the 0.3 second fade.
  tween::Scale(node, originScale * 0.7f, 0.15f).Ease(Ease::InOutQuad).Loops(2, LoopKind::Yoyo);
}

void LevelDifficultyTagMiniUI::FadeOut(Action<> callback) { Fade(0, 0.1f, Ease::InQuad, callback); }

void LevelDifficultyTagMiniUI::PlayAnimationMoveToTarget(Vec3 targetPosition, Action<> callback) {
  FadeIn();
  const Vec2 start = GetNode()->AnchoredPosition();
  // The bend lies 40 up and 40 to the chosen side: from (0, 0) with direction -1 it is at (-40,
  // 40).
  const Vec3 bend{start.x + static_cast<float>(animationDirection) * 40, start.y + 40, 0};
  ::Path way = ::Path::Through({bend, targetPosition}, 10);
  // The delay equals the length of the fade-in, so the callback comes about 0.6 seconds after the
  // call.
  tween::Along(GetNode(), way.In(::Path::Space::Local).Flat(), 0.3f).Ease(Ease::InQuad).Delay(0.3f).OnComplete([callback] {
    if (callback) callback();
  });
}
