#pragma once

#include "game/app/game_state.h"
#include "game/offers/team_offer/team_offer_manager.h"

class Carousel;
class CoinPart;
class TeamOfferBundle;

struct IAutoSlideCarousel {
  virtual ~IAutoSlideCarousel() = default;
  virtual void AutoSlide() = 0;
  virtual void StopAutoSlide() = 0;
};

// Lays the bundles that are still to be had side by side. They go on by themselves, or by the finger.
class TeamOfferScrollSnapManager : public Component, public IAutoSlideCarousel {
  COMPONENT(TeamOfferScrollSnapManager, Component)

 public:
  void Init();
  void AutoSlide() override;
  void StopAutoSlide() override { _sliding.Stop(); }
  void LetRead() { isRead = true; }
  const std::vector<Ref<TeamOfferBundle>>& Bundles() const { return teamOfferBundles; }

 private:
  Routine Slide();

  Ref<Carousel> carousel;
  std::vector<Ref<TeamOfferBundle>> panels, teamOfferBundles;   // all, and those that are not sold out
  RoutineHandle _sliding;
  bool isRead = false;
};

// The bundles of a screen: of the offer's own popup, or of the shop.
class TeamOfferBundleManager : public Component, public ITeamOfferBundleManager {
  COMPONENT(TeamOfferBundleManager, Component)

 public:
  void OnShow();
  void OnHide();
  void UpdateUI() override;
  void OnUpdate_() override;
  bool AllSoldOut() const { return TeamOfferManager::I()->AllSoldOut(); }
  bool Initialized = false;

 private:
  bool hideBundleWhenSoldOut = false;
  std::vector<Ref<TeamOfferBundle>> teamOfferBundles;
  Ref<TeamOfferScrollSnapManager> teamOfferScrollSnapManager;
};

class TeamOfferState : public GameState {
  COMPONENT(TeamOfferState, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnAppear() override;
  void OnCloseClick();

 private:
  Ref<CoinPart> coinPart;
  Ref<TeamOfferBundleManager> teamOfferBundleManager;
};
