#pragma once

#include "game/core/singletons.h"
#include "game/offers/endless_offer/hooks/endless_offer_sync_io.h"
#include "game/player/rewards/reward_data.h"

// What the game does for the endless offer: clock, prices, purchases, rewards and sounds. Without it in the scene there is no offer.
class EndlessOfferSyncToMain : public SceneSingleton<EndlessOfferSyncToMain> {
  COMPONENT(EndlessOfferSyncToMain, Component)

 public:
  static void InitEndlessOffer();      // at each visit at home
  static bool AbleToShowAutoPopup();   // opens it if it is due
  static bool IsAutoShowAfterXLevel();
  static int GetLastLevelAutoShow();
  static void SetLastLevelAutoShow();

  void OnIAPClaimedProduct(const std::string& catalogName);   // "Endless Offer 7": its purchase gives its goods now

  void PlaySlotComeOutSound();
  void PlaySlotUnlockKeySound();
  void PlayClaimedBtnSound();
  void PlaySlideSound();
  void PlayMusicSound();
  static void PlayTitleOutSound(float volume, float delay);
  static void PlayTitleLeafSound(float volume, float delay);

 protected:
  void OnCreate() override;

 private:
  void CheckEventValidation();
  static bool CheckHasInternet();
  void InitPrice();
  void InitWhenIapInitFailed();
  void SetStringPriceList();
  void ForceOpenEndlessOffer(const Action<bool>& callback);

  void OnBuyPack(EndlessSlotDto slot, int packId, bool isBuySlot);
  void OnPurchasedError(std::string message);
  void PayPack(int packId);
  EndlessSlotDto ContentsOf(int packId) const;
  List<DailyReward::RewardData> RewardsOf(const EndlessSlotDto& slot) const;
  Vec3 StartPoint() const;
  static void Track(const List<DailyReward::RewardData>& rewards, const char* itemType);

  void OnOpenEndlessOfferPopup();
  void ShowPendingPacks();
  void PayWhatWasConfirmed();
  void OnCloseScreen(bool userInteract);

  Ref<Node> firstSlotSixPos, firstSlotThreePos;
  List<PackPriceDisplayDto> defaultPriceList;   // pack 1 first; without a currency sign
  List<EventValidation> eventValidationList;

  int _currentUserLevel = 0;
  List<PackPriceDisplayDto> _priceList;
  bool _isInitWhenIapInitFailed = false;
  std::map<int, EndlessSlotDto> asked;   // what the packs held when they were bought
};
