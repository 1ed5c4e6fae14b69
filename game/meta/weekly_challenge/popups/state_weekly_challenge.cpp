/*
 * Dresses the ladder popup in the week's theme, keeps its countdown going and opens and closes it.
 * InitUI applies the optional values of the config map, then its direct arguments, and clones a
 * decoration for this opening. OnEnter and OnExit pair up the theme sound, the banner ads and the
 * state signals, while the component's enabled state decides whether the countdown and the end of
 * the challenge are listened to. The close button and the challenge's end share one path,
 * OnCloseClicked.
 */
#include "game/meta/weekly_challenge/popups/state_weekly_challenge.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/core/update_manager.h"
#include "game/meta/weekly_challenge/config/weekly_reward.h"
#include "game/meta/weekly_challenge/effects/collect_object_utilities.h"
#include "game/meta/weekly_challenge/popups/theme_sounds.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(StateWeeklyChallenge,
         FIELDS(onEndChallenge, container, lowerPart, textTimeLeft, title, backgroundTexture, buttonClose, titleBackground, subBackground,
                imageProgressFrame, imageProgressFrameAdditive, imageProgressBackground, imageProgressForeground, imageProgressForegroundAdditive,
                textGrandPrize, imageGrandPrizeIcon, imageGrandPrizeLabel) OPERATIONS(OnCloseClicked))

using Host = WeeklyChallengeActionImplement;

void StateWeeklyChallenge::OnEnable() {
  onEndChallenge->AddListener(this, &StateWeeklyChallenge::OnCloseClicked);
  // The countdown runs on the update manager's home updates, not on an OnUpdate of its own.
  // OnDisable must name the same object and method to take it off again.
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->RegisterAction(ScreenEnum::Home, {this, &StateWeeklyChallenge::UpdateTimeLeft});
}
void StateWeeklyChallenge::OnDisable() {
  onEndChallenge->RemoveListener(this, &StateWeeklyChallenge::OnCloseClicked);
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->UnRegisterAction(ScreenEnum::Home, {this, &StateWeeklyChallenge::UpdateTimeLeft});
}

// ---------------------------------------------------------------- the theme

void StateWeeklyChallenge::InitUI(const std::string& titleText, std::optional<Colour> backgroundTextureColor,
                                  const Shared<Sprite>& backgroundTextureSprite, std::optional<Colour> buttonCloseColor,
                                  const Shared<Sprite>& titleBackgroundSprite, std::optional<Colour> subBackgroundColor, const Ref<Node>& decoration,
                                  const ValueMap& configs) {
  if (configs) Apply(configs);
  title->SetText(titleText);
  backgroundTexture->SetOverrideSprite(backgroundTextureSprite);
  // The three colours given as arguments are optional in type but required here: value() throws on
  // an empty one.
  backgroundTexture->SetColour(backgroundTextureColor.value());
  buttonClose->SetColour(buttonCloseColor.value());
  titleBackground->SetSprite(titleBackgroundSprite);
  subBackground->SetColour(subBackgroundColor.value());
  // One decoration for each opening: a second InitUI before the close keeps the first, and OnExit
  // clears the member for the next.
  if (!_decoration && decoration) Decorate(decoration);
}

