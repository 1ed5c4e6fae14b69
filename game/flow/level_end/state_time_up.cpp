/*
 * Offers to continue when the time is up or the tray is full, and leads to the fail popup if the
 * player declines. IsTimeUp tells the two cases apart throughout. Opening loads the continue data
 * first, then picks one offer and binds its actions to two shared buttons. Each accepted offer
 * passes through OnContinue, which takes isDecided and has GoOn close the popup and hand the
 * reward to the GameManager. Declining may first show what would be lost, and needs another tap
 * then.
 */
#include "game/flow/level_end/state_time_up.h"

#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ad_break_noti.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/ads/audio_ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/adaptation/spatial_image.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/effects/coin_part.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/game_logic_controller.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/core/time_from_event_helper.h"
#include "game/flow/continues/continue_constant.h"
#include "game/flow/continues/ui_button_continue.h"
#include "game/flow/game_manager.h"
#include "game/flow/lose_items/panel_lose_items.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/offers/offer_banners/offer_banner_manager.h"
#include "game/offers/offer_banners/slide_offer_banner_helper.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/vip_subscription/vip_subscription_data.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/tutorial_data.h"
#include "game/store/restore_panel.h"

DESCRIBE(StateTimeUp, FIELDS(PanelLoseItem, NoThanksCanvasgroup, buttonContinues, coinPart, offerBannerManager, slideOfferBanner, spatialImage,
                             panelContinueVideo, textTitle, uiContinueStateManager)
                          OPERATIONS(OnVideoRewardClicked, OnCoinClicked, OnVipContinueClicked, OnFreeContinueClicked, OnNoThanksClicked))

using Features::VipSubscription::VipSubscriptionUtilities;
using OfferBanner::OfferBannerList;
using Quinberry::Continue::ContinueConfig;

namespace {

// The stored level counts from zero: 9 is shown and reported as 10.
int ShownLevel() { return GameData::GetCurrentLevel() + 1; }
std::string ItemName() { return StateTimeUp::IsTimeUp ? "continue_time" : "continue_oob"; }
// The count lives on the board's controller, not in this popup, and is 0 without one.
int ContinueCount() {
  const Ref<GameLogicController> board = GameLogicController::I();
  return board ? board->ContinueCount : 0;
}
void CountContinue() {
  if (const Ref<GameLogicController> board = GameLogicController::I()) board->ContinueCount++;
}

}   // namespace

void StateTimeUp::Init(bool isLazyLoading) {
  GameState::Init(isLazyLoading);
  // Stays hidden until the player taps to decline.
  PanelLoseItem->SetActive(false);
}

// ---------------------------------------------------------------- opening

void StateTimeUp::OnEnter(bool isAnim) {
  isDecided = false;
  // Comes first, as the offer chosen in UpdateUI depends on the data loaded here.
  RefreshConfig();
  AudioAdsManager::RemoveIconAd();
  // Has to run before ShowOfferBanners and UpdateUI, since both ask whether the first continue is
  // free.
  InitFirstTimeFreeValue();
  AdsManager::I()->HideBanner();
  ShowOfferBanners();
  if (const Ref<AdBreakNoti> notice = AdBreakNoti::I()) {
    notice->HideAll();
    notice->timeShowNoAdsRemain = 0;
  }
  UpdateUI();
  GameEventLog::TrackShowTimeUp();
  // The event above is sent in both cases; this one marks a full tray.
  if (!IsTimeUp) GameEventLog::TrackOutOfBox();
  GameState::OnEnter(isAnim);
}

void StateTimeUp::RefreshConfig() {
  ContinueConstant::CurrentBonusTimeContinueVideo = FirebaseRemoteConfigMgr::BonusTimeContinueVideo.Get();
  ContinueConstant::CurrentObjectToReturn = FirebaseRemoteConfigMgr::ObjectReturnOOB.Get();
  ContinueConfig::LoadConfig();
  // Picked by how many continues were already counted on this board, and by the kind of loss. It
  // may come back empty, which ChooseOffer handles separately.
  continueConfig = ContinueConfig::GetContinueConfigData(ContinueCount(), IsTimeUp);
  continueDataForButtonContinueRewardedAd = ButtonContinueData::GetContinueDataForRewardedAd(ContinueType::Video, continueConfig, IsTimeUp);
  continueDataForButtonContinueCoin = ButtonContinueData::GetContinueDataForCoin(ContinueType::Coin, continueConfig, IsTimeUp);
}

