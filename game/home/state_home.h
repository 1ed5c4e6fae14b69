#pragma once

#include "engine/scene/scene.h"
#include "game/app/game_state.h"
#include "game/app/home_buttons/home_visit.h"

class Button;
class CoinPart;
class Graphic;
class PanelButtonContainer;
class Text;
enum class LevelDifficulty : int;

// The full screen between levels.
class StateHome : public GameState {
  COMPONENT(StateHome, GameState)

 public:
  static Ref<StateHome> Find() { return Scene::FindFirst<StateHome>(); }   // none while no home screen is loaded

  inline static Static<bool>& ShouldCheckAutoShow = HomeVisit::ShouldCheckAutoShow;
  inline static Static<bool>& ShouldPlayAnimationIncreaseProgress = HomeVisit::ShouldPlayAnimationIncreaseProgress;

  // What home's first moments wait for; whoever sets one clears it.
  inline static Static<bool> ShouldPlayAnimationWeeklyChallenge{false};
  inline static Static<bool> WaitForFeatureNotification{false};
  static bool IsRoutineHideBannerRunning() { return HomeVisit::HidesBanner->Running(); }

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnAppear() override;
  void OnKeyBack() override;
  bool CanAutoShowPopup() override;

  // ---------------------------------------------------------------- what it shows
  void UpdateUI();
  void UpdateCoinQuantity();
  void UpdateTextLevel();
  void DoAnimIncreaseGem(int volume);
  void CheckPopupAvailable(bool onEnter);
  void CheckToShowPopup(bool hasAnim);
  void CheckRemoveAdAvailable();

  // ---------------------------------------------------------------- notices (state_home_moments.cpp)
  void OnCollectFreeCoin();
  void CheckShowNotify();
  void HideNotify();
  static bool IsUnlockLb();
  static bool IsUnlockGuild();
  static bool CheckToShowPopupNotifyUnlockNewBoosters();   // at most one at a time

  // ---------------------------------------------------------------- the cloud (state_home_sync.cpp)
  static void CheckSyncDataFromFirestore(bool force);
  static void CheckDataForAnonymousUser();   // repairs the level of one player, as remote configuration says

  // ---------------------------------------------------------------- buttons
  void OnPlayClicked();
  void OnShopClicked();
  void OnSettingClicked();
  void OnEventClicked();
  void OnNoAdsClicked();
  void OnNoAdsBought();
  void OnRatingClicked() {}
  void OnClickRemoveAdHome() {}

  Ref<::CoinPart> CoinPart() const { return _coinPart; }
  Ref<::PanelButtonContainer> PanelButtonContainer() const { return panelButtonContainer; }
  Ref<Node> Decor;
  Ref<Text> TextLevel;

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  void OnUpdateFunc();   // every half second, whatever screen shows
  void CheckFreeCoin();
  void SpawnButtons();
  void SwitchLevelTable();
  void LeaveButtons();
  void WaitBeforePlay();
  Routine HideBanner();
  Routine WaitToSync();

  // The first moments of a visit: everything that flies and announces itself, in order, then one popup at most.
  void PlayRoutineButtonAnimation();
  void StopRoutineButtonAnimation();
  Routine RoutineButtonAnimation();
  void SettleLostLevel();
  Routine TellOfLostLevel();

  inline static Static<RoutineHandle> _routineCheckAnimation;

  Event<> OnUpdate_;
  Ref<Button> ButtonPlay;
  Ref<Graphic> ImageSetting;
  Ref<Node> buttonEndlessOffer, buttonWeeklyChallenge, missionPassButton;
  Ref<::CoinPart> _coinPart;
  Ref<::PanelButtonContainer> panelButtonContainer;

  int _level = 0;   // for which it looks
  LevelDifficulty currentLevelDifficulty{};
  bool isNotifyFreeCoin = false;
  RoutineHandle _settling;
};
