/*
 * Declares a chest button whose base class holds the shared flow and two chests that fill in the
 * numbers. The base reads Progress, HasPending, IsUnlocked and the target through virtual methods
 * that by default report nothing won and never unlock. A further chest therefore has to override
 * these, together with AddData, Claim and Id, and must call the base OnCreate to get its tap
 * handler. The stored values live outside the buttons, which keep just their references and the
 * lock state.
 */
#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/app/home_buttons/i_button.h"

class Animator;
class Button;
class CanvasGroup;
class GButton;
class Image;
class Text;

namespace Chest {

class ChestItemAnimation;

ENUM(ChestState, Locked, Unlocked)

// A chest at home: how full it is, or that it can be opened. What was won flies in when the player comes home.
class ButtonChest : public Component, public CoreLogic::IButton {
  COMPONENT(ButtonChest, Component)

 public:
  // The base never calls this itself. Both chests call it at the end of their OnCreate, when their
  // stored values are ready.
  virtual void Init() {}
  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool) override {}
  bool IsButtonInteractable() override;
  void SetInteractable(bool isInteractable);
  void UpdateUI() override;
  virtual void UpdateProgress();
  virtual void AddData() {}   // what was won since counts from now on
  // Chests have no condition of their own for being shown, so checking simply shows them.
  void CheckAvailable() override { SetActiveButton(true); }
  // The lock state is derived from the stored progress each time. ChestItemAnimation also calls
  // this for every item that lands.
  virtual void CheckToUnlock() { SetUnlocked(IsUnlocked()); }
  virtual bool IsUnlocked() { return false; }
  virtual void SetUnlocked(bool isUnlocked);
  virtual void OnClick();
  void PlayAnimation() override;
  void StopAnimation() override;
  virtual void SetTextProgress(int) {}
  virtual void SetProgressFillAmount(int) {}
  virtual Ref<Node> GetTargetTransform();   // where items land
  virtual int GetTargetToReachReward() { return 0; }
  void SetValue(int value) override;
  void IncreaseValue(int value) override;
  void ResetValue() override;
  virtual int GetLastValue() { return 0; }
  virtual int GetCheatValue() { return 0; }
  virtual bool WillPlayAnimationIncreaseValue() { return GetMultiplyValue() > 1; }
  virtual int GetMultiplyValue() { return 1; }   // of the level just won, where its badge showed
  virtual void UpdateImageChest();
  Ref<Node> GetTransform() override { return GetNode(); }
  void SetActiveByCanvasGroup(bool isActive) override;

  // The bar can be empty, so callers test it before use.
  const Ref<Image>& ProgressBar() const { return imageProgress; }

 protected:
  void OnCreate() override;
  // The first drawing waits for the start, after OnCreate of the concrete chest has settled its
  // numbers.
  void OnStart() override { UpdateUI(); }

  virtual int Progress() const { return 0; }
  virtual bool HasPending() const { return false; }   // won, but not yet counted
  virtual void Claim() {}
  // Names the chest to DelegateButtonManager and to the locked notice. The code that reports wins
  // uses the same text, so both must change together.
  virtual std::string Id() const { return ""; }

  void WriteProgress(int progress);
  void CalmDown();
  void Trigger(const std::string& trigger, const std::string& state);

  // Each of these images is tested before use, so a scene may leave any of them out.
  Ref<Image> imageChest, imageProgress, imageLight;
  Shared<Sprite> lockedSprite, unlockedSprite;
  Ref<Text> textChestProgress;
  // Required: OnCreate attaches the tap handler to it without a test.
  Ref<Button> button;
  Ref<Node> chestIncompletePart, chestCompletePart, chestImage;
  Ref<Animator> animator;
  Ref<Chest::ChestItemAnimation> chestItemAnimation;
  Chest::ChestState chestState = ChestState::Locked;
  Ref<GButton> gButton;
};

class ButtonLevelChest : public ButtonChest {
  COMPONENT(ButtonLevelChest, ButtonChest)

 public:
  void Init() override { AddData(); }
  void AddData() override;
  // The level count is not capped and can run past the target, so equality would miss a full
  // chest.
  bool IsUnlocked() override { return Progress() >= GetTargetToReachReward(); }
  void SetTextProgress(int progress) override { WriteProgress(progress); }
  void SetProgressFillAmount(int progress) override;
  int GetTargetToReachReward() override;
  int GetCheatValue() override { return GameRandom().Range(1, 4); }

 protected:
  void OnCreate() override;
  int Progress() const override;
  bool HasPending() const override;
  void Claim() override;
  std::string Id() const override { return "level_chest"; }
};

class ButtonStarChest : public ButtonChest {
  COMPONENT(ButtonStarChest, ButtonChest)

 public:
  void Init() override { AddData(); }
  void UpdateUI() override;
  void AddData() override;
  // Equality is enough here, because SetStarChestProgress caps the stars at this same target.
  bool IsUnlocked() override { return Progress() == GetTargetToReachReward(); }
  void SetTextProgress(int progress) override { WriteProgress(progress); }
  void SetProgressFillAmount(int progress) override;
  int GetTargetToReachReward() override;
  int GetCheatValue() override { return 300; }
  int GetMultiplyValue() override;

 protected:
  void OnCreate() override;
  int Progress() const override;
  bool HasPending() const override;
  void Claim() override;
  std::string Id() const override { return "star_chest"; }

 private:
  // Static, since it changes the shared target in Constant and nothing in the button itself.
  static void UpdateTarget();
};

}   // namespace Chest
