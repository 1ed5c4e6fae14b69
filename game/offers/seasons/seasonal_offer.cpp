/*
 * Runs a seasonal offer popup from a remote text that names its end and its popup, and keeps the
 * player's progress under that same text. Static methods work on the cached popup template, so
 * they can answer for a season whose popup isn't open. A purchase reaches OnPurchased, which hands
 * it to the open popup's OnBought or else stores progress and gives the rewards itself. Derived
 * offers supply the packs through GoodsOf, PackCount and StoresCount. Coins are credited first and
 * then animated behind a shield.
 */
#include "game/offers/seasons/seasonal_offer.h"

#include "engine/base/random.h"
#include "engine/device/store.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/effects/coin_part.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/core/asset_caching.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/core/sound/vibrate_manager.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/event_offer/event_offer_utilities.h"
#include "game/offers/event_offer/state_event_offer.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/shop/state_shop_notify_purchase.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/store/iap_button.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

DESCRIBE(SeasonalOffer, FIELDS(Coin, CoinTemplate, CoinQuanlity, TimeLeft, discoutText, BtnClose, PanelDecorates, icon, sound, voice, music, sold)
                            OPERATIONS(OnCloseClicked, OnPurchaseClicked, OnPurchaseFail))

using VormelLibs::RestorePanel;

// ---------------------------------------------------------------- the season

int SeasonalOffer::Progress(int ifNone) {
  const std::string& season = FirebaseRemoteConfigMgr::eventOffer;
  // Without a season the answer is -1, whatever ifNone says. The whole text is the key, so a
  // change to the end alone also starts the progress over.
  return season.empty() ? -1 : Store::GetInt(season, ifNone);
}
// Overwrites what is stored, even with a lower number, while OnPurchased keeps the higher one.
void SeasonalOffer::StoreProgress(int next) { Store::SetInt(FirebaseRemoteConfigMgr::eventOffer, next); }

// Without a comma, find gives npos and substr takes the whole text as the date.
static std::optional<DateTime> EndOf(const std::string& season) { return DateTime::ParseAny(Trim(season.substr(0, season.find(',')))); }

// A text that can't be parsed gives the earliest date, so IsRunning is false for it.
DateTime SeasonalOffer::EndDate() { return EndOf(FirebaseRemoteConfigMgr::eventOffer).value_or(DateTime::kMin); }
bool SeasonalOffer::IsRunning() { return EndDate() > TimeFromEventHelper::Now(); }

Ref<SeasonalOffer> SeasonalOffer::Of(const std::string& season) {
  const size_t comma = season.find(',');
  // Both halves have to be there: a comma and a date that parses. Whether that date has passed
  // doesn't matter here, so late purchases still find their offer.
  if (comma == std::string::npos || !EndOf(season)) return nullptr;
  // The part after the comma is trimmed and names the asset, so "Xmas2022" is looked up as
  // "States/Xmas2022".
  const Ref<Node> popup = AssetCaching::Instance().Get<Node>("States/" + std::string(Trim(season.substr(comma + 1))));
  return popup ? popup->TryGet<SeasonalOffer>() : nullptr;
}

bool SeasonalOffer::HasPackLeft() const {
  // Brings both ways of storing to a count. A stored count of 2 is 2 packs taken, and a stored
  // last index of 1 is also 2. With nothing stored both give 0.
  const int taken = StoresCount() ? std::max(Progress(0), 0) : Progress(-1) + 1;
  return taken < PackCount() && IsRunning();
}

// ---------------------------------------------------------------- opening and closing

void SeasonalOffer::OnCreate() {
  SetActive(false);
  if (BtnClose) BtnClose->onClick.Add(this, &SeasonalOffer::OnCloseClicked);
  int product = 0;
  // Products are numbered by the order of the buttons below the popup, hidden ones included, so
  // moving a button changes what it sells. The season is copied, so that the purchase stays tied
  // to the one that was shown when the popup was created.
  for (const auto& button : GetNode()->AllBelow<VormelLibs::IAPButton>(Node::Hidden::Included))
    button->Button()->onClick.Add(
        [product = product++, season = *FirebaseRemoteConfigMgr::eventOffer] { EventOffer::EventOfferUtilities::RememberPurchase(product, season); });
}
void SeasonalOffer::OnDestroy() {
  for (const std::string& own : {sound, music}) AudioSystem::StopSound(own);
  // The pool manager may already be gone when the popup is destroyed.
  if (const auto pools = GPoolManager::I(); pools && CoinTemplate) pools->RemoveTemplate(CoinTemplate);
}

