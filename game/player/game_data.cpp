/*
 * Keeps the player's progress as ints and texts in Store, with no copy held here, so a read goes
 * back to what was last written. Facts of yes or no are ints too and mostly pass through the small
 * helpers at the top, while sound and vibration are handed on to SoundSettings. The setters of
 * coins and level store first and raise their signal afterwards, so a listener that reads back
 * gets the new value. IncreaseCoin also marks the coins as converted, which keeps the migration
 * from replacing them later.
 */
#include "game/player/game_data.h"

#include "engine/device/store.h"
#include "game/analytics/events/game_event_log.h"
#include "game/core/sound/sound_settings.h"
#include "game/player/player_data_manager.h"
#include "game/player/sign_in_type.h"

namespace {

// Exactly 1 counts as set; 0, 2 or -1 do not. The second argument stands in for a key that was
// never written, so IsSet("autoFill", 1) is true until something other than 1 is stored.
bool IsSet(const std::string& key, int otherwise = 0) { return Store::GetInt(key, otherwise) == 1; }
void Mark(const std::string& key) { Store::SetInt(key, 1); }
// Writes 0 instead of deleting the key: a deleted "firstSplash" would fall back to its default of
// 1 and read as set again.
void Clear(const std::string& key) { Store::SetInt(key, 0); }
constexpr int kMostLevel = 999'998;   // no player gets there, and sums with levels never overflow

// The default given here has to match the one its getter uses, or the first addition starts from
// another number than the one shown before.
void Add(const std::string& key, int amount, int otherwise = 0) { Store::SetInt(key, AddSaturated(Store::GetInt(key, otherwise), amount)); }

}   // namespace

int GameData::GetCoin() { return Store::GetInt("coin"); }
void GameData::SetCoin(int amount) {
  Store::SetInt("coin", amount);
  OnCoinChanged->Raise();
}

// A negative amount spends, and nothing here checks the balance: with 30 coins, -50 leaves -20 and
// reports 50 as spent. An amount of 0 is reported as earned.
void GameData::IncreaseCoin(int amount, const std::string& spendOnItem) {
  SetCoin(AddSaturated(GetCoin(), amount));
  // From now on UpdateCoinValue returns early; without the mark it could overwrite this balance
  // with ten times the old coins.
  SetChangedCoinValue();
  // The smallest int has no positive counterpart, so it is raised to -INT_MAX before the sign is
  // turned.
  if (amount < 0)
    GameEventLog::TrackSpendVirtualCurrency("coin", -std::max(amount, -INT_MAX), spendOnItem);
  else
    GameEventLog::TrackEarnVirtualCurrency("coin", amount);
}

int GameData::GetOldCoin() { return Store::GetInt("diamond"); }
void GameData::SetOldCoin(int amount) { Store::SetInt("diamond", amount); }

// The limits hold on reading only, since SetCurrentLevel stores what it is given: a stored -3
// reads as 0, and a stored 999999 as 999998.
int GameData::GetCurrentLevel() { return std::clamp(Store::GetInt("level"), 0, kMostLevel); }
void GameData::SetCurrentLevel(int level) {
  Store::SetInt("level", level);
  OnLevelChanged->Raise();
}
void GameData::ForceUpdateLevel(int level) { SetCurrentLevel(level); }
void GameData::IncreaseLevel() {
  // Comes before the level is set, because that raises OnLevelChanged and its listeners should
  // find the fail count of the new level, 0.
  ResetLevelFailCount();
  SetCurrentLevel(GetCurrentLevel() + 1);
  Log::Warning("level" + ToText(GetCurrentLevel()));
}

