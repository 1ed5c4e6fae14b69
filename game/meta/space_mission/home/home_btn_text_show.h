#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"

class Image;
class Text;

// What a stage's home button tells: the player's rank, and that a prize waits. A gained step stays pending until it has flown in.
class HomeBtnTextShow : public Component {
  COMPONENT(HomeBtnTextShow, Component)

 public:
  void PreUpdateUserRankData(int userRankNum, int currentStep, bool hasInitBtnValue, bool isUserWin);   // -1, -1: not in the race
  void TriggerUpdateUserRankBtn();
  void ShowNoInternet(bool isNoInternet);
  void OnDoneFXUpdateUserRankBtn();

 protected:
  void OnCreate() override;

 private:
  void ShowTime(bool isOpen);
  int _prevStep = 0, _currStep = 0, _currRank = -1;
  bool _isUserWin = false;

  Ref<Text> userRank, openTMP;
  Ref<Image> timeBarBgImg;
  Shared<Sprite> timeUIBarOpen, timeUIBarNormal;   // the second may be none: the time stands on nothing then
  Ref<Node> timeTMPObj, rankBadge;
  std::string textOpen = "OPEN";
  bool isIgnoreDefaultFx = false;   // later updates wait for the effect
  Event<int> triggerFXUpdateHomeBtnStep;
};
