/*
 * Plays the exchange of leftover elixirs for coins as one timed routine. InitWithGameEvent hides
 * the parts and reads the elixir count, OnShow starts Convert, and Convert counts the elixirs
 * down, drops them into the mouth and brings up the coins. Only at its end does it unlock
 * OnClickToExit, which closes the popups and sends the coins flying. _remainingCurrency holds
 * elixirs first and coins later.
 */
#include "game/events/magic_cauldron/popups/popup_magic_cauldron_convert.h"

#include "engine/render/particles.h"
#include "engine/time/tween.h"
#include "engine/ui/graphics/text.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/rewards/game_event_floating_reward.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(PopupMagicCauldronConvert,
         FIELDS(_listShow, ObjectIcon, CovertObjectIcon, txtAmount, txtTapToClaim, SplashCoin, BackLight, mouth) OPERATIONS(OnClickToExit))

void PopupMagicCauldronConvert::InitWithGameEvent(Ref<GameEvent> event) {
  CauldronPopup::InitWithGameEvent(event);
  // Scale zero rather than inactive, as Convert grows them back one by one.
  for (const auto& shown : _listShow) shown->SetLocalScale({0, 0, 0});
  CovertObjectIcon->SetActive(false);
  txtTapToClaim->SetActive(false);
  _remainingCurrency = MagicCauldronGameEvent::Instance()->Data()->CountCurrency;
  txtAmount->SetText(Format("x{0}", _remainingCurrency));
}

void PopupMagicCauldronConvert::OnShow() {
  CauldronPopup::OnShow();
  _canClickToExit = false;
  StartRoutine(Convert());
}

Routine PopupMagicCauldronConvert::Convert() {
  const auto cauldron = MagicCauldronGameEvent::Instance();
  co_await Seconds(0.2);
  for (const auto& shown : _listShow) {
    tween::Scale(shown, 1.0f, 0.2f).Ease(Ease::OutBack);
    co_await Seconds(0.2);
  }
  co_await Seconds(1.2);
  cauldron->PlaySound("Count_Elixer");
  tween::Number(static_cast<float>(_remainingCurrency), 0, 0.6f, [label = txtAmount](float left) {
    // The tween can outlast the label, hence the check. Rounding keeps whole numbers on show: 3.6
    // reads "x4".
    if (label) label->SetText(Format("x{0}", static_cast<int>(std::lround(left))));
  }).Ease(Ease::OutQuart);
  co_await Seconds(1.2);
  tween::Move(ObjectIcon, mouth->Position(), 0.5f).Ease(Ease::InBack);
  co_await tween::Scale(ObjectIcon, 0.0f, 0.5f).Ease(Ease::InBack);

  // From here on it counts coins: 7 elixirs at a rate of 5 make 35. The elixirs are read from the
  // record again, which must still hold them at this point.
  _remainingCurrency = cauldron->Data()->CountCurrency * cauldron->ConfigAsset()->coinLeftOverConvert;
  txtAmount->SetStyle("yellow");
  txtAmount->SetText(Format("x{0}", _remainingCurrency));
  CovertObjectIcon->SetActive(true);
  CovertObjectIcon->SetLocalScale({0, 0, 0});
  co_await tween::Scale(CovertObjectIcon, 1.0f, 0.5f).Ease(Ease::OutBack);
  SplashCoin->Play();
  cauldron->PlaySound("Booster_appear");
  BackLight->Play();
  co_await Seconds(1);
  txtTapToClaim->SetActive(true);
  _canClickToExit = true;
}

void PopupMagicCauldronConvert::OnClickToExit() {
  // Taps during the show are ignored, and the exchange lets just one through, so the coins fly
  // once.
  if (!std::exchange(_canClickToExit, false)) return;
  // Copied first, because HideAllPopup takes this popup down too.
  const Ref<GameEvent> event = gameEvent;
  MagicCauldronGameEvent::Instance()->HideAllPopup();
  GameEventFloatingReward::Instance()->PlayAnimation(event, {{.RewardName = "C", .Quantity = _remainingCurrency}}, GetNode()->Position(), false, 1,
                                                     false, false);
}

}   // namespace KVTGameEvent::MagicCauldron