void StateTimeUp::ShowOfferBanners() {
  if (!offerBannerManager) return;
  offerBannerManager->SetActive(true);
  if (ShouldShowFreeFirstContinue()) {
    // Beside the free continue the piggy and coin banners are switched off, and no others are
    // loaded.
    for (const OfferBannerList banner : {OfferBannerList::PiggyBanner, OfferBannerList::CoinBanner})
      if (offerBannerManager->IsBannerActive(banner)) offerBannerManager->SetActiveBanner(banner, false);
  } else {
    offerBannerManager->LoadOfferBanners();
    if (slideOfferBanner) slideOfferBanner->InitContainer(offerBannerManager);
  }
  // With no banner left, the container goes too.
  if (!offerBannerManager->AnyActiveBanner()) offerBannerManager->SetActive(false);
}

void StateTimeUp::UpdateUI() {
  PanelLoseItem->SetInvisibleSize();
  spatialImage->SetActive(false);
  // A fade still waiting from an earlier opening would otherwise bring the button back too early.
  tween::Of(NoThanksCanvasgroup).Kill();
  NoThanksCanvasgroup->SetAlpha(0);
  // Being transparent doesn't stop the group from taking touches, so that is switched off as well
  // until ShowNoThanks fades it in.
  NoThanksCanvasgroup->SetBlocksTouches(false);
  textTitle->SetText(IsTimeUp ? "TIME UP!" : "TRAY FULL!");

  // Chosen once, so that the layout and the buttons follow the same offer.
  const Offer offer = ChooseOffer();
  uiContinueStateManager.UpdateUI(continueDataForButtonContinueCoin, offer != Offer::Free && offer != Offer::Vip);
  coinPart->SetActive(true);
  coinPart->UpdateCoinText();
  StateShop::OnUpdateCoin->Raise();
  ShowOffer(offer);
}

// ---------------------------------------------------------------- what is offered

StateTimeUp::Offer StateTimeUp::ChooseOffer() const {
  // The order is the priority: the free first continue goes before the subscriber's, which
  // therefore isn't used up by it.
  if (ShouldShowFreeFirstContinue()) return Offer::Free;
  if (VipSubscriptionUtilities::GetRemainingFreeContinue() > 0) return Offer::Vip;
  // With a config, video is offered if it is allowed and coins cost something: at a price of 0 the
  // coin button stands alone. Without one, DailyFree decides: if it is set, enough time must have
  // passed since the last video continue.
  const bool allowsVideo =
      continueConfig ? continueDataForButtonContinueRewardedAd.VideoContinue.AllowVideo && continueDataForButtonContinueCoin.CoinContinue.CoinCost > 0
                     : !continueDataForButtonContinueRewardedAd.DailyFree ||   // as often as the player likes
                           TimeFromEventHelper::MeetConditionToExecuteNextEvent(FREE_CONTINUE);
  return allowsVideo ? Offer::VideoAndCoins : Offer::Coins;
}

void StateTimeUp::ShowOffer(Offer offer) {
  static const std::map<Offer, std::string> kNames = {
      {Offer::Free, "Free"}, {Offer::Vip, "Vip"}, {Offer::VideoAndCoins, "Two"}, {Offer::Coins, "One"}};
  Log::Warning("Show " + kNames.at(offer) + " Option");

  // The first button is for the video alone; the second carries whichever other offer is made.
  // Their actions are therefore set anew at each opening.
  const auto& video = buttonContinues.at(0);
  const auto& main = buttonContinues.at(1);
  panelContinueVideo->SetActive(offer == Offer::VideoAndCoins);
  video->SetActive(offer == Offer::VideoAndCoins);
  main->SetActive(true);
  switch (offer) {
    // Returns at once and so never reaches ShowNoThanks below.
    case Offer::Free: return ShowFreeOffer();
    case Offer::Vip:
      main->SetAction(Action<>(this, &StateTimeUp::OnVipContinueClicked));
      main->Init({.Type = ContinueType::Vip, .IsTimeUpContinue = IsTimeUp});
      break;
    case Offer::VideoAndCoins:
      video->SetAction(Action<>(this, &StateTimeUp::OnVideoRewardClicked));
      video->Init(continueDataForButtonContinueRewardedAd);
      // Beside the video the second button still sells for coins, so its setup is shared with the
      // next case.
      [[fallthrough]];
    case Offer::Coins: main->SetAction(Action<>(this, &StateTimeUp::OnCoinClicked)); main->Init(continueDataForButtonContinueCoin);
  }
  // The way out begins to appear after two seconds.
  ShowNoThanks(2);
}

