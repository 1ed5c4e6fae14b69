/*
 * Gives views read access to the loaded theme, one value at a time. Nearly all getters pass a
 * pointer to a ThemeData member down to the private helpers, which ask LoadedTheme() for the theme
 * and read that member from it. The theme is asked for anew on each call and nothing is cached
 * here, so a getter follows whatever the derived class returns at that moment. Absence shows in
 * two ways: IfLoaded and ColourOf give an empty optional, while Of gives a default-constructed
 * value.
 */
#pragma once

#include "game/meta/weekly_challenge/config/theme_data.h"

// What views take from the theme of the season, each a field of ThemeData. Nothing while there is no challenge or no theme.
class WeeklyThemeGetters {
 public:
  // Virtual, so that a derived object can be deleted through a pointer to this class.
  virtual ~WeeklyThemeGetters() = default;
  // The one method a derived class has to supply. Null means that there is no theme, and it is
  // tested before each read. Getters return copies of the fields and do not keep the pointer, so
  // it only has to stay valid during the call that asked for it.
  virtual const ThemeData* LoadedTheme() const = 0;

  // ---- everywhere, at home, in levels
  std::string GetWeeklyChallengeTitle() const { return Of(&ThemeData::WeeklyChallengeTitle); }
  // Getters for sprites and nodes go through Of, so without a theme they return a
  // default-constructed handle. Callers can't tell that from a theme that leaves the field unset.
  Shared<Sprite> GetWeeklyChallengeGrandPrizeLabel() const { return Of(&ThemeData::WeeklyChallengeGrandPrizeLabel); }
  // Colours come as optionals because a default Colour would look like a real choice. An empty
  // result lets the caller keep the colour it already has.
  std::optional<Colour> GetWeeklyChallengeThemeColor() const { return ColourOf(&ThemeData::WeeklyChallengeThemeColor); }
  std::optional<Colour> GetWeeklyChallengeBackgroundColor() const { return ColourOf(&ThemeData::WeeklyChallengeBackgroundColor); }
  Shared<Sprite> GetObjectIcon() const { return Of(&ThemeData::ObjectIcon); }
  // Virtual, unlike GetObjectIcon above, so a derived class can answer with an icon that is not
  // the theme's.
  virtual Shared<Sprite> GetGameplayObjectIcon() const { return Of(&ThemeData::GameplayObjectIcon); }
  Shared<Sprite> GetWillLoseObjectIcon() const { return Of(&ThemeData::WillLoseObjectIcon); }
  Shared<Sprite> GetOfferButtonIcon() const { return Of(&ThemeData::OfferButtonSprite); }
  Shared<Sprite> GetOfferButtonBackground() const { return Of(&ThemeData::OfferButtonBackground); }
  Shared<Sprite> GetOfferButtonTimeBackground() const { return Of(&ThemeData::OfferButtonTimeBackground); }
  Ref<Node> GetOfferButtonEffect() const { return Of(&ThemeData::WeeklyOfferButtonEffect); }
  Shared<Sprite> GetButtonWeeklyPanelDisableUI() const { return Of(&ThemeData::DisableUI); }
  Ref<Node> GetButtonWeeklyPanelDecorDisableUI() const { return Of(&ThemeData::DecorDisableUI); }
  std::optional<Colour> GetButtonWeeklyTextLevelColor() const { return ColourOf(&ThemeData::TextLevelColor); }
  Ref<Node> GetButtonWeeklyOfferDecor() const { return Of(&ThemeData::DecorObject); }

