/*
 * Names the fields of a theme for the record system, so that its pictures, colours, texts and
 * template nodes can be handled by name. There is no behaviour here: the values are only held, and
 * it is for other code to put them on screen. A field added to the class has to be added to its
 * list as well, or the description doesn't know it; a renamed one has to be renamed in both
 * places.
 */
#include "game/meta/weekly_challenge/config/theme_data.h"

// ThemeData holds a gradient by value for the frame of the announcement, so the gradient needs a
// description of its own. Untouched, it runs from opaque black to opaque white.
DESCRIBE(ColourGradient, FIELDS(start, end))
DESCRIBE(ThemeData,
         FIELDS(WeeklyChallengeTitle, WeeklyChallengeGrandPrizeLabel, WeeklyChallengeThemeColor, WeeklyChallengeTextureColor,
                WeeklyChallengeSubBackgroundColor, WeeklyChallengeBackgroundColor, PlayButtonEffect, PlayButtonSprite, OfferButtonSprite,
                OfferButtonTimeBackground, OfferButtonBackground, ObjectIcon, DisableUI, DecorDisableUI, TextLevelColor, DecorObject,
                LastRewardDecoration, IsEnableLight, ClockBackground, Background, Decoration, TimerBox, TimerBoxColor, ColorProgressFrame,
                ColorProgressForeground, ColorProgressBackground, SpriteProgressBackground, CheckPointDecoration, MaterialTitleFont,
                ColorWeeklyChallengeTitle, ColorCurrentCell, ColorNormalCell, ColorProgressHolder, SpriteNumCheckPointNormal,
                SpriteNumCheckPointComplete, SpriteCheckPointLadder, ImageTypeCheckPointLadder, BackgroundTextureImageType,
                BackgroundTexturePixelsPerUnitMultiplier, TitleMaximumFontSize, WeeklyOfferUI, WeeklyOfferBackgroundUI, WeeklyOfferButtonEffect,
                WeeklyOfferDecor, OpenWeeklyOfferUI, WeeklyOfferChest, WeeklyOfferPanelDoubleCollectSprite, WeeklyOfferLabelDoubleCollectSprite,
                WeeklyNotificationDecoration, WeeklyNotificationEffect, WeeklyNotificationBackgroundPattern, WeeklyNotificationPopupFrame,
                WeeklyNotificationDescription, WeeklyNotificationCustomTitleColor, WeeklyNotificationCustomCloseButtonColor,
                WeeklyNotificationCustomDescriptionColor, WeeklyNotificationCustomTitleBackgroundColor, WeeklyNotificationPopUpFrameBehidePopup,
                UsingGradientForFrame, WeeklyNotificationPopUpFrameEffectGradient, WillLoseObjectIcon, GameplayObjectIcon, WeeklyChallengeObject))
