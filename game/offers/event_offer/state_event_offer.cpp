/*
 * Runs the popup that sells the event's packs and books what was bought. OnEnter clones the
 * event's body into the frame and starts its music and cards; OnExit fades the frame, then the
 * music, and then removes the body. OnPurchased goes from the pack index to the entry under which
 * the purchase began, from there to the rewards, stores the purchase, hands out the rewards and
 * refreshes shop, home button and cards. It also works with no body present, as a confirmation can
 * come while the popup is closed. Seasons with their own popup are passed on to SeasonalOffer.
 */
#include "game/offers/event_offer/state_event_offer.h"

#include "engine/base/text.h"
#include "engine/device/store.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/effects/coin_part.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/core/asset_loader.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/event_offer/button_event_offer.h"
#include "game/offers/event_offer/event_offer_utilities.h"
#include "game/offers/seasons/seasonal_offer.h"
#include "game/offers/shop/close_button_reveal.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/shop/state_shop_notify_purchase.h"
#include "game/player/game_data.h"
#include "game/player/rewards/reward_type_manager.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

namespace EventOffer {

DESCRIBE(StateEventOffer, FIELDS(_coinPart, _decors, BtnClose) OPERATIONS(OnCloseClicked, OnPurchased))

Ref<EventOfferComponent> StateEventOffer::Body() {
  const auto config = EventOfferConfig::GetConfig();
  // The body is cloned once and then reused until RemoveBody; null means that no event with a
  // config runs.
  if (_eventOfferComponent || !config) return _eventOfferComponent;
  const Ref<Node> body = Clone(AssetLoader::Loader().Load<Node>(config->TemplateEventOfferComponent), moveablePanel);
  body->SetSiblingIndex(1);   // below the close button
  body->SetName("Body");
  _eventOfferComponent = body->Get<EventOfferComponent>();
  return _eventOfferComponent;
}

void StateEventOffer::RemoveBody() {
  if (_eventOfferComponent) Destroy(_eventOfferComponent->GetNode());
  _eventOfferComponent = nullptr;
}

void StateEventOffer::OnEnter(bool) {
  // The request to skip the animation holds for one opening: reading it resets it.
  const bool isAnim = !std::exchange(ShouldShowWithoutAnim.Get(), false);
  // Has to come before Body(), which would otherwise return the old body, possibly of another
  // event and with its music fading.
  if (!IsShown()) RemoveBody();   // of an opening that was closed a moment ago
  if (const auto body = Body()) {
    body->PlayMusic();
    body->UpdateUIPacks();
  }
  for (const auto& decoration : _decors) decoration->SetActive(true);
  TimeFromEventHelper::OnEventExecute(AutoShowEventOffer);
  if (_canvasGroup) {
    // A fade-out from closing may still run on this group and would work against the alpha set
    // next.
    tween::Of(_canvasGroup).Kill();
    _canvasGroup->SetAlpha(isAnim ? 0 : 1);
    if (isAnim) tween::Fade(_canvasGroup, 1, durationIn);
  }
  const auto config = EventOfferConfig::GetConfig();
  // With a custom close button the body reveals its own, so the frame's one stays hidden.
  config && config->UseCustomCloseButton ? BtnClose->SetActive(false) : RevealCloseButton(BtnClose);
  GameState::OnEnter(isAnim);
  _coinPart->UpdateCoinText();
  if (const auto store = VormelLibs::IAPManager::I()) {
    store->UpdateListPriceText();
    store->UpdateLocalizePrice();
  }
}

void StateEventOffer::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  if (!_canvasGroup) return;
  // The body is captured as it is now, because a new opening may put another one in the field
  // before the fade ends.
  tween::Fade(_canvasGroup, 0, durationOut).OnComplete([self = Ref<StateEventOffer>(this), body = _eventOfferComponent] {
    if (body)
      body->StopMusic([self, body] {
        // Removes the body only if it is still the current one, so a popup opened again during the
        // fade keeps its new body. Without music this doesn't run, and the old body is removed on
        // the next entry.
        if (self && body && self->_eventOfferComponent == body) self->RemoveBody();
      });
    for (const auto& decoration : self->_decors) decoration->SetActive(false);
    // A purchase here may have sold the event out, so an open shop checks its cards again.
    if (const auto shop = StateManager::I()->StateShop; shop && shop->IsShown()) shop->UpdateAllPackages();
  });
}

void StateEventOffer::OnCloseClicked() { Close(); }

// ---------------------------------------------------------------- purchases

