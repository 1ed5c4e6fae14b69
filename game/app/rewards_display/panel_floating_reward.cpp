/*
 * Lays out rewards around a point and brings up an item for each, 0.15 s apart. PlayAnimation,
 * published as the game's action for this, prepares canvas and overlay and starts ShowOneByOne,
 * which filters, places and spawns. Items come from a pool and have HideAnimation as their
 * completion action.
 */
#include "game/app/rewards_display/panel_floating_reward.h"

#include "engine/scene/assets.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/tweens.h"
#include "game/app/rewards_display/floating_reward.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"

DESCRIBE(PanelFloatingReward, FIELDS(_templateFloatingReward, _canvas, _imageOverlay, _spriteManager, _radius, _yOffset, _spread, TestAnimation)
                                  OPERATIONS(PlayTestAnimation) INTERFACE)

namespace {
const std::string kHiding = "floating_reward_hide_canvas";
}   // namespace

void PanelFloatingReward::OnCreate() {
  _canvas->SetEnabled(false);
  // Without the table, the shared action and sprite manager stay as they were.
  if (!Assets::FindFile("tables/reward_types", {".json"})) return Log::Error("No json reward type data. Please check your config again");
  SpriteManager = _spriteManager;
  OnPlayAnimation = PlayAction(this, &PanelFloatingReward::PlayAnimation);
}

void PanelFloatingReward::OnStart() {
  if (TestAnimation) StartRoutine(TestAtHome());
}

Routine PanelFloatingReward::TestAtHome() {
  // The test takes this button's position as its starting point, so it has to exist first.
  co_await Until([] { return static_cast<bool>(Scene::TryFind("Home/Panel/Play")); });
  co_await Seconds(1);   // it has slid in
  PlayTestAnimation();
}

void PanelFloatingReward::PlayAnimation(List<DailyReward::RewardData> rewards, Vec3 position, std::optional<Vec3> scale, bool hasOverlay, int bonus,
                                        bool useLocalPosition, FloatingRewardLayout layout) {
  // A switch-off still waiting from the last show would hide this one midway.
  tween::WithId(kHiding).Kill();
  tween::Of(_imageOverlay).Kill();
  if (hasOverlay)
    tween::Fade(_imageOverlay, 1, 0.2f).Ease(Ease::Linear);
  else
    _imageOverlay->SetAlpha(0);
  _canvas->SetEnabled(true);
  StartRoutine(ShowOneByOne(rewards, position, scale.value_or(Vec3(1, 1, 1)), bonus, useLocalPosition, layout));
  Log::Info("PanelFloatingReward - PlayAnimation 2");
}

Routine PanelFloatingReward::ShowOneByOne(List<DailyReward::RewardData> rewards, Vec3 position, Vec3 scale, int bonus, bool useLocalPosition,
                                          FloatingRewardLayout layout) {
  // Entries without a type are dropped from a copy, so the caller's list stays whole until it is
  // cleared at the end.
  const List<DailyReward::RewardData> known = rewards.Copy();
  known.RemoveIf([](const DailyReward::RewardData& reward) { return !reward.RewardType; });
  // Pixels are divided by the canvas scale for the layout and multiplied again on spawning: at a
  // factor of 2, a step of 55 becomes 110 pixels.
  const float unit = useLocalPosition ? 1 : _canvas->ScaleFactor();   // they lie equally close on every screen
  const List<Vec3> positions = GetListPositionByLayout(position / unit, scale, known.Count(), layout, useLocalPosition);
  for (int i = 0; i < positions.Count(); i++) {
    SpawnFloatingReward(known[i], positions[i] * unit, scale, bonus, useLocalPosition);
    co_await Seconds(0.15);
  }
  if (positions.Empty()) HideAnimation();   // no item will do it
  rewards.Clear();
}