// Each value is used only if the map gives one, so a key that a theme leaves out keeps what the
// scene or an earlier theme has set.
void StateWeeklyChallenge::Apply(const ValueMap& configs) {
  const auto colour = [&](const char* key) { return configs.Get(key).Get<std::optional<Colour>>(); };
  const auto sprite = [&](const char* key) { return configs.Get(key).Get<Shared<Sprite>>(); };
  // The additive overlay is tinted from the colour of the image it lies on, so both change
  // together.
  const auto glow = [](const Ref<Image>& image, Colour of) {
    if (image) CollectObjectUtilities::SetAdditiveColor(image, of, 0.667f, 0.85f);
  };
  if (const auto style = configs.Get("font_material_title").Get<std::string>(); !style.empty()) title->SetStyle(style);
  if (const auto given = colour("color_title")) title->SetColour(*given);
  if (const auto given = colour("colorProgressFrame"); given && imageProgressFrame) {
    // A frame colour with zero alpha means that the theme has no frame, so the image is switched
    // off instead of drawn transparent.
    imageProgressFrame->SetActive(given->a != 0);
    if (given->a != 0) {
      imageProgressFrame->SetColour(*given);
      glow(imageProgressFrameAdditive, *given);
    }
  }
  if (const auto given = colour("colorProgressForeground"); given && imageProgressForeground) {
    imageProgressForeground->SetColour(*given);
    glow(imageProgressForegroundAdditive, *given);
  }
  // The type is checked before the value is read, so a missing prize leaves text and icon as they
  // are.
  if (configs.Get("grandPrizeValue").Is<WeeklyReward>()) {
    const auto prize = configs.Get("grandPrizeValue").Get<WeeklyReward>();
    textGrandPrize->SetText(prize.GrandPrizeText());
    imageGrandPrizeIcon->SetSprite(prize.GetIcon(IconType::Normal));
  }
  if (const auto given = sprite("grandPrizeLabel"); given && imageGrandPrizeLabel) imageGrandPrizeLabel->SetSprite(given);
  if (const float size = configs.Get("titleMaximumFontSize").Get<float>(); size > 0) title->SetFontSize(size);
  if (const auto given = configs.Get("backgroundTextureImageType").Get<std::optional<std::pair<ImageType, float>>>()) {
    backgroundTexture->SetMode(given->first);
    // The theme's number is a divisor: 2 gives a border scale of 0.5, so it must not be zero.
    backgroundTexture->SetBorderScale(1 / given->second);
  }
  if (const auto given = colour("progressBackgroundColor"); given && imageProgressBackground) imageProgressBackground->SetColour(*given);
  if (const auto given = sprite("progressBackgroundSprite"); given && imageProgressBackground) imageProgressBackground->SetSprite(given);
}

void StateWeeklyChallenge::Decorate(const Ref<Node>& decoration) {
  _decoration = Clone(decoration, container);
  // First among its siblings, so the rest of the container is drawn over it.
  _decoration->SetAsFirst();
  // The height follows the lower part: with that 900 high and a decoration of 400, y becomes 900 +
  // 400 - 130 = 1170.
  _decoration->SetAnchoredPosition({0, lowerPart->Size().y + _decoration->Size().y - 130});
}

// ---------------------------------------------------------------- opening and closing

void StateWeeklyChallenge::UpdateTimeLeft() {
  if (const auto challenge = WeeklyChallengeManager::I()) challenge->UpdateTimeLeft(textTimeLeft);
}

void StateWeeklyChallenge::OnEnter(bool isAnim) {
  ThemeSounds::Play(ThemeSounds::Of::Challenge);
  Host::OnHideBannerAds->Raise();
  Host::PlayMusicOnShowPopupWeeklyChallenge->Raise();
  UpdateTimeLeft();
  // Undoes the SetEnabled(false) of OnCloseClicked. Without it the countdown and the end listener
  // would stay off at the next opening.
  SetEnabled(true);
  // Takes the place of the base class's entry, which isn't called: the panel scales in, but there
  // is no fade and no block on touches.
  if (isAnim) {
    if (background) background->SetAlpha(1);
    ScaleIn();
  } else {
    RestoreAnchors();
  }
  OnStateEnter->Raise();
  // The closing fade left the group at 0, and no fade here brings it back.
  canvasGroup->SetAlpha(1);
}

void StateWeeklyChallenge::OnExit(bool isAnim) {
  ThemeSounds::Stop(ThemeSounds::Of::Challenge);
  Host::OnShowBannerAds->Raise();
  // The callback owns the old decoration from here on, so one cloned for a quick reopening isn't
  // destroyed with it. Both the destruction and OnStateExit wait until the closing animation has
  // had its time.
  Later(durationOut, [decoration = std::exchange(_decoration, nullptr)] {
    Destroy(decoration);
    OnStateExit->Raise();
  });
  GamePopup::OnExit(isAnim);
}

void StateWeeklyChallenge::OnCloseClicked() {
  // Disabling comes first, as it removes the end listener: the challenge's end can't then close
  // the popup a second time.
  SetEnabled(false);
  OnExit(true);
  CheckAutoShow();
  Host::OnClickCloseWeeklyChallenge->Raise();
}
