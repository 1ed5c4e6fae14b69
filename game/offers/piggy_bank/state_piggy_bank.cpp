/*
 * Shows how full the bank is, sells its content and presents the reward. OnEnter and a purchase
 * made here both go through UpdateUI, which sets the window from the stored progress. A purchase
 * comes in two steps: OnPurchasePiggyBank credits the coins, keeps their number in
 * coinGetFromPiggyBank and empties the bank, then PlayAnimationIncreaseReward shows that number.
 * If FindBanner finds a banner, the first step does nothing and the second is handed to the
 * banner.
 */
#include "game/offers/piggy_bank/state_piggy_bank.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/core/time_from_event_helper.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_end/state_time_up.h"
#include "game/offers/offer_banners/offer_banner_manager.h"
#include "game/offers/offer_banners/offer_banners.h"
#include "game/offers/piggy_bank/piggy_bank_controller.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/shop/state_shop_notify_purchase.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_type_manager.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

DESCRIBE(StatePiggyBank,
         FIELDS(transformReward, FakeButton, PanelInfo, OpenCanBuy, OpenMax, Saving, Full, ProgressImage, Content, Goal, TextCoins, TextCoinCanBuy,
                TextCoinMax, InstructionText, InstructionRect, IAPPiggyBank)
             OPERATIONS(OnCloseClicked, OnFakeButtonClicked, OnPurchaseClicked, OnPurchaseFailed, OnPurchasePiggyBank, PlayAnimationIncreaseReward))

using Bank = PiggyBankController;
using VormelLibs::RestorePanel;

// Taps on the fake button move the hint, so its resting place is read here, before the first of
// them.
void StatePiggyBank::OnStart() { instructionTextOriginalAnchorPos = InstructionRect->GetNode()->AnchoredPosition(); }

void StatePiggyBank::OnEnter(bool) {
  // Reading the flag also clears it: one entry goes without animation, and the next is animated
  // again unless the flag is set anew.
  const bool isAnim = !std::exchange(ShouldShowWithoutAnim.Get(), false);
  TextCoinCanBuy->SetText(Bank::CAN_BUY);
  TextCoinMax->SetText(Bank::MAX);
  if (Bank::CanBuy()) TimeFromEventHelper::OnEventExecute(Bank::AutoShowPiggyBank);
  InstructionRect->SetActive(false);
  PanelInfo->SetActive(false);
  UpdateUI();
  GameState::OnEnter(isAnim);
  if (isAnim) AudioSystem::playEffect("Achievement 2");
  if (const auto store = VormelLibs::IAPManager::I()) {
    store->UpdateListPriceText();
    store->UpdateLocalizePrice();
  }
  // OnExit fades the group to 0, so an entry after that has to make it visible again.
  if (_canvasGroup) _canvasGroup->SetAlpha(1);
}

void StatePiggyBank::UpdateUI() {
  const bool canBuy = Bank::CanBuy(), isFull = Bank::GetPiggyBankProgress() >= Bank::MAX;
  TextCoins->SetText(Bank::GetPiggyBankProgress());
  IAPPiggyBank->SetInteractable(canBuy);
  if (!canBuy)   // the shop frees its buttons after a purchase
    tween::Call(0.1f, [button = IAPPiggyBank] {
      // Both conditions are tested when the call fires, because within 0.1 s the button may have
      // gone or the bank may have reached the threshold.
      if (button && !Bank::CanBuy()) button->SetInteractable(false);
    });
  FakeButton->SetActive(!canBuy);
  OpenCanBuy->SetActive(canBuy);
  OpenMax->SetActive(isFull);
  Full->SetActive(isFull);
  Saving->SetActive(!isFull);
  Goal->SetActive(!isFull);   // it takes no more
  // The cast comes before the division, as whole numbers would give 0 until the bank is full. With
  // 4500 of 6000 coins the bar stands at 0.75.
  ProgressImage->SetFillAmount(static_cast<float>(Bank::GetPiggyBankProgress()) / Bank::MAX);
  Content->SetText(Bank::IsFull() ? "Piggy Bank is full\nBreak it now for best deal!"
                   : canBuy       ? "Break Piggy Bank to collect golds\nor save more golds for best deal!"
                                  : Format("Add at least {0} golds to the\nPiggy Bank to buy it at a great deal!", Bank::CAN_BUY));
}

