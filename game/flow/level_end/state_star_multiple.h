#pragma once

#include "engine/time/tween.h"
#include "engine/ui/graphics/sprite.h"
#include "game/app/game_state.h"

class ButtonRewardedAd;
class GButton;
class RemoveAdsOffer;
class Text;

// Multiplies the stars of a won level for a video, by what a swinging needle points to.
class StateStarMultiple : public GameState {
  COMPONENT(StateStarMultiple, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

  void OnClaimClicked();
  void OnMultipleClaimClicked();
  int MultipleIndex() const;   // under the needle
  int GetMultipleIndex(float x) const;

  // ---------------------------------------------------------------- the offer to remove ads
  void OnClicked();
  void OnBoughtRemoveAdSpecial();
  void OnPurchaseFail();
  void OnClickRemove() {}

 private:
  void SwingNeedle();
  void CheckShowMultiChest();
  static int GetDataLevelChest();
  void AddChestProgress(int bonus, bool isEnd);
  void ShowChest(int progress);
  void Multiply(int times);
  Routine AfterMultiple(int times);
  Routine CountUp(int stars, int total);
  void ThrowStars();
  void ExitPopup();

  Ref<Text> TextMultiple, TextStarQuanlity, txtChestProgress;
  Ref<GButton> _gButtonMultiple;
  Ref<ButtonRewardedAd> buttonRewardedAd;
  Ref<Node> Indicator, starChest, chestLock, chestUnLock, StarTemplate, StarTargetl;
  Ref<Image> imgChestProgress, _imageProgressBar;
  std::vector<Shared<Sprite>> _spritesProgressBar;   // one for each option
  std::vector<Ref<Node>> factors;                    // the numbers on them
  Ref<RemoveAdsOffer> PanelNoAds;

  int progressBarOption = 0, multipleIndex = 5, oldStarChest = 0;
  Tween needle;
  std::vector<Ref<Node>> _stars;
  bool isDecided = false;
};
