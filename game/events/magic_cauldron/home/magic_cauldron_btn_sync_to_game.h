/*
 * Joins two interfaces in one button: home reaches it through HomeButton, under the id
 * "magic_cauldron" on the left side, and the event through IButtonMagicCauldron. What the event
 * reports last decides the level that home is told.
 */
#pragma once

#include "game/app/home_buttons/home_button.h"
#include "game/events/magic_cauldron/home/ge_button_magic_cauldron.h"

class Button;
class GButton;

namespace KVTGameEvent::MagicCauldron {

class ElixirItemAnimation;

// The cauldron's button, as home knows it.
class MagicCauldronBtnSyncToGame : public HomeButton, public IButtonMagicCauldron {
  COMPONENT(MagicCauldronBtnSyncToGame, HomeButton)

 public:
  MagicCauldronBtnSyncToGame() : HomeButton({.id = "magic_cauldron", .side = Side::Left}) {}

  void CheckAvailable() override {}   // the event says when it locks and unlocks
  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool) override {}   // the event itself decides
  bool IsButtonInteractable() override;
  bool IsButtonActive() override;
  bool CheckAutoShow(bool hasAnim) override;
  bool MeetConditionToShow() override;
  int GetLevelRequired() override { return _levelRequired; }
  void SetActiveByCanvasGroup(bool isActive) override;

  void PlayItemAnimation() override;   // what the last level brought flies in
  void SetValue(int value) override;
  void IncreaseValue(int value) override;
  void ResetValue() override;

  // CheckAutoShow calls this itself once the event has opened something.
  void SetLastLevelAutoShow() override;
  int GetLastLevelAutoShow() override;
  bool ShouldAutoShowAfterLevelInterval() override;

  void OnLock(const ValueMap& data) override;
  void OnUnlock(const ValueMap& data) override;

 private:
  // Shared by OnLock and OnUnlock, so that both set the same controls and neither leaves something
  // of the other behind.
  void Show(const ValueMap& data, bool isLocked);

  // The names of the Ref fields are repeated in DESCRIBE in the .cpp, so rename them in both
  // places.
  Ref<ElixirItemAnimation> magicCauldronItemAnimation;
  Ref<Button> _buttonCauldron;
  Ref<GEButtonMagicCauldron> _geButtonCauldron;
  Ref<Node> lockIcon;
  Ref<Text> textTimer, textTitle;
  // Stays -1 until the event reports, and returns to it when a report has no "levelToShow".
  int _levelRequired = -1;
};

}   // namespace KVTGameEvent::MagicCauldron