// Nobody can decline it: the first time shows what a continue is.
void StateTimeUp::ShowFreeOffer() {
  const auto& main = buttonContinues.at(1);
  if (offerBannerManager) offerBannerManager->SetActive(true);
  coinPart->SetActive(false);
  main->SetAction(Action<>(this, &StateTimeUp::OnFreeContinueClicked));
  main->Init({.Type = ContinueType::Free});
  // Shows what the gift is about: the clock is raised above the popup, or the tray is drawn in the
  // spatial image.
  IsTimeUp ? LiftClock(true) : Load3dTray();
  // Waits a moment before the tutorial points at the button, which may be gone by then.
  tween::Call(0.22f, [main] {
    if (main) TutorialData::CheckToShowTutorial(TutorialItem::FirstTimeContinue, {{"buttonContinue", main->GetNode()}});
  });
}

void StateTimeUp::ShowNoThanks(float delay) {
  // Touches are let through when the fade begins, not when it is ordered, so the button can't be
  // hit during the delay. Unscaled, it doesn't wait for game time.
  tween::Fade(NoThanksCanvasgroup, 1, 0.3f).Delay(delay).Unscaled().OnStart([group = NoThanksCanvasgroup] { group->SetBlocksTouches(true); });
}

void StateTimeUp::LiftClock(bool isLifted) {
  const Ref<ClockController> clock = GameManager::I()->ClockController;
  if (!clock) return;
  if (isLifted)
    ExtensionMethods::SetOverrideSorting(ExtensionMethods::AddCanvasComponent(clock->GetNode()), Canvas()->SortingOrder() + 2);
  else if (clock->TryGet<::Canvas>())
    ExtensionMethods::RemoveCanvasComponent(clock->GetNode());
  else
    return;
  tween::Colour(clock->ShownTime(), isLifted ? Colour::Hex(0xD91A1A) : Colour(), 0.2f);
}

void StateTimeUp::Load3dTray() {
  // OnExit releases the image again after the popup has faded.
  spatialImage->SetActive(true);
  spatialImage->GetNode()->SetAnchoredPosition({0, -553.2f});
  spatialImage->UpdateUI({{SpatialImageEnumExtension::GetString(SpatialImageEnum::RenderObjectPath), "States/Play/Object3DTray"}});
}

// ---------------------------------------------------------------- the first time is free

static constexpr int kBoth = 0, kTimeUpOnly = 1, kOutOfSpaceOnly = 2, kNone = 3;
// Holds which kinds of loss still have their free continue, as one of the four values above.
static constexpr PlayerDataEnum kFreeFirst = PlayerDataEnum::FreeFirstTimeContinue;

bool StateTimeUp::ShouldShowFreeFirstContinue() {
  const int left = PlayerDataManager::GetValue<int>(kFreeFirst);
  // With kTimeUpOnly stored, a full tray compares 1 with 2 and gets no free offer, while running
  // out of time does.
  return left == kBoth || left == (IsTimeUp ? kTimeUpOnly : kOutOfSpaceOnly);
}

void StateTimeUp::InitFirstTimeFreeValue() {   // who met the offer before anything was free has had the first time
  // A stored value is never overwritten here, so the state is set up once.
  if (PlayerDataManager::HasValue(kFreeFirst)) return;
  const bool hadIt = PlayerDataManager::GetValue<int>(PlayerDataEnum::TimeUpCount) > 0;
  // A count above zero means the player has seen this before, and then neither kind is free.
  PlayerDataManager::SetValue(kFreeFirst, hadIt ? kNone : kBoth);   // kept at once: the app may end during the offer
}

