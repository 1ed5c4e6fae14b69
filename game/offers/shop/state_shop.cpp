/*
 * Runs the shop: it picks the package list for the player's audience, shows the matching sections
 * in that order and hands out what was bought. Opening hides the sections, then InitUI passes the
 * names one by one to Show, which decides on visibility and place. Package names tie together the
 * sections, the analytics table and the reward data. CurrentAudience and _showsMore remember which
 * list is up, so that it can be laid out again after a claim. Work after closing or buying is
 * delayed until fades and popups have had their time, and often checks again what is still there.
 */
#include "game/offers/shop/state_shop.h"

#include "engine/device/store.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/effects/coin_part.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/board/counters/combo_bar.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/update_manager.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_end/state_time_up.h"
#include "game/flow/state_game.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/offers/endless_offer/endless_offer_manager.h"
#include "game/offers/shop/free_coin_packs.h"
#include "game/offers/shop/state_shop_notify_purchase.h"
#include "game/offers/special_offer/special_offer_controller.h"
#include "game/offers/team_offer/team_offer_state.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/store/iap_manager.h"
#include "game/store/purchased_spend_history.h"
#include "game/store/restore_panel.h"

DESCRIBE(StateShop,
         FIELDS(SpecialBeginner, SpecialNoAds, SpecialNoAds2, WeeklyOffer, EventOffer, Master, Super, Mega, Giant, Legend, Happy, NoAd, Pack1, Pack2,
                Pack3, Pack4, Pack5, Pack6, PackFree, PackVideo, DuosNoAds, SpecialNoAdsDuosCoin, EndlessOffer, TeamOfferBundle, Scroll,
                ButtonMoreOffers, CoinValue) OPERATIONS(OnCloseClicked, OnMoreClicked, OnClicked, OnWeeklyOfferClicked, OnEndlessOfferClicked,
                                                        OnClickRemoveAdShop, OnClickRemoveAdSpecialShop, OnBoughtMics, OnBoughtSpecialNoAds,
                                                        OnBoughtSpecialNoAds_2, OnBoughtNoAds, OnBoughtNoAds_2, OnBought))

using InAppPurchaseConfig::InAppPurchaseRemoteConfigManager;
using InAppPurchaseConfig::InAppPurchaseValueManager;
using VormelLibs::IAPManager;
using VormelLibs::RestorePanel;

namespace {

// The type does more than label an event: PlayAnimationBuy treats a package as paid for only when
// it is "purchase" here.
struct Earned {
  const char *itemType, *item;
};
Earned EarnedBy(const std::string& package) {   // in analytics
  // Built at the first call and kept. The pointers lead to string literals, so copies of an entry
  // stay valid.
  static const std::map<std::string, Earned> earned = {
      {"Beginner", {"purchase", "starter_pack"}},   {"Master", {"purchase", "shop_bundle_master"}},    {"Super", {"purchase", "shop_bundle_super"}},
      {"Mega", {"purchase", "shop_bundle_mega"}},   {"Giant", {"purchase", "shop_bundle_giant"}},      {"Legend", {"purchase", "shop_bundle_legend"}},
      {"happy", {"purchase", "shop_bundle_happy"}}, {"RemoveAdsOffer", {"purchase", "special_offer"}}, {"Pack 1", {"purchase", "shop_pack_1"}},
      {"Pack 2", {"purchase", "shop_pack_2"}},      {"Pack 3", {"purchase", "shop_pack_3"}},           {"Pack 4", {"purchase", "shop_pack_4"}},
      {"Pack 5", {"purchase", "shop_pack_5"}},      {"Pack 6", {"purchase", "shop_pack_6"}},           {"FreePack", {"reward", "shop_coin_free"}},
      {"VideoAds", {"reward", "shop_coin_rv"}}};
  const auto found = earned.find(package);
  return found == earned.end() ? Earned{"", ""} : found->second;
}

void Track(const List<DailyReward::RewardData>& rewards, const Earned& earned) {
  // Tests the first character, not the pointer: an empty name means that the package isn't
  // tracked.
  if (*earned.item) StateShopNotifyPurchase::Track(rewards, earned.itemType, earned.item);
}

// Sections may be absent from the layout, so a null one is passed over.
template <class T>
void SetShown(const Ref<T>& section, bool isShown) {
  if (section) section->SetActive(isShown);
}
// Where the rewards fly from; the zero point if the section or its Transform is missing.
template <class T>
Vec3 PlaceOf(const Ref<T>& section) {
  return section && section->Transform ? section->Transform->Position() : Vec3();
}

// Hidden siblings are dropped first, so neighbours are those the player sees. With Pack 1,
// PackFree and a bundle shown, PackFree has a pack before it: true. Between two bundles it is
// false, and the card lies down as a row.
bool StandsBesidePack(const Ref<Node>& section) {
  std::vector<Ref<Node>> shown = section->Parent()->Children();
  std::erase_if(shown, [](const Ref<Node>& one) { return !one->ActiveSelf(); });
  const auto isPack = [&](auto at) { return at >= shown.begin() && at < shown.end() && (*at)->template TryGet<Quinberry::Screen::Shop::ShopPack>(); };
  const auto self = std::find(shown.begin(), shown.end(), section);
  // The order of the tests matters: end() has no next element and begin() no previous one, so
  // neither may be stepped over. A section that isn't shown counts as standing beside a pack and
  // keeps its upright form.
  return self == shown.end() || (self != shown.begin() && isPack(self - 1)) || isPack(self + 1);
}

bool DidBuyStarter() { return Store::GetInt(StateShop::BEGINNER_KEY) == 1; }

}   // namespace