int GameData::GetLevelFailCount() { return Store::GetInt("keyLevelFailCount"); }
void GameData::SetLevelFailCount(int value) { Store::SetInt("keyLevelFailCount", value); }
void GameData::IncreaseLevelFailCount() { Add("keyLevelFailCount", 1); }
void GameData::ResetLevelFailCount() { SetLevelFailCount(0); }
int GameData::GetFirstTryLevel() { return Store::GetInt("FirstTry"); }
void GameData::SetFirstTryLevelPlayed(int levelNumber) { Store::SetInt("FirstTry", levelNumber); }
int GameData::GetCurrentStartIndex() { return Store::GetInt("startIndex"); }
void GameData::IncreaseStartIndex(int amount) { Add("startIndex", amount); }

std::string GameData::GetGameData() { return Store::GetText("gameData"); }
void GameData::SaveGame(const std::string& text) { Store::SetText("gameData", text); }

void GameData::ClearSaveGame(bool willShowContinue) {
  // The type is spelled out as int because SetValue has no version for bool: the general template
  // would accept the flag and store nothing.
  PlayerDataManager::SetValue<int>(PlayerDataEnum::DidShowContinueAfterLoseGame, willShowContinue);
  SaveGame("");
}

// Text alone is not enough: the JSON must have "dragableObjs" as a list or a map with at least one
// entry. {"dragableObjs":[]} therefore gives false and a warning, while having no text at all
// gives false quietly.
bool GameData::HasSaveGame() {
  const std::string text = GetGameData();
  if (text.empty()) return false;
  const Value board = Json::Parse(text)["dragableObjs"];
  Log::Info(board.Text());
  if ((board.Is<ValueList>() && !board.Get<ValueList>().Empty()) || (board.Is<ValueMap>() && !board.Get<ValueMap>().Empty())) return true;
  Log::Warning("Save game error");
  return false;
}

// Reads the mark the other way round: true as long as the key is missing or 0, false once
// DidForceLoadOldSaveGame has marked it.
bool GameData::IsForceLoadOldSaveGame() { return Store::GetInt("ForceLoadOldSaveGame") == 0; }
void GameData::DidForceLoadOldSaveGame() { Mark("ForceLoadOldSaveGame"); }
void GameData::ResetDidForceLoadOldSaveGame() { Clear("ForceLoadOldSaveGame"); }

bool GameData::GetIsSound() { return SoundSettings::GetIsSound(); }
void GameData::SetIsSound(int value) { SoundSettings::SetIsSound(value); }
bool GameData::GetIsVibrate() { return SoundSettings::GetIsVibrate(); }
void GameData::SetIsVibrate(int value) { SoundSettings::SetIsVibrate(value); }
int GameData::GetTheme() { return Store::GetInt("CurrentTheme"); }
void GameData::SetTheme(int index) { Store::SetInt("CurrentTheme", index); }
bool GameData::IsDarkTheme() { return GetTheme() == 1; }
bool GameData::IsAutoFill() { return IsSet("autoFill", 1); }
void GameData::SetAutoFill(int value) { Store::SetInt("autoFill", value); }
bool GameData::IsLiveMode() { return IsSet("liveMode", 1); }
void GameData::SetLiveMode(int value) { Store::SetInt("liveMode", value); }

