#pragma once

#include "game/core/singletons.h"
#include "game/offers/endless_offer/hooks/endless_offer_sync_io.h"

class PackSlider;

// The endless offer: a row of packs in which each one that is taken opens the next. It decides whether the offer is open, shows it, and
// moves the row on. What the game does for it (clock, shop, rewards) stands behind the hooks, which EndlessOfferSyncToMain fills.
class EndlessOfferManager : public SceneSingleton<EndlessOfferManager> {
  COMPONENT(EndlessOfferManager, Component)

 public:
  // ---------------------------------------------------------------- what the game gives
  inline static Static<Func<DateTime>> GetGameTime;
  inline static Static<Func<bool>> IsRealTimeAvailable;          // false keeps it closed
  inline static Static<Signal<>> OnReCheckEventListValidation;   // answered by a new Init
  inline static Static<Signal<>> OnOpenEndlessOfferPopup;
  inline static Static<Signal<bool>> OnCloseEndlessOfferPopup;   // whether the player closed it
  inline static Static<Signal<>> OnPurchaseSuccessful;

  void Init(int level, List<PackPriceDisplayDto> prices, List<EventValidation> events);
  void BoughtSuccessAction(bool success);                       // the end of each buy or claim that a slot asked for
  void ForceOpenCrazyDealPopup(const Action<bool>& callback);   // opens it if there is an offer, and tells whether

  // ---------------------------------------------------------------- facts
  bool HasEndlessOffer() const { return hasEndlessOffer; }   // open for this player
  bool IsPopupOpen() const { return _isPopupOpen; }
  ::PackFormat PackFormat() const { return packFormat; }
  const Ref<PackSlider>& CurrentSlider() const { return currentSlider; }
  const List<PackPriceDisplayDto>& PackPriceDisplay() const { return packPriceDisplay; }
  const List<EventValidation>& GetEventValidationList() const { return _eventValidationList; }
  const Shared<DynamicRewardAsset>& DynamicReward() const { return dynamicReward; }
  const EventValidation* FindEvent(const std::string& name) const;   // or none
  bool IsCorrectConfigFormat(const EndlessOfferEventConfig& config) const;

  // ---------------------------------------------------------------- the popup
  void OnOpenEndlessOffer();
  void OnExitBtnClick(bool userInteract);
  void SetBlockTouch(bool on);   // while a purchase or a slide runs
  void ShowNotiWhenClickOnLockedBtn();
  void ReInitAfterEndTime() { OnReCheckEventListValidation->Raise(); }
  void InvokeUserStartBuyAction(const EndlessSlotDto& slot, int packId, bool isBuySlot);

 protected:
  void OnCreate() override;

 private:
  enum class Offer { Off, Locked, Open };
  void FetchData();
  Offer CheckConditionToShow(bool showButton);
  void ShowButton(Offer offer);
  void HideButtons();
  void CreateEndlessOfferBtn();
  void SetDataByUiStyleConfig();
  void HandleShowEndlessOffer();
  void HideRows();
  const Ref<PackSlider>& SliderOf(::PackFormat format) const { return format == ::PackFormat::SixSlot ? sixPackSlider : threePackSlider; }
  Ref<Node> ButtonOfFormat() const;
  void ReadDateTime();
  void ResetNoti();
  void OnBackKey();
  Routine ProcessPendingUnlocks();
  void AddPendingUnlock();

  Ref<EndlessOfferSyncIO> syncIO;
  Shared<DynamicRewardAsset> dynamicReward;
  Ref<PackSlider> sixPackSlider, threePackSlider;
  Ref<Node> sixPackTopBg, threePackTopBg, blockTouchPnl;
  Ref<CanvasGroup> blackBackgroundImg, backgroundComponent;

  Shared<EndlessOfferEventConfig> chosen, _eventConfig;   // the season's, and the same once it was found sound
  List<EventValidation> _eventValidationList;
  List<PackPriceDisplayDto> packPriceDisplay = nullptr;
  int _currentLevel = 0;
  Offer offer = Offer::Off;
  bool hasEndlessOffer = false, _isPopupOpen = false;
  ::PackFormat packFormat = ::PackFormat::SixSlot;
  std::vector<Ref<Node>> _endlessOfferBtnList;   // for six slots, for three
  Ref<PackSlider> currentSlider;
  RoutineHandle pendingUnlocks;
};
