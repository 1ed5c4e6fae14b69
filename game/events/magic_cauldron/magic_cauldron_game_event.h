#pragma once

#include "game/events/game_event.h"
#include "game/events/magic_cauldron/magic_cauldron_singleton.h"
#include "game/events/magic_cauldron/season/magic_cauldron_config_asset.h"
#include "game/events/magic_cauldron/season/magic_cauldron_currency_param.h"
#include "game/events/magic_cauldron/season/magic_cauldron_data.h"

namespace KVTGameEvent::MagicCauldron {

class GEButtonMagicCauldron;
class MagicCauldronLogic;
class PopupEventMagicCauldron;

ENUM(MagicCauldronUnavailableReason, None_, NoInternetConnection, NoData, NotEnoughLevel, ClaimGrandReward, OpenLastChance, EventEnded)

// The season of the cauldron: what the player has of it, when it shows, and what opens when. GEButtonMagicCauldron tells it of the game.
class MagicCauldronGameEvent : public ManualSingletonComponent<MagicCauldronGameEvent> {
  COMPONENT(MagicCauldronGameEvent, Component)

 public:
  ~MagicCauldronGameEvent() override;

  // ---------------------------------------------------------------- the season
  void StashRemoteConfig(Shared<MagicCauldronRemoteConfig> config);   // or none
  void InitMagicCauldronLocalData();                                  // after each fetch
  void CheckingSeasonData();
  void InitDefaultCauldronData();           // nothing won, no season
  void OnSetData(MagicCauldronData data);   // from the cloud
  void ForceReloadMCGameEvent();            // the record's content is another one: rules and board begin anew
  void Save();
  void SaveNow();                              // together with the rewards that were given
  std::string GetMCauldronLocalData() const;   // as last saved
  void SetLastChanceUsingResources();
  bool HasEvent() const;   // its season runs now
  bool MeetRequiredLevel() const;
  int GetLevelRequired() const { return _data->SeasonData.LevelRequired; }

  // ---------------------------------------------------------------- at home
  virtual bool CanShowEventBtn() const { return WhyNot() == Reason::None_ || WhyNot() == Reason::NotEnoughLevel; }
  MagicCauldronUnavailableReason WhyNot() const;   // NotEnoughLevel: it shows, but is locked
  bool OnCheckAutoShow(int homeCount);
  void OnEnterHome(int homeCount);
  void RefreshInHomeBtn();

  // ---------------------------------------------------------------- popups
  void IconOnClick(bool checkFirstSession);
  void OnClickStart() { IconOnClick(false); }
  void ShowInfo();
  void ShowReward();
  void ShowConvertCurrency();
  void ShowPurchasePopup();
  void HidePopup(const Ref<GameEventPopup>& popup);
  void HideAllPopup();
  void OnCloseMagicCauldronPopup();
  void ShowMessage(const std::string& text) const;   // over the board, or at home

  // ---------------------------------------------------------------- elixirs
  void IncreaseCurrency(const Shared<MagicCauldronCurrencyParam>& param);   // a level was won
  void OnCompleteLevel(const Shared<MagicCauldronCurrencyParam>& param) { IncreaseCurrency(param); }
  void AddCurrencyData(int amount);
  void UpdateElixirsCount(int amount);   // shows that they were added
  void RefreshMainCurrencyUI();
  void ResetCurrencyParamCached() { _currentCurrenyParam = nullptr; }

  // ---------------------------------------------------------------- the tutorial
  static bool DidTutorial();
  void OnSetupTutorialState();      // a stage was drawn
  void OnCompleteTutorialState();   // its first row is judged

  const Shared<MagicCauldronData>& Data() const { return _data; }
  const Shared<MagicCauldronRemoteConfig>& RemoteConfig() const { return _remoteConfig; }   // or none
  const Shared<GameEventPlayerPrefs>& GESaveSystem() const;
  const Shared<MagicCauldronConfigAsset>& ConfigAsset() const { return _config; }
  MagicCauldronLogic& MainLogic() const { return *_mainLogic; }
  const Shared<MagicCauldronCurrencyParam>& CurrencyParam() const { return _currentCurrenyParam; }   // of the level that paid last; or none
  Ref<GameEvent> MagicCauldronGE() const;
  const Ref<PopupEventMagicCauldron>& PopupMain() const { return _popupMain; }
  void PlaySound(const std::string& name, bool isLoop = false) const;
  void StopSound(const std::string& name) const;

  bool IsTutorial = false;
  bool NotificationShow = false;   // the player has met the cauldron
  int ShowCount = 0;               // board popups of this run

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  using Reason = MagicCauldronUnavailableReason;
  void CheckTime();
  Routine ShowOwedReward();
  Ref<GameEventPopup> Open(const std::string& name);

  Ref<GEButtonMagicCauldron> _btnInHome;
  Shared<MagicCauldronConfigAsset> _config;

  Shared<MagicCauldronData> _data;   // the same one for the rules and the board
  Shared<MagicCauldronRemoteConfig> _remoteConfig;
  std::unique_ptr<MagicCauldronLogic> _mainLogic;
  Ref<PopupEventMagicCauldron> _popupMain;
  bool _showsOwedReward = false;
  Shared<MagicCauldronCurrencyParam> _currentCurrenyParam;
};

}   // namespace KVTGameEvent::MagicCauldron