void StateTimeUp::CheckUpdateValueFreeFirstTimeContinue() {
  if (!ShouldShowFreeFirstContinue()) return;
  const bool isFirst = PlayerDataManager::IsValue(kFreeFirst, kBoth);
  // Uses up one kind: from 0, running out of time leaves 2, the full tray alone; a full tray later
  // leaves 3, and nothing is free any more.
  PlayerDataManager::SetValue(kFreeFirst, !isFirst ? kNone : IsTimeUp ? kOutOfSpaceOnly : kTimeUpOnly);
}

// ---------------------------------------------------------------- buttons

void StateTimeUp::OnVideoRewardClicked() {
  if (!NoInternetController::HasInternet()) return VormelLibs::RestorePanel::ShowNoInternet();
  AdsManager::I()->ShowRewardVideo(
      [self = Ref<StateTimeUp>(this)](bool isRewarded) {
        // A video broken off changes nothing, and all offers stay open. OnContinue checks once
        // more that the popup is still up and undecided.
        if (self && isRewarded) self->OnContinue(ContinueType::Video);
      },
      IsTimeUp ? "MoreTime" : "ClearTray");
}

void StateTimeUp::OnCoinClicked() {
  if (isDecided) return;   // tapped twice: what is left after paying needn't be enough for more
  // Too few coins open the shop and leave the popup undecided, so the player can come back and
  // pay.
  if (GameData::GetCoin() < continueDataForButtonContinueCoin.CoinContinue.CoinCost)
    StateManager::I()->LoadPopup("Shop");
  else
    OnContinue(ContinueType::Coin);
}

void StateTimeUp::OnVipContinueClicked() { OnContinue(ContinueType::Vip); }

void StateTimeUp::OnFreeContinueClicked() {
  // Continues first and then hides the tutorial that pointed at this button, if it is running.
  OnContinue(ContinueType::Free);
  if (!PanelTutorial::IsRunningTutorial) return;
  PanelTutorial::Hide();
  PanelTutorial::IsRunningTutorial = false;
}

void StateTimeUp::OnContinue(ContinueType type) {
  // The order matters: a tap while the popup is still opening or already closing is dropped before
  // isDecided is taken, so it doesn't block the next one.
  if (StateStatus != ::StateStatus::DidEnter || std::exchange(isDecided, true)) return;
  // Subscribers and first-timers get the same reward, with no boosters in it.
  const Quinberry::Continue::Reward free{ContinueConstant::BonusTimeContinueVideo, ContinueConstant::ObjectToReturn, {}};
  switch (type) {
    case ContinueType::Video:
      // Video and coins raise the board's count, which picks the config of the next offer. The
      // free and subscriber continues don't, so the next offer is the same as without them.
      CountContinue();
      // What uses up the chance is handed along with the reward instead of being run here. The
      // subscriber and free cases below do the same with their own.
      GoOn(continueDataForButtonContinueRewardedAd.VideoContinue.Reward, false, [] { TimeFromEventHelper::OnEventExecute(FREE_CONTINUE); });
      GameEventLog::TrackResourceEarn("watch_video", ItemName(), 0, "Continue", ShownLevel());
      break;
    case ContinueType::Coin:
      CountContinue();
      // Coins take a longer way: GoOn waits there for the coin animation.
      Pay();
      break;
    case ContinueType::Vip:
      GameEventLog::TrackResourceEarn("vip", ItemName(), 0, "Continue", ShownLevel());
      GoOn(free, false, [] { VipSubscriptionUtilities::UseFreeContinue(); });
      break;
    case ContinueType::Free: GoOn(free, false, &StateTimeUp::CheckUpdateValueFreeFirstTimeContinue); break;
  }
  AdsLimiter::ResetLimitInter(AdsLimitType::AdBreak);
  AdsLimiter::ResetLimitInter(AdsLimitType::Normal);
  GameEventLog::TrackContinue(type);
}

