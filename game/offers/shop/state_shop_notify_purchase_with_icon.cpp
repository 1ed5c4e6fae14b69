/*
 * Lays out rewards as icons in two groups, coins and everything else, and reveals them as a chain
 * of tweens: the title, then the second title, the effect and both groups together, and at last
 * the buttons. The parameter read on entry is kept for the exit, which after a purchase fades the
 * popup, lets the rewards fly, runs the callback and clears the icons. Icons are made anew for
 * each opening, so old ones are removed before the groups are filled.
 */
#include "game/offers/shop/state_shop_notify_purchase_with_icon.h"

#include "engine/base/text.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "game/app/rewards_display/reward_item.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"

DESCRIBE(StateShopNotifyPurchaseWithIcon, FIELDS(btnContinue, title, secondTitle, appearEffect, gridContainer, coinContainer, rewardItemTemplate,
                                                 rewardTypeList, customCoinSprite) OPERATIONS(OnContinue))

void StateShopNotifyPurchaseWithIcon::OnCreate() {
  // Taken before BuildGrid first moves the groups. Read any later, a centred position could be
  // mistaken for the designed one.
  coinContainerPos = coinContainer->AnchoredPosition();
  gridContainerPos = gridContainer->AnchoredPosition();
}

void StateShopNotifyPurchaseWithIcon::OnEnter(bool isAnim) {
  IsOpen = true;
  _parameter = Parameter().Get<RewardAnimationParameter>();
  if (_canvasGroup) _canvasGroup->SetAlpha(1);
  // Hidden on every opening, since the last one left them visible. The buttons come back only at
  // the end of the chain, so nobody continues halfway through it.
  for (const auto& part : {title, secondTitle, appearEffect, gridContainer, coinContainer}) part->SetActive(false);
  for (const auto& button : btnContinue) button->SetActive(false);
  RemoveIcons();
  if (_parameter.RewardDatas && _parameter.RewardDatas.Count() > 0) {
    BuildGrid();
    Reveal();
  } else {   // nothing to reveal, but it must close
    title->SetActive(true);
    ShowButtons();
  }
  GameState::OnEnter(isAnim);
}

void StateShopNotifyPurchaseWithIcon::BuildGrid() {
  if (!rewardTypeList) rewardTypeList = KVTGameEvent::DynamicReward::GameEventRewardTypeList::OfGame();
  for (const auto& reward : _parameter.RewardDatas) {
    const std::string code = reward.RewardType ? reward.RewardType->AbbreviationName : "",
                      name = reward.RewardType ? reward.RewardType->RewardName : code;
    // Either sign is enough: the code "C" in upper or lower case, or "coin" anywhere in the name,
    // as in "GoldCoins". A reward without a type has both texts empty and goes to the grid.
    const bool isCoin = ToLower(code) == "c" || ToLower(name).find("coin") != std::string::npos;
    const Ref<Node> item = Clone(rewardItemTemplate, isCoin ? coinContainer : gridContainer);
    item->SetActive(true);
    item->SetLocalScale(Vec3{1, 1, 1} * (isCoin ? 3.0f : 2.4f));
    Shared<Sprite> icon = rewardTypeList->GetSpriteByName(name);
    if (!icon) icon = rewardTypeList->GetSpriteBySpriteName(name);
    // Replaces whatever icon was found from 10000 up; 9999 still keeps its own.
    if (reward.Quantity > 9999 && customCoinSprite) icon = customCoinSprite;
    item->Get<MetaLayer::DynamicReward::RewardItem>()->SetUI(icon, reward.Quantity, code, name);
    _spawnedItems.push_back(item);
  }
  // One group alone stands in the middle.
  const bool hasBoth = !coinContainer->Children().empty() && !gridContainer->Children().empty();
  coinContainer->SetAnchoredPosition(hasBoth ? coinContainerPos : Vec2());
  gridContainer->SetAnchoredPosition(hasBoth ? gridContainerPos : Vec2());
}

void StateShopNotifyPurchaseWithIcon::Reveal() {
  const auto grow = [](const Ref<Node>& node, std::function<void()> next) {
    // A tween left from an earlier opening would work against the new one, and could start its
    // next step too early.
    tween::OfAll(node).Kill();
    node->SetActive(true);
    node->SetLocalScale({0, 0, 0});
    tween::Scale(node, 1, 0.35f).Ease(Ease::OutBack).OnComplete(std::move(next));
  };
  // The copy capture takes grow along, because this function has returned by the time the title
  // has grown.
  grow(title, [=, self = Ref<StateShopNotifyPurchaseWithIcon>(this)] {
    if (!self) return;
    grow(self->secondTitle, [] {});
    self->appearEffect->SetActive(true);
    grow(self->gridContainer, [] {});
    // The buttons wait for the coin group even if it holds no coins. An empty group is scaled just
    // the same, so the chain reaches its end either way.
    grow(self->coinContainer, [self] {
      if (self) self->ShowButtons();
    });
  });
}

void StateShopNotifyPurchaseWithIcon::ShowButtons() {
  for (const auto& button : btnContinue) {
    const Ref<Node> node = button->GetNode();
    node->SetActive(true);
    node->SetLocalScale({0, 0, 0});
    tween::Scale(node, 1, 0.35f).Ease(Ease::OutBack);
  }
}

void StateShopNotifyPurchaseWithIcon::OnContinue() {
  // Closing starts before the signal, so listeners find the popup already on its way out.
  Close();
  OnContinueClicked->Raise();
}

void StateShopNotifyPurchaseWithIcon::OnExit(bool isAnim) {
  IsOpen = false;
  GameState::OnExit(isAnim);
  // Without a purchase nothing flies and the callback is not run, so the icons can go at once.
  if (!_parameter.Purchased) return RemoveIcons();
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut);
  tween::Call(durationOut, [parameter = _parameter, self = Ref<StateShopNotifyPurchaseWithIcon>(this)] {   // the popup may be gone by then
    if (parameter.RewardDatas)
      GameData::PlayAnimationIncreaseReward(parameter.RewardDatas, {}, {}, false, 1, true, false, FloatingRewardLayout::Circle);
    if (parameter.Callback) parameter.Callback();
    // If the popup was opened again during the delay, the icons in the list belong to the new
    // opening and must stay.
    if (self && !self->IsShown()) self->RemoveIcons();
  });
}

void StateShopNotifyPurchaseWithIcon::RemoveIcons() {
  // The list is emptied before anything is destroyed, so a second call finds nothing to do.
  for (const auto& item : std::exchange(_spawnedItems, {}))
    if (item) Destroy(item);
}
