/*
 * Fills and opens the four popups of the challenge. Each method asks the theme getters for its
 * art, texts and colours, passes them to the popup's InitUI and finishes in Opened. Outside the
 * challenge they return without opening anything, and three of them also give up when a piece they
 * can't do without is absent. Values that the popup looks up by name travel in a ValueMap, where
 * an absent key stands for "not given".
 */
#include "engine/ui/graphics/image.h"
#include "game/meta/weekly_challenge/effects/collect_object_utilities.h"
#include "game/meta/weekly_challenge/popups/state_open_weekly_offer.h"
#include "game/meta/weekly_challenge/popups/state_weekly_challenge.h"
#include "game/meta/weekly_challenge/popups/state_weekly_notification.h"
#include "game/meta/weekly_challenge/popups/state_weekly_offer.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

// Expects a popup that has been through InitUI. The callback runs after Open and may be empty: the
// auto-show methods pass nullptr.
static void Opened(const Ref<GamePopup>& popup, const Action<>& openPopup) {
  popup->Open();
  if (openPopup) openPopup();
}

void WeeklyChallengeManager::OnOpenPopupWeeklyChallenge(const Action<>& openPopup) {
  if (!DuringChallenge()) return;
  const std::string title = GetWeeklyChallengeTitle();
  const Shared<Sprite> titleBackground = GetPopupWeeklyChallengeTitleBackground();
  // Title and title background are required. Leaving here, before the scene's images are
  // recoloured below, keeps a refused opening from changing anything on them.
  if (title.empty() || !titleBackground) return;

  const ValueMap configs = {{"color_title", GetPopupWeeklyChallengeColorTitle()},
                            {"colorProgressFrame", GetWeeklyChallengeProgressFrameColor()},
                            {"colorProgressForeground", GetWeeklyChallengeProgressForegroundColor()},
                            {"grandPrizeLabel", GetWeeklyChallengeGrandPrizeLabel()},
                            {"backgroundTextureImageType", GetPopupWeeklyChallengeBackgroundTextureImageType()},
                            {"titleMaximumFontSize", GetTitleMaximumFontSize()},
                            {"progressBackgroundColor", GetWeeklyChallengeProgressBackgroundColor()},
                            {"progressBackgroundSprite", GetWeeklyChallengeProgressBackgroundSprite()}};
  // Without a last checkpoint there is no grand prize, and the key is left out rather than filled
  // with an empty reward.
  if (checkPointManager->GetLastCheckPoint()) configs.Set("grandPrizeValue", GetLastReward());
  // An empty name adds no key, so the popup can tell "no special style" from a style by whether
  // the key is there.
  if (const std::string style = GetPopupWeeklyChallengeMaterialTitle(); !style.empty()) configs.Set("font_material_title", style);

  // Both the theme's colour and the scene's image are optional; if either is absent the holder
  // keeps the colour it has. The additive layer gets its tint from the same colour, so it is only
  // touched along with the holder.
  if (const auto colour = GetPopupWeeklyChallengeProgressbarHolder(); colour && imageProgressbarHolder) {
    imageProgressbarHolder->SetColour(*colour);
    if (imageProgressbarHolderAdditive) CollectObjectUtilities::SetAdditiveColor(imageProgressbarHolderAdditive, *colour, 0.667f, 0.85f);
  }
  if (const Shared<Sprite> box = GetPopupWeeklyChallengeTimerBox(); box && imageTimerBox) {
    // Borders on the sprite tell how it may be stretched: with them the corners keep their shape
    // as a sliced image, without them the whole picture is scaled.
    const bool hasBorders = box->Borders() != Vec4{};
    imageTimerBox->SetSprite(box);
    imageTimerBox->SetColour(GetPopupWeeklyChallengeTimerBoxColor().value_or(Colour()));
    // Set in both cases, since the image is reused and would otherwise keep the mode of the sprite
    // before.
    imageTimerBox->SetMode(hasBorders ? ImageType::Sliced : ImageType::Simple);
    // About 1.2, and of use only to a sliced image, whose borders it scales.
    if (hasBorders) imageTimerBox->SetBorderScale(1 / 0.83f);
  }
  popupWeeklyChallenge->InitUI(title, GetPopupWeeklyChallengeTextureColor(), GetPopupWeeklyChallengeBackground(), Colour(), titleBackground,
                               GetPopupWeeklyChallengeSubBackgroundColor(), GetPopupWeeklyChallengeDecoration(), configs);
  // Done before the popup opens, so that it appears already scrolled to the player's checkpoint.
  checkPointManager->CenterScrollViewToCurrentCheckPoint();
  Opened(popupWeeklyChallenge, openPopup);
  UpdateIcon();
}

void WeeklyChallengeManager::OnOpenPopupWeeklyNotification(const Action<>& openPopup) {
  if (!DuringChallenge()) return;
  const std::string title = GetWeeklyChallengeTitle();
  const Ref<Node> decoration = GetPopupWeeklyNotificationDecoration();
  // The decoration is as necessary as the title here, while the other art is handed on without a
  // test.
  if (title.empty() || !decoration) return;
  const ValueMap configs = {{"grandPrizeValue", GetLastReward()},
                            {"grandPrizeLabel", GetWeeklyChallengeGrandPrizeLabel()},
                            {"titleColor", GetPopupWeeklyNotificationCustomTitleColor()},
                            {"descriptionColor", GetPopupWeeklyNotificationCustomDescriptionColor()},
                            {"buttonCloseColor", GetPopupWeeklyNotificationCustomCloseButtonColor()},
                            {"titleBackgroundColor", GetPopupWeeklyNotificationCustomTitleBackgroundColor()},
                            {"backgroundPattern", GetPopupWeeklyNotificationBackgroundPattern()},
                            {"popupFrame", GetPopupWeeklyNotificationPopupFrame()},
                            {"popupFrameBehindPopup", GetPopupWeeklyNotificationPopupFrameBehidePopup()}};
  if (const std::string style = GetPopupWeeklyChallengeMaterialTitle(); !style.empty()) configs.Set("font_material_title", style);
  popupWeeklyNotification->InitUI(GetPopupWeeklyNotificationDescription(), title, GetWeeklyChallengeThemeColor(), decoration,
                                  GetPopupWeeklyNotificationEffect(), GetWeeklyChallengeBackgroundColor(), configs);
  // True until the challenge has been announced. Opening the popup doesn't set that mark itself;
  // AutoShowPopupNotification does so once this method has returned.
  popupWeeklyNotification->ShowNew(!IsAnnounced());
  Opened(popupWeeklyNotification, openPopup);
}

void WeeklyChallengeManager::OnOpenPopupWeeklyOffer(const Action<>& openPopup) {
  if (!DuringChallenge()) return;
  popupWeeklyOffer->InitUI(Colour(), GetPopupWeeklyOfferUI(), GetPopupWeeklyOfferBackground(), GetPopupWeeklyOfferChest(),
                           GetPopupWeeklyOfferDecor());
  Opened(popupWeeklyOffer, openPopup);
}

void WeeklyChallengeManager::OnOpenPopupOpenWeeklyOffer(const Action<>& openPopup) {
  const Ref<Node> rewards = GetPopupOpenWeeklyOfferUI();
  // The rewards node is this popup's whole content, so without it nothing opens.
  if (!DuringChallenge() || !rewards) return;
  popupOpenWeeklyOffer->InitUI(rewards);
  Opened(popupOpenWeeklyOffer, openPopup);
}