// ---------------------------------------------------------------- opening and closing

void StateShop::OnCreate() { HideAll(); }
void StateShop::OnStart() { FetchAndUpdateQuantityText(false); }

void StateShop::OnEnter(bool isAnim) {
  UpdateManager::I()->RegisterAction(ScreenEnum::Global, {this, &StateShop::OnInterval});
  // Comes before InitUI for two reasons: it sets the audience whose list is laid out, and filling
  // PackVideo clears yesterday's count before Show asks how many videos are left.
  FetchAndUpdateQuantityText(false);
  IsMoreOfferNew = FirebaseRemoteConfigMgr::IsMoreOfferNew;
  GameEventLog::TrackOpenShop();
  // The last OnExit faded the group to 0; without this a reopened shop would stay invisible.
  if (_canvasGroup) _canvasGroup->SetAlpha(1);
  AdsManager::I()->HideBanner();
  GameState::OnEnter(isAnim);
  // InitUI touches only the packages on its list, so anything left from an earlier opening has to
  // go first.
  HideAll();
  _showsMore = false;
  if (CurrentAudience) InitUI(CurrentAudience->Default);
  UpdateQuantityText();
  CoinValue->SetText(CoinPart::Shown(GameData::GetCoin()));
  Scroll->SetNormalisedPosition({0, 1});
  // Read after InitUI, which decides whether these two are active. Otherwise scrolling waits for
  // OnMoreClicked.
  Scroll->SetVertical((TeamOfferBundle && TeamOfferBundle->IsActive()) || (EndlessOffer && EndlessOffer->IsActive()));   // their cards need room
  if (const auto store = IAPManager::I()) {
    store->UpdateListPriceText();
    store->UpdateLocalizePrice();
  }
}

void StateShop::OnExit(bool isAnim) {
  OnUpdateCoin->Raise();
  const auto timeUp = StateManager::I()->StateTimeUp;
  // The banner stays away while the time-up screen is shown or a home visit is hiding it.
  if (!(timeUp && timeUp->IsShown()) && !HomeVisit::HidesBanner->Running()) AdsManager::I()->ShowBanner();
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut);
  GameState::OnExit(isAnim);
  if (const auto game = StateManager::I()->StateGame) game->UpdateBoosterUI();
  DelegateButtonManager::CheckAvailable("special_offer");
  HideTeamOffer();
  // Waits a tenth of a second beyond the fade, so that the sections don't vanish while still
  // visible. The level goes on only if it is shown and no other popup has come up; this part runs
  // even if the shop is gone.
  tween::Call(durationOut + 0.1f, [self = Ref<StateShop>(this)] {
    const auto game = StateManager::I()->StateGame;
    if (game && game->IsShown() && !StateManager::I()->AnyShowingPopup()) {
      GameManager::I()->OnResume();
      ComboBar::ResumeCombo();
    }
    // Reopened in the meantime, the shop needs its sections and its interval.
    if (!self || self->IsShown()) return;
    self->HideAll();
    UpdateManager::I()->UnRegisterAction(ScreenEnum::Global, {self, &StateShop::OnInterval});
  });
}