void SeasonalOffer::OnEnter(bool) {
  // Reads the flag and clears it in one step, so it holds for a single opening.
  const bool isAnim = !std::exchange(ShouldShowWithoutAnim.Get(), false);
  TimeFromEventHelper::OnEventExecute(AutoShowEventOffer);
  // A fade-out left from OnExit would otherwise go on pulling the alpha to 0.
  tween::Of(_canvasGroup).Kill();
  _canvasGroup->SetAlpha(isAnim ? 0 : 1);
  // OnFadedIn comes only with the animation; an instant opening skips it.
  if (isAnim)
    tween::Fade(_canvasGroup, 1, durationIn).OnComplete([this] { OnFadedIn(); });
  else
    moveablePanel->SetLocalScale({1, 1, 1});
  int pack = 0;
  // Hidden rows count too, so that the n-th row belongs to pack n even while some are switched
  // off.
  for (const auto& row : GetNode()->AllBelow<SeasonalGoodsRow>(Node::Hidden::Included)) row->Show(GoodsOf(pack++));
  if (!sound.empty()) AudioSystem::playEffect(sound);
  if (!voice.empty()) Later(0.3f, [this] { AudioSystem::playEffect(voice); });
  if (!music.empty()) Later(0.7f, [this] { AudioSystem::playEffectLoop(music); });
  OnOpening(isAnim);
  if (const auto store = VormelLibs::IAPManager::I()) {
    store->UpdateListPriceText();
    store->UpdateLocalizePrice();
  }
  GameState::OnEnter(isAnim);
  SetActive(true);
  UpdateCoinQuantity();
}

void SeasonalOffer::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  tween::Fade(_canvasGroup, 0, durationOut);
}

void SeasonalOffer::SetActive(bool on) {
  for (const auto& part : PanelDecorates) part->SetActive(on);
}

// The button can't be tapped and is invisible for 3 s. It takes touches as soon as its picture
// starts to fade in, not at the end of the fade.
void SeasonalOffer::DelayCloseButton() {
  const Ref<Image> picture = BtnClose->Get<Image>();
  tween::Of(picture).Kill();
  BtnClose->SetInteractable(false);
  picture->SetAlpha(0);
  tween::Fade(picture, 1, 0.2f).Delay(3).OnStart([close = BtnClose] {
    close->SetInteractable(true);
    close->SetActive(true);
  });
}

void SeasonalOffer::OnCloseClicked() { Close(); }

// Takes down the shield that the caller put up beforehand. The popup may have been destroyed or
// closed in the meantime, so both are checked when the time is up.
void SeasonalOffer::CloseAfter(float seconds) {
  tween::Call(seconds, [self = Ref<SeasonalOffer>(this)] {
    if (!self) return;
    StateManager::I()->DisableShield();
    if (self->IsOpen()) self->Close();
  });
}

// ---------------------------------------------------------------- buying

void SeasonalOffer::OnPurchaseClicked() { RestorePanel::ShowLoading(); }
void SeasonalOffer::OnPurchaseFail() { RestorePanel::Hide("PURCHASE FAILED"); }

// Has to be true before RewardsOf or OnPurchased is called with the same pair: they use the offer
// unchecked, and at() throws for an unknown product.
bool SeasonalOffer::Gives(const std::string& season, int product) {
  const auto offer = Of(season);
  return offer && product >= 0 && product < static_cast<int>(offer->sold.size());
}

List<DailyReward::RewardData> SeasonalOffer::RewardsOf(const std::string& season, int product) {
  const auto offer = Of(season);
  // A product's number isn't its pack's number, since gifts have none. With sold = {0, 2}, product
  // 1 is pack 2.
  const SeasonalGoods goods = offer->GoodsOf(offer->sold.at(static_cast<size_t>(product)));
  List<EventOffer::EventOfferValue> values;
  for (const auto& [key, amount] :
       {std::pair("coin", goods.coin), {"hint", goods.hint}, {"freeze", goods.freeze}, {"magnet", goods.magnet}, {"extra_time", goods.extraTime}})
    if (amount > 0) values.Add({key, amount});
  return EventOffer::StateEventOffer::GetRewardData(values);
}

// A purchase that the store confirms late finds its popup closed, or another season begun.
void SeasonalOffer::OnPurchased(const std::string& season, int product) {
  const auto offer = Of(season);
  const int pack = offer->sold.at(static_cast<size_t>(product));
  const auto popup = StateManager::I()->FindPopupByName(offer->GetNode()->Name());
  // An open popup of the same season stores the progress and gives the goods in its OnBought, so
  // the rest must not run as well.
  if (popup && popup->Get<SeasonalOffer>()->IsOpen() && season == *FirebaseRemoteConfigMgr::eventOffer)
    return popup->Get<SeasonalOffer>()->OnBought(pack);

  // Pack 1 is stored as 2 where the offer keeps a count, and as 1 where it keeps the last index.
  const int stored = pack + (offer->StoresCount() ? 1 : 0);
  // A purchase confirmed late must not set back progress that has gone further since. It is stored
  // under its own season, not the current one.
  Store::SetInt(season, std::max(Store::GetInt(season, -1), stored));
  RestorePanel::InstantHide();
  const auto rewards = RewardsOf(season, product);
  StateShopNotifyPurchase::Track(rewards, "purchase", "event_offer");
  GameData::IncreaseRewards(rewards, 1);
  StateManager::I()->LoadPopup("StateShopNotifyPurchaseWithIcon", RewardAnimationParameter{.Purchased = true, .RewardDatas = rewards, .Callback = [] {
                                                                                             // The coins are already credited by now; the event
                                                                                             // follows a second after the callback.
                                                                                             tween::Call(1, [] { StateShop::OnUpdateCoin->Raise(); });
                                                                                           }});
}

