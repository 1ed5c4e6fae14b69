/*
 * Sells one type of booster for coins, in three sizes. Entering looks the type up in a fixed
 * table, fills in the texts and picture, and gives each panel its index; a tap brings that index
 * back to OnBuyClicked, which checks the coins, books the goods and the price, and leaves the
 * closing to the coin counter's callback. Two flags, cleared on entry, keep one opening from
 * selling twice or closing twice. What follows the closing depends on the type: the level resumes,
 * or the popup named in LastScreenType opens.
 */
#include "game/offers/shop/state_shop_booster.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/analytics/events/game_event_log.h"
#include "game/analytics/tracking_manager.h"
#include "game/app/effects/coin_part.h"
#include "game/app/state_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/counters/combo_bar.h"
#include "game/flow/game_manager.h"
#include "game/offers/shop/panel_buy_booster.h"
#include "game/offers/shop/state_shop.h"
#include "game/player/game_data.h"

DESCRIBE(StateShopBooster,
         FIELDS(CoinPart, TextTitle, TextDescription, ImageIconBooster, Sprites, panelBuyBoosters) OPERATIONS(OnBuyClicked, OnCloseClicked))

namespace {

// Makes one line of the table. With {600, 800, 1400} it offers 3 for 600, 5 for 800 and 10 for
// 1400. The labels are fixed text and are not worked out from the prices: here 200 apiece falls to
// 160, which is the 20% shown, but other prices need the label checked by hand.
ShopBoosterData Row(const std::string& name, const std::string& title, const std::string& description, std::array<int, 3> prices) {
  return {.BoosterPriceData = {{prices[0], 3, ""}, {prices[1], 5, "-20%"}, {prices[2], 10, "BEST"}},
          .TrackEvent = "buy" + name,
          .TrackLimitedEvent = "buy" + name,
          .SpendOnItem = "Shop" + name,
          .Title = title,
          .Description = description};
}

// The place in this order is the index into Sprites, so both must be kept in the same order:
// Magnet gives 2, the third picture. A type that is not listed gets 0, the hint's picture.
size_t PictureOf(BoosterType type) {
  constexpr BoosterType order[] = {BoosterType::Hint, BoosterType::Freeze,  BoosterType::Magnet,  BoosterType::ExtraTime,
                                   BoosterType::Undo, BoosterType::Shuffle, BoosterType::ExtraBox};
  const auto found = std::find(std::begin(order), std::end(order), type);
  return found == std::end(order) ? 0 : static_cast<size_t>(found - std::begin(order));
}

}   // namespace

const std::map<BoosterType, ShopBoosterData>& StateShopBooster::ShopBoosterList() {
  // Built at the first call and kept from then on, so the references that OnEnter and OnBuyClicked
  // take into it stay valid. The leading :: names the type, which the member BoosterType hides
  // inside this class.
  static const std::map<::BoosterType, ShopBoosterData> list = {
      {::BoosterType::Hint, Row("Hint", "Hint", "Collects a triple", {900, 1200, 2200})},
      {::BoosterType::Freeze, Row("Freeze", "Freeze", "Freeze the timer for 10 seconds", {900, 1200, 2200})},
      {::BoosterType::Magnet, Row("Magnet", "Magnet", "Collect 5 triples", {1900, 2500, 4500})},
      {::BoosterType::ExtraTime, Row("ExtraTime", "Extra Time", "Add 60 seconds", {2900, 3800, 6800})},
      {::BoosterType::Undo, Row("Undo", "Undo", "Returns last item", {600, 800, 1400})},
      {::BoosterType::Shuffle, Row("Shuffle", "Shuffle", "Shuffle all items", {900, 1200, 2200})},
      {::BoosterType::ExtraBox, Row("ExtraBox", "Extra Box", "Add an extra slot", {2900, 3800, 6800})}};
  return list;
}