void StatePiggyBank::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut);
}

void StatePiggyBank::OnCloseClicked() { Close(); }

void StatePiggyBank::OnFakeButtonClicked() {
  const Ref<Node> hint = InstructionRect->GetNode();
  // A second tap may come while the hint still rises. The old tweens have to end first, or they
  // would go on pulling at the position and alpha that are reset below.
  tween::OfAll(hint).Kill();
  InstructionText->SetText(Format("At least {0} golds needed!", Bank::CAN_BUY));
  InstructionRect->SetActive(true);
  InstructionRect->SetAlpha(1);
  hint->SetAnchoredPosition(instructionTextOriginalAnchorPos);
  tween::MoveAnchoredAlong(hint, tween::Axis::Y, instructionTextOriginalAnchorPos.y + 60, 1);
  // The fade waits 0.7 s and takes 0.3 s, so it ends together with the rise, which takes 1 s.
  tween::Fade(InstructionRect, 0, 0.3f).Delay(0.7f);
}

void StatePiggyBank::OnPurchaseClicked() { RestorePanel::ShowLoading(); }
void StatePiggyBank::OnPurchaseFailed() { RestorePanel::Hide("PURCHASE FAILED"); }

Ref<OfferBanner::PiggyBankOffer> StatePiggyBank::FindBanner() {
  const auto level = GameManager::I();
  const auto timeUp = StateManager::I()->StateTimeUp;
  // The order matters, as a test guards the ones after it: the level must exist before it is asked
  // whether it started, and the time-up state before its banners are looked up.
  if (!level || !level->IsStarted() || !timeUp || !timeUp->IsShown() || !timeUp->OfferBannerManager()) return nullptr;
  const auto banner = timeUp->OfferBannerManager()->GetOfferBanner(OfferBanner::OfferBannerList::PiggyBanner);
  return banner ? banner->TryGet<OfferBanner::PiggyBankOffer>() : nullptr;
}

void StatePiggyBank::OnPurchasePiggyBank() {
  // The banner takes over the whole purchase. Going on here as well would credit the coins a
  // second time.
  if (FindBanner()) return;
  RestorePanel::InstantHide();
  // Has to be read before OnBought deletes the progress. A bank of 4500 pays 4500, and one below
  // 3000 still pays 3000. The number is kept in a field because PlayAnimationIncreaseReward needs
  // it once the bank is empty.
  coinGetFromPiggyBank = Bank::Bought();
  GameData::IncreaseReward({DailyReward::RewardTypeManager::OfGame()->GetRewardType("C"), coinGetFromPiggyBank}, 1);
  Bank::OnBought();
  UpdateUI();   // an empty bank must not be sold while this closes
  DelegateButtonManager::CheckAvailable("piggy_bank");
  DelegateButtonManager::UpdateUI("piggy_bank");
  // Captures nothing of this state, so it does not matter whether the window still exists a second
  // later.
  tween::Call(1, [] { StateShop::OnUpdateCoin->Raise(); });
}

void StatePiggyBank::PlayAnimationIncreaseReward() {
  if (const auto banner = FindBanner()) return banner->PlayAnimationIncreaseReward();
  // The list is copied into the popup's callback, which may run after this method has returned.
  const List<DailyReward::RewardData> rewards = {{DailyReward::RewardTypeManager::OfGame()->GetRewardType("C"), coinGetFromPiggyBank}};
  GameEventLog::TrackResourceEarn("purchase", "piggy_bank", coinGetFromPiggyBank, "C", GameData::GetCurrentLevel() + 1, "");
  StateManager::I()->LoadPopup(
      "StateShopNotifyPurchase",
      RewardAnimationParameter{.Purchased = true, .Callback = [rewards, self = Ref<GameState>(this), from = transformReward] {
                                 // The node may have gone by the time the callback runs; the coins
                                 // then start from the zero position.
                                 GameData::PlayAnimationIncreaseReward(rewards, from ? from->Position() : Vec3(), {}, false, 1, false, false,
                                                                       FloatingRewardLayout::Circle);
                                 StateShopNotifyPurchase::CloseOffer(self);
                               }});
  GameEventLog::TrackBuyPiggyBank("Home");
}
