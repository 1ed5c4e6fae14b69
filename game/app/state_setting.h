#pragma once

#include "game/app/game_state.h"
#include "game/app/settings/setting_panels.h"
#include "game/online/i_social_services_constant.h"

class Text;

// The settings screen, which also keeps the player's ids and answers what the social screens ask of the game.
class StateSetting : public GameState, public ISocialServicesConstant {
  COMPONENT(StateSetting, GameState)

 public:
  inline static Static<std::string> PseudoId;   // of this install in analytics; empty until it is known

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnCloseClicked();
  void OnCopyClicked();
  void OnHelpShiftClicked();
  static void CopyToClipboard(const std::string& text);

  // ---------------------------------------------------------------- accounts
  void OnLoggedIn(bool success);
  void OnLoggedOut() { UpdateUIButtonSignIn(); }
  void OnUpdateUISetting(bool force);   // after a sign-in elsewhere
  static void TrackLoginSuccess();
  void SetupSocialServicesConstant() { ISocialServicesData::Delegate = Ref<ISocialServicesConstant>(this); }

  // ---------------------------------------------------------------- the game's data, for the social screens (state_setting_data.cpp)
  int UserLevel() override;
  int UserGold() override;
  void SetUserGold(int amount) override;   // not reported as earned or spent
  int MaxDonate() override { return 5; }
  int LeaderboardScore(const std::string&) override { return UserLevel(); }
  void TrackEvent(const std::string& eventName, const ValueMap& parameters) override;
  void DeleteDeviceData() override;
  void DeleteDeviceDataForAccountDeletion() override { OnDeleteAccountData(); }
  void PullPlayerDataFromServer(const ValueMap& gameData) override;
  ValueMap PlayerDataToPushToServer() override;
  void SyncDataWithServerData(const ValueMap& gameData) override;   // only while home shows; else it is dropped
  bool CanClaimMail(const Value&) override { return true; }

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnStart() override;
  Ref<Node> GetParentTransformForMessage() override { return moveablePanel; }
  Vec2 GetMessageStartPosition() override { return {0, 50}; }
  Vec2 GetMessageEndPosition() override { return {0, 120}; }

 private:
  static void FetchAnalyticsInstanceId();   // once the backend is ready
  void UpdateUIButtonSignIn();
  void UpdateUIButtonDeleteAccount();
  void SetId(const std::string& id);
  void OnDeleteAccountData();   // everything that the game keeps on this device

  inline static Static<std::string> _authId;   // of the signed-in player

  ButtonLoginManager buttonLoginManager;
  ButtonSupportManager buttonSupportManager;
  ButtonFeedbackManager buttonFeedbackManager;
  Ref<Text> _textPlayerID, _textTapToCopy;
  Ref<Node> buttonDelAcc;
};
