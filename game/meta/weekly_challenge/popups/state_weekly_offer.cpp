/*
 * Shows the week's offer in the theme's artwork and grants what was bought. InitUI clones the
 * theme's nodes and finds the countdown text in them; from OnEnter to OnExit, UpdateTimeLeft is
 * registered with the UpdateManager to keep that text current. OnCloseClicked and
 * OnBoughtWeeklyOffer both go through Undress, which lets go of the clones so that the next InitUI
 * can bring new ones.
 */
#include "game/meta/weekly_challenge/popups/state_weekly_offer.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/core/time_from_event_helper.h"
#include "game/core/update_manager.h"
#include "game/meta/weekly_challenge/popups/theme_sounds.h"
#include "game/meta/weekly_challenge/progress/weekly_challenge_player_prefs.h"
#include "game/meta/weekly_challenge/reward_action.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(WeeklyOfferComponentLinkup, FIELDS(TextTimeLeft) INTERFACE)
DESCRIBE(StateWeeklyOffer, FIELDS(rewardData, onEndChallenge, offerButton, buttonClose, closeButton, imageChest, decorParent)
                               OPERATIONS(OnCloseClicked, OnWeeklyBoughtWeeklyOffer))

using Host = WeeklyChallengeActionImplement;

// The end of the challenge closes the offer by the same path as the close button.
void StateWeeklyOffer::OnEnable() { onEndChallenge->AddListener(this, &StateWeeklyOffer::OnCloseClicked); }
void StateWeeklyOffer::OnDisable() { onEndChallenge->RemoveListener(this, &StateWeeklyOffer::OnCloseClicked); }

// ---------------------------------------------------------------- the theme

void StateWeeklyOffer::InitUI(std::optional<Colour> buttonCloseColor, const Ref<Node>& offerUI, const Ref<Node>& offerBackground,
                              const Shared<Sprite>& chestSprite, const Ref<Node>& decor) {
  if (buttonCloseColor) closeButton->SetColour(*buttonCloseColor);
  // Cloned only while none is held, so a second InitUI without Undress between keeps the artwork
  // it has; the colour and the chest are still set anew.
  if (!_offerUI && offerUI) {
    _offerUI = Clone(offerUI, moveablePanel);
    _offerUI->SetAsFirst();
    // Looked up in the clone, not in offerUI, so the countdown is written to the text on screen.
    if (const auto linkup = _offerUI->TryGet<WeeklyOfferComponentLinkup>()) {
      _textTimeLeft = linkup->TextTimeLeft;
      UpdateTimeLeft();
    }
  }
  if (!_offerBackground && offerBackground) {
    _offerBackground = Clone(offerBackground, background->GetNode()->Parent());
    _offerBackground->SetSiblingIndex(1);
  }
  if (!decorUI && decor) decorUI = Clone(decor, decorParent);
  if (imageChest) imageChest->SetSprite(chestSprite);
  // Done after the cloning, so that both come behind any clones that share their parent.
  offerButton->SetAsLast();
  buttonClose->GetNode()->SetAsLast();
}
void StateWeeklyOffer::Undress() {
  // Each field is emptied at once although its node lives on for durationOut, so InitUI can clone
  // again while the old artwork still fades.
  for (Ref<Node>* node : {&_offerUI, &_offerBackground, &decorUI}) Destroy(std::exchange(*node, nullptr), durationOut);   // they fade with the rest
}

void StateWeeklyOffer::UpdateTimeLeft() {
  // Without a manager or a text there is nothing to do, so InitUI and OnEnter may call this at any
  // stage.
  if (const auto challenge = WeeklyChallengeManager::I(); challenge && _textTimeLeft) challenge->UpdateTimeLeft(_textTimeLeft);
}

// ---------------------------------------------------------------- opening and closing

void StateWeeklyOffer::OnEnter(bool isAnim) {
  if (UpdateManager::IsInstanceValid())
    UpdateManager::I()->RegisterAction(ScreenEnum::Global, {this, &StateWeeklyOffer::UpdateTimeLeft});   // it opens in the shop, too
  WeeklyChallengeManager::SetLastLevelAutoShow();
  ThemeSounds::Play(ThemeSounds::Of::Offer);
  WeeklyChallenge::Utilities::TimeFromEventHelper::OnEventExecute(WeeklyChallengePlayerPrefs::I()->GetAutoShowWeeklyOfferPref());
  Host::OnHideBannerAds->Raise();
  UpdateTimeLeft();
  SetEnabled(true);
  GamePopup::OnEnter(isAnim);
  // An active backdrop from the theme replaces the plain one, which is made invisible; otherwise
  // the plain one is nearly opaque.
  background->SetAlpha(_offerBackground && _offerBackground->IsActive() ? 0 : 0.98f);
}

void StateWeeklyOffer::OnExit(bool isAnim) {
  UpdateManager::I()->UnRegisterAction(ScreenEnum::Global, {this, &StateWeeklyOffer::UpdateTimeLeft});
  ThemeSounds::Stop(ThemeSounds::Of::Offer);
  Host::OnShowBannerAds->Raise();
  GamePopup::OnExit(isAnim);
}

void StateWeeklyOffer::OnCloseClicked() {
  SetEnabled(false);
  OnExit(true);
  // Dropped before its node is destroyed, so a later UpdateTimeLeft finds no text to write to.
  _textTimeLeft = nullptr;
  Undress();
  CheckAutoShow();
  Host::OnClickCloseWeeklyOffer->Raise();
}

// ---------------------------------------------------------------- sold

void StateWeeklyOffer::OnWeeklyBoughtWeeklyOffer() { Host::OnBoughtWeeklyOffer->RaiseStrictly(); }   // the store must hear when it fails

void StateWeeklyOffer::OnBoughtWeeklyOffer() {
  // Granted whether or not the popup is open; only the exit below depends on that.
  RewardAction::GetRewardFromOffer(rewardData);
  if (IsOpen()) OnExit(true);   // a late purchase may be confirmed anywhere
  Undress();
  // The same event as after a click on close, so its listeners hear of both endings.
  Host::OnClickCloseWeeklyOffer->Raise();
  if (const auto challenge = WeeklyChallengeManager::I()) challenge->OnOpenPopupOpenWeeklyOffer(nullptr);
}
