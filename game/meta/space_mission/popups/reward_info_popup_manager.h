#pragma once

#include "engine/ui/layout/grid_layout.h"
#include "game/meta/space_mission/popups/ui_rect_cvg_component.h"
#include "game/meta/space_mission/popups/ui_reward_item.h"
#include "game/meta/space_mission/singleton.h"

using CustomGridLayoutGroup = GridLayout;   // the race's name for it; its last line has a place of its own (alignLastLine)

// The bubble beside a chest that tells what is in it. A second tap on the chest closes it.
class RewardInfoPopupManager : public SpaceMissionPlugin::Singleton<RewardInfoPopupManager> {
  COMPONENT(RewardInfoPopupManager, Component)

 public:
  void OnShowInfoPanel(const List<SpaceMissionReward>& rewards, Ref<Node> anchor, Ref<Node> parent, float additionYOffset);
  void OnCloseInfoPanel();
  void SetSpriteForInfoPnl(const Shared<Sprite>& picture);

 protected:
  void OnCreate() override;
  void OnDisable() override { ResetPanel(); }

 private:
  void ResetPanel();
  void LayOutGrid(int items);

  uint64_t _prevInstanceId = 0;
  Ref<Node> _desPosRect, _desPosRectParent;
  int _rewardHorDirection = 1, _rewardVerDirection = 1;

  float popupZoomInDuration = 0.1f, offsetYInfoPopup = -65, offsetYFlipInfoPopup = -300;
  Vec2 pivotCase1Items{0.5f, 1}, pivotCase2Items{0.35f, 1}, pivotCase3Items{0.2f, 1}, pivotCase4Items{0.2f, 1};
  int overrideTopPaddingUp = 0, overrideBotPaddingUp = 0, overrideTopPaddingDown = 0, overrideBotPaddingDown = 0;
  Shared<Sprite> pnlUp, pnlDown;
  Ref<Image> ownImg;
  Ref<Node> checkOutSideClickPnl, popupOriginPosRect;
  Ref<CustomGridLayoutGroup> gridLayoutGroup;
  SpaceMissionPlugin::UIRectCvgComponent popupInfoPnl;
  List<Ref<UIRewardItem>> rewardInfoItemList;
};
