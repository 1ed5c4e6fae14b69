#pragma once

#include "game/events/magic_cauldron/season/magic_cauldron_data.h"

namespace KVTGameEvent::MagicCauldron {

class ItemMagicCauldron;

// The puzzle without its looks. A stage hides an order of three to seven elixirs; the player pays to put them into a row, and a full row
// is judged place by place. What is right stays, the rest comes back for a new row. A row that was tried before is refused.
class MagicCauldronLogic : public Object {
 public:
  // ---------------------------------------------------------------- what the board shows
  Func<float, EItemType, int> OnMoveToTray;   // kind, place; gives the seconds until it starts to fly
  Action<EItemType, int> OnBackToLand;
  Action<EItemType> OnBroken, OnFixed;
  Action<> OnChoseOldOrder, OnMatched, OnNoCurrencyLeft, OnClaimGrandReward, OnBegin, OnNewTray;
  Action<> OnReloadLastOpen;   // a stage was under way
  void ClearHandlers();

  // ---------------------------------------------------------------- stages
  void Init(const Shared<MagicCauldronConfigAsset>& config, const Shared<MagicCauldronData>& data);   // does nothing while it has a record
  void Begin();                                                                                       // draws the stage
  void NextStage() { Begin(); }
  bool IsLastLevel() const;   // all are solved
  void GiveGrandReward();
  void OnReloadInterruptLevel();   // forgets what was tried
  void CleanCachedData();          // the next Init takes the record that it is given
  bool IsBound() const { return static_cast<bool>(_data); }

  // ---------------------------------------------------------------- moves
  void ClickItem(const Ref<ItemMagicCauldron>& elixir);
  void ClickStateOnLand(int landSlot);
  void ClickStateOnTray(int traySlot);
  void RefreshListOnLand(const Elixirs& movable);   // these wait on land again, whatever is in the row

  const Elixirs& ListCurrentType() const { return _currentType; }   // in the order in which they wait at first
  int CurrentLevelIndex() const { return _data ? _data->CurrentLevel : 0; }

 private:
  void Resume();
  int CountOfKinds() const;
  void CheckSoon(float seconds);
  void CheckMatch();
  void CheckStepByStep(int slot, bool anyWrong);
  void ArrangeTutorial();
  void Finish(bool anyWrong);
  void After(float seconds, void (MagicCauldronLogic::*step)());
  void After(float seconds, Action<> step);

  Shared<MagicCauldronConfigAsset> _config;
  Shared<MagicCauldronData> _data;
  Elixirs _currentType;
  int _countItemOnTray = 0;
  bool _disableInputBehavior = false;   // while a row is judged
  int check = 0;                        // a step that was planned before another record came does nothing
};

}   // namespace KVTGameEvent::MagicCauldron
