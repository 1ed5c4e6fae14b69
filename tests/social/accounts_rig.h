/*
 * Brings up sign-in and the account screens with only a thin piece of game behind them. GameSeam
 * answers what the screens ask of the game: it keeps gold, wipes and event names in plain fields
 * for a test to read, and passes player data on to QBX_SocialAccountData. AccountsRig stores a
 * level, makes the seam the delegate and then clones the two scenes, in this order, so that the
 * delegate is there before their components run.
 */
#pragma once

#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/screens/login_buttons.h"
#include "game/online/sign_in/login_manager.h"
#include "game/social/profiles/account_pop_ups.h"
#include "tests/rig/rig.h"

// The settings screen's part, without the screen.
class GameSeam : public Component, public ISocialServicesConstant {
  COMPONENT(GameSeam, Component)

 public:
  int UserLevel() override { return 1; }
  int UserGold() override { return gold; }
  void SetUserGold(int amount) override { gold = amount; }
  int MaxDonate() override { return 0; }
  int LeaderboardScore(const std::string&) override { return 0; }
  void TrackEvent(const std::string& name, const ValueMap&) override { tracked += name + " "; }
  // Leaves no trace here; only the wipe for a deleted account is counted.
  void DeleteDeviceData() override {}
  void DeleteDeviceDataForAccountDeletion() override { wiped++; }
  void PullPlayerDataFromServer(const ValueMap& data) override { QBX_SocialAccountData::PullPlayerDataFromServer(data); }
  ValueMap PlayerDataToPushToServer() override { return QBX_SocialAccountData::PlayerDataToPushToServer(); }
  void SyncDataWithServerData(const ValueMap& data) override { QBX_SocialAccountData::SyncDataWithServerData(data); }
  bool CanClaimMail(const Value&) override { return true; }
  int gold = 0, wiped = 0;
  std::string tracked;
};

// The account screens, without the rest of the game.
class AccountsRig : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    Store::SetInt("level", 12);
    Begin();
  }
  void Begin() {
    game = Node::Make("Game")->Add<GameSeam>();
    ISocialServicesData::Delegate = Ref<ISocialServicesConstant>(game.Get());
    // Each root is named after the last part of its path, "scenes/main/Accounts" becoming
    // "Accounts", and tests find objects by paths that begin with that name.
    for (const char* part : {"scenes/boot/Services", "scenes/main/Accounts"})
      Clone(Assets::Load<Node>(part))->SetName(part + std::string(part).rfind('/') + 1);
    Run(1);
  }
  void Press(const Ref<SocialBasicLoginButton>& button) {
    button->OnSignInButtonClicked();
    Run(3);
  }
  static std::string Uid() { return LoginManager::UserId(); }
  static bool Shows(SocialPopUpType type) { return SocialPopUpManager::IsPopUpShowing(type); }
  static int Calls(const std::string& name) {
    int calls = 0;
    for (const auto& call : Services::TakeCalls()) calls += call.name == name;
    return calls;
  }
  Ref<GameSeam> game;
};
