/*
 * Shows one way to continue on a button and passes its clicks to the action given by SetAction.
 * Init stores the data, fills the panel of its type and, for a video, starts a routine that keeps
 * the button's interactable state in line with the ads manager. That routine runs until
 * StopRoutineCheckReward or the next Init stops it. Init doesn't touch the action.
 */
#include "game/flow/continues/ui_button_continue.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/ads/ads_manager.h"
#include "game/app/buttons/g_button.h"
#include "game/flow/continues/continue_constant.h"
#include "game/flow/level_end/state_time_up.h"
#include "game/offers/vip_subscription/vip_subscription_data.h"

namespace Quinberry::UI::Continue {

using Features::VipSubscription::VipSubscriptionUtilities;

DESCRIBE(UIButtonContinue,
         FIELDS(button, buttonImage, textCoin, textVipContinueCount, textBenefitVideo, textBenefitCoin, textBenefitVip, textBenefitFree,
                textDescription, imageClock, panelVideo, panelCoin, panelVip, panelFree, panelDailyFree, buttonSprites) INTERFACE)

namespace {

// Show and Write skip parts that aren't set, so a button can do without some of the faces.
void Show(const Ref<Node>& part, bool on) {
  if (part) part->SetActive(on);
}
void Write(const Ref<Text>& text, const std::string& words) {
  if (text) text->SetText(words);
}
std::string ExtraTime(int seconds) { return Format("<sprite name=E>  +{0}s", seconds); }

}   // namespace

void UIButtonContinue::OnCreate() { button->onClick.Add(this, &UIButtonContinue::OnClick); }

Ref<GButton> UIButtonContinue::GButton() {
  // Looked up at first use and then kept, as CheckRewardedVideo asks for it twice a second.
  if (!gButton) gButton = button->Get<::GButton>();
  return gButton;
}

void UIButtonContinue::Init(const ButtonContinueData& data) {
  // UpdateUI and StartRoutineCheckReward read both of these fields, so they are set first.
  buttonContinueData = data;
  continueType = data.Type;
  GButton()->SetInteractableUntilInitialized(true);
  UpdateUI();
  StartRoutineCheckReward();
}

void UIButtonContinue::OnClick() {
  if (_callback) _callback();
}

void UIButtonContinue::SetDailyFree(bool isFree) { Show(panelDailyFree, isFree); }
void UIButtonContinue::SetTextDescription(const std::string& text) { Write(textDescription, text); }

void UIButtonContinue::UpdateUI() {
  const ButtonContinueData& data = buttonContinueData;
  const bool isTime = data.IsTimeUpContinue, isFree = continueType == ContinueType::Free;
  // The four conditions exclude each other: exactly one panel is on, and one left from an earlier
  // Init goes off.
  Show(panelVideo, continueType != ContinueType::Coin && continueType != ContinueType::Vip && !isFree);
  Show(panelCoin, continueType == ContinueType::Coin);
  Show(panelVip, continueType == ContinueType::Vip);
  Show(panelFree, isFree);
  SetDailyFree(data.DailyFree);
  // The clock follows the global StateTimeUp::IsTimeUp, while the texts below follow the data's
  // IsTimeUpContinue.
  Show(imageClock, StateTimeUp::IsTimeUp && !isFree);
  // The comparison is the index: 1 for coins, 0 for the other types. With fewer than two sprites
  // the image stays as it is.
  if (buttonImage && buttonSprites.size() > 1) buttonImage->SetSprite(buttonSprites[continueType == ContinueType::Coin]);

  switch (continueType) {
    case ContinueType::Video: {
      const Quinberry::Continue::Reward& reward = data.VideoContinue.Reward;
      // With ObjectToReturn at 8, a reward of 3 reads "Return 3 objects", and one of 8 or more
      // "Return all objects".
      const bool returnsAll = reward.ObjectsGained >= ContinueConstant::ObjectToReturn;
      Write(textBenefitVideo, isTime       ? ExtraTime(reward.TimeGained)
                              : returnsAll ? "Return all objects"
                                           : Format("Return {0} objects", reward.ObjectsGained));
      SetTextDescription(isTime ? Format("Only +{0}s extra time!", reward.TimeGained) : "Only return objects!");
      break;
    }
    case ContinueType::Coin:
      Write(textCoin, ToText(data.CoinContinue.CoinCost));
      Write(textBenefitCoin, isTime ? ExtraTime(data.CoinContinue.Reward.TimeGained) : "Return all objects");
      break;
    case ContinueType::Vip:
      // With none left, the text keeps what it had.
      if (const int left = VipSubscriptionUtilities::GetRemainingFreeContinue(); left > 0) Write(textVipContinueCount, ToText(left));
      // The data has no part for Vip, so the time is the fixed 60 seconds.
      Write(textBenefitVip, isTime ? ExtraTime(ContinueConstant::BonusTimeContinueVideo) : "Return all objects");
      break;
    case ContinueType::Free: Write(textBenefitFree, "FREE!"); break;
  }
}

void UIButtonContinue::StartRoutineCheckReward() {
  // Without this, a second Init for a video would leave two routines running. It also ends the old
  // one when the type has changed.
  StopRoutineCheckReward();
  if (continueType == ContinueType::Video) _routineCheckRewardedVideo = StartRoutine(CheckRewardedVideo());
}

Routine UIButtonContinue::CheckRewardedVideo() {
  for (;;) {
    const bool ready = AdsManager::I()->IsRewardAvailable();
    // Set only on a change, though asked every half second.
    if (GButton()->Interactable() != ready) GButton()->SetInteractable(ready);
    co_await UnscaledSeconds(0.5);
  }
}

}   // namespace Quinberry::UI::Continue
