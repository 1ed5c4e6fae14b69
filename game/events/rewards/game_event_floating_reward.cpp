/*
 * Lets rewards float up one after another over the game, and stores them first if asked to.
 * PlayAnimation starts a routine per call, which computes the places and takes an idle item for
 * each reward or clones a new one. Only the last item of a call reports back, to HideAnimation.
 * Calls may overlap: they share the canvas, the overlay and the items, and _animationCount tells
 * when the last of them is over.
 */
#include "game/events/rewards/game_event_floating_reward.h"

#include "engine/scene/assets.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/rewards_display/panel_floating_reward.h"
#include "game/events/game_event_extensions.h"
#include "game/events/game_event_manager.h"

namespace KVTGameEvent {

DESCRIBE(GameEventFloatingRewardItem, FIELDS(_imageIcon, _textQuantity, loopIcon, tagIcon, decorImages) INTERFACE)
DESCRIBE(GameEventFloatingReward, FIELDS(_canvas, _graphicRaycaster, _imageOverlay, _radius, _yOffset, customPosition) OPERATIONS(PlayTestAnimation))

using DynamicReward::RewardData;

// ---------------------------------------------------------------- one reward

void GameEventFloatingRewardItem::Init(const RewardData& rewardData, Vec3 showPosition, int bonus, bool useLocalPosition) {
  if (!_rewardTypeList) _rewardTypeList = DynamicReward::GameEventRewardTypeList::OfGame();
  const bool isTimed = DynamicReward::IsTimed(rewardData);
  // The double mark is passed on for timed rewards only; for others DoubleCollect has no effect
  // here.
  Prepare(this, {DynamicReward::IconOf(rewardData, *_rewardTypeList), isTimed, isTimed && rewardData.DoubleCollect, rewardData.Quantity, bonus,
                 showPosition, useLocalPosition});
  // The decorations start unseen; PlayAnimation hands them to Rise.
  for (const Ref<Graphic>& decoration : decorImages) decoration->SetAlpha(0);
}

void GameEventFloatingRewardItem::PlayAnimation() {
  GameEventManager::I()->AudioSystem()->PlaySound("FloatingReward_GetItem", false);
  StartRoutine(Rise(this, decorImages));
}

// ---------------------------------------------------------------- all of them

Ref<GameEventFloatingReward> GameEventFloatingReward::Instance() {
  // Gives none without logging when the scene has no such panel.
  static Static<Ref<GameEventFloatingReward>> instance;
  if (!*instance) instance = Scene::FindFirst<GameEventFloatingReward>();
  return instance;
}

void GameEventFloatingReward::OnCreate() {
  _canvas->SetEnabled(false);
  if (_graphicRaycaster) _graphicRaycaster->SetEnabled(false);
}

void GameEventFloatingReward::PlayAnimation(Ref<GameEvent> gameEvent, const List<RewardData>& rewards, Vec3 position, bool hasOverlay, int bonus,
                                            bool useLocalPosition, bool addData) {
  if (addData) {   // before anything flies: the app may end meanwhile
    GameEventExtensions::Rewards pairs;
    // The bonus multiplies what is stored: 200 with a bonus of 2 gives 400. The items get quantity
    // and bonus separately.
    for (const RewardData& reward : rewards) pairs.push_back({reward.RewardName, MultiplySaturated(reward.Quantity, bonus)});
    GameEventExtensions::OnGetRewards(gameEvent, pairs);
  }
  // With no rewards there would be no last item to call HideAnimation, and the count would never
  // come down again. This stands after the storing, before the count is raised.
  if (rewards.Empty()) return;
  _animationCount++;
  // A fade left from an earlier call would go on changing the overlay against the new setting.
  tween::Of(_imageOverlay).Kill();
  hasOverlay ? void(tween::Fade(_imageOverlay, 1, 0.2f).Ease(Ease::Linear)) : _imageOverlay->SetAlpha(0);
  _canvas->SetEnabled(true);
  // Touches are caught only under an overlay; without one the game below stays usable while the
  // rewards fly.
  if (_graphicRaycaster) _graphicRaycaster->SetEnabled(hasOverlay);
  // The routine runs on after this call has returned, so it gets its own copy of the list.
  StartRoutine(ShowOneByOne(rewards.Copy(), position, bonus, useLocalPosition));
  Log::Info("PanelFloatingReward - PlayAnimation 2");
}

Routine GameEventFloatingReward::ShowOneByOne(List<RewardData> rewards, Vec3 position, int bonus, bool useLocalPosition) {
  // The position is divided by the scale and each place multiplied by it, so only the offsets
  // grow. At scale 2, a position of 200 becomes 100, an offset of 30 makes 130, and the result is
  // 260: the centre stays at 200.
  const float unit = useLocalPosition ? 1 : _canvas->ScaleFactor();   // they lie equally close on every screen
  const List<Vec3> places = GetPositions(position / unit, rewards.Count(), useLocalPosition);
  for (int i = 0; i < rewards.Count(); i++) {
    const bool isLast = i == rewards.Count() - 1;
    // If there are fewer places than rewards, the rest start at the given position itself.
    SpawnFloatingReward(rewards[i], i < places.Count() ? places[i] * unit : position, isLast, bonus, useLocalPosition);
    // Three rewards appear at 0, 0.15 and 0.3 seconds; after the last there is nothing to wait
    // for.
    if (!isLast) co_await Seconds(0.15);
  }
}

List<Vec3> GameEventFloatingReward::GetPositions(Vec3 position, int count, bool useLocalPosition) const {
  // Custom places are offsets from the position and ignore _yOffset and _radius.
  if (customPosition.IsEnable) {
    List<Vec3> places;
    for (const Vec2 offset : customPosition.GetCases(count)) places.Add(position + Vec3(offset));
    return places;
  }
  const Vec3 center = position + Vec3(0, _yOffset);
  // A single reward stands in the centre, not on the circle.
  if (count == 1) return {center};
  return PanelFloatingReward::GetPositionsInCircle(center, useLocalPosition ? _radius : 1.8f * _radius, count);
}
Vec3 GameEventFloatingReward::GetPositionInCircle(Vec3 center, float radius, float angle) {
  return PanelFloatingReward::GetPositionInCircle(center, radius, angle);
}

void GameEventFloatingReward::SpawnFloatingReward(const RewardData& rewardData, Vec3 position, bool setAction, int bonus, bool useLocalPosition) {
  const Ref<GameEventFloatingRewardItem> item = GetTemplate();
  item->Init(rewardData, position, bonus, useLocalPosition);
  // Items are reused, so an earlier action has to be cleared; otherwise a call could be counted
  // down twice.
  item->OnAnimationComplete = setAction ? Action<>(this, &GameEventFloatingReward::HideAnimation) : nullptr;
  // Activated only once it is set up, and from then on GetTemplate takes it for busy.
  item->SetActive(true);
}

Ref<GameEventFloatingRewardItem> GameEventFloatingReward::GetTemplate() {
  // An inactive item is free. The list grows only when all are in use, so it ends up as long as
  // the most that ever flew together.
  for (const auto& item : _floatingRewards)
    if (!item->GetNode()->ActiveSelf()) return item;
  return SpawnTemplate();
}
Ref<GameEventFloatingRewardItem> GameEventFloatingReward::SpawnTemplate() {
  if (!_templateGameEventFloatingRewardItem)
    _templateGameEventFloatingRewardItem = Assets::Load<Node>(FolderPathExtensions::GetVariantTemplatePath(*this, "GE_FloatingRewardItem"));
  if (!_templateGameEventFloatingRewardItem) {
    Log::Error("No prefab GE_FloatingRewardItem to load.");
    return nullptr;
  }
  // Cloned under this node and kept in the list, so that it can be found again once it is
  // inactive.
  _floatingRewards.push_back(Clone(_templateGameEventFloatingRewardItem, GetNode())->Get<GameEventFloatingRewardItem>());
  return _floatingRewards.back();
}

void GameEventFloatingReward::HideAnimation() {
  tween::Fade(_imageOverlay, 0, 0.2f).Ease(Ease::Linear);
  // With two calls under way, the first to end lowers the count to 1 and leaves the canvas on; the
  // second reaches 0 and turns it off. The delay lets the overlay finish fading.
  Later(0.2f, [this] {   // others may still fly
    if (--_animationCount > 0) return;
    _canvas->SetEnabled(false);
    if (_graphicRaycaster) _graphicRaycaster->SetEnabled(false);
  });
}

void GameEventFloatingReward::PlayTestAnimation() {
  // The last argument is true, so this test really stores its rewards.
  PlayAnimation(nullptr, {{"C", 200, false, ""}, {"MTime", 200, false, ""}, {"E", 20, true, "YourCustomName"}}, {}, true, 1, true, true);
}

}   // namespace KVTGameEvent