// Refreshes both cards, the hidden one too. It doesn't exchange them: that choice is made in Show.
void StateShop::OnInterval() {
  if (PackFree) PackFree->OnUpdate_();
  if (PackVideo) PackVideo->OnUpdate_();
}

// ---------------------------------------------------------------- what stands in it

std::map<std::string, Ref<StateShop::Item>> StateShop::Sections() const {
  // Built anew at each call from the current refs, null ones included, so callers check them.
  // Those with rules of their own, such as DuosNoAds, EndlessOffer and TeamOfferBundle, are not in
  // it, and HideAll names them separately.
  return {{"Beginner", SpecialBeginner},
          {"Event Offer", EventOffer},
          {"WeeklyOffer", WeeklyOffer},
          {"Master", Master},
          {"Super", Super},
          {"Mega", Mega},
          {"Giant", Giant},
          {"Legend", Legend},
          {"happy", Happy},
          {"RemoveAdsOffer", SpecialNoAds},
          {"Pack 1", Pack1},
          {"Pack 2", Pack2},
          {"Pack 3", Pack3},
          {"Pack 4", Pack4},
          {"Pack 5", Pack5},
          {"Pack 6", Pack6},
          {"FreePack", PackFree},
          {"VideoAds", PackVideo}};
}
// Null both for an unknown name and for a section that the layout lacks; callers needn't tell
// these apart.
Ref<StateShop::Item> StateShop::SectionOf(const std::string& package) const {
  const auto sections = Sections();
  const auto found = sections.find(package);
  return found == sections.end() ? Ref<Item>() : found->second;
}

void StateShop::HideAll() {
  for (const auto& [package, section] : Sections()) SetShown(section, false);
  SetShown(DuosNoAds, false);
  SetShown(EndlessOffer, false);
  if (TeamOfferBundle) TeamOfferBundle->SetActive(false);
}

// From the last to the first, each to the top: they end up in the list's order.
void StateShop::InitUI(const std::vector<std::string>& packages) {
  for (auto name = packages.rbegin(); name != packages.rend(); ++name) {
    // The list's names are translated into the shop's own; one without a counterpart comes back
    // empty and is skipped.
    const std::string package = InAppPurchaseConfig::PackageLocation::GetPackageName(*name);
    Log::Info("inGamePackageName: " + package + ", packageName: " + *name);
    if (!package.empty()) Show(package);
  }
  // After the loop, because the last one sent to the top stands above the others.
  ShowEndlessOffer();
  ButtonMoreOffers->SetActive(true);
  // Last of all: whether a card has a pack beside it is known only once the sections are active
  // and in order.
  for (const Ref<Pack>& free : {Ref<Pack>(PackFree), Ref<Pack>(PackVideo)})
    if (free) free->LieDown(!StandsBesidePack(free->GetNode()));
}

// At home: its packs aren't for the middle of a level.
void StateShop::ShowEndlessOffer() {
  const auto offer = EndlessOfferManager::I();
  if (!EndlessOffer || !offer || !offer->HasEndlessOffer() || StateManager::I()->CurrentStateName() != "Home") return;
  EndlessOffer->SetActive(true);
  EndlessOffer->SetAsFirst();
}

// While there is something of it left.
void StateShop::ShowTeamOffer() {
  if (!TeamOfferBundle || !TeamOfferManager::I()->IsAvailable() || TeamOfferBundle->AllSoldOut()) return;
  TeamOfferBundle->SetActive(true);
  TeamOfferBundle->GetNode()->SetAsFirst();
  TeamOfferBundle->OnShow();
  // At home its button keeps the countdowns going.
  if (StateManager::I()->CurrentStateName() == "Game")
    UpdateManager::I()->RegisterAction(ScreenEnum::Global, {TeamOfferBundle, &TeamOfferBundleManager::OnUpdate_});
}
void StateShop::HideTeamOffer() {
  // OnExit calls HideTeamOffer at once, before its delayed HideAll: after that the bundle would be
  // inactive and this check would return early.
  if (!TeamOfferBundle || !TeamOfferBundle->IsActive()) return;
  // The reverse of ShowTeamOffer: the updates end first, then OnHide, and the node goes inactive
  // last.
  UpdateManager::I()->UnRegisterAction(ScreenEnum::Global, {TeamOfferBundle, &TeamOfferBundleManager::OnUpdate_});
  TeamOfferBundle->OnHide();
  TeamOfferBundle->SetActive(false);
}

