#pragma once

#include "game/app/game_state.h"
#include "game/flow/continues/ui_continue_state.h"

class CoinPart;
class SpatialImage;
namespace LoseItem {
class PanelLoseItems;
}
namespace OfferBanner {
class OfferBannerManager;
class SlideOfferBannerHelper;
}   // namespace OfferBanner
namespace Quinberry::UI::Continue {
class UIButtonContinue;
}

// Offers to go on when the time is over or the tray is full: for nothing the first time, later for a video or coins.
class StateTimeUp : public GameState {
  COMPONENT(StateTimeUp, GameState)

 public:
  using ContinueType = Quinberry::UI::Continue::ContinueType;

  inline static Static<bool> IsTimeUp{false};   // else the tray is full; who opens the popup says so first
  inline static const std::string FREE_CONTINUE = "dailyFree";

  void Init(bool isLazyLoading) override;
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

  void OnVideoRewardClicked();
  void OnCoinClicked();
  void OnVipContinueClicked();
  void OnFreeContinueClicked();
  void OnNoThanksClicked();
  void OnContinue(ContinueType type);

  // ---------------------------------------------------------------- the first time is free, once for each way to lose
  static bool ShouldShowFreeFirstContinue();
  static void InitFirstTimeFreeValue();
  static void CheckUpdateValueFreeFirstTimeContinue();

  const Ref<OfferBanner::OfferBannerManager>& OfferBannerManager() const { return offerBannerManager; }

 private:
  using ButtonContinueData = Quinberry::UI::Continue::ButtonContinueData;
  enum class Offer { Free, Vip, VideoAndCoins, Coins };

  void RefreshConfig();
  void ShowOfferBanners();
  void UpdateUI();
  Offer ChooseOffer() const;
  void ShowOffer(Offer offer);
  void ShowFreeOffer();
  void ShowNoThanks(float delay);
  void LiftClock(bool isLifted);
  void Load3dTray();
  void Pay();
  void GoOn(const Quinberry::Continue::Reward& reward, bool withBoosters, Action<> useUp = {});   // a gift is used up once the level goes on
  void GiveUp();

  Ref<LoseItem::PanelLoseItems> PanelLoseItem;
  Ref<CanvasGroup> NoThanksCanvasgroup;
  std::vector<Ref<Quinberry::UI::Continue::UIButtonContinue>> buttonContinues;   // for a video; for all else
  Ref<CoinPart> coinPart;
  Ref<OfferBanner::OfferBannerManager> offerBannerManager;
  Ref<OfferBanner::SlideOfferBannerHelper> slideOfferBanner;
  Ref<SpatialImage> spatialImage;
  Ref<Node> panelContinueVideo;
  Ref<Text> textTitle;
  Quinberry::UI::Continue::UIContinueStateManager uiContinueStateManager;

  std::optional<Quinberry::Continue::ContinueOption> continueConfig;   // the table's step
  ButtonContinueData continueDataForButtonContinueRewardedAd, continueDataForButtonContinueCoin;
  bool isDecided = false;   // a second answer, or a video's late one, changes nothing
};
