#pragma once

#include "game/app/home_buttons/home_visit.h"
#include "game/core/singletons.h"

class StateHome;

// Decides which feature's popup opens by itself when the player comes home: at most one, in a fixed order, and each feature tells
// whether it is due.
class AutoShowPopupHandler : public Singleton<AutoShowPopupHandler> {
 public:
  void Init(const ValueMap& references);   // from the home screen; those that are missing stay
  static int GetShowHomeCount() { return HomeVisit::Count; }
  static void IncreaseShowHomeCount() { HomeVisit::Count += 1; }
  static void UpdateLastShowHomeCount() { HomeVisit::LastCount = GetShowHomeCount(); }
  static void SetSkipWeeklyChallenge(bool skip) { I()->SkipWeeklyChallenge = skip; }
  static bool WillSkipWeeklyChallenge() { return I()->SkipWeeklyChallenge; }
  static void UpdateLastTimeSkipWeeklyChallenge() { I()->LastTimeSkipWeeklyChallenge = GetShowHomeCount(); }

  static void CheckPopupAvailable(bool onEnter);    // refreshes all buttons of home
  static void CheckToShowPopup(bool hasAnim);       // the decision
  static std::vector<std::string> OtherButtons();   // all that nobody names here, such as a new feature's: home asks them last
  struct WeeklyChallenge {
    bool shown = false, animationPending = false;
  };
  static WeeklyChallenge CheckAutoShowWeeklyChallenge(bool increaseProgressOnly);

  // One of each for the features that ask for themselves.
  static bool CheckAutoShowDailyReward(bool hasAnim);
  static bool CheckAutoShowOwedRewards();   // before anything is sold
  static bool CheckAutoShowEventOffer(bool hasAnim);
  static bool CheckAutoShowMagicCauldron();
  static bool CheckAutoShowMissionPass();
  static bool CheckAutoShowTeamOffer();
  static bool CheckAutoShowVipSubscription();
  static bool CheckAutoShowSpecialOffer(bool hasAnim);
  static bool CheckAutoShowPiggyBank(bool hasAnim);
  static bool CheckAutoShowDailyOffer(bool hasAnim);
  static bool CheckAutoShowMiniGames(bool hasAnim);
  static bool CheckAutoShowOthers(bool hasAnim);
  static bool CheckAutoShowPopupRenewNotification(bool isRenew);

  static void CheckPiggyBankAvailable();
  static void CheckChestAvailable();
  static void CheckDailyRewardAvailable();
  static void CheckSpecialOfferAvailable();
  static void CheckMissionPassAvailable();
  static void CheckDailyOfferAvailable();
  static void CheckMiniGameAvailable();
  static void CheckEventOfferAvailable();
  static void CheckVipSubscriptionAvailable();
  static void CheckTeamOfferAvailable();
  static void CheckRemoveAdAvailable();   // makes the button while there are ads, and hides it once they are gone
  static void UpdatePrizeBoxSprite() { CheckSpecialOfferAvailable(); }

  static void InitProgressChest();
  static void UpdateProgressChest();

  int LastTimeSkipWeeklyChallenge = 0;
  bool SkipWeeklyChallenge = false;   // on this visit

 private:
  bool AutoShowPopupWhenOpenGame(bool hasAnim);     // on the first visit
  bool AutoShowPopupWhenBackToHome(bool hasAnim);   // on all others
  static void CheckWeeklyChallengeAvailable();
  void CheckEndlessOfferAvailable() const;

  Ref<Node> ButtonEndlessOffer, MissionPassButton, LeftBtnsParentTransform, buttonNoAd;
  Ref<::StateHome> StateHome;
};
