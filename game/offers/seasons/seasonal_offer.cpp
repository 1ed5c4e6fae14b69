#include "game/offers/seasons/seasonal_offer.h"

#include "engine/base/date_time.h"
#include "engine/base/random.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "engine/ui/tweens.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/state_manager.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/core/sound/vibrate_manager.h"
#include "game/core/time_from_event_helper.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

DESCRIBE(SeasonalOffer, FIELDS(Coin, CoinTemplate, CoinQuanlity, TimeLeft, discoutText, BtnClose, PanelDecorates)
                            OPERATIONS(OnCloseClicked, OnPurchaseClicked, OnPurchaseFail))

using VormelLibs::RestorePanel;

// ---------------------------------------------------------------- the season

int SeasonalOffer::Progress(int ifNone) {
  const std::string& season = FirebaseRemoteConfigMgr::eventOffer;
  return season.empty() ? -1 : Store::GetInt(season, ifNone);
}
void SeasonalOffer::StoreProgress(int next) { Store::SetInt(FirebaseRemoteConfigMgr::eventOffer, next); }

bool SeasonalOffer::IsRunning() {
  const std::string& season = FirebaseRemoteConfigMgr::eventOffer;
  const auto end = DateTime::ParseAny(Trim(season.substr(0, season.find(','))));
  return end && *end > TimeFromEventHelper::Now();
}

// ---------------------------------------------------------------- opening and closing

void SeasonalOffer::OnCreate() {
  SetActive(false);
  if (BtnClose) BtnClose->onClick.Add(this, &SeasonalOffer::OnCloseClicked);
}
void SeasonalOffer::OnDestroy() {
  if (const auto pools = GPoolManager::I(); pools && CoinTemplate) pools->RemoveTemplate(CoinTemplate);
}

void SeasonalOffer::OnEnter(bool) {
  const bool isAnim = !std::exchange(ShouldShowWithoutAnim.Get(), false);
  TimeFromEventHelper::OnEventExecute(AutoShowEventOffer);
  tween::Of(_canvasGroup).Kill();
  _canvasGroup->SetAlpha(isAnim ? 0 : 1);
  if (isAnim) tween::Fade(_canvasGroup, 1, durationIn).OnComplete([this] { OnFadedIn(); });
  else moveablePanel->SetLocalScale({1, 1, 1});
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
  tween::Fade(_canvasGroup, 0, durationOut).OnComplete([this] {
    OnFadedOut();
    SetActive(false);
  });
}

void SeasonalOffer::SetActive(bool on) {
  for (const auto& part : PanelDecorates) part->SetActive(on);
}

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

void SeasonalOffer::OnCloseClicked() { StateManager::I()->ExitPopUp(); }

// The player may have closed it meanwhile, and another popup is on top.
void SeasonalOffer::CloseAfter(float seconds) {
  tween::Call(seconds, [self = Ref<SeasonalOffer>(this)] {
    if (!self) return;
    StateManager::I()->DisableShield();
    if (self->IsShown()) StateManager::I()->ExitPopUp();
  });
}

// ---------------------------------------------------------------- buying

void SeasonalOffer::OnPurchaseClicked() {
  RestorePanel::Show("Loading...");
  if (!NoInternetController::HasInternet()) RestorePanel::Hide("NO INTERNET");
}
void SeasonalOffer::OnPurchaseFail() { RestorePanel::Hide("PURCHASE FAILED"); }

void SeasonalOffer::OnStoreGrants(const std::string& product, Action<> call) {
  if (const auto store = VormelLibs::IAPManager::I()) store->SetIAPAction(product, std::move(call));
}

void SeasonalOffer::ShowReferencePrice(const std::string& product, const std::string& otherwise) {
  if (!discoutText) return;
  const auto store = VormelLibs::IAPManager::I();
  const auto known = store ? store->GetProductByKey(product) : nullptr;
  discoutText->SetText(known ? known->metadata.localizedPriceString : otherwise);
}

// ---------------------------------------------------------------- what the packs give

void SeasonalOffer::IncreaseUserItem(int coin, int hintQuantity, int freezeQuantity, int magnetQuantity, int extraTimeQuantity) {
  for (const auto& [booster, quantity] : {std::pair(BoosterType::Hint, hintQuantity), {BoosterType::Freeze, freezeQuantity},
                                          {BoosterType::Magnet, magnetQuantity}, {BoosterType::ExtraTime, extraTimeQuantity}})
    if (quantity > 0) BoosterTypeExtensions::Increase(booster, quantity);
  if (coin > 0) DoAnimIncreaseGem(coin);
}

void SeasonalOffer::IncreaseUserItem(int coin, int boosterQuantity) {
  IncreaseUserItem(0, boosterQuantity, boosterQuantity, boosterQuantity, boosterQuantity);
  DoAnimIncreaseGem(coin);
}

void SeasonalOffer::UpdateCoinQuantity() { CoinQuanlity->SetText(GameData::GetCoin()); }

void SeasonalOffer::DoAnimIncreaseGem(int volume) {
  GameData::IncreaseCoin(volume, "Unknown");
  StateManager::I()->EnableShield();
  StartRoutine(C_IncreaseGem(volume));
}

Routine SeasonalOffer::C_IncreaseGem(int volume) {
  co_await RealSeconds(0.1);
  for (int i = 0; i < std::min(volume, 10); i++) {
    const Ref<Node> coin = GPoolManager::I()->Spawn(CoinTemplate);
    coin->SetParent(GetNode());
    coin->SetLocalScale({1, 1, 1});
    coin->SetAnchoredPosition({});
    const Vec2 to(static_cast<float>(LooksRandom().Range(-150, 150)), static_cast<float>(LooksRandom().Range(-150, 150)));
    tween::MoveAnchored(coin, to, 0.3f);
    tween::Move(coin, Coin->Position(), 0.5f).Ease(Ease::InBack).Delay(0.3f + 0.02f * static_cast<float>(i)).OnComplete([coin] {
      VormelLibs::Vibrate::VibrateManager::Haptic(HapticKind::LightImpact);
      GPoolManager::I()->Despawn(coin);
    });
  }
  co_await RealSeconds(0.7);
  AudioSystem::playEffect("Coin Fountain");
  const int now = GameData::GetCoin();
  tween::Number(static_cast<float>(now - volume), static_cast<float>(now), 0.3f, [this](float shown) { CoinQuanlity->SetText(static_cast<int>(shown)); })
      .Target(this).Ease(Ease::Linear).Unscaled();
  co_await UnscaledSeconds(0.3);
  UpdateCoinQuantity();
  StateManager::I()->DisableShield();
}