void StateShopBooster::OnEnter(bool isAnim) {
  isBought = isClosed = false;
  CoinPart->UpdateCoinText();
  const auto screen = StateManager::I()->CurrentState();
  if (const auto own = screen ? screen->GetNode()->TryGetBelow<::CoinPart>() : nullptr)   // it takes the place of the screen's own
    CoinPart->GetNode()->SetPosition(own->GetNode()->Position());
  GameEventLog::TrackNoBooster(BoosterType);
  GameState::OnEnter(isAnim);
  // OnExit fades this to 0, so a popup that opens again would stay invisible without it.
  if (_canvasGroup) _canvasGroup->SetAlpha(1);
  const auto found = ShopBoosterList().find(BoosterType);
  if (found == ShopBoosterList().end()) return;
  const ShopBoosterData& data = found->second;
  TextTitle->SetText(data.Title);
  TextDescription->SetText(data.Description);
  const Shared<Sprite> picture = Sprites.at(PictureOf(BoosterType));
  ImageIconBooster->SetOverrideSprite(picture);
  // The panel's place is also its price tier. A line holds three tiers, so a fourth panel would
  // ask at() for an index that does not exist.
  for (int i = 0; i < static_cast<int>(panelBuyBoosters.size()); i++)
    panelBuyBoosters[static_cast<size_t>(i)]->Init(picture, BoosterType, data, i, [self = Ref<StateShopBooster>(this), i] { self->OnBuyClicked(i); });
}

void StateShopBooster::OnBuyClicked(int index) {
  if (isBought) return;   // tapped twice
  const ::BoosterType type = BoosterType;
  const auto found = ShopBoosterList().find(type);
  if (found == ShopBoosterList().end()) return;
  const ShopBoosterData& data = found->second;
  const BoosterPriceData& tier = data.BoosterPriceData.at(static_cast<size_t>(index));
  // The flag is set only after this check, so a player who comes back from the shop with enough
  // coins can still buy. A price of 1400 is refused at 1399 coins and accepted at exactly 1400.
  if (GameData::GetCoin() < tier.Price) return StateManager::I()->LoadPopup("Shop");
  isBought = true;

  const std::string item = "shop_booster_" + BoosterTypeExtensions::GetBoosterString(type);
  TrackingManager::I()->TrackEvent(data.TrackEvent, "product_id", Format("pack_{0}", index + 1));
  TrackingManager::I()->TrackLimitedEvent(data.TrackLimitedEvent, ValueMap());
  BoosterTypeExtensions::TrackResourcesEarn(type, "booster", item, tier.Quantity, false);
  GameEventLog::TrackResourceSpend("spend_coin", item, tier.Price, "C", GameData::GetCurrentLevel() + 1);
  // The booster is added and the coins are taken before the counter is started, so closing the
  // popup early does not undo the purchase.
  BoosterTypeExtensions::Increase(type, tier.Quantity);
  GameData::IncreaseCoin(-tier.Price, data.SpendOnItem);
  CoinPart->IncreaseGemAndCallAction(-tier.Price, {this, &StateShopBooster::OnCloseClicked});
}

// Reached by the close button and by the coin counter's callback, whichever is first. The flag it
// tests is set in OnExit, so leaving in another way also stops a late callback from resuming the
// level or opening a popup again.
void StateShopBooster::OnCloseClicked() {
  if (isClosed) return;   // by a tap while the coins were still counting
  Close();
  const ::BoosterType type = BoosterType;
  if (!BoosterTypeExtensions::CanBeUnlimitableBooster(type)) {   // one of play: the level goes on
    GameManager::I()->OnResume();
    ComboBar::ResumeCombo();
    BoosterButtonManager::UpdateUI(type);
  } else if (!LastScreenType->empty()) {
    StateManager::I()->LoadPopup(LastScreenType);
  }
}

void StateShopBooster::OnExit(bool isAnim) {
  isClosed = true;
  GameState::OnExit(isAnim);
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut);
  // Raised even when nothing was bought; listeners just read the coins again.
  StateShop::OnUpdateCoin->Raise();
}
