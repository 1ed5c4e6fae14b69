/*
 * The concrete offers: the piggy bank, coins for a film, and the tracking request. For each,
 * BaseOfferBanner::Enter calls FetchConfig, which names the remote key, and then UpdateUI, which
 * settles visibility and starts the moving parts. Exit has to stop what UpdateUI started, namely
 * the turning light and, for the film offer, the refresh routine. When a reward is due, the pages
 * of SlideOfferBannerHelper are halted first, so that the coins have a fixed place to start from.
 */
#include "game/offers/offer_banners/offer_banners.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/buttons/g_button.h"
#include "game/app/buttons/gray_scale_button.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/offers/offer_banners/slide_offer_banner_helper.h"
#include "game/offers/piggy_bank/piggy_bank_controller.h"
#include "game/offers/shop/free_coin_packs.h"
#include "game/offers/shop/state_shop.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_type_manager.h"
#include "game/store/iap_manager.h"
#include "game/store/package_values.h"
#include "game/store/restore_panel.h"

namespace OfferBanner {

DESCRIBE(PiggyBankOffer,
         FIELDS(progressBar, rectLight, buttonActive, textCheckPoint1, textCheckPoint2, rectTransformReward) OPERATIONS(PlayAnimationIncreaseReward))
DESCRIBE(FreeCoinOffer, FIELDS(VideoReward, VideoTimeText, ActivePart, InactivePart, transformVideoCoin, VideoCoinCount, rectLight, itemList)
                            OPERATIONS(OnVideoClicked, UpdateVideoCoinCount, UpdateButtonFreeCoin))
DESCRIBE(ATTOffer)

using Bank = PiggyBankController;
using InAppPurchaseConfig::InAppPurchaseValueManager;

namespace {

constexpr const char *kSwitch = "PiggyBanner", *kFilm = "VideoAds";

// Sends one event for each reward. The level goes out as GetCurrentLevel() + 1, the same count
// that is compared with the piggy bank's required level.
void TrackEarned(const List<DailyReward::RewardData>& rewards, const std::string& type, const std::string& item) {
  for (const auto& reward : rewards)
    GameEventLog::TrackResourceEarn(type, item, reward.Quantity, reward.RewardType->AbbreviationName, GameData::GetCurrentLevel() + 1, "");
}

}   // namespace

// ---------------------------------------------------------------- the piggy bank

void PiggyBankOffer::FetchConfig() {
  ConfigName = kSwitch;
  BaseOfferBanner::FetchConfig();
}

void PiggyBankOffer::UpdateUI() {
  // All three must hold: the remote switch, a bank that can be bought, and the level. With a
  // required level of 10, GetCurrentLevel() must be at least 9.
  const bool isShown = isBannerEnable && Bank::CanBuy() && GameData::GetCurrentLevel() + 1 >= Bank::GetLevelRequired();
  SetActive(isShown);
  TurnLight(rectLight, isShown);
  if (!isShown) return;
  coinGetFromPiggyBank = Bank::GetPiggyBankProgress();
  buttonActive->Get<Button>()->SetInteractable(true);
  buttonActive->SetNormal();
  progressBar->SetRange(0, Bank::MAX);
  // The bar starts empty at each showing and fills up to the saved coins after 0.2 seconds, while
  // the text gives the final number at once.
  progressBar->SetValue(0);
  tween::Slide(progressBar, static_cast<float>(coinGetFromPiggyBank), 0.3f).Ease(Ease::OutQuad).Delay(0.2f);
  textCheckPoint2->SetText(coinGetFromPiggyBank);
  // The store may not be there; the offer still shows, only its prices aren't refreshed.
  if (const auto store = VormelLibs::IAPManager::I()) {
    store->UpdateListPriceText();
    store->UpdateLocalizePrice();
  }
}

void PiggyBankOffer::PlayAnimationIncreaseReward() {
  VormelLibs::RestorePanel::InstantHide();
  // The amount has to be taken before Bank::Reset() below. It is kept in rewards, which the
  // popup's callback copies.
  coinGetFromPiggyBank = Bank::Bought();
  const List<DailyReward::RewardData> rewards = {{DailyReward::RewardTypeManager::OfGame()->GetRewardType("C"), coinGetFromPiggyBank}};
  TrackEarned(rewards, "purchase", "piggy_bank");
  // Done here and not in the popup's callback, so that it doesn't depend on the banner still being
  // there when the popup calls back.
  GameData::IncreaseRewards(rewards, 1);
  Bank::Reset();
  GameEventLog::TrackBuyPiggyBank("Continue");
  StateManager::I()->LoadPopup("StateShopNotifyPurchase",
                               RewardAnimationParameter{.Purchased = true, .Callback = [self = Ref<PiggyBankOffer>(this), rewards] {
                                                          // The callback comes later, when this banner may be
                                                          // gone. Only the display is lost then.
                                                          if (self) self->ShowReward(rewards);
                                                        }});
}

void PiggyBankOffer::ShowReward(const List<DailyReward::RewardData>& rewards) {
  if (const auto pages = GetNode()->TryGetAbove<SlideOfferBannerHelper>()) pages->StartOver();   // its coins fly from where they can be seen
  tween::Call(1, [] { StateShop::OnUpdateCoin->Raise(); });
  // The offer stays grey after the purchase until a later UpdateUI finds the bank ready to buy and
  // sets the button back to normal.
  buttonActive->Get<Button>()->SetInteractable(false);
  buttonActive->SetGrayScale();
  GameData::PlayAnimationIncreaseReward(rewards, rectTransformReward->Position(), Vec3(1, 1, 1), false, 1, false, false,
                                        FloatingRewardLayout::Circle);
  // The bar runs empty first, and the label follows in one step at the end, reading the value the
  // bar has reached.
  tween::Slide(progressBar, 0, 0.3f).Ease(Ease::InQuad).Delay(0.2f).OnComplete([self = Ref<PiggyBankOffer>(this)] {
    self->textCheckPoint2->SetText(static_cast<int>(self->progressBar->Value()));
  });
}

// ---------------------------------------------------------------- coins for a film

void FreeCoinOffer::FetchConfig() {
  ConfigName = kSwitch;
  BaseOfferBanner::FetchConfig();
}

void FreeCoinOffer::UpdateUI() {
  FreeCoinVideoPack::CheckToResetUseCount();   // yesterday's films don't hide it
  const bool isShown = FreeCoinVideoPack::GetAvailableCount() >= 1;
  SetActive(isShown);
  TurnLight(rectLight, isShown);
  // Stopped before the check, so that a hidden offer doesn't go on refreshing and a repeated
  // showing doesn't run two routines side by side.
  _routineUpdateTimer.Stop();
  if (!isShown) return;
  UpdateVideoCoinCount();
  _routineUpdateTimer = StartRoutine(Refresh());
  // The reward texts come from the same kFilm entry that OnVideo pays out, so the offer and the
  // payment agree.
  InAppPurchaseValueManager::SetTextValues(kFilm, itemList.BaseItems);
}

void FreeCoinOffer::Exit() {
  TurnLight(rectLight, false);
  // Refresh loops without end and has no exit of its own; it runs until its handle is stopped.
  _routineUpdateTimer.Stop();
}

Routine FreeCoinOffer::Refresh() {
  for (;;) {
    // Checked in every round, so that a new day beginning while the offer is on screen brings the
    // films back.
    FreeCoinVideoPack::CheckToResetUseCount();
    UpdateButtonFreeCoin();
    // Shorter than a second, so that the countdown doesn't lag a whole second behind.
    co_await Seconds(0.75f);
  }
}

void FreeCoinOffer::UpdateVideoCoinCount() { VideoCoinCount->SetText(FreeCoinVideoPack::GetAvailableCount()); }

void FreeCoinOffer::UpdateButtonFreeCoin() {
  const int left = FreeCoinVideoPack::GetAvailableCount();
  // The films left choose which part is shown; the ad only decides whether the button can be
  // pressed. With 2 films left and no ad ready, ActivePart shows with a dead button.
  const bool isReady = left > 0 && AdsManager::I()->IsRewardAvailable();
  // Set only on a change, as this runs every 0.75 seconds.
  if (VideoReward && VideoReward->Interactable() != isReady) VideoReward->SetInteractable(isReady);
  VideoCoinCount->GetNode()->Parent()->SetActive(left > 0);
  ActivePart->SetActive(left > 0);
  InactivePart->SetActive(left <= 0);
  VideoTimeText->SetActive(left <= 0);
  if (left > 0) return;
  const TimeSpan wait = FreeCoinVideoPack::GetTimeToNewDay();
  // Two digits each: 1 hour, 5 minutes and 9 seconds give "01:05:09".
  VideoTimeText->SetText(Format("{0:00}:{1:00}:{2:00}", wait.Hours(), wait.Minutes(), wait.Seconds()));
}

void FreeCoinOffer::OnVideoClicked() {
  if (const auto pages = GetNode()->TryGetAbove<SlideOfferBannerHelper>()) pages->StopAutoScroll();   // its coins fly from here
  AdsManager::I()->ShowRewardVideo(
      [self = Ref<FreeCoinOffer>(this)](bool isRewarded) {
        // A film that earned no reward pays nothing and isn't counted as used.
        if (!isRewarded || !self) return;
        self->OnVideo();
        // The use is counted before the text is rewritten, so that the text shows the number left
        // after this film.
        FreeCoinVideoPack::OnUse();
        self->UpdateVideoCoinCount();
      },
      "FreeCoinContinue");
}

void FreeCoinOffer::OnVideo() {
  // Without rewards under kFilm there is nothing to track or to fly, but OnUpdateCoin is raised
  // all the same.
  if (const auto rewards = InAppPurchaseValueManager::GetRewardData(kFilm)) {
    TrackEarned(rewards, "reward", "continue_coin_rv");
    GameData::PlayAnimationIncreaseReward(rewards, transformVideoCoin->Position(), {}, false, 1, false, true, FloatingRewardLayout::Circle);
  }
  StateShop::OnUpdateCoin->Raise();
}

// ---------------------------------------------------------------- tracking

void ATTOffer::FetchConfig() {
  ConfigName = "ShowReaskATT";
  BaseOfferBanner::FetchConfig();
}
void ATTOffer::OnButtonClicked() { StateManager::I()->LoadPopup("AppTrackingTransparencyRequest"); }

}   // namespace OfferBanner