// True on a fresh store because of the default 1; FirstSplash ends it by storing 0.
bool GameData::IsFirstSplash() { return IsSet("firstSplash", 1); }
void GameData::FirstSplash() { Clear("firstSplash"); }
bool GameData::IsOldUser() { return IsSet("isOld"); }
void GameData::SetOldUser() { Mark("isOld"); }
bool GameData::IsFinishTutorial() { return IsSet("finishTut"); }
void GameData::FinishTutorial() { Mark("finishTut"); }
int GameData::GetSessions() { return Store::GetInt("session"); }
void GameData::IncreaseSession() {
  // Counted before it is logged, so the first session is reported as 1.
  Add("session", 1);
  GameEventLog::LogSession(GetSessions());
}
void GameData::OnClickOnConfirmPanelNo() { Add("countNo", 1); }
// Two answers of "No" are enough to keep the panel away until ResetCountNo.
bool GameData::CanShowConfirmPanel() { return Store::GetInt("countNo") < 2; }
void GameData::ResetCountNo() { Clear("countNo"); }
void GameData::ShowHintBoosterAnim() { Mark("HintBoosterAnim"); }
bool GameData::ShouldShowHintBoosterAnim() { return Store::GetInt("HintBoosterAnim") == 0; }
void GameData::ShowFreezeBoosterAnim() { Mark("FreezeBoosterAnim"); }
bool GameData::ShouldShowFreezeBoosterAnim() { return Store::GetInt("FreezeBoosterAnim") == 0; }
int GameData::GetStarMultipleCount() { return Store::GetInt("StarMultipleCount", 3); }
// The 3 is the same start value as in the getter and the reset: adding 2 to a key never written
// gives 5, not 2.
void GameData::IncreaseStarMultipleCount(int amount) { Add("StarMultipleCount", amount, 3); }
void GameData::ResetStarMultipleCount() { Store::SetInt("StarMultipleCount", 3); }
bool GameData::IsRemoveAds() { return IsSet("RemoveAds"); }
void GameData::OnRemoveAds() { Mark("RemoveAds"); }
void GameData::DeleteRemoveAds() { Clear("RemoveAds"); }
bool GameData::DidClaimATTReward() { return IsSet(KEY_CLAIM_ATT_REWARD); }
void GameData::SetDidClaimATTReward() { Mark(KEY_CLAIM_ATT_REWARD); }

bool GameData::IsLoginedLB() { return IsSet("isLoginLB"); }
void GameData::LoginLB() { Mark("isLoginLB"); }
void GameData::NotLoginLB() { Clear("isLoginLB"); }
bool GameData::IsSharedFacebook() { return IsSet("sharedFacebook"); }
void GameData::ShareFacebook() { Mark("sharedFacebook"); }
bool GameData::IsShareTwitter() { return IsSet("sharedTwitter"); }
void GameData::ShareTwitter() { Mark("sharedTwitter"); }
bool GameData::UsedToSignInFacebook() { return IsSet("usedToSignInFacebook"); }
void GameData::OnSignInFacebook() { Mark("usedToSignInFacebook"); }
void GameData::OnSignOutFacebook() { Clear("usedToSignInFacebook"); }
bool GameData::UsedToSignInGameCenter() { return IsSet("usedToSignInGameCenter"); }
void GameData::OnSignInGameCenter() {}
void GameData::OnSignOutGameCenter() { Clear("usedToSignInGameCenter"); }
// Each sign-in type has a mark of its own, as its text is part of the key; both methods must build
// that key alike.
bool GameData::IsMigratedDataToFirestore(SignInType type) { return IsSet("MIGRATED_TO_FIRESTORE" + ToText(type)); }
void GameData::SetMigratedDataToFirestore(SignInType type) { Mark("MIGRATED_TO_FIRESTORE" + ToText(type)); }
int GameData::GetNotifyLb() { return Store::GetInt("NOTIFY_LEADERBOARD"); }
void GameData::SetOffNotifyLb(int value) { Store::SetInt("NOTIFY_LEADERBOARD", value); }
// Shown while the number is below 1, so SetOffNotifyLb(1) hides it and SetOffNotifyLb(0) brings it
// back.
bool GameData::IsShowNotifyLb() { return GetNotifyLb() < 1; }
int GameData::GetNotifyGuild() { return Store::GetInt("NOTIFY_GUILD"); }
void GameData::SetOffNotifyGuild(int value) { Store::SetInt("NOTIFY_GUILD", value); }
bool GameData::IsShowNotifyGuild() { return GetNotifyGuild() < 1; }

bool GameData::DidChangeCoinValue() { return IsSet(KEY_CHANGE_COIN_VALUE); }
void GameData::SetChangedCoinValue() { Mark(KEY_CHANGE_COIN_VALUE); }
void GameData::ResetDidChangeCoinValue() { Clear(KEY_CHANGE_COIN_VALUE); }