// The branches choose a section and whether it is shown; the end applies both. A hidden section is
// moved to the top as well, which keeps the order right if it is shown later.
void StateShop::Show(const std::string& package) {
  Ref<Node> section;
  bool isShown = true;
  if (package == "RemoveAds") {
    section = DuosNoAds;
    isShown = !AdsManager::I()->IsAdsRemoved();
    SetShown(NoAd, isShown);   // again, when ads were off for a time only
  } else if (package == "TeamOffer") {
    return ShowTeamOffer();
  } else if (package == "FreePack" || package == "VideoAds") {
    // Both names lead to the same choice, the free card first. Two hours after a claim with 3
    // videos used, 10 - 3 = 7 are left and PackVideo is shown; with 10 used it is PackFree,
    // counting down the other four hours.
    const bool byVideo = !FreeCoinPack::AbleToClaim() && FreeCoinVideoPack::GetAvailableCount() >= 1;
    const Ref<Item> chosen = byVideo ? Ref<Item>(PackVideo) : Ref<Item>(PackFree);
    if (chosen) section = chosen->GetNode();
  } else if (const Ref<Item> item = SectionOf(package)) {
    section = item->GetNode();
    // The starter pack is sold once; OnBoughtMics stores the mark that is read here.
    if (package == "Beginner") isShown = !DidBuyStarter();
    if (package == "RemoveAdsOffer") isShown = !AdsManager::I()->IsAdsRemoved();
    if (package == "Event Offer") {
      isShown = EventOffer->IsAvailable();
      EventOffer->SetAction([self = Ref<StateShop>(this)] {
        self->UpdateAllPackages();   // it may have ended while the shop was open
        // The new layout has just asked IsAvailable again, so an offer that has ended is inactive
        // by now and opens no popup.
        if (self->EventOffer->IsActive()) StateManager::I()->LoadPopup("StateEventOffer");
      });
    }
    if (package == "WeeklyOffer") {
      const auto challenge = WeeklyChallengeManager::I();
      // With an offer starting at level 20, a current level of 19 is enough: 19 + 1 >= 20.
      isShown = challenge && GameData::GetCurrentLevel() + 1 >= challenge->StartOfferLevel() && challenge->IsInWeeklyChallenge();
    }
  }
  if (!section) return;   // of a feature that isn't there yet
  section->SetActive(isShown);
  section->SetAsFirst();
}

// Lays out the list that is up, without hiding first: listed packages are switched on or off by
// Show, others stay as they are.
void StateShop::UpdateAllPackages() {
  if (CurrentAudience) InitUI(_showsMore ? CurrentAudience->More : CurrentAudience->Default);
}

void StateShop::RefreshFreePacks() {
  // Show activates the chosen card but leaves the other alone, so without this both could be seen
  // at once.
  SetShown(PackFree, false);
  SetShown(PackVideo, false);
  UpdateAllPackages();
}

void StateShop::FetchAndUpdateQuantityText(bool fetchConfigOnly) {
  InAppPurchaseRemoteConfigManager::FetchConfig();
  CurrentAudience = InAppPurchaseRemoteConfigManager::GetAudience();
  if (!CurrentAudience) CurrentAudience = InAppPurchaseRemoteConfigManager::GetBuiltInAudience();   // an empty shop sells nothing
  // The built-in audience can be missing too, hence the test here and before each InitUI.
  Log::Info("Current Audience: " + (CurrentAudience ? CurrentAudience->AudienceType : "none"));
  if (!fetchConfigOnly) UpdateQuantityText();
}

void StateShop::UpdateQuantityText() {
  // Hidden sections are filled as well, so showing one later needs no further step.
  for (const auto& [package, section] : Sections())
    if (section) section->UpdateUI(package);
  // A second card for the same package; the map holds one section per name, so this one is filled
  // apart.
  if (SpecialNoAds2) SpecialNoAds2->UpdateUI("RemoveAdsOffer");
}

