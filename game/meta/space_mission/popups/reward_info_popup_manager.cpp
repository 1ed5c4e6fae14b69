/*
 * Places a bubble with a list of rewards beside a node, fills it and zooms it in. The anchor's
 * place, or its parent's if one is given, decides two directions; the picture, mirroring, pivot,
 * padding and offset follow them, so they are set before LayOutGrid runs. The anchor's id tells
 * whether a call opens the bubble or closes it, and 0 stands for a closed one.
 */
#include "game/meta/space_mission/popups/reward_info_popup_manager.h"

#include "engine/time/tween.h"
#include "engine/ui/graphics/image.h"

DESCRIBE(RewardInfoPopupManager,
         FIELDS(popupZoomInDuration, offsetYInfoPopup, offsetYFlipInfoPopup, pivotCase1Items, pivotCase2Items, pivotCase3Items, pivotCase4Items,
                overrideTopPaddingUp, overrideBotPaddingUp, overrideTopPaddingDown, overrideBotPaddingDown, pnlUp, pnlDown, ownImg,
                checkOutSideClickPnl, popupOriginPosRect, gridLayoutGroup, popupInfoPnl) OPERATIONS(OnCloseInfoPanel))

void RewardInfoPopupManager::OnCreate() {
  Singleton::OnCreate();
  ResetPanel();
  SpaceMissionObjectPool::I()->RegisterObject(popupInfoPnl.TemplateRewardItem, UIRewardItem::kTag);
}

void RewardInfoPopupManager::OnShowInfoPanel(const List<SpaceMissionReward>& rewards, Ref<Node> anchor, Ref<Node> parent, float additionYOffset) {
  if (anchor->Id() == _prevInstanceId) return OnCloseInfoPanel();
  const Ref<Node>& panel = popupInfoPnl.rect;
  popupInfoPnl.sceneObject->SetActive(true);
  _desPosRect = anchor;
  _desPosRectParent = parent ? parent : anchor;
  checkOutSideClickPnl->SetActive(true);
  _prevInstanceId = anchor->Id();
  UIRewardItem::Renew(rewardInfoItemList, rewards, panel, 1);

  _rewardHorDirection = _desPosRectParent->LocalPosition().x > 0 ? -1 : 1;
  // By default a height above -300 gives 1 and the rest -1: y = -100 makes 200 and so 1, y = -400
  // makes -100 and so -1.
  _rewardVerDirection = _desPosRectParent->LocalPosition().y - offsetYFlipInfoPopup > 0 ? 1 : -1;
  SetSpriteForInfoPnl(_rewardVerDirection > 0 ? pnlDown : pnlUp);
  const float across = static_cast<float>(_rewardHorDirection);
  for (int i = 0; i < rewards.Count(); i++)
    rewardInfoItemList[i]->SetData(rewards[i], UIRewardItem::PictureOf(rewards[i]), rewards[i].amount, rewards[i].IsTime(), across, 1, 1);

  tween::Of(panel).Kill();
  tween::Scale(panel, Vec3(across, 1, 1), popupZoomInDuration).Ease(Ease::OutBack);
  LayOutGrid(rewards.Count());
  // With -65 and no addition, y changes by +65 for direction 1 and by -65 for -1, times the scale
  // of the panel's parent.
  const float up = -(offsetYInfoPopup + additionYOffset) * static_cast<float>(_rewardVerDirection);
  panel->SetPosition(anchor->Position() + Vec3(0, up * panel->Parent()->Scale().y, 0));
}

void RewardInfoPopupManager::LayOutGrid(int items) {
  // Up to 3 items stand in one row; 5 go as 3 and 2, 9 as three rows of 3, and the other counts
  // take 4 columns. An empty list still gets one column, and more than 12 items are logged but
  // laid out all the same.
  const int columns = items <= 2 ? std::max(items, 1) : items == 3 || items == 5 || items == 9 ? 3 : 4;
  if (items < 1 || items > 12)
    Log::Error("Choose default infoGrid. Due to invalid itemAmount: " + ToText(items) + "ItemAmount need to be <=12 for UI best fit");
  gridLayoutGroup->constraint = GridCount::Columns;
  gridLayoutGroup->count = columns;
  Vec2 pivot = columns == 1 ? pivotCase1Items : columns == 2 ? pivotCase2Items : columns == 3 ? pivotCase3Items : pivotCase4Items;
  if (_rewardVerDirection < 0) pivot.y = 0;
  popupInfoPnl.rect->SetPivot(pivot);
  // 0 counts as not set, so it is logged, yet used below as it is.
  if (!overrideTopPaddingUp || !overrideBotPaddingUp || !overrideTopPaddingDown || !overrideBotPaddingDown)
    Log::Error("Need input override Top/Bot padding for info panel!");
  gridLayoutGroup->padding.y = static_cast<float>(_rewardVerDirection > 0 ? overrideTopPaddingDown : overrideTopPaddingUp);
  gridLayoutGroup->padding.w = static_cast<float>(_rewardVerDirection > 0 ? overrideBotPaddingDown : overrideBotPaddingUp);
}

void RewardInfoPopupManager::ResetPanel() {
  tween::Of(popupInfoPnl.rect).Kill();
  popupInfoPnl.rect->SetLocalScale({0, 0, 0});
  checkOutSideClickPnl->SetActive(false);
  popupInfoPnl.sceneObject->SetActive(false);
  popupInfoPnl.rect->SetPosition(popupOriginPosRect->Position());
  // Clearing the id lets the next tap on the same anchor open the bubble again.
  _prevInstanceId = 0;
}

void RewardInfoPopupManager::OnCloseInfoPanel() {
  ResetPanel();
  UIRewardItem::Return(rewardInfoItemList);
}

void RewardInfoPopupManager::SetSpriteForInfoPnl(const Shared<Sprite>& picture) { ownImg->SetSprite(picture); }
