/*
 * Shows the currency popup and starts the flight of the coins once the player confirms. Init
 * prepares the animation, OnEnter gives the button its action after half a second, and OnConfirmed
 * plays, closes and then asks for the cloud sync.
 */
#include "game/offers/shop/state_change_currency_announcement.h"

#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "game/core/asset_loader.h"
#include "game/core/sound/audio_system.h"
#include "game/offers/shop/change_currency_animation.h"
#include "game/online/cloud_save/qbx_social_account_data.h"

DESCRIBE(StateChangeCurrencyAnnouncement, FIELDS(button))

void StateChangeCurrencyAnnouncement::Init(bool isLazyLoading) {
  GameState::Init(isLazyLoading);
  // A second Init keeps the clone it has, or another would be left in the scene.
  if (changeCurrencyAnimation) return;
  if (const Ref<Node> original = AssetLoader::Loader().Load<Node>("States/ChangeCurrency/ChangeCurrencyAnimation"))
    changeCurrencyAnimation = Clone(original)->Get<ChangeCurrencyAnimation>();   // on its own: it outlives the popup
}

void StateChangeCurrencyAnnouncement::OnEnter(bool isAnim) {
  GameState::OnEnter(isAnim);
  AudioSystem::playEffect("QBX_X10", 0.8f);
  tween::Call(0.5f, [this] { button->onClick.Set({this, &StateChangeCurrencyAnnouncement::OnConfirmed}); }).Target(this);
}

void StateChangeCurrencyAnnouncement::OnConfirmed() {
  // The asset may have failed to load; the popup then closes and syncs without a flight.
  if (changeCurrencyAnimation) changeCurrencyAnimation->PlayAnimation();
  Close();
  QBX_SocialAccountData::CheckSyncDataFromFirestore(true);
}

void StateChangeCurrencyAnnouncement::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  if (!isAnim || !_canvasGroup) return;
  // A fade still running would pull the alpha its own way against the new one.
  tween::Of(_canvasGroup).Kill();
  tween::Fade(_canvasGroup, 0, durationOut);
}
