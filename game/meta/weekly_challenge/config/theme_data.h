#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/image.h"

struct ColourGradient {
  Colour start{0, 0, 0, 1}, end{1, 1, 1, 1};
  RECORD(ColourGradient)
};

// What a theme dresses the challenge in: assets/DataAssets/ThemeLeaf and its like. Its objects are templates to be copied; they lie
// below it, and it never runs itself.
class ThemeData : public Component {
  COMPONENT(ThemeData, Component)

 public:
  // ---- everywhere
  std::string WeeklyChallengeTitle;
  Shared<Sprite> WeeklyChallengeGrandPrizeLabel;
  Colour WeeklyChallengeThemeColor, WeeklyChallengeTextureColor, WeeklyChallengeSubBackgroundColor, WeeklyChallengeBackgroundColor;

  // ---- at home
  Ref<Node> PlayButtonEffect;
  Shared<Sprite> PlayButtonSprite;
  Shared<Sprite> OfferButtonSprite, OfferButtonTimeBackground, OfferButtonBackground;
  Shared<Sprite> ObjectIcon;   // of what is collected
  Shared<Sprite> DisableUI;
  Ref<Node> DecorDisableUI;
  Colour TextLevelColor{0.9843137f, 0.9019608f, 0.227451f, 1};
  Ref<Node> DecorObject;   // on the offer's button
  bool IsEnableLight = false;

  // ---- the ladder
  Shared<Sprite> ClockBackground, Background;   // of the title; of the popup
  Ref<Node> Decoration;
  Ref<Node> LastRewardDecoration;   // around the last reward while it waits to be claimed
  Shared<Sprite> TimerBox;
  Colour TimerBoxColor;
  Colour ColorProgressFrame, ColorProgressForeground, ColorProgressBackground;
  Shared<Sprite> SpriteProgressBackground, CheckPointDecoration;
  std::string MaterialTitleFont;   // a text style
  Colour ColorWeeklyChallengeTitle, ColorCurrentCell, ColorNormalCell, ColorProgressHolder;
  Shared<Sprite> SpriteNumCheckPointNormal, SpriteNumCheckPointComplete, SpriteCheckPointLadder;
  ImageType ImageTypeCheckPointLadder = ImageType::Automatic, BackgroundTextureImageType = ImageType::Automatic;
  float BackgroundTexturePixelsPerUnitMultiplier = 1, TitleMaximumFontSize = -1;

  // ---- the offer
  Ref<Node> WeeklyOfferUI, WeeklyOfferBackgroundUI, WeeklyOfferButtonEffect, WeeklyOfferDecor, OpenWeeklyOfferUI;
  Shared<Sprite> WeeklyOfferChest, WeeklyOfferPanelDoubleCollectSprite, WeeklyOfferLabelDoubleCollectSprite;

  // ---- the announcement
  Ref<Node> WeeklyNotificationDecoration, WeeklyNotificationEffect, WeeklyNotificationBackgroundPattern, WeeklyNotificationPopupFrame;
  std::string WeeklyNotificationDescription;
  Colour WeeklyNotificationCustomTitleColor{0, 0, 0, 0}, WeeklyNotificationCustomCloseButtonColor{0, 0, 0, 0},
      WeeklyNotificationCustomDescriptionColor{0, 0, 0, 0},
      WeeklyNotificationCustomTitleBackgroundColor{0, 0, 0, 0};   // without any: as the popup has it
  bool WeeklyNotificationPopUpFrameBehidePopup = false, UsingGradientForFrame = false;
  ColourGradient WeeklyNotificationPopUpFrameEffectGradient;

  // ---- in levels
  Shared<Sprite> WillLoseObjectIcon, GameplayObjectIcon;
  std::string WeeklyChallengeObject;   // the toy's id in the catalogue
};
