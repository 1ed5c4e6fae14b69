/*
 * Declares the analytics events as static operations, so a feature can report something without
 * holding an object. The bodies are spread over several source files by subject, as the section
 * lines show. Those for coins and resources build a parameter map and pass it on to the tracking
 * hub or to Firebase. Foreign types are only declared here, which keeps the includes down to the
 * engine's base header.
 */
#pragma once

#include "engine/base/base.h"

// The fixed underlying type allows these enums as parameters by value without their definitions.
// The definitions must use int as well, or the code no longer compiles.
enum class BoosterType : int;
enum class ExtraBoxState : int;
namespace Quinberry::UI::Continue {
// Has to stay in the same namespace as its definition: declared elsewhere it would be a different
// type, and TrackContinue would not accept the real one.
enum class ContinueType : int;
}
// Taken by const reference below, so a declaration is enough here. Code that reads the purchase's
// fields must include the definition.
struct PurchasedProduct;
// Appears only as the element of a returned list. Whoever calls GetRewardsById needs the full type
// first.
struct SSGiftInfo;

// The catalogue of analytics events: one operation each, which knows the event's name, parameters, route and once-only rules.
// Features call these and never build an event themselves.
class GameEventLog {
 public:
  // ---------------------------------------------------------------- shared
  static ValueMap CreateStandardDictionary(int level);   // level and coins; a negative level is the current one
  // Goes straight to Facebook and not through the hub. While the SDK is not initialized the event
  // is dropped.
  static void TrackFacebookDirect(const std::string& eventName);
  // Forwards to the overload above, so the same condition on the SDK applies. Data that matters
  // must take another route.
  static void TrackFacebookDirect(const std::string& eventName, const ValueMap& param);   // sends no parameters
  // Writes a tagged line to the log and sends no event.
  static void Log(const std::string& message);

  // ---------------------------------------------------------------- playing levels (game_event_log_play.cpp)
  static void TrackLevelStart(int level, const std::string& placement);
  static void TrackLevelEnd(int level, bool success, const std::string& placement);
  static void TrackCompleteLevel(int level);
  static void TrackAFCompleteLevel(int level);
  static void TrackAchievedLevel(int level);
  static void TrackContinue(Quinberry::UI::Continue::ContinueType continueType);
  static void TrackShowTimeUp();
  static void TrackOutOfBox();
  static void TrackContinueOutOfBoxAndIncreaseTime();
  static void TrackStartTutorial();
  static void CheckInternetAndTrack();
  static void TrackRestartAtPause();
  static void TrackRestartAtFail();
  static void TrackNextLevel();
  static void TrackFailTime(int failCount);
  static void TrackSkipNormalLevel();
  static void TrackGameOver();
  static void TrackClaimStar();
  static void TrackClaimMultiStar(bool isMultiMaxBig);
  static void TrackClaimStarVideo(int temp);
  static void TrackUseBoosterFreeze();
  static void TrackUseBoosterHint();
  static void TrackUseExtraBox(int level, ExtraBoxState extraBoxState);
  static void TrackUFO(int UFOLevel);
  static void TrackResetUFO();
  static void TrackComboStreak(int streak);
  static void TrackNoBooster(BoosterType boosterType);
  static void LogUseTap();
  static void LogUseDrag();
  static void LogStartAdbreak();
  static void LogFinishAdbreak();
  static void LogCanShowSplashAd();
  static void LogOnWatchVideoToUnlockSkin(bool isRewarded, const std::string& skinName);
  static void LogOnWatchVideoToPlayOn(bool isRewarded);
  static void LogUnlockSkin(int value);
  static void LogSpendCreditsEvent(const std::string& reason, double totalValue);   // sends nothing
  static void LogCompleteTutorialEvent(bool success);                               // sends nothing