void SeasonalOffer::ShowReferencePrice(const std::string& product, const std::string& otherwise) {
  if (!discoutText) return;
  const auto store = VormelLibs::IAPManager::I();
  // The store manager or the product may be unknown, and then the given text stands in for the
  // price.
  const auto known = store ? store->GetProductByKey(product) : nullptr;
  discoutText->SetText(known ? known->metadata.localizedPriceString : otherwise);
}

// ---------------------------------------------------------------- what the packs give

void SeasonalOffer::IncreaseUserItem(int coin, int hintQuantity, int freezeQuantity, int magnetQuantity, int extraTimeQuantity) {
  // Kinds with nothing to give are skipped. Boosters are added without animation, before the
  // coins.
  for (const auto& [booster, quantity] : {std::pair(BoosterType::Hint, hintQuantity),
                                          {BoosterType::Freeze, freezeQuantity},
                                          {BoosterType::Magnet, magnetQuantity},
                                          {BoosterType::ExtraTime, extraTimeQuantity}})
    if (quantity > 0) BoosterTypeExtensions::Increase(booster, quantity);
  if (coin > 0) DoAnimIncreaseGem(coin);
}

void SeasonalOffer::IncreaseUserItem(int coin, int boosterQuantity) {
  // Passes 0 coins on, because the next line gives them; otherwise they would be counted twice.
  IncreaseUserItem(0, boosterQuantity, boosterQuantity, boosterQuantity, boosterQuantity);
  DoAnimIncreaseGem(coin);
}

void SeasonalOffer::IncreaseUserItem(const SeasonalGoods& goods) {
  IncreaseUserItem(goods.coin, goods.hint, goods.freeze, goods.magnet, goods.extraTime);
}

void SeasonalOffer::UpdateCoinQuantity() { CoinQuanlity->SetText(CoinPart::Shown(GameData::GetCoin())); }

void SeasonalOffer::DoAnimIncreaseGem(int volume) {
  // Credited before the animation starts, so the amount doesn't depend on the routine finishing.
  // The routine takes the shield down again as its last step.
  GameData::IncreaseCoin(volume, "Unknown");
  StateManager::I()->EnableShield();
  StartRoutine(C_IncreaseGem(volume));
}

Routine SeasonalOffer::C_IncreaseGem(int volume) {
  co_await RealSeconds(0.1);
  // At most ten coins fly, however large the amount; for 3 coins there are 3.
  for (int i = 0; i < std::min(volume, 10); i++) {
    const Ref<Node> coin = GPoolManager::I()->Spawn(CoinTemplate);
    coin->SetParent(GetNode());
    coin->SetLocalScale({1, 1, 1});
    coin->SetAnchoredPosition({});
    const Vec2 to(static_cast<float>(LooksRandom().Range(-150, 150)), static_cast<float>(LooksRandom().Range(-150, 150)));
    tween::MoveAnchored(coin, to, 0.3f);
    // Each coin waits 0.02 s longer than the one before. The tenth leaves after 0.48 s and lands
    // at 0.98 s, about when the counter below stops.
    tween::Move(coin, Coin->Position(), 0.5f).Ease(Ease::InBack).Delay(0.3f + 0.02f * static_cast<float>(i)).OnComplete([coin] {
      VormelLibs::Vibrate::VibrateManager::Haptic(HapticKind::LightImpact);
      GPoolManager::I()->Despawn(coin);
    });
  }
  co_await RealSeconds(0.7);
  AudioSystem::playEffect("Coin Fountain");
  const int now = GameData::GetCoin();
  const auto show = [this](float coins) { CoinQuanlity->SetText(CoinPart::Shown(static_cast<int>(coins))); };
  // Counts up from the amount before the gain: with 1500 coins now and a volume of 500 it runs
  // from 1000 to 1500.
  tween::Number(static_cast<float>(now - volume), static_cast<float>(now), 0.3f, show).Target(this).Ease(Ease::Linear).Unscaled();
  co_await UnscaledSeconds(0.3);
  // Writes the exact balance, which may have changed during the count and which a float can't hold
  // exactly when very large.
  UpdateCoinQuantity();
  StateManager::I()->DisableShield();
}