  // ---- the ladder
  std::optional<Colour> GetWeeklyChallengeProgressFrameColor() const { return ColourOf(&ThemeData::ColorProgressFrame); }
  std::optional<Colour> GetWeeklyChallengeProgressForegroundColor() const { return ColourOf(&ThemeData::ColorProgressForeground); }
  std::optional<Colour> GetWeeklyChallengeProgressBackgroundColor() const { return ColourOf(&ThemeData::ColorProgressBackground); }
  Shared<Sprite> GetWeeklyChallengeProgressBackgroundSprite() const { return Of(&ThemeData::SpriteProgressBackground); }
  Shared<Sprite> GetPopupWeeklyChallengeBackground() const { return Of(&ThemeData::Background); }
  // Reads ClockBackground: getter and field have different names here, so look for the field when
  // changing the theme's data.
  Shared<Sprite> GetPopupWeeklyChallengeTitleBackground() const { return Of(&ThemeData::ClockBackground); }
  Ref<Node> GetLastRewardDecoration() const { return Of(&ThemeData::LastRewardDecoration); }
  Ref<Node> GetPopupWeeklyChallengeDecoration() const { return Of(&ThemeData::Decoration); }
  // Returns a colour, though the name doesn't say so.
  std::optional<Colour> GetPopupWeeklyChallengeProgressbarHolder() const { return ColourOf(&ThemeData::ColorProgressHolder); }
  Shared<Sprite> GetPopupWeeklyChallengeTimerBox() const { return Of(&ThemeData::TimerBox); }
  std::optional<Colour> GetPopupWeeklyChallengeTimerBoxColor() const { return ColourOf(&ThemeData::TimerBoxColor); }
  std::optional<Colour> GetPopupWeeklyChallengeSubBackgroundColor() const { return ColourOf(&ThemeData::WeeklyChallengeSubBackgroundColor); }
  std::optional<Colour> GetPopupWeeklyChallengeTextureColor() const { return ColourOf(&ThemeData::WeeklyChallengeTextureColor); }
  std::string GetPopupWeeklyChallengeMaterialTitle() const { return Of(&ThemeData::MaterialTitleFont); }
  std::optional<Colour> GetPopupWeeklyChallengeColorTitle() const { return ColourOf(&ThemeData::ColorWeeklyChallengeTitle); }
  std::optional<Colour> GetPopupWeeklyChallengeNormalButton() const { return ColourOf(&ThemeData::ColorNormalCell); }
  std::optional<Colour> GetPopupWeeklyChallengeCurrentButton() const { return ColourOf(&ThemeData::ColorCurrentCell); }
  Shared<Sprite> GetPopupWeeklyChallengeCheckPointDecoration() const { return Of(&ThemeData::CheckPointDecoration); }
  Shared<Sprite> GetPopupWeeklyChallengeNormalCheckPointNumber() const { return Of(&ThemeData::SpriteNumCheckPointNormal); }
  Shared<Sprite> GetPopupWeeklyChallengeCompleteCheckPointNumber() const { return Of(&ThemeData::SpriteNumCheckPointComplete); }
  Shared<Sprite> GetPopupWeeklyChallengeSpriteCheckPointLadder() const { return Of(&ThemeData::SpriteCheckPointLadder); }
  // Goes through IfLoaded and not Of, since a default ImageType could not be told from one that
  // the theme chose.
  std::optional<ImageType> GetPopupWeeklyChallengeImageTypeCheckPointLadder() const { return IfLoaded(&ThemeData::ImageTypeCheckPointLadder); }
  // Both values are read from the same theme in one call, so they always fit together; the result
  // is empty as a whole or complete.
  std::optional<std::pair<ImageType, float>> GetPopupWeeklyChallengeBackgroundTextureImageType() const;
  // Here -1 stands for a missing theme, as a real font size is not negative: a theme with 42 gives
  // 42, no theme gives -1. Test for it before using the number as a size.
  float GetTitleMaximumFontSize() const { return IfLoaded(&ThemeData::TitleMaximumFontSize).value_or(-1); }