  // ---------------------------------------------------------------- coins and resources (game_event_log_economy.cpp)
  static void TrackSpendVirtualCurrency(const std::string& currencyName, int value, const std::string& itemName);
  // Adds the current level and coins by itself. Unlike the spending call it carries no item name,
  // so the source of the coins is not in the event.
  static void TrackEarnVirtualCurrency(const std::string& currencyName, int value);
  // `currencyId` is a reward code; `level` the number that players see; `booster` is mostly empty.
  static void TrackResourceEarn(const std::string& itemType, const std::string& item, int amount, const std::string& currencyId, int level,
                                const std::string& booster = "");
  // Sends nothing if `item` or `currencyId` is empty or `level` is negative. An amount of zero or
  // less does not stop the event; it is only left out, as is an empty `booster`.
  static void TrackResourceSpend(const std::string& itemType, const std::string& item, int amount, const std::string& currencyId, int level,
                                 const std::string& booster = "");
  // Turns a reward code into its name in analytics, so "MTime" gives "magnet". An unknown code
  // gives an empty text, not an error.
  static std::string GetCurrencyString(const std::string& currency);

  // ---------------------------------------------------------------- features (game_event_log_features.cpp)
  static void TrackShowDailyReward();
  static void TrackDailyReward(int dayCount, bool isBonus);
  static void TrackClaimChest(bool isStarChest, bool isBonus);
  static void TrackShowMiniGame();
  static void TrackStartMiniGame(int gameIndex);
  static void TrackEndMiniGame(int gameIndex, bool isComplete);
  static void TrackStartSpaceMission();
  static void TrackEndSpaceMission(bool isWin);
  static void TrackShowMysticCauldron(const std::string& reason);
  static void TrackMysticCauldronClaim(int index);
  static void TrackMCElixirsPurchaseShow();
  static void TrackEventNewCheckpointProgress(int amount, int eventId);
  static void TrackOpenShop();
  static void TrackOpenShopMoreOffer();
  static void TrackBuyPiggyBank(const std::string& location);
  static void TrackBuyRemoveAds(const std::string& location);
  static void TrackBuyEventOffer();
  static void TrackSwitchTheme();
  static void TrackLoginFacebookSuccessful();
  static void TrackLoginGameCenterSuccessful();
  static void TrackLoginAppleIdSuccessful();
  static void TrackDeleteAccount();
  static void TrackOpenSetupProfileInLeaderboard();
  static void TrackOpenSetupProfileInGuild();
  // Without an argument `para` is no map at all, which this code base distinguishes from an empty
  // one.
  static void TrackEventSocial(const std::string& eventName, ValueMap para = nullptr);
  static void TrackClickButtonRemoveAd(const std::string& key, const std::string& value);

  // ---------------------------------------------------------------- permissions and sessions
  static bool AbleToTrackNotification();
  static int GetNotificationTrackDataValue();
  static void SetNotificationTrackDataValue(int value);
  static void CheckNotificationTrackData(int trackData);
  static void TrackAskNotification();
  static void TrackAcceptNotification();
  static bool IsGrantedPermissionAndroid();
  static bool IsGrantedPermissionIOS();
  static int CheckNotificationStatus();
  static void TrackAllowATTSetting();
  static void LogSession(int value);
  static void TrackSessionDuration(bool pause);

  // ---------------------------------------------------------------- advertisements that failed
  static void InitTrackAdsFail();
  static void TrackAdsFail(const std::string& adUnit);
  static void TrackAdNoResponse();

  // ---------------------------------------------------------------- purchases (game_event_log_purchases.cpp)
  static void TrackIAPAppsflyer(const PurchasedProduct& e);   // the whole report of one purchase
  static void InAppPurchaseEvent(const PurchasedProduct& e);
  static void TrackAttributionSdkIAP(const PurchasedProduct& e);
  static void TrackIAPToFirestore(const PurchasedProduct& e);
  static Map<std::string, std::string> SplitString(const std::string& transactionID);
  static std::vector<std::string> SplitByLength(const std::string& str, int maxLength);
  static List<SSGiftInfo> GetRewardsById(const std::string& productId);   // none when nothing is known of the product
  static void TrackSpendInUsd();
  static bool DidTrackSpendMoreThan1_99();
  static void SetDidTrackSpendMoreThan1_99();
  static bool DidTrackSpendMoreThan2_99();
  static void SetDidTrackSpendMoreThan2_99();
};