// Chooses by the special offer. Offered without ad removal, SpecialBeginner is shown, and Super
// beside it if IsMoreOfferNew. Offered with ad removal, it is SpecialNoAds, or Legend if
// IsMoreOfferNew. With nothing offered, Super is shown, joined by Legend if IsMoreOfferNew.
void StateShop::CheckPacks() {
  const auto offer = SpecialOfferController::I();
  const bool isOffered = DelegateButtonManager::IsButtonActive("special_offer") && offer->CanShowSpecial();
  const bool isNoAds = isOffered && offer->ShouldShowRemoveAd();
  SetShown(SpecialBeginner, isOffered && !isNoAds);
  SetShown(SpecialNoAds, isNoAds && !IsMoreOfferNew);
  if (!isOffered || (!isNoAds && IsMoreOfferNew)) SetShown(Super, true);
  if (!IsMoreOfferNew) return;
  SetShown(Legend, !isOffered || isNoAds);
  SetShown(Pack3, true);
  const auto store = IAPManager::I();
  // Pack 1 gives way to Pack 4 once it was bought. Without a store the purchase can't be looked up
  // and Pack 1 stays.
  const bool didBuy = store && PurchasedSpendHistory::DidBuy(store->GetProductKeyById("Pack 1"));
  SetShown(Pack1, !didBuy);
  SetShown(Pack4, didBuy);
}

// ---------------------------------------------------------------- buttons

void StateShop::OnCloseClicked() { Close(); }

void StateShop::OnMoreClicked() {
  GameEventLog::TrackOpenShopMoreOffer();
  // The longer list need not contain what the default one showed, and InitUI wouldn't hide it.
  HideAll();
  if (CurrentAudience) InitUI(CurrentAudience->More);
  // InitUI switches this button on, so it can be switched off only afterwards.
  ButtonMoreOffers->SetActive(false);
  _showsMore = true;
  Scroll->SetVertical(true);
  Scroll->SetNormalisedPosition({0, 1});
  if (const auto all = Scroll->TryGet<CanvasGroup>()) {
    all->SetAlpha(0);
    tween::Fade(all, 1, 0.25f);
  }
}

// The loading panel stays up until the purchase reports back: the bought handlers remove it with
// InstantHide, a failure with Hide.
void StateShop::OnClicked() { RestorePanel::ShowLoading(); }

void StateShop::OnWeeklyOfferClicked() {
  if (const auto challenge = WeeklyChallengeManager::I())
    challenge->OnOpenPopupWeeklyOffer([] { WeeklyChallengeActionImplement::OnClickOnButtonWeeklyOffer->Raise(); });
}

// Popups over the offer are its own thanks and payments: the shop makes way.
void StateShop::OnEndlessOfferClicked() {
  OnCloseClicked();
  // Captures nothing of the shop, so it works even if the shop is gone when the fade is over. A
  // popup that came up in between takes precedence.
  tween::Call(durationOut + 0.1f, [] {
    if (!StateManager::I()->AnyShowingPopup()) EndlessOfferManager::I()->ForceOpenCrazyDealPopup(nullptr);
  });
}

// ---------------------------------------------------------------- goods

void StateShop::PlayAnimationBuy(const std::string& purchaseId, Vec3 position) {
  const auto rewards = InAppPurchaseValueManager::GetRewardData(purchaseId);
  if (!rewards) return;
  const Earned earned = EarnedBy(purchaseId);
  Track(rewards, earned);
  List<DailyReward::RewardData> shown;
  // Empty lines are left out of the picture only; tracking and the paid branch below work with the
  // full list.
  for (const auto& reward : rewards)
    if (reward.Quantity > 0) shown.Add(reward);
  // Made a string on purpose: comparing two char pointers would compare addresses.
  if (std::string(earned.itemType) == "purchase") {
    // Credited before the popup is loaded, so the goods don't depend on how the popup ends. Only
    // the counter's refresh waits for its callback.
    GameData::IncreaseRewards(rewards, 1);
    return StateManager::I()->LoadPopup(
        "StateShopNotifyPurchase",
        RewardAnimationParameter{.Purchased = true, .RewardDatas = shown, .ShowPos = position, .Callback = [] { OnUpdateCoin->Raise(); }});
  }
  GameData::PlayAnimationIncreaseReward(shown, position, {}, false, 1, false, true, FloatingRewardLayout::Circle);
  OnUpdateCoin->Raise();
}

void StateShop::OnBought(std::string package) {
  RestorePanel::InstantHide();
  const Ref<Item> section = SectionOf(package);
  // Bundles and packs each have a Transform of their own, so the section is tried as a bundle
  // first and then as a pack. If it is neither, the rewards start at the zero point.
  const Ref<Bundle> bundle = section.As<Bundle>();
  PlayAnimationBuy(package, bundle ? PlaceOf(bundle) : PlaceOf(section.As<Pack>()));
}

