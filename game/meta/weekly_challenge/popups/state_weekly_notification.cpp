/*
 * Dresses the popup that announces the weekly challenge and leads from it to the ladder. InitUI
 * sets the general theme colours, and Apply then overrides single parts from the config map. The
 * nodes cloned on the way belong to one opening: OnExit hands them to a delayed destroy and clears
 * the members. Continue closes the popup and, when connected, asks the manager for the ladder,
 * while the close button lets other waiting popups have their turn.
 */
#include "game/meta/weekly_challenge/popups/state_weekly_notification.h"

#include "engine/ui/graphics/gradient.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/core/connectivity_manager.h"
#include "game/core/time_from_event_helper.h"
#include "game/meta/weekly_challenge/popups/theme_sounds.h"
#include "game/meta/weekly_challenge/progress/weekly_challenge_player_prefs.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(StateWeeklyNotification,
         FIELDS(title, description, textGrandPrize, container, sealNew, popupCorner, popupFrame, imagePopupTexture, imageButtonClose,
                imageGrandPrizeIcon, imageGrandPrizeLabel, gradient) OPERATIONS(OnContinueClicked, OnCloseClicked, ForceOpen))

using Host = WeeklyChallengeActionImplement;

// ---------------------------------------------------------------- the theme

void StateWeeklyNotification::InitUI(const std::string& descriptionText, const std::string& titleText, std::optional<Colour> themeColor,
                                     const Ref<Node>& decoration, const Ref<Node>& popupEffect, std::optional<Colour> backgroundColor,
                                     const ValueMap& configs) {
  title->SetText(titleText);
  if (backgroundColor) title->SetColour(*backgroundColor);
  description->SetText(descriptionText);
  if (themeColor) {
    description->SetColour(*themeColor);
    for (const auto& image : {imageButtonClose, popupFrame, imagePopupTexture}) image->SetColour(*themeColor);
  }
  if (!_decoration) _decoration = Clone(decoration, container);
  // Index 1 leaves the container's first child behind the decoration, and the effect below goes
  // last, over everything else in the container.
  _decoration->SetSiblingIndex(1);
  if (!_popupEffect && popupEffect) {
    _popupEffect = Clone(popupEffect, container);
    _popupEffect->SetAsLast();
  }
  if (backgroundColor && popupCorner) popupCorner->SetColour(*backgroundColor);
  // Has to follow the general colours, since its own keys for title, description, close button and
  // texture are meant to win over them.
  Apply(configs);

  const auto challenge = WeeklyChallengeManager::I();
  if (!gradient || !challenge) return;
  gradient->SetEnabled(challenge->IsEnableGradientFramePopupWeeklyNotification());
  // IsEnabled reflects the manager's answer from the line above. With the gradient off, or none
  // given, top and bottom stay as they were.
  if (const auto given = challenge->GetGradientFramePopupWeeklyNotification(); given && gradient->IsEnabled())
    gradient->top = given->start, gradient->bottom = given->end;
}

void StateWeeklyNotification::Apply(const ValueMap& configs) {
  // Colours a graphic only if the value is given and not practically zero in all four channels.
  // The squares must add up to at least 1e-10: 0, 0, 0, 0 is passed over, while opaque black adds
  // up to 1 and is used.
  const auto colour = [&](const char* key, const Ref<Graphic>& graphic) {
    const auto given = configs.Get(key).Get<std::optional<Colour>>();
    if (given && given->r * given->r + given->g * given->g + given->b * given->b + given->a * given->a >= 1e-10f) graphic->SetColour(*given);
  };
  // Clones a node that the theme supplies, or gives null when it supplies none.
  const auto copy = [&](const char* key, const Ref<Node>& parent) {
    const auto original = configs.Get(key).Get<Ref<Node>>();
    return original ? Clone(original, parent) : nullptr;
  };
  // Text and icon change together, and only if the entry really holds a reward.
  if (const auto prize = configs.Get("grandPrizeValue"); prize.Is<WeeklyReward>()) {
    const auto reward = prize.Get<WeeklyReward>();
    textGrandPrize->SetText(reward.GrandPrizeText());
    imageGrandPrizeIcon->SetSprite(reward.GetIcon(IconType::Normal));
  }
  if (const auto label = configs.Get("grandPrizeLabel").Get<Shared<Sprite>>(); label && imageGrandPrizeLabel) imageGrandPrizeLabel->SetSprite(label);
  if (const auto style = configs.Get("font_material_title").Get<std::string>(); !style.empty()) title->SetStyle(style);
  colour("titleColor", title);
  colour("descriptionColor", description);
  colour("buttonCloseColor", imageButtonClose);
  colour("titleBackgroundColor", imagePopupTexture);
  // The pattern hangs below the corner image, so without that image it isn't cloned at all.
  backgroundPattern = popupCorner ? copy("backgroundPattern", popupCorner->GetNode()) : nullptr;
  popupFrameCustom = copy("popupFrame", moveablePanel);
  // Comparing the optional with true makes a missing key count as false: the frame goes behind the
  // panel's other children only when the theme asks for it.
  if (popupFrameCustom && configs.Get("popupFrameBehindPopup").Get<std::optional<bool>>() == true) popupFrameCustom->SetAsFirst();
}

// ---------------------------------------------------------------- opening and closing

void StateWeeklyNotification::OnEnter(bool isAnim) {
  ThemeSounds::Play(ThemeSounds::Of::Notification);
  Host::PlayMusicOnShowPopupWeeklyNotification->Raise();
  WeeklyChallenge::Utilities::TimeFromEventHelper::OnEventExecute(WeeklyChallengePlayerPrefs::I()->GetAutoShowNotificationPref());
  GamePopup::OnEnter(isAnim);
}

void StateWeeklyNotification::OnExit(bool isAnim) {
  ThemeSounds::Stop(ThemeSounds::Of::Notification);
  // The callback holds its own copies of the four references, so clearing the members below
  // doesn't affect what it destroys, and nodes cloned for a reopening are left alone.
  Later(durationOut, [ended = std::array{_decoration, _popupEffect, backgroundPattern, popupFrameCustom}] {
    for (const Ref<Node>& node : ended) Destroy(node);
  });
  _decoration = _popupEffect = backgroundPattern = popupFrameCustom = nullptr;   // it may open again before then
  GamePopup::OnExit(isAnim);
}

void StateWeeklyNotification::OnContinueClicked() {
  // Without a connection the popup still closes and the signal is still raised, but the ladder
  // isn't opened.
  const bool isConnected = ConnectivityManager::IsConnected();
  OnExit(true);
  if (const auto challenge = WeeklyChallengeManager::I(); challenge && isConnected) challenge->OnOpenPopupWeeklyChallenge(nullptr);
  Host::OnClickOnButtonContinueNotification->Raise();
}
void StateWeeklyNotification::OnCloseClicked() {
  OnExit(true);
  Host::OnClickCloseWeeklyNotification->Raise();
  // The continue button makes no such call, as there the ladder may be about to open.
  CheckAutoShow();
}
void StateWeeklyNotification::ShowNew(bool isNew) const {
  // The seal is an optional piece, so a layout without it is left as it is.
  if (sealNew) sealNew->SetActive(isNew);
}
void StateWeeklyNotification::ForceOpen() {
  // Goes through the manager instead of calling Open directly, and does nothing when there is no
  // manager.
  if (const auto challenge = WeeklyChallengeManager::I()) challenge->OnOpenPopupWeeklyNotification(nullptr);
}