List<Vec3> PanelFloatingReward::GetListPositionByLayout(Vec3 position, Vec3 scale, int count, FloatingRewardLayout layout,
                                                        bool useLocalPosition) const {
  const float size = scale.x;
  const Vec3 center = position + Vec3(0, size * _yOffset);
  if (count == 1) return {center};
  List<Vec3> positions;
  if (layout == FloatingRewardLayout::Circle) {
    // Each item gets 250 units of the ring: two need a radius of about 80, so in world space 1.8 ×
    // 60 = 108 wins; ten need about 398, which wins.
    const float crowded = 250 * static_cast<float>(count) / (2 * std::numbers::pi_v<float>);   // a whole package needs a larger ring
    positions = GetPositionsInCircle(center, std::max(useLocalPosition ? _radius : 1.8f * _radius, crowded), count);
  } else if (layout == FloatingRewardLayout::Parallel) {
    const float rows = std::nearbyint(static_cast<float>(count) / 2);   // halves to even
    // Five items at size and spread 1 with _yOffset 100: rows is 2, so the first lies 100 + 60 × 2
    // = 220 above the point and the others at 165, 110, 55 and 0, left and right by turns.
    const float top = center.y + size * _yOffset * 0.6f * rows * _spread, step = 55 * size * _spread;
    for (int i = 0; i < count; i++) {
      // Six places are used in turn, so a seventh item appears where the first did, about 0.9 s
      // later.
      const int place = i % 6;
      positions.Add({position.x + (place % 2 == 0 ? -step : step), top - step * static_cast<float>(place), position.z});
    }
  }
  return positions;
}

List<Vec3> PanelFloatingReward::GetPositionsInCircle(Vec3 center, float radius, int count) {
  const int first = count == 2 ? 90 : count == 4 ? 45 : 0;   // two lie side by side, four in a square
  List<Vec3> positions;
  // Whole-number division: seven items stand 51 degrees apart, which leaves a gap of 54 at the
  // end. With no items the division is never reached.
  for (int i = 0; i < count; i++) positions.Add(GetPositionInCircle(center, radius, static_cast<float>(first + i * (360 / count))));
  return positions;
}

Vec3 PanelFloatingReward::GetPositionInCircle(Vec3 center, float radius, float angle) {
  // Sine for x and cosine for y run clockwise from the top, hence the minus: 90 gives x = -1,
  // straight left.
  const float turned = -angle * std::numbers::pi_v<float> / 180;
  return center + Vec3(std::sin(turned), std::cos(turned)) * radius;
}

void PanelFloatingReward::SpawnFloatingReward(const DailyReward::RewardData& reward, Vec3 position, Vec3 scale, int bonus, bool useLocalPosition) {
  const Ref<FloatingReward> item = GetTemplate();
  // A reference into the reward type, so a missing name is filled in there too, and before Init
  // looks up the icon by it.
  std::string& name = reward.RewardType->RewardName;
  if (name.empty()) name = RewardTypeManager()->GetRewardTypeString(reward.RewardType->AbbreviationName);
  item->Init(reward, position, scale, bonus, useLocalPosition);
  item->OnAnimationComplete = Action<>(this, &PanelFloatingReward::HideAnimation);
  // Comes last, because enabling starts the animation with what was set above.
  item->SetActive(true);
}

Ref<FloatingReward> PanelFloatingReward::GetTemplate() {
  // An inactive item counts as free; the pool grows only when all are in use.
  for (const Ref<FloatingReward>& item : _floatingRewards)
    if (!item->IsActive()) return item;
  return SpawnTemplate();
}

Ref<FloatingReward> PanelFloatingReward::SpawnTemplate() {
  _floatingRewards.push_back(Clone(_templateFloatingReward, GetNode()));
  return _floatingRewards.back();
}

void PanelFloatingReward::HideAnimation() {
  tween::Fade(_imageOverlay, 0, 0.2f).Ease(Ease::Linear);
  tween::Call(2, [this] { _canvas->SetEnabled(false); }).Id(kHiding).Target(this);
}

void PanelFloatingReward::PlayTestAnimation() {
  List<DailyReward::RewardData> rewards;
  for (const auto& [code, quantity] : {std::pair("C", 200), std::pair("H", 2), std::pair("M", 2), std::pair("E", 2), std::pair("F", 3)})
    rewards.Add({RewardTypeManager()->GetRewardType(code), quantity});
  PlayAnimation(rewards, Scene::TryFind("Home/Panel/Play")->Position(), Vec3(1, 1, 1), false, 2, false, FloatingRewardLayout::Parallel);
}