void StateShop::OnBoughtMics() {
  // Marked as bought before anything else, ahead of the return for missing rewards, so that Show
  // no longer offers the starter pack.
  Store::SetInt(BEGINNER_KEY, 1);
  RestorePanel::InstantHide();
  SpecialOfferController::I()->ResetSpecialOffer();
  DelegateButtonManager::CheckAvailable("special_offer");
  const auto rewards = InAppPurchaseValueManager::GetRewardData("Beginner");
  if (!rewards) return;
  Track(rewards, EarnedBy("Beginner"));
  GameData::IncreaseRewards(rewards, 1);
  // PlayAnimationBuy isn't used because this callback does more: the counter is refreshed after 1
  // second, and half a second later the home buttons are checked and the shop closes if the level
  // isn't shown.
  StateManager::I()->LoadPopup(
      "StateShopNotifyPurchase",
      RewardAnimationParameter{
          .Purchased = true, .RewardDatas = rewards, .ShowPos = PlaceOf(SpecialBeginner), .Callback = [self = Ref<GameState>(this)] {
            tween::Call(1, [] { OnUpdateCoin->Raise(); });
            tween::Call(1.5f, [self] {
              CheckHomeButtons();
              const auto game = StateManager::I()->StateGame;
              if (game && !game->IsShown()) self->Close();
            });
          }});
  SetShown(SpecialBeginner, false);   // over a level the shop stays open, and nobody should buy it twice
}

void StateShop::CheckHomeButtons() {
  DelegateButtonManager::CheckAvailable("special_offer");
  DelegateButtonManager::CheckAvailable("remove_ad");
}

// The part shared by the four ways to buy ad removal; the location tells them apart in analytics.
// It gives no rewards, and comes first in its callers because AfterRemoveAds asks whether ads are
// removed.
void StateShop::BuyRemoveAds(const std::string& location) {
  AdsManager::I()->PurchaseRemoveAds();
  GameEventLog::TrackBuyRemoveAds(location);
  RestorePanel::InstantHide();
  SpecialOfferController::I()->ResetSpecialOffer();
}

void StateShop::AfterRemoveAds() {
  if (!AdsManager::I()->IsAdsRemoved()) return;
  SetShown(DuosNoAds, false);
  SetShown(SpecialNoAds, false);
  SetShown(NoAd, false);
  // Super fills the gap, unless the starter pack is still up.
  if (!SpecialBeginner || !SpecialBeginner->IsActive()) SetShown(Super, true);
}

void StateShop::OnBoughtSpecialNoAds() {
  BuyRemoveAds("Shop_special");
  PlayAnimationBuy("RemoveAdsOffer", PlaceOf(SpecialNoAds));
  // Leaves the popup time to appear before sections change behind it. The home buttons are checked
  // even if the shop is gone by then.
  tween::Call(1.5f, [self = Ref<StateShop>(this)] {
    CheckHomeButtons();
    if (self) self->AfterRemoveAds();
  });
}

void StateShop::OnBoughtSpecialNoAds_2() {
  BuyRemoveAds("Shop_special_2");
  // The same goods as the first card, but they fly from a place of their own.
  PlayAnimationBuy("RemoveAdsOffer", SpecialNoAdsDuosCoin ? SpecialNoAdsDuosCoin->Position() : Vec3());
  tween::Call(1.5f, [self = Ref<StateShop>(this)] {
    CheckHomeButtons();
    if (self) self->AfterRemoveAds();
  });
}

void StateShop::OnBoughtNoAds() {
  // Ad removal alone carries no goods, so there is no call to PlayAnimationBuy here.
  BuyRemoveAds("Shop_normal");
  AfterBoughSpecialPack();
  StateShopNotifyPurchase::CloseOffer(this);
}
void StateShop::OnBoughtNoAds_2() {
  BuyRemoveAds("Shop_normal_2");
  AfterBoughSpecialPack();
  StateShopNotifyPurchase::CloseOffer(this);
}

void StateShop::AfterBoughSpecialPack() {
  // Works on the shop that StateManager knows, and is content with none: the home buttons are
  // still checked below.
  if (const Ref<StateShop> shop = StateManager::I()->StateShop) {
    if (DidBuyStarter()) {
      // Hidden before AfterRemoveAds, which looks at whether this section is active.
      SetShown(shop->SpecialBeginner, false);
      SetShown(shop->Super, true);
    }
    shop->AfterRemoveAds();
  }
  tween::Call(1.5f, CheckHomeButtons);
}