  // ---- the announcement
  std::string GetPopupWeeklyNotificationDescription() const;   // with its line breaks
  Ref<Node> GetPopupWeeklyNotificationDecoration() const { return Of(&ThemeData::WeeklyNotificationDecoration); }
  Ref<Node> GetPopupWeeklyNotificationEffect() const { return Of(&ThemeData::WeeklyNotificationEffect); }
  std::optional<Colour> GetPopupWeeklyNotificationCustomTitleColor() const { return ColourOf(&ThemeData::WeeklyNotificationCustomTitleColor); }
  std::optional<Colour> GetPopupWeeklyNotificationCustomCloseButtonColor() const {
    return ColourOf(&ThemeData::WeeklyNotificationCustomCloseButtonColor);
  }
  std::optional<Colour> GetPopupWeeklyNotificationCustomDescriptionColor() const {
    return ColourOf(&ThemeData::WeeklyNotificationCustomDescriptionColor);
  }
  std::optional<Colour> GetPopupWeeklyNotificationCustomTitleBackgroundColor() const {
    return ColourOf(&ThemeData::WeeklyNotificationCustomTitleBackgroundColor);
  }
  Ref<Node> GetPopupWeeklyNotificationBackgroundPattern() const { return Of(&ThemeData::WeeklyNotificationBackgroundPattern); }
  Ref<Node> GetPopupWeeklyNotificationPopupFrame() const { return Of(&ThemeData::WeeklyNotificationPopupFrame); }
  // Has three answers: empty without a theme, otherwise the theme's true or false. Of would turn
  // the missing theme into false. It is virtual, so a derived class can decide differently.
  virtual std::optional<bool> GetPopupWeeklyNotificationPopupFrameBehidePopup() const {
    return IfLoaded(&ThemeData::WeeklyNotificationPopUpFrameBehidePopup);
  }
  // Without a theme this is false, the value of bool(). Ask it before using the gradient below:
  // that getter returns the theme's gradient whenever a theme is loaded, whatever this flag says.
  bool IsEnableGradientFramePopupWeeklyNotification() const { return Of(&ThemeData::UsingGradientForFrame); }
  std::optional<ColourGradient> GetGradientFramePopupWeeklyNotification() const {
    return IfLoaded(&ThemeData::WeeklyNotificationPopUpFrameEffectGradient);
  }

  // ---- the offer
  Ref<Node> GetPopupWeeklyOfferUI() const { return Of(&ThemeData::WeeklyOfferUI); }
  Ref<Node> GetPopupWeeklyOfferBackground() const { return Of(&ThemeData::WeeklyOfferBackgroundUI); }
  Shared<Sprite> GetPopupWeeklyOfferChest() const { return Of(&ThemeData::WeeklyOfferChest); }
  Ref<Node> GetPopupWeeklyOfferDecor() const { return Of(&ThemeData::WeeklyOfferDecor); }
  Shared<Sprite> GetWeeklyOfferPanelDoubleCollectSprite() const { return Of(&ThemeData::WeeklyOfferPanelDoubleCollectSprite); }
  Shared<Sprite> GetWeeklyOfferLabelDoubleCollectSprite() const { return Of(&ThemeData::WeeklyOfferLabelDoubleCollectSprite); }
  Ref<Node> GetPopupOpenWeeklyOfferUI() const { return Of(&ThemeData::OpenWeeklyOfferUI); }

 private:
  template <class T>
  std::optional<T> IfLoaded(T ThemeData::*field) const {
    // Kept in a local, so that the null test and the read concern the same theme even if a second
    // call to LoadedTheme() would answer differently.
    const ThemeData* theme = LoadedTheme();
    return theme ? std::optional(theme->*field) : std::nullopt;
  }
  // Folds a missing theme into T(), for example an empty string or false, so T must be
  // default-constructible. Use IfLoaded instead where the caller has to notice the difference.
  template <class T>
  T Of(T ThemeData::*field) const {
    return IfLoaded(field).value_or(T());
  }
  // Not a template, so a getter that names a member of another type does not compile.
  std::optional<Colour> ColourOf(Colour ThemeData::*field) const { return IfLoaded(field); }
};
