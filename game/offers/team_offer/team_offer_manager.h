#pragma once

#include "game/app/home_buttons/i_button.h"
#include "game/core/singletons.h"
#include "game/offers/team_offer/team_offer_user_data.h"

// Why the offer isn't to be had.
ENUM(TeamOfferUnavailableMessage, NullDelegateButton, NotJoinAnyGuild, NullUserData, NotInSeason, DifferenceSeason, NotEnoughLevel, ConfigDisabled,
     None_)

struct ITeamOfferComponent {   // something with a countdown
  virtual ~ITeamOfferComponent() = default;
  virtual void OnUpdate_() {}
};
struct ITeamOfferButton : ITeamOfferComponent {   // besides CoreLogic::IButton
  virtual void SetActiveButton(bool isActive) = 0;
  virtual bool IsButtonActive() = 0;
  TeamOfferUnavailableMessage UnavailableMessage = TeamOfferUnavailableMessage::None_;
};
struct ITeamOfferBundleManager : ITeamOfferComponent {
  virtual void UpdateUI() = 0;   // how many are left
};

// Runs the team offer: three bundles for a season. The buyer gets what is in them, and each teammate a gift out of the team's chat.
class TeamOfferManager : public SingletonComponent<TeamOfferManager> {
  COMPONENT(TeamOfferManager, Component)

 public:
  inline static const std::string KEY_AUTO_SHOW = "TEAM_OFFER_AUTO_SHOW";

  static void SubscribedButton(Ref<ITeamOfferButton> button) { I()->_delegateButton = button; }
  static void SubscribeBundleManager(Ref<ITeamOfferBundleManager> manager) { I()->_delegateTeamOfferBundleManager = manager; }
  static void UnSubscribeState() { I()->_delegateTeamOfferBundleManager = nullptr; }

  void CheckAvailable();   // with what came from afar
  void CheckButtonAvailable();
  bool IsAvailable(TeamOfferUnavailableMessage& reason) const;
  bool IsAvailable() const;
  int GetLevelRequired() const { return _teamOfferUserData && _teamOfferUserData->config ? _teamOfferUserData->config->LevelRequired : -1; }
  TimeSpan GetTimeLeft() const;       // of the season
  bool CheckAutoShow(bool hasAnim);   // once a day
  void ShowPanelMain();

  // ---------------------------------------------------------------- purchases
  int GetBundleBuyCount(const std::string& name) const { return _teamOfferUserData ? _teamOfferUserData->GetBundleBuyCount(name) : 0; }
  int GetLimitBuyCount() const { return _teamOfferUserData && _teamOfferUserData->config ? _teamOfferUserData->config->PurchaseLimit : 0; }
  bool IsBundleSoldOut(const std::string& name) const { return GetBundleBuyCount(name) >= GetLimitBuyCount(); }
  bool AllSoldOut() const;
  void IncreaseBundleBuyCount(const std::string& name);
  void OnBoughtTeamOfferPending(const std::string& offerName);           // gives what was paid, also days later
  static void OnReceiveTeamOffer(std::string offerName, bool success);   // a teammate's gift, claimed in the chat

  void StartRoutineUpdate();   // the countdowns
  void StopRoutineUpdate() { _routineUpdate.Stop(); }

 protected:
  void OnCreate() override;

 private:
  Routine Update();

  Ref<ITeamOfferButton> _delegateButton;
  Ref<ITeamOfferBundleManager> _delegateTeamOfferBundleManager;
  Shared<TeamOfferUserData> _teamOfferUserData;
  RoutineHandle _routineUpdate;
};
