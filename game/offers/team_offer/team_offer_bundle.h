#pragma once

#include "engine/scene/component.h"
#include "game/offers/team_offer/team_offer_configs.h"

class Button;
class GButton;
class Image;
class Text;
namespace VormelLibs {
class IAPButton;
class IAPPriceText;
}   // namespace VormelLibs

// What a bundle holds of one thing.
class TeamOfferRewardItem : public Component {
  COMPONENT(TeamOfferRewardItem, Component)

 public:
  void InitUI(const TeamOfferReward& reward);

 private:
  Ref<Image> imageIcon;
  Ref<Text> textQuantity;
  Ref<Node> loopIcon;   // of what is given for a time
};

// One bundle, with its price and how many of it are left in this season.
class TeamOfferBundle : public Component {
  COMPONENT(TeamOfferBundle, Component)

 public:
  void UpdateUI(const Shared<TeamOfferUIData>& teamOfferUIData, const Shared<TeamOfferData>& offerData);
  void UpdateAvailability();
  void OnUpdate_();       // the countdown
  void OnInfoClicked();   // what each teammate gets
  bool IsSoldOut() const;
  std::string OfferName() const { return teamOfferData ? teamOfferData->OfferName : ""; }

 private:
  Ref<Image> Panel, Label;
  std::vector<Ref<Image>> RewardFrames;
  std::vector<Ref<TeamOfferRewardItem>> rewardItems;
  std::vector<Ref<Text>> giftTexts;
  Ref<VormelLibs::IAPButton> iapButton;
  Ref<VormelLibs::IAPPriceText> iapPriceText;
  Ref<Text> timerText, textAvailable;
  Ref<Node> panelSoldOut, panelAvailable, imageButton, imageButtonGrayScale;
  Ref<Button> buttonInfo;

  Shared<TeamOfferData> teamOfferData;
};