void StateEventOffer::OnPurchased(int packIndex) {
  // Not the running entry: the event may have ended between paying and this call.
  const std::string entry = EventOfferUtilities::EntryOfPurchase(packIndex);
  if (SeasonalOffer::Gives(entry, packIndex)) return SeasonalOffer::OnPurchased(entry, packIndex);
  const auto rewards = RewardsOfPurchase(packIndex);
  // Checked before anything is stored or given, so a failure leaves no half-booked purchase.
  if (!rewards) {
    Log::Warning(Format("EventOfferComponent - OnBoughtPack: Invalid pack index {0}", packIndex));
    throw std::runtime_error(Format("Nobody knows what pack {0} of the event holds", packIndex));   // it stays claimable
  }
  GameEventLog::TrackBuyEventOffer();
  EventOfferUtilities::IncreaseBuyCount(entry);
  // Count and index are stored before the cards are redrawn, as UpdateUIPacks reads both. After
  // pack 1 the index is 1, so packs 0 and 1 show as done and pack 2 comes next.
  Store::SetInt(entry, packIndex);
  VormelLibs::RestorePanel::InstantHide();

  StateShopNotifyPurchase::Track(rewards, "purchase", "event_offer");
  GameData::IncreaseRewards(rewards, 1);
  // Without a body the rewards start from the zero position.
  const Vec3 from = _eventOfferComponent ? _eventOfferComponent->PlaceOf(packIndex) : Vec3();
  StateManager::I()->LoadPopup("StateShopNotifyPurchaseWithIcon",
                               RewardAnimationParameter{.Purchased = true,
                                                        .RewardDatas = rewards,
                                                        .ShowPos = from,
                                                        .Callback =
                                                            [] {
                                                              // The popup's callback starts two timers: coins are
                                                              // refreshed after 1 second, shop and home button
                                                              // after 1.5. The shop is looked up when the timer
                                                              // fires, as it may be gone by then.
                                                              tween::Call(1, [] { StateShop::OnUpdateCoin->Raise(); });
                                                              tween::Call(1.5f, [] {
                                                                if (const auto shop = StateManager::I()->StateShop) shop->UpdateAllPackages();
                                                                DelegateButtonManager::CheckAvailable("event_offer");
                                                              });
                                                            },
                                                        .UseLocalPosition = true});
  ButtonEventOffer::OnBought->Raise();
  // Comes after the popup was requested: a card that finds it open waits for its continue signal
  // before it unlocks.
  if (_eventOfferComponent) _eventOfferComponent->UpdateUIPacks();
}

// The text comes from a saved game of the cloud: it must not name any other entry of the store.
void StateEventOffer::OnBoughtPack(const std::string& entry) {
  DateTime start;
  if (const auto fields = Split(entry, ","); fields.empty() || !EventOfferUtilities::TryParseDateTime(fields[0], start))
    return Log::Warning("Not an entry of an event: " + entry);
  Log::Info("Database eventData:" + entry);
  // Stored as the index of the last pack, 3 gives 3 + 1 >= TotalPack for up to four packs, so an
  // event that doesn't count its purchases is then bought out.
  Store::SetInt(entry, 3);
}

List<DailyReward::RewardData> StateEventOffer::RewardsOfPurchase(int packIndex) {
  const std::string entry = EventOfferUtilities::EntryOfPurchase(packIndex);
  if (SeasonalOffer::Gives(entry, packIndex)) return SeasonalOffer::RewardsOf(entry, packIndex);
  const auto config = EventOfferConfig::GetConfig(entry);
  // Null means that the pack is unknown, and OnPurchased then refuses to book it. The index must
  // lie within the lists, without the fallback to the first list that the cards use.
  if (!config || packIndex < 0 || packIndex >= config->OfferValueLists.Count()) return nullptr;
  return GetRewardData(config->OfferValueLists[packIndex].EventOfferValues);
}

// Turns the lines of a pack into rewards by the word found in the key. A timed "extra_time" line
// of 30 becomes ETime with 30, the same line untimed becomes E with 30. A key without a known word
// adds nothing.
List<DailyReward::RewardData> StateEventOffer::GetRewardData(const List<EventOfferValue>& values) {
  struct Rule {
    const char *word, *code, *timed;
  };
  // Where both codes are equal, as for coin or hint, the timed flag makes no difference to the
  // reward type.
  static constexpr Rule rules[] = {{"coin", "C", "C"}, {"hint", "H", "H"},       {"freeze", "F", "F"},         {"shuffle", "S", "S"},
                                   {"undo", "U", "U"}, {"magnet", "M", "MTime"}, {"extra_time", "E", "ETime"}, {"extra_box", "B", "BTime"}};
  List<DailyReward::RewardData> rewards;
  for (const EventOfferValue& value : values) {
    for (const Rule& rule : rules) {
      if (value.Key.find(rule.word) == std::string::npos) continue;
      rewards.Add({DailyReward::RewardTypeManager::OfGame()->GetRewardType(value.IsRewardTime ? rule.timed : rule.code), value.Value});
      // The first matching rule wins, so a key that holds two of the words still gives one reward,
      // by the order of the table.
      break;
    }
  }
  return rewards;
}

}   // namespace EventOffer
