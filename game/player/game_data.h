#pragma once

#include "engine/base/base.h"

enum class SignInType : int;

namespace DailyReward {
struct RewardData;
}
namespace DynamicReward {
struct RewardData;
}
enum class FloatingRewardLayout : int;

// The player's core state. Every read and write goes straight to the key-value store under a fixed key.
class GameData {
 public:
  inline static const std::string KEY_CLAIM_ATT_REWARD = "DidClaimATTReward";
  inline static const std::string KEY_CHANGE_COIN_VALUE = "CHANGE_COIN_VALUE";

  // ---------------------------------------------------------------- coins and level
  static int GetCoin();
  static void SetCoin(int amount);                                        // replaces the whole balance, without a report
  static void IncreaseCoin(int amount, const std::string& spendOnItem);   // every change goes through here; it may leave less than 0
  static int GetOldCoin();
  static void SetOldCoin(int amount);

  static int GetCurrentLevel();   // 0-based: the level played next. Players see one more.
  static void SetCurrentLevel(int level);
  static void ForceUpdateLevel(int level);
  static void IncreaseLevel();
  static int GetLevelFailCount();
  static void SetLevelFailCount(int value);
  static void IncreaseLevelFailCount();
  static void ResetLevelFailCount();
  static int GetFirstTryLevel();
  static void SetFirstTryLevelPlayed(int levelNumber);
  static int GetCurrentStartIndex();
  static void IncreaseStartIndex(int amount);

  // ---------------------------------------------------------------- the level in progress, one JSON text
  static std::string GetGameData();
  static void SaveGame(const std::string& text);
  static void ClearSaveGame(bool willShowContinue);
  static bool HasSaveGame();   // whether it holds a board that can be restored
  static bool IsForceLoadOldSaveGame();
  static void DidForceLoadOldSaveGame();
  static void ResetDidForceLoadOldSaveGame();

  // ---------------------------------------------------------------- settings
  static bool GetIsSound();
  static void SetIsSound(int value);
  static bool GetIsVibrate();
  static void SetIsVibrate(int value);
  static int GetTheme();
  static void SetTheme(int index);
  static bool IsDarkTheme();
  static bool IsAutoFill();
  static void SetAutoFill(int value);
  static bool IsLiveMode();
  static void SetLiveMode(int value);

  // ---------------------------------------------------------------- marks and counters
  static bool IsFirstSplash();
  static void FirstSplash();
  static bool IsOldUser();
  static void SetOldUser();
  static bool IsFinishTutorial();
  static void FinishTutorial();
  static int GetSessions();
  static void IncreaseSession();
  static void OnClickOnConfirmPanelNo();
  static bool CanShowConfirmPanel();
  static void ResetCountNo();
  static void ShowHintBoosterAnim();
  static bool ShouldShowHintBoosterAnim();
  static void ShowFreezeBoosterAnim();
  static bool ShouldShowFreezeBoosterAnim();
  static int GetStarMultipleCount();
  static void IncreaseStarMultipleCount(int amount);
  static void ResetStarMultipleCount();
  static bool IsRemoveAds();
  static void OnRemoveAds();
  static void DeleteRemoveAds();
  static bool DidClaimATTReward();
  static void SetDidClaimATTReward();

  // ---------------------------------------------------------------- sign-in and notices
  static bool IsLoginedLB();
  static void LoginLB();
  static void NotLoginLB();
  static bool IsSharedFacebook();
  static void ShareFacebook();
  static bool IsShareTwitter();
  static void ShareTwitter();
  static bool UsedToSignInFacebook();
  static void OnSignInFacebook();
  static void OnSignOutFacebook();
  static bool UsedToSignInGameCenter();
  static void OnSignInGameCenter();   // stores nothing
  static void OnSignOutGameCenter();
  static bool IsMigratedDataToFirestore(SignInType signInType);
  static void SetMigratedDataToFirestore(SignInType signInType);
  static int GetNotifyLb();
  static void SetOffNotifyLb(int value);
  static bool IsShowNotifyLb();
  static int GetNotifyGuild();
  static void SetOffNotifyGuild(int value);
  static bool IsShowNotifyGuild();

  // ---------------------------------------------------------------- rewards by code (game_data_rewards.cpp)
  static void IncreaseReward(const DailyReward::RewardData& rewardData, int rewardBonus);
  static void IncreaseRewards(const List<DailyReward::RewardData>& rewards, int bonus);   // the bonus changes nothing
  static void IncreaseRewards(const List<DynamicReward::RewardData>& rewardDatas, int bonus);
  static void SetRewardValue(const DailyReward::RewardData& rewardData, int rewardBonus);   // restores: sets instead of adding
  static void PlayAnimationIncreaseReward(const List<DailyReward::RewardData>& rewards, Vec3 position, std::optional<Vec3> scale, bool hasOverlay,
                                          int bonus, bool useLocalPosition, bool addData, FloatingRewardLayout layout);

  // ---------------------------------------------------------------- from older versions (game_data_migration.cpp)
  static bool DidChangeCoinValue();
  static void SetChangedCoinValue();
  static void ResetDidChangeCoinValue();
  static void MigrateOldData();
  static void OnUpdateVersion();
  static void UpdateCoinValue();
  static void UpdateBoosterTutorial();
  static ::Version Version();
  static void SetVersion(const std::string& version);
  static ::Version CurrentVersion();
  static std::string CleanVersion(const std::string& version);
  static void ClearVersion();

  inline static Static<Signal<>> OnCoinChanged, OnLevelChanged;   // counters follow these
  inline static Static<Signal<>> OnReplaced;                      // by the cloud's, wholly or in part, or by nothing: home shows all anew

  inline static Static<bool> WillLoadPopupChangeCurrency{false};
  inline static Static<bool> IsNewUser{false};
  inline static Static<bool> FinishMigration{false};
};