void StateTimeUp::Pay() {
  const int price = continueDataForButtonContinueCoin.CoinContinue.CoinCost;
  // The coins are taken and the price noted at once; the callback below just lets the game go on.
  GameData::IncreaseCoin(-price, "Continue");
  PlayerDataManager::SetValue(PlayerDataEnum::PaidForContinue, price);
  coinPart->IncreaseGemAndCallAction(-price, [self = Ref<StateTimeUp>(this)] {
    // Boosters come with this continue alone, and there is no useUp, as the price is already paid.
    if (self) self->GoOn(self->continueDataForButtonContinueCoin.CoinContinue.Reward, true);
  });
  GameEventLog::TrackResourceSpend("spend_coin", ItemName(), price, "C", ShownLevel());
}

void StateTimeUp::GoOn(const Quinberry::Continue::Reward& reward, bool withBoosters, Action<> useUp) {
  ValueMap data{{"timeBonus", reward.TimeGained}, {"objectToReturn", reward.ObjectsGained}};
  // The key is added if there is something in it; otherwise the data holds just the time and the
  // objects.
  if (withBoosters && reward.Boosters && !reward.Boosters.Empty()) {
    ValueList codes;
    for (const std::string& code : reward.Boosters) codes.Add(code);
    data.Set("boosters", codes);
  }
  // The popup starts closing before the game takes up the reward.
  Close();
  GameManager::I()->OnContinue(data, std::move(useUp));
  AudioSystem::playEffect("Update Cut");
}

// ---------------------------------------------------------------- giving up

void StateTimeUp::OnNoThanksClicked() {
  // Once a continue is accepted, declining has no effect, even while the coins are still being
  // animated.
  if (isDecided) return;
  PanelLoseItem->SetActive(true);
  if (const auto challenge = WeeklyChallengeManager::I()) challenge->UpdateLoseObjectIcon();   // its item may not have heard what was found
  PanelLoseItem->UpdateUI();
  // The first tap may just show what would be lost. isDecided stays false, so the offers still
  // work and a further tap comes through here again.
  if (PanelLoseItem->WillShow(true)) {
    AudioSystem::playEffect("GameOver");
    PanelLoseItem->Show();
    // Blocked for 0.3 seconds, so that a quick double tap doesn't skip past the panel that has
    // just appeared.
    NoThanksCanvasgroup->SetBlocksTouches(false);
    tween::Call(0.3f, [group = NoThanksCanvasgroup] {
      if (group) group->SetBlocksTouches(true);
    });
    return;
  }
  // From here on the player has given up, and the offers no longer react, even while an ad is
  // showing.
  isDecided = true;
  if (PanelLoseItem->GetNode()->Size().y == 0) PanelLoseItem->SetActive(false);   // it has nothing to show
  // Without an ad the level ends right away; with one, it ends in the ad's callback, whatever the
  // result.
  if (!AdsLimiter::CanShowInter(AdsLimitType::Normal)) return GiveUp();
  AdsManager::I()->ShowInterstitial(
      [self = Ref<StateTimeUp>(this)](bool) {
        if (self) self->GiveUp();
      },
      "TimeUp");
}

void StateTimeUp::GiveUp() {
  Close();
  // Reported here and not on opening, because until now a continue could still have saved the
  // level.
  GameEventLog::TrackLevelEnd(ShownLevel(), false, IsTimeUp ? "OUT_OF_TIME" : "OUT_OF_SPACE");
  StateManager::I()->LoadPopup("Fail");
}

// ---------------------------------------------------------------- closing

void StateTimeUp::OnExit(bool isAnim) {
  // OnEnter hid the banner; it returns 0.3 seconds after the popup has gone. The call captures
  // nothing, so it doesn't depend on the popup.
  tween::Call(DurationOut() + 0.3f, [] { AdsManager::I()->ShowBanner(); });
  if (offerBannerManager) offerBannerManager->Exit();
  if (slideOfferBanner) slideOfferBanner->OnPageExit();
  GameState::OnExit(isAnim);
  tween::Call(DurationOut(), [self = Ref<StateTimeUp>(this)] {   // it has faded
    // If the popup was opened again in the meantime, the clock, panel and image belong to the new
    // opening and must stay.
    if (!self || self->StateStatus == ::StateStatus::DidEnter) return;
    // Undone after the fade, so that the clock doesn't drop behind the popup while it can still be
    // seen.
    self->LiftClock(false);
    self->PanelLoseItem->SetActive(false);
    self->spatialImage->Release();
    for (const auto& button : self->buttonContinues) button->StopRoutineCheckReward();
  });
}
