#pragma once

#include "game/app/game_state.h"
#include "game/offers/event_offer/event_offer_component.h"

class CoinPart;

namespace EventOffer {

// The popup's frame, the same for all events. It also gives what was bought, so it is always there.
class StateEventOffer : public GameState {
  COMPONENT(StateEventOffer, GameState)

 public:
  static constexpr const char* AutoShowEventOffer = "AutoShowEventOffer";   // when it last opened
  inline static Static<bool> ShouldShowWithoutAnim{false};

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnCloseClicked();
  void OnPurchased(int packIndex);   // by the store, at any time

  static void OnBoughtPack(const std::string& entry);                      // all of an event, as a saved game tells
  static List<DailyReward::RewardData> RewardsOfPurchase(int packIndex);   // none for a pack that its event hasn't got
  static List<DailyReward::RewardData> GetRewardData(const List<EventOfferValue>& values);

 private:
  Ref<EventOfferComponent> Body();
  void RemoveBody();

  Ref<CoinPart> _coinPart;
  std::vector<Ref<Node>> _decors;
  Ref<EventOfferComponent> _eventOfferComponent;
  Ref<Button> BtnClose;
};

}   // namespace EventOffer
